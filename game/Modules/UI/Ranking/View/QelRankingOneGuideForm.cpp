/*
 * Lets the player pick a photo series in a carousel and then leads on to RankingForm. Opening the
 * form starts the activity, fills the carousel and chooses its first page; each page shown later
 * changes the selected series in QelRankingService. The next button advances the guide and opens
 * RankingForm, and the news of that opening is what closes this form.
 */
#include "game/Modules/UI/Ranking/View/QelRankingOneGuideForm.h"

#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/View/QelSlideVideo.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/PhotoAlbum.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/Ranking/View/RankingGuide.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelRankingOneGuideForm> sRegistered("QelRankingOneGuideForm");

void QelRankingOneGuideForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    mQelSlideVideo = Child<QelSlideVideo>("SlideVideo");
    OnClick("Content/mBtn_Next", &QelRankingOneGuideForm::OnClick_OpenRank);
    ClosesWith("CommonTopCurrency/mBtn_Close");
    Listen(PhotoShown, [this](int page) {
        // Only a page that our own carousel stands on counts. Without this test, swiping elsewhere
        // could change the series chosen here.
        if (page == mQelSlideVideo->CurrDataIndex()) // other carousels tell of their pages too
            Choose(page);
    });
    // Closing hangs on the event and not on the button, so it also works when something else opens
    // RankingForm.
    Listen(FormOpened, [this](UGuiForm* form) {
        if (form && form->IsForm(UIFormId::RankingForm))
            CloseWithClip();
    });
}

void QelRankingOneGuideForm::OnOpen(const Engine::Value& userData)
{
    constexpr float SwipeDelay = 0.1f;
    UGuiForm::OnOpen(userData);
    QelRankingService& ranking = QelRankingService::Instance();
    ranking.StartActivity();
    // Kept as a member because Choose looks up later pages in this same list; its order must match
    // the carousel's.
    mTempShowlist = PhotoAlbum::Pages();
    if (!mTempShowlist.empty())
        mQelSlideVideo->InitData(mTempShowlist, this, 0, SwipeDelay);
    // The first page counts as chosen even if the player never swipes.
    Choose(0);
    QelAnalyticsService::Instance().SendRanking_Enter("main", ranking.RankingStorageData().RankingScoreInfoId, true);
}

void QelRankingOneGuideForm::Choose(int page)
{
    // With no photos, page 0 fails the test 0 < 0, the series stays null and the earlier selection
    // is kept.
    const QelPhotoSeriesInfo* series =
        page < int(mTempShowlist.size()) ? mTempShowlist[std::size_t(page)]->GetPhotoSeriesInfo() : nullptr;
    if (series)
        QelRankingService::Instance().SetCurSelectSeriesId(series->Id());
}

void QelRankingOneGuideForm::OnClick_OpenRank()
{
    constexpr float Pause = 2;
    // A touch that is refused ends here, before the sound, the guide step and the form.
    if (!QelCommonService::Instance().IsTouchEndSimple(Pause))
        return;
    SoundExtension::PlayClick();
    // Comes before the opening, so that the guide no longer has Welcome due when RankingForm
    // starts.
    RankingGuide::Advance(RankingStep::Welcome);
    UIExtension::OpenUIForm(UIFormId::RankingForm);
}

}
