/*
 * Makes variants of the designers' tables, one for each Change, by rewriting their text files line
 * by line and reading them in again. After hands out a cached set and calls Read when there is
 * none yet. Read writes the changed files to a temporary folder, points the asset roots there
 * while the tables load, and then takes both away again. Which cells change is decided by table,
 * column heading or the name in the row.
 */
#include "tests/game/Modules/UI/Shop/NewerTables.h"

#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "game/Model/DataTable/QelDataTableNameList.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "kit/Tables.h"
#include "tests/game/GameTables.h"

#include <algorithm>
#include <map>
#include <regex>
#include <unistd.h>

using namespace Lumara;
using Engine::Files;

namespace {

using Cells = std::vector<std::string>;

// Group 1 of the pattern is kept and group 2 is the number to change, so a pattern needs both,
// even if the first is empty. Each round cuts the text down to what follows the match, and the
// rest without a match is appended at the end.
std::string Changed(std::string text, const std::regex& numbers, int (*change)(int))
{
    std::string result;
    std::smatch match;
    for (; std::regex_search(text, match, numbers); text = std::string(match.suffix()))
        result += match.prefix().str() + match[1].str() + std::to_string(change(std::stoi(match[2])));
    return result + text;
}

// Rounds up, so 5 becomes 3, and a reward of 1 stays 1 instead of vanishing.
int Half(int number)
{
    return (number + 1) / 2;
}

std::string WithHalfRewards(const std::string& line)
{
    static const std::regex count(R"(("+count"+:)(\d+))");
    return Changed(line, count, Half);
}

// In CommonInfo the heading Value is the same for all rows, so the cell at index 3 decides there.
bool IsLength(const std::string& table, const std::string& column, const Cells& cells)
{
    static const std::regex lengths("time|sustain", std::regex::icase);
    return std::regex_search(table == "CommonInfo" && column == "Value" ? cells.at(3) : column, lengths);
}

// Only a cell that is a number from start to end changes: 7 becomes 4, while -1 and lists stay as
// they are.
std::string Halved(const std::string& cell)
{
    static const std::regex whole(R"(^()(\d+)$)");
    return Changed(cell, whole, Half);
}

bool NamesItems(const std::string& table, const std::string& column, const Cells& cells)
{
    static const std::regex items("shop|payid|belongto", std::regex::icase), values("shop|id", std::regex::icase);
    if (table == "CommonInfo")
        return column == "Value" && std::regex_search(cells.at(3), values);
    return std::regex_search(column, items) || (table == "ShopInfo" && column == "Id") ||
           (table == "InfiniteGiftInfo" && column == "Cost");
}

// Changes only numbers that the designers' ShopInfo knows: if 1003 is an item and 7 is not,
// "1003,7" becomes "51003,7".
std::string Renumbered(const std::string& cell)
{
    static const std::regex any(R"(()(\d+))");
    return Changed(cell, any, [](int number) {
        return GameTables::OfDesigners().Find<QelShopInfo>(number) ? 50'000 + number : number;
    });
}

std::string Rewrite(const std::string& table, const std::string& text, Change change)
{
    std::string result;
    Cells columns;
    for (const std::string& line : Engine::Split(text, '\n')) {
        Cells cells = Engine::Split(line, '\t');
        // The heading has to come before the rows, since columns.at throws for a cell that has
        // none.
        if (cells.size() > 2 && cells[0] == "#" && cells[1] == "Id")
            columns = cells;
        const bool isRow = !line.empty() && line[0] != '#';
        if (isRow && change == Change::HalfFigures) {
            cells = Engine::Split(WithHalfRewards(line), '\t');
            for (std::size_t i = 1; i < cells.size(); ++i)
                cells[i] = IsLength(table, columns.at(i), cells) ? Halved(cells[i]) : cells[i];
        }
        // Cuts at the last comma, so "1,2,3" becomes "1,2".
        if (isRow && change == Change::TwoDays && table == "CommonInfo" && cells.at(3) == "ContPur_Ids")
            cells.at(4) = cells.at(4).substr(0, cells.at(4).rfind(','));
        if (isRow && change == Change::AYear && table == "VipInfo")
            std::ranges::replace(cells, "-1", "365");
        if (isRow && change == Change::HigherLevels && table == "UnlockInfo")
            cells.at(2) = "99";
        if (isRow && (change == Change::OtherNumbers || change == Change::OtherItems)) {
            // Keeps the old row in front of its renumbered copy, so both numbers exist while other
            // tables refer to the new one. With OtherNumbers only the copy remains.
            if (table == "ShopInfo" && change == Change::OtherItems)
                result += line + "\n";
            for (std::size_t i = 1; i < cells.size(); ++i) {
                if (NamesItems(table, columns.at(i), cells))
                    cells[i] = Renumbered(cells[i]);
            }
        }
        result += Engine::Join(cells, "\t") + "\n";
    }
    return result;
}

void Read(Kit::Tables& tables, Change change)
{
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / Engine::Format("newer tables {0} {1}", getpid(), int(change));
    Engine::AssetRoots::Newer files;
    for (const std::string& name : QelDataTableNameList::DataTableNames) {
        const std::string path = "Assets/GameMain/CResources/DataTables/Txt/" + name + ".txt";
        files[path] = folder / (name + ".txt");
        Files::Write(files[path], Rewrite(name, Files::Read(*Engine::AssetRoots::Find(path)), change));
    }
    // Comes after the loop, which finds its sources through the same roots.
    Engine::AssetRoots::SetNewer(files);
    GameTables::Read(tables);
    Engine::AssetRoots::SetNewer({});
    std::filesystem::remove_all(folder);
}

}

Kit::Tables& NewerTables::After(Change change)
{
    if (change == Change::None)
        return GameTables::OfDesigners();
    // Not deleted before the process ends, so the references handed out stay valid even while
    // static objects are destroyed.
    static auto& all = *new std::map<Change, Kit::Tables*>;
    Kit::Tables*& tables = all[change];
    if (!tables)
        Read(*(tables = new Kit::Tables), change);
    return *tables;
}
