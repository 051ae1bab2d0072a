/*
 * Holds the shaders by name, as pieces of GLSL with their settings and first values, and finds one
 * by its name. The renderer declares the settings as uniforms, adds the functions, and makes the
 * paint text the body of Paint(), behind a common start that offers Texel, Local and Spot. Blinds,
 * Dissolve, Clock and the two wipes share one way of going: each works out at what part of the way
 * a pixel goes, and Left turns that into how much of it is still there. The table is made at the
 * first question and stays as it is, so references into it last.
 */
#include "engine/draw/Shaders.h"

#include "engine/base/Log.h"

#include <string>

namespace Engine {

namespace {

// What goes at the part `when` of the way is still there (1), going, or gone (0).
constexpr std::string_view Going = R"(
float Left(float when, float softness)
{
    float edge = _Progress.x * (1.0 + softness);
    return smoothstep(edge - softness, edge, when);
}
float Chance(vec2 cell) { return fract(sin(dot(cell, vec2(127.1, 311.7))) * 43758.5453); }
float Noise(vec2 at)
{
    vec2 cell = floor(at), way = fract(at);
    way = way * way * (3.0 - 2.0 * way);
    return mix(mix(Chance(cell), Chance(cell + vec2(1, 0)), way.x),
               mix(Chance(cell + vec2(0, 1)), Chance(cell + vec2(1, 1)), way.x), way.y);
}
)";

// `beyond` is the distance to the edge in the node's units, negative inside. A shape above 0.5 is
// a circle with size.x as its diameter; otherwise it is a rectangle whose corners have a radius of
// 32, or half the shorter side if that is less. The light is full from 6 units inside and gone 2
// units outside. In the middle of the right edge of a 200 by 100 hole, rest is (32, -18), so
// beyond is 32 - 32 = 0 and about 0.16 of the light is left. An empty size gives no hole, whatever
// the shape.
constexpr std::string_view HoleFunctions = R"(
// 1 inside; the light ends with what it shows. Corners are round, like everything that shines through.
float Hole(vec2 middle, vec2 size, float shape)
{
    if (size.x <= 0.0 || size.y <= 0.0)
        return 0.0;
    vec2 way = Local() - middle;
    float beyond;
    if (shape > 0.5) {
        beyond = length(way) - size.x / 2.0;
    } else {
        float corner = min(32.0, min(size.x, size.y) / 2.0);
        vec2 rest = abs(way) - size / 2.0 + corner;
        beyond = length(max(rest, 0.0)) + min(max(rest.x, rest.y), 0.0) - corner;
    }
    return 1.0 - smoothstep(-6.0, 2.0, beyond);
}
)";

// Rules for a new entry: paint must return a colour multiplied by its alpha, as the blending
// expects. Each setting becomes a vec4, so a single number is read from its x. Whatever calls
// Local() or Spot(), also through Hole, needs knowsPlace, or the renderer leaves their uniforms
// unset. Whatever takes Going as its functions must have _Progress among its settings, since Left
// reads it.
std::vector<ShaderSource> MakeShaders()
{
    // At 0 the picture is whole and at 1 it is gone. Left reaches both ends exactly because its
    // edge travels 1 + softness: with a softness of 0.1, progress 0.5 puts the edge at 0.55, so
    // pixels with `when` up to 0.45 are gone, those from 0.55 are whole, and one at 0.5 is half
    // there. For this `when` has to stay between 0 and 1.
    const ShaderSetting progress{"_Progress", {}};
    // Interface has to stay first, as FindShader answers with the front entry for a name it
    // doesn't know. Glow returns zero alpha, so what lies behind keeps its full colour and light
    // is added to it. ZoomBlur learns from dFdx and dFdy how far the texture moves for a step in
    // the node, since a picture may fill just a part of its texture.
    return {
        {"Interface", {}, "return Texel(uv) * tint;"},
        {"Gray",
         {},
         R"(vec4 color = Texel(uv) * tint;
            return vec4(vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), color.a);)"},
        {"Glow", {}, "return vec4((Texel(uv) * tint).rgb, 0.0);"},
        {.name = "Piece",
         .settings = {{"_EdgeDampRate", {}}, {"_Color", {1, 1, 1, 1}}},
         .paint = R"(vec4 color = Texel(uv) * tint;
            vec2 texel = 1.0 / vec2(textureSize(picture, 0).xy);
            float around = 0.0;
            for (int i = 0; i < 16; ++i) {
                float angle = float(i) * 0.3927;
                float far = i % 2 == 0 ? 4.0 : 8.0;
                around += Texel(vec3(uv.xy + vec2(cos(angle), sin(angle)) * far * texel, uv.z)).a / 16.0;
            }
            float strength = clamp(_EdgeDampRate.x / 10.0, 0.0, 1.0);
            float rim = clamp((1.0 - around) * 2.5, 0.0, 1.0) * strength;
            color.rgb = mix(color.rgb, vec3(1.0, 0.9, 0.45) * color.a, rim);
            return vec4(color.rgb + 0.16 * strength * color.a, color.a);)",
         .strength = "_EdgeDampRate"},
        {.name = "PictureMask",
         .settings = {{"_Opacity", {}}},
         .paint = R"(vec4 color = Texel(uv) * tint;
            return vec4(mix(color.rgb, vec3(1.0, 0.965, 0.902) * color.a, _Opacity.x), color.a);)",
         .strength = "_Opacity"},
        // A broad and a narrow streak that cross the picture from the left, leaning over.
        {.name = "FlowLight",
         .settings = {{"_FlowlightColor", {1, 1, 1, 1}},
                      {"_Power", {}},
                      {"_MoveSpeed", {5, 0, 0, 0}},
                      {"_LargeWidth", {0.003f, 0, 0, 0}},
                      {"_LittleWidth", {0.0003f, 0, 0, 0}},
                      {"_SkewRadio", {0.2f, 0, 0, 0}},
                      {"_Lengthlitandlar", {0.1f, 0, 0, 0}},
                      {"_MoveTime", {}}},
         .paint = R"(vec4 color = Texel(uv) * tint;
            vec2 spot = Spot();
            float whole = 1.0 + _SkewRadio.x + 2.0 * _Lengthlitandlar.x + 0.2;
            float light = mod(_MoveTime.x * _MoveSpeed.x / 5.0, 1.0) * whole - 0.1;
            float way = light - spot.x - _SkewRadio.x * (1.0 - spot.y);
            float large = exp(-way * way / _LargeWidth.x);
            float little = exp(-pow(way - _Lengthlitandlar.x, 2.0) / _LittleWidth.x);
            return vec4(color.rgb + _FlowlightColor.rgb * min(large + little, 1.0) * _Power.x * color.a, color.a);)",
         .strength = "_Power",
         .knowsPlace = true},
        {.name = "Holes",
         .settings = {{"_MaskColor", {0, 0, 0, 0.7f}},
                      {"_MaxHoleCount", {10, 0, 0, 0}},
                      {"_HoleCount", {}},
                      {"_Hole1_Position", {}},
                      {"_Hole1_Size", {}},
                      {"_Hole1_Shape", {}},
                      {"_Hole2_Position", {}},
                      {"_Hole2_Size", {}},
                      {"_Hole2_Shape", {}},
                      {"_Hole3_Position", {}},
                      {"_Hole3_Size", {}},
                      {"_Hole3_Shape", {}},
                      {"_Hole4_Position", {}},
                      {"_Hole4_Size", {}},
                      {"_Hole4_Shape", {}}},
         .paint = R"(float open = 0.0;
            if (_HoleCount.x > 0.5) open = max(open, Hole(_Hole1_Position.xy, _Hole1_Size.xy, _Hole1_Shape.x));
            if (_HoleCount.x > 1.5) open = max(open, Hole(_Hole2_Position.xy, _Hole2_Size.xy, _Hole2_Shape.x));
            if (_HoleCount.x > 2.5) open = max(open, Hole(_Hole3_Position.xy, _Hole3_Size.xy, _Hole3_Shape.x));
            if (_HoleCount.x > 3.5) open = max(open, Hole(_Hole4_Position.xy, _Hole4_Size.xy, _Hole4_Shape.x));
            // The graphic has the same colour; its alpha counts only where a group fades it.
            float faded = min(tint.a / max(_MaskColor.a, 0.001), 1.0);
            return vec4(_MaskColor.rgb * _MaskColor.a, _MaskColor.a) * faded * (1.0 - open);)",
         .functions = HoleFunctions,
         .knowsPlace = true},
        {.name = "Blinds",
         .settings = {progress, {"_Angle", {}}, {"_BlindsCount", {10, 0, 0, 0}}},
         .paint = R"(float angle = radians(_Angle.x);
            vec2 way = Spot() - 0.5;
            float along = way.x * cos(angle) + way.y * sin(angle) + 0.5;
            return Texel(uv) * tint * Left(fract(along * _BlindsCount.x), 0.1);)",
         .functions = Going,
         .strength = "_Progress",
         .knowsPlace = true},
        {.name = "CircleWipe",
         .settings = {progress, {"_CenterX", {0.5f, 0, 0, 0}}, {"_CenterY", {0.5f, 0, 0, 0}}},
         .paint = R"(vec2 middle = vec2(_CenterX.x, _CenterY.x);
            vec2 corner = max(middle, 1.0 - middle) * area.zw;
            float when = length((Spot() - middle) * area.zw) / length(corner);
            return Texel(uv) * tint * Left(when, 0.04);)",
         .functions = Going,
         .strength = "_Progress",
         .knowsPlace = true},
        // Diamonds that open one after the other, from the upper left.
        {.name = "DiamondWipe",
         .settings = {progress, {"_DiamondSize", {0.1f, 0, 0, 0}}},
         .paint = R"(vec2 spot = Spot();
            vec2 cell = abs(fract(spot * area.zw / area.z / max(_DiamondSize.x, 0.01)) - 0.5);
            return Texel(uv) * tint * Left((cell.x + cell.y + spot.x + 1.0 - spot.y) / 3.0, 0.02);)",
         .functions = Going,
         .strength = "_Progress",
         .knowsPlace = true},
        // The picture flies towards the eye.
        {.name = "ZoomBlur",
         .settings = {progress, {"_ZoomStrength", {1, 0, 0, 0}}},
         .paint = R"(vec2 spot = Spot();
            vec2 texelsPerSpot = vec2(dFdx(uv.x) / dFdx(spot.x), dFdy(uv.y) / dFdy(spot.y));
            vec2 inwards = (0.5 - spot) * texelsPerSpot;
            float far = clamp(_Progress.x * _ZoomStrength.x * 0.6, 0.0, 0.95);
            vec4 color = vec4(0.0);
            for (int i = 0; i < 16; ++i)
                color += Texel(vec3(uv.xy + inwards * far * (0.5 + float(i) / 30.0), uv.z)) / 16.0;
            return color * tint * (1.0 - smoothstep(0.35, 1.0, _Progress.x));)",
         .strength = "_Progress",
         .knowsPlace = true},
        {.name = "Dissolve",
         .settings = {progress, {"_NoiseScale", {1, 0, 0, 0}}, {"_EdgeColor", {1, 0.77f, 0.24f, 1}}},
         .paint = R"(vec2 at = Spot() * area.zw / area.z * 9.0 * _NoiseScale.x;
            float when = smoothstep(0.15, 0.85, Noise(at) * 0.65 + Noise(at * 2.7) * 0.25 + Noise(at * 7.0) * 0.1);
            float left = Left(when, 0.02);
            float edge = left * (1.0 - Left(max(when - 0.07, 0.0), 0.05)) * min(_Progress.x * 10.0, 1.0);
            vec4 color = Texel(uv) * tint;
            return vec4(mix(color.rgb, _EdgeColor.rgb * color.a, edge * _EdgeColor.a), color.a) * left;)",
         .functions = Going,
         .strength = "_Progress",
         .knowsPlace = true},
        {.name = "Clock",
         .settings = {progress, {"_Clockwise", {1, 0, 0, 0}}},
         .paint = R"(vec2 way = (Spot() - 0.5) * area.zw;
            float turn = fract(atan(way.x, way.y) / 6.2831853 + 1.0);
            return Texel(uv) * tint * Left(_Clockwise.x > 0.5 ? turn : 1.0 - turn, 0.01);)",
         .functions = Going,
         .strength = "_Progress",
         .knowsPlace = true},
    };
}

}

const std::vector<ShaderSource>& AllShaders()
{
    // A static inside the function is made once, at the first call, even when several threads ask
    // together, and doesn't depend on the order in which globals of other files are set up.
    static const std::vector<ShaderSource> shaders = MakeShaders();
    return shaders;
}

const ShaderSource& FindShader(std::string_view name)
{
    // Names are compared exactly, one after the other. ProgramFor keeps what it has built under
    // the name that was asked for, so it doesn't search for the same name at each batch.
    for (const ShaderSource& source : AllShaders()) {
        if (source.name == name)
            return source;
    }
    LogWarning("there is no shader called " + std::string(name));
    // The caller gets a source it can build in any case, and an unknown name paints like
    // Interface.
    return AllShaders().front();
}

}
