#pragma once

#include <string>
#include <vector>

namespace Lumara {

// What is loaded before the first screen besides tables and texts, so that it shows without delay.
struct QelPreloadingData
{
    using Names = std::vector<std::string>;

    inline static const Names PreloadingUIPrefabs = {"CommonTransitionForm"}; // of the module "Common"
    inline static const Names PreloadingEntitys = {};
    inline static const Names PreloadingAtlas = {};
};

}
