#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// What is still to be explained to the player, once.
struct NewGuidePlayerData
{
    bool IsShowMainGuide = true;      // the home page
    bool IsShowGameFailGuided = true; // what to do after a level that wasn't won in full
    MEMBERS(NewGuidePlayerData, IsShowMainGuide, IsShowGameFailGuided)
};

}
