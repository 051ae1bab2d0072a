/*
 * Turns linear light into bytes for a screen. The constructor works out once what stays alike from
 * picture to picture: the tone curve, the grain and the shading of the corners. Then, for each
 * picture, the light is shrunk, capped and blurred into a glow with a quarter of the rows, and row
 * by row light and glow are mixed, looked up on the curve and rounded with grain. The glow buffers
 * are members, so a film develops one picture at a time, of the size it was built for.
 */
#include "tools/photos/Film.h"

#include "tools/photos/Noise.h"

#include <bit>
#include <cstring>

namespace {
constexpr int GrainSize = 128;
constexpr float Brightest = 8;

// The curve is looked up by the first bits of a number, its exponent and the half of its fraction that counts: as fine
// in the shadows as in the lights, and found without any reckoning.
constexpr int Octaves = 16, FractionBits = 9, Shift = 23 - FractionBits;
constexpr int CurveSize = Octaves << FractionBits;
constexpr int Darkest = (127 - Octaves) << FractionBits;
constexpr float LeastLight = 1.0f / (1 << Octaves), MostLight = 1 - 1.0f / (1 << 12);

// Four pixels side by side are worked out at once.
using Four = float __attribute__((vector_size(64)));
using FourPlaces = std::int32_t __attribute__((vector_size(64)));

// In a picture they may lie anywhere.
Four FourAt(const Pixel* pixels)
{
    Four four;
    std::memcpy(&four, pixels, sizeof four);
    return four;
}

// Light up to 0.55 passes unchanged; above it the curve bends and nears 1 without passing it, so 1
// comes out as about 0.83 and far brighter lamps still fit.
float Shoulder(float light)
{
    constexpr float start = 0.55f;
    if (light <= start)
        return light;
    const float over = (light - start) / (1 - start);
    return start + (1 - start) * (1 - std::exp(-over * 0.95f));
}

float Display(float linear)
{
    const float value = linear <= 0.0031308f ? linear * 12.92f : 1.055f * std::pow(linear, 1 / 2.4f) - 0.055f;
    // A gentle bend: deeper shadows, livelier lights.
    return value - 0.04f * std::sin(value * 6.2831853f);
}
}

Film::Film(int width, int height, float glow, float rich)
    : mCurve(CurveSize),
      mGrain(GrainSize * GrainSize),
      mGlow(width / 4, height / 4),
      mWideGlow(width / 16, height / 16),
      mGlowRows(width, height / 4),
      mCorner(width / 4),
      mIndex(width / 4),
      mGlowStrength(glow),
      mRich(rich)
{
    for (int i = 0; i < CurveSize; ++i) {
        const float part = std::bit_cast<float>(((i + Darkest) << Shift) + (1 << (Shift - 1)));
        // Kept in steps of 1/128 of a byte, at most 32640: with dust of up to 127 that makes
        // 32767, still 255 after the shift by 7.
        mCurve[i] = static_cast<std::uint16_t>(std::clamp(Display(Shoulder(part * Brightest)), 0.0f, 1.0f) * 255 * 128);
    }
    // The seed is fixed, so each film has the same grain, and it stands still from picture to
    // picture.
    Dice dice(5);
    for (std::uint16_t& grain : mGrain)
        grain = static_cast<std::uint16_t>((dice.Roll() + dice.Roll()) * 63.5f);
    for (int block = 0; block < width / 4; ++block) {
        const float side = (static_cast<float>(block) * 4 + 2) / width - 0.5f;
        mCorner[block] = side * side;
    }
}

void Film::Blur(Image& picture, int radius)
{
    // Two running means each way come close to a bell curve.
    std::vector<Pixel> line(std::max(picture.w, picture.h));
    const float part = 1.0f / (2 * radius + 1);
    const auto pass = [&](Pixel* start, int count, int stride) {
        for (int round = 0; round < 2; ++round) {
            // The window at the first pixel: what lies before the edge counts as the edge itself.
            // Radius 2 takes pixel 0 three times, then 1 and 2.
            Pixel sum = start[0] * static_cast<float>(radius + 1);
            for (int i = 1; i <= radius; ++i)
                sum += start[std::min(i, count - 1) * stride];
            for (int i = 0; i < count; ++i) {
                // Kept aside, since the windows that follow still need the old values.
                line[i] = sum * part;
                sum += start[std::min(i + radius + 1, count - 1) * stride] - start[std::max(i - radius, 0) * stride];
            }
            for (int i = 0; i < count; ++i)
                start[i * stride] = line[i];
        }
    };
    for (int y = 0; y < picture.h; ++y)
        pass(picture.Row(y), picture.w, 1);
    for (int x = 0; x < picture.w; ++x)
        pass(picture.cells.data() + x, picture.h, picture.w);
}

void Film::SpreadGlow(const Image& light)
{
    const auto shrink = [](const Image& from, Image& to, float limit) {
        for (int y = 0; y < to.h; ++y)
            for (int x = 0; x < to.w; ++x) {
                Pixel sum{};
                for (int row = 0; row < 4; ++row)
                    for (int column = 0; column < 4; ++column)
                        sum += from.At(x * 4 + column, y * 4 + row);
                sum *= 1 / 16.0f;
                const float bright = Brightness(sum);
                // Scales the colours alike, so the hue stays: at a limit of 6, a brightness of 12
                // is halved.
                to.At(x, y) = bright > limit ? sum * (limit / bright) : sum;
            }
    };
    shrink(light, mGlow, 6);
    shrink(mGlow, mWideGlow, 6);
    Blur(mGlow, std::max(1, mGlow.w / 90));
    Blur(mWideGlow, std::max(1, mWideGlow.w / 16));
    for (int y = 0; y < mGlow.h; ++y) {
        for (int x = 0; x < mGlow.w; ++x)
            mGlow.At(x, y) =
                (mGlow.At(x, y) * 0.6f + mWideGlow.Between((x + 0.5f) * 0.25f, (y + 0.5f) * 0.25f) * 0.4f) *
                mGlowStrength;
        // Waits until the whole row is mixed, since each block needs its right neighbour finished.
        Pixel* out = mGlowRows.Row(y);
        for (int x = 0; x < mGlow.w; ++x, out += 4) {
            const Pixel left = mGlow.Near(x - 1, y), here = mGlow.At(x, y), right = mGlow.Near(x + 1, y);
            // The four pixels lie 3/8 and 1/8 of a block to the left and right of its middle,
            // hence the weights.
            out[0] = left * 0.375f + here * 0.625f;
            out[1] = left * 0.125f + here * 0.875f;
            out[2] = here * 0.875f + right * 0.125f;
            out[3] = here * 0.625f + right * 0.375f;
        }
    }
}

void Film::DevelopRow(const Pixel* light, int row, int height, std::uint8_t* out)
{
    const float middle = static_cast<float>(row) / height - 0.5f, down = middle * middle;
    const float keep = 1 - 0.55f * mGlowStrength, grey = 1 - mRich;
    // The glow has a quarter of the rows.
    const float at = std::clamp((row + 0.5f) * 0.25f - 0.5f, 0.0f, mGlowRows.h - 1.0f);
    // Row 6 falls at 6.5 / 4 - 0.5 = 1.125, an eighth of the way from glow row 1 to row 2.
    const int above = static_cast<int>(at), below = std::min(above + 1, mGlowRows.h - 1);
    const Pixel *high = mGlowRows.Row(above), *low = mGlowRows.Row(below);
    for (int block = 0; block < mGlow.w; ++block) {
        // Corners keep about 1 - 1.2 * 0.5 * 0.5 = 0.7 of their light. The division fits light of
        // up to 8 into the curve, whose slots the constructor filled for that same range.
        const float corner = mCorner[block] + down, shade = (1 - 1.2f * corner * corner) / Brightest;
        const Four glow = FourAt(high + block * 4);
        Four colour = FourAt(light + block * 4) * keep + glow + (FourAt(low + block * 4) - glow) * (at - above);
        const Four red = __builtin_shufflevector(colour, colour, 0, 0, 0, 0, 4, 4, 4, 4, 8, 8, 8, 8, 12, 12, 12, 12),
                   green = __builtin_shufflevector(colour, colour, 1, 1, 1, 1, 5, 5, 5, 5, 9, 9, 9, 9, 13, 13, 13, 13),
                   blue =
                       __builtin_shufflevector(colour, colour, 2, 2, 2, 2, 6, 6, 6, 6, 10, 10, 10, 10, 14, 14, 14, 14);
        // At mRich 1 colours stay as they are; below it they fade towards grey, above it they move
        // away from it.
        colour = (colour * mRich + (red * 0.2126f + green * 0.7152f + blue * 0.0722f) * grey) * shade;
        // These two limits keep the slot between 0 and 8191; a full 1 would land on 8192, beyond
        // the curve.
        colour = colour > LeastLight ? colour : Four{} + LeastLight;
        colour = colour < MostLight ? colour : Four{} + MostLight;
        mIndex[block] = (reinterpret_cast<FourPlaces>(colour) >> Shift) - Darkest;
    }
    const std::uint16_t* grain = &mGrain[(row % GrainSize) * GrainSize];
    const std::uint16_t* curve = mCurve.data();
    const std::int32_t* index = reinterpret_cast<const std::int32_t*>(mIndex.data());
    for (int x = 0; x < mGlow.w * 4; ++x, index += 4, out += 3) {
        const unsigned dust = grain[x % GrainSize];
        // The dust decides which way a value rounds: 12832 is 100 and a quarter, and becomes 101
        // where the dust is 96 or more, else 100.
        out[0] = static_cast<std::uint8_t>((curve[index[0]] + dust) >> 7);
        out[1] = static_cast<std::uint8_t>((curve[index[1]] + dust) >> 7);
        out[2] = static_cast<std::uint8_t>((curve[index[2]] + dust) >> 7);
    }
}

void Film::Develop(const Image& light, std::vector<std::uint8_t>& bytes)
{
    // Has to come first: the rows read the glow it leaves in mGlowRows.
    SpreadGlow(light);
    bytes.resize(static_cast<std::size_t>(light.w) * light.h * 3);
    for (int y = 0; y < light.h; ++y)
        DevelopRow(light.Row(y), y, light.h, bytes.data() + static_cast<std::size_t>(y) * light.w * 3);
}
