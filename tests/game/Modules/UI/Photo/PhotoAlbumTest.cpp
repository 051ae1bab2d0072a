/*
 * Wins photographs through the photo service and checks what PhotoAlbum makes of them: the state
 * and cover of a series, the text on its lock, the order of the series, the pages, and the
 * neighbours of a photograph. The order in which photographs were won matters in many of these, so
 * Collect moves the clock between them. Pages are looked at after CheckHomeShowData has been
 * called. Short texts of numbers stand for the results.
 */
#include "game/Modules/UI/Photo/Service/PhotoAlbum.h"

#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "kit/Frame.h"
#include "tests/game/PlayedGame.h"

using namespace Lumara;
using enum QelPhotoModules;

namespace {

class PhotoAlbumTest : public PlayedGame
{
protected:
    static QelPhotoService& Photos() { return QelPhotoService::Instance(); }
    static QelPhotoData& Photo(QelPhotoModules type, int id) { return *Photos().GetPhotoInfoByType_Id(type, id); }
    static const QelPhotoSeriesInfo& Series(int id) { return *Photos().GetSeriesInfo(id); }
    // An hour passes before each photograph, so their times differ and the order of the ids is the
    // order of winning.
    static void Collect(QelPhotoModules type, std::initializer_list<int> ids)
    {
        for (const int id : ids) {
            PassHours(1);
            Photo(type, id).RequestCollect();
        }
    }
    // No time passes between these, unlike in Collect.
    static void FinishSeries(int id)
    {
        for (const QelPhotoMainData* chapter : Photos().GetPhotoMainDataBySeriesId(id)) {
            for (QelPhotoData* photo : chapter->GetPhotoDataList())
                photo->RequestCollect();
        }
    }

    static std::string Ids(const PhotoAlbum::Photos& photos)
    {
        std::string text;
        for (const QelPhotoData* photo : photos)
            text += std::to_string(photo->PhotoInfoId()) + " ";
        return text;
    }
    // "2/3 104": how much of it, and what lies on top.
    static std::string State(int series)
    {
        const SeriesState state = PhotoAlbum::StateOf(Series(series));
        const std::string share = std::to_string(state.collected) + "/" + std::to_string(state.count);
        return share + (state.isOpen ? " " : " closed ") +
               (state.cover ? std::to_string(state.cover->PhotoInfoId()) : "none");
    }
};

}

TEST_F(PhotoAlbumTest, SeriesSayWhatIsWonAndWhatIsMissing)
{
    EXPECT_EQ(State(1), "0/3 101");
    EXPECT_EQ(State(2), "0/3 closed none");
    Collect(Main, {102});
    // The count goes by chapters and not by photographs: 102 changes the cover but leaves 0 of 3,
    // and only 103 and 104 complete the first chapter.
    EXPECT_EQ(State(1), "0/3 102");
    Collect(Main, {103, 104});
    EXPECT_EQ(State(1), "1/3 104");

    EXPECT_EQ(State(5), "0/30 closed none");
    Collect(Daily, {2003, 2001});
    EXPECT_EQ(State(5), "2/30 2001"); // the newest

    Collect(ActivityGift, {2005});
    EXPECT_EQ(State(7), "1/3 closed none"); // until the bonus is there
    Collect(ActivityGift, {2006});
    EXPECT_EQ(State(7), "2/3 2006");

    // A series without chapters must not divide by its count of zero: its share is 0, and its lock
    // has no text.
    QelPhotoSeriesInfo empty;
    empty.PhotoModules = int(Main);
    EXPECT_EQ(PhotoAlbum::StateOf(empty).Share(), 0);
    EXPECT_EQ(PhotoAlbum::LockOf(empty).key, "");
}

TEST_F(PhotoAlbumTest, ClosedSeriesSayWhenTheyOpen)
{
    const QelPhotoMainData& first = *Photos().GetPhotoMainDataBySeriesId(2).front();
    EXPECT_EQ(PhotoAlbum::LockOf(Series(2)).key, "Common_LvUnlock");
    EXPECT_EQ(PhotoAlbum::LockOf(Series(2)).value, first.Info->UnlockId); // rows for levels bear their numbers
    EXPECT_EQ(PhotoAlbum::LockOf(first).value, first.Info->UnlockId);
    EXPECT_EQ(PhotoAlbum::LockOf(Series(5)).key, "Series_Lock_Daily");

    QelPhotoMainChapterInfo row;
    QelPhotoMainData chapter;
    chapter.Info = &row;
    // Numbers from 1000 on stand for days, so 1002 becomes day 2, while 7 stays level 7. With -1
    // there is no lock, which gives an empty key and the value 0. The chapter points at the row,
    // so changing the row is enough.
    for (const auto& [unlock, text] :
         {std::pair{1002, "Common_DayUnlock 2"}, std::pair{7, "Common_LvUnlock 7"}, std::pair{-1, " 0"}}) {
        row.UnlockId = unlock;
        const LockText lock = PhotoAlbum::LockOf(chapter);
        EXPECT_EQ(lock.key + " " + std::to_string(lock.value), text);
    }
}

TEST_F(PhotoAlbumTest, OpenSeriesComeFirstInTheOrderInWhichThePlayerCameToThem)
{
    const auto order = [] {
        std::string text;
        for (const QelPhotoSeriesInfo* series : PhotoAlbum::ShownSeries())
            text += std::to_string(series->Id()) + " ";
        return text;
    };
    EXPECT_EQ(order(),
              "1 2 3 4 12 13 14 15 16 17 18 19 5 6 7 "); // those that are sold aren't there before they are bought
    Collect(ActivityGift, {2005});
    Collect(Daily, {2001});
    // Won an hour before 301, so series 4 comes to stand before series 3 in spite of its number.
    Collect(Main, {401});
    Collect(Main, {301});
    EXPECT_EQ(order(), "1 4 3 5 7 2 12 13 14 15 16 17 18 19 6 ");
}

TEST_F(PhotoAlbumTest, ThereIsAPageForEachSeriesThatIsPlayedOrFinished)
{
    Player().LevelUp();
    Photos().CheckHomeShowData();
    EXPECT_EQ(Ids(PhotoAlbum::Pages()), "101 "); // the series that only follows isn't there yet
    Collect(Daily, {2003, 2001});
    Collect(ActivityGift, {2005});
    FinishSeries(1);
    Photos().CheckHomeShowData();
    const PhotoAlbum::Photos pages = PhotoAlbum::Pages();
    const QelPhotoData& last = *Photos().GetPhotoMainDataBySeriesId(1).back()->GetPhotoDataList().back();
    // The finished series shows the last photograph of its last chapter, the daily one its newest.
    // Series 7 has one photograph so far and gets no page.
    EXPECT_EQ(Ids(pages), std::to_string(last.PhotoInfoId()) + " 2001 ");
    EXPECT_EQ(PhotoAlbum::PageOf(pages, &Series(5)), 1);
    EXPECT_EQ(PhotoAlbum::PageOf(pages, &Series(2)), -1);
    // Four digits and a space make five characters, so ten hold the first two: the newest, 2001,
    // leads although 2003 has the higher number.
    EXPECT_EQ(Ids(Photos().GetPhotoSeriesMap(5)).substr(0, 10), "2001 2003 "); // and so they lie in their list

    for (int level = 1; level < 40; ++level)
        Player().LevelUp();
    for (const int series : {2, 3, 4, 12, 13, 14, 15, 16, 17, 18, 19})
        FinishSeries(series);
    Photos().CheckHomeShowData();
    EXPECT_TRUE(Photos().IsAllMainComp);
    // The eleven series finished here, series 1 from before, and the daily one: 11 + 1 + 1 = 13.
    EXPECT_EQ(PhotoAlbum::Pages().size(), 13u); // none of them twice
}

TEST_F(PhotoAlbumTest, PhotographsAreLeafedThroughChapterByChapter)
{
    // Won backwards on purpose. Behind 101, which he has from the start, they keep the order of
    // winning within their chapter, and the second chapter follows as a whole.
    Collect(Main, {104, 103, 102});
    const QelPhotoMainData& second = *Photos().GetPhotoMainDataBySeriesId(1)[1];
    const int cover = second.GetPhotoDataList()[0]->PhotoInfoId(), next = second.GetPhotoDataList()[1]->PhotoInfoId();
    Collect(Main, {cover, next});
    EXPECT_EQ(Ids(PhotoAlbum::OwnedBeside(Photo(Main, 101))),
              "101 104 103 102 " + std::to_string(cover) + " " + std::to_string(next) + " ");
    Collect(Daily, {2003});
    EXPECT_EQ(Ids(PhotoAlbum::OwnedBeside(Photo(Daily, 2003))), "2003 ");
}

TEST_F(PhotoAlbumTest, WhatWasWonLastIsShownOnce)
{
    EXPECT_EQ(Photos().TakeWon(), nullptr);
    Collect(Main, {103, 102});
    // Arrives after 102 was won and names another photograph. TakeWon must still give 102, the
    // last one collected, and nothing when asked again.
    PhotoWon.Push(nullptr, &Photo(Main, 101)); // levels name the chapter's first one
    Kit::Frame::RunFor(0.05f);
    EXPECT_EQ(Photos().TakeWon(), &Photo(Main, 102));
    EXPECT_EQ(Photos().TakeWon(), nullptr);
}
