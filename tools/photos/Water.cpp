/*
 * Paints water row by row from waves whose phases are worked out once. The constructor picks eight
 * waves for each row, of sizes visible at its distance, and stores their phases for each pixel.
 * PaintRow only moves these phases on, adds up the sines as slopes, and lets the slopes shift the
 * mirror image and shape crests, foam and glow. The sums and places are kept in members that each
 * call overwrites, so one object can paint only one row at a time.
 */
#include "tools/photos/Water.h"

#include "tools/photos/Noise.h"

namespace {
// The sine of a part of a turn, near enough for waves and quick to work out for many at once.
inline float Sine(std::uint16_t phase)
{
    const float turn = static_cast<float>(static_cast<std::int16_t>(phase)) * (1 / 65536.0f);
    // A parabola for each half turn: a quarter, phase 16384, gives 0.25 * (8 - 4) = 1, and an
    // eighth gives 0.75 where the true sine is 0.71.
    return turn * (8 - 16 * std::fabs(turn));
}

std::uint16_t Phase(float turns)
{
    // The floor brings negative turns into range, -0.25 becoming 49152. A part that rounds up to 1
    // gives 65536, which the step through a wider integer wraps to 0.
    return static_cast<std::uint16_t>(static_cast<std::int32_t>((turns - std::floor(turns)) * 65536));
}
}

Water::Water(const Scene& scene, const View& view, float loop)
    : mView(view), mFirst(std::clamp(static_cast<int>(view.horizon), 0, view.height))
{
    const SceneLine& line = scene.One("water");
    mRough = line.Number("waves", 0.5f);
    mMirror = line.Number("mirror", 0.45f);
    mDeep = line.Colour("deep", 0x14506a);
    mShallow = line.Colour("shallow", 0x4fd0c0);
    mHasShallows = line.Has("shallow");
    mGlow = line.Number("glow", 0);
    const int rows = view.height - mFirst;
    mPhases.resize(static_cast<std::size_t>(rows) * Waves * view.width);
    mRowWaves.resize(static_cast<std::size_t>(rows) * Waves);
    mSlope.resize(view.width);
    mCross.resize(view.width);
    mPlaces.resize(view.width);
    for (int row = 0; row < rows; ++row) {
        const float below = std::max(0.6f, mFirst + row + 0.5f - view.horizon);
        // The distance at which this row meets the water, View::Y solved for z at height 0: focal
        // 1000, eye 2 and 100 rows below the horizon give 20 metres.
        const float z = view.focal * view.eye / below;
        // Waves shorter than a few rows can't be seen; each row shows the sizes that can.
        const float smallest = std::log2(std::max(0.5f, 4.5f * z / below));
        for (int k = 0; k < Waves; ++k) {
            // Four directions in each of two sizes, the second twice as long. At 20 metres and 100
            // rows, smallest is log2(0.9) = -0.15, so the lengths are 0.5 and 1, and the shorter
            // has a share of just 0.15; it fades to nothing before the floor steps up.
            const float octave = std::floor(smallest) + static_cast<float>(k / 4), length = std::exp2(octave);
            const float share = k / 4 == 0 ? 1 - (smallest - std::floor(smallest)) : 1;
            const float angle = 1.5708f + (static_cast<float>(k % 4) - 1.5f) * 0.42f + 0.13f * octave;
            // A whole number of cycles brings each wave back to where it began when turn reaches
            // 1. With a loop of 8, length 1 gives 8 cycles and length 4 gives 4.
            const float cycles = std::max(1.0f, std::round(loop * std::sqrt(1.56f / length) * 0.8f));
            mRowWaves[static_cast<std::size_t>(row) * Waves + k] = {share, k % 2 ? cycles : -cycles};
            std::uint16_t* phase = &mPhases[(static_cast<std::size_t>(row) * Waves + k) * view.width];
            for (int x = 0; x < view.width; ++x) {
                const float side = (x + 0.5f - view.width * 0.5f) / view.focal * z;
                phase[x] = Phase((side * std::cos(angle) + z * std::sin(angle)) / length +
                                 0.9f * Noise(side / length * 0.31f + k * 7.7f, z / length * 0.31f));
            }
        }
    }
}

// Columns count from the left edge of the picture, in out as well. Pixels that something solid
// covers are left as they are.
void Water::PaintRow(int row, int from, int to, float turn, const Plate& plate, const Light& light, const Image& mirror,
                     Pixel* out)
{
    const int width = mView.width, index = std::max(0, row - mFirst);
    std::fill(mSlope.begin(), mSlope.end(), 0.0f);
    std::fill(mCross.begin(), mCross.end(), 0.0f);
    for (int k = 0; k < Waves; ++k) {
        const RowWave wave = mRowWaves[static_cast<std::size_t>(index) * Waves + k];
        const std::uint16_t* phase = &mPhases[(static_cast<std::size_t>(index) * Waves + k) * width];
        float* target = k % 4 == 3 ? mCross.data() : mSlope.data();
        const std::uint16_t moved = Phase(wave.cycles * turn);
        const float strength = wave.strength * 0.25f;
        for (int x = from; x < to; ++x)
            target[x] += strength * Sine(static_cast<std::uint16_t>(phase[x] + moved));
    }
    const float below = std::max(0.5f, row + 0.5f - mView.horizon) / mView.focal;
    const float grazing = below / std::sqrt(1 + below * below);
    const float shine = mMirror + (0.97f - mMirror) * std::pow(1 - grazing, 5.0f);
    const float reach = mRough * 0.085f * mView.focal * below / (below + 0.07f);
    const Pixel ambient = light.shade * 0.75f + light.sun * 0.35f;
    const Pixel deep = mDeep * ambient, shallow = mShallow * ambient;
    const float sunX = (0.5f + light.sunSide) * width, path = width * (0.035f + 0.12f * below);
    const float glitter =
        light.sunUp > -0.02f && light.sunUp < 0.7f ? (light.isMoon ? 1.6f : 3.2f) * std::min(1.0f, mRough * 2) : 0;
    // Which place each pixel mirrors: plain numbers in a row are worked out many at a time.
    const float right = static_cast<float>(mirror.w) - 1.001f, low = static_cast<float>(mirror.h) - 1.001f;
    const float *slopes = mSlope.data(), *crosses = mCross.data();
    Place* places = mPlaces.data();
    for (int x = from; x < to; ++x) {
        // The mirror is read at half the picture's scale, so x = 101 without slope falls on 50.25:
        // cell 50 and a quarter of its neighbour. The limits keep that neighbour and the row below
        // inside, which needs a mirror of at least two by two cells.
        const float sx = std::clamp((x + 0.5f + crosses[x] * reach * 0.5f) * 0.5f - 0.5f, 0.0f, right);
        const float sy = std::clamp((row + 0.5f + slopes[x] * reach) * 0.5f - 0.5f, 0.0f, low);
        const int column = static_cast<int>(sx), line = static_cast<int>(sy);
        places[x] = {line * mirror.w + column, sx - static_cast<float>(column), sy - static_cast<float>(line)};
    }
    const Pixel* solid = plate.solid.Row(row);
    const float* bed = plate.bed.Row(row);
    for (int x = from; x < to; ++x) {
        if (solid[x][3] >= 0.999f)
            continue;
        const float slope = slopes[x];
        const Place place = places[x];
        const Pixel* first = mirror.cells.data() + place.cell;
        const Pixel seen = Mix(Mix(first[0], first[1], place.right),
                               Mix(first[mirror.w], first[mirror.w + 1], place.right), place.low);
        const float depth = bed[x];
        const float bottom = mHasShallows ? std::exp(-depth * 0.45f) : 0;
        const Pixel body = Mix(deep, shallow, bottom) * (1 + 0.35f * slope);
        const float mirrored = Clamp01(shine * (1 - bottom * 0.5f) + slope * 0.22f * mRough);
        Pixel colour = Mix(body, seen, mirrored);
        const float off = (x - sunX) / path;
        if (glitter > 0 && off * off < 9) {
            const float crest = std::max(0.0f, slope - 0.28f) * 2.6f;
            colour += light.glow * (glitter * crest * crest * std::exp(-off * off) * (1 - seen[3]));
        }
        // The band's middle swings between depths 0.03 and 0.29 once a loop and reaches 0.16 to
        // either side, so nothing is lost beyond 0.5.
        if (depth > 0 && depth < 0.5f && mRough > 0.25f) {
            const float foam =
                Smooth(0.16f, 0.0f, std::fabs(depth - 0.16f - 0.13f * Sine(Phase(turn + mSlope[x] * 0.15f))));
            colour = Mix(colour, ambient * 1.15f, foam * 0.75f);
        }
        if (mGlow > 0) {
            const float crest = std::max(0.0f, slope * 1.5f - 0.15f);
            colour += mShallow * (mGlow * (0.08f + crest * crest + 1.2f * Smooth(0.9f, 0.1f, depth)));
        }
        colour[3] = 1;
        out[x] = colour;
    }
}
