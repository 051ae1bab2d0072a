#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Value.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <map>
#include <set>

namespace {

using Keys = std::set<std::string>;

std::map<std::string, Keys> ReadKeys(const std::filesystem::path& file)
{
    std::map<std::string, Keys> languages;
    for (const Engine::JsonMembers& texts : Engine::ParseJsonRows(Engine::Files::Read(file))) {
        Keys keys;
        std::string language;
        for (const auto& [key, text] : texts)
            key == "Language" ? void(language = text.ToText()) : void(keys.insert(key));
        languages[language] = keys;
    }
    return languages;
}

}

// Both dictionaries go into one table, and a key that is in both would keep the game from starting.
TEST(BuiltinTextsTest, ShareNoKeyWithTheGamesTexts)
{
    const std::filesystem::path assets = std::filesystem::path(PROJECT_FOLDER) / "Assets/GameMain";
    auto builtin = ReadKeys(assets / "Configs/Dictionary.json");
    EXPECT_EQ(builtin.size(), 11u);
    for (const auto& [language, keys] : builtin)
        EXPECT_EQ(keys, builtin["English"]) << language;
    for (const auto& folder : std::filesystem::directory_iterator(assets / "CResources/Localization")) {
        const std::string language = folder.path().filename();
        const Keys keys = ReadKeys(folder.path() / "Dictionaries/Default.json")[language];
        for (const std::string& key : keys)
            EXPECT_FALSE(builtin[language].contains(key)) << language << ": " << key;
    }
}
