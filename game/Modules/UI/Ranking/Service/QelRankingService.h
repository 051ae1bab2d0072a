#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"
#include "game/Modules/UI/Ranking/Data/QelRankingStorageData.h"

namespace Lumara {

class QelRankingScoreInfo;

// The ranking, in which players send gifts to their favourite series.
class QelRankingService : public Qel::QelInstance<QelRankingService>
{
public:
    void OnInit() {}
    // None before the ranking first begins.
    const QelRankingStorageData* RankingStorageData() const;
    // The row of the current activity.
    const QelRankingScoreInfo* CurRankingScoreInfo() const;
    bool IsActivityOpen();
    // What a row of RankingExtraScoreInfo adds while the activity is open, else nothing.
    std::vector<QelRewardData> CheckActivityOpen(int extraScoreId);
};

}
