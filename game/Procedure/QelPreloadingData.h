#pragma once

namespace Lumara {

// What is loaded before the first screen besides tables and texts, so that it shows without delay.
struct QelPreloadingData
{
    static constexpr const char* PreloadingUIPrefabs[] = {"CommonTransitionForm"}; // of the module "Common"
};

}
