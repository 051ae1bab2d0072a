#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace Lumara {
class LevelConfig;
}

// A table as designers wrote it: texts in rows, below the names of the columns.
class ContentTable
{
public:
    using Row = std::map<std::string, std::string>;

    ContentTable(const std::string& name, const std::filesystem::path& folder);

    std::string name;
    std::vector<std::string> columns; // after the id
    std::vector<Row> rows;            // with their "Id"
    std::set<int> ids;

    const Row* Find(int id) const;
    bool Has(const std::string& column, int number) const; // in any row
};

// The game's content across all files, for tests that ask whether it fits together.
class Content
{
public:
    static const ContentTable& Table(const std::string& name);
    // By key; the file must name each key once.
    static const std::map<std::string, std::string>& Texts(std::string_view language);
    static Lumara::LevelConfig Level(int id);
    static bool HasSprite(const std::string& atlas, const std::string& sprite);

    // All of them, one behind the other.
    static const std::string& Layouts();
    static const std::string& Code(); // of the folder `game`
    // As a whole word: the name of a component, a part, a kind.
    static bool IsInLayouts(const std::string& word);

    // Committed or baked, below Assets/GameMain.
    static bool HasFile(const std::string& path);
    static const std::filesystem::path& Folder(); // of the committed files

    static std::vector<int> Numbers(const std::string& list);
};
