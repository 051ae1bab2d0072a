#pragma once

#include "engine/base/Geometry.h"

#include <span>
#include <string>

namespace Engine {

class Texture;

// Paints a whole texture with a shader: frames of videos, blurred pictures. To be run while the screen is being drawn,
// as by Renderer::BeforeDrawing().
//
//     static TexturePass copy("return Source0(at);");
class TexturePass
{
public:
    // The body of a function that answers the colour, multiplied by alpha, of the point `at`: (0, 0) is the upper left
    // corner, (1, 1) the lower right one. It reads Source0(at) to Source2(at) and values[0] to values[2].
    explicit TexturePass(std::string paint) : mPaint(std::move(paint)) {}

    // A source: the name of a texture array on the graphics card, and which layer of it.
    struct Source
    {
        unsigned name;
        int layer = 0;
    };
    void Run(Texture& target, std::span<const Source> sources, std::span<const Vec4> values = {});

private:
    void Build();

    std::string mPaint;
    unsigned mProgram = 0;
};

}
