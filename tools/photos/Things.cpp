#include "tools/photos/Things.h"

#include "tools/photos/Noise.h"

#include <map>

namespace {
constexpr std::uint32_t LampLight = 0xffc46a;

void Window(Sketch& s, float x, float y, float width, float height, bool isLit = true)
{
    s.Box(x - width * 0.62f, y - height * 0.12f, width * 1.24f, height * 1.24f).Fill(0xf2ead8);
    s.Box(x - width * 0.5f, y, width, height).Glass(LampLight, isLit ? 1 : 0.03f);
    s.Box(x - width * 0.05f, y, width * 0.1f, height).Fill(0xf2ead8);
    s.Box(x - width * 0.5f, y + height * 0.48f, width, height * 0.08f).Fill(0xf2ead8);
}

void Cottage(Sketch& s, Dice& dice)
{
    const std::uint32_t walls[] = {0xf6ead2, 0xf0d8b0, 0xe8c8b8, 0xd8e0d8, 0xf8f4ea};
    const std::uint32_t roofs[] = {0xb8503a, 0x9a4638, 0x6a5a58, 0xc8683c};
    const std::uint32_t roof = roofs[dice.Pick(4)];
    s.Box(-4, 0, 8, 3.4f).Round(0xb8a890, walls[dice.Pick(5)]);
    s.Box(2.2f, 4.2f, 0.9f, 2.9f).Round(0x7a5a50, 0xa87868);
    s.Shape({{-4.8f, 3.1f}, {4.8f, 3.1f}, {3.1f, 6.6f}, {-3.1f, 6.6f}}).Rise(roof & 0xb0b0b0, roof);
    for (float y = 3.6f; y < 6.4f; y += 0.55f)
        s.Box(-4.5f + (y - 3.1f) * 0.48f, y, 9 - (y - 3.1f) * 0.96f, 0.08f).Fill(0x5a3028, 0, 0.35f);
    s.Box(-0.6f, 0, 1.2f, 2.3f).Fill(0x7a4a30);
    Window(s, -2.4f, 1.1f, 1.1f, 1.3f);
    Window(s, 2.4f, 1.1f, 1.1f, 1.3f);
}

void Chalet(Sketch& s, Dice&)
{
    s.Box(-4.2f, 0, 8.4f, 2.4f).Round(0xa8a098, 0xd8d0c4);
    s.Box(-4.4f, 2.2f, 8.8f, 3.0f).Round(0x6a4228, 0xa8703c);
    s.Shape({{-4.4f, 5.1f}, {4.4f, 5.1f}, {0, 8.4f}}).Round(0x6a4228, 0xa8703c);
    for (float y = 2.6f; y < 7; y += 0.45f)
        s.Box(-4.4f + std::max(0.0f, y - 5.1f) * 1.33f, y, 8.8f - std::max(0.0f, y - 5.1f) * 2.66f, 0.05f)
            .Fill(0x3a2014, 0, 0.4f);
    s.Box(-5, 2.5f, 10, 0.25f).Fill(0x8a5a34);
    s.Box(-5, 3.3f, 10, 0.14f).Fill(0x8a5a34);
    Window(s, -2.5f, 3.5f, 1.1f, 1.2f);
    Window(s, 0, 3.5f, 1.1f, 1.2f);
    Window(s, 2.5f, 3.5f, 1.1f, 1.2f);
    Window(s, 0, 5.8f, 0.9f, 0.9f);
    Window(s, -2.4f, 0.7f, 1.1f, 1.1f);
    s.Box(1, 0, 1.3f, 2).Fill(0x5a3420);
    s.Shape({{-6, 4.0f}, {-5.7f, 3.9f}, {0, 8.2f}, {5.7f, 3.9f}, {6, 4.0f}, {0, 9.1f}}).Rise(0x6a5048, 0x9a8070);
}

void Townhouse(Sketch& s, Dice& dice)
{
    const std::uint32_t walls[] = {0xe8705a, 0xf0b450, 0x6aa8b8, 0xf2dcc0, 0x9ac08a,
                                   0xd88aa0, 0xc85a48, 0xf6efe0, 0x7a90c0};
    const std::uint32_t wall = walls[dice.Pick(9)];
    const int floors = 3 + dice.Pick(2);
    const float half = dice.Roll(2.6f, 3.4f), top = floors * 3.0f + 0.6f;
    s.Box(-half, 0, half * 2, top).Round(((wall >> 1) & 0x7f7f7f) | 0x302838, wall);
    if (dice.Pick(2))
        s.Shape({{-half - 0.2f, top},
                 {half + 0.2f, top},
                 {half * 0.55f, top + 1.4f},
                 {half * 0.5f, top + 2.1f},
                 {0, top + 3.2f},
                 {-half * 0.5f, top + 2.1f},
                 {-half * 0.55f, top + 1.4f}})
            .Rise(wall & 0xc0c0c0, wall);
    else
        s.Shape({{-half - 0.3f, top}, {half + 0.3f, top}, {half * 0.7f, top + 2.6f}, {-half * 0.7f, top + 2.6f}})
            .Rise(0x8a4034, 0xc8684c);
    for (int floor = 0; floor < floors; ++floor)
        for (int i = -1; i <= 1; ++i)
            if (floor > 0 || i != 0)
                Window(s, i * half * 0.6f, floor * 3.0f + 1.0f, half * 0.28f, 1.5f, dice.Roll() < 0.72f);
    s.Box(-0.6f, 0, 1.2f, 2.3f).Fill(0x4a3028);
    s.Box(-half - 0.1f, top - 0.2f, half * 2 + 0.2f, 0.3f).Fill(0xf2ead8);
}

void Church(Sketch& s, Dice&)
{
    s.Box(-1, 0, 9, 5).Round(0xc8bca8, 0xf4ecdc);
    s.Shape({{-1.2f, 4.8f}, {8.5f, 4.8f}, {7.4f, 8}, {-1, 8}}).Rise(0x6a3a34, 0xa85a48);
    s.Box(-3.8f, 0, 3.6f, 10.5f).Round(0xb8ac98, 0xf8f0e0);
    s.Shape({{-4.2f, 10.4f}, {0.2f, 10.4f}, {-2, 18.5f}}).Round(0x5a3a40, 0xa85a4c);
    s.Box(-2.1f, 18.2f, 0.2f, 1.8f).Fill(0xe0b850);
    s.Box(-2.6f, 19.1f, 1.2f, 0.2f).Fill(0xe0b850);
    for (int i = 0; i < 3; ++i)
        Window(s, 1.4f + i * 2.5f, 1.5f, 0.9f, 2.1f);
    Window(s, -2, 7.5f, 0.9f, 1.7f);
    s.Oval(-2, 5.6f, 0.75f, 0.75f).Fill(0xf8f4e0, 0.7f);
    s.Box(-2.6f, 0, 1.2f, 2.6f).Fill(0x5a3828);
}

void Tower(Sketch& s, float x, float half, float top, float roof, std::uint32_t dark, std::uint32_t bright,
           std::uint32_t cap)
{
    s.Box(x - half, 0, half * 2, top).Round(dark, bright);
    s.Box(x - half * 1.18f, top - half * 0.6f, half * 2.36f, half * 0.8f).Round(dark, bright);
    if (roof > 0)
        s.Shape({{x - half * 1.35f, top + half * 0.15f}, {x + half * 1.35f, top + half * 0.15f}, {x, top + roof}})
            .Round((cap >> 1) & 0x7f7f7f, cap);
    for (float y = top * 0.35f; y < top - half; y += std::max(4.0f, half * 2.2f))
        s.Box(x - half * 0.16f, y, half * 0.32f, half * 0.8f).Glass(LampLight);
}

void Castle(Sketch& s, Dice&)
{
    const std::uint32_t dark = 0x9a94a8, bright = 0xf4ecdf, cap = 0x4a6ab0;
    Tower(s, -9, 2.4f, 27, 12, dark, bright, cap);
    Tower(s, 6, 3, 33, 15, dark, bright, cap);
    s.Box(-12, 0, 26, 16).Round(dark, bright);
    for (int i = 0; i < 13; ++i)
        s.Box(-12 + i * 2.0f, 16, 1.2f, 1.3f).Fill(0xd8d0c8);
    Tower(s, -2, 4.2f, 24, 16, dark, bright, cap);
    Tower(s, -15, 3, 18, 11, dark, bright, cap);
    Tower(s, 15, 3.2f, 20, 12, dark, bright, cap);
    Tower(s, 10, 1.7f, 24, 9, dark, bright, cap);
    s.Move(-4.6f, 0).Line(-4.6f, 4.5f).Curve(-4.6f, 8, 0.6f, 8, 0.6f, 4.5f).Line(0.6f, 0).Close();
    s.Fill(0x4a3428, 0.25f);
    for (float x = -10; x < 13; x += 3.4f)
        if (std::fabs(x + 2) > 4)
            Window(s, x, 8.5f, 1, 2.2f);
    for (const auto& [x, y] : {std::pair{-2.0f, 40.0f}, {6.0f, 48.0f}, {-15.0f, 29.0f}, {15.0f, 32.0f}})
        s.Shape({{x, y}, {x, y + 2.2f}, {x + 3.4f, y + 1.6f}, {x, y + 1}}).Fill(0xff7a59);
}

// A roof with turned-up corners.
void CurvedRoof(Sketch& s, float half, float low, float high, float inner, std::uint32_t dark, std::uint32_t bright)
{
    s.Move(-half, low + half * 0.13f)
        .Curve(-half * 0.8f, low, -half * 0.4f, low, 0, low)
        .Curve(half * 0.4f, low, half * 0.8f, low, half, low + half * 0.13f);
    s.Curve(half * 0.75f, low + (high - low) * 0.42f, inner * 1.25f, high * 0.55f + low * 0.45f, inner, high)
        .Line(-inner, high);
    s.Curve(-inner * 1.25f, high * 0.55f + low * 0.45f, -half * 0.75f, low + (high - low) * 0.42f, -half,
            low + half * 0.13f)
        .Close()
        .Rise(dark, bright);
    s.Box(-inner * 1.05f, high - 0.1f, inner * 2.1f, 0.35f).Fill(dark);
}

void Pagoda(Sketch& s, Dice&)
{
    s.Box(-7, 0, 14, 1.2f).Round(0x8a8478, 0xc8c0b0);
    float y = 1.2f, half = 4.8f;
    for (int tier = 0; tier < 5; ++tier) {
        s.Box(-half, y, half * 2, 3.1f).Round(0x8a2a20, 0xd8503a);
        for (int i = -2; i <= 2; ++i)
            s.Box(i * half * 0.38f - half * 0.12f, y + 0.5f, half * 0.24f, 1.7f).Fill(LampLight, 1);
        s.Box(-half * 1.1f, y + 0.1f, half * 2.2f, 0.3f).Fill(0xe8b048);
        CurvedRoof(s, half * 1.75f, y + 2.8f, y + 5.2f, half * 0.72f, 0x2c3a44, 0x6a8088);
        y += 4.7f;
        half *= 0.86f;
    }
    s.Box(-0.18f, y + 0.3f, 0.36f, 5).Fill(0xe8b850);
    for (int i = 0; i < 4; ++i)
        s.Oval(0, y + 1.4f + i * 0.8f, 0.75f - i * 0.12f, 0.18f).Fill(0xe8b850);
}

void Temple(Sketch& s, Dice&)
{
    s.Box(-10, 0, 20, 1.5f).Round(0x9a9080, 0xd8d0bc);
    s.Shape({{-2.5f, 0}, {2.5f, 0}, {2, 1.5f}, {-2, 1.5f}}).Fill(0xb8b0a0);
    s.Box(-8, 1.5f, 16, 4.6f).Round(0x6a3226, 0xb85a3c);
    for (int i = -3; i <= 3; ++i) {
        s.Box(i * 2.4f - 0.95f, 1.9f, 1.9f, 3.2f).Fill(LampLight, 0.9f);
        for (int bar = 1; bar < 4; ++bar)
            s.Box(i * 2.4f - 0.95f + bar * 0.475f, 1.9f, 0.08f, 3.2f).Fill(0x5a2c20);
        s.Box(i * 2.4f + 1.02f, 1.5f, 0.42f, 4.6f).Fill(0xc8402c);
    }
    CurvedRoof(s, 11.5f, 5.6f, 11.6f, 5.8f, 0x24323c, 0x64808a);
    s.Box(-6.2f, 11.5f, 12.4f, 0.55f).Fill(0xd8a848);
}

void Torii(Sketch& s, Dice&)
{
    s.Shape({{-4.3f, 0}, {-3.4f, 0}, {-3.2f, 8}, {-3.9f, 8}}).Round(0xa82c1c, 0xf0583a);
    s.Shape({{3.4f, 0}, {4.3f, 0}, {3.9f, 8}, {3.2f, 8}}).Round(0xa82c1c, 0xf0583a);
    s.Box(-4.9f, 6.0f, 9.8f, 0.7f).Rise(0xb8341f, 0xf0583a);
    s.Box(-0.35f, 6.6f, 0.7f, 1.4f).Fill(0xd8442c);
    s.Move(-6.2f, 8.9f)
        .Curve(-3, 7.9f, 3, 7.9f, 6.2f, 8.9f)
        .Line(6.4f, 9.7f)
        .Curve(3, 8.8f, -3, 8.8f, -6.4f, 9.7f)
        .Close()
        .Rise(0xc03a24, 0xf0583a);
    s.Move(-6.5f, 9.6f)
        .Curve(-3, 8.7f, 3, 8.7f, 6.5f, 9.6f)
        .Line(6.6f, 10.1f)
        .Curve(3, 9.3f, -3, 9.3f, -6.6f, 10.1f)
        .Close()
        .Fill(0x2c2428);
    s.Box(-4.4f, 0, 1.1f, 0.9f).Fill(0x2c2428);
    s.Box(3.3f, 0, 1.1f, 0.9f).Fill(0x2c2428);
}

void Lighthouse(Sketch& s, Dice&)
{
    s.Shape({{-3, 0}, {3, 0}, {1.9f, 21}, {-1.9f, 21}}).Within();
    s.Box(-3, 0, 6, 21).Round(0xb8b4c0, 0xffffff);
    for (int i = 0; i < 3; ++i)
        s.Box(-3, 2.6f + i * 6.4f, 6, 3.2f).Round(0x9a2420, 0xf0503c);
    s.Free();
    s.Box(-2.9f, 20.8f, 5.8f, 0.6f).Fill(0x3a3a48);
    s.Box(-2.8f, 21.3f, 5.6f, 0.12f).Fill(0x3a3a48);
    s.Box(-2.8f, 22.3f, 5.6f, 0.14f).Fill(0x3a3a48);
    s.Box(-1.4f, 21.2f, 2.8f, 2.9f).Fill(0xfff0b8, 1.6f);
    s.Box(-0.08f, 21.2f, 0.16f, 2.9f).Fill(0x3a3a48);
    s.Shape({{-1.9f, 24}, {1.9f, 24}, {0, 26.6f}}).Round(0x8a2420, 0xe84c3a);
    s.Box(-0.1f, 26.4f, 0.2f, 1.4f).Fill(0x3a3a48);
    s.Box(3, 0, 6.5f, 3).Round(0xc8c0b8, 0xffffff);
    s.Shape({{2.8f, 2.9f}, {9.9f, 2.9f}, {8.6f, 5.2f}, {3.6f, 5.2f}}).Rise(0x9a3428, 0xd85a44);
    Window(s, 5, 1, 0.9f, 1.1f);
    Window(s, 7.7f, 1, 0.9f, 1.1f);
}

void WindmillBody(Sketch& s, Dice&)
{
    s.Shape({{-3.8f, 0}, {3.8f, 0}, {2.4f, 11.5f}, {-2.4f, 11.5f}}).Round(0x9a8c84, 0xf8f0e4);
    s.Box(-4.4f, 4.4f, 8.8f, 0.4f).Fill(0x7a5a44);
    for (int i = -4; i <= 4; ++i)
        s.Box(i * 1.05f - 0.06f, 4.8f, 0.12f, 0.9f).Fill(0x7a5a44);
    s.Box(-4.4f, 5.6f, 8.8f, 0.12f).Fill(0x7a5a44);
    s.Move(-2.8f, 11.4f)
        .Line(2.8f, 11.4f)
        .Curve(2.6f, 14.8f, -2.6f, 14.8f, -2.8f, 11.4f)
        .Close()
        .Round(0x5a3a34, 0xa8604c);
    Window(s, 0, 7.4f, 0.9f, 1.3f);
    Window(s, 0, 1.9f, 0.9f, 1.3f);
}

void Sails(Sketch& s, Dice&)
{
    s.SetEvenlyLit();
    for (int i = 0; i < 4; ++i) {
        const float turn = i * 1.5708f, c = std::cos(turn), d = std::sin(turn);
        const auto at = [&](float along, float across) {
            return std::pair{c * along - d * across, d * along + c * across};
        };
        s.Shape({at(1.4f, 0), at(9.4f, 0), at(9.4f, 1.9f), at(1.4f, 1.7f)}).Fill(0xf2e6d0);
        for (float way = 1.4f; way <= 9.4f; way += 1) {
            const auto [x0, y0] = at(way, 0);
            const auto [x1, y1] = at(way, 1.8f);
            s.Move(x0, y0).Line(x1, y1).Stroke(0.07f, 0x8a6a50);
        }
        const auto [x, y] = at(9.6f, 0);
        s.Move(0, 0).Line(x, y).Stroke(0.24f, 0x6a4a38);
    }
    s.Oval(0, 0, 0.5f, 0.5f).Fill(0x5a3a2c);
}

void StiltHut(Sketch& s, Dice&)
{
    for (const float x : {-3.2f, -1.1f, 1.1f, 3.2f})
        s.Box(x - 0.12f, -0.4f, 0.24f, 2.2f).Fill(0x6a4c34);
    s.Box(-4.6f, 1.6f, 9.2f, 0.3f).Fill(0x9a7448);
    s.Box(-3.2f, 1.9f, 6.4f, 2.4f).Round(0x8a6238, 0xd8a868);
    s.Box(-0.6f, 1.9f, 1.2f, 2).Fill(LampLight, 0.9f);
    Window(s, -2.1f, 2.6f, 0.9f, 1);
    Window(s, 2.1f, 2.6f, 0.9f, 1);
    s.Move(-4.9f, 3.7f)
        .Curve(-2.2f, 5, -0.9f, 6.6f, 0, 8.2f)
        .Curve(0.9f, 6.6f, 2.2f, 5, 4.9f, 3.7f)
        .Close()
        .Round(0x7a5a34, 0xdab878);
    for (int i = -5; i <= 5; ++i)
        s.Move(i * 0.12f, 7.6f).Line(i * 0.88f, 3.9f + std::fabs(i * 0.02f)).Stroke(0.06f, 0x8a6a40);
}

void GreekHouse(Sketch& s, Dice& dice)
{
    const float width = dice.Roll(2.8f, 4.2f), top = dice.Roll(3.4f, 5.4f);
    s.Box(-width, 0, width * 2, top).Round(0xb4c0dc, 0xffffff);
    if (dice.Pick(3) == 0) {
        s.Move(-width * 0.7f, top)
            .Curve(-width * 0.7f, top + width * 0.95f, width * 0.7f, top + width * 0.95f, width * 0.7f, top)
            .Close()
            .Round(0x1c4a98, 0x4a90e0);
        s.Box(-0.08f, top + width * 0.7f, 0.16f, 1.3f).Fill(0xffffff);
        s.Box(-0.4f, top + width * 0.7f + 0.7f, 0.8f, 0.16f).Fill(0xffffff);
    } else if (dice.Pick(2)) {
        s.Box(-width * 0.2f, top, width * 1.1f, 2.2f).Round(0xb4c0dc, 0xfcfaf4);
    }
    s.Move(-0.6f, 0).Line(-0.6f, 1.7f).Curve(-0.6f, 2.5f, 0.6f, 2.5f, 0.6f, 1.7f).Line(0.6f, 0).Close().Fill(0x2a6ab8);
    for (const float x : {-0.62f, 0.62f})
        s.Box(x * width - 0.4f, 1.5f, 0.8f, 1.1f).Fill(dice.Pick(3) ? 0xffc46a : 0x2a6ab8, 0.9f);
    if (dice.Pick(2))
        for (int i = 0; i < 22; ++i)
            s.Oval(width * dice.Roll(0.5f, 1.05f), top * dice.Roll(0.1f, 0.95f), 0.28f, 0.24f)
                .Fill(dice.Pick(3) ? 0xe8408a : 0x4a8a3a);
}

void ArchBridge(Sketch& s, Dice&)
{
    s.Move(-16, 0).Curve(-9, 2, -5, 6.4f, 0, 6.4f).Curve(5, 6.4f, 9, 2, 16, 0).Line(16, -0.3f).Line(6.2f, -0.3f);
    s.Curve(5.6f, 5.8f, -5.6f, 5.8f, -6.2f, -0.3f).Line(-16, -0.3f).Close().Round(0x8a8078, 0xdcd0bc);
    s.Move(-16, 1).Curve(-9, 3, -5, 7.4f, 0, 7.4f).Curve(5, 7.4f, 9, 3, 16, 1).Stroke(0.35f, 0xc03c2a);
    for (int i = -7; i <= 7; ++i) {
        const float x = i * 2.0f, y = 6.4f * std::exp(-x * x / 62);
        s.Box(x - 0.14f, y - 0.3f, 0.28f, 1.6f).Fill(0xc03c2a);
    }
}

void Viaduct(Sketch& s, Dice&)
{
    for (int i = -6; i <= 6; ++i) {
        const float x = i * 12.0f;
        s.Shape({{x - 1.9f, -8}, {x + 1.9f, -8}, {x + 1.4f, 24}, {x - 1.4f, 24}}).Round(0x8a7a70, 0xe0d0ba);
        s.Move(x + 1.3f, 24)
            .Line(x + 1.3f, 17.5f)
            .Curve(x + 2, 24.5f, x + 10, 24.5f, x + 10.7f, 17.5f)
            .Line(x + 10.7f, 27)
            .Line(x + 1.3f, 27)
            .Close()
            .Rise(0xb8a898, 0xe0d0ba);
    }
    s.Box(-80, 25.6f, 160, 2.6f).Rise(0xb0a090, 0xe8dac4);
    s.Box(-80, 28, 160, 0.7f).Fill(0xf0e4d0);
}

void Train(Sketch& s, Dice&)
{
    for (int car = 0; car < 4; ++car) {
        const float x = -32 + car * 13.5f;
        s.Box(x, 1, 12.6f, 3.6f).Rise(0xb03a2c, 0xe8604a);
        s.Box(x, 2.2f, 12.6f, 0.3f).Fill(0xf8ecd0);
        s.Box(x - 0.2f, 4.5f, 13, 0.5f).Fill(0x6a6a78);
        for (int i = 0; i < 6; ++i)
            s.Box(x + 0.9f + i * 1.95f, 2.8f, 1.3f, 1.2f).Fill(0xffdc90, 1.2f);
        for (const float wheel : {1.8f, 3.4f, 9.2f, 10.8f})
            s.Oval(x + wheel, 0.7f, 0.7f, 0.7f).Fill(0x2c2a34);
        s.Box(x + 12.4f, 1.2f, 1.3f, 0.4f).Fill(0x2c2a34);
    }
    s.Box(22, 1.2f, 9, 2.4f).Rise(0x1f3a34, 0x3f6a5c);
    s.Box(22, 1.2f, 3.6f, 5).Rise(0x1f3a34, 0x3f6a5c);
    s.Box(21.6f, 6, 4.4f, 0.5f).Fill(0x2c2a34);
    s.Box(22.8f, 3.8f, 1.6f, 1.5f).Fill(0xffdc90, 1.2f);
    s.Shape({{28, 3.5f}, {29.4f, 3.5f}, {29.8f, 6.2f}, {27.6f, 6.2f}}).Fill(0x2c2a34);
    s.Oval(31.1f, 2.9f, 0.5f, 0.5f).Fill(0xfff4c0, 3);
    for (const float wheel : {23.6f, 26.0f, 28.4f, 30.4f})
        s.Oval(wheel, 0.9f, 0.95f, 0.95f).Fill(0x7a2c24);
}

void Pier(Sketch& s, Dice&)
{
    for (int i = -5; i <= 5; ++i)
        s.Box(i * 2.1f - 0.14f, -0.6f, 0.28f, 2.2f).Fill(0x5a4434);
    s.Box(-11.5f, 1.1f, 23, 0.35f).Rise(0x7a5c40, 0xb89468);
}

void Balloon(Sketch& s, Dice& dice)
{
    const std::uint32_t sets[][3] = {{0xff7a59, 0xfff0d8, 0xffc53d}, {0x35b6c8, 0xffffff, 0x2a7ab8},
                                     {0xe8407a, 0xffd0dc, 0xb79ced}, {0x5cc46b, 0xfff6c8, 0xffc53d},
                                     {0x8a5ac8, 0xffc53d, 0xff7a59}, {0xe83c34, 0xffffff, 0x2a5ab0}};
    const auto& colours = sets[dice.Pick(6)];
    const auto hull = [&] {
        s.Move(-1.2f, 5).Curve(-3.4f, 8, -8, 10.5f, -8, 16).Curve(-8, 21, -4.4f, 24.4f, 0, 24.4f);
        s.Curve(4.4f, 24.4f, 8, 21, 8, 16).Curve(8, 10.5f, 3.4f, 8, 1.2f, 5).Close();
    };
    hull();
    s.Within();
    s.Box(-9, 4, 18, 21).Fill(colours[0], 0.35f);
    for (int i = 4; i >= 0; --i) {
        const float half = 8.2f * std::sin((i + 0.5f) / 5 * 1.5708f);
        s.Move(0, 4)
            .Curve(-half * 0.7f, 8, -half * 1.05f, 11, -half, 16)
            .Curve(-half, 21, -half * 0.5f, 24.6f, 0, 24.6f);
        s.Curve(half * 0.5f, 24.6f, half, 21, half, 16)
            .Curve(half * 1.05f, 11, half * 0.7f, 8, 0, 4)
            .Close()
            .Fill(colours[i % 3], 0.4f);
    }
    // Roundness: the far side from the sun darkens in soft steps.
    for (int i = 0; i < 14; ++i)
        s.Oval(-9.5f - i * 0.36f, 14.5f - i * 0.1f, 8.5f, 14).Fill(0x2a1630, 0, 0.05f);
    for (int i = 0; i < 8; ++i)
        s.Oval(3.2f, 18.6f, 3.8f - i * 0.42f, 4.4f - i * 0.5f).Fill(0xffffff, 0.05f, 0.05f);
    s.Free();
    for (const float x : {-1.0f, 1.0f})
        s.Move(x * 1.1f, 5).Line(x * 0.95f, 1.9f).Stroke(0.09f, 0x4a3a34);
    s.Box(-1.1f, 0, 2.2f, 1.9f).Round(0x6a4428, 0xc08a50);
    s.Box(-1.2f, 1.7f, 2.4f, 0.3f).Fill(0x5a3820);
    s.Oval(0, 4.4f, 0.3f, 0.7f).Fill(0xffd060, 3);
}

void SkyLantern(Sketch& s, Dice&)
{
    s.SetAlwaysLit();
    s.Move(-0.42f, 0)
        .Curve(-0.66f, 0.5f, -0.62f, 1.35f, -0.2f, 1.5f)
        .Line(0.2f, 1.5f)
        .Curve(0.62f, 1.35f, 0.66f, 0.5f, 0.42f, 0)
        .Close()
        .Rise(0xffb850, 0xe0602a, 0.62f);
    s.Oval(0, 0.32f, 0.30f, 0.34f).Fill(0xffe4a0, 0.95f, 0.75f);
    s.Box(-0.42f, -0.04f, 0.84f, 0.08f).Fill(0x8a3a1c, 0.4f);
}

void WaterLantern(Sketch& s, Dice& dice)
{
    s.SetAlwaysLit();
    s.Oval(0, 0.08f, 0.62f, 0.12f).Fill(0xd8587a, 0.2f);
    const std::uint32_t paper[] = {0xffb45a, 0xff8a6a, 0xffd27a, 0xff9ac0};
    s.Box(-0.34f, 0.1f, 0.68f, 0.72f).Rise(0xffdc90, paper[dice.Pick(4)], 0.62f);
    s.Box(-0.38f, 0.78f, 0.76f, 0.07f).Fill(0x6a3420);
}

void Rowboat(Sketch& s, Dice& dice)
{
    const std::uint32_t hull[] = {0xc8503a, 0x3a7ab0, 0x8a5a34, 0x4a9a78};
    s.Move(-2.6f, 0.85f)
        .Curve(-2.0f, -0.2f, -1.4f, -0.25f, 0, -0.25f)
        .Curve(1.4f, -0.25f, 2.1f, -0.2f, 2.8f, 0.95f)
        .Curve(1.4f, 0.55f, -1.4f, 0.55f, -2.6f, 0.85f)
        .Close()
        .Rise(0x4a3028, hull[dice.Pick(4)]);
    s.Move(-2.6f, 0.85f).Curve(-1.4f, 0.55f, 1.4f, 0.55f, 2.8f, 0.95f).Stroke(0.12f, 0xf2e2c4);
    s.Box(-0.9f, 0.42f, 0.3f, 0.2f).Fill(0xd8b888);
    s.Box(0.8f, 0.42f, 0.3f, 0.2f).Fill(0xd8b888);
}

void Sailboat(Sketch& s, Dice& dice)
{
    const std::uint32_t sail[] = {0xffffff, 0xfff0d0, 0xff8a6a, 0xffd45a, 0x8ad0e0};
    s.Move(-3.6f, 0.9f)
        .Curve(-3, -0.2f, -2, -0.3f, 0, -0.3f)
        .Curve(2.2f, -0.3f, 3.4f, 0.2f, 4.4f, 1.1f)
        .Line(-3.6f, 0.9f)
        .Close()
        .Rise(0x8a3a30, 0xf4ece0);
    s.Box(-0.08f, 0.8f, 0.16f, 10.4f).Fill(0x7a5a40);
    s.Move(-0.2f, 1.7f)
        .Line(-3.4f, 1.8f)
        .Curve(-3, 5, -1.4f, 8.8f, -0.2f, 10.8f)
        .Close()
        .Round(0xb8b8c8, sail[dice.Pick(5)]);
    s.Move(0.3f, 1.6f)
        .Line(4.1f, 1.5f)
        .Curve(2.8f, 4.4f, 1.4f, 7.4f, 0.3f, 9.4f)
        .Close()
        .Round(0xc8c8d4, sail[dice.Pick(5)]);
}

void Junk(Sketch& s, Dice&)
{
    s.Move(-6.8f, 2.6f)
        .Curve(-6, 0.2f, -4.6f, -0.4f, 0, -0.4f)
        .Curve(4.2f, -0.4f, 5.6f, 0.4f, 7, 2.2f)
        .Line(5.4f, 1.6f)
        .Line(-4, 1.5f)
        .Line(-4.4f, 3.2f)
        .Line(-6.9f, 3.4f)
        .Close()
        .Rise(0x3a2420, 0x9a5a38);
    for (const auto& [x, top, half] : {std::tuple{-2.0f, 12.5f, 3.4f}, {3.4f, 9.4f, 2.5f}}) {
        s.Box(x - 0.12f, 1.2f, 0.24f, top).Fill(0x5a3828);
        s.Move(x - half, 2.4f)
            .Line(x + half * 0.75f, 2.7f)
            .Curve(x + half * 1.25f, top * 0.6f, x + half * 0.9f, top * 0.8f, x + half * 0.4f, top);
        s.Line(x - half * 0.7f, top * 0.92f)
            .Curve(x - half * 1.2f, top * 0.6f, x - half * 1.2f, top * 0.4f, x - half, 2.4f)
            .Close()
            .Round(0x8a2c20, 0xe8783c);
        for (int i = 1; i < 7; ++i)
            s.Move(x - half * 1.08f, 2.4f + i * top * 0.115f)
                .Line(x + half * 0.98f, 2.8f + i * top * 0.125f)
                .Stroke(0.11f, 0x5a2018);
    }
    s.Oval(-5.6f, 4.2f, 0.35f, 0.45f).Fill(0xff9a4a, 1.6f);
}

void Gondola(Sketch& s, Dice&)
{
    s.Move(-5.6f, 1.8f)
        .Curve(-4.6f, 0, -3, -0.2f, 0, -0.2f)
        .Curve(3, -0.2f, 4.8f, 0.2f, 5.6f, 2.5f)
        .Line(5.2f, 2.5f)
        .Curve(4.2f, 0.9f, 3, 0.6f, 0, 0.6f)
        .Curve(-3, 0.6f, -4.4f, 0.9f, -5.6f, 1.8f)
        .Close()
        .Rise(0x14121c, 0x44404e);
    s.Box(-1.4f, 0.5f, 2.4f, 0.5f).Fill(0xb82c3c);
    s.Box(-3.6f, 0.7f, 0.5f, 1.5f).Fill(0xf2ece0);
    s.Box(-3.58f, 0.5f, 0.46f, 0.6f).Fill(0x20202c);
    s.Oval(-3.35f, 2.42f, 0.22f, 0.26f).Fill(0xd8a080);
    s.Box(-3.7f, 2.58f, 0.7f, 0.14f).Fill(0xe8c860);
    s.Move(-3, 1.9f).Line(-5.4f, -0.4f).Stroke(0.08f, 0x8a6a48);
}

void Whale(Sketch& s, Dice&)
{
    s.Move(-7.4f, 1.4f)
        .Curve(-5, 3.4f, -1, 4.4f, 3, 3.4f)
        .Curve(5.6f, 2.8f, 7.2f, 1.6f, 7.6f, 0.4f)
        .Curve(6, -0.9f, 2, -1.7f, -1, -1.3f)
        .Curve(-4, -0.9f, -6, 0.3f, -7.4f, 1.4f)
        .Close()
        .Rise(0x3c5878, 0x4a6a8a);
    s.Move(7.5f, 0.4f)
        .Curve(5.6f, -0.2f, 2.6f, -0.4f, -0.6f, -0.3f)
        .Curve(-0.4f, -1, 0, -1.2f, 0.4f, -1.4f)
        .Curve(3, -1.6f, 6.2f, -0.8f, 7.5f, 0.4f)
        .Close()
        .Fill(0xe8eef2);
    for (int i = 0; i < 5; ++i)
        s.Move(6.4f - i * 0.5f, -0.25f - i * 0.16f)
            .Curve(4, -0.7f - i * 0.13f, 2, -0.8f - i * 0.12f, 0.8f + i * 0.1f, -0.65f - i * 0.13f)
            .Stroke(0.05f, 0x9ab0c0);
    s.Move(2, -0.4f)
        .Curve(1.2f, -2.4f, -0.6f, -4.2f, -1.8f, -4.4f)
        .Curve(-1.2f, -3, -0.4f, -1.4f, 0.4f, -0.4f)
        .Close()
        .Rise(0x8aa4b8, 0x3c5878);
    s.Move(-7, 1.6f)
        .Curve(-8.2f, 2.4f, -9.6f, 4, -11, 4.2f)
        .Curve(-9.8f, 2.8f, -9.4f, 2, -8.9f, 1.4f)
        .Curve(-9.8f, 1, -10.6f, 0, -10.9f, -1)
        .Curve(-9.4f, -0.4f, -8, 0.6f, -6.6f, 1)
        .Close()
        .Rise(0x2c4864, 0x4a6a8a);
    s.Oval(4.9f, 0.75f, 0.15f, 0.15f).Fill(0x101820);
    for (int i = 0; i < 9; ++i)
        s.Oval(5.2f + 0.25f * (i % 3), 2.2f - 0.3f * (i / 3), 0.09f, 0.07f).Fill(0x9ab0c0);
}

void Dolphin(Sketch& s, Dice&)
{
    s.Move(-1.25f, 0)
        .Curve(-0.7f, 0.55f, 0.2f, 0.62f, 0.8f, 0.3f)
        .Curve(1.0f, 0.2f, 1.1f, 0.08f, 1.45f, -0.02f)
        .Curve(1.1f, -0.14f, 0.2f, -0.3f, -1.25f, 0)
        .Close()
        .Rise(0xd8e4ec, 0x4a7a9a);
    s.Move(-0.15f, 0.45f)
        .Curve(-0.3f, 0.75f, -0.45f, 0.85f, -0.6f, 0.85f)
        .Curve(-0.5f, 0.65f, -0.5f, 0.5f, -0.55f, 0.4f)
        .Close()
        .Fill(0x3a6a8a);
    s.Move(-1.15f, 0.02f)
        .Curve(-1.5f, 0.1f, -1.7f, 0.3f, -1.8f, 0.3f)
        .Curve(-1.68f, 0.1f, -1.66f, 0, -1.62f, -0.05f)
        .Curve(-1.72f, -0.15f, -1.74f, -0.3f, -1.74f, -0.36f)
        .Curve(-1.5f, -0.25f, -1.3f, -0.1f, -1.15f, -0.02f)
        .Close()
        .Fill(0x3a6a8a);
    s.Move(0.45f, -0.05f)
        .Curve(0.35f, -0.3f, 0.15f, -0.45f, 0, -0.45f)
        .Curve(0.05f, -0.25f, 0.1f, -0.1f, 0.2f, -0.05f)
        .Close()
        .Fill(0x3a6a8a);
    s.Oval(0.95f, 0.08f, 0.035f, 0.035f).Fill(0x101820);
}

void Swan(Sketch& s, Dice&)
{
    s.Move(-0.75f, 0.32f)
        .Curve(-0.6f, -0.05f, 0.3f, -0.1f, 0.5f, 0.12f)
        .Curve(0.62f, 0.32f, 0.2f, 0.5f, -0.1f, 0.5f)
        .Curve(-0.4f, 0.5f, -0.7f, 0.45f, -0.75f, 0.32f)
        .Close()
        .Rise(0xc8d0e0, 0xffffff);
    s.Move(0.4f, 0.22f).Curve(0.7f, 0.5f, 0.2f, 0.75f, 0.42f, 0.98f).Stroke(0.1f, 0xffffff);
    s.Oval(0.47f, 1.0f, 0.10f, 0.075f).Fill(0xffffff);
    s.Shape({{0.55f, 1.03f}, {0.55f, 0.95f}, {0.72f, 0.94f}}).Fill(0xff8a3a);
}

void Deer(Sketch& s, Dice&)
{
    for (const auto& [x, dark] : {std::pair{-0.60f, true}, {0.36f, true}, {-0.46f, false}, {0.50f, false}}) {
        s.Move(x - 0.05f, 0.78f).Curve(x - 0.02f, 0.5f, x + 0.02f, 0.4f, x - 0.025f, 0.02f).Line(x + 0.035f, 0.02f);
        s.Curve(x + 0.06f, 0.4f, x + 0.09f, 0.5f, x + 0.12f, 0.82f).Close().Fill(dark ? 0x7a4826 : 0xa8683a);
        s.Box(x - 0.03f, 0, 0.07f, 0.06f).Fill(0x3a2418);
    }
    s.Move(-0.82f, 1.16f)
        .Curve(-0.6f, 1.34f, -0.1f, 1.2f, 0.34f, 1.3f)
        .Curve(0.56f, 1.42f, 0.66f, 1.66f, 0.74f, 1.84f)
        .Line(0.9f, 1.76f);
    s.Curve(0.86f, 1.5f, 0.8f, 1.2f, 0.66f, 0.92f)
        .Curve(0.4f, 0.66f, -0.1f, 0.72f, -0.34f, 0.74f)
        .Curve(-0.6f, 0.68f, -0.84f, 0.82f, -0.82f, 1.16f)
        .Close()
        .Rise(0x9a5a30, 0xd0884c);
    s.Move(-0.36f, 0.76f)
        .Curve(0, 0.68f, 0.3f, 0.7f, 0.56f, 0.86f)
        .Curve(0.3f, 0.84f, 0, 0.82f, -0.36f, 0.76f)
        .Close()
        .Fill(0xf6e6cc);
    s.Oval(-0.83f, 1.1f, 0.05f, 0.1f).Fill(0xfff4e0);
    s.Move(0.7f, 1.86f)
        .Curve(0.78f, 1.98f, 0.94f, 1.96f, 1.16f, 1.8f)
        .Curve(1.18f, 1.72f, 1.08f, 1.7f, 0.9f, 1.72f)
        .Close()
        .Fill(0xc47c44);
    s.Oval(1.16f, 1.78f, 0.035f, 0.03f).Fill(0x2a1a14);
    s.Oval(0.94f, 1.86f, 0.022f, 0.026f).Fill(0x1a1210);
    s.Move(0.74f, 1.9f)
        .Curve(0.62f, 1.98f, 0.56f, 2.0f, 0.5f, 2.02f)
        .Curve(0.56f, 1.9f, 0.64f, 1.86f, 0.74f, 1.86f)
        .Close()
        .Fill(0xa8683a);
    for (const float lean : {-0.16f, 0.12f}) {
        s.Move(0.8f, 1.93f)
            .Curve(0.72f + lean, 2.1f, 0.66f + lean, 2.25f, 0.84f + lean, 2.52f)
            .Stroke(0.036f, 0xe0c8a4);
        s.Move(0.75f + lean * 0.8f, 2.14f).Line(0.96f + lean, 2.26f).Stroke(0.028f, 0xe0c8a4);
        s.Move(0.73f + lean, 2.3f).Line(0.62f + lean, 2.48f).Stroke(0.028f, 0xe0c8a4);
    }
}

void Sheep(Sketch& s, Dice&)
{
    for (const float x : {-0.35f, -0.2f, 0.2f, 0.35f})
        s.Box(x - 0.035f, 0, 0.07f, 0.4f).Fill(0x3a3034);
    for (int i = 0; i < 9; ++i)
        s.Oval(-0.4f + i * 0.1f, 0.62f + 0.06f * (i % 3), 0.2f, 0.19f).Fill(i % 2 ? 0xf8f4ea : 0xeae4d8);
    s.Oval(0.56f, 0.74f, 0.14f, 0.11f).Fill(0x3a3034);
}

void Camel(Sketch& s, Dice&)
{
    for (const float x : {-0.8f, -0.55f, 0.55f, 0.8f})
        s.Shape({{x - 0.07f, 0}, {x + 0.07f, 0}, {x + 0.11f, 1.2f}, {x - 0.11f, 1.2f}}).Fill(0x5e3a24);
    s.Move(-1.1f, 1.5f)
        .Curve(-0.9f, 2, -0.5f, 1.7f, -0.2f, 2.25f)
        .Curve(0.1f, 2.6f, 0.4f, 1.8f, 0.9f, 1.85f)
        .Curve(1.3f, 1.7f, 1.3f, 2.3f, 1.5f, 2.6f)
        .Curve(1.7f, 2.9f, 2.1f, 2.6f, 2.2f, 2.5f);
    s.Line(2.1f, 2.36f)
        .Curve(1.7f, 2.4f, 1.7f, 1.7f, 1.2f, 1.2f)
        .Curve(0.6f, 0.95f, -0.8f, 0.95f, -1.1f, 1.5f)
        .Close()
        .Rise(0x5e3a24, 0xb47c48);
    s.Shape({{-0.55f, 1.3f}, {0.35f, 1.3f}, {0.3f, 2.2f}, {-0.05f, 2.42f}, {-0.45f, 2.05f}}).Fill(0xc8384c);
    s.Box(-0.56f, 1.3f, 0.92f, 0.14f).Fill(0xffc53d);
}

void Penguin(Sketch& s, Dice&)
{
    s.Oval(0, 0.5f, 0.25f, 0.5f).Fill(0x20283a);
    s.Oval(0.06f, 0.45f, 0.17f, 0.40f).Fill(0xfffaf0);
    s.Oval(0.02f, 0.93f, 0.15f, 0.14f).Fill(0x20283a);
    s.Oval(0.08f, 0.80f, 0.08f, 0.05f).Fill(0xffc53d);
    s.Shape({{0.14f, 0.96f}, {0.14f, 0.9f}, {0.27f, 0.91f}}).Fill(0xff8a3a);
    s.Oval(-0.1f, 0, 0.1f, 0.05f).Fill(0xff8a3a);
    s.Oval(0.1f, 0, 0.1f, 0.05f).Fill(0xff8a3a);
}

void StoneLantern(Sketch& s, Dice&)
{
    s.Box(-0.5f, 0, 1, 0.25f).Round(0x6a6a68, 0xb8b4a8);
    s.Box(-0.2f, 0.2f, 0.4f, 1).Round(0x6a6a68, 0xb8b4a8);
    s.Box(-0.45f, 1.2f, 0.9f, 0.16f).Fill(0xa8a498);
    s.Box(-0.32f, 1.36f, 0.64f, 0.5f).Fill(0xffc878, 1.5f);
    s.Move(-0.75f, 1.9f)
        .Curve(-0.4f, 1.95f, -0.15f, 2.2f, 0, 2.4f)
        .Curve(0.15f, 2.2f, 0.4f, 1.95f, 0.75f, 1.9f)
        .Close()
        .Round(0x5a5a58, 0xa8a498);
}

void LampPost(Sketch& s, Dice&)
{
    s.Box(-0.07f, 0, 0.14f, 3.4f).Fill(0x2a2c38);
    s.Box(-0.2f, 0, 0.4f, 0.4f).Fill(0x2a2c38);
    s.Shape({{-0.2f, 3.4f}, {0.2f, 3.4f}, {0.3f, 4}, {-0.3f, 4}}).Fill(0xffdc98, 2.2f);
    s.Shape({{-0.38f, 4}, {0.38f, 4}, {0, 4.35f}}).Fill(0x2a2c38);
}

void Tent(Sketch& s, Dice& dice)
{
    const std::uint32_t cloth[] = {0xf2e4cc, 0xff8a5a, 0x5ab0c0, 0xffc53d};
    s.Shape({{-2.6f, 0}, {2.6f, 0}, {0, 3.4f}}).Round(0x9a7a60, cloth[dice.Pick(4)]);
    s.Shape({{-0.7f, 0}, {0.8f, 0}, {0, 2.7f}}).Fill(0xffc070, 1.1f);
    s.Move(0, 3.3f).Line(0.3f, 3.9f).Stroke(0.06f, 0x5a3a28);
    s.Move(0, 3.3f).Line(-0.3f, 3.9f).Stroke(0.06f, 0x5a3a28);
}

void Pyramid(Sketch& s, Dice&)
{
    s.Shape({{-60, 0}, {8, 0}, {0, 74}}).Rise(0x8a5a3a, 0xb88454);
    s.Shape({{8, 0}, {60, 0}, {0, 74}}).Rise(0xd89a58, 0xffd898);
    for (float y = 3; y < 72; y += 3)
        s.Box(-60 + y * 0.81f, y, 120 - y * 1.62f, 0.35f).Fill(0x6a4028, 0, 0.25f);
}

void Wheel(Sketch& s, Dice&)
{
    s.SetEvenlyLit();
    for (int i = 0; i < 16; ++i) {
        const float turn = i * 0.392699f;
        s.Move(0, 0).Line(std::cos(turn) * 20, std::sin(turn) * 20).Stroke(0.18f, 0xd8dcea, 0.25f);
    }
    for (const float radius : {20.0f, 18.2f})
        s.Oval(0, 0, radius, radius).Stroke(0.36f, 0xf4f0ff, 0.5f);
    for (int i = 0; i < 16; ++i) {
        const float turn = i * 0.392699f;
        s.Oval(std::cos(turn) * 20, std::sin(turn) * 20, 1.35f, 1.35f).Fill(0xff7a59, 1.1f);
        s.Oval(std::cos(turn + 0.196f) * 20, std::sin(turn + 0.196f) * 20, 0.3f, 0.3f).Fill(0xfff0c0, 2);
    }
    s.Oval(0, 0, 1.4f, 1.4f).Fill(0xffe0a0, 1.2f);
}

void WheelStand(Sketch& s, Dice&)
{
    s.Move(-9, 0).Line(0, 23).Line(9, 0).Stroke(0.8f, 0xd0d4e4, 0.1f);
    s.Box(-11, 0, 22, 1.2f).Rise(0x6a6478, 0xa8a0b4);
}

void Stall(Sketch& s, Dice& dice)
{
    const std::uint32_t cloth[] = {0xff6a4a, 0x35b6c8, 0xffb42c, 0xe0508a};
    const std::uint32_t colour = cloth[dice.Pick(4)];
    s.Box(-1.9f, 0, 3.8f, 1.1f).Round(0x7a5034, 0xc08c58);
    s.Box(-1.8f, 1.1f, 3.6f, 1.4f).Fill(0xffc878, 1.1f);
    for (int i = 0; i < 9; ++i)
        s.Oval(-1.5f + i * 0.37f, 1.2f, 0.2f, 0.2f)
            .Fill(i % 3 == 0   ? 0xe84a34
                  : i % 3 == 1 ? 0xffc53d
                               : 0x5cb44b,
                  0.25f);
    for (int i = 0; i < 6; ++i)
        s.Shape({{-2.2f + i * 0.733f, 2.3f},
                 {-2.2f + (i + 1) * 0.733f, 2.3f},
                 {-1.7f + (i + 1) * 0.567f, 3.4f},
                 {-1.7f + i * 0.567f, 3.4f}})
            .Fill(i % 2 ? 0xfff4e4 : colour, 0.25f);
    s.Box(-2, 0, 0.12f, 2.4f).Fill(0x5a3a28);
    s.Box(1.88f, 0, 0.12f, 2.4f).Fill(0x5a3a28);
}

void Snowman(Sketch& s, Dice&)
{
    s.Oval(0, 0.55f, 0.62f, 0.58f).Round(0xb0c0dc, 0xffffff);
    s.Oval(0, 1.35f, 0.45f, 0.43f).Round(0xb0c0dc, 0xffffff);
    s.Oval(0, 1.98f, 0.31f, 0.30f).Round(0xb0c0dc, 0xffffff);
    s.Box(-0.36f, 2.18f, 0.72f, 0.08f).Fill(0x2a2434);
    s.Box(-0.22f, 2.2f, 0.44f, 0.4f).Fill(0x2a2434);
    s.Box(-0.34f, 1.62f, 0.68f, 0.14f).Fill(0xff5a44);
    s.Shape({{0, 2.02f}, {0, 1.92f}, {0.34f, 1.95f}}).Fill(0xff8a3a);
    for (const float x : {-0.1f, 0.12f})
        s.Oval(x, 2.08f, 0.035f, 0.035f).Fill(0x1a1a24);
}

void Jellyfish(Sketch& s, Dice& dice)
{
    s.SetAlwaysLit();
    const std::uint32_t colours[] = {0xff9ad8, 0x9ad0ff, 0xd0a0ff, 0xffc8a0};
    const std::uint32_t colour = colours[dice.Pick(4)];
    for (int i = 0; i < 7; ++i) {
        const float x = -0.6f + i * 0.2f, curl = dice.Roll(-0.3f, 0.3f);
        s.Move(x, 0)
            .Curve(x + curl, -0.8f, x - curl, -1.5f, x + curl * 0.6f, -dice.Roll(1.6f, 2.8f))
            .Stroke(0.05f, colour, 0.3f);
    }
    s.Move(-0.9f, 0)
        .Curve(-1, 1.3f, 1, 1.3f, 0.9f, 0)
        .Curve(0.5f, 0.2f, -0.5f, 0.2f, -0.9f, 0)
        .Close()
        .Rise(colour, 0xffffff, 0.34f);
}

void Turtle(Sketch& s, Dice&)
{
    s.Move(0.5f, 0.1f)
        .Curve(0.9f, -0.3f, 1.1f, -0.9f, 0.7f, -1.1f)
        .Curve(0.4f, -0.8f, 0.2f, -0.4f, 0.1f, 0)
        .Close()
        .Fill(0x4a7a4a);
    s.Move(-0.6f, 0.1f)
        .Curve(-0.9f, -0.1f, -1.2f, -0.4f, -1.2f, -0.5f)
        .Curve(-0.9f, -0.4f, -0.6f, -0.2f, -0.4f, 0)
        .Close()
        .Fill(0x4a7a4a);
    s.Oval(1.05f, 0.22f, 0.26f, 0.17f).Fill(0x6a9a5a);
    s.Move(-0.95f, 0.08f)
        .Curve(-0.7f, 0.75f, 0.5f, 0.8f, 0.9f, 0.1f)
        .Curve(0.4f, -0.15f, -0.5f, -0.15f, -0.95f, 0.08f)
        .Close()
        .Rise(0xd8c888, 0x7a6a34);
    for (int i = 0; i < 5; ++i)
        s.Oval(-0.55f + i * 0.27f, 0.3f + 0.08f * (i % 2), 0.11f, 0.1f).Fill(0x4a4a24);
    s.Oval(1.15f, 0.27f, 0.03f, 0.03f).Fill(0x101010);
}

void Fish(Sketch& s, Dice& dice)
{
    const std::uint32_t colours[] = {0xffb42c, 0xff6a3a, 0x4ac8ff, 0xffe04a, 0xff7ab0, 0xa88aff};
    const std::uint32_t colour = colours[dice.Pick(6)];
    s.Shape({{-0.32f, 0}, {-0.62f, 0.22f}, {-0.54f, 0}, {-0.62f, -0.22f}}).Fill(colour);
    s.Move(-0.4f, 0)
        .Curve(-0.1f, 0.36f, 0.3f, 0.28f, 0.5f, 0)
        .Curve(0.3f, -0.28f, -0.1f, -0.36f, -0.4f, 0)
        .Close()
        .Rise(colour, 0xfff6d8);
    s.Box(0.02f, -0.2f, 0.09f, 0.4f).Fill(0xffffff);
    s.Oval(0.32f, 0.05f, 0.045f, 0.045f).Fill(0x101018);
}

void Coral(Sketch& s, Dice& dice)
{
    const std::uint32_t colours[] = {0xff6a7a, 0xff9a4a, 0xe05ab8, 0xffd05a, 0x9a6aff, 0x4ad0b0};
    const std::uint32_t colour = colours[dice.Pick(6)], dark = (colour >> 1) & 0x7f7f7f;
    if (dice.Pick(3) == 0) {
        s.Move(-1.5f, 0).Curve(-1.8f, 1.8f, 1.8f, 1.8f, 1.5f, 0).Close().Rise(dark, colour);
        for (int i = 0; i < 16; ++i)
            s.Move(dice.Roll(-1.1f, 1.1f), dice.Roll(0.2f, 0.9f))
                .Curve(0, 0.8f, 0.3f, 0.5f, dice.Roll(-1, 1), dice.Roll(0.4f, 1.1f))
                .Stroke(0.05f, dark);
        return;
    }
    for (int i = 0; i < 15; ++i) {
        const float lean = dice.Roll(-1.7f, 1.7f), top = dice.Roll(1.1f, 2.9f) - std::fabs(lean) * 0.5f;
        s.Move(lean * 0.15f, 0)
            .Curve(lean * 0.3f, top * 0.4f, lean * 0.9f, top * 0.5f, lean, top)
            .Stroke(0.26f, i % 3 ? colour : dark);
        s.Oval(lean, top, 0.19f, 0.19f).Fill(0xfff0e0, 0, 0.65f);
    }
}

void Kelp(Sketch& s, Dice& dice)
{
    for (int i = 0; i < 5; ++i) {
        const float x = dice.Roll(-0.8f, 0.8f), top = dice.Roll(3, 7), curl = dice.Roll(-0.8f, 0.8f);
        s.Move(x, 0)
            .Curve(x + curl, top * 0.3f, x - curl, top * 0.7f, x + curl * 0.5f, top)
            .Stroke(0.22f, i % 2 ? 0x3a8a4a : 0x7aa83a);
    }
}

void Ship(Sketch& s, Dice&)
{
    s.Move(-15, 5)
        .Curve(-14, 0.5f, -12, -0.8f, 0, -0.8f)
        .Curve(9, -0.8f, 13, 0.6f, 16.5f, 5)
        .Line(10, 3.4f)
        .Line(-8, 3.4f)
        .Line(-9, 5.8f)
        .Line(-15.4f, 6.2f)
        .Close()
        .Rise(0x3a2018, 0x9a5c34);
    s.Move(-15, 3.8f).Curve(-8, 2, 8, 1.8f, 14.8f, 3.9f).Stroke(0.3f, 0xe8b850);
    s.Move(15, 4.6f).Line(23, 8.4f).Stroke(0.35f, 0x6a4430);
    for (const auto& [x, top] : {std::pair{-8.5f, 24.0f}, {0.5f, 29.0f}, {9.0f, 23.0f}}) {
        s.Box(x - 0.25f, 3, 0.5f, top).Fill(0x5a3a28);
        for (int i = 0; i < 3; ++i) {
            const float low = 5.4f + i * (top - 5) * 0.31f, high = low + (top - 5) * 0.28f, half = 5.2f - i * 1.15f;
            s.Move(x - half, low)
                .Curve(x - half * 0.4f, low + 1.1f, x + half * 0.4f, low + 1.1f, x + half, low)
                .Curve(x + half * 1.16f, low * 0.5f + high * 0.5f, x + half * 0.95f, high, x + half * 0.85f, high);
            s.Line(x - half * 0.85f, high)
                .Curve(x - half * 0.7f, high * 0.5f + low * 0.5f, x - half * 0.8f, low + 1, x - half, low)
                .Close()
                .Round(0xa8a4b4, 0xfff6e2);
        }
        s.Shape({{x, top + 3}, {x, top + 4.6f}, {x - 3.2f, top + 3.8f}}).Fill(0xff5a44);
    }
    for (int i = 0; i < 6; ++i)
        s.Box(-7 + i * 2.8f, 1.3f, 0.9f, 0.8f).Fill(0xffc46a, 1);
}

void SkyscraperLit(Sketch& s, Dice& dice)
{
    const std::uint32_t walls[] = {0x5a6c88, 0x7a88a4, 0x8a7a90, 0x4a5a78, 0x9aa4b4};
    const float half = dice.Roll(7, 12), top = dice.Roll(40, 130);
    s.Box(-half, 0, half * 2, top).Round(0x3a4258, walls[dice.Pick(5)]);
    if (dice.Pick(2))
        s.Box(-half * 0.55f, top, half * 1.1f, top * 0.12f).Round(0x3a4258, 0x8a94ac);
    if (dice.Pick(3) == 0)
        s.Box(-0.4f, top, 0.8f, top * 0.3f).Fill(0xd8dce8, 0.3f);
    for (float y = 3; y < top - 3; y += 3.6f)
        for (float x = -half + 1.4f; x < half - 1.2f; x += 2.5f)
            s.Box(x, y, 1.6f, 2.1f)
                .Glass(dice.Pick(5) ? 0xffc878 : 0xa8d4ff, dice.Roll() < 0.45f ? dice.Roll(0.3f, 0.8f) : 0.03f);
}

struct Kind
{
    float left, right, top, below;
    void (*draw)(Sketch&, Dice&);
};

const std::map<std::string, Kind>& Kinds()
{
    static const std::map<std::string, Kind> kinds = {
        {"cottage", {-5, 5, 7.4f, 0, Cottage}},
        {"chalet", {-6.2f, 6.2f, 9.4f, 0, Chalet}},
        {"townhouse", {-4, 4, 17, 0, Townhouse}},
        {"church", {-4.4f, 8.8f, 20.4f, 0, Church}},
        {"castle", {-19.5f, 20, 52, 0, Castle}},
        {"pagoda", {-9, 9, 31, 0, Pagoda}},
        {"temple", {-12, 12, 12.4f, 0, Temple}},
        {"torii", {-6.8f, 6.8f, 10.3f, 0.2f, Torii}},
        {"lighthouse", {-3.2f, 10, 28, 0, Lighthouse}},
        {"windmill", {-4.6f, 4.6f, 15, 0, WindmillBody}},
        {"sails", {-10, 10, 10, 10, Sails}},
        {"hut", {-5, 5, 8.4f, 0.5f, StiltHut}},
        {"whitehouse", {-5, 5, 11, 0, GreekHouse}},
        {"bridge", {-16.2f, 16.2f, 7.8f, 0.4f, ArchBridge}},
        {"viaduct", {-80, 80, 29, 8, Viaduct}},
        {"train", {-33, 32, 7, 0.2f, Train}},
        {"pier", {-11.6f, 11.6f, 1.6f, 0.7f, Pier}},
        {"balloon", {-8.3f, 8.3f, 24.8f, 0.1f, Balloon}},
        {"skylantern", {-0.7f, 0.7f, 1.6f, 0.1f, SkyLantern}},
        {"waterlantern", {-0.7f, 0.7f, 0.9f, 0.1f, WaterLantern}},
        {"rowboat", {-2.8f, 3, 1.2f, 0.3f, Rowboat}},
        {"sailboat", {-3.8f, 4.6f, 11.4f, 0.4f, Sailboat}},
        {"junk", {-7.2f, 7.2f, 14, 0.5f, Junk}},
        {"gondola", {-5.8f, 5.8f, 2.9f, 0.5f, Gondola}},
        {"whale", {-11.2f, 7.8f, 4.8f, 4.6f, Whale}},
        {"dolphin", {-1.9f, 1.6f, 0.9f, 0.5f, Dolphin}},
        {"swan", {-0.9f, 0.8f, 1.2f, 0.1f, Swan}},
        {"deer", {-0.9f, 1.3f, 2.6f, 0, Deer}},
        {"sheep", {-0.7f, 0.8f, 1, 0, Sheep}},
        {"camel", {-1.3f, 2.3f, 2.9f, 0, Camel}},
        {"penguin", {-0.3f, 0.35f, 1.1f, 0.1f, Penguin}},
        {"stonelantern", {-0.8f, 0.8f, 2.5f, 0, StoneLantern}},
        {"lamp", {-0.5f, 0.5f, 4.5f, 0, LampPost}},
        {"tent", {-2.8f, 2.8f, 4, 0, Tent}},
        {"pyramid", {-61, 61, 75, 0, Pyramid}},
        {"wheel", {-22, 22, 22, 22, Wheel}},
        {"wheelstand", {-12, 12, 24, 0, WheelStand}},
        {"stall", {-2.3f, 2.3f, 3.5f, 0, Stall}},
        {"snowman", {-0.7f, 0.7f, 2.7f, 0.1f, Snowman}},
        {"jellyfish", {-1.2f, 1.2f, 1.2f, 3, Jellyfish}},
        {"turtle", {-1.3f, 1.4f, 0.9f, 1.2f, Turtle}},
        {"fish", {-0.7f, 0.6f, 0.4f, 0.4f, Fish}},
        {"coral", {-2, 2, 3.2f, 0, Coral}},
        {"kelp", {-1.8f, 1.8f, 7.2f, 0, Kelp}},
        {"ship", {-16, 24, 35, 1, Ship}},
        {"skyscraper", {-13, 13, 175, 0, SkyscraperLit}},
    };
    return kinds;
}
}

bool IsThing(const std::string& name)
{
    return Kinds().contains(name);
}

std::optional<Sprite> PaintThing(const std::string& name, const Light& light, std::uint32_t seed, float scale)
{
    const auto kind = Kinds().find(name);
    if (kind == Kinds().end())
        return std::nullopt;
    const Kind& box = kind->second;
    Sketch sketch(light, box.left, box.right, box.top, box.below, scale);
    Dice dice(seed);
    box.draw(sketch, dice);
    return sketch.Finish();
}
