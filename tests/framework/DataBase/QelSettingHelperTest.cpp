/*
 * Checks a store of named settings that is kept as numbered files in one folder. What one helper
 * has set and saved must be found by a second helper opened on the same path, which stands for a
 * restart of the game. The fixture gives each test a temporary folder, and the tests list, read
 * and damage the files there between two helpers. Where a test looks at what a save has left
 * behind, it first lets the workers finish.
 */
#include "framework/DataBase/QelSettingHelper.h"
#include "engine/base/Files.h"
#include "engine/base/Workers.h"
#include "tests/engine/base/TemporaryFolder.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Qel;

namespace {

struct Player
{
    std::string name = "Guest";
    int gold = 100;
    OrderedMap<int, double> scores;
    MEMBERS(Player, name, gold, scores)
};

class QelSettingHelperTest : public testing::Test
{
protected:
    // Goes between a save and a look at the files that remain or at CanSave(), because a save
    // leaves work to the workers.
    static void FinishWriting()
    {
        Workers::Finish();
        Workers::Update();
    }

    // Must be declared before file, whose initializer asks it for its path: members are made in
    // the order of their declaration.
    TemporaryFolder folder;
    const std::filesystem::path file = folder.Path() / "settings";

    // By number, the newest last.
    std::vector<std::string> Written() const { return Files::List(folder.Path()); }
};

TEST_F(QelSettingHelperTest, ValuesOutliveARestart)
{
    {
        QelSettingHelper settings(file);
        EXPECT_TRUE(settings.Load());
        settings.SetBool("flag", true);
        settings.SetInt("number", -7);
        settings.SetFloat("volume", 0.7f);
        // NAN must neither make the save fail nor spoil the file for the entries around it. What
        // it reads back as is left open.
        settings.SetFloat("broken", NAN);
        // Line breaks, tabs, quotes and letters beyond ASCII, in the key as well as in the text,
        // show that the file's own separators can't be confused with content.
        settings.SetString("text with\nlines", "a b\n\t\"c\" – ü");
        settings.SetObject("player", Player{"Ann", 5, {{12, 3}, {4, 0.5}}});
        settings.SetInt("gone", 1);
        // The second removal finds nothing and says so by returning false.
        EXPECT_TRUE(settings.RemoveSetting("gone") && !settings.RemoveSetting("gone"));
        EXPECT_TRUE(settings.Save());
    }
    QelSettingHelper settings(file);
    EXPECT_TRUE(settings.Load());
    EXPECT_EQ(settings.GetInt("flag"), 1); // one value, whichever way it is read
    EXPECT_TRUE(settings.GetBool("number"));
    EXPECT_EQ(settings.GetFloat("volume"), 0.7f);
    EXPECT_EQ(settings.GetString("text with\nlines"), "a b\n\t\"c\" – ü");
    // An object is stored as JSON text and can be read as such. The map keeps the order in which
    // it was filled, so 12 stands before 4, its keys become strings, and the double 3 is written
    // as 3.0.
    EXPECT_EQ(settings.GetString("player"), R"({"name":"Ann","gold":5,"scores":{"12":3.0,"4":0.5}})");
    EXPECT_TRUE(AreEqual(settings.GetObject<Player>("player"), Player{"Ann", 5, {{12, 3}, {4, 0.5}}}));
    EXPECT_FALSE(settings.HasSetting("gone"));
}

TEST_F(QelSettingHelperTest, AnAbsentKeyGivesTheDefaultAndStoresNothing)
{
    QelSettingHelper settings(file);
    // Without a default from the caller a freshly made Player is returned, hence the 100 of its
    // own initializer.
    EXPECT_EQ(settings.GetObject<Player>("player").gold, 100);
    EXPECT_EQ(settings.GetObject("player", Player{"Bob", 1, {}}).name, "Bob");
    EXPECT_EQ(settings.GetFloat("volume", 0.7f), 0.7f);
    EXPECT_EQ(settings.GetString("volume"), "");
    EXPECT_FALSE(settings.HasSetting("player") || settings.HasSetting("volume"));
    EXPECT_THROW(settings.SetInt("", 1), std::invalid_argument);
    EXPECT_THROW(settings.GetInt(""), std::invalid_argument);

    // JSON that breaks off can't be read as a Player, so GetObject gives the default. The text
    // isn't thrown away: after the failed read it is found under the key with ".damaged" added.
    settings.SetString("player", "{\"gold\":");
    EXPECT_EQ(settings.GetObject<Player>("player").gold, 100);
    EXPECT_EQ(settings.GetString("player.damaged"), "{\"gold\":");
}

TEST_F(QelSettingHelperTest, NothingIsWrittenWhenNothingChanged)
{
    QelSettingHelper settings(file);
    EXPECT_TRUE(settings.Save());
    EXPECT_TRUE(Written().empty());
    // The second round sets the value that is there already. That counts as no change, so Save
    // reports success without making a settings.2.
    for (int i = 0; i < 2; ++i) {
        settings.SetInt("level", 1);
        EXPECT_TRUE(settings.Save());
    }
    EXPECT_EQ(Written(), std::vector<std::string>{"settings.1"});
}

TEST_F(QelSettingHelperTest, WhatBelongsTogetherIsWrittenTogether)
{
    QelSettingHelper settings(file);
    {
        // While a Step lives, saving is put off, and Steps may be nested. Save inside the inner
        // one returns true although nothing is on disk yet; the end of the inner Step writes
        // nothing either, and the end of the outer one writes the order and the gold into one
        // file.
        const QelSettingHelper::Step purchase(settings);
        settings.SetInt("order", 12);
        {
            const QelSettingHelper::Step reward(settings);
            settings.SetInt("gold", 100);
            EXPECT_TRUE(settings.Save());
        }
        EXPECT_TRUE(Written().empty());
    }
    EXPECT_EQ(Written().size(), 1u);
}

TEST_F(QelSettingHelperTest, ARecordIsWrittenOnceAStep)
{
    QelSettingHelper settings(file);
    int photos = 0, writings = 0;
    const auto win = [&] {
        ++photos;
        // Stores a function instead of a text; it runs when the text is needed. It refers to the
        // counters of this test, so they have to live until the Step has ended.
        settings.SetLater("album", [&] { return ++writings, std::to_string(photos); });
    };
    {
        const QelSettingHelper::Step series(settings);
        for (int i = 0; i < 20; ++i)
            win();
        // Reading in the middle of the Step runs the function once, with photos at 20. The next
        // win makes that text stale, so the end of the Step runs it a second time with 21: two
        // writings for 21 wins.
        EXPECT_EQ(settings.GetString("album"), "20") << "for whoever asks meanwhile";
        win();
        settings.SetLater("old", [] { return "is back"; });
        // Removing the key has to drop the waiting function too, or the end of the Step would
        // bring the key back.
        settings.RemoveSetting("old");
    }
    EXPECT_EQ(writings, 2);
    EXPECT_FALSE(settings.HasSetting("old"));
    FinishWriting();
    QelSettingHelper again(file);
    again.Load();
    EXPECT_EQ(again.GetString("album"), "21");
}

// Whatever a crash or a power cut leaves of the newest file, the one before it is read.
TEST_F(QelSettingHelperTest, ADamagedFileCostsOnlyTheLastSave)
{
    {
        QelSettingHelper settings(file);
        for (const int level : {1, 2, 3, 4}) {
            settings.SetInt("level", level);
            settings.Save();
            FinishWriting();
        }
    }
    // Of four saves the two newest files are left, so there is one to fall back on.
    ASSERT_EQ(Written(), (std::vector<std::string>{"settings.3", "settings.4"}));
    const std::string whole = Files::Read(folder.Path() / "settings.4");
    std::string changed = whole;
    // One character is exchanged and the length stays the same, so the size of the file gives
    // nothing away.
    changed[changed.size() - 2] = '5';
    for (const std::string& damaged : {std::string(), whole.substr(0, whole.size() - 3), changed}) {
        Files::Write(folder.Path() / "settings.4", damaged);
        QelSettingHelper settings(file);
        EXPECT_TRUE(settings.Load());
        EXPECT_EQ(settings.GetInt("level"), 3);
    }

    // The new save has to win over the damaged settings.4 written in the last round, or the next
    // helper would fall back to 3.
    QelSettingHelper settings(file);
    settings.Load();
    settings.SetInt("level", 5);
    settings.Save();
    QelSettingHelper next(file);
    EXPECT_TRUE(next.Load());
    EXPECT_EQ(next.GetInt("level"), 5);
}

TEST_F(QelSettingHelperTest, WithoutAWholeFileOnlyWhatIsDamagedIsLost)
{
    {
        QelSettingHelper settings(file);
        settings.SetString("a", "one\ntwo");
        settings.SetInt("b", 2000);
        settings.SetFloat("c", 0.5f);
        settings.SetString("d", "last");
        settings.Save();
        FinishWriting();
    }
    const std::string whole = Files::Read(folder.Path() / "settings.1");
    const auto with = [&whole](const std::string& text, const std::string& other) {
        return std::string(whole).replace(whole.find(text), text.size(), other);
    };
    // In an entry the two numbers are the lengths of key and value: "t 1 7 a" is followed by the
    // seven characters of "one\ntwo". The last entry promises four characters for d and has two,
    // so d is lost and "abc" remains.
    const std::string head = "settings 0000000007\n";
    const std::string older = head + "t 1 7 a one\ntwo\ni 1 4 b 2000\nf 1 3 c 0.5\nt 1 4 d la";
    // Pairs a damaged text with the keys that must survive it. A changed digit or a wrong length
    // in b costs just b, so the reader has to find its way to the next entry after one that
    // doesn't fit. An exchanged first line costs no entry at all, yet Load still reports false.
    const std::pair<std::string, std::string> cases[] = {
        {whole.substr(0, whole.find("last") + 2), "abc"},
        {with("2000", "9000"), "acd"},
        {with("i 1 4 b", "i 1 9 b"), "acd"},
        {with("two", std::string(3, '\0')), "bcd"},
        {head + whole.substr(head.size()), "abcd"},
        {older, "abc"}, // lines had no checksum
        {"no settings", ""},
        {"", ""},
    };
    for (const auto& [damaged, left] : cases) {
        SCOPED_TRACE(damaged);
        Files::Write(folder.Path() / "settings.1", damaged);
        QelSettingHelper settings(file);
        EXPECT_FALSE(settings.Load());
        std::string found;
        for (const char* key : {"a", "b", "c", "d"})
            found += settings.HasSetting(key) ? key : "";
        EXPECT_EQ(found, left);
        // The defaults equal what was stored, so these checks hold whether the key survived or
        // not. They fail when a damaged value such as 9000 gets through.
        EXPECT_EQ(settings.GetInt("b", 2000), 2000);
        EXPECT_EQ(settings.GetString("a", "one\ntwo"), "one\ntwo");
        EXPECT_EQ(Files::Read(folder.Path() / "settings.damaged"), damaged);
    }

    QelSettingHelper settings(file);
    settings.Load();
    for (const int level : {1, 2, 3}) {
        settings.SetInt("level", level);
        settings.Save();
        FinishWriting();
    }
    EXPECT_EQ(Written(), (std::vector<std::string>{"settings.3", "settings.4", "settings.damaged"}));
}

// Each file has lost something else.
TEST_F(QelSettingHelperTest, EveryFileHelpsWhereNoneIsWhole)
{
    {
        QelSettingHelper settings(file);
        for (const int gold : {1, 2}) {
            settings.SetInt("gold", gold);
            settings.SetInt("level", gold);
            settings.SetObject("player", Player{"Ann", gold, {}});
            settings.Save();
            FinishWriting();
        }
    }
    // Cuts the newer file at the key of level, which leaves gold as 2. The older one is cut inside
    // the player's JSON, after the 1 of gold, so it still has level 1 and a name. Load has to put
    // the result together from both.
    const std::string whole = Files::Read(folder.Path() / "settings.2");
    Files::Write(folder.Path() / "settings.2", whole.substr(0, whole.find("level")));
    const std::string before = Files::Read(folder.Path() / "settings.1");
    Files::Write(folder.Path() / "settings.1", before.substr(0, before.find(",\"scores")));
    QelSettingHelper settings(file);
    EXPECT_FALSE(settings.Load());
    EXPECT_EQ(settings.GetInt("gold"), 2);
    EXPECT_EQ(settings.GetInt("level"), 1);
    const auto player = settings.GetObject("player", Player{"Nobody", 7, {}});
    EXPECT_EQ(player.name, "Ann");
    EXPECT_EQ(player.gold, 7) << "it may have had more digits";
}

TEST_F(QelSettingHelperTest, NothingInTheFolderKeepsItFromSaving)
{
    // Folders stand where files would go, and the last name carries the highest number an int can
    // hold, so counting on from it would overflow. Each round opens a new helper, which must find
    // the level of the round before; the first finds none and gets 0.
    std::filesystem::create_directories(folder.Path() / "settings.1");
    std::filesystem::create_directories(folder.Path() / "settings.2.new");
    Files::Write(folder.Path() / "settings.2147483647", "noise");
    for (const int level : {1, 2, 3}) {
        QelSettingHelper settings(file);
        settings.Load();
        EXPECT_EQ(settings.GetInt("level"), level - 1);
        settings.SetInt("level", level);
        EXPECT_TRUE(settings.Save());
        FinishWriting();
        EXPECT_TRUE(settings.CanSave());
    }
}

TEST_F(QelSettingHelperTest, AFailedSaveIsToldAndTriedAgain)
{
    QelSettingHelper settings(folder.Path() / "missing" / "settings");
    Files::Write(folder.Path() / "missing", "a file where the folder should be");
    settings.SetInt("level", 1);
    EXPECT_FALSE(settings.Save());
    EXPECT_FALSE(settings.CanSave());
    Files::Remove(folder.Path() / "missing");
    // Nothing is set again before this call: the change that couldn't be written still counts as
    // unsaved. The missing folder is made on the way.
    EXPECT_TRUE(settings.Save());
    FinishWriting();
    EXPECT_TRUE(settings.CanSave());
    EXPECT_TRUE(Files::Exists(folder.Path() / "missing" / "settings.1"));
}

}
