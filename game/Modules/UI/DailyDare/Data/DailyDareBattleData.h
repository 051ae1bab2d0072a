#pragma once

#include "engine/base/Delegate.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"

#include <vector>

namespace Lumara {

// A daily challenge as it is played: its boards, what it pays, and who wants to know how it ended.
struct DailyDareBattleData : Engine::Object
{
    int PhotoId = 0;
    std::vector<int> LevelList; // rows of MapLevelInfo, in the order of play
    QelRewardDataList Reward;
    int Index = 0;         // the day of the week, Monday being 0
    std::int64_t Week = 0; // its Monday: it may be over when the battle is won
    bool IsPassReward = false;
    Engine::Delegate<void(int index, bool isSuccess)> BattleSuccess;
};

}
