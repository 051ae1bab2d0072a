/*
 * Paints a near border over the plate, with the scene showing through its opening. PaintFraming
 * looks up a painter by the line's noun and asks it about each pixel; the painter is a plain
 * function of the place, the line and the light, and returns a colour already multiplied by its
 * cover. The result goes over the plate's solid picture, and where it is mostly opaque also into
 * its distance and sway, by which later drawing can tell that something stands close to the eye.
 */
#include "tools/photos/Framing.h"

#include "tools/photos/Noise.h"

namespace {
// What stands between the eye and the scene at a place of the picture; the cover is 0 where the view is open.
struct Border
{
    // Line and light are references, so a Border must not outlive the scene and plate it was made
    // from.
    const SceneLine& line;
    const Light& light;
    // Top and low are the picture's upper and lower edges in picture widths from the horizon: a
    // picture 1000 wide and 600 high with its horizon at row 400 has 0.4 and -0.2. The seed shifts
    // the noise.
    float top, low, seed;

    using Kind = Pixel (*)(const Border&, float side, float up);
    static Kind Find(const std::string& name);

    // Sunny is the share of direct sun; the shade is the same for all painters.
    Pixel Lit(Pixel colour, float sunny) const { return colour * (light.shade * 0.8f + light.sun * sunny); }
};

Pixel Cave(const Border& at, float side, float up)
{
    const float middle = (at.top + at.low) * 0.5f, half = (at.top - at.low) * 0.5f;
    // Scaled so that the opening's rim lies near 1 in both directions, before noise roughens it.
    const float dx = (side - at.line.Number("x", 0)) / (0.37f * at.line.Number("size", 1)),
                dy = (up - middle) / (half * 0.93f);
    const float rough = 0.30f * Layers(side * 4 + at.seed, up * 4, 5);
    // Stones hang from the roof and grow from the ground.
    const float hanging = dy > 0 ? 1.9f * std::pow(std::max(0.0f, Noise(side * 13 + at.seed, 1.5f)), 1.6f)
                                 : 0.7f * std::max(0.0f, Noise(side * 9 + at.seed, 7.5f));
    // Fourth powers make a rounded box rather than an ellipse. Depth is negative in the opening
    // and grows into the rock. The stones fade out towards half height, so they don't close the
    // view.
    const float depth = std::pow(dx * dx * dx * dx + dy * dy * dy * dy, 0.25f) - 0.98f + rough +
                        hanging * 0.5f * Smooth(0.25f, 0.75f, std::fabs(dy));
    const float cover = Smooth(0, 0.012f, depth);
    if (cover <= 0)
        return Pixel{};
    // The rim catches the light: the share of sun is 1.02 at the opening's edge and about 0.37 at
    // a depth of 0.1.
    const float grain = Layers(side * 11 + depth * 6, up * 11, 5), rim = std::exp(-depth * 13);
    return WithCover(at.Lit(at.line.Colour("colour", 0x5c5464) * (0.55f + 0.5f * grain), 0.12f + 0.9f * rim), cover);
}

Pixel RoundGate(const Border& at, float side, float up)
{
    const float middle = (at.top + at.low) * 0.5f, radius = 0.285f;
    // Distance beyond the round opening, negative inside it; the ring takes the first 0.036 and
    // the wall begins by 0.040.
    const float away = std::sqrt(side * side + (up - middle) * (up - middle)) - radius;
    const float cover = Smooth(0, 0.004f, away);
    if (cover <= 0)
        return Pixel{};
    const Pixel wall = at.line.Colour("colour", 0xf0e6dc) * (0.9f + 0.12f * Layers(side * 7 + at.seed, up * 7, 4));
    // A darker groove runs around the ring, centred 0.018 from the opening.
    const Pixel ring = Rgb(0x5a6068) * (0.8f + 0.5f * Smooth(0.01f, 0.025f, std::fabs(away - 0.018f)));
    return WithCover(at.Lit(Mix(ring, wall, Smooth(0.036f, 0.040f, away)), 0.16f + 0.25f * Clamp01(-side)), cover);
}

Pixel Window(const Border& at, float side, float up)
{
    const float middle = (at.top + at.low) * 0.5f, half = (at.top - at.low) * 0.5f;
    const float edge = std::max(std::fabs(side) - 0.34f, std::fabs(up - middle) - half * 0.9f);
    // Positive within 0.008 of the upright bar in the middle or of the crossbar, which sits above
    // half height.
    const float bars = 0.008f - std::min(std::fabs(side), std::fabs(up - middle - half * 0.25f));
    // The larger of the two joins the outer frame and the bars into one shape, so they share their
    // edge and shading.
    const float inside = std::max(edge, bars);
    const Pixel wood = Rgb(0xb07a4c) * (0.8f + 0.4f * Noise(side * 60, up * 4 + at.seed));
    const Pixel frame =
        WithCover(at.Lit(wood, 0.20f + 0.4f * Smooth(0.02f, 0, inside)), Smooth(-0.001f, 0.002f, inside));
    // Curtains fall from the rail in folds, held back further down.
    const float fall = Smooth(at.top, at.low, up);
    // Half the gap between the curtains: 0.23 at the rail, 0.32 at 0.6 of the way down and 0.27 at
    // the bottom.
    const float drawn = 0.23f + 0.09f * Smooth(0, 0.6f, fall) - 0.05f * Smooth(0.6f, 1, fall);
    const float curtain = std::fabs(side) - drawn;
    if (curtain <= 0 || edge > 0.05f)
        return frame;
    const float fold = 0.78f + 0.22f * std::sin(curtain * 160 + 2 * fall);
    const Pixel cloth = WithCover(at.Lit(at.line.Colour("colour", 0xe8604a) * fold, 0.42f), Smooth(0, 0.004f, curtain));
    // Both colours carry their cover, so the cloth's soft edge lets the frame or the open view
    // through.
    return cloth + frame * (1 - cloth[3]);
}

Pixel Branches(const Border& at, float side, float up)
{
    // Twigs reach in from the upper corners; leaves hang around them.
    const float hang = at.top - up, off = side + 0.03f;
    // How far down the leaves hang: apart from the noise, 0.07 near the middle and about 0.36 at
    // the left edge and 0.44 at the right.
    const float edge = 0.07f + 1.3f * off * off + 0.16f * Noise(side * 5 + at.seed, 2.5f);
    // The extra 0.3 leaves room for the uneven lower edge and for leaves reaching out of their
    // cells.
    if (hang > edge + 0.3f)
        return Pixel{};
    const float cell = 30, px = side * cell, py = up * cell;
    Pixel sum{};
    // Leaves are shifted and turned beyond their own cells, so the cells around the pixel must be
    // looked at too, or leaves would be cut at the borders.
    for (int dy = -1; dy <= 1; ++dy)
        for (int dx = -1; dx <= 1; ++dx) {
            const float cx = std::floor(px) + dx, cy = std::floor(py) + dy;
            // Taken from the cell and not from the pixel, so that all pixels of a leaf agree on
            // its place, turn and colour.
            const float chance = Noise(cx * 0.71f + at.seed, cy * 0.53f + 0.3f),
                        other = Noise(cx * 0.37f + 7.3f, cy * 0.91f + 1.7f);
            const float place = at.top - (cy + 0.5f) / cell;
            // Judged by the height of the cell's middle, so the lower edge follows the leaves
            // instead of slicing through them.
            if (place > edge + 0.16f * chance)
                continue;
            const float ox = px - cx - 0.5f - chance * 0.7f, oy = py - cy - 0.5f - other * 0.7f;
            const float turn = chance * 9, along = ox * std::cos(turn) + oy * std::sin(turn),
                        across = oy * std::cos(turn) - ox * std::sin(turn);
            const float leaf = Smooth(0, 0.12f, 1 - std::sqrt(along * along * 1.5f + across * across * 5));
            const Pixel colour =
                at.Lit(at.line.Colour("colour", 0x4a8a34) * (0.9f + 0.8f * other), 0.34f + 0.3f * chance);
            // Later cells lie over earlier ones, so the order of the loops decides which leaf is
            // in front.
            sum = WithCover(colour, leaf) + sum * (1 - leaf);
        }
    return sum;
}

Border::Kind Border::Find(const std::string& name)
{
    static const std::map<std::string, Kind> kinds = {
        {"cave", Cave}, {"gate", RoundGate}, {"window", Window}, {"branches", Branches}};
    // An unknown noun throws std::out_of_range; a new kind of border needs an entry in this table.
    return kinds.at(name);
}
}

void PaintFraming(Plate& plate, const Scene& scene)
{
    const SceneLine& line = scene.One("through");
    // Without such a line the plate stays untouched, and Find is not asked for an empty name.
    if (line.verb.empty())
        return;
    const View& view = plate.view;
    const float width = static_cast<float>(view.width);
    const Border border{line, plate.light, view.horizon / width, (view.horizon - view.height) / width,
                        line.Number("seed", 3) * 7.31f};
    const Border::Kind kind = Border::Find(line.noun);
    for (int y = 0; y < view.height; ++y)
        for (int x = 0; x < view.width; ++x) {
            const Pixel paint = kind(border, (x + 0.5f) / width - 0.5f, (view.horizon - y - 0.5f) / width);
            if (paint[3] <= 0)
                continue;
            Pixel& below = plate.solid.At(x, y);
            below = paint + below * (1 - paint[3]);
            // Soft edges keep the distance of the scene behind them. At 0.5, Seen hides movers
            // further than about 0.51 by the border's cover.
            if (paint[3] > 0.5f) {
                plate.distance.At(x, y) = 0.5f;
                // Leaves may sway, by 3.5 in a picture 1000 wide; stone and wood get 0, which also
                // clears what the scene behind had.
                plate.sway.At(x, y) = line.noun == "branches" ? width * 0.0035f : 0;
            }
        }
}
