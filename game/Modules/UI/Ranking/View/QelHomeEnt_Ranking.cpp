#include "game/Modules/UI/Ranking/View/QelHomeEnt_Ranking.h"

#include "framework/Util/UI/UIUtils.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/Ranking/View/RankingGuide.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelHomeEnt_Ranking> sRegistered("QelHomeEnt_Ranking");

void QelHomeEnt_Ranking::OnCreated()
{
    QelCommonEntBase::OnCreated();
    Listen(RankingScored, &QelHomeEnt_Ranking::ShowBtn);
}

// Until there is a gift it keeps the picture of its layout.
void QelHomeEnt_Ranking::ShowBtn()
{
    QelCommonEntBase::ShowBtn();
    const int series = QelRankingService::Instance().RankingStorageData().RankingSeriesInfoId;
    if (mImg_Icon0 && series > 0 && GetNode()->IsActive())
        Qel::UIUtils::ReplaceImageSpriteAsset("QelHomeEnt_Ranking", mImg_Icon0, "Home_Head", std::to_string(series));
}

void QelHomeEnt_Ranking::OnClick_OpenForm()
{
    SoundExtension::PlayClick();
    Open("main");
    QelCommonService::Instance().Click_Event(uIFormId);
}

void QelHomeEnt_Ranking::Open(const std::string& source, const QelPhotoSeriesInfo* series)
{
    QelRankingService& ranking = QelRankingService::Instance();
    const bool isNew = RankingGuide::IsAt(RankingStep::Welcome);
    if (series && !isNew)
        ranking.SetCurSelectSeriesId(series->Id());
    QelAnalyticsService::Instance().SendRanking_Enter(source, ranking.RankingStorageData().RankingScoreInfoId, isNew);
    UIExtension::OpenUIForm(isNew ? UIFormId::RankingOneGuideForm : UIFormId::RankingForm);
}

}
