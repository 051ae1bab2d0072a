#pragma once

#include "engine/base/Geometry.h"

#include <string_view>
#include <vector>

namespace Engine {

struct ShaderSetting
{
    std::string_view name;
    Vec4 value; // until a material says otherwise
};

// The shaders that materials name. Each is the body of a function that paints one pixel from
//   uv       the place in the texture (with its layer), read by Texel(uv)
//   tint     the graphic's colour, multiplied by its alpha
//   place    the point of the canvas
//   Local()  the point in the graphic's node, in canvas units from its pivot    } only for those that say
//   Spot()   the point in its rectangle, (0, 0) at the lower left, (1, 1) above } `knowsPlace`
// and from its own settings. Colours are multiplied by alpha.
//
//   Interface                         the default
//   Gray                              for what can't be used now
//   Glow                              light that is added to what lies below
//   Piece         _EdgeDampRate       a piece of the board: 0 as it is … 10 with a golden rim
//   PictureMask   _Opacity            0 as it is … 1 covered with paper
//   FlowLight     _MoveTime           a streak of light that runs over it
//   Holes         _MaskColor …        a coloured sheet with up to four holes
//   Blinds, CircleWipe, DiamondWipe, ZoomBlur, Dissolve, Clock
//                 _Progress           0 whole … 1 gone
struct ShaderSource
{
    std::string_view name;
    std::vector<ShaderSetting> settings;
    std::string_view paint;
    std::string_view functions = {};
    // The setting that says how strong the effect is. While it is 0, the shader paints like the default one.
    std::string_view strength = {};
    // Its graphics are drawn one by one.
    bool knowsPlace = false;
};

// The default one for a name that doesn't exist.
const ShaderSource& FindShader(std::string_view name);
const std::vector<ShaderSource>& AllShaders();

}
