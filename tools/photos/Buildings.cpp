/*
 * Paints houses, towers and mills from flat shapes, back to front, so what is painted later covers
 * what came before. Each painter works around its own origin, with y growing upwards from the
 * ground, or around the hub for the sails. Window and Tower are shared pieces that the painters
 * place. Buildings ties names to painters and to the bounds of their pictures, so a painter that
 * grows may need new bounds in that table.
 */
#include "tools/photos/ThingKind.h"

namespace {
// Here x is the middle and y the lower edge of the glass. The frame goes on first and sticks out
// by 0.12 of the width and height on every side; the bars come after the glass so that they stay
// visible.
void Window(Sketch& s, float x, float y, float width, float height, bool isLit = true)
{
    s.Box(x - width * 0.62f, y - height * 0.12f, width * 1.24f, height * 1.24f).Fill(0xf2ead8);
    // An unlit window keeps a trace of glow instead of none.
    s.Box(x - width * 0.5f, y, width, height).Glass(LampLight, isLit ? 1 : 0.03f);
    s.Box(x - width * 0.05f, y, width * 0.1f, height).Fill(0xf2ead8);
    s.Box(x - width * 0.5f, y + height * 0.48f, width, height * 0.08f).Fill(0xf2ead8);
}

void Cottage(Sketch& s, Dice& dice)
{
    const std::uint32_t walls[] = {0xf6ead2, 0xf0d8b0, 0xe8c8b8, 0xd8e0d8, 0xf8f4ea};
    const std::uint32_t roofs[] = {0xb8503a, 0x9a4638, 0x6a5a58, 0xc8683c};
    // The number given to Pick must match the length of the list. The roof is drawn from the dice
    // before the wall, and swapping them would change which house a seed gives.
    const std::uint32_t roof = roofs[dice.Pick(4)];
    s.Box(-4, 0, 8, 3.4f).Round(0xb8a890, walls[dice.Pick(5)]);
    // Goes on before the roof, which hides it up to 6.6 and leaves the upper half unit standing
    // out.
    s.Box(2.2f, 4.2f, 0.9f, 2.9f).Round(0x7a5a50, 0xa87868);
    // The mask can clear bits but not set them, so no channel gets brighter: 0xb8503a becomes
    // 0xb01030.
    s.Shape({{-4.8f, 3.1f}, {4.8f, 3.1f}, {3.1f, 6.6f}, {-3.1f, 6.6f}}).Rise(roof & 0xb0b0b0, roof);
    // The rows follow the slope of the roof, which comes in 1.7 over a height of 3.5, about 0.48
    // per unit. Their width shrinks by twice that, once for each side.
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
    // Up to 5.1 the boards have full width; above that they follow the gable, 4.4 in over 3.3 up,
    // or 1.33 per unit. At y 6.2 a board starts at -2.94 and is 5.87 wide.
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
    // A bent band rather than a filled roof: 0.9 thick at the ridge and thin at the eaves. It
    // comes last to cover the edges of the gable.
    s.Shape({{-6, 4.0f}, {-5.7f, 3.9f}, {0, 8.2f}, {5.7f, 3.9f}, {6, 4.0f}, {0, 9.1f}}).Rise(0x6a5048, 0x9a8070);
}

void Townhouse(Sketch& s, Dice& dice)
{
    const std::uint32_t walls[] = {0xe8705a, 0xf0b450, 0x6aa8b8, 0xf2dcc0, 0x9ac08a,
                                   0xd88aa0, 0xc85a48, 0xf6efe0, 0x7a90c0};
    const std::uint32_t wall = walls[dice.Pick(9)];
    const int floors = 3 + dice.Pick(2);
    // Three or four floors make top 9.6 or 12.6. With the tallest gable that is 15.8, inside the
    // 17 in the table.
    const float half = dice.Roll(2.6f, 3.4f), top = floors * 3.0f + 0.6f;
    // The bits set here keep the dark end of the wall from falling below 0x30, 0x28 and 0x38 in
    // its channels.
    s.Box(-half, 0, half * 2, top).Round(Dim(wall) | 0x302838, wall);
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
    // The middle of the ground floor gets no window, since the door is painted there.
    for (int floor = 0; floor < floors; ++floor)
        for (int i = -1; i <= 1; ++i)
            if (floor > 0 || i != 0)
                Window(s, i * half * 0.6f, floor * 3.0f + 1.0f, half * 0.28f, 1.5f, dice.Roll() < 0.72f);
    s.Box(-0.6f, 0, 1.2f, 2.3f).Fill(0x4a3028);
    // Painted last, as it hides the seam where the roof meets the wall.
    s.Box(-half - 0.1f, top - 0.2f, half * 2 + 0.2f, 0.3f).Fill(0xf2ead8);
}

void GreekHouse(Sketch& s, Dice& dice)
{
    const float width = dice.Roll(2.8f, 4.2f), top = dice.Roll(3.4f, 5.4f);
    s.Box(-width, 0, width * 2, top).Round(0xb4c0dc, 0xffffff);
    // One house in three gets a dome; half of the others get a smaller block on the roof, so each
    // of the three outlines is about equally likely.
    if (dice.Pick(3) == 0) {
        s.Move(-width * 0.7f, top)
            .Curve(-width * 0.7f, top + width * 0.95f, width * 0.7f, top + width * 0.95f, width * 0.7f, top)
            .Close()
            .Round(0x1c4a98, 0x4a90e0);
        // The dome's curve peaks at three quarters of its control height, 0.71 of the width.
        // Starting at 0.7 sets this post into the dome without a gap.
        s.Box(-0.08f, top + width * 0.7f, 0.16f, 1.3f).Fill(0xffffff);
        s.Box(-0.4f, top + width * 0.7f + 0.7f, 0.8f, 0.16f).Fill(0xffffff);
    } else if (dice.Pick(2)) {
        s.Box(-width * 0.2f, top, width * 1.1f, 2.2f).Round(0xb4c0dc, 0xfcfaf4);
    }
    s.Doorway(0, 0, 0.6f, 1.7f, 2.5f).Fill(0x2a6ab8);
    for (const float x : {-0.62f, 0.62f})
        s.Box(x * width - 0.4f, 1.5f, 0.8f, 1.1f).Fill(dice.Pick(3) ? 0xffc46a : 0x2a6ab8, 0.9f);
    // The blossoms keep to the right half and may reach a little past the wall's edge.
    if (dice.Pick(2))
        for (int i = 0; i < 22; ++i)
            s.Oval(width * dice.Roll(0.5f, 1.05f), top * dice.Roll(0.1f, 0.95f), 0.28f, 0.24f)
                .Fill(dice.Pick(3) ? 0xe8408a : 0x4a8a3a);
}

void StiltHut(Sketch& s, Dice&)
{
    // The posts go 0.4 below the ground line, which is why the table gives this hut 0.5 below. The
    // floor painted next covers their upper ends.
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

void Church(Sketch& s, Dice&)
{
    s.Box(-1, 0, 9, 5).Round(0xc8bca8, 0xf4ecdc);
    s.Shape({{-1.2f, 4.8f}, {8.5f, 4.8f}, {7.4f, 8}, {-1, 8}}).Rise(0x6a3a34, 0xa85a48);
    // Comes after the nave, whose left end it overlaps by 0.8.
    s.Box(-3.8f, 0, 3.6f, 10.5f).Round(0xb8ac98, 0xf8f0e0);
    s.Shape({{-4.2f, 10.4f}, {0.2f, 10.4f}, {-2, 18.5f}}).Round(0x5a3a40, 0xa85a4c);
    // Starts 0.3 below the tip of the spire so that the two join.
    s.Box(-2.1f, 18.2f, 0.2f, 1.8f).Fill(0xe0b850);
    s.Box(-2.6f, 19.1f, 1.2f, 0.2f).Fill(0xe0b850);
    for (int i = 0; i < 3; ++i)
        Window(s, 1.4f + i * 2.5f, 1.5f, 0.9f, 2.1f);
    Window(s, -2, 7.5f, 0.9f, 1.7f);
    s.Oval(-2, 5.6f, 0.75f, 0.75f).Fill(0xf8f4e0, 0.7f);
    s.Box(-2.6f, 0, 1.2f, 2.6f).Fill(0x5a3828);
}

// Here top is the height of the wall and roof the height of the cap above it; zero or less leaves
// the cap out. The cap's base lies just under the upper edge of the wider head, so no gap shows.
void Tower(Sketch& s, float x, float half, float top, float roof, std::uint32_t dark, std::uint32_t bright,
           std::uint32_t cap)
{
    s.Box(x - half, 0, half * 2, top).Round(dark, bright);
    s.Box(x - half * 1.18f, top - half * 0.6f, half * 2.36f, half * 0.8f).Round(dark, bright);
    if (roof > 0)
        s.Shape({{x - half * 1.35f, top + half * 0.15f}, {x + half * 1.35f, top + half * 0.15f}, {x, top + roof}})
            .Round(Dim(cap), cap);
    // Windows start at 35 percent of the height and stop half a width below the top. With half 3
    // and top 33 they sit at 11.55, 18.15 and 24.75.
    for (float y = top * 0.35f; y < top - half; y += std::max(4.0f, half * 2.2f))
        s.Box(x - half * 0.16f, y, half * 0.32f, half * 0.8f).Glass(LampLight);
}

void Castle(Sketch& s, Dice&)
{
    const std::uint32_t dark = 0x9a94a8, bright = 0xf4ecdf, cap = 0x4a6ab0;
    // These two stand behind the wall, which hides their lower 16 units. The towers after the wall
    // stand in front of it.
    Tower(s, -9, 2.4f, 27, 12, dark, bright, cap);
    Tower(s, 6, 3, 33, 15, dark, bright, cap);
    s.Box(-12, 0, 26, 16).Round(dark, bright);
    for (int i = 0; i < 13; ++i)
        s.Box(-12 + i * 2.0f, 16, 1.2f, 1.3f).Fill(0xd8d0c8);
    Tower(s, -2, 4.2f, 24, 16, dark, bright, cap);
    Tower(s, -15, 3, 18, 11, dark, bright, cap);
    Tower(s, 15, 3.2f, 20, 12, dark, bright, cap);
    Tower(s, 10, 1.7f, 24, 9, dark, bright, cap);
    s.Doorway(-2, 0, 2.6f, 4.5f, 8).Fill(0x4a3428, 0.25f);
    // The test drops the windows at -3.2 and 0.2, where the middle tower stands.
    for (float x = -10; x < 13; x += 3.4f)
        if (std::fabs(x + 2) > 4)
            Window(s, x, 8.5f, 1, 2.2f);
    // Each flag starts at the tip of a cap, top plus roof: 24 + 16 makes 40 for the tower at -2.
    // Move them along when a tower changes.
    for (const auto& [x, y] : {std::pair{-2.0f, 40.0f}, {6.0f, 48.0f}, {-15.0f, 29.0f}, {15.0f, 32.0f}})
        s.Shape({{x, y}, {x, y + 2.2f}, {x + 3.4f, y + 1.6f}, {x, y + 1}}).Fill(0xff7a59);
}

void Lighthouse(Sketch& s, Dice&)
{
    // The bands are plain boxes as wide as the base, and this outline trims them to the taper. It
    // must be lifted by Free before the gallery and the house are painted, as they reach outside
    // it.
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

// Paints the mill without its sails, which are a thing of their own in the table.
void Windmill(Sketch& s, Dice&)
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

void WindmillSails(Sketch& s, Dice&)
{
    // The four sails are one shape at quarter turns around 0,0.
    s.SetEvenlyLit();
    for (int i = 0; i < 4; ++i) {
        const float turn = i * 1.5708f, c = std::cos(turn), d = std::sin(turn);
        // Turns a point given along and across the sail into the picture. For the second sail 9.4,
        // 1.9 lands at about -1.9, 9.4.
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
        // The spar covers the inner ends of the slats, and the hub then covers where the spars
        // meet.
        s.Move(0, 0).Line(x, y).Stroke(0.24f, 0x6a4a38);
    }
    s.Oval(0, 0, 0.5f, 0.5f).Fill(0x5a3a2c);
}

}

const ThingKinds& Buildings()
{
    // Built once, on the first call. The numbers are left, right, top and how far the picture goes
    // below the origin; the sails need 10 there because they reach 9.6 in each direction.
    static const ThingKinds kinds = {
        {"cottage", {-5, 5, 7.4f, 0, Cottage}},       {"chalet", {-6.2f, 6.2f, 9.4f, 0, Chalet}},
        {"townhouse", {-4, 4, 17, 0, Townhouse}},     {"whitehouse", {-5, 5, 11, 0, GreekHouse}},
        {"hut", {-5, 5, 8.4f, 0.5f, StiltHut}},       {"church", {-4.4f, 8.8f, 20.4f, 0, Church}},
        {"castle", {-19.5f, 20, 52, 0, Castle}},      {"lighthouse", {-3.2f, 10, 28, 0, Lighthouse}},
        {"windmill", {-4.6f, 4.6f, 15, 0, Windmill}}, {"sails", {-10, 10, 10, 10, WindmillSails}},
    };
    return kinds;
}
