/*
 * Draws four buildings out of flat shapes and lists them by name with their extents. Each is drawn
 * around x = 0 and upwards from 0, from back to front, as later shapes cover earlier ones. Arch
 * only traces an outline and leaves the paint to its caller, while the dome helpers paint what
 * they trace. Only the bazaar rolls the dice; the others look the same each time.
 */
#include "tools/photos/ThingKind.h"

namespace {
// A dome that swells above its drum and ends in a point.
void OnionDome(Sketch& s, float x, float low, float half, std::uint32_t dark, std::uint32_t bright)
{
    // The control points lie outside the outline: 1.35 pulls the side out to about one half at its
    // widest, from 0.72 at the foot. The spike on top ends at 2.1 + 0.7 = 2.8 halves above low,
    // which counts for the height of a building.
    s.Move(x - half * 0.72f, low)
        .Curve(x - half * 1.35f, low + half * 0.7f, x - half * 0.9f, low + half * 1.35f, x, low + half * 2.3f)
        .Curve(x + half * 0.9f, low + half * 1.35f, x + half * 1.35f, low + half * 0.7f, x + half * 0.72f, low)
        .Close()
        .Round(dark, bright);
    s.Box(x - half * 0.04f, low + half * 2.1f, half * 0.08f, half * 0.7f).Fill(0xffd070, 0.3f);
    s.Oval(x, low + half * 2.5f, half * 0.1f, half * 0.1f).Fill(0xffd070, 0.3f);
}

// Leaves a closed path that has to be filled or glazed before the next shape is begun. The sides
// are straight up to 0.6 of the height and then bend into a point.
void Arch(Sketch& s, float x, float low, float half, float high)
{
    s.Move(x - half, low)
        .Line(x - half, low + high * 0.6f)
        .Curve(x - half, low + high * 0.85f, x - half * 0.3f, low + high * 0.95f, x, low + high)
        .Curve(x + half * 0.3f, low + high * 0.95f, x + half, low + high * 0.85f, x + half, low + high * 0.6f)
        .Line(x + half, low)
        .Close();
}

void Cathedral(Sketch& s, Dice&)
{
    // The order is that of depth. The domes of the last pair reach in to 4.8 - 2.4 = 2.4, over the
    // edge of the middle tower at 2.88, so they have to come after it.
    const struct
    {
        float x, top, half;
        std::uint32_t dark, bright;
    } towers[] = {{0, 24, 3.6f, 0xa87820, 0xffdc6a},
                  {-9, 17, 2.7f, 0x1c5a9a, 0x5ab8f0},
                  {9, 17, 2.7f, 0x2a7a4a, 0x7ad88a},
                  {-4.8f, 13, 2.4f, 0xa02c30, 0xff7a5a},
                  {4.8f, 13, 2.4f, 0x5a3a9a, 0xb08af0}};
    for (const auto& [x, top, half, dark, bright] : towers) {
        s.Box(x - half * 0.8f, 0, half * 1.6f, top).Round(0x9a4a3c, 0xe8886c);
        // Ends 2 below the top to leave room for the last window: a tower of 13 gets rows at 4 and
        // 8.2, but none at 12.4.
        for (float y = 4; y < top - 2; y += 4.2f) {
            s.Box(x - half * 0.85f, y + 2.6f, half * 1.7f, 0.5f).Fill(0xfff0dc);
            Arch(s, x, y, half * 0.22f, 2.1f);
            s.Glass(LampLight);
        }
        s.Box(x - half * 0.9f, top - 0.5f, half * 1.8f, 0.7f).Fill(0xfff0dc);
        OnionDome(s, x, top, half, dark, bright);
        // Three ribs that start apart and meet near the tip; the middle one, with i = 0, is
        // straight.
        for (int i = -1; i <= 1; ++i)
            s.Move(x + i * half * 0.4f, top + 0.1f)
                .Curve(x + i * half * 0.95f, top + half * 0.8f, x + i * half * 0.5f, top + half * 1.5f, x,
                       top + half * 2.2f)
                .Stroke(0.16f, dark);
    }
    // Comes after the towers, as it hides their feet and most of their lowest windows.
    s.Box(-12, 0, 24, 6).Round(0x9a4a3c, 0xf09a7a);
    s.Box(-12.3f, 5.7f, 24.6f, 0.6f).Fill(0xfff0dc);
    for (int i = -3; i <= 3; ++i) {
        Arch(s, i * 3.3f, 0.6f, 0.9f, 3.8f);
        s.Glass(LampLight);
    }
}

// Marble has soft light on the sunny side and a line of inlaid stone around everything.
void MarbleDome(Sketch& s, float x, float low, float half)
{
    OnionDome(s, x, low, half, 0x9c98bc, 0xffffff);
    // Ten faint ovals around one centre, from 0.05 to 0.365 halves wide. They overlap most in the
    // middle, so the light fades outwards without an edge.
    for (int i = 0; i < 10; ++i)
        s.Oval(x + half * 0.42f, low + half * 0.95f, half * (0.05f + i * 0.035f), half * (0.1f + i * 0.06f))
            .Fill(0xffffff, 0, 0.05f);
    for (int i = -3; i <= 3; ++i)
        s.Move(x + i * half * 0.2f, low + half * 0.1f)
            .Curve(x + i * half * 0.36f, low + half * 0.7f, x + i * half * 0.24f, low + half * 1.4f, x,
                   low + half * 2.2f)
            .Stroke(half * 0.012f, 0xb4acc8);
    s.Box(x - half * 0.80f, low - half * 0.08f, half * 1.6f, half * 0.16f).Fill(0xf0e0d0);
    for (int i = -4; i <= 4; ++i)
        s.Oval(x + i * half * 0.17f, low + half * 0.12f, half * 0.06f, half * 0.11f).Fill(0xd8a890);
}

// Border, wall, niche and window are laid over each other, each smaller than the last. Of the
// border only a rim of 0.06 halves at the sides and 0.03 of the height on top stays visible.
void MarbleArch(Sketch& s, float x, float low, float half, float high)
{
    s.Box(x - half * 1.28f, low, half * 2.56f, high * 1.16f).Fill(0xd8b0a0);
    s.Box(x - half * 1.22f, low, half * 2.44f, high * 1.13f).Round(0xc0b8d0, 0xfffcf6);
    Arch(s, x, low, half, high);
    s.Round(0x8a80b0, 0xd0c4dc);
    Arch(s, x, low, half * 0.5f, high * 0.58f);
    s.Glass(LampLight);
    for (const float bar : {-0.16f, 0.16f})
        s.Box(x + half * bar - 0.04f, low, 0.08f, high * 0.5f).Fill(0xa89cc0);
}

void MarblePalace(Sketch& s, Dice&)
{
    // The outer towers come first, so that the terrace covers their feet up to 2.4.
    for (const float x : {-26.0f, 26.0f}) {
        s.Shape({{x - 1.5f, 0}, {x + 1.5f, 0}, {x + 1.1f, 24}, {x - 1.1f, 24}}).Round(0x9c98bc, 0xfffaf2);
        for (float y = 3; y < 24; y += 1.5f)
            s.Box(x - 1.4f, y, 2.8f, 0.07f).Fill(0xb8aec8);
        for (const float y : {8.0f, 16.0f, 23.6f}) {
            s.Box(x - 1.9f, y, 3.8f, 0.6f).Fill(0xf4ecf0);
            s.Box(x - 1.7f, y - 0.35f, 3.4f, 0.35f).Fill(0xa8a0c0);
        }
        for (const float side : {-0.8f, 0.0f, 0.8f})
            s.Box(x + side - 0.12f, 24.2f, 0.24f, 1.6f).Fill(0xe8e0ec);
        MarbleDome(s, x, 25.6f, 1.6f);
    }
    s.Box(-30, 0, 60, 2.4f).Round(0xa8a0bc, 0xfff6ec);
    s.Box(-30, 2.2f, 60, 0.3f).Fill(0xfffaf4);
    // 29 arches at steps of 2.04 run from -28.6 to 28.52, almost evenly about the middle.
    for (int i = 0; i < 29; ++i) {
        Arch(s, -28.6f + i * 2.04f, 0.3f, 0.62f, 1.5f);
        s.Fill(0xb0a4c4, 0, 0.7f);
    }
    s.Box(-15, 2.4f, 30, 13.6f).Round(0xa8a2c0, 0xfffbf4);
    for (const float x : {-10.6f, 10.6f}) {
        for (const float side : {-2.0f, -0.7f, 0.7f, 2.0f})
            s.Box(x + side - 0.2f, 16, 0.4f, 2).Round(0xb0aac4, 0xfffbf4);
        s.Box(x - 2.6f, 17.6f, 5.2f, 0.5f).Fill(0xfffaf4);
        MarbleDome(s, x, 18.3f, 2.6f);
        // With its border an arch is 1.16 times as high, so these reach from 3 to 8.6 and from 9.4
        // to 15, clear of each other and of the cornice at 15.6.
        for (const float y : {3.0f, 9.4f})
            MarbleArch(s, x, y, 1.8f, 4.8f);
    }
    s.Box(-15.2f, 15.6f, 30.4f, 0.5f).Fill(0xfffcf8);
    for (int i = 0; i < 30; ++i)
        s.Shape({{-15 + i * 1.0f, 16}, {-14 + i * 1.0f, 16}, {-14.5f + i * 1.0f, 16.8f}}).Fill(0xf4ecf2);
    s.Box(-6.6f, 2.4f, 13.2f, 16.4f).Fill(0xd8b0a0);
    s.Box(-6.3f, 2.4f, 12.6f, 16.1f).Round(0xb8b0cc, 0xfffdf8);
    for (const float x : {-5.6f, 5.6f}) {
        s.Box(x - 0.3f, 3, 0.6f, 14.4f).Fill(0xe8d0c8);
        for (float y = 3.6f; y < 17; y += 1.1f)
            s.Oval(x, y, 0.17f, 0.32f).Fill(0xb06a78);
    }
    // Three arches, each narrower and lower, leave rims that look like a deep recess.
    Arch(s, 0, 2.4f, 4.8f, 13.6f);
    s.Round(0x8078ac, 0xcabedc);
    Arch(s, 0, 2.4f, 3.9f, 11.6f);
    s.Round(0x9a90bc, 0xdcd2e6);
    Arch(s, 0, 2.4f, 2.2f, 7);
    s.Glass(LampLight);
    for (const float x : {-0.8f, 0.8f})
        s.Box(x - 0.06f, 2.4f, 0.12f, 5.6f).Fill(0xa89cc0);
    for (const float x : {-6.4f, 6.4f}) {
        s.Box(x - 0.35f, 2.4f, 0.7f, 18).Round(0xa8a2c0, 0xfffbf4);
        OnionDome(s, x, 20.4f, 0.5f, 0xa8a4c0, 0xffffff);
    }
    s.Box(-5.3f, 18.4f, 10.6f, 3.2f).Round(0xa8a2c0, 0xfffbf4);
    for (int i = -4; i <= 4; ++i) {
        Arch(s, i * 1.12f, 18.7f, 0.34f, 1.9f);
        s.Fill(0xb0a4c4);
    }
    // Starts at 21.4, a little below the drum's upper edge at 21.6, so that no gap shows. Its
    // spike ends at 21.4 + 2.8 * 7 = 41.
    MarbleDome(s, 0, 21.4f, 7);
}

void Minaret(Sketch& s, Dice&)
{
    s.Shape({{-2, 0}, {2, 0}, {1.6f, 26}, {-1.6f, 26}}).Round(0x9a7450, 0xf4d8a8);
    // Every third band, i = 0, 3 and 6, has the other blue.
    for (int i = 0; i < 9; ++i)
        s.Box(-1.9f, 2 + i * 2.7f, 3.8f, 0.45f).Fill(i % 3 ? 0x3aa8b0 : 0x2a6ab0);
    s.Box(-2.7f, 25, 5.4f, 1).Round(0x8a6444, 0xf4d8a8);
    s.Box(-1.1f, 26, 2.2f, 3.6f).Round(0x9a7450, 0xf4d8a8);
    s.Box(-0.5f, 26.4f, 1, 2.4f).Glass(LampLight);
    OnionDome(s, 0, 29.4f, 1.5f, 0x1c7a8a, 0x5ae0e0);
}

void Bazaar(Sketch& s, Dice& dice)
{
    const std::uint32_t walls[] = {0xf0d0a0, 0xe8bc88, 0xf6dfb8, 0xe0a878};
    // The rolls follow in a fixed order; one more or one less changes everything rolled after it.
    const float half = dice.Roll(3.4f, 5.4f), top = dice.Roll(4, 8.5f);
    s.Box(-half, 0, half * 2, top).Round(0x9a6c4c, walls[dice.Pick(4)]);
    s.Box(-half - 0.2f, top - 0.3f, half * 2 + 0.4f, 0.7f).Fill(0xf8e6c4);
    if (dice.Pick(2))
        OnionDome(s, 0, top + 0.3f, half * 0.62f, 0x1c7a90, 0x5ad8e0);
    for (float x = -half + 1.3f; x < half - 0.8f; x += 1.9f) {
        Arch(s, x, top - 3.2f, 0.5f, 1.9f);
        s.Glass(LampLight, dice.Roll() < 0.75f ? 1 : 0.05f);
    }
    // Drawn after the windows, which in the lowest house, 4 high, begin at 0.8 and would cut into
    // the door.
    Arch(s, 0, 0, 0.9f, 2.4f);
    s.Fill(0x2a6a78, 0.1f);
    const std::uint32_t cloth[] = {0xe8503c, 0x2a9ab0, 0xf0a030, 0xb0408a};
    s.Shape({{-half, 2.6f}, {-1.2f, 2.6f}, {-1, 1.9f}, {-half - 0.7f, 1.9f}}).Fill(cloth[dice.Pick(4)], 0.15f);
}

}

const ThingKinds& Palaces()
{
    // The extents hold for every roll: the widest bazaar's awning ends at -5.4 - 0.7 = -6.1, and
    // its highest dome at 8.8 + 2.8 * 0.62 * 5.4 = 18.2.
    static const ThingKinds kinds = {
        {"cathedral", {-13, 13, 36, 0, Cathedral}},
        {"marble", {-31, 31, 46, 0, MarblePalace}},
        {"minaret", {-3, 3, 35, 0, Minaret}},
        {"bazaar", {-6.6f, 6, 19, 0, Bazaar}},
    };
    return kinds;
}
