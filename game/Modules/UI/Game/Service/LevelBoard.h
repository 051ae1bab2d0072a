#pragma once

#include "engine/base/Ref.h"
#include "game/Modules/UI/Game/Data/LevelConfig.h"

#include <vector>

namespace Engine {
class Node;
}

namespace Lumara {

class QelBaseShelve;
class QelCombo;
class QelGoods;
class QelLevels;

// The parts of the level form in which a level is played, and the good under the finger.
class LevelBoard
{
public:
    Engine::Ref<QelLevels> mLevels;
    Engine::Ref<QelCombo> mCombo;
    Engine::Ref<Engine::Node> mPickGoods;   // a held good moves in it
    Engine::Ref<Engine::Node> mFlyGoods;    // what flies to the bars above
    Engine::Ref<Engine::Node> mEffectLayer; // what flies over the board

    std::vector<BoxData> goodsData; // the level's shelves, with the layers that wait behind their two visible rows

    Engine::Ref<QelGoods> current; // while there is one, nothing else can be touched
    void ClearCurrent();           // back to its place with it

    void OnShelvesDrop(QelBaseShelve* shelf); // its last good is gone
};

}
