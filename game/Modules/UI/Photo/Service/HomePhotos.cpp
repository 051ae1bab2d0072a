/*
 * Chooses the photographs for the home page, at most one for each series, and the index that is
 * selected. CheckHomeShowData walks the chapters series by series, and ChooseHomePhoto stops at
 * the first chapter that is being played or has something to show while it waits. Waiting series
 * are noted in mChallengeModeBySeries, which later series read in the same pass, so the order of
 * series matters. When no series yields a photograph, ChooseLastPhoto supplies a single one.
 */
#include "game/Modules/UI/Photo/Service/HomePhotos.h"

#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"

#include <algorithm>

namespace Lumara {

namespace {

using Photos = PhotoCatalogue::Photos;

// Searches backwards in the order of play, so the furthest photograph wins even if an earlier one
// was collected after it.
QelPhotoData* NewestOf(const QelPhotoMainData& chapter)
{
    const auto& photos = chapter.GetPhotoDataList();
    const auto newest = std::find_if(photos.rbegin(), photos.rend(), [](auto* photo) { return photo->IsCollect(); });
    return newest == photos.rend() ? nullptr : *newest;
}

}

const Photos& HomePhotos::CheckHomeShowData()
{
    // Has to be read before the list is cleared, because the old index only has a meaning in the
    // old list.
    const QelPhotoMainData* shown = SelectedChapter();
    TempHomeData.clear();
    mChallengeModeBySeries.Clear();

    bool isIndexSet = false;
    for (const auto& [seriesId, chapters] : mCatalogue.ChaptersBySeries()) {
        QelPhotoData* photo = IsShown(seriesId) ? ChooseHomePhoto(seriesId, chapters) : nullptr;
        if (!photo)
            continue;
        TempHomeData.push_back(photo);
        const bool isPlayable = !mChallengeModeBySeries.Has(seriesId);
        // The first playable series is the default, and the one selected before replaces it if it
        // is still playable. With series 1, 2 and 3 playable and 2 selected before, the index goes
        // from 0 to 1 and stays there.
        if (isPlayable && (!isIndexSet || (shown && shown->Info->Series == seriesId))) {
            HomeSelectPhotoIndex = int(TempHomeData.size()) - 1;
            isIndexSet = true;
        }
    }

    // Decided before the last photograph goes in, as the list is no longer empty after that.
    IsAllMainComp = TempHomeData.empty();
    if (QelPhotoData* last = IsAllMainComp ? ChooseLastPhoto() : nullptr)
        TempHomeData.push_back(last);
    // The list may have become shorter, and none of its chapters playable.
    HomeSelectPhotoIndex = std::min(std::max(HomeSelectPhotoIndex, 0), int(TempHomeData.size()) - 1);
    // An index of 4 in a list of two has become 1; an empty list gives min(0, -1), which is -1.
    return TempHomeData;
}

bool HomePhotos::IsShown(int seriesId) const
{
    return PhotoCatalogue::IsSeriesShown(mCatalogue.GetSeriesInfo(seriesId), UIFormId::PhotoForm);
}

const QelPhotoMainData* HomePhotos::SelectedChapter() const
{
    const bool isSelected = HomeSelectPhotoIndex >= 0 && HomeSelectPhotoIndex < int(TempHomeData.size());
    // Without a valid selection the guide chapter stands in, so its series is preferred in the
    // first pass.
    return isSelected ? TempHomeData[std::size_t(HomeSelectPhotoIndex)]->GetPhotoMainData() : mCatalogue.mGuideData;
}

// None when nothing of the series can be played soon.
QelPhotoData* HomePhotos::ChooseHomePhoto(int seriesId, const PhotoCatalogue::Chapters& chapters)
{
    for (const QelPhotoMainData* chapter : chapters) {
        // An open, unfinished chapter ends the search even if nothing in it is owned yet; the
        // series is then left out.
        if (chapter->IsUnlock() && !chapter->IsAllCollect())
            return NewestOf(*chapter);
        if (QelPhotoData* photo = ChooseWaiting(*chapter)) {
            mChallengeModeBySeries[seriesId] = chapter->GetChallengeMode();
            return photo;
        }
    }
    return nullptr;
}

// Of all series that open soon, the first shows its cover. In an open one, the last chapter stays until the next opens.
QelPhotoData* HomePhotos::ChooseWaiting(const QelPhotoMainData& chapter) const
{
    const auto isFollow = [](const auto& entry) { return entry.second == ChallengeMode::NewFollow; };
    const ChallengeMode mode = chapter.GetChallengeMode();
    if (mode == ChallengeMode::NewFollow) {
        const Photos& photos = chapter.GetPhotoDataList();
        // The caller notes the mode only after this returns, so the map holds just the earlier
        // series here.
        return photos.empty() || std::ranges::any_of(mChallengeModeBySeries, isFollow) ? nullptr : photos.front();
    }
    const QelPhotoMainData* last = mode == ChallengeMode::NewChapter ? chapter.GetLastData() : nullptr;
    const Photos owned = last ? last->GetCollectPhotoList() : Photos();
    return owned.empty() ? nullptr : owned.back();
}

// When every chapter is done, the one that was hardest stays.
QelPhotoData* HomePhotos::ChooseLastPhoto() const
{
    const QelPhotoMainData* strongest = nullptr;
    for (const auto& [seriesId, chapters] : mCatalogue.ChaptersBySeries()) {
        if (!IsShown(seriesId))
            continue;
        for (const QelPhotoMainData* chapter : chapters) {
            // Strictly greater, so the first of equally strong chapters is kept.
            if (!strongest || chapter->Info->Power > strongest->Info->Power)
                strongest = chapter;
        }
    }
    return strongest && !strongest->GetPhotoDataList().empty() ? strongest->GetPhotoDataList().back() : nullptr;
}

}
