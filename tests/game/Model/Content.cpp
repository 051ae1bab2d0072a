/*
 * Reads tables, dictionaries, levels, atlases, layouts and sources from the project folder and
 * answers questions about them. Tables, dictionaries, atlases and the joined texts stay in static
 * variables inside the functions, so a file is read when somebody first asks, and the references
 * handed out hold for later tests. Levels are read anew with each call. Committed files lie below
 * Folder(), while descriptions of atlases come from the baked folder, so a build of the content
 * has to come before questions about sprites.
 */
#include "tests/game/Model/Content.h"

#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "game/Modules/UI/Game/Data/LevelConfig.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <stdexcept>

using Engine::Files;

namespace {

const std::filesystem::path sBakedFolder = PROJECT_FOLDER "/build/content/Assets/GameMain";

}

// The head has to stand above the rows, as they are cut by the columns it names. A row with fewer
// cells than the head throws; further cells are ignored.
ContentTable::ContentTable(const std::string& name, const std::filesystem::path& folder) : name(name)
{
    std::string content = Engine::Replace(Files::Read(folder / (name + ".txt")), "\r", "");
    if (content.starts_with("\xEF\xBB\xBF")) // some editors put it in front of a text
        content.erase(0, 3);
    // As 0 or 1 it moves the head and the rows alike: with a note the columns begin at the fourth
    // cell, otherwise at the third.
    const int note = name.starts_with("PhotoInfo") || name == "QualityStarInfoData"; // a cell that nobody reads
    for (const std::string& line : Engine::Split(content, '\n')) {
        std::vector<std::string> cells = Engine::Split(line, '\t');
        for (std::string& cell : cells) {
            // The size keeps a lone quote from counting as both ends. Doubled quotes inside become
            // single ones, so "a ""b""" is read as a "b".
            if (cell.size() > 1 && cell.starts_with('"') && cell.ends_with('"')) // by a spreadsheet
                cell = Engine::Replace(cell.substr(1, cell.size() - 2), "\"\"", "\"");
        }
        if (cells.size() > 2 && cells[0] == "#" && cells[1] == "Id")
            columns.assign(cells.begin() + 2 + note, cells.end());
        if (line.empty() || cells[0].starts_with('#'))
            continue;
        Row row = {{"Id", cells.at(1)}};
        for (std::size_t i = 0; i < columns.size(); ++i)
            row[columns[i]] = cells.at(i + 2 + std::size_t(note));
        ids.insert(std::stoi(cells[1]));
        rows.push_back(std::move(row));
    }
}

// Compares texts, so a row whose Id is written 07 isn't found by 7, although ids holds it as 7.
const ContentTable::Row* ContentTable::Find(int id) const
{
    for (const Row& row : rows) {
        if (row.at("Id") == std::to_string(id))
            return &row;
    }
    return nullptr;
}

// The whole cell must be the number: a list such as 1,2 has neither 1 nor 2.
bool ContentTable::Has(const std::string& column, int number) const
{
    return std::any_of(rows.begin(), rows.end(),
                       [&](const Row& row) { return row.at(column) == std::to_string(number); });
}

const ContentTable& Content::Table(const std::string& name)
{
    static std::map<std::string, ContentTable> tables;
    // A map leaves its entries in place as it grows, so tables handed out earlier stay valid.
    return tables.try_emplace(name, name, Folder() / "CResources/DataTables/Txt").first->second;
}

const std::map<std::string, std::string>& Content::Texts(std::string_view language)
{
    static std::map<std::string, std::map<std::string, std::string>> dictionaries;
    const auto [place, isNew] = dictionaries.try_emplace(std::string(language));
    if (!isNew)
        return place->second;
    std::map<std::string, std::string>& texts = place->second;
    std::string key;
    // A parsed object keeps just one value for a key that comes twice. Listening while the parser
    // runs shows both, and the second emplace fails.
    const auto take = [&](int, nlohmann::json::parse_event_t event, nlohmann::json& value) {
        if (event == nlohmann::json::parse_event_t::key)
            key = value.get<std::string>();
        else if (event == nlohmann::json::parse_event_t::value && !texts.emplace(key, value.get<std::string>()).second)
            throw std::runtime_error(std::string(language) + " has two texts for " + key);
        return true;
    };
    const auto path = Folder() / "CResources/Localization" / language / "Dictionaries/Default.json";
    [[maybe_unused]] const nlohmann::json whole = nlohmann::json::parse(Files::Read(path), take);
    return texts;
}

Lumara::LevelConfig Content::Level(int id)
{
    const std::string name = Engine::Format("Level_{0}.json", id);
    return Lumara::LevelConfig::Read(Files::Read(Folder() / "CResources/Modules/Game/Config" / name), name);
}

bool Content::HasSprite(const std::string& atlas, const std::string& sprite)
{
    static std::map<std::string, nlohmann::json> atlases;
    const auto [place, isNew] = atlases.try_emplace(atlas);
    if (isNew) {
        // Common_RankLv lies in the folder Common. Without an underscore the whole name is the
        // folder.
        const std::string folder = atlas.substr(0, atlas.find('_'));
        const auto path = sBakedFolder / "CResources/Modules" / folder / "Atlas" / (atlas + ".json");
        place->second = nlohmann::json::parse(Files::Read(path)).at("sprites");
    }
    return place->second.contains(sprite);
}

namespace {

// The order of the files is unspecified, so the result is good for searching only.
std::string Join(const std::filesystem::path& folder, const std::set<std::string>& endings)
{
    std::string all;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        if (endings.contains(file.path().extension()))
            all += Files::Read(file.path());
    }
    return all;
}

}

const std::string& Content::Layouts()
{
    static const std::string layouts = Join(Folder() / "CResources", {".xml"});
    return layouts;
}

const std::string& Content::Code()
{
    static const std::string code = Join(PROJECT_FOLDER "/game", {".cpp", ".h"});
    return code;
}

bool Content::IsInLayouts(const std::string& word)
{
    const auto isLetter = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; };
    const std::string& layouts = Layouts();
    for (std::size_t i = layouts.find(word); i != std::string::npos; i = layouts.find(word, i + 1)) {
        if (!isLetter(layouts[i - 1]) && !isLetter(layouts[i + word.size()]))
            return true;
    }
    return false;
}

bool Content::HasFile(const std::string& path)
{
    return Files::Exists(Folder() / path) || Files::Exists(sBakedFolder / path);
}

const std::filesystem::path& Content::Folder()
{
    static const std::filesystem::path folder = PROJECT_FOLDER "/Assets/GameMain";
    return folder;
}

// Empty pieces are left out: 3,,5 gives 3 and 5, and an empty cell gives no numbers.
std::vector<int> Content::Numbers(const std::string& list)
{
    std::vector<int> numbers;
    for (const std::string& piece : Engine::Split(list, ',')) {
        if (!piece.empty())
            numbers.push_back(std::stoi(piece));
    }
    return numbers;
}
