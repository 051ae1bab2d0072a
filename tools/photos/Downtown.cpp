#include "tools/photos/ThingKind.h"

namespace {
// Floors and panes over whatever shape the sketch is kept within; some are lit by night.
void Facade(Sketch& s, Dice& dice, float half, float top, std::uint32_t glass)
{
    const float floor = dice.Roll(3.4f, 4.4f), pane = dice.Roll(2.1f, 3.4f);
    const std::uint32_t lamp = dice.Pick(4) ? LampLight : 0xb8e0ff;
    for (float y = 2; y < top; y += floor)
        for (float x = -half; x < half; x += pane)
            if (dice.Roll() < 0.5f)
                s.Box(x + 0.3f, y, pane - 0.6f, floor - 1.2f).Glass(lamp, dice.Roll(0.2f, 0.85f), glass);
}

void Skyscraper(Sketch& s, Dice& dice)
{
    // The glass takes the colour of the sky, the shadow side that of the street.
    const std::uint32_t glass[][2] = {{0x2c5a8c, 0x9ad8f4}, {0x3a4a86, 0xc0c8f8}, {0x1f6a7a, 0x9af0e0},
                                      {0x7a4a6a, 0xffc8b8}, {0x5a5a78, 0xf4ecf0}, {0x8a5a34, 0xffdc9a}};
    const std::uint32_t lights[] = {0xff6ab0, 0x6ae0ff, 0xffc53d, 0xb08aff, 0x8affb0};
    const auto& [dark, bright] = glass[dice.Pick(6)];
    const std::uint32_t crown = lights[dice.Pick(5)];
    const float half = dice.Roll(7, 11), top = dice.Roll(55, 130);
    const int shape = dice.Pick(6);
    const auto finish = [&] {
        s.Within();
        s.Box(-half, 0, half * 2, top).Round(dark, bright);
        Facade(s, dice, half, top, Dim(dark) + Dim(bright));
        s.Box(half * 0.35f, 0, half * 0.16f, top).Fill(0xffffff, 0, 0.35f);
        s.Free();
    };
    if (shape == 0) {
        // A tower in steps with a needle.
        s.Shape({{-half, 0},
                 {half, 0},
                 {half, top * 0.5f},
                 {half * 0.74f, top * 0.5f},
                 {half * 0.74f, top * 0.78f},
                 {half * 0.45f, top * 0.78f},
                 {half * 0.45f, top * 0.92f},
                 {0, top},
                 {-half * 0.45f, top * 0.92f},
                 {-half * 0.45f, top * 0.78f},
                 {-half * 0.74f, top * 0.78f},
                 {-half * 0.74f, top * 0.5f},
                 {-half, top * 0.5f}});
        finish();
        s.Box(-0.3f, top - 1, 0.6f, top * 0.22f).Fill(0xe8ecf8, 0.5f);
        for (const float y : {0.5f, 0.78f})
            s.Box(-half * (1.24f - y * 0.5f), top * y - 0.8f, half * (2.48f - y), 1.1f).Fill(crown, 1.1f);
    } else if (shape == 1) {
        // A sail that leans back.
        s.Move(-half, 0)
            .Line(half, 0)
            .Curve(half * 1.1f, top * 0.5f, half * 0.5f, top * 0.9f, -half * 0.8f, top)
            .Close();
        finish();
        s.Move(half, 0)
            .Curve(half * 1.1f, top * 0.5f, half * 0.5f, top * 0.9f, -half * 0.8f, top)
            .Stroke(0.9f, crown, 0.9f);
    } else if (shape == 2) {
        // Round at the top like a lipstick.
        s.Move(-half * 0.9f, 0)
            .Line(half * 0.9f, 0)
            .Line(half * 0.9f, top * 0.8f)
            .Curve(half * 0.8f, top, -half * 0.8f, top, -half * 0.9f, top * 0.8f)
            .Close();
        finish();
        s.Box(-half * 0.9f, top * 0.8f, half * 1.8f, 1).Fill(crown, 1.1f);
    } else if (shape == 3) {
        s.Shape({{-half, 0}, {half, 0}, {half * 0.3f, top}, {-half * 0.3f, top}});
        finish();
        s.Shape({{-half * 0.3f, top}, {half * 0.3f, top}, {0, top * 1.16f}}).Fill(crown, 1);
    } else if (shape == 4) {
        // Cut off aslant, with a light along the edge.
        s.Shape({{-half, 0}, {half, 0}, {half, top}, {-half, top * 0.84f}});
        finish();
        s.Move(-half, top * 0.84f).Line(half, top).Stroke(1, crown, 1.1f);
    } else {
        // Two halves with a bridge between them.
        s.Shape({{-half, 0},
                 {half, 0},
                 {half, top},
                 {half * 0.2f, top},
                 {half * 0.2f, top * 0.12f},
                 {-half * 0.2f, top * 0.12f},
                 {-half * 0.2f, top},
                 {-half, top}});
        finish();
        s.Box(-half * 0.3f, top * 0.55f, half * 0.6f, 3).Fill(crown, 0.8f);
        for (const float x : {-0.6f, 0.6f})
            s.Shape({{half * (x - 0.4f), top}, {half * (x + 0.4f), top}, {half * x, top * 1.14f}}).Round(dark, bright);
    }
}

void ShopHouse(Sketch& s, Dice& dice)
{
    const std::uint32_t signs[] = {0xff4a6a, 0x3ae0ff, 0xffc83a, 0x8a6aff, 0x4aff9a, 0xff8a3a};
    const std::uint32_t walls[] = {0x9a6a58, 0x6a7888, 0xb08a6a, 0x7a5a70, 0xc09878};
    const int floors = 3 + dice.Pick(3);
    const float top = floors * 3.2f, half = dice.Roll(2.7f, 3.6f);
    s.Box(-half, 0, half * 2, top).Round(0x2a2434, walls[dice.Pick(5)]);
    s.Box(-half + 0.2f, 0, half * 2 - 0.4f, 2.7f).Fill(0xffcf88, 1.1f);
    for (int i = 0; i < 5; ++i)
        s.Box(-half + 0.5f + i * half * 0.36f, 0.3f, half * 0.24f, 1.2f).Fill(signs[dice.Pick(6)], 0.3f);
    s.Shape({{-half - 0.2f, 3.1f}, {half + 0.2f, 3.1f}, {half + 0.5f, 2.3f}, {-half - 0.5f, 2.3f}})
        .Fill(signs[dice.Pick(6)], 0.35f);
    for (int floor = 1; floor < floors; ++floor)
        for (const float x : {-0.55f, 0.0f, 0.55f})
            s.Box(x * half * 1.1f - 0.5f, floor * 3.2f + 0.9f, 1, 1.5f)
                .Glass(dice.Pick(3) ? LampLight : 0xa8d8ff, dice.Roll() < 0.6f ? 0.8f : 0.05f);
    // Signs hang over the street.
    for (int i = 0; i < 2; ++i) {
        const std::uint32_t sign = signs[dice.Pick(6)];
        const float x = dice.Roll(-half, half * 0.6f), y = dice.Roll(4, top - 3.4f), high = dice.Roll(1.8f, 3.4f);
        s.Box(x, y, 1.1f, high).Fill(sign, 1.5f);
        for (float dot = y + 0.3f; dot < y + high - 0.4f; dot += 0.7f)
            s.Box(x + 0.28f, dot, 0.54f, 0.4f).Fill(0xffffff, 1.6f);
    }
    s.Box(-half - 0.1f, top - 0.2f, half * 2 + 0.2f, 0.5f).Fill(0x4a4050);
}
}

const ThingKinds& Downtown()
{
    static const ThingKinds kinds = {
        {"skyscraper", {-13, 13, 175, 0, Skyscraper}},
        {"shophouse", {-4.3f, 4.4f, 20, 0, ShopHouse}},
    };
    return kinds;
}
