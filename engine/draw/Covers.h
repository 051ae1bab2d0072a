#pragma once

#include "engine/draw/DrawList.h"

namespace Engine {

// Finds out what needn't be drawn because opaque pictures lie over the whole canvas: one that fills it, or several side
// by side, like the tiles of a wall.
namespace Covers {

// The first item of the list that can be seen anywhere; all before it are hidden.
std::size_t FirstSeen(std::vector<DrawItem>& items);

// Whether a change of that item may change the answer. Small things don't count as covers, however many there are.
bool MayMatter(const DrawItem& item);

}

}
