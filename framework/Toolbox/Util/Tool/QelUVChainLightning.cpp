/*
 * Draws a jagged band between two points by halving the line again and again and pushing each
 * middle aside at random. OnFrame rebuilds the list of world points and marks the mesh changed;
 * Fill turns each neighbouring pair into a quad in the node's own space.
 */
#include "framework/Toolbox/Util/Tool/QelUVChainLightning.h"

#include "engine/scene/Node.h"
#include "engine/time/Clock.h"
#include "framework/Util/QelMath.h"

#include <algorithm>

namespace Qel {

using Engine::Vec2;

static const Engine::RegisteredComponent<QelUVChainLightning> sRegistered("QelUVChainLightning");

// Halving goes on until the jags are this small at the latest.
constexpr float FinestDetail = 0.01f;

void QelUVChainLightning::OnFrame()
{
    if (Engine::Clock::TimeScale() == 0)
        return;
    _linePosList.clear();
    const Vec2 from = start ? start->Position() : Vec2(), to = target ? target->Position() : Vec2();
    CollectLinePos(from, to, displacement);
    // The recursion adds only the beginning of each piece, so the end is added once here.
    _linePosList.push_back(to);
    MarkChanged();
}

void QelUVChainLightning::CollectLinePos(Vec2 from, Vec2 to, float displace)
{
    // From 15 with a detail of 1 the steps are 15, 7.5, 3.75, 1.875 and 0.9375, so four halvings
    // give 16 pieces. The lower bound ends the recursion even for a detail of 0.
    if (displace < std::max(detail, FinestDetail))
        return _linePosList.push_back(from);
    const auto jag = [displace] { return displace * (QelMath::RandomFloatRange(0, 1) - 0.5f); };
    const Vec2 middle = (from + to) / 2 + Vec2{jag(), jag()};
    CollectLinePos(from, middle, displace / 2);
    CollectLinePos(middle, to, displace / 2);
}

void QelUVChainLightning::Fill(Engine::Mesh& mesh)
{
    if (!GetSprite())
        return;
    const Engine::Affine toNode = GetNode()->ToWorld().Inverse();
    const Engine::Rect part = GetSprite()->texture->Part(GetSprite()->pixels);
    const std::uint32_t color = Engine::Packed(GetColor());
    for (std::size_t i = 1; i < _linePosList.size(); ++i) {
        const Vec2 a = _linePosList[i - 1], b = _linePosList[i], way = b - a;
        // Half the width at a right angle to the piece; the minimum keeps two equal points from
        // dividing by zero.
        const Vec2 side = Vec2{-way.y, way.x} * (mWidth / 2 / std::max(Length(way), 0.001f));
        mesh.vertices.push_back({toNode(a + side), {part.x, part.y}, color});
        mesh.vertices.push_back({toNode(b + side), {part.Right(), part.y}, color});
        mesh.vertices.push_back({toNode(b - side), {part.Right(), part.Top()}, color});
        mesh.vertices.push_back({toNode(a - side), {part.x, part.Top()}, color});
    }
}

}
