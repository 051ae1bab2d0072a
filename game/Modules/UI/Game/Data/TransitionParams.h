/*
 * Holds the settings of all picture transitions in one plain aggregate, with a default for each.
 * The static builders fill in what one effect needs and leave the rest at its default;
 * QelRawImageTransitionShader::ApplyParameters then copies the fields that belong to the chosen
 * kind into the material. The builders use designated initializers, which C++ accepts only in the
 * order of declaration, so moving a field can stop them from compiling. A constructor would do so
 * too, since the struct would no longer be an aggregate.
 */
#pragma once

#include "engine/base/Geometry.h"

#include <optional>

namespace Lumara {

// The settings of effects with which a picture vanishes; each reads its own. Photographs use those from the blinds to
// the clock (VideoTransitionType), and nothing reads what follows the clock's.
//
//     image->PlayTransitionOut(VideoTransitionType_Blinds, material, done, 1, false, TransitionParams::Blinds(45, 6));
struct TransitionParams
{
    using Place = std::optional<Engine::Vec2>;
    using Tint = std::optional<Engine::Color>;

    // Shared by several builders, so its meaning depends on the effect that it is passed to.
    float Angle = 0; // blinds
    int BlindsCount = 10;
    // Empty is kept as empty up to ApplyParameters, which puts 0.5, 0.5 in its place.
    Place Center{}; // circle; the middle where there is none
    float DiamondSize = 0.1f;
    float ZoomStrength = 1;
    float NoiseScale = 1; // dissolve
    // Empty means that the material's own edge colour stays; there is no default colour here.
    Tint EdgeColor{};
    // Reaches the shader as 1 or 0.
    bool Clockwise = true;

    float SplitAmt = 0.05f;
    float PixelSize = 50;
    float MosaicSize = 50;
    float SwirlStrength = 10;
    float BlurStrength = 0.1f;
    // Not optional, unlike Center: builders that take a direction must settle on one themselves.
    Engine::Vec2 Direction{1, 0};
    int Folds = 4;
    float LineWidth = 0.05f;
    float Spacing = 0.1f;
    int Segments = 6;
    float GlitchIntensity = 0.5f;
    float BlockSize = 10;
    float Frequency = 10;
    float Amplitude = 0.1f;
    float HexSize = 0.1f;
    float BurnSize = 0.15f;
    // Burn repeats this colour for a call without one; change both together.
    Engine::Color BurnColor{1, 0.3f, 0, 1};

    // Blinds(45, 6) sets Angle to 45 and BlindsCount to 6, which the material gets as the float 6;
    // DiamondSize, for one, stays 0.1.
    static TransitionParams Blinds(float angle, int count) { return {.Angle = angle, .BlindsCount = count}; }
    static TransitionParams RGBSplit(float amount) { return {.SplitAmt = amount}; }
    static TransitionParams DirectionalWipe(float angle, Tint edge = {}) { return {.Angle = angle, .EdgeColor = edge}; }
    static TransitionParams Circle(Place center = {}) { return {.Center = center}; }
    static TransitionParams Pixelate(float size) { return {.PixelSize = size}; }
    static TransitionParams Diamond(float size) { return {.DiamondSize = size}; }
    static TransitionParams ZoomBlur(float strength) { return {.ZoomStrength = strength}; }
    static TransitionParams Mosaic(float size) { return {.MosaicSize = size}; }
    static TransitionParams PageCurl(float angle) { return {.Angle = angle}; }
    // An empty centre is handed on as it is, not replaced here.
    static TransitionParams Swirl(float strength, Place center = {})
    {
        return {.Center = center, .SwirlStrength = strength};
    }
    static TransitionParams RadialBlur(float strength, Place center = {})
    {
        return {.Center = center, .BlurStrength = strength};
    }
    static TransitionParams Slide(Place direction = {})
    {
        return {.Direction = direction.value_or(Engine::Vec2{1, 0})};
    }
    // Folds along 0, 1 unless told otherwise, while the field's own default is 1, 0. A default
    // TransitionParams and Fold(4) therefore differ in direction.
    static TransitionParams Fold(int folds, Place direction = {})
    {
        return {.Direction = direction.value_or(Engine::Vec2{0, 1}), .Folds = folds};
    }
    static TransitionParams Dissolve(float noise, Tint edge = {}) { return {.NoiseScale = noise, .EdgeColor = edge}; }
    static TransitionParams Crosshatch(float angle, float width, float spacing)
    {
        return {.Angle = angle, .LineWidth = width, .Spacing = spacing};
    }
    static TransitionParams Kaleidoscope(int segments) { return {.Segments = segments}; }
    static TransitionParams Glitch(float intensity, float block)
    {
        return {.GlitchIntensity = intensity, .BlockSize = block};
    }
    static TransitionParams Clock(bool clockwise, float start) { return {.Angle = start, .Clockwise = clockwise}; }
    static TransitionParams Wave(float frequency, float amplitude, Place direction = {})
    {
        return {.Direction = direction.value_or(Engine::Vec2{1, 0}), .Frequency = frequency, .Amplitude = amplitude};
    }
    static TransitionParams Hexagon(float size) { return {.HexSize = size}; }
    static TransitionParams Burn(float size, Tint color = {})
    {
        return {.BurnSize = size, .BurnColor = color.value_or(Engine::Color{1, 0.3f, 0, 1})};
    }
};

}
