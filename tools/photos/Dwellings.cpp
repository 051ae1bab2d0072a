/*
 * Paints four kinds of home as layered shapes: a painter takes the sketch and the dice and works
 * from back to front, so that later shapes cover earlier ones. The ground is at 0, and x = 0 lies
 * near the middle. Where a pattern is laid wider than its surface, an outline ending in Within
 * confines it until Free, so the two calls have to stay paired. The dice vary colours and
 * positions, and the table at the end ties a name to a home's extent and painter.
 */
#include "tools/photos/Details.h"

namespace {
// A round tent of felt. Its door looks to any side but away from us.
void Yurt(Sketch& s, Dice& dice)
{
    constexpr float wall = 3.6f, roof = 3.9f, eaves = 1.9f, crown = 0.75f, top = 3.9f;
    const std::uint32_t bands[] = {0xd8503c, 0x2a80b8, 0x3a9a6a, 0xe0a030};
    const std::uint32_t band = bands[dice.Pick(4)];
    // The widest part of the door reaches 0.29 to either side, so its far edge comes to 1.25 +
    // 0.29 = 1.54 at most, just short of the quarter turn (1.571) where the wall bends out of
    // sight.
    const float door = dice.Roll(-1.25f, 1.25f);
    // What runs round it is seen a little from above: it is lowest in the middle, where it is nearest to us.
    constexpr float flat = 0.08f;
    // A turn of 0 gives x = 0, and towards a quarter turn equal steps crowd together. That narrows
    // a panel by itself: the door's frame is 2.06 wide at turn 0 but 0.65 at 1.25.
    const auto at = [](float turn, float radius, float up) {
        return std::pair(radius * std::sin(turn), up + radius * flat * (1 - std::cos(turn)));
    };
    // The pen must already stand at the starting end, as this only adds the curve. The control
    // points lie a third of the sag below up, which makes the middle pass exactly through up: for
    // the foot of the wall the ends are at 0.288, the controls at -0.096 and the middle at 0, just
    // as at() has it for turn 0. The fabs lets the curve run from right to left too, as the roof's
    // outline needs.
    const auto round = [&s](float from, float to, float up) -> Sketch& {
        const float low = up - std::fabs(to) * flat / 3;
        return s.Curve(from, low, to, low, to, up + std::fabs(to) * flat);
    };
    const auto belt = [&](float radius, float up, float wide, std::uint32_t colour) {
        s.Move(-radius, up + radius * flat);
        round(-radius, radius, up).Stroke(wide, colour);
    };
    const auto panel = [&](float half, float low, float high, std::uint32_t colour, float glow) {
        s.Shape({at(door - half, wall, low), at(door + half, wall, low), at(door + half, wall, high),
                 at(door - half, wall, high)})
            .Fill(colour, glow);
    };
    s.Move(-wall, 2.4f).Line(-wall, wall * flat);
    round(-wall, wall, 0).Line(wall, 2.4f).Close().Within();
    s.Box(-wall, 0, wall * 2, 2.4f).Round(0x988e88, 0xfff8ea);
    for (const float up : {0.5f, 1.05f})
        belt(wall, up, 0.06f, 0xb8a488);
    panel(0.29f, 0, 1.8f, 0x8a3a20, 0);
    panel(0.22f, 0.12f, 1.66f, 0xf0a050, 0.9f);
    panel(0.012f, 0.12f, 1.66f, 0x8a3a20, 0);
    s.Free();

    s.Move(-roof, eaves + roof * flat).Curve(-2.6f, 3.2f, -1.6f, 3.7f, -crown, top).Line(crown, top);
    s.Curve(1.6f, 3.7f, 2.6f, 3.2f, roof, eaves + roof * flat);
    round(roof, -roof, eaves).Close().Within();
    s.Box(-roof, eaves, roof * 2, top).Round(0xa49a92, 0xfffaf0);
    // Nine ribs from -1.4 to 1.4. The limit of 1.5 leaves room for rounding in the sum, so that
    // the last rib is not lost.
    for (float turn = -1.4f; turn < 1.5f; turn += 0.35f) {
        const auto [highX, highY] = at(turn, crown, top - 0.08f);
        const auto [lowX, lowY] = at(turn, roof, eaves);
        s.Move(highX, highY).Line(lowX, lowY).Stroke(0.045f, 0xc0b098);
    }
    // The hem with its ornaments.
    belt(roof, eaves + 0.18f, 0.36f, band);
    for (float turn = -1.4f; turn < 1.5f; turn += 0.2f)
        s.Shape({at(turn - 0.06f, roof, eaves + 0.18f), at(turn, roof, eaves + 0.3f),
                 at(turn + 0.06f, roof, eaves + 0.18f), at(turn, roof, eaves + 0.06f)})
            .Fill(0xfff4e0);
    s.Free();
    s.Oval(0, top, crown, 0.17f).Fill(band);
    s.Oval(0, top + 0.03f, crown * 0.78f, 0.1f).Fill(0x5a3424, 0.8f);
    s.Box(0.16f, top, 0.2f, 0.8f).Round(0x3a3634, 0x9a9690);
}

void Igloo(Sketch& s, Dice&)
{
    // The outline is needed twice, once to be painted and once to confine the joints.
    const auto dome = [&]() -> Sketch& { return s.Move(-3.2f, 0).Curve(-3.2f, 4.2f, 3.2f, 4.2f, 3.2f, 0).Close(); };
    dome().Round(0x8aaad0, 0xffffff);
    dome().Within();
    for (int row = 1; row < 4; ++row) {
        // The half length follows an ellipse 3.3 high: about 3 in row 1 and 1.97 in row 3. A
        // fourth row would lie at 3.4 and take the root of a negative number.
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
    constexpr LeafColours leaves = {0x2a5c30, 0x3f7c38, 0x5c9c40, 0x86bc50};
    // Drawn before the trunk, which then hides the fork at 11.
    for (const float side : {-1.0f, 1.0f})
        s.Move(0, 11).Curve(side, 13, side * 3, 13.6f, side * 4.8f, 17).Stroke(0.6f, 0x5a3c28);
    s.Move(-1.7f, 0)
        .Curve(-0.8f, 2.4f, -1, 8, -0.7f, 17)
        .Line(0.8f, 17)
        .Curve(1, 8, 0.9f, 2.4f, 2, 0)
        .Close()
        .Round(0x4a3020, 0xa87448);
    for (int i = 0; i < 17; ++i) {
        const float x = -0.8f + i * 0.1f, low = dice.Roll(0, 3);
        // The strands spread at the foot to follow the flare of the trunk: the factor is 1.9 for a
        // strand that starts at 0 and falls to 1 for one that starts at 3.
        s.Move(x * (1.9f - 0.3f * low), low)
            .Curve(x * 0.95f, low + 2, x, 6, x, 8)
            .Stroke(0.07f, i % 2 ? 0x5a3a26 : 0xb8865a);
    }
    LeafHeap(s, dice, leaves, 0, 17.6f, 7.8f, 4.8f, 0.32f);
    // Props carry the floor.
    for (const float side : {-1.0f, 1.0f})
        s.Move(side * 0.8f, 4.4f).Line(side * 3.9f, 7).Stroke(0.26f, 0x6a4630);
    s.Box(-4.6f, 7, 9.2f, 0.45f).Rise(0x6a4428, 0xb07c48);
    s.Box(-3, 7.4f, 6, 3).Round(0x7a4c2c, 0xd8a468);
    for (float x = -2.6f; x < 3; x += 0.4f)
        s.Move(x, 7.4f).Line(x, 10.4f).Stroke(0.04f, 0x7a4c2c);
    // Shingles in rows.
    s.Shape({{-4, 10.1f}, {4, 10.1f}, {0, 13.5f}}).Within();
    for (int row = 0; row < 9; ++row)
        for (int i = -11; i < 11; ++i) {
            // Rows run from the ridge down, odd ones shifted by half a tile. A row starts at -4.4
            // or -4.2 and ends beyond 4, so it overshoots the eaves on both sides and the triangle
            // trims it.
            const float x = i * 0.4f + 0.2f * (row % 2), y = 13.3f - row * 0.4f;
            s.Box(x, y - 0.3f, 0.38f, 0.52f).Fill(dice.Pick(3) ? 0xc85a38 : 0xa8442e);
            s.Box(x, y - 0.3f, 0.38f, 0.07f).Fill(0x6a2a20);
        }
    s.Free();
    s.Shape({{-4, 10.1f}, {0, 13.5f}, {0, 10.1f}}).Fill(0x3a1420, 0, 0.25f);
    for (const float x : {-1.75f, 1.75f}) {
        s.Box(x - 0.68f, 8.4f, 1.36f, 1.3f).Fill(0xf0dcb8);
        s.Box(x - 0.55f, 8.5f, 1.1f, 1.1f).Glass(LampLight, 1.1f);
        s.Box(x - 0.05f, 8.5f, 0.1f, 1.1f).Fill(0xf0dcb8);
        s.Box(x - 0.55f, 9, 1.1f, 0.1f).Fill(0xf0dcb8);
    }
    s.Doorway(0, 7.4f, 0.6f, 9, 9.9f).Fill(0x5a3420);
    s.Doorway(0, 7.4f, 0.45f, 8.9f, 9.6f).Rise(0xc87a3c, 0xffc878, 0.5f);
    for (float x = -4.5f; x < 4.6f; x += 0.6f)
        s.Box(x - 0.04f, 7.4f, 0.08f, 1).Fill(0xb88450);
    s.Box(-4.6f, 8.35f, 9.2f, 0.13f).Fill(0xd09c64);
    // The top rung lies at 0.4 + 11 * 0.56 = 6.56, below the floor at 7.
    for (int i = 0; i < 12; ++i)
        s.Box(2.7f, 0.4f + i * 0.56f, 1, 0.1f).Fill(0xc89860);
    for (const float x : {2.7f, 3.7f})
        s.Move(x, 0).Line(x, 7).Stroke(0.1f, 0xb88450);
    // Lanterns on a cord between the ends of the floor.
    const auto cord = [](float x) { return 5.9f + 0.052f * x * x; };
    for (float x = -4.5f; x < 4.4f; x += 0.5f)
        s.Move(x, cord(x)).Line(x + 0.5f, cord(x + 0.5f)).Stroke(0.05f, 0x3a2a24);
    for (int i = 0; i < 7; ++i) {
        const float x = -3.9f + i * 1.3f;
        s.Soft(x, cord(x) - 0.3f, 0.8f, 0.8f, 0xffa040, 0.2f, 0.5f);
        s.Oval(x, cord(x) - 0.3f, 0.17f, 0.22f).Fill(0xffb850, 1.1f);
    }
    // Some leaves hang over the roof.
    LeafHeap(s, dice, leaves, -3.6f, 13.8f, 2.4f, 1.2f, 0.3f);
    LeafHeap(s, dice, leaves, 3.9f, 13.4f, 2.1f, 1.1f, 0.3f);
}

void Villa(Sketch& s, Dice& dice)
{
    s.Box(-9, 0, 18, 6).Round(0xb88860, 0xffdca0);
    s.Box(-9, 5.2f, 18, 0.7f).Fill(0x7a5038, 0, 0.45f);
    s.Shape({{-9.8f, 5.8f}, {9.8f, 5.8f}, {7.6f, 8.2f}, {-7.6f, 8.2f}}).Rise(0x9a4a30, 0xe08050);
    // The ridges lean in by 0.78 on the way up, close to the roof's own taper of 7.6 / 9.8, so the
    // outer ones keep to its slanted sides.
    for (float x = -9.2f; x < 9.4f; x += 0.6f)
        s.Shape({{x, 5.8f}, {x + 0.16f, 5.8f}, {x * 0.78f + 0.12f, 8.2f}, {x * 0.78f, 8.2f}}).Fill(0x7a3424, 0, 0.4f);
    s.Box(3, 0, 5, 12).Round(0xa87850, 0xffe2ac);
    s.Box(2.8f, 6.6f, 5.4f, 0.4f).Fill(0xfff0cc);
    s.Box(3, 11, 5, 0.8f).Fill(0x7a5038, 0, 0.4f);
    s.Shape({{2.4f, 11.8f}, {8.6f, 11.8f}, {5.5f, 14}}).Rise(0x9a4a30, 0xe08050);
    // Each call takes six picks for its flowers, so one more window also changes what the dice
    // give to everything drawn after it.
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
        // The bays stand at -7 to 3.4. The last one overlaps the tower's left edge at 3, which is
        // why the tower is painted first.
        const float x = -7 + i * 2.6f;
        s.Doorway(x, 0, 1.1f, 1.7f, 3.16f).Fill(0xfff0d0);
        s.Doorway(x, 0, 0.9f, 1.7f, 2.9f).Rise(0xb06a3c, 0x5a3424, 0.45f);
        window(x, 3.7f, 1.4f);
    }
    // Ivy climbs up the corner.
    for (int i = 0; i < 70; ++i) {
        // One roll sets both height and spread, so the ivy tapers to the corner: at 0.5 a leaf
        // sits 2.8 up and its sideways roll is scaled to 1.1, at the ground to 2.2.
        const float up = dice.Roll();
        s.Oval(-9 + dice.Roll() * 2.2f * (1 - up), up * 5.6f, 0.32f, 0.26f).Fill(i % 3 ? 0x4a8a3c : 0x86b850);
    }
}
}

const ThingKinds& Dwellings()
{
    // The numbers match how far a drawing reaches to the left, right, up and down from 0: the
    // igloo's dome spans -3.2 to 3.2 within 3.3. A shape that grows needs its entry to grow with
    // it.
    static const ThingKinds kinds = {
        {"yurt", {-4, 4, 4.8f, 0, Yurt}},
        {"igloo", {-3.3f, 3.3f, 3.4f, 0, Igloo}},
        {"treehouse", {-8.6f, 8.6f, 23, 0, TreeHouse}},
        {"villa", {-10, 10, 14.4f, 0, Villa}},
    };
    return kinds;
}
