/*
 * Paints a rock face from a relief that tells how far each pixel's rock stands out. The
 * constructor reads sizes, colours and waterfalls from the scene, and after that nothing changes.
 * Paint lets Carve fill relief, greenery and edge from Edge, Rock and Green, then lights what
 * Colour returns. These take metres from the picture's middle and above the foot, divide them by
 * mUnit so that a higher cliff has larger forms, and ask Water for the same channels, so that
 * notch, hollow and wet rock line up.
 */
#include "tools/photos/Cliff.h"

#include "tools/photos/Noise.h"

namespace {
// The nearest of many blocks that stand in rows: how far it leans out and how it is turned.
float Blocks(float x, float y)
{
    const float fx = std::floor(x), fy = std::floor(y);
    float nearest = 9, out = 0;
    for (int dy = -1; dy <= 1; ++dy)
        for (int dx = -1; dx <= 1; ++dx) {
            // Noise at a cell's own numbers gives the same block to every place that looks at it.
            // Neighbouring cells are searched because their shifted centres may be nearer than
            // this cell's own.
            const float cx = fx + dx, cy = fy + dy, chance = Noise(cx * 0.71f + 0.5f, cy * 0.53f + 0.2f),
                        other = Noise(cx * 0.37f + 7.3f, cy * 0.91f + 3.7f);
            const float ox = x - cx - 0.5f - chance * 0.6f, oy = y - cy - 0.5f - other * 0.6f, away = ox * ox + oy * oy;
            if (away > nearest)
                continue;
            nearest = away;
            out = chance + ox * other * 1.6f - oy * (0.5f + chance);
        }
    return out;
}

// Round heads of leaves, side by side.
float Heads(float x, float y)
{
    const float fx = std::floor(x), fy = std::floor(y);
    float best = 0;
    for (int dy = -1; dy <= 1; ++dy)
        for (int dx = -1; dx <= 1; ++dx) {
            const float cx = fx + dx, cy = fy + dy;
            const float ox = x - cx - 0.5f - 0.6f * Noise(cx * 0.77f + 0.3f, cy * 0.59f + 0.7f),
                        oy = y - cy - 0.5f - 0.6f * Noise(cx * 0.43f + 9.1f, cy * 0.87f + 4.2f);
            // The highest head counts, not the nearest, so heads meet without a jump. Half a cell
            // from its centre a head is 1 - 0.25 * 1.5 = 0.625 high, and gaps stay at 0.
            best = std::max(best, 1 - (ox * ox + oy * oy) * 1.5f);
        }
    return best;
}

// Running means both ways, which tells hollows from what stands out.
Grid<float> Blurred(const Grid<float>& sharp, int radius)
{
    Grid<float> rows(sharp.w, sharp.h), both(sharp.w, sharp.h);
    const float part = 1.0f / (2 * radius + 1);
    for (int y = 0; y < sharp.h; ++y) {
        // The first value also fills the window before the border: a radius of 2 counts it three
        // times, then adds two neighbours. Sliding the window costs the same however wide it is.
        float sum = sharp.At(0, y) * (radius + 1);
        for (int i = 1; i <= radius; ++i)
            sum += sharp.Near(i, y);
        for (int x = 0; x < sharp.w; ++x) {
            rows.At(x, y) = sum * part;
            sum += sharp.Near(x + radius + 1, y) - sharp.Near(x - radius, y);
        }
    }
    for (int x = 0; x < sharp.w; ++x) {
        float sum = rows.At(x, 0) * (radius + 1);
        for (int i = 1; i <= radius; ++i)
            sum += rows.Near(x, i);
        for (int y = 0; y < sharp.h; ++y) {
            both.At(x, y) = sum * part;
            sum += rows.Near(x, y + radius + 1) - rows.Near(x, y - radius);
        }
    }
    return both;
}
}

// mUnit is reckoned from mHigh, so mHigh has to stay declared before it.
Cliff::Cliff(const SceneLine& line, const Scene& scene, const View& view)
    : mHigh(line.Number("high", 70)),
      mUnit(mHigh / 70),
      mSeed(line.Number("seed", 1) * 17.3f),
      mBushes(line.Number("bushes", 0.5f)),
      mRock(scene.One("place").Colour("rock", 0x9a9488) * scene.One("place").Colour("tint", 0xffffff))
{
    const std::string& season = scene.One("season").noun;
    mLeaves[0] = Rgb(season == "autumn" ? 0x9a3a1c : season == "winter" ? 0x8aa0b8 : 0x28602c);
    mLeaves[1] = Rgb(season == "autumn" ? 0xf0a838 : season == "winter" ? 0xffffff : 0x84b446);
    // The picture's width at the cliff's distance. Sides are shares of it, so the default of -0.6
    // to 0.6 runs past both borders.
    const float z = line.Number("z", 80), metres = view.width / view.focal * z;
    const Span side = line.Range("x", {-0.6f, 0.6f});
    mLeft = side.from * metres;
    mRight = side.to * metres;
    // Find's answer is compared by address, so line must be the scene's own object and not a copy.
    // Of two cliffs at one distance, only the first gets the waterfall.
    for (const SceneLine* fall : scene.All("move"))
        if (fall->noun == "waterfall" && Find(scene, fall->Number("z", 100)) == &line)
            mChannels.push_back({fall->Number("x", 0) * metres, fall->Number("wide", 8) * 0.5f});
}

const SceneLine* Cliff::Find(const Scene& scene, float z)
{
    for (const SceneLine* line : scene.All("put"))
        if (line->noun == "cliff" && std::fabs(line->Number("z", 80) - z) < 0.5f)
            return line;
    return nullptr;
}

float Cliff::Water(float x, float reach) const
{
    float water = 0;
    for (const Channel& channel : mChannels) {
        const float off = (x - channel.x) / (channel.half * reach);
        // The fourth power makes a flat bed with steep banks: 1 in the middle, 0.37 at
        // channel.half * reach and almost 0 at twice that. The maximum keeps overlapping channels
        // from adding up past 1.
        water = std::max(water, std::exp(-off * off * off * off));
    }
    return water;
}

float Cliff::Edge(float x) const
{
    const float u = x / mUnit + mSeed;
    // Land that ends inside the picture comes down in great steps.
    const float inside = std::min(x - mLeft, mRight - x) / (mHigh * 0.55f), steps = Clamp01(inside) * 3,
                whole = std::floor(steps);
    // Each of the three steps climbs in its first three quarters and is level in the rest. With
    // mHigh 70, side is full 38.5 m from an end; halfway there steps is 1.5, and side lies between
    // 1/3 and 2/3.
    const float side = inside >= 1 ? 1 : (whole + Smooth(0, 0.75f, steps - whole)) / 3;
    const float rough = 0.20f * Noise(u / 40, 0.7f) + 0.09f * Noise(u / 12, 3.7f) + 0.03f * Layers(u / 4, 2.7f, 3);
    return mHigh * side * (0.88f + rough * (1 - Water(x, 1.6f)) - 0.03f * Water(x, 1.05f));
}

float Cliff::Rock(float x, float up) const
{
    const float u = x / mUnit + mSeed, v = up / mUnit;
    const float bend = u + 5 * Noise(u / 24, v / 30);
    // Buttresses, then layers that step back, each with its own face, then blocks and grain.
    const float great = 13 * Ridges(bend / 46, v / 170 + mSeed, 2);
    const float layers = v / 10 + 0.7f * Noise(u / 30, v / 50), floor = std::floor(layers), part = layers - floor;
    // Each layer lies 2.2 units further back than the one below. The step is finished before part
    // reaches 1, and the face below has then turned into the next layer's, so nothing jumps where
    // floor changes.
    const float back = -2.2f * (floor + Smooth(0.74f, 0.96f, part));
    const float face =
        2.6f * Mix(Noise(bend / 13, floor * 7.7f), Noise(bend / 13, floor * 7.7f + 7.7f), Smooth(0.9f, 1, part));
    return mUnit * (great + back + face + 2.3f * Blocks(bend / 5.5f, v / 9) + 0.9f * Blocks(bend / 2.1f, v / 3.1f + 9) +
                    0.35f * Layers(u / 1.7f, v / 1.7f, 3) - 7 * Water(x, 1.35f));
}

float Cliff::Green(float x, float up, float under, float flat) const
{
    const float u = x / mUnit + mSeed, v = up / mUnit, below = under / mUnit;
    const float patch = Layers(u / 15, v / 11 + 3, 3);
    const float fringe = Smooth(7, 1, below + 5 * Noise(u / 2.6f, 4.4f));
    // Water clears what grows below the edge but leaves the growth on the edge itself.
    return Clamp01(Smooth(0.25f, 0.6f, flat * 0.9f + patch * 0.9f + mBushes - 0.5f) +
                   fringe * Smooth(-0.2f, 0.4f, mBushes)) *
           (1 - Water(x, 1.15f) * Smooth(0, 1.5f, below));
}

Pixel Cliff::Colour(float x, float up, float green, float steep) const
{
    const float u = x / mUnit + mSeed, v = up / mUnit;
    const float band = Noise(3.1f + u / 60, v / 5 + 0.4f * Noise(u / 20, v / 20)), grain = Layers(u / 4, v / 4, 3);
    Pixel rock = mRock * (0.92f + 0.24f * band + 0.3f * grain);
    // Water has run down here for a long time.
    const float streak = Smooth(0.15f, 0.55f, Noise(u / 1.9f, v / 40 + 2)) * 0.35f + 0.45f * Water(x, 1.9f);
    rock *= 1 - streak * Smooth(0.1f, 0.4f, steep);
    const Pixel leaves =
        Mix(mLeaves[0], mLeaves[1], Clamp01(0.45f + 0.6f * Noise(u / 1.3f, v / 1.3f) + 0.5f * Noise(u / 12, v / 12)));
    Pixel colour = Mix(rock, leaves, green);
    colour[3] = 1;
    return colour;
}

Cliff::Face Cliff::Carve(int width, int height, float scale) const
{
    const auto side = [&](int x) { return mLeft + (x + 0.5f) / scale; };
    const auto up = [&](int y) { return (height - y - 0.5f) / scale; };
    // Places above the edge start far behind the rock, so they throw no shadow on it.
    Face face{Grid<float>(width, height, -99), Grid<float>(width, height), {}};
    for (int x = 0; x < width; ++x)
        face.edge.push_back(Edge(side(x)));
    // Two metres above the edge are carved too, so that slopes taken at the edge find rock beside
    // them and not the -99.
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            if (up(y) < face.edge[x] + 2)
                face.relief.At(x, y) = Rock(side(x), up(y));
    // Bushes stand on what lies flat enough, and on the edge.
    const int reach = std::max(1, static_cast<int>(1.2f * mUnit * scale));
    // Slopes have to come from the bare rock; without the copy, bushes already grown in the rows
    // above would change them.
    const Grid<float> bare = face.relief;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            if (up(y) >= face.edge[x] + 2)
                continue;
            // Rows run downwards, so the slope is positive where the rock below stands further
            // out, as on a ledge. A slope of 1 counts as 0.71 flat.
            const float slope = (bare.Near(x, y + reach) - bare.Near(x, y - reach)) * scale / (2 * reach);
            const float grown = Green(side(x), up(y), face.edge[x] - up(y), slope / std::sqrt(1 + slope * slope));
            const float u = side(x) / mUnit, v = up(y) / mUnit;
            face.green.At(x, y) = grown;
            face.relief.At(x, y) +=
                grown * mUnit * (1.5f * Heads(u / 2.3f, v / 1.9f) + 0.5f * Heads(u / 0.8f, v / 0.7f));
        }
    return face;
}

Sprite Cliff::Paint(const Light& light, float scale) const
{
    const int width = std::max(4, static_cast<int>((mRight - mLeft) * scale)),
              height = std::max(4, static_cast<int>(mHigh * 1.1f * scale));
    Sprite sprite{Image(width, height), -mLeft * scale, static_cast<float>(height), scale};
    const Face face = Carve(width, height, scale);
    const Grid<float>& relief = face.relief;
    const Grid<float> smooth = Blurred(relief, std::max(1, static_cast<int>(2.2f * mUnit * scale)));
    // What stands out between a place and the sun throws its shadow.
    const auto sunny = [&](int x, int y) {
        float open = 1;
        for (float way = 0.7f * mUnit; way < 16 * mUnit; way *= 1.55f) {
            // The ray towards the sun leaves the face by -toSun[2] for each metre. Rock that
            // stands above it by a quarter of the way takes all the light: 0.5 m at 4 m leaves
            // half.
            const float over = relief.Near(x + static_cast<int>(way * light.toSun[0] * scale),
                                           y - static_cast<int>(way * light.toSun[1] * scale));
            open = std::min(open, 1 - (over - relief.At(x, y) + way * light.toSun[2]) / (0.25f * way));
        }
        return Clamp01(open);
    };
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            // Serves as the pixel's cover: half where the edge passes through its middle.
            const float up = (height - y - 0.5f) / scale, below = (face.edge[x] - up) * scale + 0.5f;
            if (below <= 0)
                continue;
            const float across = (relief.Near(x + 1, y) - relief.Near(x - 1, y)) * scale * 0.5f,
                        along = (relief.Near(x, y - 1) - relief.Near(x, y + 1)) * scale * 0.5f,
                        length = 1 / std::sqrt(1 + across * across + along * along);
            const float hollow = std::clamp(1 + 0.22f * (relief.At(x, y) - smooth.At(x, y)) / mUnit, 0.45f, 1.25f);
            Pixel colour = Colour(mLeft + (x + 0.5f) / scale, up, face.green.At(x, y), 1 + along * length) *
                           light.On(-across * length, -along * length, -length, sunny(x, y)) * hollow;
            colour[3] = 1;
            sprite.picture.At(x, y) = colour * Clamp01(below);
        }
    return sprite;
}
