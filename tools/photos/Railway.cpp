/*
 * Draws a train, the track under it and a trestle, each seen from the side. Railway() hands out
 * the table that ties a name to a drawing function and its bounds; Train puts its picture together
 * from Carriage and Engine, and those use Wheel and Barrel. Height 0 is the top of the rails for
 * both train and track. Nothing is sorted by depth: later shapes cover earlier ones, so the order
 * of the calls is part of the picture.
 */
#include "tools/photos/ThingKind.h"

namespace {
constexpr std::uint32_t Iron = 0x2c2a34, Brass = 0xffc95a;

// A wheel with spokes, its rim bright where the rail has polished it.
void Wheel(Sketch& s, float x, float radius, std::uint32_t colour, int spokes)
{
    // The centre lies one radius up, so a wheel of any size stands on height 0.
    s.Oval(x, radius, radius, radius).Fill(0xa8a4b0);
    s.Oval(x, radius, radius * 0.92f, radius * 0.92f).Fill(colour);
    s.Oval(x, radius, radius * 0.74f, radius * 0.74f).Fill(0x241a20);
    for (int i = 0; i < spokes; ++i) {
        // Each pass draws a whole diameter, so half a turn is enough, and 4 gives eight arms. They
        // reach 0.8 of the radius, past the dark disc at 0.74, and so end inside the rim.
        const float turn = i * 3.1416f / spokes + 0.2f, dx = std::cos(turn) * radius * 0.8f,
                    dy = std::sin(turn) * radius * 0.8f;
        s.Move(x - dx, radius - dy).Line(x + dx, radius + dy).Stroke(radius * 0.11f, colour);
    }
    s.Oval(x, radius, radius * 0.24f, radius * 0.24f).Round(Dim(colour), Brass);
}

// A round roof or boiler seen from the side: dark below, with a gleam along its upper part.
void Barrel(Sketch& s, float left, float low, float wide, float high, std::uint32_t dark, std::uint32_t bright)
{
    s.Box(left, low, wide, high * 0.62f).Rise(dark, bright);
    // The upper part begins at 0.61 and the lower one ends at 0.62, an overlap that leaves no
    // seam. Both are bright where they meet.
    s.Box(left, low + high * 0.61f, wide, high * 0.39f).Rise(bright, dark);
    s.Box(left, low + high * 0.64f, wide, high * 0.09f).Fill(0xffffff, 0, 0.4f);
}

// x is the left end of a body 12.6 long. Other parts stick out past it, from x - 0.55 to x +
// 12.85.
void Carriage(Sketch& s, float x)
{
    s.Box(x + 0.3f, 0.85f, 12, 0.4f).Fill(Iron);
    for (const float bogie : {2.5f, 10.1f}) {
        Wheel(s, x + bogie - 0.85f, 0.5f, 0x6a3a34, 4);
        Wheel(s, x + bogie + 0.85f, 0.5f, 0x6a3a34, 4);
        // Painted after the wheels, so it hides their upper parts.
        s.Shape({{x + bogie - 1.5f, 0.62f},
                 {x + bogie + 1.5f, 0.62f},
                 {x + bogie + 0.9f, 0.95f},
                 {x + bogie - 0.9f, 0.95f}})
            .Fill(0x4a4450);
    }
    s.Box(x - 0.55f, 1, 0.6f, 0.22f).Fill(Iron);
    s.Box(x, 1.15f, 12.6f, 1.45f).Rise(0x8a2228, 0xe0503c);
    s.Box(x, 2.6f, 12.6f, 1.5f).Rise(0xe8c890, 0xfff2d0);
    s.Box(x, 2.5f, 12.6f, 0.1f).Fill(Brass);
    s.Box(x, 1.35f, 12.6f, 0.07f).Fill(Brass);
    for (int i = 0; i < 7; ++i) {
        // The seven frames span x + 1.26 to x + 11.16 and just fit between the doors, which end at
        // x + 1.05 and begin again at x + 11.55. Another window or a wider step would run into a
        // door.
        const float left = x + 1.3f + i * 1.47f;
        s.Doorway(left + 0.5f, 2.72f, 0.54f, 3.5f, 3.95f).Fill(0x6a2c28);
        s.Doorway(left + 0.5f, 2.8f, 0.44f, 3.45f, 3.83f).Glass(0xffdc90, 1.2f, 0x88b4cc);
        s.Shape({{left + 0.2f, 2.8f}, {left + 0.42f, 2.8f}, {left + 0.78f, 3.5f}, {left + 0.56f, 3.5f}})
            .Fill(0xffffff, 0, 0.3f);
    }
    for (const float door : {0.15f, 11.55f}) {
        s.Box(x + door, 1.3f, 0.9f, 2.65f).Rise(0x7a1c24, 0xb8382e);
        s.Box(x + door + 0.2f, 2.75f, 0.5f, 0.9f).Glass(0xffdc90, 1, 0x88b4cc);
    }
    // The roof's outline goes on in the next statement. The pen keeps the unfinished path, so
    // nothing may be painted between the two.
    s.Move(x - 0.25f, 4.08f).Curve(x - 0.1f, 4.75f, x + 0.5f, 4.85f, x + 1, 4.85f).Line(x + 11.6f, 4.85f);
    s.Curve(x + 12.1f, 4.85f, x + 12.7f, 4.75f, x + 12.85f, 4.08f).Close().Rise(0x5a5866, 0xb8b4c0);
    s.Box(x + 0.6f, 4.6f, 11.4f, 0.1f).Fill(0xffffff, 0, 0.35f);
    for (const float vent : {3.0f, 6.3f, 9.6f})
        s.Box(x + vent - 0.25f, 4.8f, 0.5f, 0.28f).Fill(0x6a6674);
}

// Places here are fixed numbers, not offsets; Train sets its carriages to suit them.
void Engine(Sketch& s)
{
    // The tender with its coal.
    s.Box(16.9f, 0.9f, 4.6f, 0.35f).Fill(Iron);
    for (const float x : {17.8f, 19.2f, 20.6f})
        Wheel(s, x, 0.56f, 0xa83a30, 4);
    // The heap is uneven by a sine and not by dice, so it looks the same each time. The tender's
    // side comes next and hides the lower half of the lumps.
    for (int i = 0; i < 14; ++i)
        s.Oval(17.3f + 0.29f * i, 3.15f + 0.22f * std::fabs(std::sin(i * 1.9f)), 0.3f, 0.26f)
            .Fill(i % 2 ? 0x2a2830 : 0x3c3a44);
    s.Box(16.9f, 1.2f, 4.6f, 1.95f).Rise(0x14382f, 0x3f8a70);
    s.Box(17.1f, 1.4f, 4.2f, 1.55f).Stroke(0.07f, Brass);
    s.Box(16.8f, 3.1f, 4.8f, 0.12f).Fill(Brass);
    // Boiler, smokebox, chimney and domes.
    s.Box(22, 1.35f, 9.2f, 0.35f).Fill(0x8a2a28);
    // Each part overlaps the one before: the smokebox from 29.6 hides the boiler's front end at
    // 30.2, and the cab, painted later, hides its back end at 25.
    Barrel(s, 25, 1.75f, 5.2f, 2.15f, 0x14382f, 0x4f9a7c);
    Barrel(s, 29.6f, 1.7f, 1.5f, 2.25f, 0x1a1a20, 0x5a5866);
    for (const float band : {25.6f, 27.1f, 28.6f})
        s.Box(band, 1.75f, 0.1f, 2.15f).Fill(Brass);
    s.Shape({{29.95f, 3.8f}, {30.75f, 3.8f}, {30.85f, 5.1f}, {31.1f, 5.55f}, {29.6f, 5.55f}, {29.85f, 5.1f}})
        .Round(0x1a1a20, 0x5a5866);
    s.Box(29.5f, 5.5f, 1.7f, 0.2f).Round(0xb8802a, 0xffe08a);
    s.Doorway(28, 3.8f, 0.5f, 4.3f, 4.85f).Round(0xb8802a, 0xffe8a0);
    s.Doorway(26.4f, 3.8f, 0.32f, 4.1f, 4.45f).Round(0x14382f, 0x5fae8c);
    s.Oval(31.25f, 2.8f, 0.2f, 0.9f).Fill(0x4a4854);
    s.Box(30.9f, 3.95f, 0.55f, 0.6f).Fill(Brass);
    s.Oval(31.5f, 4.25f, 0.24f, 0.3f).Fill(0xfff4c0, 2);
    // The cab.
    s.Box(22, 1.5f, 3.1f, 3.1f).Rise(0x14382f, 0x3f8a70);
    s.Box(22.2f, 1.7f, 2.7f, 1.2f).Stroke(0.07f, Brass);
    s.Doorway(23.1f, 3.1f, 0.6f, 3.9f, 4.3f).Glass(0xffdc90, 1.1f, 0x88b4cc);
    s.Doorway(24.5f, 3.1f, 0.34f, 3.9f, 4.3f).Glass(0xffdc90, 1.1f, 0x88b4cc);
    s.Move(21.5f, 4.5f).Curve(22, 5.1f, 25, 5.1f, 25.6f, 4.5f).Close().Rise(0x3a3844, 0x8a8694);
    // Wheels, the rod that drives them, the cylinder, and what keeps cows off the line.
    for (const float x : {23.4f, 25.6f, 27.8f})
        Wheel(s, x, 0.98f, 0xc8382e, 6);
    Wheel(s, 30.1f, 0.55f, 0xc8382e, 4);
    s.Box(28.9f, 0.75f, 1.7f, 0.85f).Round(0x2a2830, 0x8a8694);
    // One rod at height 0.7, below the axles at 0.98, joins the three big wheels. The second runs
    // from the last of them into the cylinder and is painted after it, so its end stays in view.
    s.Move(23.4f, 0.7f).Line(27.8f, 0.7f).Stroke(0.17f, 0xd8d4dc);
    s.Move(27.8f, 0.7f).Line(29.2f, 1.15f).Stroke(0.14f, 0xd8d4dc);
    s.Shape({{31, 1.5f}, {31.3f, 1.5f}, {32.4f, 0.2f}, {31, 0.2f}}).Round(0x8a2228, 0xe0503c);
    for (const float x : {31.25f, 31.6f, 31.95f})
        s.Move(31.15f, 1.45f).Line(x, 0.25f).Stroke(0.06f, 0x4a1418);
}

void Train(Sketch& s, Dice&)
{
    // A body of 12.6 in a step of 13.4 leaves a gap of 0.8. The last carriage starts at 3.6 and
    // its roof ends at 16.45, just short of the tender at 16.8; a fifth would run into the engine.
    for (int car = 0; car < 4; ++car)
        Carriage(s, -36.6f + car * 13.4f);
    Engine(s);
}

// Rails on sleepers; their top is where a train stands.
void Track(Sketch& s, Dice& dice)
{
    // From the bottom up, the bed, the sleepers and the rail overlap a little, so no background
    // shows between them.
    s.Box(-42, -0.75f, 84, 0.35f).Rise(0x5a3a3c, 0xa07868);
    for (float x = -41.6f; x < 42; x += 0.85f)
        s.Box(x, -0.46f, 0.46f, 0.28f).Fill(dice.Pick(2) ? 0x8a6254 : 0x74504a);
    s.Box(-42, -0.2f, 84, 0.2f).Rise(0x5a5460, 0xe8e4ec);
}

// What carries rails over water, as high as a man.
void Trestle(Sketch& s, Dice&)
{
    for (float x = -39; x < 40; x += 6) {
        // Each leg stands twice as far out at the foot as at the top, 0.9 against 0.45. The deck
        // comes last and hides the tops.
        for (const float lean : {-0.9f, 0.9f})
            s.Shape({{x + lean * 0.5f - 0.2f, 1.8f},
                     {x + lean * 0.5f + 0.2f, 1.8f},
                     {x + lean + 0.22f, 0},
                     {x + lean - 0.22f, 0}})
                .Round(0x4a3038, 0xa87868);
        s.Move(x - 0.9f, 0.4f).Line(x + 0.7f, 1.5f).Stroke(0.14f, 0x7a5450);
    }
    s.Box(-42, 1.7f, 84, 0.4f).Rise(0x4a3038, 0x946c60);
}
}

const ThingKinds& Railway()
{
    // The numbers go with what is drawn: the train reaches from -37.15 to 32.4, and the deck of
    // the trestle ends at 2.1, under its 2.2. Move a shape outward and they have to follow.
    static const ThingKinds kinds = {
        {"train", {-37.4f, 32.6f, 6, 0.1f, Train}},
        {"track", {-42, 42, 0.1f, 0.8f, Track}},
        {"trestle", {-42, 42, 2.2f, 0, Trestle}},
    };
    return kinds;
}
