/*
 * Chooses the grand prize from the last row of the task table: its SpecialRewards are tried in
 * order, and its Rewards serve when none is left. Wins are read from ClaimListBySpecialRewardsId,
 * which outlasts the weeks, and families from QelElementDevelopService. SetFirst writes to the
 * record; the other methods answer and leave it as it is.
 */
#include "game/Modules/UI/SevenDaysTask/Service/WeeklyPrizes.h"

#include "framework/Base/QelGameEntryBase.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Model/DataTable/QelSevenDaysTaskInfo.h"
#include "game/Modules/UI/Common/Data/PropEnumType.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/SevenDaysTask/Data/QelSevenDaysStorageData.h"
#include "kit/Tables.h"

#include <algorithm>

namespace Lumara {

namespace {

bool Is(const QelRewardData& reward, PropEnumType kind)
{
    const QelPropInfo* prop = reward.PropInfo();
    return prop && PropEnumType(prop->PropEnum) == kind;
}

bool IsOvertaken(int rewardId)
{
    return std::ranges::any_of(Rewards::Of(rewardId), [](const QelRewardData& reward) {
        return Is(reward, PropEnumType::DevelopingProps) &&
               QelElementDevelopService::Instance().GetGameIconStorageData(reward.id);
    });
}

// The last milestone.
const QelSevenDaysTaskInfo* GrandPrizeRow()
{
    const auto& rows = Qel::QelGameEntryBase::DataTable->All<QelSevenDaysTaskInfo>();
    // The table must end with this row; one added below it would be taken for the grand prize.
    return rows.empty() ? nullptr : &rows.back();
}

}

void WeeklyPrizes::SetFirst(QelSevenDaysStorageData& week, int checkInWeeks)
{
    const QelSevenDaysTaskInfo* row = GrandPrizeRow();
    if (!row)
        return;
    const std::vector<int>& special = row->SpecialRewards;
    // With three special prizes, one week of check-ins marks the first as won, and three or more
    // mark them all. Next has to come after the marks, as it skips what they name.
    const int all = int(special.size()), won = checkInWeeks >= all ? all : checkInWeeks == 1 ? 1 : 0;
    for (int i = 0; i < won; ++i)
        week.ClaimListBySpecialRewardsId.Add(special[std::size_t(i)]);
    week.GrandPrizeId = checkInWeeks < 2 ? Next(week) : row->Rewards;
}

int WeeklyPrizes::Next(const QelSevenDaysStorageData& week)
{
    const QelSevenDaysTaskInfo* row = GrandPrizeRow();
    if (!row)
        return 0;
    const auto isLeft = [&](int prize) {
        return prize > 0 && !week.ClaimListBySpecialRewardsId.Contains(prize) && !IsOvertaken(prize);
    };
    const auto special = std::ranges::find_if(row->SpecialRewards, isLeft);
    return special == row->SpecialRewards.end() ? row->Rewards : *special;
}

int WeeklyPrizes::GrandPrize(const QelSevenDaysStorageData& week)
{
    const QelSevenDaysTaskInfo* row = GrandPrizeRow();
    const bool isWon = row && week.ClaimListById.Contains(row->Id());
    // A prize claimed this week stays as it is: its family is the player's through that very
    // claim, and would otherwise count as overtaken.
    return !isWon && IsOvertaken(week.GrandPrizeId) ? Next(week) : week.GrandPrizeId;
}

int WeeklyPrizes::WorthGiving(int rewardId)
{
    return IsOvertaken(rewardId) ? GrandPrizeRow()->Rewards : rewardId;
}

bool WeeklyPrizes::IsScore(const QelRewardData& reward)
{
    return Is(reward, PropEnumType::SevenDaysScore);
}

}
