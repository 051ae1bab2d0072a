/*
 * Moves bodies after a pointer on the screen. A press notes how far the body lies from the point
 * under the finger, and each drag adds that offset again, so the body doesn't jump; Press
 * therefore has to come before Drag. DragController sets positions, DraggableObject pushes with a
 * force and caps the speed, PhysicsDrag accelerates.
 */
#include "framework/Toolbox/Util/Control/SpaceDrags.h"

#include <algorithm>
#include <cmath>

namespace Qel {

using Engine::Vec2;
using Engine::Vec3;

namespace {

constexpr float SmallestStep = 0.001f;

Vec3 operator+(const Vec3& a, const Vec3& b)
{
    return {a.x + b.x, a.y + b.y, a.z + b.z};
}
Vec3 operator-(const Vec3& a, const Vec3& b)
{
    return {a.x - b.x, a.y - b.y, a.z - b.z};
}
Vec3 operator*(const Vec3& a, float factor)
{
    return {a.x * factor, a.y * factor, a.z * factor};
}
float Length(const Vec3& a)
{
    return std::hypot(a.x, a.y, a.z);
}

}

void DragController::Press(Vec2 pointer)
{
    mZCoord = mCamera.ToScreen(mBody.Position()).z;
    mOffset = mBody.Position() - mCamera.ToWorld({pointer.x, pointer.y, mZCoord});
}

void DragController::Drag(Vec2 pointer, float seconds)
{
    const Vec3 target = mCamera.ToWorld({pointer.x, pointer.y, mZCoord}) + mOffset;
    // The share is capped at 1, so that a long frame can't overshoot: with moveSpeed 10, 0.02
    // seconds do 0.2 of the way, 0.1 seconds or more all of it.
    const Vec3 step = (target - mBody.Position()) * std::clamp(moveSpeed * seconds, 0.0f, 1.0f);
    // Trying x and z one after the other lets one go on when the other is blocked.
    for (const Vec3& way : {Vec3{step.x, 0, 0}, Vec3{0, 0, step.z}}) {
        if (Length(way) > SmallestStep && mBody.IsWayFree(way, obstacleMask))
            mBody.SetPosition(mBody.Position() + way);
    }
}

bool DraggableObject::PointAt(Vec2 pointer, Vec3& point) const
{
    const Vec3 eye = mCamera.ToWorld({pointer.x, pointer.y, 0});
    const Vec3 look = mCamera.ToWorld({pointer.x, pointer.y, 1}) - eye;
    // A level look never meets the plane, and would divide by nearly zero below.
    if (std::abs(look.y) < 1e-6f)
        return false;
    // With the eye at height 10, the plane at 0.5 and look.y at -2, way is 4.75 looks; a negative
    // one would lie behind the eye.
    const float way = (dragPlaneY + dragHeight - eye.y) / look.y;
    point = eye + look * way;
    return way > 0;
}

void DraggableObject::Press(Vec2 pointer)
{
    if (Vec3 point; PointAt(pointer, point))
        offset = mBody.Position() - point;
    mBody.SetVelocity({});
    mBody.StopTurning();
}

void DraggableObject::Drag(Vec2 pointer)
{
    Vec3 point;
    if (!PointAt(pointer, point))
        return;
    const Vec3 way = point + offset - mBody.Position();
    const float length = Length(way);
    if (length <= SmallestStep)
        return;
    // Dividing by length leaves only the direction. With moveForce 500 the push is 250 at a
    // distance of 0.5, and 500 from 1 on.
    mBody.AddForce(way * (std::min(length * moveForce, moveForce) / length));
    const Vec3 velocity = mBody.Velocity();
    if (const float speed = Length(velocity); speed > maxSpeed)
        mBody.SetVelocity(velocity * (maxSpeed / speed));
}

// Places on the screen at the same distance make up a plane before the camera.
void PhysicsDrag::Press(Vec2 pointer)
{
    distance = mCamera.ToScreen(mBody.Position()).z;
    offset = mBody.Position() - mCamera.ToWorld({pointer.x, pointer.y, distance});
    mBody.SetHasGravity(false);
}

void PhysicsDrag::Drag(Vec2 pointer)
{
    const Vec3 target = mCamera.ToWorld({pointer.x, pointer.y, distance}) + offset;
    mBody.AddAcceleration((target - mBody.Position()) * dragForce);
}

}
