#include "tools/photos/ThingKind.h"

namespace {
void Yurt(Sketch& s, Dice& dice)
{
    const std::uint32_t bands[] = {0xd8503c, 0x2a80b8, 0x3a9a6a, 0xe0a030};
    const std::uint32_t band = bands[dice.Pick(4)];
    s.Box(-3.6f, 0, 7.2f, 2.3f).Round(0xa8a098, 0xfff8ea);
    s.Move(-3.9f, 2.2f)
        .Curve(-2.6f, 3.6f, -1, 4.2f, 0, 4.3f)
        .Curve(1, 4.2f, 2.6f, 3.6f, 3.9f, 2.2f)
        .Close()
        .Round(0xa09890, 0xfffaf0);
    s.Box(-3.7f, 1.8f, 7.4f, 0.45f).Fill(band);
    s.Box(-0.7f, 0, 1.4f, 1.9f).Fill(0xb85a2c);
    s.Box(-0.5f, 0.2f, 1, 1.5f).Fill(0xffb860, 0.9f);
    s.Oval(0, 4.25f, 0.7f, 0.22f).Fill(band);
    for (int i = -3; i <= 3; ++i)
        s.Move(i * 0.2f, 4.2f).Line(i * 1.15f, 2.3f).Stroke(0.05f, 0xc0b098);
}

void Igloo(Sketch& s, Dice&)
{
    const auto dome = [&]() -> Sketch& { return s.Move(-3.2f, 0).Curve(-3.2f, 4.2f, 3.2f, 4.2f, 3.2f, 0).Close(); };
    dome().Round(0x8aaad0, 0xffffff);
    dome().Within();
    for (int row = 1; row < 4; ++row) {
        const float y = row * 0.85f, half = 3.1f * std::sqrt(1 - std::pow(y / 3.3f, 2.0f));
        s.Move(-half, y).Line(half, y).Stroke(0.05f, 0x7a9ac0);
        for (float x = -half + 0.5f + 0.5f * (row % 2); x < half; x += 1.1f)
            s.Move(x, y).Line(x * 0.86f, y + 0.8f).Stroke(0.05f, 0x7a9ac0);
    }
    s.Free();
    s.Move(-1.2f, 0).Curve(-1.2f, 2.4f, 1.2f, 2.4f, 1.2f, 0).Close().Round(0x9ab8dc, 0xffffff);
    s.Move(-0.8f, 0).Curve(-0.8f, 1.6f, 0.8f, 1.6f, 0.8f, 0).Close().Fill(0xffb050, 1.5f);
}

void TreeHouse(Sketch& s, Dice&)
{
    s.Move(-1.6f, 0)
        .Curve(-0.8f, 3, -0.9f, 8, -0.7f, 17)
        .Line(0.8f, 17)
        .Curve(0.9f, 8, 0.9f, 3, 1.9f, 0)
        .Close()
        .Round(0x4a3020, 0xa87448);
    for (int i = 0; i < 34; ++i) {
        const float turn = i * 2.4f, away = std::sqrt(i / 34.0f);
        s.Oval(std::cos(turn) * away * 6.4f, 17.4f + std::sin(turn) * away * 3.4f, 2, 1.6f)
            .Fill(i % 3 ? 0x3f8a3c : 0x74b84c);
    }
    s.Box(-4.6f, 7, 9.2f, 0.45f).Fill(0x8a5a34);
    s.Box(-3, 7.4f, 6, 3).Round(0x7a4c2c, 0xd09858);
    s.Shape({{-3.9f, 10.2f}, {3.9f, 10.2f}, {0, 13.4f}}).Rise(0x8a3a2c, 0xd8683c);
    for (const float x : {-1.7f, 1.7f})
        s.Box(x - 0.55f, 8.3f, 1.1f, 1.2f).Glass(LampLight, 1.3f);
    s.Box(-0.5f, 7.4f, 1, 2.1f).Fill(0x5a3420);
    s.Box(-4.5f, 8.3f, 9, 0.1f).Fill(0xb88450);
    for (int i = 0; i < 12; ++i)
        s.Box(2.7f, 0.4f + i * 0.56f, 1, 0.1f).Fill(0xc89860);
    s.Move(2.7f, 0).Line(2.7f, 7).Stroke(0.1f, 0xb88450);
    s.Move(3.7f, 0).Line(3.7f, 7).Stroke(0.1f, 0xb88450);
    for (int i = 0; i < 7; ++i)
        s.Oval(-4 + i * 1.34f, 6.6f - 0.3f * (i % 2), 0.16f, 0.2f).Fill(0xffd070, 2.4f);
}

void Gingerbread(Sketch& s, Dice& dice)
{
    const std::uint32_t sweets[] = {0xff5a6a, 0x5ad07a, 0xffd040, 0x6ab0ff, 0xff9ad0};
    s.Box(-4, 0, 8, 4).Round(0x8a4a24, 0xe09450);
    s.Shape({{-4, 4}, {4, 4}, {0, 8.6f}}).Round(0x8a4a24, 0xe09450);
    s.Shape({{-5.2f, 3.6f}, {0, 9.6f}, {5.2f, 3.6f}, {4.4f, 3.2f}, {0, 8.2f}, {-4.4f, 3.2f}}).Fill(0xfff6f8);
    for (int i = 0; i < 11; ++i) {
        const float x = -5 + i, y = 9.2f - std::fabs(x) * 1.15f;
        s.Oval(x, y, 0.42f, 0.42f).Fill(sweets[dice.Pick(5)], 0.15f);
        s.Oval(x * 0.86f, y - 1.5f, 0.26f, 0.4f).Fill(0xfff6f8);
    }
    s.Move(-0.9f, 0).Line(-0.9f, 1.9f).Curve(-0.9f, 3.1f, 0.9f, 3.1f, 0.9f, 1.9f).Line(0.9f, 0).Close().Fill(0x6a3018);
    for (const float x : {-2.5f, 2.5f}) {
        s.Oval(x, 2.2f, 0.95f, 0.95f).Fill(0xfff6f8);
        s.Oval(x, 2.2f, 0.7f, 0.7f).Fill(LampLight, 1.2f);
    }
    s.Oval(0, 5.6f, 0.8f, 0.8f).Fill(0xfff6f8);
    s.Oval(0, 5.6f, 0.55f, 0.55f).Fill(LampLight, 1.2f);
}

void MoonBase(Sketch& s, Dice&)
{
    s.Box(-13, 0, 26, 2.4f).Round(0x70788c, 0xe8ecf4);
    for (const auto& [x, half] : {std::pair{-8.0f, 4.6f}, {8.6f, 3.8f}, {0.4f, 6.0f}}) {
        s.Move(x - half, 1.6f)
            .Curve(x - half, 1.6f + half * 1.35f, x + half, 1.6f + half * 1.35f, x + half, 1.6f)
            .Close()
            .Round(0x5a8ab8, 0xd0f0ff);
        s.Move(x - half * 0.86f, 1.8f)
            .Curve(x - half * 0.8f, 1.6f + half * 1.1f, x + half * 0.8f, 1.6f + half * 1.1f, x + half * 0.86f, 1.8f)
            .Close()
            .Fill(0xffd890, 0.55f, 0.55f);
        for (int i = -2; i <= 2; ++i)
            s.Oval(x + i * half * 0.3f, 2 + half * 0.22f, half * 0.15f, half * 0.2f).Fill(0x4aa85a, 0.3f);
        for (const float rib : {-0.5f, 0.0f, 0.5f})
            s.Move(x + rib * half * 1.2f, 1.8f)
                .Curve(x + rib * half * 1.1f, 1.6f + half * 0.7f, x + rib * half * 0.4f, 1.6f + half, x,
                       1.6f + half * 1.02f)
                .Stroke(0.12f, 0xf0f4ff);
    }
    for (int i = 0; i < 9; ++i)
        s.Box(-12 + i * 2.8f, 0.8f, 1.3f, 0.7f).Fill(0xffe0a0, 1.6f);
    s.Box(12, 2, 0.3f, 6).Fill(0xd8dce8);
    s.Oval(12.2f, 8, 1.6f, 0.9f).Round(0x70788c, 0xffffff);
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

void Villa(Sketch& s, Dice&)
{
    s.Box(-9, 0, 18, 6).Round(0xb08058, 0xffdca0);
    s.Shape({{-9.8f, 5.8f}, {9.8f, 5.8f}, {7.6f, 8.2f}, {-7.6f, 8.2f}}).Rise(0x9a4a30, 0xe08050);
    s.Box(3, 5, 5, 7).Round(0xb08058, 0xffe0a8);
    s.Shape({{2.4f, 11.8f}, {8.6f, 11.8f}, {5.5f, 14}}).Rise(0x9a4a30, 0xe08050);
    for (const float x : {4.6f, 6.4f})
        s.Box(x - 0.4f, 8.8f, 0.8f, 1.7f).Glass(LampLight);
    for (int i = 0; i < 5; ++i) {
        const float x = -7 + i * 2.6f;
        s.Move(x - 0.9f, 0)
            .Line(x - 0.9f, 1.7f)
            .Curve(x - 0.9f, 2.9f, x + 0.9f, 2.9f, x + 0.9f, 1.7f)
            .Line(x + 0.9f, 0)
            .Close()
            .Fill(0x8a5434, 0.45f);
        s.Box(x - 0.45f, 3.7f, 0.9f, 1.4f).Glass(LampLight);
        s.Box(x - 0.85f, 3.7f, 0.35f, 1.4f).Fill(0x4a7a5a);
        s.Box(x + 0.5f, 3.7f, 0.35f, 1.4f).Fill(0x4a7a5a);
    }
}
}

const ThingKinds& Dwellings()
{
    static const ThingKinds kinds = {
        {"yurt", {-4, 4, 4.7f, 0, Yurt}},
        {"igloo", {-3.3f, 3.3f, 3.4f, 0, Igloo}},
        {"treehouse", {-8.6f, 8.6f, 23, 0, TreeHouse}},
        {"gingerbread", {-5.6f, 5.6f, 10, 0, Gingerbread}},
        {"moonbase", {-13.2f, 14, 10, 0, MoonBase}},
        {"shophouse", {-4.3f, 4.4f, 20, 0, ShopHouse}},
        {"villa", {-10, 10, 14.4f, 0, Villa}},
    };
    return kinds;
}
