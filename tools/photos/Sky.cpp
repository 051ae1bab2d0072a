/*
 * Paints the sky pixel by pixel into two pictures: the air with its stars, and the clouds alone to
 * lay over it. Both turn a pixel into side, from -0.5 at the left to 0.5 at the right, and up, the
 * height over the horizon, measured in picture widths. The constructor makes one layer of each
 * clouds line. PaintClouds asks CloudAt for each layer, and CloudAt asks Density for the spot
 * itself and again a step nearer to the sun to shade it. Painting changes no member, so the two
 * pictures can be made in either order.
 */
#include "tools/photos/Sky.h"

#include "tools/photos/Noise.h"

// The light is kept by reference, so it must outlive the Sky.
Sky::Sky(const Scene& scene, const Light& light, int width, int height, float horizon)
    : mLight(light), mWidth(width), mHeight(height), mHorizon(horizon), mSeed(scene.seed)
{
    float seed = static_cast<float>(scene.seed % 97);
    for (const SceneLine* line : scene.All("clouds")) {
        const Pixel lit = light.shade * 0.55f + light.sun * 0.62f + light.glow * (light.isMoon ? 0.02f : 0.14f);
        const Pixel dark = Mix(light.middle, light.shade, 0.4f) * 0.9f;
        // Each layer moves the seed on by 13.7, which sets layers of one kind apart: a scene seed
        // of 10 gives 23.7, then 37.4.
        mLayers.push_back({line->noun, line->Number("cover", 0.5f), line->Number("size", 1), seed += 13.7f,
                           line->Number("low", 0), line->Number("high", 2), Mix(lit, light.low, 0.15f), dark});
    }
    mMilkyWay = scene.One("stars").Number("way", 0);
}

Image Sky::PaintAir() const
{
    Image picture(mWidth, mHeight);
    for (int y = 0; y < mHeight; ++y)
        for (int x = 0; x < mWidth; ++x) {
            const float side = (static_cast<float>(x) + 0.5f) / mWidth - 0.5f;
            const float up = (mHorizon - static_cast<float>(y)) / mWidth;
            picture.At(x, y) = mLight.Sky(side, up);
        }
    if (mLight.stars > 0)
        PaintStars(picture);
    return picture;
}

void Sky::PaintStars(Image& picture) const
{
    if (mMilkyWay > 0)
        for (int y = 0; y < mHeight; ++y)
            for (int x = 0; x < mWidth; ++x) {
                const float side = (static_cast<float>(x) / mWidth - 0.5f),
                            up = (mHorizon - static_cast<float>(y)) / mWidth;
                // The Milky Way is a slanting band. across is 0 on its middle line, which goes
                // through side 0 at up 0.55 and side 0.25 at up 0.05.
                const float across = (side * 0.9f + (up - 0.55f) * 0.45f) / 0.17f;
                const float cloud = 0.62f + 0.5f * Layers(side * 5 + 9, up * 5, 5);
                const float dust =
                    Smooth(-0.05f, 0.35f, Layers(side * 9 + 3, up * 7 + 2, 5) + 0.35f * std::fabs(across));
                const float strength =
                    std::exp(-across * across) * cloud * (0.25f + 0.75f * dust) * mMilkyWay * mLight.stars;
                const Pixel hue = Mix(Rgb(0x8a78d8), Rgb(0xffd2b0), Clamp01(cloud - 0.3f));
                picture.At(x, y) += hue * std::max(0.0f, strength * 0.42f * Smooth(0, 0.25f, up));
            }
    // Starting from the scene's seed puts the same stars into the sky each time.
    Dice dice(mSeed);
    const int count = static_cast<int>(900 * mLight.stars * (1 + mMilkyWay));
    const float size = mWidth / 720.0f;
    for (int i = 0; i < count; ++i) {
        const float x = dice.Roll() * mWidth, y = dice.Roll() * mHorizon;
        // The seventh power leaves most stars faint: a roll of 0.5 gives about 0.12, a roll of 1
        // gives 3.1.
        const float power = std::pow(dice.Roll(), 7.0f) * 3 + 0.10f, warm = dice.Roll();
        const Pixel colour =
            Mix(Rgb(0xbcd4ff), Rgb(0xffe6c4), warm) * (power * mLight.stars * Smooth(0, 0.3f * mHorizon, mHorizon - y));
        const float radius = (0.75f + power * 0.35f) * size;
        // At two radii the glow is down to exp(-6.4), under 0.2 percent, so stopping there leaves
        // no visible edge.
        for (int row = static_cast<int>(y - radius * 2); row <= y + radius * 2; ++row)
            for (int column = static_cast<int>(x - radius * 2); column <= x + radius * 2; ++column) {
                if (row < 0 || column < 0 || row >= mHeight || column >= mWidth)
                    continue;
                const float dx = column + 0.5f - x, dy = row + 0.5f - y;
                picture.At(column, row) += colour * std::exp(-(dx * dx + dy * dy) / (radius * radius) * 1.6f);
            }
    }
}

float Sky::Density(const Layer& layer, float side, float up) const
{
    // Makes a flat sheet of cloud seen from below, with a pattern that shrinks towards the
    // horizon: at size 1, grow is 6.25 at up 0 and 1 at up 0.84. The 0.16 keeps the divisor above
    // 0 just under the horizon.
    const float grow = 1 / ((up + 0.16f) * layer.size);
    if (layer.kind == "wisps") {
        const float x = side * grow * 0.9f + layer.seed, y = grow * 1.1f + side * 0.8f;
        const float bend = Layers(x * 0.7f, y * 0.7f, 3);
        return (Layers(x * 0.8f + bend, y * 3.0f + bend * 1.4f, 6) * 0.75f + Noise(x * 0.5f, y * 0.5f) * 0.35f) -
               0.42f + layer.cover;
    }
    if (layer.kind == "towers") {
        const float x = side * 3.1f / layer.size + layer.seed, y = up * 3.1f / layer.size;
        // Towers stand upright, so they do without grow. crown is the height left to the top of
        // the column: with cover 0.5 and noise 0 that top lies at up 0.2.
        const float crown = (0.05f + layer.cover * 0.5f * (0.6f + 0.7f * Noise(x * 0.8f, 3.3f))) - up;
        const float billow = 0.9f - 1.5f * std::fabs(Layers(x * 1.7f, y * 1.7f, 6));
        return crown * 4.0f + billow * 0.55f - 0.25f;
    }
    const float x = side * grow * 1.25f + layer.seed, y = grow * 1.5f;
    const float shape = Noise(x * 0.85f, y * 1.1f) * 0.75f + Noise(x * 1.9f + 3, y * 2.3f) * 0.35f;
    const float billow = 0.42f - 1.5f * std::fabs(Layers(x * 2.1f, y * 2.5f + 7, 5));
    return shape + billow * 0.42f - 0.52f + layer.cover;
}

Pixel Sky::CloudAt(const Layer& layer, float side, float up) const
{
    // The fade further down only starts at low - 0.04, so this lower cut takes nothing away.
    if (up < layer.low - 0.1f || up > layer.high)
        return Pixel{};
    const float density = Density(layer, side, up);
    const float soft = layer.kind == "wisps" ? 0.6f : layer.kind == "towers" ? 0.12f : 0.2f;
    float cover = Smooth(0, soft, density) * Smooth(layer.low - 0.04f, layer.low + 0.06f, up) *
                  (1 - Smooth(layer.high * 0.8f, layer.high, up));
    if (cover <= 0.002f)
        return Pixel{};
    if (layer.kind == "wisps")
        cover *= 0.7f;
    // Less cloud on the way to the sun means more light here.
    const float dx = mLight.sunSide - side, dy = std::max(0.25f, mLight.sunUp + 0.25f) - up * 0.5f;
    // Scales the step to about 0.035 whatever the distance; the 0.02 keeps the root above 0 where
    // dx and dy vanish.
    const float step = 0.035f / std::sqrt(dx * dx + dy * dy + 0.02f);
    const float ahead = Density(layer, side + dx * step, up + dy * step);
    // Density 0.2 here and 0.1 ahead give 0.52 + 0.23 - 0.044, about 0.71.
    const float lit = Clamp01(0.52f + (density - ahead) * 2.3f - std::max(0.0f, density) * 0.22f);
    const float far =
        std::sqrt((mLight.sunSide - side) * (mLight.sunSide - side) + (mLight.sunUp - up) * (mLight.sunUp - up));
    const float rim = std::exp(-far * 5) * (1 - cover * 0.6f) * (mLight.isMoon ? 0.3f : 1);
    Pixel colour = Mix(layer.dark, layer.lit, lit) + mLight.glow * (rim * 0.9f);
    // Haze: at the horizon 55 percent of the cloud's colour gives way to the sky behind it, at up
    // 0.25 only about 6.
    colour = Mix(colour, mLight.Sky(side, up), 0.55f * std::exp(-std::max(0.0f, up) * 9));
    return WithCover(colour, cover);
}

Image Sky::PaintClouds() const
{
    Image picture(mWidth, mHeight);
    for (int y = 0; y < std::min(mHeight, static_cast<int>(mHorizon) + 2); ++y)
        for (int x = 0; x < mWidth; ++x) {
            const float side = (static_cast<float>(x) + 0.5f) / mWidth - 0.5f;
            const float up = (mHorizon - static_cast<float>(y)) / mWidth;
            Pixel& below = picture.At(x, y);
            for (const Layer& layer : mLayers) {
                const Pixel cloud = CloudAt(layer, side, up);
                // Lays the cloud over the earlier layers, so later clouds lines of the scene come
                // out in front. The cloud is added whole, so its colour must already be scaled by
                // its cover.
                below = cloud + below * (1 - cloud[3]);
            }
        }
    return picture;
}
