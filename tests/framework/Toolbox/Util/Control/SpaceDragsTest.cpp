/*
 * Drags a recording body under a simple camera and checks how three kinds of drag move it. Screen
 * points go through CameraAbove into the world, the drag answers on Thing by place, velocity or
 * push, and the tests read those fields. No physics runs, so a push is noted but moves nothing.
 */
#include "framework/Toolbox/Util/Control/SpaceDrags.h"

#include <gtest/gtest.h>

using Engine::Vec2;
using Engine::Vec3;

namespace {

// Hangs at height 10 and looks straight down: a thing at distance d shows everything 1 / d times as large.
struct CameraAbove : Qel::SpaceCamera
{
    Vec3 Position() const override { return {0, 10, 0}; }
    Vec3 Forward() const override { return {0, -1, 0}; }
    // The third value carries the distance, which ToWorld needs for the way back. At height 0 it
    // is 10, so 0.1 on the screen is 1 in the world.
    Vec3 ToScreen(const Vec3& p) const override { return {p.x / (10 - p.y), p.z / (10 - p.y), 10 - p.y}; }
    Vec3 ToWorld(const Vec3& p) const override { return {p.x * p.z, 10 - p.z, p.y * p.z}; }
};

struct Thing : Qel::SpaceBody
{
    // push holds the last force or acceleration, whichever came later.
    Vec3 place, velocity, push;
    bool hasGravity = true, isWallBeside = false;

    Vec3 Position() const override { return place; }
    void SetPosition(const Vec3& position) override { place = position; }
    bool IsWayFree(const Vec3& way, std::uint32_t layers) const override
    {
        // The wall bars ways towards +x on layer 4 alone, so a drag that tries x and z apart can
        // still slide along z.
        return !(isWallBeside && layers == 4 && way.x > 0);
    }
    Vec3 Velocity() const override { return velocity; }
    void SetVelocity(const Vec3& v) override { velocity = v; }
    void StopTurning() override {}
    void AddForce(const Vec3& force) override { push = force; }
    void AddAcceleration(const Vec3& acceleration) override { push = acceleration; }
    void SetHasGravity(bool has) override { hasGravity = has; }
};

const CameraAbove sCamera;

}

TEST(SpaceDragsTest, ControllerSlidesAlongWalls)
{
    Thing thing;
    Qel::DragController drag(thing, sCamera);
    drag.Press({0.1f, 0.1f}); // not in its middle
    // The grip is at (1, 1) and the finger goes to (3, 5), so the thing heads for (2, 4).
    drag.Drag({0.3f, 0.5f}, 0.05f);
    EXPECT_NEAR(thing.place.x, 1, 1e-5f); // half of the way
    EXPECT_NEAR(thing.place.z, 2, 1e-5f);
    thing.isWallBeside = true;
    drag.obstacleMask = 4;
    // x stays barred at 1, and even a time of 10 brings z to its goal of 4 and not past it.
    drag.Drag({0.3f, 0.5f}, 10);
    EXPECT_NEAR(thing.place.x, 1, 1e-5f);
    EXPECT_NEAR(thing.place.z, 4, 1e-5f);
}

TEST(SpaceDragsTest, ObjectIsPushedOverItsPlane)
{
    Thing thing;
    Qel::DraggableObject drag(thing, sCamera);
    thing.velocity = {1, 1, 1};
    drag.Press({0, 0});
    EXPECT_EQ(thing.velocity, Vec3());
    thing.velocity = {0, 0, 16};
    drag.Drag({1, 0});
    EXPECT_NEAR(thing.push.x, 500, 0.01f) << "never more, however far the finger is";
    EXPECT_NEAR(thing.push.y, 0, 0.01f);
    // Each drag also brakes: the velocity of 16 is halved.
    EXPECT_EQ(thing.velocity, (Vec3{0, 0, 8}));
    // The finger is 0.1 away in the world and the push is 47.5, so below its limit of 500 it
    // depends on the distance.
    drag.Drag({0.01f, 0});
    EXPECT_NEAR(thing.push.x, 0.095f * 500, 0.01f);
    drag.Release();
    EXPECT_EQ(thing.velocity, Vec3());
}

TEST(SpaceDragsTest, PhysicsDragHangsOnTheFinger)
{
    Thing thing;
    thing.place = {5, 0, 0};
    Qel::PhysicsDrag drag(thing, sCamera);
    drag.Press({0.5f, 0.1f});
    EXPECT_FALSE(thing.hasGravity);
    drag.Drag({0.5f, 0.1f});
    EXPECT_NEAR(thing.push.x, 0, 1e-4f) << "nothing pulls while the finger rests";
    // The finger goes from 5 to 7 in x, and a pull of 20 answers these 2 units.
    drag.Drag({0.7f, 0.1f});
    EXPECT_NEAR(thing.push.x, 20, 1e-4f);
    drag.Release();
    EXPECT_TRUE(thing.hasGravity);
}
