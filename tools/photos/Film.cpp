#include "tools/photos/Film.h"

#include "tools/photos/Noise.h"

namespace {
constexpr int GrainSize = 128;
constexpr float Brightest = 8;
constexpr int CurveSize = 8192;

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
      mGlowRow(width / 4 + 2),
      mCorner(width / 4),
      mRow(width),
      mIndex(width * 4),
      mGlowStrength(glow),
      mRich(rich)
{
    for (int i = 0; i < CurveSize; ++i) {
        const float root = static_cast<float>(i) / (CurveSize - 1);
        mCurve[i] =
            static_cast<std::uint16_t>(std::clamp(Display(Shoulder(root * root * Brightest)), 0.0f, 1.0f) * 255 * 128);
    }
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
            Pixel sum = start[0] * static_cast<float>(radius + 1);
            for (int i = 1; i <= radius; ++i)
                sum += start[std::min(i, count - 1) * stride];
            for (int i = 0; i < count; ++i) {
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
                to.At(x, y) = bright > limit ? sum * (limit / bright) : sum;
            }
    };
    shrink(light, mGlow, 6);
    shrink(mGlow, mWideGlow, 6);
    Blur(mGlow, std::max(1, mGlow.w / 90));
    Blur(mWideGlow, std::max(1, mWideGlow.w / 16));
    for (int y = 0; y < mGlow.h; ++y)
        for (int x = 0; x < mGlow.w; ++x)
            mGlow.At(x, y) =
                (mGlow.At(x, y) * 0.6f + mWideGlow.Between((x + 0.5f) * 0.25f, (y + 0.5f) * 0.25f) * 0.4f) *
                mGlowStrength;
}

void Film::DevelopRow(const Pixel* light, int row, int height, std::uint8_t* out)
{
    using Places = int __attribute__((vector_size(16)));
    const float middle = static_cast<float>(row) / height - 0.5f, down = middle * middle;
    const float keep = 1 - 0.55f * mGlowStrength, grey = 1 - mRich;
    // The glow has a quarter of the pixels each way.
    const float at = std::clamp((row + 0.5f) * 0.25f - 0.5f, 0.0f, mGlow.h - 1.0f);
    const int above = static_cast<int>(at), below = std::min(above + 1, mGlow.h - 1);
    for (int x = 0; x < mGlow.w; ++x)
        mGlowRow[x + 1] = Mix(mGlow.At(x, above), mGlow.At(x, below), at - above);
    mGlowRow[0] = mGlowRow[1];
    mGlowRow[mGlow.w + 1] = mGlowRow[mGlow.w];
    for (int block = 0; block < mGlow.w; ++block) {
        const Pixel left = mGlowRow[block], here = mGlowRow[block + 1], right = mGlowRow[block + 2];
        const Pixel glow[] = {left * 0.375f + here * 0.625f, left * 0.125f + here * 0.875f,
                              here * 0.875f + right * 0.125f, here * 0.625f + right * 0.375f};
        const float corner = mCorner[block] + down, shade = (1 - 1.2f * corner * corner) / Brightest;
        for (int i = 0; i < 4; ++i) {
            const Pixel colour = (light[block * 4 + i] * keep + glow[i]) * shade;
            const Pixel bright = __builtin_shuffle(colour, Places{0, 0, 0, 0}) * 0.2126f +
                                 __builtin_shuffle(colour, Places{1, 1, 1, 1}) * 0.7152f +
                                 __builtin_shuffle(colour, Places{2, 2, 2, 2}) * 0.0722f;
            mRow[block * 4 + i] = colour * mRich + bright * grey;
        }
    }
    // Plain numbers in a row are worked out many at a time.
    const float* value = reinterpret_cast<const float*>(mRow.data());
    const int width = static_cast<int>(mRow.size());
    for (int i = 0; i < width * 4; ++i)
        mIndex[i] = static_cast<int>(std::sqrt(std::min(std::max(value[i], 0.0f), 1.0f)) * (CurveSize - 1));
    const std::uint16_t* grain = &mGrain[(row % GrainSize) * GrainSize];
    const std::uint16_t* curve = mCurve.data();
    const int* index = mIndex.data();
    for (int x = 0; x < width; ++x, index += 4, out += 3) {
        const unsigned dust = grain[x % GrainSize];
        out[0] = static_cast<std::uint8_t>((curve[index[0]] + dust) >> 7);
        out[1] = static_cast<std::uint8_t>((curve[index[1]] + dust) >> 7);
        out[2] = static_cast<std::uint8_t>((curve[index[2]] + dust) >> 7);
    }
}

void Film::Develop(const Image& light, std::vector<std::uint8_t>& bytes)
{
    SpreadGlow(light);
    bytes.resize(static_cast<std::size_t>(light.w) * light.h * 3);
    for (int y = 0; y < light.h; ++y)
        DevelopRow(light.Row(y), y, light.h, bytes.data() + static_cast<std::size_t>(y) * light.w * 3);
}
