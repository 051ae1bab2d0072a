#pragma once

#include "game/Modules/UI/Common/Data/QelRewardData.h"
#include "game/Modules/UI/Game/Data/RewardProgressType.h"

namespace Lumara {

class LevelChoice;
class LevelRun;
class QelGameSuccessData;

// What a level brings. It is paid and written down when the level ends, in the same step that counts it, so that a game
// that ends in this moment costs the player nothing. GameSuccessData tells the win form what there is to show.
class LevelEarnings
{
public:
    static void OfChallenge(LevelRun& level);
    // True when it was won in full. One that was broken off costs no win streak.
    static bool OfLevel(LevelRun& level, LevelChoice& levels, RewardProgressType progress, bool isBrokenOff = false);
    // For whoever watched one: once more of the gold, and what else was on the button.
    static void OfVideo(int gold, const QelRewardDataList& tickets);

private:
    static void Pay(QelGameSuccessData& result, int mostGold);
    static void Collect(const QelGameSuccessData& result);
    static void Record(LevelRun& level, LevelChoice& levels, bool isFull);
};

}
