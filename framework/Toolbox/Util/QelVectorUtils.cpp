/*
 * Answers questions of flat and spatial geometry by plain calculation, and passes those about the
 * screen on to the camera or to Engine::Screen. Nothing is kept between calls. Many methods come
 * in pairs, where the simpler form only prepares the arguments of the fuller one or drops a part
 * of its result. Lengths are mostly compared as squares, which saves the root.
 */
#include "framework/Toolbox/Util/QelVectorUtils.h"

#include "engine/scene/Node.h"
#include "engine/scene/Screen.h"

#include <utility>

namespace Qel {

using Engine::Dot;
using Engine::Vec2;
using Engine::Vec3;

namespace {

constexpr float Nothing = 9.9999994e-11f; // a squared length below this is none

float Dot(const Vec3& a, const Vec3& b)
{
    return a.x * b.x + a.y * b.y + a.z * b.z;
}

}

QelVectorUtils::SegmentWay QelVectorUtils::PointToSegment(Vec2 point, Vec2 a, Vec2 b)
{
    return PointToSegment(point - a, b - a);
}

QelVectorUtils::SegmentWay QelVectorUtils::PointToSegment(Vec2 ap, Vec2 ab)
{
    // Both values are scaled by the length of AB, so they can be compared directly. For A (0, 0),
    // B (4, 0) and the point (1, 3) they are 16 and 4: the nearest point lies a quarter of the way
    // along, and the offset is (0, -3).
    const float length = Dot(ab, ab), along = Dot(ap, ab);
    // A segment this short counts as the single point A. It must be handled before the division by
    // length below.
    if (length < Nothing)
        return {-ap, 0};
    if (along < 0)
        return {-ap, -1};
    if (along > length)
        return {ab - ap, 1};
    return {ab * (along / length) - ap, 0};
}

bool QelVectorUtils::CircleAndRectOverlap(Vec2 rectSize, Vec2 circleCenter, float radius)
{
    // The rectangle is the same on all four sides of its middle, so the circle is mirrored into
    // the upper right quarter and only one corner has to be looked at.
    const Vec2 corner = rectSize / 2, center{std::abs(circleCenter.x), std::abs(circleCenter.y)};
    if (center.x <= corner.x)
        return center.y < corner.y + radius;
    if (center.y <= corner.y)
        return center.x < corner.x + radius;
    // Beyond both edges the corner is the nearest point. For a rectangle of 4 by 2 and a circle at
    // (3, 2) it is (2, 1), about 1.41 away, so a radius of 1.5 overlaps and one of 1.4 doesn't.
    return Engine::Distance(center, corner) < radius;
}

bool QelVectorUtils::RectOverlap(Vec2 rect1Size, Vec2 rectVector, Vec2 rect2Size)
{
    return std::abs(rectVector.x) < (rect1Size.x + rect2Size.x) / 2 &&
           std::abs(rectVector.y) < (rect1Size.y + rect2Size.y) / 2;
}

bool QelVectorUtils::IsRectTransformOverlap(const Engine::Node& rect1, const Engine::Node& rect2)
{
    const Engine::Rect a = rect1.WorldRect(), b = rect2.WorldRect();
    return RectOverlap(a.Size(), b.Center() - a.Center(), b.Size());
}

std::optional<Vec3> QelVectorUtils::LineOnPlane(const Vec3& linePoint, const Vec3& lineDirection,
                                                const Vec3& planeNormal)
{
    return LineOnPlane(linePoint, lineDirection, {}, planeNormal);
}

std::optional<Vec3> QelVectorUtils::LineOnPlane(const Vec3& linePoint, const Vec3& lineDirection,
                                                const Vec3& planePoint, const Vec3& planeNormal)
{
    constexpr float Shortest = 1e-5f;
    const float approach = Dot(lineDirection, planeNormal);
    // An approach of 0 means that the line runs along the plane. That gives no point even if the
    // line lies in it, as no single one could be named.
    if (approach == 0 || Dot(planeNormal, planeNormal) <= Shortest * Shortest)
        return std::nullopt;
    const Vec3 toPlane{planePoint.x - linePoint.x, planePoint.y - linePoint.y, planePoint.z - linePoint.z};
    // Counted in lengths of lineDirection, so neither vector needs length 1. From (0, 5, 0) along
    // (0, -2, 0) to the ground it is -5 / -2 = 2.5. It may be negative, as the line goes both
    // ways.
    const float way = Dot(toPlane, planeNormal) / approach;
    return Vec3{linePoint.x + lineDirection.x * way, linePoint.y + lineDirection.y * way,
                linePoint.z + lineDirection.z * way};
}

// Both have the same time t: |interceptor - target - targetSpeed · t| = interceptorSpeed · t.
int QelVectorUtils::PredictionIntercept(Vec2 target, Vec2 interceptor, Vec2 targetSpeed, float interceptorSpeed,
                                        Vec2& closePoint, Vec2& farPoint)
{
    if (interceptorSpeed <= 0)
        return 0;
    const Vec2 way = interceptor - target;
    // A target that stands still, or is already reached, is met where it is now.
    if (Dot(targetSpeed, targetSpeed) < Nothing || way == Vec2()) {
        closePoint = farPoint = target;
        return 1;
    }
    // Squaring both sides of the equation gives a · t² - 2 · halfB · t + c = 0. With the target at
    // (0, 0), the interceptor at (4, 0) and speeds of (3, 0) and 1, a is 8, halfB 12 and c 16. The
    // times are 1 and 2, and the places (3, 0) and (6, 0).
    const double a = double(Dot(targetSpeed, targetSpeed)) - double(interceptorSpeed) * double(interceptorSpeed);
    const double halfB = double(Dot(way, targetSpeed)), c = double(Dot(way, way));
    const double root = halfB * halfB - a * c;
    double times[2];
    int count = 0;
    const auto add = [&](double time) {
        // Times in the past are no meeting, and two equal ones count as a single place.
        if (time >= 0 && (count == 0 || time != times[0]))
            times[count++] = time;
    };
    // At equal speeds the square term falls away and one time is left. Dividing by a would fail
    // here.
    if (a == 0) {
        if (halfB != 0)
            add(c / (2 * halfB));
    } else if (root >= 0) {
        add((halfB - std::sqrt(root)) / a);
        add((halfB + std::sqrt(root)) / a);
    }
    if (count == 2 && times[1] < times[0])
        std::swap(times[0], times[1]);
    // The two points are left untouched when there is no meeting, so callers must look at the
    // count first.
    if (count == 0)
        return 0;
    closePoint = target + targetSpeed * float(times[0]);
    farPoint = target + targetSpeed * float(times[count - 1]);
    return count;
}

bool QelVectorUtils::PredictionIntercept(Vec2 target, Vec2 interceptor, Vec2 targetSpeed, float interceptorSpeed,
                                         Vec2& interceptPoint)
{
    Vec2 later;
    return PredictionIntercept(target, interceptor, targetSpeed, interceptorSpeed, interceptPoint, later) > 0;
}

bool QelVectorUtils::TangencyPoint(float radius, Vec2 p, Vec2& left, Vec2& right)
{
    // The distance is a squared one. For a radius of 3 and p (5, 0) it is 25 and power is 16, so
    // middle is (1.8, 0), aside (0, -2.4) and left (1.8, -2.4). A point on the circle itself also
    // gives false.
    const float distance = Dot(p, p), power = distance - radius * radius;
    if (power <= 0)
        return false;
    const Vec2 middle = p * (radius * radius / distance);
    const Vec2 aside = Vec2{p.y, -p.x} * (radius * std::sqrt(power) / distance);
    left = middle + aside;
    right = middle - aside;
    return true;
}

Vec2 QelVectorUtils::TangencyPoint(float radius, Vec2 p, bool isLeft)
{
    Vec2 left, right;
    // The answer about whether there are such points is dropped, so p has to lie outside the
    // circle.
    TangencyPoint(radius, p, left, right);
    return isLeft ? left : right;
}

Vec2 QelVectorUtils::AngleToVector(float angle)
{
    return {std::cos(angle * Engine::DegreesToRadians), std::sin(angle * Engine::DegreesToRadians)};
}

Vec2 QelVectorUtils::WorldPointToScreenPoint(const SpaceCamera& camera, const Vec3& worldPoint)
{
    const Vec3 point = camera.ToScreen(worldPoint);
    return {point.x, point.y};
}

Vec3 QelVectorUtils::ScreenPointToWorldPoint(const SpaceCamera& camera, Vec2 screenPoint, float planeZ)
{
    // ToWorld reads planeZ as the distance before the camera, not as a z in the world.
    return camera.ToWorld({screenPoint.x, screenPoint.y, planeZ});
}

Vec2 QelVectorUtils::UIPointToScreenPoint(Vec2 worldPoint)
{
    return Engine::Screen::FromWorld(worldPoint);
}

Vec2 QelVectorUtils::ScreenPointToUIPoint(Vec2 screenPoint)
{
    return Engine::Screen::ToWorld(screenPoint);
}

Vec2 QelVectorUtils::ScreenPointToUILocalPoint(const Engine::Node& parentRect, Vec2 screenPoint)
{
    return Engine::Screen::ToLocal(parentRect, screenPoint);
}

}
