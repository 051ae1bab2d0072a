#pragma once

#include "engine/base/Geometry.h"

#include <cstdint>
#include <vector>

namespace Engine {

class Texture;

struct MeshVertex
{
    Vec2 position;           // in the node's own space
    Vec2 uv;                 // part of the texture, from its top left
    std::uint32_t color = 0; // see Packed()
};

// What a graphic looks like in its node's space: quads, each of four corners from the upper left clockwise.
class Mesh
{
public:
    std::vector<MeshVertex> vertices;

    // For pictures from more than one texture: where each one's vertices begin. Empty when all come from the graphic's.
    struct Source
    {
        std::uint32_t firstVertex;
        Texture* texture; // held by the graphic
    };
    std::vector<Source> sources;

    void Clear()
    {
        vertices.clear();
        sources.clear();
    }
    int QuadCount() const { return int(vertices.size() / 4); }

    // `part` is the piece of the texture that fills the rectangle, as Texture::Part gives it.
    void AddQuad(const Rect& place, const Rect& part, std::uint32_t color)
    {
        vertices.push_back({{place.x, place.Top()}, {part.x, part.y}, color});
        vertices.push_back({{place.Right(), place.Top()}, {part.Right(), part.y}, color});
        vertices.push_back({{place.Right(), place.y}, {part.Right(), part.Top()}, color});
        vertices.push_back({{place.x, place.y}, {part.x, part.Top()}, color});
    }
};

}
