#include "game/Modules/UI/Game/Data/QelGameSuccessData.h"

namespace Lumara {

void QelGameSuccessData::Reset()
{
    Index = 0;
    GamePiggyGold = 0;
    IsSuccess = false;
    GameRestartType = Lumara::GameRestartType::None;
    LevelType = Lumara::LevelType::NORMAL;
    RewardProgressType = {};
}

}
