#pragma once

#include "engine/base/Geometry.h"

namespace Qel {

// Looks into a space with depth. This game is flat; one that isn't says with it how its space is seen.
class SpaceCamera
{
public:
    virtual ~SpaceCamera() = default;
    virtual Engine::Vec3 Position() const = 0;
    virtual Engine::Vec3 Forward() const = 0;
    // Places on the screen are in canvas units from its lower left corner; z is the distance before the camera.
    virtual Engine::Vec3 ToScreen(const Engine::Vec3& worldPoint) const = 0;
    virtual Engine::Vec3 ToWorld(const Engine::Vec3& screenPoint) const = 0;
};

}
