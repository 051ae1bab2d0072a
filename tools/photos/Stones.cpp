#include "tools/photos/Figures.h"

namespace {
// Weathered stone with lichen, and moss where it is damp.
Pixel Weathered(Point3 at, std::uint32_t dark, std::uint32_t bright)
{
    const float grain = Layers(at.x * 1.3f + at.z, at.y * 1.3f, 4),
                lichen = Layers(at.x * 2.3f + 7, at.y * 2.3f + at.z, 3);
    const Pixel stone = Mix(Rgb(dark), Rgb(bright), Clamp01(0.55f + 0.9f * grain));
    return Mix(stone, Rgb(0xc8c890), 0.5f * Smooth(0.25f, 0.4f, lichen));
}

// Two upright stones that carry a third.
void StoneGate(Clay& clay, Dice& dice, const Gait&)
{
    const Clay::Skin stone = [](Point3 at, float) {
        return Mix(Rgb(0x6a7a44), Weathered(at, 0x7c7a78, 0xd8d0c4), Smooth(0.1f, 0.9f, at.y));
    };
    const float half = dice.Roll(1.8f, 2.2f), top = dice.Roll(4.5f, 5.1f), own = dice.Roll(0, 1);
    const Clay::Form hewn{.rough = 0.13f}, lying{.isHard = true, .rough = 0.13f};
    for (const float side : {-1.0f, 1.0f})
        for (const float edge : {-0.42f, 0.0f, 0.42f}) {
            const float x = side * half + edge, lean = 0.06f * std::sin(own * 9 + side);
            clay.Limb({{{x * 1.02f, -0.4f, 0}, 0.42f},
                       {{x, top * 0.5f, 0}, 0.41f},
                       {{x * 0.97f + lean, top - 0.3f, 0}, 0.37f}},
                      stone, hewn);
        }
    for (const float up : {0.12f, 0.38f, 0.64f})
        clay.Limb({{{-half - 0.5f, top + up, 0}, 0.46f},
                   {{0, top + up + 0.05f, 0}, 0.44f},
                   {{half + 0.55f, top + up - 0.04f, 0}, 0.37f}},
                  stone, lying);
}

// What wind and water have left of a wall of rock, in layers.
void RockArch(Clay& clay, Dice& dice, const Gait&)
{
    const float own = dice.Roll(0, 50);
    const Clay::Skin stone = [own](Point3 at, float) {
        const float layer = at.y * 0.62f + 0.9f * Noise(at.x / 9 + own, at.y / 14),
                    band = Noise(own, layer) + 0.5f * Noise(own + 5, layer * 3.1f);
        return Mix(Mix(Rgb(0xb85c38), Rgb(0xf0b080), Smooth(-0.1f, 0.6f, band)), Rgb(0x84402c),
                   Smooth(0.1f, 0.6f, -band)) *
               (1 + 0.25f * Layers(at.x * 0.7f, at.y * 0.7f, 3));
    };
    const Clay::Form hewn{.rough = 1.3f};
    clay.Limb({{{-17.5f, -6, 0}, 6.6f},
               {{-16.5f, 5, 0}, 5.4f},
               {{-13.5f, 13, 0}, 4.7f},
               {{-6.5f, 19.2f, 0}, 4.2f},
               {{2, 20.6f, 0}, 3.9f},
               {{9.5f, 17.4f, 0}, 4.2f},
               {{14.5f, 10, 0}, 4.6f},
               {{16.5f, 2, 0}, 5.2f},
               {{17.5f, -6, 0}, 6.4f}},
              stone, hewn);
    // Blocks that have fallen from it.
    for (int i = 0; i < 5; ++i) {
        const float x = (i % 2 ? 1 : -1) * dice.Roll(19, 25), size = dice.Roll(0.9f, 2.4f);
        clay.Limb({{{x, size * 0.2f, 3}, size}, {{x + size * 0.8f, size * 0.1f, 3}, size * 0.8f}}, stone,
                  {.isHard = true, .rough = 0.5f});
    }
}
}

const FigureKinds& Stones()
{
    static const FigureKinds kinds = {
        {"stonegate", {7, 0.22f, StoneGate}},
        {"rockarch", {52, 2, RockArch}},
    };
    return kinds;
}
