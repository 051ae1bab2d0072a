#include "game/Modules/UI/Ranking/Service/QelRankingService.h"

namespace Lumara {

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

}
