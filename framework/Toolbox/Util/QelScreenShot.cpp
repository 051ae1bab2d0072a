/*
 * Saves the current renderer's picture as a PNG file, and logs an error instead when there is no
 * path or no renderer.
 */
#include "framework/Toolbox/Util/QelScreenShot.h"

#include "engine/draw/Renderer.h"
#include "engine/scene/Screen.h"

#include <algorithm>

namespace Qel {

static const Engine::RegisteredComponent<QelScreenShot> sScreenShot("QelScreenShot");

void QelScreenShot::Shot()
{
    if (Path.empty())
        return Engine::LogError("Path IsNullOrEmpty");
    if (!Path.ends_with(".png"))
        Path += ".png";
    Engine::Renderer* renderer = Engine::Renderer::Current();
    if (!renderer)
        return Engine::LogError("there is no screen to take a picture of");
    // Sizes outside 1 to 4 are pulled to the nearest limit: with 9, a canvas of 800 by 600 gives
    // 3200 by 2400.
    const Engine::Vec2 size = Engine::Screen::Size() * float(std::clamp(SuperSize, 1, 4));
    renderer->Capture(int(size.x), int(size.y)).SavePng(Path);
}

}
