#pragma once

#include "tools/art/Sprite.h"

#include <vector>

// Prints the pairs of sprites that are hardest to tell apart at arm's length, the closest first.
void PrintLookAlikes(const std::vector<Sprite>& sprites, std::size_t count);
