/*
 * Turns the catalogue and the player's collection into what the album displays: pages, sorted
 * series, their progress and the words on their locks. Everything is worked out on each call from
 * QelPhotoService, and nothing is kept here. Series of chapters are judged by their chapters, all
 * others by their photographs, and activities among those by their bonus photographs. Pages builds
 * on the home page's list, so CheckHomeShowData has to have filled that first. SortNewestFirst
 * reorders the service's own list, and later readers of that series see the new order.
 */
#include "game/Modules/UI/Photo/Service/PhotoAlbum.h"

#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Model/DataTable/QelUnlockInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"

#include <algorithm>
#include <tuple>

namespace Lumara {

namespace {

// The limit is applied to the series id for a series and to the unlock id for a chapter. A series
// 999 shows the level of its condition, a series 1000 the day.
constexpr int FirstOfDays = 1000; // series and conditions from here on open by days, those below by levels

QelPhotoService& Service()
{
    return QelPhotoService::Instance();
}

bool IsOwned(const QelPhotoData* photo)
{
    return photo->IsCollect() != nullptr;
}

bool IsMain(const QelPhotoSeriesInfo& series)
{
    return series.PhotoModules == int(QelPhotoModules::Main);
}

bool IsGift(const QelPhotoSeriesInfo& series)
{
    return series.PhotoModules == int(QelPhotoModules::ActivityGift);
}

bool IsOwnedBonus(const QelPhotoData* photo)
{
    return photo->ExtraCollect() > 0 && IsOwned(photo);
}

// A condition without a row gives an empty key, which means that there is nothing to say.
LockText TextOf(int unlockId, bool isByDay)
{
    const QelUnlockInfo* row = QelCommonUnlockService::Instance().GetUnlockInfo(unlockId);
    if (!row)
        return {};
    return isByDay ? LockText{"Common_DayUnlock", row->Day} : LockText{"Common_LvUnlock", row->Level};
}

// --- Covers

// The last of those that were won without a gap; none when there is none.
QelPhotoData* LastInRow(const QelPhotoMainData& chapter)
{
    // If the first, second and fourth of four are owned, the gap is the third and the second is
    // returned. An empty list and a missing first photograph both put the gap at the beginning,
    // where there is nothing before it to step back to.
    const auto& photos = chapter.GetPhotoDataList();
    const auto gap = std::ranges::find_if_not(photos, IsOwned);
    return gap == photos.begin() ? nullptr : *std::prev(gap);
}

// A finished chapter shows what was won last, whatever its unlock state. An unfinished one has a
// cover only if it is unlocked and the chapter before it is done.
QelPhotoData* CoverOf(const QelPhotoMainData& chapter)
{
    if (!chapter.IsAllCollect())
        return chapter.IsUnlock() && chapter.LastIsUnlock() ? LastInRow(chapter) : nullptr;
    const auto photos = chapter.GetCollectPhotoList();
    return photos.empty() ? nullptr : photos.back();
}

SeriesState StateOfChapters(const PhotoAlbum::Chapters& chapters)
{
    SeriesState state{.count = int(chapters.size())};
    state.collected = int(std::ranges::count_if(chapters, &QelPhotoMainData::IsAllCollect));
    // One finished chapter is enough to count as open, even if the first chapter isn't unlocked.
    state.isOpen = state.collected > 0 || (!chapters.empty() && chapters.front()->IsUnlock());
    for (const QelPhotoMainData* chapter : chapters) {
        // Later chapters overwrite earlier ones. With three chapters, of which two are done and
        // the third is locked, the cover comes from the second, and collected is 2 of 3.
        if (QelPhotoData* cover = CoverOf(*chapter))
            state.cover = cover;
    }
    return state;
}

SeriesState StateOfPhotos(const QelPhotoSeriesInfo& series)
{
    // Activities keep the order of their list, because the search for a bonus below depends on it.
    // The others are sorted, so that the newest is in front. Both branches give a reference into
    // the service, not a copy.
    const auto& photos =
        IsGift(series) ? Service().GetPhotoSeriesMap(series.Id()) : Service().SortNewestFirst(series.Id());
    SeriesState state{.count = int(photos.size())};
    state.collected = int(std::ranges::count_if(photos, IsOwned));
    if (IsGift(series)) {
        const auto bonus = std::find_if(photos.rbegin(), photos.rend(), IsOwnedBonus);
        state.cover = bonus == photos.rend() ? nullptr : *bonus;
    } else if (state.collected > 0) {
        state.cover = photos.front();
    }
    // An activity of which only ordinary photographs are owned has a count but no cover, and so it
    // isn't open.
    state.isOpen = state.cover != nullptr;
    return state;
}

// --- Pages

// Its chapter only waits for the next level.
bool IsFollow(const QelPhotoData* photo)
{
    const QelPhotoMainData* chapter = photo->GetPhotoMainData();
    return chapter && chapter->GetChallengeMode() == ChallengeMode::NewFollow;
}

// What stays of a series that is finished; none for one that is not.
QelPhotoData* FinishedPage(const QelPhotoSeriesInfo& series)
{
    if (IsMain(series)) {
        const PhotoAlbum::Chapters chapters = PhotoAlbum::ChaptersOf(series);
        // The check for an empty list is needed twice over: all_of holds for no chapters at all,
        // and back() below needs one.
        const bool isDone = !chapters.empty() && std::ranges::all_of(chapters, &QelPhotoMainData::IsAllCollect);
        return isDone && QelPhotoService::IsSeriesShown(&series, UIFormId::PhotoForm) ? CoverOf(*chapters.back())
                                                                                      : nullptr;
    }
    const auto& photos =
        IsGift(series) ? Service().GetPhotoSeriesMap(series.Id()) : Service().SortNewestFirst(series.Id());
    if (!IsGift(series))
        return !photos.empty() && IsOwned(photos.front()) ? photos.front() : nullptr;
    // An activity counts as finished as soon as one bonus photograph is owned.
    const auto bonus = std::ranges::find_if(photos, IsOwnedBonus);
    return bonus == photos.end() ? nullptr : *bonus;
}

// --- The order of series

using Rank = std::tuple<bool, bool, std::int64_t, int>; // activities last, chapters first, then by time or level

// Compared from left to right; the id at the end settles ties, so the order is the same each time.
// An open series of chapters is placed by the time its first photograph was collected, a locked
// one by its unlock id.
Rank RankOf(const QelPhotoSeriesInfo& series, bool isOpen)
{
    std::int64_t since = 0;
    const PhotoAlbum::Chapters& chapters = Service().GetPhotoMainDataBySeriesId(series.Id());
    if (IsMain(series) && !chapters.empty()) {
        const auto& photos = chapters.front()->GetPhotoDataList();
        if (!isOpen)
            since = chapters.front()->Info->UnlockId;
        else if (!photos.empty())
            since = photos.front()->GetCollectTime();
    }
    return {IsGift(series), !IsMain(series), since, series.Id()};
}

}

PhotoAlbum::Photos PhotoAlbum::Pages()
{
    // A copy, so that removing and adding pages leaves the home page's list as it is.
    Photos pages = Service().TempHomeData;
    std::erase_if(pages, IsFollow);
    for (const QelPhotoSeriesInfo* series : Service().GetSeriesInfos()) {
        // PageOf prevents a second page for a series that the home page already shows, such as the
        // one ChooseLastPhoto put there.
        QelPhotoData* photo = PageOf(pages, series) < 0 ? FinishedPage(*series) : nullptr;
        if (photo)
            pages.push_back(photo);
    }
    return pages;
}

// The test for a null series sits inside the search, so null matches no page and gives -1.
int PhotoAlbum::PageOf(const Photos& pages, const QelPhotoSeriesInfo* series)
{
    const auto page = std::ranges::find_if(
        pages, [series](const QelPhotoData* photo) { return series && photo->SeriesId() == series->Id(); });
    return page == pages.end() ? -1 : int(page - pages.begin());
}

PhotoAlbum::Series PhotoAlbum::ShownSeries()
{
    Series shown = Service().GetSeriesInfos();
    std::erase_if(shown, [](const QelPhotoSeriesInfo* series) {
        return !QelPhotoService::IsSeriesShown(series, UIFormId::PhotoForm);
    });
    const auto place = [](const QelPhotoSeriesInfo* series) {
        const bool isOpen = Service().CheckSeriesUnlock(*series);
        // The leading flag puts open series first. It also keeps collection times from being
        // compared with unlock ids: a series begun at time 500 comes before a locked one with
        // unlock id 30.
        return std::pair(!isOpen, RankOf(*series, isOpen));
    };
    std::ranges::sort(shown, {}, place);
    return shown;
}

SeriesState PhotoAlbum::StateOf(const QelPhotoSeriesInfo& series)
{
    return IsMain(series) ? StateOfChapters(ChaptersOf(series)) : StateOfPhotos(series);
}

LockText PhotoAlbum::LockOf(const QelPhotoSeriesInfo& series)
{
    if (!IsMain(series))
        return {series.Language};
    const Chapters& chapters = Service().GetPhotoMainDataBySeriesId(series.Id());
    return chapters.empty() ? LockText() : TextOf(chapters.front()->Info->UnlockId, series.Id() >= FirstOfDays);
}

PhotoAlbum::Chapters PhotoAlbum::ChaptersOf(const QelPhotoSeriesInfo& series)
{
    Chapters chapters = Service().GetPhotoMainDataBySeriesId(series.Id());
    // Counts, covers and the test for a finished series then ignore chapters that have no
    // photographs in this player's set.
    std::erase_if(chapters, [](const QelPhotoMainData* chapter) { return chapter->GetPhotoDataList().empty(); });
    return chapters;
}

LockText PhotoAlbum::LockOf(const QelPhotoMainData& chapter)
{
    return TextOf(chapter.Info->UnlockId, chapter.Info->UnlockId >= FirstOfDays);
}

// Chapters follow in their own order, each with its photographs as they were won. A series without
// chapters comes in the current order of the service's list, which SortNewestFirst may have
// changed.
PhotoAlbum::Photos PhotoAlbum::OwnedBeside(const QelPhotoData& photo)
{
    Photos owned;
    if (!photo.IsMain())
        owned = Service().GetPhotoSeriesMap(photo.SeriesId());
    else if (const QelPhotoSeriesInfo* series = photo.GetPhotoSeriesInfo()) {
        for (const QelPhotoMainData* chapter : ChaptersOf(*series))
            std::ranges::copy(chapter->GetCollectPhotoList(), std::back_inserter(owned));
    }
    std::erase_if(owned, [](const QelPhotoData* other) { return !IsOwned(other); });
    return owned;
}

}
