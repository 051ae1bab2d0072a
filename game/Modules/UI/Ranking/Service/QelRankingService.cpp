#include "game/Modules/UI/Ranking/Service/QelRankingService.h"

#include "game/Component/QelAnalyticsService.h"
#include "game/Model/DataTable/QelRankingLevelInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "kit/Tables.h"

namespace Lumara {

namespace {

int GuideStep()
{
    const QelRankingStorageData* ranking = QelRankingService::Instance().RankingStorageData();
    return ranking ? ranking->GuideIndex : 0;
}

void CountPopUp()
{
    const QelRankingStorageData* ranking = QelRankingService::Instance().RankingStorageData();
    QelAnalyticsService::Instance().SendRanking_Enter("popup", ranking ? ranking->RankingScoreInfoId : 0,
                                                      GuideStep() <= 0);
}

const RegisteredFeature sFeature({.form = UIFormId::RankingForm,
                                  .isDue = [] { return GuideStep() > 0; },
                                  .onPop = CountPopUp,
                                  .start = [] { QelRankingService::Instance().OnInit(); }});
const RegisteredFeature
    sFirstLook({.form = UIFormId::RankingOneGuideForm, .isDue = [] { return GuideStep() <= 0; }, .onPop = CountPopUp});

template <class T>
T Figure(T QelRankingStorageData::*figure)
{
    const QelRankingStorageData* ranking = QelRankingService::Instance().RankingStorageData();
    return ranking ? ranking->*figure : 0;
}

const RegisteredFigures sFigures({
    {"Tips_conut", [] { return Figure(&QelRankingStorageData::Ranking_TotalScore); }},
    {"rank_count", [] { return Figure(&QelRankingStorageData::SendGift_Count); }},
});

}

const QelRankingStorageData* QelRankingService::RankingStorageData() const
{
    return nullptr;
}

const QelRankingScoreInfo* QelRankingService::CurRankingScoreInfo() const
{
    return nullptr;
}

bool QelRankingService::IsActivityOpen()
{
    return false;
}

std::vector<QelRewardData> QelRankingService::CheckActivityOpen(int)
{
    return {};
}

const QelRankingLevelInfo* QelRankingService::GetUserRankLv() const
{
    const QelRankingStorageData* ranking = RankingStorageData();
    const double score = ranking ? double(ranking->Ranking_TotalScore) : 0;
    const QelRankingLevelInfo* reached = nullptr;
    for (const QelRankingLevelInfo& level : Qel::QelGameEntryBase::DataTable->All<QelRankingLevelInfo>()) {
        if (reached && level.Exp > score)
            break;
        reached = &level;
    }
    return reached;
}

int QelRankingService::Rank_UserCount()
{
    return QelCommonService::Instance().GetIntCommonValue("Rank_UserCount");
}

int QelRankingService::Rank_TipCount()
{
    return QelCommonService::Instance().GetIntCommonValue("Rank_TipCount");
}

}
