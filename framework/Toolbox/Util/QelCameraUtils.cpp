/*
 * Tells whether a point shows on the screen, for the flat world or for a space camera.
 */
#include "framework/Toolbox/Util/QelCameraUtils.h"

#include "engine/scene/Screen.h"

namespace Qel {

bool QelCameraUtils::IsInView(Engine::Vec2 worldPos)
{
    return Engine::Screen::Shows(worldPos);
}

bool QelCameraUtils::IsInView(const Engine::Vec3& worldPos, const SpaceCamera& camera)
{
    const Engine::Vec3 eye = camera.Position(), forward = camera.Forward();
    // The dot product with forward is positive only before the camera; without it, a point behind
    // could still be projected onto the screen.
    const float depth =
        (worldPos.x - eye.x) * forward.x + (worldPos.y - eye.y) * forward.y + (worldPos.z - eye.z) * forward.z;
    const Engine::Vec3 point = camera.ToScreen(worldPos);
    const Engine::Vec2 size = Engine::Screen::Size();
    return depth > 0 && point.x >= 0 && point.x <= size.x && point.y >= 0 && point.y <= size.y;
}

}
