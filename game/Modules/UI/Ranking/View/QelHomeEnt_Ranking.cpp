/*
 * Shows the ranking's entry and leads into the ranking. News of scores and places redraws it
 * through ShowBtn, which reads the stored record and, if that names no series, has ChooseSeries
 * write one. A tap goes through OnClick_OpenForm to Open, which other screens can call directly
 * with their own source and series.
 */
#include "game/Modules/UI/Ranking/View/QelHomeEnt_Ranking.h"

#include "framework/Util/Control/QelImageList.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelMath.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/PhotoAlbum.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/Ranking/View/RankingGuide.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeEnt_Ranking> sRegistered("QelHomeEnt_Ranking");

void QelHomeEnt_Ranking::OnCreated()
{
    QelCommonEntBase::OnCreated();
    mTrend = Child("Trend");
    mArrow = Child<Qel::QelImageList>("Trend/Arrow");
    Listen(RankingScored, &QelHomeEnt_Ranking::ShowBtn);
    Listen(RankingMoved, &QelHomeEnt_Ranking::ShowBtn);
}

void QelHomeEnt_Ranking::ShowBtn()
{
    QelCommonEntBase::ShowBtn();
    // A hidden entry stops here, so no series is drawn and stored for it.
    if (!GetNode()->IsActive())
        return;
    const QelRankingService& ranking = QelRankingService::Instance();
    mTrend->SetActive(ranking.RewardRankListIndex() >= 0);
    // Image 0 is for a place that has risen, image 1 for any other.
    mArrow->SetIndex(ranking.RankingStorageData().TotalRankIsUp ? 0 : 1);
    if (ranking.RankingStorageData().RankingSeriesInfoId <= 0)
        ChooseSeries();
    // Read anew, since ChooseSeries may just have stored one. It is still 0 if the player has no
    // pages, and then the picture is left alone.
    const int series = ranking.RankingStorageData().RankingSeriesInfoId;
    Qel::QelDebug::LogD("ShowView{0}", series);
    if (series > 0)
        Qel::UIUtils::ReplaceImageSpriteAsset("QelHomeEnt_Ranking", mImg_Icon0, "Home_Head", std::to_string(series));
}

// One that the player knows, until he sends a gift.
void QelHomeEnt_Ranking::ChooseSeries()
{
    const PhotoAlbum::Photos pages = PhotoAlbum::Pages();
    if (pages.empty())
        return;
    // Drawn among pages, not series, so a series with several pages in the list can be met more
    // than once.
    const QelPhotoData* page = Qel::QelMath::AnyOf(pages);
    if (const QelPhotoSeriesInfo* series = page->GetPhotoSeriesInfo())
        QelRankingService::Instance().SendRandomRankingSeriesInfoId(series->Id());
}

// Not while something still waits to introduce itself: it would lie over the ranking.
void QelHomeEnt_Ranking::OnClick_OpenForm()
{
    if (!IsHome || QelCommonUnlockService::Instance().NextToIntroduce())
        return;
    SoundExtension::PlayClick();
    Open("main");
    QelCommonService::Instance().Click_Event(uIFormId);
}

void QelHomeEnt_Ranking::Open(const std::string& source, const QelPhotoSeriesInfo* series)
{
    QelRankingService& ranking = QelRankingService::Instance();
    // Kept from before anything opens, as it decides three things: whether the series is stored,
    // who counts the visit and which form appears.
    const bool isNew = RankingGuide::IsAt(RankingStep::Welcome);
    // A new player is sent to the guide first, so the given series isn't remembered for him.
    if (series && !isNew)
        ranking.SetCurSelectSeriesId(series->Id());
    // A new player from "main" is left out here; one from any other source is counted, with isNew
    // set.
    if (!isNew || source != "main") // else the form counts it
        QelAnalyticsService::Instance().SendRanking_Enter(source, ranking.RankingStorageData().RankingScoreInfoId,
                                                          isNew);
    UIExtension::OpenUIForm(isNew ? UIFormId::RankingOneGuideForm : UIFormId::RankingForm);
}

}
