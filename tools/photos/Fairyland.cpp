/*
 * Paints a floating island, a mushroom and a mushroom that serves as a house, again from back to
 * front in units where 0 is the ground or the level of the meadow's rim. The island plants its
 * trees through one helper, in a row behind the house and a row before it. Both mushrooms draw a
 * stem first and then share the helper for the cap, which covers the stem's top, and both choose
 * their colours from one table. The last function lists the painters by name with their extents.
 */
#include "tools/photos/Details.h"

namespace {
// Blossoms in heaps on a short trunk, the sunny ones on top.
void IsleTree(Sketch& s, Dice& dice, float x, float low, float high)
{
    const std::uint32_t sets[][4] = {{0xb8608a, 0xe88cb0, 0xfab4cc, 0xffe0ea},
                                     {0x2f6a3c, 0x4a8c44, 0x74b050, 0xa8d068}};
    // The comparison serves as the index: a pick of 0 gives the second, green set, and picks of 1
    // to 3 give the pink one.
    const auto& leaves = sets[dice.Pick(4) == 0];
    s.Shape({{x - 0.22f, low}, {x + 0.22f, low}, {x + 0.12f, low + high * 0.6f}, {x - 0.12f, low + high * 0.6f}})
        .Round(0x4a3028, 0x94684c);
    // The heap sits lower than the tree's full height but above the end of the trunk: for a height
    // of 5 the trunk stops at 3 and the heap is placed at 3.6.
    LeafHeap(s, dice, leaves, x, low + high * 0.72f, high * 0.4f, high * 0.3f, 0.16f);
}

// A piece of land that floats in the air. Its brook runs over the edge and thins out on the way down.
void SkyIsle(Sketch& s, Dice& dice)
{
    // Shards of rock, the long ones in the middle behind the short ones at the rim.
    const std::uint32_t rocks[][2] = {{0x4a3848, 0x9a7468}, {0x5a4450, 0xb48c74}, {0x6a505a, 0xd0a888}};
    for (int i = 0; i < 64; ++i) {
        // Later layers spread wider and hang less deep. The first keeps within 5 of the middle,
        // where a shard goes down 27 times its roll; the last reaches 15.4, where about 3.9 times
        // is left. As x stays below 17.5, rim stays positive, which the fractional power needs.
        // Lean draws the tips inwards: a shard at x = 10 has its tip shifted by 1.6.
        const float layer = i / 64.0f, x = dice.Roll(-1, 1) * (5 + 10.6f * layer), rim = 1 - std::fabs(x) / 17.5f,
                    deep = (6 + 21 * std::pow(rim, 1.4f)) * dice.Roll(0.75f, 1.05f) * (1 - 0.45f * layer),
                    half = dice.Roll(1.1f, 2.4f) * (0.5f + 0.5f * rim), lean = x * 0.08f;
        // With 64 shards the index runs from 0 to 63 / 22 = 2. More than 66 shards would run past
        // the three rock colours.
        const auto& rock = rocks[i / 22];
        s.Shape({{x - half, 0.4f},
                 {x + half, 0.4f},
                 {x + half * 0.7f - lean, -deep * 0.5f},
                 {x + half * 0.1f - lean * 2, -deep},
                 {x - half * 0.5f - lean, -deep * 0.62f}})
            .Round(rock[0], rock[1]);
    }
    for (float x = -14.6f; x < 15; x += 1.3f)
        s.Shape({{x - 1.1f, 0.4f}, {x + 1.1f, 0.4f}, {x + 0.3f - x * 0.06f, -dice.Roll(2.6f, 5)}})
            .Round(0x6a505a, 0xc8a084);
    // The meadow, and the grass that hangs over its edge.
    for (int i = 0; i < 70; ++i) {
        // The tufts go from -16.4 to 16.4 and are painted before the meadow, so that it covers
        // their upper ends and only the hanging part shows.
        const float x = -16.4f + i * 0.475f;
        s.Oval(x, -0.5f - 0.3f * std::cos(x * 0.09f), 0.5f, dice.Roll(0.4f, 1.5f)).Fill(i % 3 ? 0x3c7434 : 0x4f8c3c);
    }
    s.Move(-16.9f, -0.4f)
        .Curve(-13, 2.6f, -6, 2.2f, 0, 2.8f)
        .Curve(6, 3.4f, 13, 2.4f, 17, -0.4f)
        .Curve(12, -1.4f, 5, -1.5f, 0, -1.6f)
        .Curve(-6, -1.5f, -12, -1.4f, -16.9f, -0.4f)
        .Close()
        .Round(0x4a8a3c, 0xa8d860);
    for (int i = 0; i < 60; ++i) {
        const float x = dice.Roll(-13, 13);
        s.Oval(x, dice.Roll(-0.9f, 1.3f), dice.Roll(0.5f, 1.4f), 0.14f).Fill(i % 2 ? 0xc8e878 : 0x5a9c44, 0, 0.6f);
    }
    for (int tree = 0; tree < 6; ++tree)
        IsleTree(s, dice, -13 + tree * 3.4f + dice.Roll(-0.6f, 0.6f), 1.5f, dice.Roll(4.4f, 6.6f));
    // The wall ends at home + 3.8, so at 7 or less, which keeps it clear of the brook's start at
    // 7.4.
    const float home = dice.Roll(-7, 3.2f);
    s.Box(home, 1.8f, 3.8f, 2.8f).Round(0xb0a090, 0xfff4e0);
    s.Box(home + 2.8f, 5.2f, 0.5f, 1.7f).Round(0x8a5a4c, 0xd89a78);
    s.Shape({{home - 0.7f, 4.4f}, {home + 4.5f, 4.4f}, {home + 3.3f, 6.8f}, {home + 0.5f, 6.8f}})
        .Rise(0x9a3a34, 0xf07850);
    s.Box(home + 0.6f, 1.8f, 0.9f, 1.7f).Fill(0x7a4a30);
    s.Box(home + 2.1f, 2.6f, 1.1f, 1.1f).Glass(LampLight, 1.6f);
    // The first three trees move with the house. The other two are fixed at 11.2 and 13.8, to the
    // right of the brook's mouth. Their foot at -0.2 is lower than the 1.5 of the back row, which
    // makes them look nearer.
    for (int tree = 0; tree < 5; ++tree)
        IsleTree(s, dice, tree < 3 ? home - 1.6f + tree * 3.4f : 3.4f + tree * 2.6f, -0.2f, dice.Roll(2.8f, 4));
    s.Move(7.4f, 1.4f).Curve(9.5f, 1, 7.6f, 0, 9.3f, -1.2f).Line(10.7f, -1.2f).Curve(9.6f, 0.2f, 11, 1, 8.4f, 1.6f);
    s.Close().Rise(0xd8f0fc, 0x7ac0e8, 0.05f);
    for (int i = 0; i < 40; ++i) {
        // The streaks start across the brook's mouth, 9.3 to 10.7, and fan out slightly: one at
        // 10.7 drifts 0.63 to the right. Their ends are scattered from -3 to -27, so fewer and
        // fewer are left further down.
        const float x = dice.Roll(9.3f, 10.7f), end = -3 - 24 * dice.Roll(), spread = (x - 10) * 0.9f;
        s.Shape({{x - 0.22f, -1}, {x + 0.22f, -1}, {x + spread + 0.1f, end}, {x + spread - 0.1f, end}})
            .Fill(i % 3 ? 0xf4fcff : 0xb8e0f4, 0.05f, 0.4f);
    }
}

// The dark, the middle and the bright colour of a mushroom's cap.
using CapColours = std::uint32_t[3];
// Both mushrooms index this with Pick(4), so a change in the number of rows has to be made there
// as well.
constexpr CapColours caps[] = {{0x7a1430, 0xd0302c, 0xff6a4a},
                               {0x3c1a80, 0x7a44c4, 0xc890ff},
                               {0x0c4a78, 0x1c88b0, 0x62e4ec},
                               {0x8a3c14, 0xd07820, 0xffc858}};

// A spotted dome as wide as two halves, with its gills seen from below.
void Cap(Sketch& s, Dice& dice, const CapColours& colours, float low, float half, float high)
{
    s.Oval(0, low, half, half * 0.15f).Within();
    s.Box(-half, low - half * 0.2f, half * 2, half * 0.4f).Rise(0xffe4b8, 0xc89a90, 0.5f);
    // The gills fan out from a narrow bundle near the stem. The outermost end at 14 / 13 of the
    // half width, past the oval, which cuts them off at the rim.
    for (int i = -14; i <= 14; ++i)
        s.Move(i * half * 0.011f, low + half * 0.07f)
            .Line(i * half / 13, low - half * 0.18f)
            .Stroke(half * 0.013f, 0xd0a08c, 0.3f);
    s.Free();
    // The lower edge of the dome arches up by 0.12 of its height in the middle, which leaves the
    // gills in view beneath it.
    s.Move(-half, low)
        .Curve(-half * 1.08f, low + high * 0.72f, -half * 0.5f, low + high, 0, low + high)
        .Curve(half * 0.5f, low + high, half * 1.08f, low + high * 0.72f, half, low)
        .Curve(half * 0.6f, low + high * 0.16f, -half * 0.6f, low + high * 0.16f, -half, low)
        .Close()
        .Within();
    s.Box(-half * 1.1f, low, half * 2.2f, high * 1.05f).Rise(colours[1], colours[2], 0.45f);
    // Dark on the far side of the sun, with a soft gleam on the near one.
    for (int i = 0; i < 12; ++i) {
        // Twelve faint ovals build up a gradient. Their right edges move from -0.9 to -0.27 of the
        // half width, so the most layers lie over the rim and the shade fades inwards.
        s.Oval(-half * (1.32f - i * 0.012f), low + high * 0.3f, half * (0.42f + i * 0.045f), high * 0.9f)
            .Fill(colours[0], 0.2f, 0.075f);
        s.Oval(half * 0.4f, low + high * 0.74f, half * (0.05f + i * 0.032f), half * (0.02f + i * 0.018f))
            .Fill(0xffffff, 0.3f, 0.045f);
    }
    // Spots grow narrow towards the edge of the dome.
    for (int row = 0; row < 3; ++row)
        for (int i = 0; i < 4 - row; ++i) {
            // Rows hold 4, 3 and 2 spots, each row centred on turn 0. The outermost turn is 1.17 +
            // 0.16 = 1.33, below a quarter turn, so the cosine that narrows a spot stays positive.
            const float turn = (i - (3 - row) * 0.5f) * 0.78f + dice.Roll(-0.16f, 0.16f), lift = row * 0.3f + 0.1f,
                        size = half * dice.Roll(0.07f, 0.15f);
            const float x = half * std::sin(turn) * (1 - lift * lift * 0.8f),
                        y = low + high * (0.2f + lift * 0.98f + dice.Roll(-0.04f, 0.04f));
            // A slightly larger dark oval, shifted down and to the left, goes under the spot and
            // shows as a thin shaded edge.
            s.Oval(x - half * 0.012f, y - half * 0.02f, size * std::cos(turn) + half * 0.012f, size * 0.8f)
                .Fill(colours[0], 0.2f, 0.5f);
            s.Oval(x, y, size * std::cos(turn), size * 0.76f).Fill(0xfff6e8, 0.7f);
        }
    s.Free();
}

void Mushroom(Sketch& s, Dice& dice)
{
    s.Move(-0.85f, 0)
        .Curve(-0.35f, 1, -0.42f, 2.4f, -0.46f, 3.2f)
        .Line(0.46f, 3.2f)
        .Curve(0.42f, 2.4f, 0.36f, 1, 0.95f, 0)
        .Close()
        .Round(0x9484a4, 0xfff6e4);
    for (int i = 0; i < 9; ++i) {
        const float x = -0.4f + i * 0.1f;
        s.Move(x * 1.3f, 0.1f).Curve(x * 0.9f, 0.9f, x * 0.9f, 1.8f, x, dice.Roll(2, 3)).Stroke(0.03f, 0xb0a0b4);
    }
    // The skirt below the cap.
    s.Move(-0.46f, 2.75f)
        .Curve(-0.7f, 2.5f, -0.85f, 2.3f, -0.95f, 2.05f)
        .Curve(-0.4f, 1.85f, 0.4f, 1.85f, 0.95f, 2.05f)
        .Curve(0.85f, 2.3f, 0.7f, 2.5f, 0.46f, 2.75f)
        .Close()
        .Round(0xb8a8bc, 0xfffaf0);
    const auto& colours = caps[dice.Pick(4)];
    // The stem ends at 3.2, inside the cap that starts at 3.05. The highest cap reaches 3.05 +
    // 3.05 = 6.1, just within the 6.2 given in the table.
    Cap(s, dice, colours, 3.05f, dice.Roll(2.4f, 2.75f), dice.Roll(2.4f, 3.05f));
}

// A mushroom that somebody has moved into.
void CapHouse(Sketch& s, Dice& dice)
{
    // The chimney comes first, so that the cap painted later hides its foot.
    s.Box(1.9f, 7, 0.7f, 2.7f).Round(0x8a5a4c, 0xd89a78);
    s.Box(1.75f, 9.5f, 1, 0.3f).Fill(0xe8b898);
    s.Move(-2.8f, 0)
        .Curve(-1.9f, 1.4f, -1.8f, 3, -2, 4.6f)
        .Line(2, 4.6f)
        .Curve(1.8f, 3, 1.9f, 1.4f, 2.9f, 0)
        .Close()
        .Round(0x9484a4, 0xfff4e0);
    const auto& colours = caps[dice.Pick(4)];
    Cap(s, dice, colours, 4.3f, 4.6f, dice.Roll(4.6f, 5.2f));
    // This window sits on the cap and the next one on the stem, so both have to follow the call
    // that paints the cap.
    RoundWindow(s, -0.2f, 6.4f, 0.8f, 0x6a4030);
    RoundWindow(s, 1.1f, 2.2f, 0.62f, 0x6a4030);
    s.Doorway(-0.8f, 0, 0.92f, 1.8f, 3).Fill(0x6a4030);
    s.Doorway(-0.8f, 0, 0.76f, 1.65f, 2.75f).Round(0x7a3a24, 0xc06a3c);
    for (const float x : {-1.15f, -0.8f, -0.45f})
        s.Box(x - 0.02f, 0, 0.04f, 2.1f).Fill(0x5a2c1c);
    s.Oval(-0.3f, 1, 0.1f, 0.1f).Fill(0xffd070, 1);
    s.Oval(0.35f, 3.1f, 0.16f, 0.22f).Fill(0xffd890, 3);
}
}

const ThingKinds& Fairyland()
{
    // Only the island reaches below 0, hence its 28 where the others have 0.
    static const ThingKinds kinds = {
        {"isle", {-17.5f, 17.5f, 9, 28, SkyIsle}},
        {"mushroom", {-2.9f, 2.9f, 6.2f, 0, Mushroom}},
        {"caphouse", {-4.8f, 4.8f, 10, 0, CapHouse}},
    };
    return kinds;
}
