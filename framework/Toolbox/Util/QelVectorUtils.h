#pragma once

#include "framework/Toolbox/Util/SpaceCamera.h"

#include <optional>

namespace Engine {

class Node;

}

namespace Qel {

// Geometry: what touches what, where lines meet, and where points of the screen lie in the world.
class QelVectorUtils
{
public:
    using Vec2 = Engine::Vec2;
    using Vec3 = Engine::Vec3;

    // The way from a point to the nearest one of a segment.
    struct SegmentWay
    {
        Vec2 offset;
        int place; // of the nearest point: -1 for the segment's beginning, 1 for its end, 0 for anything between
    };
    static SegmentWay PointToSegment(Vec2 point, Vec2 a, Vec2 b);
    static SegmentWay PointToSegment(Vec2 ap, Vec2 ab); // the point and B as seen from A

    // Touching is no overlap. The rectangles are upright, and the second thing is seen from the middle of the first.
    static bool CircleAndRectOverlap(Vec2 rectSize, Vec2 circleCenter, float radius);
    static bool RectOverlap(Vec2 rect1Size, Vec2 rectVector, Vec2 rect2Size);
    static bool IsRectTransformOverlap(const Engine::Node& rect1, const Engine::Node& rect2);

    // Where a line meets a plane, which goes through the origin unless a point of it is given. None where they never
    // meet.
    static std::optional<Vec3> LineOnPlane(const Vec3& linePoint, const Vec3& lineDirection, const Vec3& planeNormal);
    static std::optional<Vec3> LineOnPlane(const Vec3& linePoint, const Vec3& lineDirection, const Vec3& planePoint,
                                           const Vec3& planeNormal);
    static Vec3 IgnoreY(const Vec3& v) { return {v.x, 0, v.z}; }
    static void IgnoreYNonAlloc(Vec3& v) { v.y = 0; }

    // Where somebody can catch a target that keeps its course: the number of places, the earlier one first.
    static int PredictionIntercept(Vec2 target, Vec2 interceptor, Vec2 targetSpeed, float interceptorSpeed,
                                   Vec2& closePoint, Vec2& farPoint);
    static bool PredictionIntercept(Vec2 target, Vec2 interceptor, Vec2 targetSpeed, float interceptorSpeed,
                                    Vec2& interceptPoint);

    // Where the two lines from a point touch a circle around the origin; left and right as seen from the point. False
    // from inside the circle, where there are none.
    static bool TangencyPoint(float radius, Vec2 p, Vec2& left, Vec2& right);
    static Vec2 TangencyPoint(float radius, Vec2 p, bool isLeft);

    static Vec2 AngleToVector(float angle); // in degrees; 0 points to the right, 90 up

    // --- Places on the screen count from its lower left corner
    static Vec2 WorldPointToScreenPoint(const SpaceCamera& camera, const Vec3& worldPoint);
    static Vec3 ScreenPointToWorldPoint(const SpaceCamera& camera, Vec2 screenPoint, float planeZ);
    // The interface is flat, and one view shows all of it.
    static Vec2 UIPointToScreenPoint(Vec2 worldPoint);
    static Vec2 ScreenPointToUIPoint(Vec2 screenPoint);
    static Vec2 ScreenPointToUILocalPoint(const Engine::Node& parentRect, Vec2 screenPoint);
};

}
