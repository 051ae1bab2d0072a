#pragma once

#include "framework/DataBase/Stored.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"
#include "game/Modules/UI/Ranking/Data/QelRankingStorageData.h"
#include "game/Modules/UI/Ranking/Service/RankingRules.h"

namespace Lumara {

// The milestones of what the player gives in a ranking: each is reached once, and taken once.
class RankingMilestones
{
public:
    using Record = Qel::Stored<QelRankingStorageData>;

    RankingMilestones(Record& ranking, const RankingRules& rules) : mRanking(ranking), mRules(rules) {}

    const RankingRules::Gifts& All() const { return mRules.Milestones(); } // GiftValue rises
    bool IsReached(const QelRankingGiftInfo& milestone) const;
    bool IsClaimed(const QelRankingGiftInfo& milestone) const;
    bool IsDue(const QelRankingGiftInfo& milestone) const { return IsReached(milestone) && !IsClaimed(milestone); }

    void Reach(); // all that the player's gifts are worth by now
    // What it brings, for whoever gives it to the player: of one that is due, or of all that are.
    QelRewardDataList Take(const QelRankingGiftInfo& milestone);
    QelRewardDataList TakeAll();

private:
    void TellStatistics(const QelRankingGiftInfo& milestone, const char* event) const;

    Record& mRanking;
    const RankingRules& mRules;
};

}
