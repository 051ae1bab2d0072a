/*
 * Draws things that fly or sail, each by its own function, in units with y upwards and x = 0 near
 * the middle. Shapes cover those drawn before them, so the order of the calls decides what is in
 * front. The dice choose among fixed sets of colours. Crafts hands out the table that ties each
 * name to its bounds and its function.
 */
#include "tools/photos/ThingKind.h"

namespace {
void Balloon(Sketch& s, Dice& dice)
{
    const std::uint32_t sets[][3] = {{0xff7a59, 0xfff0d8, 0xffc53d}, {0x35b6c8, 0xffffff, 0x2a7ab8},
                                     {0xe8407a, 0xffd0dc, 0xb79ced}, {0x5cc46b, 0xfff6c8, 0xffc53d},
                                     {0x8a5ac8, 0xffc53d, 0xff7a59}, {0xe83c34, 0xffffff, 0x2a5ab0}};
    // The number given to Pick has to match the rows of the table above it, here and in the
    // functions below.
    const auto& colours = sets[dice.Pick(6)];
    const auto hull = [&] {
        s.Move(-1.2f, 5).Curve(-3.4f, 8, -8, 10.5f, -8, 16).Curve(-8, 21, -4.4f, 24.4f, 0, 24.4f);
        s.Curve(4.4f, 24.4f, 8, 21, 8, 16).Curve(8, 10.5f, 3.4f, 8, 1.2f, 5).Close();
    };
    // Leaves the outline as the current path, which Within then takes as the limit for all fills
    // up to Free.
    hull();
    s.Within();
    s.Box(-9, 4, 18, 21).Fill(colours[0], 0.35f);
    // Goes from the widest panel to the narrowest, so each one covers the middle of the last and
    // leaves a stripe at both sides.
    for (int i = 4; i >= 0; --i) {
        // The sine sets the seams as they look on a round body: the halves are about 1.3, 3.7,
        // 5.8, 7.3 and 8.1, so the stripes get narrower towards the rim.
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
    // Faint ovals shrink around one centre, so they add up to a highlight that is brightest in the
    // middle.
    for (int i = 0; i < 8; ++i)
        s.Oval(3.2f, 18.6f, 3.8f - i * 0.42f, 4.4f - i * 0.5f).Fill(0xffffff, 0.05f, 0.05f);
    // Ropes, basket and flame lie mostly below the hull and would be cut off if the limit still
    // held.
    s.Free();
    for (const float x : {-1.0f, 1.0f})
        s.Move(x * 1.1f, 5).Line(x * 0.95f, 1.9f).Stroke(0.09f, 0x4a3a34);
    s.Box(-1.1f, 0, 2.2f, 1.9f).Round(0x6a4428, 0xc08a50);
    s.Box(-1.2f, 1.7f, 2.4f, 0.3f).Fill(0x5a3820);
    s.Oval(0, 4.4f, 0.3f, 0.7f).Fill(0xffd060, 3);
}

// A tail with bows swings below the sail.
void Kite(Sketch& s, Dice& dice)
{
    const std::uint32_t sets[][3] = {{0xff5a4a, 0xffc53d, 0xfff4d8},
                                     {0x35b6c8, 0xffffff, 0xff8a5a},
                                     {0x8a5ac8, 0xff9ad0, 0xffe06a},
                                     {0x5cc46b, 0xfff080, 0xffffff},
                                     {0xff8a2c, 0x2a7ac8, 0xfff4d8}};
    const auto& colours = sets[dice.Pick(5)];
    // The tail falls evenly from y = 4, the lower tip of the sail, to -1.6. The root is 0 at the
    // start, which ties the tail to the tip and lets it swing wider further down.
    const auto tail = [](float t) { return std::pair(0.6f * std::sin(t * 7) * std::sqrt(t), 4 - 5.6f * t); };
    for (float t = 0; t < 1; t += 0.05f) {
        const auto [x, y] = tail(t);
        const auto [nextX, nextY] = tail(t + 0.05f);
        s.Move(x, y).Line(nextX, nextY).Stroke(0.08f, colours[0]);
    }
    // Bows sit at 0.16 to 0.88 of the tail, each of two triangles that meet on it. The lean
    // changes sign from one to the next.
    for (int i = 0; i < 5; ++i) {
        const auto [x, y] = tail(0.16f + i * 0.18f);
        const float lean = 0.16f * (i % 2 ? 1 : -1);
        for (const float side : {-0.46f, 0.46f})
            s.Shape({{x, y}, {x + side, y + 0.2f + lean}, {x + side, y - 0.2f + lean}})
                .Fill(colours[(i + 1) % 3], 0.2f);
    }
    // Four cloths between two sticks. The wind bends them, so their rims are hollow.
    const auto cloth = [&](float side, float end, std::uint32_t colour) {
        // One quarter of the sail, from the crossing at 6.6 out to the side and then to an upright
        // end. The ends of -2.6 and 1.6 give y = 4 and 8.2, where the upright stick below has its
        // tips, so change them together.
        s.Move(0, 6.6f)
            .Line(side * 1.95f, 6.6f)
            .Curve(side, 6.6f + end * 0.42f, side * 0.4f, 6.6f + end * 0.74f, 0, 6.6f + end);
        s.Close().Fill(colour, 0.2f);
    };
    for (const float side : {-1.0f, 1.0f}) {
        // The comparison serves as an index of 0 or 1. Lower right and upper left take colour 0,
        // the other two colour 1, so opposite quarters match.
        cloth(side, -2.6f, colours[side < 0]);
        cloth(side, 1.6f, colours[side > 0]);
    }
    s.Oval(0, 6.6f, 0.62f, 0.62f).Fill(colours[2], 0.2f);
    // A faint dark layer over the left half puts that side in shade; the sticks come after it and
    // stay clear.
    s.Shape({{0, 4}, {-1.95f, 6.6f}, {0, 8.2f}}).Fill(0x3a1a40, 0, 0.14f);
    s.Move(0, 4).Line(0, 8.2f).Stroke(0.045f, 0x7a5a48);
    s.Move(-1.95f, 6.6f).Line(1.95f, 6.6f).Stroke(0.045f, 0x7a5a48);
}

void Airship(Sketch& s, Dice& dice)
{
    const std::uint32_t hulls[][2] = {
        {0x9a4a3c, 0xffb070}, {0x3a6a8a, 0xb0e0f0}, {0x8a7a60, 0xfff0cc}, {0x7a3a6a, 0xffb0d0}};
    const auto& hull = hulls[dice.Pick(4)];
    // The sign of way mirrors one fin into two. They come before the hull, which hides their
    // roots.
    for (const float way : {-1.0f, 1.0f})
        s.Shape({{-14, 10}, {-22, 10 + way * 7}, {-24, 10 + way * 7}, {-22, 10}}).Fill(hull[0]);
    s.Move(-22, 10).Curve(-16, 17, 10, 18, 20, 10).Curve(10, 2, -16, 3, -22, 10).Close().Rise(hull[0], hull[1], 0.15f);
    // A curve with both inner points at one height gets three quarters of the way there in the
    // middle. The extra 0.3 makes that 0.975, so each seam passes close to its y: 5.8 gives about
    // 5.9.
    for (const float y : {5.8f, 8.4f, 11.6f, 14.2f})
        s.Move(-21, 10).Curve(-12, y + (y - 10) * 0.3f, 10, y + (y - 10) * 0.3f, 19.4f, 10).Stroke(0.12f, hull[0]);
    s.Move(-7, 4).Line(8, 4).Line(6.4f, 1).Line(-5.6f, 1).Close().Rise(0x5a3424, 0xc08850);
    for (int i = 0; i < 6; ++i)
        s.Box(-4.8f + i * 1.9f, 2, 1.1f, 1.1f).Glass(LampLight, 1.5f);
    s.Oval(-8.4f, 2.8f, 0.3f, 1.7f).Fill(0xe8dcc8);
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
    // The two sails end at -0.2 and 0.3, which leaves the mast visible between them. Each picks
    // its own colour, so they may differ.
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
    // Here top is both the length of the mast and the height of the sail's upper edge. As the mast
    // starts at 1.2, it stands 1.2 above the sail.
    for (const auto& [x, top, half] : {std::tuple{-2.0f, 12.5f, 3.4f}, {3.4f, 9.4f, 2.5f}}) {
        s.Box(x - 0.12f, 1.2f, 0.24f, top).Fill(0x5a3828);
        s.Move(x - half, 2.4f)
            .Line(x + half * 0.75f, 2.7f)
            .Curve(x + half * 1.25f, top * 0.6f, x + half * 0.9f, top * 0.8f, x + half * 0.4f, top);
        s.Line(x - half * 0.7f, top * 0.92f)
            .Curve(x - half * 1.2f, top * 0.6f, x - half * 1.2f, top * 0.4f, x - half, 2.4f)
            .Close()
            .Round(0x8a2c20, 0xe8783c);
        // The right ends climb by 0.125 of top and the left ones by 0.115, so the battens fan out
        // upwards.
        for (int i = 1; i < 7; ++i)
            s.Move(x - half * 1.08f, 2.4f + i * top * 0.115f)
                .Line(x + half * 0.98f, 2.8f + i * top * 0.125f)
                .Stroke(0.11f, 0x5a2018);
    }
    s.Oval(-5.6f, 4.2f, 0.35f, 0.45f).Fill(0xff9a4a, 1.6f);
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
            // Sails start every 0.31 of top - 5 but are only 0.28 high, which leaves a gap between
            // them. With top at 29 they start at 5.4, 12.84 and 20.28, and the last ends at 27.
            const float low = 5.4f + i * (top - 5) * 0.31f, high = low + (top - 5) * 0.28f, half = 5.2f - i * 1.15f;
            s.Move(x - half, low)
                .Curve(x - half * 0.4f, low + 1.1f, x + half * 0.4f, low + 1.1f, x + half, low)
                .Curve(x + half * 1.16f, low * 0.5f + high * 0.5f, x + half * 0.95f, high, x + half * 0.85f, high);
            s.Line(x - half * 0.85f, high)
                .Curve(x - half * 0.7f, high * 0.5f + low * 0.5f, x - half * 0.8f, low + 1, x - half, low)
                .Close()
                .Round(0xa8a4b4, 0xfff6e2);
        }
        // The mast starts at 3 and is top long, so the flag begins right at its end.
        s.Shape({{x, top + 3}, {x, top + 4.6f}, {x - 3.2f, top + 3.8f}}).Fill(0xff5a44);
    }
    for (int i = 0; i < 6; ++i)
        s.Box(-7 + i * 2.8f, 1.3f, 0.9f, 0.8f).Fill(0xffc46a, 1);
}
}

const ThingKinds& Crafts()
{
    // The numbers before each function enclose what it draws: left, right, top and the room below
    // 0. The ship's flag ends at 29 + 4.6 = 33.6, under its 35. A shape that grows needs its
    // bounds changed too.
    static const ThingKinds kinds = {
        {"balloon", {-8.3f, 8.3f, 24.8f, 0.1f, Balloon}}, {"kite", {-2.4f, 2.4f, 8.4f, 2, Kite}},
        {"airship", {-24.2f, 20.4f, 17.6f, 0, Airship}},  {"sailboat", {-3.8f, 4.6f, 11.4f, 0.4f, Sailboat}},
        {"junk", {-7.2f, 7.2f, 14, 0.5f, Junk}},          {"ship", {-16, 24, 35, 1, Ship}},
    };
    return kinds;
}
