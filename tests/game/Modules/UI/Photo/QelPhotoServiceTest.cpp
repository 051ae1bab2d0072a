/*
 * Plays the photo service with the game's tables: where files come from, when chapters are
 * complete and how hard they are, what the home page offers, and how the album survives restarts
 * and unreadable records. Wins are imitated by WinInFull, which collects a chapter's photographs
 * and sends the event that refreshes the service. CheckHomeShowData has to run before
 * TempHomeData, HomeSelectPhotoIndex or IsAllMainComp are read. Records are put straight into the
 * settings before the service is first asked after a start, as it reads them then.
 */
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Notification/QelNotification.h"
#include "game/Base/EventId.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "kit/Frame.h"
#include "kit/Tables.h"
#include "tests/game/PlayedGame.h"

#include <set>

using namespace Lumara;
using enum QelPhotoModules;

namespace {

class QelPhotoServiceTest : public PlayedGame
{
protected:
    static QelPhotoService& Photos() { return QelPhotoService::Instance(); }
    // The result is dereferenced unchecked, so the id must be in the table of that type.
    static QelPhotoData& Photo(QelPhotoModules type, int id) { return *Photos().GetPhotoInfoByType_Id(type, id); }
    static std::string Stored(const std::string& key) { return Qel::QelGameEntryBase::Setting->GetString(key); }
    static void Store(const std::string& key, const std::string& text)
    {
        Qel::QelGameEntryBase::Setting->SetString(key, text);
    }

    // What the home page shows, the selected one in brackets.
    static std::string Home()
    {
        std::string text;
        // The call brings TempHomeData and the selected index up to date, which the loop body then
        // reads.
        for (const QelPhotoData* photo : Photos().CheckHomeShowData()) {
            const std::string id = std::to_string(photo->PhotoInfoId());
            const bool isSelected = photo == Photos().TempHomeData[std::size_t(Photos().HomeSelectPhotoIndex)];
            text += isSelected ? "[" + id + "] " : id + " ";
        }
        return text;
    }

    // As the level form and the win form do it.
    static void WinInFull(QelPhotoMainData& chapter)
    {
        // Collecting starts at the star index and not at 0, so photographs before it aren't
        // requested again.
        const int first = chapter.GetStarIndex();
        Player().LevelUp();
        const auto& photos = chapter.GetPhotoDataList();
        for (std::size_t i = std::size_t(first); i < photos.size(); ++i)
            photos[i]->RequestCollect();
        // The event carries the last photograph, so the chapter's list must not be empty.
        Qel::QelNotification::Push(&Photos(), Photo_EventId, "Photo_Refresh_PhotoCollect", photos.back());
        // Lets what the event sets off finish before the caller looks at the home page.
        Kit::Frame::RunFor(0.05f);
    }
};

}

TEST_F(QelPhotoServiceTest, FilesComeWithTheGameOrFromTheServer)
{
    Config().NetConfigs()["ResourceUrl"] = "https://example.com/files/";
    const QelPhotoData &local = Photo(Main, 101), &remote = Photo(Daily, 2001);
    // Main photographs have a path within the game, while daily ones get the configured
    // ResourceUrl in front. The id is padded to four digits, 101 to 0101.
    EXPECT_EQ(local.GetImageUrl(true), "Lumaras/Main/L/0101_MirrorLake.jpg");
    EXPECT_EQ(local.GetVideoUrl(true), "Lumaras/Main/V/0101_MirrorLake_Loop.bytes");
    EXPECT_EQ(remote.GetImageUrl(true), "https://example.com/files/Daily/L/2001_WhiteTown.jpg");
    // The flag picks the video: true gives the Loop file, false the Done file.
    EXPECT_EQ(remote.GetVideoUrl(false), "https://example.com/files/Daily/V/2001_WhiteTown_Done.mp4");
    EXPECT_EQ(remote.TransitionType(), "0"); // its table has no such column
    EXPECT_EQ(local.SeriesId(), 1);          // its chapter knows it
    EXPECT_EQ(remote.SeriesId(), 5);
}

TEST_F(QelPhotoServiceTest, TheLastPhotographsOfASeriesComeWithAllOthers)
{
    for (const int id : {2005, 2014}) {
        Photo(ActivityGift, id).AllCollectEnd();
        // 2006 stays away while 2005 or 2014 is lacking, even though AllCollectEnd is called for
        // each of them.
        EXPECT_FALSE(Photo(ActivityGift, 2006).IsCollect()) << "before " << id;
        Photo(ActivityGift, id).RequestCollect();
    }
    // With both owned, the same call on either one is enough to give 2006.
    Photo(ActivityGift, 2005).AllCollectEnd();
    EXPECT_TRUE(Photo(ActivityGift, 2006).IsCollect());
}

// A chapter whose two sets begin with different covers also records the one that the player doesn't see.
TEST_F(QelPhotoServiceTest, ChaptersAreCompleteWithTheirOwnSet)
{
    // Set A is what this player sees. With the common cover 101, three records complete the
    // chapter; with covers 101 and 201 it takes four, so 101, 201, 102 aren't enough although they
    // are as many as the set has. A list of 0 holds no photograph and is complete from the start.
    const struct
    {
        std::vector<int> a, b, collected;
        bool isComplete;
    } cases[] = {
        {{101, 102, 103}, {101, 102, 103}, {101, 102}, false},
        {{101, 102, 103}, {101, 202, 203}, {101, 102, 103}, true},
        {{101, 102, 103}, {201, 202, 203}, {101, 201, 102}, false},
        {{101, 102, 103}, {201, 202, 203}, {101, 201, 102, 103}, true},
        {{0}, {201, 202, 203}, {}, true},
        {{101, 99999}, {101}, {101}, true}, // a photograph that isn't there is left out
    };
    for (const auto& [a, b, collected, isComplete] : cases) {
        QelPhotoMainChapterInfo row;
        row.APhotoList = a;
        row.BPhotoList = b;
        // Every case shares this key, as the row's id is never filled in. Without the removal a
        // case would begin with the photographs of the one before.
        Qel::QelGameEntryBase::Setting->RemoveSetting("MainLevel0");
        QelPhotoMainData chapter;
        chapter.InitData(row);
        // InitData writes an empty record at once, before anything is collected.
        EXPECT_EQ(Stored("MainLevel0"), R"({"LevelId":-1,"CollectPhotoCount":0,"CollectPhotoIds":[]})");
        for (const int id : collected)
            chapter.RequestCollect(id);
        EXPECT_EQ(chapter.GetChallengeMode(), ChallengeMode::Simple); // no level is named that opens it
        EXPECT_EQ(chapter.IsAllCollect(), isComplete) << testing::PrintToString(a) << testing::PrintToString(collected);
    }
}

TEST_F(QelPhotoServiceTest, ChaptersAreAsHardAsThePlayerIsWeak)
{
    const QelPhotoMainData& chapter = *Photo(Main, 101).GetPhotoMainData();
    // The pairs lie close around two borders: one between 0.239 and 0.241 of the chapter's power,
    // the other between 0.194 and 0.196. A player below the lower one gets the hardest mode.
    const std::pair<float, ChallengeMode> cases[] = {{0.241f, ChallengeMode::Simple},
                                                     {0.239f, ChallengeMode::Medium},
                                                     {0.196f, ChallengeMode::Medium},
                                                     {0.194f, ChallengeMode::Hard}};
    for (const auto& [part, mode] : cases) {
        Player().SetProp(PropEnumType::Power, part * float(chapter.Info->Power));
        EXPECT_EQ(chapter.GetChallengeMode(), mode) << part;
    }
}

TEST_F(QelPhotoServiceTest, TheHomePageShowsWhatCanBePlayed)
{
    Player().LevelUp();
    EXPECT_EQ(Home(), "[101] 201 "); // the first chapter, and the series that opens at the next level
    EXPECT_EQ(Photos().mChallengeModeBySeries.Get(2), ChallengeMode::NewFollow);

    // WinInFull also raises the level, which the next chapter may need besides the win.
    WinInFull(*Photo(Main, 101).GetPhotoMainData());
    EXPECT_EQ(Home(), "[501] 201 "); // the next chapter is open, too

    WinInFull(*Photo(Main, 201).GetPhotoMainData());
    EXPECT_EQ(Home(), "[501] 204 "); // the next chapter of the second series waits
    // The reason changes from NewFollow to NewChapter, as the series has been begun and now waits
    // for a further chapter.
    EXPECT_EQ(Photos().mChallengeModeBySeries.Get(2), ChallengeMode::NewChapter);

    // CheckHomeShowData moves the selection back to a series that can be played, so 501 is in
    // brackets again.
    Photos().HomeSelectPhotoIndex = 1; // the player turns to a series that is closed
    EXPECT_EQ(Home(), "[501] 204 ");
}

// With the real tables. Most wins open the next chapter of the series, so that the player may go straight on.
TEST_F(QelPhotoServiceTest, TheAlbumCanBePlayedToItsEnd)
{
    std::set<int> played;
    std::size_t ledOn = 0;
    // The bound ends the loop should IsAllMainComp stay false; the number of chapters is checked
    // afterwards.
    while (played.size() < 100) {
        Photos().CheckHomeShowData();
        if (Photos().IsAllMainComp)
            break;
        const QelPhotoData* shown = Photos().TempHomeData[std::size_t(Photos().HomeSelectPhotoIndex)];
        QelPhotoMainData& chapter = *shown->GetPhotoMainData();
        // The map has an entry for a series that is closed, with the reason. A selected chapter
        // found there couldn't be played.
        ASSERT_FALSE(Photos().mChallengeModeBySeries.Has(shown->SeriesId())) << "closed after " << played.size();
        // An insertion that fails means that the home page offers a chapter already won.
        ASSERT_TRUE(played.insert(chapter.Info->Id()).second) << "twice: " << chapter.Info->Id();
        WinInFull(chapter);
        ledOn += chapter.GetNextData() != nullptr;
        // A restart after every fourth win proves that progress comes from the stored records. The
        // next round fetches chapter and photograph afresh.
        if (played.size() % 4 == 0)
            Restart();
    }
    EXPECT_EQ(played.size(), 40u);
    // With 40 chapters, more than 20 wins must have a next chapter ready right away.
    EXPECT_GT(ledOn, played.size() / 2);
    EXPECT_EQ(Home(), "[5104] "); // of the strongest chapter
}

TEST_F(QelPhotoServiceTest, TheAlbumIsKept)
{
    EXPECT_EQ(Photos().GetDownloadCount(true), 0);
    QelPhotoData& photo = Photo(Daily, 2001);
    // Must have no effect: the like that counts is the one after the photograph is collected.
    photo.RequestLike(); // not owned yet
    photo.RequestCollect();
    photo.RequestCollect();
    photo.RequestLike();
    const int count = Photos().PhotoAlbumStorageDataList().Count();
    // Only the end is compared, since photographs that came earlier, such as 101, stand before it
    // in the list.
    EXPECT_TRUE(Stored("QelPhotoAlbumStorageKey")
                    .ends_with(R"({"Id":2001,"CollectTime":1772337602000,"IsLike":true,"PhotoType":2,)"
                               R"("DownloadPhotoImageCount":0,"DownloadPhotoVideoCount":0,"IsShowUnlock":false}]})"))
        << Stored("QelPhotoAlbumStorageKey");
    EXPECT_EQ(Photo(Main, 101).GetCollectTime(), Noon - 2000); // the first chapter leads

    Restart();
    // The same count after loading shows that no record was lost or added on the way.
    EXPECT_EQ(Photos().PhotoAlbumStorageDataList().Count(), count);
    EXPECT_TRUE(Photo(Daily, 2001).IsLike());
}

TEST_F(QelPhotoServiceTest, DamagedRecordsDoNotStopTheGame)
{
    // An empty entry is skipped, and of two records with the same id the first is kept, hence the
    // collect time 1.
    Store("QelPhotoAlbumStorageKey", R"({"list":[{"Id":102,"CollectTime":1},null,{"Id":102,"CollectTime":2}]})");
    Store("MainLevel1", "{");
    EXPECT_EQ(Photo(Main, 102).GetCollectTime(), 1);
    // The album knows what the chapter has lost.
    EXPECT_EQ(Stored("MainLevel1"), R"({"LevelId":-1,"CollectPhotoCount":2,"CollectPhotoIds":[102,101]})");

    Restart();
    Store("QelPhotoAlbumStorageKey", R"({"list":[{"Id":)");
    EXPECT_FALSE(Photo(Main, 103).IsCollect());
    // A list cut off in the middle can't be read at all. The text is put aside under a second key
    // before a new album takes its place.
    EXPECT_EQ(Stored("QelPhotoAlbumStorageKey.damaged"), R"({"list":[{"Id":)");
}

TEST_F(QelPhotoServiceTest, SeriesAreShownToTheirPlayers)
{
    Qel::QelGroup everybodyIsB;
    // With the group set to 1 for everybody, this player is B whatever else would decide it.
    everybodyIsB.SetInt(1);
    Config().AddRemoteConfigDic("a2b", everybodyIsB);
    EXPECT_TRUE(Player().IsB());
    EXPECT_TRUE(Photo(Main, 101).IsForPlayer());
    // A B player is shown every series of the table, none left out.
    EXPECT_EQ(Photos().GetSeriesInfos().size(), Qel::QelGameEntryBase::DataTable->All<QelPhotoSeriesInfo>().size());
    EXPECT_TRUE(Photos().CheckSeriesUnlock(*Photos().GetSeriesInfo(1)));
    EXPECT_FALSE(Photos().CheckSeriesUnlock(*Photos().GetSeriesInfo(2)));
    EXPECT_FALSE(Photos().CheckSeriesUnlock(*Photos().GetSeriesInfo(5)));
    // Series 5 opens with the first photograph owned from it; before that it was closed.
    Photo(Daily, 2001).RequestCollect();
    EXPECT_TRUE(Photos().CheckSeriesUnlock(*Photos().GetSeriesInfo(5)));
}
