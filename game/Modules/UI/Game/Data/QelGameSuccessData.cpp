/*
 * Answers from a level's progress which photographs it has won, and puts the result back to its
 * start for the next level.
 */
#include "game/Modules/UI/Game/Data/QelGameSuccessData.h"

namespace Lumara {

bool QelGameSuccessData::IsAfterLoss() const
{
    return GameRestartType == GameRestartType::Rivive || GameRestartType == GameRestartType::OutSpace;
}

bool QelGameSuccessData::HasWon(int photo) const
{
    if (LevelType == LevelType::DAILY_CHALLENGE)
        return photo == 0;
    // Bit 0 is photo 1. Progress 3 gives 0b011, so photos 1 and 2 are won; progress 4 gives 0b100,
    // photo 3 alone. Place 0, the cover, is not won in a normal level.
    static constexpr int Stages[] = {0b000, 0b001, 0b010, 0b011, 0b100, 0b111, 0b110}; // by the progress
    return photo > 0 && (Stages[int(RewardProgressType)] >> (photo - 1) & 1) != 0;
}

void QelGameSuccessData::Reset()
{
    Index = 0;
    GamePiggyGold = Gold = 0;
    IsMember = false;
    AdTimes = 1;
    IsSuccess = false;
    GameRestartType = Lumara::GameRestartType::None;
    LevelType = Lumara::LevelType::NORMAL;
    RewardProgressType = {};
}

}
