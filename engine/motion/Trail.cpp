/*
 * Draws a ribbon along the path a node has just taken. Each late frame puts the node's world
 * position at the front of a row of points and drops those that are too old; Fill joins
 * neighbouring points with quads.
 */
#include "engine/motion/Trail.h"

#include "engine/scene/Node.h"
#include "engine/time/Clock.h"

#include <algorithm>

namespace Engine {

static const RegisteredComponent<Trail> sRegistered("Trail");

void Trail::OnLateFrame()
{
    const double now = Clock::Time();
    const Vec2 place = GetNode()->Position();
    while (mCount > 0 && mPoints[mCount - 1].time < now - double(mSeconds))
        --mCount;
    // At rest at most one point is left, and it lies where the node is.
    const bool isResting = mCount <= 1 && (mCount == 0 || mPoints[0].place == place);
    std::move_backward(mPoints.begin(), mPoints.end() - 1, mPoints.end());
    mPoints[0] = {place, now};
    // At rest the single point gets a fresh time, so the ribbon starts here and now once the node
    // moves off.
    mCount = isResting ? 1 : std::min(mCount + 1, MostPoints);
    if (!isResting)
        MarkChanged();
}

float Trail::LengthNow() const
{
    float length = 0;
    for (std::size_t i = 1; i < mCount; ++i)
        length += Distance(mPoints[i - 1].place, mPoints[i].place);
    return length;
}

// The whole ribbon shows the sprite once, its right end at the node; it grows thinner and fades towards the other.
void Trail::Fill(Mesh& mesh)
{
    if (!GetSprite())
        return;
    const Affine toNode = GetNode()->ToWorld().Inverse();
    const Rect part = GetSprite()->texture->Part(GetSprite()->pixels);
    const double now = Clock::Time();
    MeshVertex upper[2], lower[2];
    for (std::size_t i = 0; i < mCount; ++i) {
        // The direction runs between the neighbours on both sides, which smooths corners; the end
        // points stand in for their missing neighbour.
        const Vec2 way = mPoints[i > 0 ? i - 1 : i].place - mPoints[std::min(i + 1, mCount - 1)].place;
        // 1 when fresh, 0 when due to go: an age of 0.1 with 0.4 seconds gives 0.75. It scales
        // width, alpha and texture position alike.
        const float left = 1 - std::clamp(float(now - mPoints[i].time) / mSeconds, 0.0f, 1.0f);
        const float length = Length(way);
        const Vec2 side = length > 0 ? Vec2{-way.y, way.x} * (mWidth * left / 2 / length) : Vec2();
        const std::uint32_t color = Packed(GetColor().WithAlpha(GetColor().a * left));
        upper[1] = {toNode(mPoints[i].place + side), {part.x + part.width * left, part.y}, color};
        lower[1] = {toNode(mPoints[i].place - side), {part.x + part.width * left, part.Top()}, color};
        if (i > 0)
            mesh.vertices.insert(mesh.vertices.end(), {upper[1], upper[0], lower[0], lower[1]});
        upper[0] = upper[1];
        lower[0] = lower[1];
    }
    // Pads to the largest number of quads, so the vertex count doesn't vary with the number of
    // points.
    mesh.vertices.resize((MostPoints - 1) * 4);
}

}
