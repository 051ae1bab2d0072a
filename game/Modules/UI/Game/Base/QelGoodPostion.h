#pragma once

#include "engine/base/Ref.h"

namespace Lumara {

class QelGoods;

// A place on the board that a prop or a rocket acts on.
struct QelGoodPostion
{
    int containerId = 0;          // the shelf
    int positionId = 0;           // its slot
    int index = 0;                // the kind of good
    Engine::Ref<QelGoods> target; // none where it still was in a hidden row
};

}
