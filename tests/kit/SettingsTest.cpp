/*
 * Runs Settings against real files in a temporary folder: a test sets values and saves them, then
 * loads a second Settings from the same path and questions it. The path is only a stem, because
 * the files on disk carry a rising number behind it, as in settings.1 and settings.2. Some tests
 * empty, shorten or overwrite those files between a save and a load to see which one is read.
 * Others count them to see when a save really writes.
 */
#include "kit/Settings.h"
#include "engine/base/Files.h"
#include "engine/base/Workers.h"
#include "tests/engine/base/TemporaryFolder.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Kit;

namespace {

// The default values double as the answer for a missing or unreadable object, so the tests below
// rely on gold being 100. The order in MEMBERS is the order of the fields in the stored JSON.
struct Player
{
    std::string name = "Guest";
    int gold = 100;
    OrderedMap<int, double> scores;
    MEMBERS(Player, name, gold, scores)
};

class SettingsTest : public testing::Test
{
protected:
    static void FinishWriting()
    {
        Workers::Finish();
        Workers::Update();
    }

    TemporaryFolder folder;
    const std::filesystem::path file = folder.Path() / "settings";

    // By number, the newest last.
    std::vector<std::string> Written() const { return Files::List(folder.Path()); }
};

TEST_F(SettingsTest, ValuesOutliveARestart)
{
    {
        Settings settings(file);
        EXPECT_TRUE(settings.Load());
        settings.SetBool("flag", true);
        settings.SetInt("number", -7);
        settings.SetFloat("volume", 0.7f);
        // JSON has no way to write NaN. The value isn't read back, but the Load below must succeed
        // although it was set.
        settings.SetFloat("broken", NAN);
        settings.SetString("text with\nlines", "a b\n\t\"c\" – ü");
        settings.SetObject("player", Player{"Ann", 5, {{12, 3}, {4, 0.5}}});
        settings.SetInt("gone", 1);
        EXPECT_TRUE(settings.RemoveSetting("gone") && !settings.RemoveSetting("gone"));
        EXPECT_TRUE(settings.Save());
    }
    Settings settings(file);
    EXPECT_TRUE(settings.Load());
    EXPECT_EQ(settings.GetInt("flag"), 1); // one value, whichever way it is read
    EXPECT_TRUE(settings.GetBool("number"));
    EXPECT_EQ(settings.GetFloat("volume"), 0.7f);
    EXPECT_EQ(settings.GetString("text with\nlines"), "a b\n\t\"c\" – ü");
    // The scores keep the order in which they were added, 12 before 4, and the whole number 3
    // comes back as 3.0 since it is a double.
    EXPECT_EQ(settings.GetString("player"), R"({"name":"Ann","gold":5,"scores":{"12":3.0,"4":0.5}})");
    EXPECT_TRUE(AreEqual(settings.GetObject<Player>("player"), Player{"Ann", 5, {{12, 3}, {4, 0.5}}}));
    EXPECT_FALSE(settings.HasSetting("gone"));
}

TEST_F(SettingsTest, AnAbsentKeyGivesTheDefaultAndStoresNothing)
{
    Settings settings(file);
    EXPECT_EQ(settings.GetObject<Player>("player").gold, 100);
    EXPECT_EQ(settings.GetObject("player", Player{"Bob", 1, {}}).name, "Bob");
    EXPECT_EQ(settings.GetFloat("volume", 0.7f), 0.7f);
    EXPECT_EQ(settings.GetString("volume"), "");
    EXPECT_FALSE(settings.HasSetting("player") || settings.HasSetting("volume"));
    EXPECT_THROW(settings.SetInt("", 1), std::invalid_argument);
    EXPECT_THROW(settings.GetInt(""), std::invalid_argument);

    // The text breaks off in the middle of the JSON. Reading it as an object gives the defaults,
    // and the raw text is kept under "player.damaged" instead of being lost.
    settings.SetString("player", "{\"gold\":");
    EXPECT_EQ(settings.GetObject<Player>("player").gold, 100);
    EXPECT_EQ(settings.GetString("player.damaged"), "{\"gold\":");
}

TEST_F(SettingsTest, NothingIsWrittenWhenNothingChanged)
{
    Settings settings(file);
    EXPECT_TRUE(settings.Save());
    EXPECT_TRUE(Written().empty());
    // The second round sets the value that is stored already, so Save succeeds without making
    // settings.2.
    for (int i = 0; i < 2; ++i) {
        settings.SetInt("level", 1);
        EXPECT_TRUE(settings.Save());
    }
    EXPECT_EQ(Written(), std::vector<std::string>{"settings.1"});
}

// Whatever a crash or a power cut leaves of the newest file, the one before it is read.
TEST_F(SettingsTest, WhatBelongsTogetherIsWrittenTogether)
{
    Settings settings(file);
    {
        // Steps nest. Neither the Save inside nor the end of the inner step writes anything; the
        // end of the outer one writes both values in a single file.
        const Settings::Step purchase(settings);
        settings.SetInt("order", 12);
        {
            const Settings::Step reward(settings);
            settings.SetInt("gold", 100);
            EXPECT_TRUE(settings.Save());
        }
        EXPECT_TRUE(Written().empty());
    }
    EXPECT_EQ(Written().size(), 1u);
}

TEST_F(SettingsTest, ADamagedFileCostsOnlyTheLastSave)
{
    {
        Settings settings(file);
        // Four saves leave two files, as the older ones are removed when a newer one is there.
        for (const int level : {1, 2, 3, 4}) {
            settings.SetInt("level", level);
            settings.Save();
            FinishWriting();
        }
    }
    ASSERT_EQ(Written(), (std::vector<std::string>{"settings.3", "settings.4"}));
    const std::string whole = Files::Read(folder.Path() / "settings.4");
    std::string changed = whole;
    // One character differs and the length stays the same, so the size alone can't give the damage
    // away.
    changed[changed.size() - 2] = '5';
    for (const std::string& damaged : {std::string(), whole.substr(0, whole.size() - 3), changed}) {
        Files::Write(folder.Path() / "settings.4", damaged);
        Settings settings(file);
        EXPECT_TRUE(settings.Load());
        EXPECT_EQ(settings.GetInt("level"), 3);
    }

    // The newest file is still the damaged one from the last round. What is saved now must
    // nevertheless be what the next start finds.
    Settings settings(file);
    settings.Load();
    settings.SetInt("level", 5);
    settings.Save();
    Settings next(file);
    EXPECT_TRUE(next.Load());
    EXPECT_EQ(next.GetInt("level"), 5);

    for (const std::string& name : Written())
        Files::Write(folder.Path() / name, "no settings");
    EXPECT_FALSE(next.Load());
}

TEST_F(SettingsTest, AFailedSaveIsToldAndTriedAgain)
{
    Settings settings(folder.Path() / "missing" / "settings");
    Files::Write(folder.Path() / "missing", "a file where the folder should be");
    // The change stays pending after the failed save, so the second Save writes it without another
    // SetInt.
    settings.SetInt("level", 1);
    EXPECT_FALSE(settings.Save());
    Files::Remove(folder.Path() / "missing");
    EXPECT_TRUE(settings.Save());
    EXPECT_TRUE(Files::Exists(folder.Path() / "missing" / "settings.1"));
}

}
