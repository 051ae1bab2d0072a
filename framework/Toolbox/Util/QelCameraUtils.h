#pragma once

#include "framework/Toolbox/Util/SpaceCamera.h"

namespace Qel {

// What can be seen.
class QelCameraUtils
{
public:
    static bool IsInView(Engine::Vec2 worldPos); // of the game's own flat world
    static bool IsInView(const Engine::Vec3& worldPos, const SpaceCamera& camera);
};

}
