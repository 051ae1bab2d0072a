/*
 * Mirrors the vertices of a mesh about the middle of its node's rectangle, in one direction or
 * both.
 */
#include "framework/Toolbox/Util/Tool/Flip.h"

#include "engine/scene/Node.h"

namespace Qel {

static const Engine::RegisteredComponent<Flip> sRegistered("Flip");

void Flip::Modify(std::vector<Engine::MeshVertex>& stream)
{
    const Engine::Vec2 center = GetNode()->GetRect().Center();
    for (Engine::MeshVertex& vertex : stream) {
        // With the middle at 50, an x of 10 becomes 100 - 10 = 90. A type that is neither Vertical
        // nor Horizontal passes both checks and is mirrored both ways.
        const Engine::Vec2 mirrored = 2 * center - vertex.position;
        if (m_FlipType != EFlipType::Vertical)
            vertex.position.x = mirrored.x;
        if (m_FlipType != EFlipType::Horizontal)
            vertex.position.y = mirrored.y;
    }
}

}
