#pragma once

#include "tools/art/Sprite.h"

#include <string>
#include <vector>

// Paints all sprites with their names on sheets for looking at: "<prefix>_0.png", "<prefix>_1.png" …
void WriteContactSheets(const std::string& prefix, const std::vector<Sprite>& sprites);
