/*
 * Draws a deer and a sheep as flat side views out of filled curves, ovals and boxes, and lists
 * them by name in a table that Animals hands out. Shapes are painted from back to front, so the
 * order of the calls decides what covers what. Both drawings ignore their dice, so nothing in them
 * varies by chance.
 */
#include "tools/photos/ThingKind.h"

namespace {
void Deer(Sketch& s, Dice&)
{
    // The far legs come first, in the darker brown, then the near pair 0.14 to their right. The
    // body is painted after them and hides their tops.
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
    // Both antlers grow from one spot and part by lean: their tips land at x 0.68 and 0.96.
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
    // i % 3 lifts the tufts by 0, 0.06 or 0.12 and i % 2 alternates two whites, so that nine plain
    // ovals read as wool.
    for (int i = 0; i < 9; ++i)
        s.Oval(-0.4f + i * 0.1f, 0.62f + 0.06f * (i % 3), 0.2f, 0.19f).Fill(i % 2 ? 0xf8f4ea : 0xeae4d8);
    s.Oval(0.56f, 0.74f, 0.14f, 0.11f).Fill(0x3a3034);
}

}

const ThingKinds& Animals()
{
    static const ThingKinds kinds = {
        {"deer", {-0.9f, 1.3f, 2.6f, 0, Deer}},
        {"sheep", {-0.7f, 0.8f, 1, 0, Sheep}},
    };
    return kinds;
}
