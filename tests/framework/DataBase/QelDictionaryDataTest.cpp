/*
 * Checks that the player's stored values survive a restart and come back with the right types. The
 * data hangs on the Setting handle: without it there is no instance, and with it the instance is
 * read from one JSON text. After Restart the tests fetch the instances anew instead of using
 * earlier references.
 */
#include "framework/DataBase/QelDictionaryData.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelUserLocalMgr.h"
#include "tests/framework/FreshGame.h"

using namespace Qel;

class QelDictionaryDataTest : public FreshGame
{
};

TEST_F(QelDictionaryDataTest, KeepsWhatWasSetAndTheDefaultsThatWereRead)
{
    QelDictionaryData& data = *QelDictionaryData::Instance();
    // Reading a missing key also stores the default, which is why "0" is found after the restart.
    EXPECT_EQ(data.GetLong("ShowInterstitial", 0), 0);
    data.SetValue("half", 0.5f);
    data.SetValue("flag", true);
    // With true as third argument the number is added to the stored one: 3 and then 4 give 7.
    data.SetValue("count", 3, true);
    data.SetValue("count", 4, true);
    data.SetValue("text", "12 o'clock");
    Restart();

    QelDictionaryData& stored = *QelDictionaryData::Instance();
    EXPECT_EQ(stored.GetDictionary("ShowInterstitial")->Value(), "0");
    EXPECT_EQ(stored.GetDictionary("half")->Value(), "0.5");
    EXPECT_EQ(stored.GetFloat("half", 0), 0.5f);
    EXPECT_TRUE(stored.GetBool("flag", false));
    EXPECT_EQ(stored.GetInt("count", 0), 7);
    // A text that merely begins with digits gives the default 9, not 12.
    EXPECT_EQ(stored.GetInt("text", 9), 9); // no number at all
}

TEST_F(QelDictionaryDataTest, AppearsWithTheSettingsAndSurvivesADoubledKey)
{
    const auto settings = QelGameEntryBase::Setting;
    QelGameEntryBase::Setting = nullptr;
    EXPECT_EQ(QelDictionaryData::Instance(), nullptr);
    QelGameEntryBase::Setting = settings;
    // Written before the first successful Instance, which then has to load it. The doubled "a"
    // must neither stop the loading nor keep its first value; the last one, 3, counts.
    settings->SetString(QelDictionaryData::SaveDataKey,
                        R"({"mList":[{"mKey":"a","mValue":"1"},{"mKey":"b","mValue":"2"},{"mKey":"a","mValue":"3"}]})");
    ASSERT_NE(QelDictionaryData::Instance(), nullptr);
    EXPECT_EQ(QelDictionaryData::Instance()->GetInt("a", 0), 3);
    EXPECT_EQ(QelDictionaryData::Instance()->GetInt("b", 0), 2);
}

TEST_F(QelDictionaryDataTest, RemembersHowThePlayerCame)
{
    EXPECT_EQ(QelUserLocalMgr::Instance().QelUserLocalData().mNetwork, "");
    QelUserLocalMgr::Instance().QelUserLocalData().mNetwork = "Organic";
    // The line above changes the data through a reference; this call stores it for the next start.
    QelUserLocalMgr::Instance().SaveQelUserLocalData();
    Restart();
    EXPECT_EQ(QelUserLocalMgr::Instance().QelUserLocalData().mNetwork, "Organic");
}
