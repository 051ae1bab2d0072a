/*
 * Keeps a carousel of photographs and the ranking's chosen series in step. ShowPhotos fills the
 * carousel and picks its first page from the stored series id. After that, PhotoShown events reach
 * OnPage, which stores a newly shown series before it calls onSeries, so a listener that asks
 * Series() already gets the new one.
 */
#include "game/Modules/UI/Ranking/View/RankingPhotos.h"

#include "game/Base/UGuiForm.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/View/QelSlideVideo.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/PhotoAlbum.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<RankingPhotos> sRegistered("RankingPhotos");

void RankingPhotos::OnCreated()
{
    mQelSlideVideo = Child<QelSlideVideo>("SlideVideo");
    mQelSlideVideo->mCallback = {this, &RankingPhotos::OnPhotoTap};
    Listen(PhotoShown, &RankingPhotos::OnPage);
}

void RankingPhotos::ShowPhotos()
{
    constexpr float SwipeDelay = 0.1f;
    mTempShowlist = PhotoAlbum::Pages();
    mCurrShowSeriesInfo = nullptr;
    if (mTempShowlist.empty())
        return;
    const int selected = QelRankingService::Instance().RankingStorageData().RankingSelectSeriesInfoId;
    // A negative page number is raised to 0, so the carousel then begins with its first
    // photograph.
    const int page =
        std::max(PhotoAlbum::PageOf(mTempShowlist, QelPhotoService::Instance().GetSeriesInfo(selected)), 0);
    mCurrShowSeriesInfo = mTempShowlist[std::size_t(page)]->GetPhotoSeriesInfo();
    mQelSlideVideo->InitData(mTempShowlist, GetNode()->Get<UGuiForm>(), page, SwipeDelay);
}

// Other carousels tell of their pages too.
void RankingPhotos::OnPage(int index)
{
    if (index != mQelSlideVideo->CurrDataIndex() || index >= int(mTempShowlist.size()))
        return;
    const QelPhotoSeriesInfo* series = mTempShowlist[std::size_t(index)]->GetPhotoSeriesInfo();
    // Coming back to the same series ends here, so onSeries is called only on a real change.
    if (!series || series == mCurrShowSeriesInfo)
        return;
    mCurrShowSeriesInfo = series;
    QelRankingService::Instance().SetCurSelectSeriesId(series->Id());
    onSeries();
}

void RankingPhotos::OnPhotoTap(TriggerStatus status)
{
    if (status == TriggerStatus::ClickUp)
        onTap();
}

}
