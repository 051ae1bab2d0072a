#pragma once

#include "framework/Toolbox/Util/SpaceCamera.h"

#include <cstdint>

// Three ways for a finger to move things in a space with depth. This game is flat; one that isn't gives them its camera
// and its bodies, and passes on the finger's place on the screen, in canvas units from its lower left corner.
namespace Qel {

class SpaceBody
{
public:
    using Vec3 = Engine::Vec3;

    virtual ~SpaceBody() = default;
    virtual Vec3 Position() const = 0;

    // For DragController. `layers` has a bit for each kind of obstacle.
    virtual void SetPosition(const Vec3& position) = 0;
    virtual bool IsWayFree(const Vec3& way, std::uint32_t layers) const = 0; // for the box around it

    // For the others.
    virtual Vec3 Velocity() const = 0;
    virtual void SetVelocity(const Vec3& velocity) = 0;
    virtual void StopTurning() = 0;
    virtual void AddForce(const Vec3& force) = 0;
    virtual void AddAcceleration(const Vec3& acceleration) = 0;
    virtual void SetHasGravity(bool hasGravity) = 0;
};

// Follows the finger over the floor and stops at obstacles; along one that stands across it still slides.
class DragController
{
public:
    float moveSpeed = 10; // the part of the way that it does in a second
    std::uint32_t obstacleMask = 0;

    DragController(SpaceBody& body, const SpaceCamera& camera) : mBody(body), mCamera(camera) {}
    void Press(Engine::Vec2 pointer);
    void Drag(Engine::Vec2 pointer, float seconds);

private:
    SpaceBody& mBody;
    const SpaceCamera& mCamera;
    float mZCoord = 0; // how far from the camera it was taken
    Engine::Vec3 mOffset;
};

// Is pushed towards the finger at an even height, and stays where it is let go.
class DraggableObject
{
public:
    float moveForce = 500, maxSpeed = 8;
    float dragHeight = 0.5f; // above where it stands now

    DraggableObject(SpaceBody& body, const SpaceCamera& camera)
        : mBody(body), mCamera(camera), dragPlaneY(body.Position().y)
    {
    }
    void Press(Engine::Vec2 pointer);
    void Drag(Engine::Vec2 pointer);
    void Release() { mBody.SetVelocity({}); }

private:
    // Where the finger points to at that height; false where it points past it.
    bool PointAt(Engine::Vec2 pointer, Engine::Vec3& point) const;

    SpaceBody& mBody;
    const SpaceCamera& mCamera;
    float dragPlaneY;
    Engine::Vec3 offset;
};

// Hangs on the finger as on a rubber band, always as far from the camera; let go, it falls.
class PhysicsDrag
{
public:
    float dragForce = 10;

    PhysicsDrag(SpaceBody& body, const SpaceCamera& camera) : mBody(body), mCamera(camera) {}
    void Press(Engine::Vec2 pointer);
    void Drag(Engine::Vec2 pointer);
    void Release() { mBody.SetHasGravity(true); }

private:
    SpaceBody& mBody;
    const SpaceCamera& mCamera;
    float distance = 0;
    Engine::Vec3 offset;
};

// Would keep several drags apart; as only one finger counts, it has nothing to do.
class GlobalDragManager
{
};

}
