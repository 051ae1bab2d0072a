#pragma once

#include "engine/base/Ref.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"
#include "game/Modules/UI/Game/Data/GameRestartType.h"
#include "game/Modules/UI/Game/Data/LevelType.h"
#include "game/Modules/UI/Game/Data/RewardProgressType.h"

#include <vector>

namespace Lumara {

class QelPhotoData;

// What a level has earned, and was paid already. There is one, which the win form shows; it travels as a pointer.
class QelGameSuccessData : public Engine::Object
{
public:
    int Index = 0; // of the daily challenge
    int GamePiggyGold = 0;
    int Gold = 0;           // all that is gold in the rewards, and what members get besides
    bool IsMember = false;  // they do
    int AdTimes = 1;        // so much gold in all, for a video
    bool IsSuccess = false; // in full, not only a stage or two
    Lumara::GameRestartType GameRestartType = Lumara::GameRestartType::None; // not None after a loss
    Lumara::LevelType LevelType = Lumara::LevelType::NORMAL;
    Lumara::RewardProgressType RewardProgressType{};
    QelRewardDataList GameRewards;
    QelRewardDataList OtherRewards;        // those that are no gold
    std::vector<QelPhotoData*> PhotoDatas; // of the chapter: its cover, then one for each stage

    bool IsFull() const { return RewardProgressType >= Lumara::RewardProgressType::RewardProgressType_THREE; }
    bool IsAfterLoss() const;     // of time or room, which no revive mended
    bool HasWon(int photo) const; // by its place in the list

    void Reset(); // the lists stay
};

}
