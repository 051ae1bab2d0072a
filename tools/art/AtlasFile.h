#pragma once

#include "tools/art/Sprite.h"

#include <string>
#include <vector>

// Writes "<folder>/<name>.json" with its pages "<name>_0.page" … beside it. Further names get a JSON file of their own
// that shares the pages.
void WriteAtlas(const std::string& folder, const std::vector<std::string>& names, std::vector<Sprite>& sprites);
