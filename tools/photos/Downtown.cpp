/*
 * Draws the buildings of a city, standing on y = 0 around x = 0, with sizes, colours and shapes
 * from the dice. A skyscraper lays down one of six outlines, has it filled with glass and lit
 * panes, and then adds its lights. A shop house is built up in layers: wall, storeys, shop, roof
 * and at last the glowing signs, which share one set of small pictures. Downtown hands out the
 * table of both with their bounds.
 */
#include "tools/photos/ThingKind.h"

namespace {
// Floors and panes over whatever shape the sketch is kept within; some are lit by night.
void Facade(Sketch& s, Dice& dice, float half, float top, std::uint32_t glass)
{
    // The panes run in a plain grid up to top and take no notice of the outline, so the caller has
    // to set a limit with Within first. About half of them are left out.
    const float floor = dice.Roll(3.4f, 4.4f), pane = dice.Roll(2.1f, 3.4f);
    // One roll for the whole building: three of four get LampLight, the fourth a bluish light.
    const std::uint32_t lamp = dice.Pick(4) ? LampLight : 0xb8e0ff;
    for (float y = 2; y < top; y += floor)
        for (float x = -half; x < half; x += pane)
            if (dice.Roll() < 0.5f)
                s.Box(x + 0.3f, y, pane - 0.6f, floor - 1.2f).Glass(lamp, dice.Roll(0.2f, 0.85f), glass);
}

// Each branch leaves its outline as the current path and calls finish, which takes that path as
// the limit. Needles, crowns and edge lights come after finish, since they reach past the outline
// or lie on it.
void Skyscraper(Sketch& s, Dice& dice)
{
    // The glass takes the colour of the sky, the shadow side that of the street.
    const std::uint32_t glass[][2] = {{0x2c5a8c, 0x9ad8f4}, {0x3a4a86, 0xc0c8f8}, {0x1f6a7a, 0x9af0e0},
                                      {0x7a4a6a, 0xffc8b8}, {0x5a5a78, 0xf4ecf0}, {0x8a5a34, 0xffdc9a}};
    const std::uint32_t lights[] = {0xff6ab0, 0x6ae0ff, 0xffc53d, 0xb08aff, 0x8affb0};
    const std::uint32_t* colours = glass[dice.Pick(6)];
    const std::uint32_t dark = colours[0], bright = colours[1];
    const std::uint32_t crown = lights[dice.Pick(5)];
    const float half = dice.Roll(7, 11), top = dice.Roll(55, 130);
    const int shape = dice.Pick(6);
    const auto finish = [&] {
        s.Within();
        s.Box(-half, 0, half * 2, top).Round(dark, bright);
        Facade(s, dice, half, top, Dim(dark) + Dim(bright));
        // A pale strip to the right of the middle reads as a reflection over the full height; it
        // comes after the panes so that it lies over them.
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
        // Starts 1 below the tip so that no gap shows between needle and tower.
        s.Box(-0.3f, top - 1, 0.6f, top * 0.22f).Fill(0xe8ecf8, 0.5f);
        // The width of 2.48 - y is twice 1.24 - y / 2, which keeps each band centred. At 0.5 it
        // spans 0.99 of half to each side, at 0.78 it spans 0.85 and stands out past the step.
        for (const float y : {0.5f, 0.78f})
            s.Box(-half * (1.24f - y * 0.5f), top * y - 0.8f, half * (2.48f - y), 1.1f).Fill(crown, 1.1f);
    } else if (shape == 1) {
        // A sail that leans back.
        s.Move(-half, 0)
            .Line(half, 0)
            .Curve(half * 1.1f, top * 0.5f, half * 0.5f, top * 0.9f, -half * 0.8f, top)
            .Close();
        finish();
        // The outline is gone once finish has drawn other shapes, so the curved edge is traced
        // again from the same points. Change both together.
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
        // The band sits at 0.8 of top, where the straight sides end and the round top begins.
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
        // The gap between the halves reaches to 0.2 of half and the bridge to 0.3, so it rests in
        // both. Before finish has freed the sketch it would be cut off in the gap.
        s.Box(-half * 0.3f, top * 0.55f, half * 0.6f, 3).Fill(crown, 0.8f);
        // Each roof spans 0.4 of half around 0.6, which is from 0.2 to 1 and so just the width of
        // its tower.
        for (const float x : {-0.6f, 0.6f})
            s.Shape({{half * (x - 0.4f), top}, {half * (x + 0.4f), top}, {half * x, top * 1.14f}}).Round(dark, bright);
    }
}

constexpr std::uint32_t Neon[] = {0xff4a7a, 0x3ae0ff, 0xffc83a, 0xa87aff, 0x4affa8, 0xff8a3a};

// What a shop sells, bent from one glowing tube: noodles, fish, tea, or stars.
void NeonPicture(Sketch& s, int kind, std::uint32_t colour)
{
    // Strokes the path laid down just before, so each path needs its own call. The pictures fit
    // roughly within -1 to 1, and callers set place and size through At. A kind above 2 gives the
    // star.
    const auto tube = [&](std::uint32_t light) { s.Stroke(0.13f, light, 1.3f); };
    if (kind == 0) {
        s.Move(-0.9f, 0).Curve(-0.8f, -0.9f, 0.8f, -0.9f, 0.9f, 0).Close();
        tube(colour);
        for (const float x : {-0.4f, 0.0f, 0.4f}) {
            s.Move(x, 0.25f).Curve(x - 0.25f, 0.5f, x + 0.25f, 0.7f, x, 1);
            tube(0xffffff);
        }
    } else if (kind == 1) {
        // Back and belly cross before the tail, so one closed line makes both the body and the
        // fin.
        s.Move(0.9f, 0)
            .Curve(0.4f, 0.7f, -0.4f, 0.5f, -0.9f, -0.4f)
            .Line(-0.9f, 0.4f)
            .Curve(-0.4f, -0.5f, 0.4f, -0.7f, 0.9f, 0);
        tube(colour);
        s.Oval(0.45f, 0.08f, 0.07f, 0.07f).Fill(0xffffff, 2);
    } else if (kind == 2) {
        s.Move(-0.6f, 0.5f).Line(-0.5f, -0.5f).Line(0.4f, -0.5f).Line(0.5f, 0.5f).Close();
        tube(colour);
        s.Move(0.48f, 0.3f).Curve(1, 0.3f, 0.9f, -0.3f, 0.43f, -0.2f);
        tube(colour);
    } else {
        s.Shape({{0, 0.9f},
                 {0.24f, 0.28f},
                 {0.86f, 0.28f},
                 {0.36f, -0.1f},
                 {0.54f, -0.74f},
                 {0, -0.36f},
                 {-0.54f, -0.74f},
                 {-0.36f, -0.1f},
                 {-0.86f, 0.28f},
                 {-0.24f, 0.28f}});
        tube(colour);
    }
}

// A lit shop below an awning.
void ShopFront(Sketch& s, Dice& dice, float half)
{
    const std::uint32_t cloth = Neon[dice.Pick(6)];
    s.Box(-half + 0.25f, 0, half * 2 - 0.5f, 2.8f).Rise(0xff9a4a, 0xffe0a0, 0.9f);
    for (int i = 0; i < 6; ++i)
        s.Box(-half + 0.5f + i * half * 0.31f, 0.25f, half * 0.22f, dice.Roll(0.7f, 1.5f)).Fill(0x5a2c34, 0.25f);
    for (const float x : {-half + 0.12f, 0.0f, half - 0.12f})
        s.Box(x - 0.12f, 0, 0.24f, 2.9f).Fill(0x2a2030, 0.1f);
    // The strips share the width plus 0.3 at each side. With half at 3.5 that is 7.6 in all and
    // 0.95 each. Their upper ends are drawn in to 0.93, so the cloth slants outwards as it comes
    // down, over the top of the shop window.
    constexpr int folds = 8;
    for (int i = 0; i < folds; ++i) {
        const float left = -half - 0.3f + i * (half * 2 + 0.6f) / folds, wide = (half * 2 + 0.6f) / folds;
        s.Shape({{left * 0.93f, 3.3f}, {(left + wide) * 0.93f, 3.3f}, {left + wide, 2.5f}, {left, 2.5f}})
            .Fill(i % 2 ? 0xfff4e4 : cloth, 0.45f);
        s.Oval(left + wide * 0.5f, 2.5f, wide * 0.5f, 0.2f).Fill(i % 2 ? 0xfff4e4 : cloth, 0.4f);
    }
}

void Storey(Sketch& s, Dice& dice, float half, float low, std::uint32_t wall)
{
    s.Box(-half - 0.08f, low - 0.14f, half * 2 + 0.16f, 0.26f).Fill(wall, 0.22f);
    // Rolled before the windows but drawn after them, so that the railing stands in front of panes
    // and plants. One storey in three has one.
    const bool hasBalcony = dice.Pick(3) == 0;
    for (const float x : {-0.6f, 0.0f, 0.6f}) {
        const bool isLit = dice.Roll() < 0.55f;
        s.Box(x * half - 0.62f, low + 0.72f, 1.24f, 1.86f).Fill(0x241c2a, 0.12f);
        s.Box(x * half - 0.5f, low + 0.84f, 1, 1.62f).Glass(isLit ? LampLight : 0x4a5a9a, isLit ? 0.75f : 0.16f);
        s.Box(x * half - 0.05f, low + 0.84f, 0.1f, 1.62f).Fill(0x241c2a, 0.1f);
        s.Box(x * half - 0.5f, low + 1.75f, 1, 0.1f).Fill(0x241c2a, 0.1f);
        // Somebody's plants.
        if (dice.Pick(3) == 0)
            for (int i = 0; i < 5; ++i)
                s.Oval(x * half - 0.4f + i * 0.2f, low + 0.84f, 0.15f, 0.2f).Fill(i % 2 ? 0x4a9a4a : 0x2f7a40, 0.16f);
    }
    if (!hasBalcony)
        return;
    s.Box(-half * 0.95f, low + 0.3f, half * 1.9f, 0.14f).Fill(0x1c1622, 0.1f);
    s.Box(-half * 0.95f, low + 1.2f, half * 1.9f, 0.1f).Fill(0x3a3040, 0.16f);
    // The bars start at the lower rail and end at 1.25 above low, inside the upper rail.
    for (float x = -half * 0.95f; x < half * 0.95f; x += 0.36f)
        s.Box(x, low + 0.3f, 0.06f, 0.95f).Fill(0x3a3040, 0.16f);
}

// Shops and homes over them, with what glows in front of both.
void ShopHouse(Sketch& s, Dice& dice)
{
    const std::uint32_t walls[] = {0xa85a50, 0x5a7898, 0xb88a5a, 0x8a5a88, 0x4a8a88, 0xc8a070};
    const int floors = 3 + dice.Pick(3);
    // With 3 to 5 floors top is 9.6 to 16. The tall sign below needs top - 5 to stay above 3.6,
    // and the lowest house gives 4.6. As that sign starts at 3.7, it ends at least 1.3 under top.
    const float top = floors * 3.2f, half = dice.Roll(3.1f, 3.7f);
    const std::uint32_t wall = walls[dice.Pick(6)], light = Neon[dice.Pick(6)];
    // The street lights the walls from below.
    s.Box(-half, 0, half * 2, top).Rise(wall, Dim(wall), 0.24f);
    // Starts at 1 because the ground floor belongs to the shop.
    for (int floor = 1; floor < floors; ++floor)
        Storey(s, dice, half, floor * 3.2f, wall);
    // Comes after the storeys, so the awning lies over the lower edge of the first one.
    ShopFront(s, dice, half);
    if (dice.Pick(2)) {
        s.Move(-half - 0.9f, top - 0.1f)
            .Curve(-half, top + 0.2f, -half * 0.6f, top + 0.8f, -half * 0.5f, top + 1.5f)
            .Line(half * 0.5f, top + 1.5f);
        s.Curve(half * 0.6f, top + 0.8f, half, top + 0.2f, half + 0.9f, top - 0.1f)
            .Close()
            .Rise(0x2a4a54, 0x5a8a90, 0.15f);
        s.Move(-half - 0.9f, top - 0.1f).Line(half + 0.9f, top - 0.1f).Stroke(0.16f, light, 1.3f);
    } else {
        s.Box(-half - 0.2f, top - 0.2f, half * 2 + 0.4f, 0.7f).Fill(Dim(wall), 0.3f);
        s.Box(-half * 0.5f, top + 0.5f, 1.7f, 1.3f).Fill(0x3a3444, 0.14f);
    }
    s.At(dice.Roll(-0.3f, 0.3f) * half, 3.2f * (1 + dice.Pick(floors - 1)) + 1.7f, 1.15f, [&] {
        // The dark disc sets the tubes off from the wall, and the soft glow goes over both.
        // Positions in here are relative to the place given to At, which is 1.7 above the base of
        // one of the upper floors.
        s.Oval(0, 0.05f, 1.35f, 1.25f).Fill(0x18101e, 0.1f);
        NeonPicture(s, dice.Pick(4), light);
        s.Soft(0, 0, 2.4f, 2.4f, light, 0.22f, 0.9f);
    });
    // A sign stands out over the street, with a lamp for each of its letters.
    const float x = (dice.Pick(2) ? 1 : -1) * (half - 0.1f), low = 3.7f, high = dice.Roll(3.6f, top - 5);
    const std::uint32_t sign = Neon[dice.Pick(6)];
    s.Box(x - 0.62f, low, 1.24f, high).Fill(0x20142a, 0.15f);
    s.Box(x - 0.5f, low + 0.12f, 1, high - 0.24f).Stroke(0.11f, sign, 1.3f);
    // Letters stand 0.95 apart and stop 0.5 below the top of the sign. A height of 3.6 has room
    // for three, at 0.75, 1.7 and 2.65. Each rolls its own picture.
    for (float y = low + 0.75f; y < low + high - 0.5f; y += 0.95f)
        s.At(x, y, 0.3f, [&] { NeonPicture(s, dice.Pick(4), sign); });
    s.Soft(x, low + high * 0.5f, 2, high * 0.7f, sign, 0.2f, 0.8f);
}
}

const ThingKinds& Downtown()
{
    // The bounds have to hold the largest rolls. A tower of 130 with its needle ends at 129 + 28.6
    // = 157.6, under 175, and a house of 16 with its roof at 17.5, under 19.
    static const ThingKinds kinds = {
        {"skyscraper", {-13, 13, 175, 0, Skyscraper}},
        {"shophouse", {-5.8f, 5.8f, 19, 0, ShopHouse}},
    };
    return kinds;
}
