#pragma once

#include "game/Modules/UI/Game/Base/QelGoodPostion.h"

#include <vector>

namespace Lumara {

// Which groups a search prefers.
enum class SearchOrder : int
{
    Board, // by the kinds, as they stand there
    Random,
    Room // those that free a slot into which goods can be put
};

// Where three alike may stand: so many of them in the front row, behind it, and hidden.
struct EliminationStrategy
{
    int front = 0, back = 0, hidden = 0;
};

// Three alike that a search has found, or nothing.
struct QelElimination
{
    bool found = false;
    int targetKey = -1; // the kind of good
    EliminationStrategy eliminationType;
    std::vector<QelGoodPostion> targetsPostion; // the hidden ones, whose slots are empty by now
};

}
