/*
 * Checks the geometry helpers with cases that can be reckoned by hand: the nearest point of a
 * segment, overlaps, interceptions, tangents, a line meeting a plane, and whether a point is in
 * view. Eye is a camera with a plain perspective, whose ToWorld undoes its ToScreen as long as the
 * depth isn't 0.
 */
#include "engine/scene/Scene.h"
#include "framework/Toolbox/Util/QelCameraUtils.h"
#include "framework/Toolbox/Util/QelVectorUtils.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Qel;

namespace {

// Stands in the origin and looks along z; one unit away, it sees a canvas unit for each unit.
class Eye : public SpaceCamera
{
public:
    Vec3 Position() const override { return {}; }
    Vec3 Forward() const override { return {0, 0, 1}; }
    Vec3 ToScreen(const Vec3& p) const override
    {
        // Depth divides x and y, and half the canvas moves the origin from the middle to the
        // corner: (30, 40, 2) lands 15 and 20 away from the middle. The depth is passed on in z
        // because ToWorld needs it to multiply again.
        const Vec2 point = Vec2{p.x, p.y} / p.z + Scene::CanvasSize() / 2;
        return {point.x, point.y, p.z};
    }
    Vec3 ToWorld(const Vec3& p) const override
    {
        const Vec2 point = (Vec2{p.x, p.y} - Scene::CanvasSize() / 2) * p.z;
        return {point.x, point.y, p.z};
    }
};

}

TEST(QelVectorUtilsTest, TheNearestPointOfASegment)
{
    const struct
    {
        // The offset leads from the point to the segment, and place is -1 before its start, 0
        // beside it and 1 past its end. From (13, 4) the nearest point of a segment from 0 to 10
        // is (10, 0), hence (-3, -4).
        Vec2 point, offset;
        int place;
    } cases[] = {{{-3, 4}, {3, -4}, -1}, {{5, 4}, {0, -4}, 0}, {{13, 4}, {-3, -4}, 1}};
    for (const auto& c : cases) {
        // Point and segment are moved by (1, 1) together, which must not change the offset.
        const auto way = QelVectorUtils::PointToSegment(c.point + Vec2{1, 1}, {1, 1}, {11, 1});
        EXPECT_EQ(way.offset, c.offset) << c.point.x;
        EXPECT_EQ(way.place, c.place) << c.point.x;
    }
}

TEST(QelVectorUtilsTest, TouchingIsNoOverlap)
{
    // Two squares with sides of 2 and centres 2 apart share only an edge.
    EXPECT_FALSE(QelVectorUtils::RectOverlap({2, 2}, {2, 0}, {2, 2}));
    EXPECT_TRUE(QelVectorUtils::RectOverlap({2, 2}, {1.9f, -1.9f}, {2, 2}));

    // The rectangle reaches 2 sideways and 1 up from the origin, and the circle's radius is 1.
    // Near a corner the real distance counts: (2.9, 1.9) is about 1.27 from it and misses, (2.6,
    // -1.6) about 0.85 and overlaps.
    const std::pair<Vec2, bool> circles[] = {{{-2.9f, 0}, true}, {{3, 0}, false},       {{0, -1.9f}, true},
                                             {{0, 2}, false},    {{2.9f, 1.9f}, false}, {{2.6f, -1.6f}, true}};
    for (const auto& [center, isTouched] : circles)
        EXPECT_EQ(QelVectorUtils::CircleAndRectOverlap({4, 2}, center, 1), isTouched) << center.x << " " << center.y;
}

TEST(QelVectorUtilsTest, WhereATargetIsCaught)
{
    // The target starts in the origin, and count says how often it can be met; with one meeting,
    // first and last are equal. In the slower case the target is at (8, 0) after 2, and the
    // interceptor has gone 10 from (0, 6). The faster one coming from 12 away is met at 9 after 3,
    // or at 18 after 6 by moving ahead of it.
    const struct
    {
        Vec2 interceptor, targetSpeed;
        float speed;
        int count;
        Vec2 first, last;
    } cases[] = {
        {{3, 4}, {0, 0}, 1, 1, {0, 0}, {0, 0}},   // stands still
        {{10, 0}, {1, 0}, 1, 1, {5, 0}, {5, 0}},  // as fast
        {{0, 6}, {4, 0}, 5, 1, {8, 0}, {8, 0}},   // slower
        {{12, 0}, {3, 0}, 1, 2, {9, 0}, {18, 0}}, // faster, passes by
        {{-9, 0}, {3, 0}, 1, 0, {}, {}},          // faster, and gone
        {{3, 4}, {0, 0}, 0, 0, {}, {}},
    };
    for (const auto& c : cases) {
        Vec2 first, last;
        EXPECT_EQ(QelVectorUtils::PredictionIntercept({}, c.interceptor, c.targetSpeed, c.speed, first, last), c.count);
        EXPECT_NEAR(Distance(first, c.first) + Distance(last, c.last), 0, 1e-4) << first.x << " " << last.x;
    }
}

TEST(QelVectorUtilsTest, LinesThatTouchACircleOrAPlane)
{
    Vec2 left, right;
    EXPECT_FALSE(QelVectorUtils::TangencyPoint(5, {0, -4}, left, right));
    // From 10 away, a circle of radius 6 is touched 6 * 6 / 10 = 3.6 towards the point and 6 * 8 /
    // 10 = 4.8 to either side. In the call before, the point lies inside the circle and has no
    // tangent.
    ASSERT_TRUE(QelVectorUtils::TangencyPoint(6, {0, -10}, left, right));
    EXPECT_NEAR(Distance(left, {-4.8f, -3.6f}) + Distance(right, {4.8f, -3.6f}), 0, 1e-5);

    // The plane goes through (0, 3, 0), and its normal needn't have length 1. Two steps of (0, -3,
    // 1) lead from y = 9 down to y = 3. A line along the plane gives no point.
    EXPECT_EQ(QelVectorUtils::LineOnPlane({1, 9, 2}, {0, -3, 1}, {0, 3, 0}, {0, 2, 0}), (Vec3{1, 3, 4}));
    EXPECT_EQ(QelVectorUtils::LineOnPlane({1, 9, 2}, {1, 0, 0}, {0, 1, 0}), std::nullopt);
}

TEST(QelCameraUtilsTest, WhatLiesBehindTheCameraIsNotInView)
{
    const Eye eye;
    EXPECT_TRUE(QelCameraUtils::IsInView({100, 0, 1}, eye));
    // Divided by its depth of -1, this point would land at 100 like the one before, so the sign of
    // the depth has to decide.
    EXPECT_FALSE(QelCameraUtils::IsInView({-100, 0, -1}, eye));
    EXPECT_FALSE(QelCameraUtils::IsInView({5000, 0, 1}, eye));
    EXPECT_TRUE(QelCameraUtils::IsInView({5000, 0, 100}, eye));
    EXPECT_FALSE(QelCameraUtils::IsInView({5000, 0}));

    const Vec2 point = QelVectorUtils::WorldPointToScreenPoint(eye, {30, 40, 2});
    EXPECT_EQ(QelVectorUtils::ScreenPointToWorldPoint(eye, point, 2), (Vec3{30, 40, 2}));
}
