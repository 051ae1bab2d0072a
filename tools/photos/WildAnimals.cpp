/*
 * Draws large animals from the side, all facing right, as flat shapes with the ground at height 0.
 * Each function paints from back to front: legs first, then the body that hides their tops, then
 * head and details. Outlines are built point by point in the Sketch and end with a fill or stroke,
 * so the order of calls decides both the form and what covers what. WildAnimals hands out the
 * table that ties each name to its extent and its function.
 */
#include "tools/photos/ThingKind.h"

namespace {
// Legs of a beast from the ground up to its belly, those on the far side darker.
void Legs(Sketch& s, std::initializer_list<float> places, float high, float half, std::uint32_t far, std::uint32_t near)
{
    // Places come in pairs, the far leg before its near one, so that the near leg overlaps it: for
    // the elephant -1.5 and 0.7 are far.
    bool isFar = true;
    for (const float x : places) {
        s.Shape({{x - half * 0.8f, 0}, {x + half * 0.8f, 0}, {x + half * 1.3f, high}, {x - half * 1.3f, high}})
            .Fill(isFar ? far : near);
        isFar = !isFar;
    }
}

// The dice go unnamed where nothing varies; the parameter stays because the table holds functions
// of one form.
void Elephant(Sketch& s, Dice&)
{
    Legs(s, {-1.5f, -1.1f, 0.7f, 1.1f}, 1.8f, 0.3f, 0x5a5a6a, 0x8a8894);
    s.Move(-2.1f, 1.8f)
        .Curve(-2.2f, 3.6f, 0, 3.7f, 1.3f, 3.3f)
        .Curve(2.1f, 3, 1.8f, 1.5f, 0.9f, 1.3f)
        .Curve(0, 1.1f, -1.6f, 1.1f, -2.1f, 1.8f)
        .Close()
        .Rise(0x6a6878, 0xa8a4ac);
    s.Oval(1.9f, 2.9f, 0.8f, 0.75f).Rise(0x72707e, 0xa8a4ac);
    s.Move(2.3f, 3)
        .Curve(3.1f, 2.6f, 2.8f, 1.2f, 3, 0.7f)
        .Curve(3.2f, 0.4f, 3.5f, 0.6f, 3.4f, 0.9f)
        .Stroke(0.34f, 0x8e8c98);
    s.Move(2.4f, 2.3f).Curve(2.8f, 1.8f, 3.2f, 1.9f, 3.5f, 2.1f).Stroke(0.13f, 0xfff4dc);
    s.Move(1.5f, 3.5f)
        .Curve(0.4f, 3.7f, 0.3f, 2.2f, 1.1f, 1.9f)
        .Curve(1.8f, 2.2f, 1.9f, 3, 1.5f, 3.5f)
        .Close()
        .Round(0x686676, 0x98949e);
    s.Oval(2.3f, 3.1f, 0.07f, 0.08f).Fill(0x1a1a20);
    s.Move(-2, 2.9f).Curve(-2.5f, 2.4f, -2.3f, 1.8f, -2.4f, 1.5f).Stroke(0.1f, 0x6a6878);
}

void Giraffe(Sketch& s, Dice& dice)
{
    Legs(s, {-0.9f, -0.6f, 0.5f, 0.8f}, 2.2f, 0.12f, 0xb07a3c, 0xe8b464);
    s.Move(-1.1f, 2.1f)
        .Curve(-1.2f, 3, -0.2f, 3.1f, 0.5f, 3.3f)
        .Line(1.6f, 5.6f)
        .Line(2, 5.4f)
        .Curve(1.5f, 4, 1.3f, 2.6f, 0.9f, 2)
        .Close()
        .Rise(0xd89a4a, 0xf8cc80);
    s.Move(1.5f, 5.5f)
        .Curve(1.7f, 5.9f, 2.2f, 5.8f, 2.7f, 5.3f)
        .Curve(2.5f, 5.1f, 2.1f, 5.2f, 1.9f, 5.2f)
        .Close()
        .Fill(0xf0c074);
    for (int i = 0; i < 30; ++i) {
        // The first 15 patches scatter over the body, the others climb the neck in even steps from
        // (0.7, 2.9) to about (1.6, 5.1). One more roll here would shift what the same dice give
        // afterwards.
        const float t = i / 30.0f, x = t < 0.5f ? -0.9f + t * 3.2f : 0.7f + (t - 0.5f) * 2,
                    y = t < 0.5f ? dice.Roll(2.25f, 2.9f) : 2.9f + (t - 0.5f) * 4.8f;
        s.Oval(x + dice.Roll(-0.08f, 0.12f), y, 0.12f, 0.1f).Fill(0x9a5c28);
    }
    s.Move(1.75f, 5.8f).Line(1.7f, 6.1f).Stroke(0.07f, 0x7a4a24);
    s.Move(-1.1f, 2.7f).Line(-1.3f, 1.7f).Stroke(0.06f, 0x7a4a24);
    s.Oval(2.1f, 5.62f, 0.045f, 0.05f).Fill(0x1a1410);
}

// The shape that horse and zebra share. It rolls no dice, so the stripes can be placed on it by
// fixed numbers.
void HorseShape(Sketch& s, std::uint32_t dark, std::uint32_t bright, std::uint32_t mane)
{
    Legs(s, {-0.8f, -0.6f, 0.5f, 0.7f}, 0.95f, 0.09f, dark, bright);
    s.Move(-1, 1)
        .Curve(-1.1f, 1.7f, -0.3f, 1.6f, 0.4f, 1.6f)
        .Line(0.9f, 2.25f)
        .Curve(1.05f, 2.35f, 1.2f, 2.2f, 1.5f, 1.8f);
    // Goes on with the outline above: nothing else may be drawn before Close.
    s.Line(1.36f, 1.7f)
        .Line(1.05f, 1.9f)
        .Curve(0.95f, 1.5f, 0.95f, 1.2f, 0.7f, 0.9f)
        .Curve(0.2f, 0.7f, -0.7f, 0.75f, -1, 1)
        .Close()
        .Rise(dark, bright);
    s.Move(0.85f, 2.25f).Curve(0.6f, 2.1f, 0.4f, 1.8f, 0.25f, 1.6f).Stroke(0.14f, mane);
    s.Move(-1, 1.5f).Curve(-1.4f, 1.4f, -1.3f, 0.9f, -1.4f, 0.6f).Stroke(0.13f, mane);
    s.Oval(1.12f, 2.08f, 0.03f, 0.035f).Fill(0x14100e);
}

void Horse(Sketch& s, Dice& dice)
{
    const std::uint32_t coats[][3] = {{0x7a4424, 0xc07a44, 0x3a2014},
                                      {0xa8a098, 0xf8f2e8, 0xd8ccc0},
                                      {0x3a302c, 0x6a5850, 0x1a1414},
                                      {0xb8864c, 0xf0c488, 0xfff0d4}};
    // The 4 must match the rows above. One pick takes dark, bright and mane together, so that they
    // suit each other.
    const auto& coat = coats[dice.Pick(4)];
    HorseShape(s, coat[0], coat[1], coat[2]);
}

void Zebra(Sketch& s, Dice&)
{
    HorseShape(s, 0xd0ccd0, 0xffffff, 0x24202a);
    for (int i = 0; i < 9; ++i)
        s.Move(-0.85f + i * 0.19f, 0.86f)
            .Curve(-0.8f + i * 0.19f, 1.1f, -0.9f + i * 0.19f, 1.3f, -0.85f + i * 0.19f, 1.55f)
            .Stroke(0.07f, 0x24202a);
    // Up the neck the stripes get shorter as it narrows, from 0.33 across to 0.12.
    for (int i = 0; i < 4; ++i)
        s.Move(0.55f + i * 0.13f, 1.62f + i * 0.17f).Line(0.88f + i * 0.06f, 1.45f + i * 0.15f).Stroke(0.06f, 0x24202a);
}

void Buffalo(Sketch& s, Dice&)
{
    Legs(s, {-1, -0.75f, 0.6f, 0.85f}, 0.9f, 0.14f, 0x2c2a34, 0x54505c);
    s.Move(-1.3f, 1)
        .Curve(-1.4f, 1.9f, 0.2f, 1.9f, 0.9f, 1.7f)
        .Curve(1.3f, 1.5f, 1.1f, 0.8f, 0.7f, 0.65f)
        .Curve(0, 0.5f, -1, 0.6f, -1.3f, 1)
        .Close()
        .Rise(0x34323e, 0x74707c);
    s.Move(1, 1.75f)
        .Curve(1.5f, 1.8f, 1.9f, 1.3f, 1.85f, 1)
        .Curve(1.6f, 0.9f, 1.2f, 1.1f, 1, 1.2f)
        .Close()
        .Fill(0x5a5662);
    s.Move(1.2f, 1.7f).Curve(0.9f, 2.1f, 0.5f, 2.1f, 0.3f, 1.95f).Stroke(0.12f, 0xe8dcc4);
    s.Move(-1.3f, 1.5f).Line(-1.5f, 0.7f).Stroke(0.07f, 0x34323e);
}

void Camel(Sketch& s, Dice&)
{
    // Unlike in Legs, one colour serves all four, the same as the dark tone of the body.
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
}

const ThingKinds& WildAnimals()
{
    // The first three numbers lie a little outside the drawing to the left, right and top: the
    // horse's muzzle ends at 1.5 and its head at about 2.3, within 1.6 and 2.5. A drawing that
    // grows needs them to grow too.
    static const ThingKinds kinds = {
        {"elephant", {-2.6f, 3.7f, 3.9f, 0, Elephant}}, {"giraffe", {-1.5f, 2.8f, 6.2f, 0, Giraffe}},
        {"horse", {-1.6f, 1.6f, 2.5f, 0, Horse}},       {"zebra", {-1.6f, 1.6f, 2.5f, 0, Zebra}},
        {"buffalo", {-1.7f, 2, 2.3f, 0, Buffalo}},      {"camel", {-1.3f, 2.3f, 2.9f, 0, Camel}},
    };
    return kinds;
}
