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

void TreeHouse(Sketch& s, Dice& dice)
{
    s.Move(-1.6f, 0)
        .Curve(-0.8f, 3, -0.9f, 8, -0.7f, 17)
        .Line(0.8f, 17)
        .Curve(0.9f, 8, 0.9f, 3, 1.9f, 0)
        .Close()
        .Round(0x4a3020, 0xa87448);
    // Leaves in heaps: the dark ones below, the sunny ones on top.
    const std::uint32_t leaves[] = {0x2a5c30, 0x3f7c38, 0x5c9c40, 0x86bc50};
    for (int i = 0; i < 420; ++i) {
        const float turn = dice.Roll(0, 6.2832f), away = std::sqrt(dice.Roll()), x = std::cos(turn) * away * 7.4f,
                    y = std::sin(turn) * away * 4.2f, sunny = i / 160.0f + (x + y * 2) * 0.09f;
        s.Oval(x, 17.6f + y, dice.Roll(0.5f, 1.0f), dice.Roll(0.3f, 0.6f))
            .Fill(leaves[std::clamp(static_cast<int>(sunny + dice.Roll()), 0, 3)]);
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
    const std::uint32_t sweets[] = {0xff4a62, 0x4acc74, 0xffcc34, 0x5aa8ff, 0xff8acc};
    const auto sweet = [&](float x, float y, float size) {
        const std::uint32_t colour = sweets[dice.Pick(5)];
        s.Oval(x, y, size, size).Fill((colour >> 1) & 0x7f7f7f, 0.08f);
        s.Oval(x + size * 0.06f, y + size * 0.08f, size * 0.88f, size * 0.88f).Fill(colour, 0.15f);
        s.Oval(x + size * 0.32f, y + size * 0.36f, size * 0.3f, size * 0.22f).Fill(0xffffff, 0.15f, 0.8f);
    };
    s.Shape({{-4, 0}, {4, 0}, {4, 4}, {0, 8.6f}, {-4, 4}}).Within();
    s.Box(-4, 0, 8, 9).Round(0x84421e, 0xe8a05c);
    for (int i = 0; i < 130; ++i)
        s.Oval(dice.Roll(-4, 4), dice.Roll(0, 8.4f), dice.Roll(0.04f, 0.1f), 0.05f)
            .Fill(i % 2 ? 0x6a3014 : 0xf8c084, 0, 0.5f);
    s.Free();
    // Icing lies on the roof and drips from it.
    for (int i = 0; i < 15; ++i) {
        const float x = -4.5f + i * 0.643f, y = 8.4f - std::fabs(x) * 1.1f;
        s.Oval(x, y, 0.27f, dice.Roll(0.3f, 0.85f)).Fill(0xfff6f8);
    }
    s.Shape({{-5.3f, 3.5f}, {0, 9.7f}, {5.3f, 3.5f}, {4.5f, 3.1f}, {0, 8.3f}, {-4.5f, 3.1f}}).Round(0xd8c8dc, 0xffffff);
    for (int i = 0; i < 11; ++i)
        sweet(-5 + i, 9.25f - std::fabs(-5.0f + i) * 1.15f, 0.43f);
    s.Box(-4.1f, 3.7f, 8.2f, 0.26f).Fill(0xfff6f8);
    for (int i = 0; i < 14; ++i)
        s.Oval(-3.9f + i * 0.6f, 3.66f, 0.3f, 0.22f).Fill(0xfff6f8);
    const auto door = [&](float half, float high) -> Sketch& {
        return s.Move(-half, 0)
            .Line(-half, high * 0.62f)
            .Curve(-half, high, half, high, half, high * 0.62f)
            .Line(half, 0)
            .Close();
    };
    door(1.16f, 3.2f).Fill(0xfff6f8);
    door(0.94f, 2.9f).Round(0x4a1e10, 0x8a4424);
    for (const float x : {-0.42f, 0.42f})
        for (const float y : {0.35f, 1.2f})
            s.Box(x - 0.28f, y, 0.56f, 0.6f).Fill(0xa8603a, 0, 0.6f);
    s.Oval(0.7f, 1.1f, 0.1f, 0.1f).Fill(0xffd070, 1);
    const auto window = [&](float x, float y, float size) {
        s.Oval(x, y, size, size).Fill(0xfff6f8);
        s.Oval(x, y, size * 0.74f, size * 0.74f).Fill(LampLight, 1.2f);
        s.Box(x - size * 0.07f, y - size * 0.76f, size * 0.14f, size * 1.52f).Fill(0xfff6f8);
        s.Box(x - size * 0.76f, y - size * 0.07f, size * 1.52f, size * 0.14f).Fill(0xfff6f8);
    };
    for (const float x : {-2.5f, 2.5f}) {
        window(x, 2.1f, 0.95f);
        sweet(x - 0.55f, 0.42f, 0.3f);
        sweet(x + 0.55f, 0.42f, 0.3f);
    }
    window(0, 5.5f, 0.85f);
    s.Box(-4.1f, -0.05f, 8.2f, 0.24f).Fill(0xfff6f8);
}

// Trees, beds of flowers and lamps under a dome of glass.
void Greenhouse(Sketch& s, Dice& dice, float x, float half)
{
    const std::uint32_t leaves[] = {0x2f8a4a, 0x5ab85a, 0x8ad060, 0x3aa070};
    for (int i = -2; i <= 2; ++i) {
        const float side = x + i * half * 0.30f, high = half * (i % 2 ? 0.26f : 0.46f) * dice.Roll(0.8f, 1.1f);
        s.Box(side - half * 0.02f, 1.8f, half * 0.04f, high).Fill(0x8a6040, 0.2f);
        for (int leaf = 0; leaf < 16; ++leaf)
            s.Oval(side + dice.Roll(-0.13f, 0.13f) * half, 1.8f + high + dice.Roll(-0.13f, 0.17f) * half, half * 0.08f,
                   half * 0.065f)
                .Fill(leaves[dice.Pick(4)], 0.35f);
    }
    const std::uint32_t blooms[] = {0xff7a9a, 0xffd040, 0xffffff, 0xc08aff};
    for (float bed = -0.74f; bed < 0.76f; bed += 0.06f) {
        s.Oval(x + bed * half, 1.95f, half * 0.05f, half * 0.05f).Fill(leaves[dice.Pick(4)], 0.3f);
        s.Oval(x + bed * half, 2 + half * 0.05f, half * 0.022f, half * 0.022f).Fill(blooms[dice.Pick(4)], 0.45f);
    }
    // The glass catches the sun.
    s.Move(x + half * 0.45f, 1.6f + half * 0.88f)
        .Curve(x + half * 0.70f, 1.6f + half * 0.72f, x + half * 0.80f, 1.6f + half * 0.5f, x + half * 0.82f,
               2 + half * 0.2f)
        .Curve(x + half * 0.70f, 1.6f + half * 0.5f, x + half * 0.60f, 1.6f + half * 0.68f, x + half * 0.45f,
               1.6f + half * 0.88f)
        .Close()
        .Fill(0xffffff, 0.2f, 0.5f);
}

void MoonBase(Sketch& s, Dice& dice)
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
            .Rise(0xffdc98, 0x2c5c88, 0.5f);
        Greenhouse(s, dice, x, half);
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

void Villa(Sketch& s, Dice& dice)
{
    s.Box(-9, 0, 18, 6).Round(0xb88860, 0xffdca0);
    s.Box(-9, 5.2f, 18, 0.7f).Fill(0x7a5038, 0, 0.45f);
    s.Shape({{-9.8f, 5.8f}, {9.8f, 5.8f}, {7.6f, 8.2f}, {-7.6f, 8.2f}}).Rise(0x9a4a30, 0xe08050);
    for (float x = -9.2f; x < 9.4f; x += 0.6f)
        s.Shape({{x, 5.8f}, {x + 0.16f, 5.8f}, {x * 0.78f + 0.12f, 8.2f}, {x * 0.78f, 8.2f}}).Fill(0x7a3424, 0, 0.4f);
    s.Box(3, 0, 5, 12).Round(0xa87850, 0xffe2ac);
    s.Box(2.8f, 6.6f, 5.4f, 0.4f).Fill(0xfff0cc);
    s.Box(3, 11, 5, 0.8f).Fill(0x7a5038, 0, 0.4f);
    s.Shape({{2.4f, 11.8f}, {8.6f, 11.8f}, {5.5f, 14}}).Rise(0x9a4a30, 0xe08050);
    const auto window = [&](float x, float y, float high) {
        s.Box(x - 0.55f, y - 0.1f, 1.1f, high + 0.2f).Fill(0xfff0d0);
        s.Box(x - 0.45f, y, 0.9f, high).Glass(LampLight);
        for (const float side : {-0.85f, 0.5f})
            s.Box(x + side, y, 0.35f, high).Fill(0x4a7a5a);
        // Flowers stand on every sill.
        for (int i = 0; i < 6; ++i)
            s.Oval(x - 0.5f + i * 0.2f, y - 0.2f, 0.16f, 0.16f).Fill(dice.Pick(2) ? 0xf0486a : 0x5a9a4a);
    };
    window(5.5f, 8.5f, 1.8f);
    for (int i = 0; i < 5; ++i) {
        const float x = -7 + i * 2.6f;
        const auto arch = [&](float half) -> Sketch& {
            return s.Move(x - half, 0)
                .Line(x - half, 1.7f)
                .Curve(x - half, 1.7f + half * 1.33f, x + half, 1.7f + half * 1.33f, x + half, 1.7f)
                .Line(x + half, 0)
                .Close();
        };
        arch(1.1f).Fill(0xfff0d0);
        arch(0.9f).Rise(0xb06a3c, 0x5a3424, 0.45f);
        window(x, 3.7f, 1.4f);
    }
    // Ivy climbs up the corner.
    for (int i = 0; i < 70; ++i) {
        const float up = dice.Roll();
        s.Oval(-9 + dice.Roll() * 2.2f * (1 - up), up * 5.6f, 0.32f, 0.26f).Fill(i % 3 ? 0x4a8a3c : 0x86b850);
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
