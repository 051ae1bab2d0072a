/*
 * Renders a film one picture at a time into buffers that are made once and used again for each
 * call. Compose settles the blend of light first, then brings the mirror up to date, then goes
 * down the rows: sky or water goes into mBack, and PaintLand lays the land over it into mPicture.
 * The sun and the movers come last, over the finished rows. The mirror has to be ready before the
 * rows, since the water is painted from it. The picture is returned by reference, so the next call
 * overwrites it.
 */
#include "tools/photos/Composer.h"

#include "tools/photos/Noise.h"

namespace {
Light Between(const Light& now, const Light& then, float change)
{
    Light light = now;
    for (Pixel Light::*colour : {&Light::top, &Light::middle, &Light::low, &Light::glow, &Light::sun, &Light::shade})
        light.*colour = Mix(now.*colour, then.*colour, change);
    for (float Light::*value : {&Light::sunSide, &Light::sunUp, &Light::stars, &Light::lamps, &Light::haze})
        light.*value = Mix(now.*value, then.*value, change);
    // A flag cannot be mixed, so it switches once the blend is past the middle; at exactly 0.5 it
    // is still that of now.
    if (change > 0.5f)
        light.isMoon = then.isMoon;
    return light;
}
}

// Works out once what stays the same for each picture. Scene, terrain and both plates are kept by
// reference or pointer, so they have to outlive the composer.
Composer::Composer(const Scene& scene, const Terrain& terrain, const Plate& plate, const Plate* later, float loop)
    : mScene(scene),
      mTerrain(terrain),
      mPlate(plate),
      mLater(later),
      mLight(plate.light),
      mWater(scene, plate.view, loop),
      mLoop(loop),
      mPicture(plate.view.width, plate.view.height),
      mMirror(plate.mirror.w, plate.mirror.h),
      mBack(plate.view.width),
      mClouds(plate.view.width),
      mSwayX(plate.view.width * 2)
{
    for (const SceneLine* line : scene.All("move"))
        mLife.push_back(MakeMover(*line, {scene, terrain, plate.view, plate.light}));
    // Gives the half-open range from the first to the last pixel that counts, with gaps between
    // them included. In a row of 1000 pixels where none counts, from and to both end at 1000, and
    // the result is 996 to 1000.
    const auto part = [&](int row, auto counts) {
        const Pixel* land = plate.solid.Row(row);
        int from = 0, to = plate.view.width;
        while (from < to && !counts(land[from][3]))
            ++from;
        while (to > from && !counts(land[to - 1][3]))
            --to;
        // A little wider, as the wind moves the edges.
        return std::pair(std::max(0, from - 4), std::min(plate.view.width, to + 4));
    };
    for (int row = 0; row < plate.view.height; ++row) {
        mOpen.push_back(part(row, [](float cover) { return cover < 0.999f; }));
        mLand.push_back(part(row, [](float cover) { return cover > 0; }));
    }
    for (int x = 0; x < plate.view.width; ++x) {
        // The noise is read as if the picture were 720 wide, so the pattern keeps its shape at any
        // size. Sine and cosine are both stored so that PaintLand can shift the phase by row and
        // time without a sine for each pixel.
        const float phase = x * 9.0f / plate.view.width + 0.6f * Noise(x * 0.05f * 720 / plate.view.width, 1.5f);
        mSwayX[x * 2] = std::sin(phase);
        mSwayX[x * 2 + 1] = std::cos(phase);
    }
}

// Only a film that gets there has to paint what happens at the end.
void Composer::RaiseFinish()
{
    for (const SceneLine* line : mScene.All("finish"))
        if (line->noun != "light")
            mFinish.push_back(MakeMover(*line, {mScene, mTerrain, mPlate.view, mLater ? mLater->light : mPlate.light}));
}

void Composer::BlendMirror(float change)
{
    // Starts again from the plate each time, because DrawMovers then paints into mMirror and would
    // otherwise leave the movers of earlier pictures there. Above 0 there is a later plate, as
    // Compose sees to that.
    if (change <= 0) {
        mMirror.cells = mPlate.mirror.cells;
        return;
    }
    for (std::size_t i = 0; i < mMirror.cells.size(); ++i)
        mMirror.cells[i] = Mix(mPlate.mirror.cells[i], mLater->mirror.cells[i], change);
}

void Composer::PaintSky(int row, float seconds, float change, bool isLoop)
{
    // Only the open part of mBack is written. Beyond it the values of an earlier row remain,
    // behind land that covers them almost fully.
    const Pixel* air = mPlate.air.Row(row);
    const int from = mOpen[row].first, to = mOpen[row].second;
    if (change > 0) {
        const Pixel* then = mLater->air.Row(row);
        for (int x = from; x < to; ++x)
            mBack[x] = Mix(air[x], then[x], change);
    } else {
        std::copy(air + from, air + to, mBack.begin() + from);
    }
    if (mPlate.clouds.w == 0)
        return;
    // Clouds drift; where a loop closes, the drifted ones fade into those that start anew.
    const float up = (mPlate.view.horizon - row) / mPicture.w, speed = (0.004f + 0.012f * up) * mPicture.w / mLoop;
    // At half a loop both copies weigh 0.5. At the end the second has drift 0 and weight 1, which
    // is the sky of second 0 again.
    const float fresh = isLoop ? seconds / mLoop : 0;
    const auto add = [&](const Image& clouds, float drift, float part) {
        if (part <= 0)
            return;
        // The whole row moves by the same way, so each pixel takes the same parts of the same two neighbours.
        const int whole = static_cast<int>(std::floor(-drift));
        // With a drift of 2.25 and a part of 1, whole is -3, right 0.75 and left 0.25, so pixel x
        // takes a quarter of x - 3 and three quarters of x - 2.
        const float right = (-drift - whole) * part, left = part - right;
        const Pixel* line = clouds.Row(row);
        // Splits the row so that the middle loop can read both neighbours without a test: x +
        // whole is at least 0 and x + whole + 1 at most last. The outer loops repeat the edge
        // pixel. The clamps keep from, first, end and to in order.
        const int last = mPicture.w - 1, first = std::clamp(-whole, from, to),
                  end = std::clamp(last - whole, first, to);
        for (int x = from; x < first; ++x)
            mClouds[x] += line[0] * part;
        for (int x = first; x < end; ++x)
            mClouds[x] += line[x + whole] * left + line[x + whole + 1] * right;
        for (int x = end; x < to; ++x)
            mClouds[x] += line[last] * part;
    };
    std::fill(mClouds.begin() + from, mClouds.begin() + to, Pixel{});
    const auto drift = [&](const Image& clouds, float part) {
        add(clouds, speed * seconds, part * (1 - fresh));
        add(clouds, speed * (seconds - mLoop), part * fresh);
    };
    drift(mPlate.clouds, 1 - change);
    if (change > 0)
        drift(mLater->clouds, change);
    // Colour is already multiplied by its cover, so clouds are added as they are and just the air
    // behind them is dimmed.
    for (int x = from; x < to; ++x)
        mBack[x] = mClouds[x] + mBack[x] * (1 - mClouds[x][3]);
}

void Composer::PaintLand(int row, float seconds, float change)
{
    const Pixel* now = mPlate.solid.Row(row);
    const Pixel* then = change > 0 ? mLater->solid.Row(row) : nullptr;
    const float* sway = mPlate.sway.Row(row);
    Pixel* out = mPicture.Row(row);
    // Time adds one full turn per loop, so the sway meets itself where the loop closes.
    const float phase = row * 5.0f / mPicture.w + seconds / mLoop * 6.2831853f, sine = std::sin(phase),
                cosine = std::cos(phase);
    const auto [from, to] = mLand[row];
    // Where there is no land the back is copied straight through. Such pixels count as open too,
    // so mBack is fresh there.
    std::copy(mBack.begin(), mBack.begin() + from, out);
    std::copy(mBack.begin() + to, mBack.end(), out + to);
    for (int x = from; x < to; ++x) {
        Pixel land = then ? Mix(now[x], then[x], change) : now[x];
        if (sway[x] > 0.05f) {
            // Uses sin(a + b) = sin a cos b + cos a sin b, with a from the column and b from row
            // and time. The value of sway is thus the widest shift in pixels.
            const float at = x + sway[x] * (mSwayX[x * 2] * cosine + mSwayX[x * 2 + 1] * sine);
            // Stops at w - 2 because the pixel after it is read as well.
            const int whole = std::clamp(static_cast<int>(at), 0, mPicture.w - 2);
            land = Mix(now[whole], now[whole + 1], at - whole);
            if (then)
                land = Mix(land, Mix(then[whole], then[whole + 1], at - whole), change);
        }
        out[x] = land + mBack[x] * (1 - land[3]);
    }
}

void Composer::DrawSun(Frame& frame, float change) const
{
    const auto disc = [&](const Light& light, float strength) {
        if (strength <= 0 || light.sunUp < -0.04f)
            return;
        // The sun swells from 0.019 of the picture's width when high to 0.035 near the horizon.
        const float size = light.isMoon ? 0.036f : 0.019f + 0.016f * Smooth(0.3f, 0.02f, light.sunUp);
        const Pixel colour = light.isMoon ? Rgb(0xfff6dc) * 1.25f : Mix(light.glow, Rgb(0xfff8e8), 0.5f) * 3.2f;
        frame.Wash(light.sunUp - size * 1.2f, light.sunUp + size * 1.2f, 60000, [&](float side, float up) {
            const float dx = (side - light.sunSide) / size, dy = (up - light.sunUp) / size,
                        away = std::sqrt(dx * dx + dy * dy);
            if (away > 1.1f)
                return Pixel{};
            float cover = Smooth(1.05f, 0.86f, away) * strength;
            if (light.isMoon)
                cover *= 0.86f + 0.22f * Layers(dx * 1.3f + 3, dy * 1.3f, 3);
            if (!frame.isMirror && mPlate.clouds.w > 0) {
                const int x = static_cast<int>((side + 0.5f) * mPicture.w),
                          y = static_cast<int>(mPlate.view.horizon - up * mPicture.w);
                // The sky with its clouds is painted already, so the disc has to be dimmed here to
                // seem behind them; under full cloud 0.15 of it remains.
                cover *= 1 - 0.85f * std::min(1.0f, mPlate.clouds.Near(x, y)[3]);
            }
            return colour * cover;
        });
    };
    // A sun and a moon fade in and out, each in its own place. Blending them would slide one disc
    // across the sky.
    if (mLater && mPlate.light.isMoon != mLater->light.isMoon) {
        disc(mPlate.light, 1 - change);
        disc(mLater->light, change);
    } else {
        disc(mLight, 1);
    }
}

void Composer::DrawMovers(Image& target, bool isMirror, float seconds, float finish, float change)
{
    Frame frame{mPlate, target, isMirror, seconds, mLoop, std::max(0.0f, finish)};
    DrawSun(frame, change);
    const auto drawFinish = [&](bool isFar) {
        if (finish >= 0)
            for (const auto& mover : mFinish)
                if (mover->IsFar() == isFar)
                    mover->Draw(frame);
    };
    drawFinish(true);
    const auto bright = [](const Light& light) { return Brightness(light.shade + light.sun * 0.6f); };
    // The movers of mLife were painted for the light of the first plate, so they are scaled by how
    // far the light has changed since. Those of the finish were made for the later light and need
    // a factor of 1.
    frame.daylight = bright(mLight) / bright(mPlate.light);
    for (const auto& mover : mLife)
        mover->Draw(frame);
    frame.daylight = 1;
    drawFinish(false);
}

const Image& Composer::Compose(float seconds, float finish)
{
    if (finish >= 0 && mFinish.empty())
        RaiseFinish();
    // Change rises above 0 only with a later plate and a finish under way. The helpers rely on
    // this when they read mLater without a test.
    const float change = mLater && finish > 0 ? Smooth(0.04f, 0.72f, finish) : 0;
    mLight = change > 0 ? Between(mPlate.light, mLater->light, change) : mPlate.light;
    const int horizon = static_cast<int>(mPlate.view.horizon);
    if (mPlate.HasWater()) {
        BlendMirror(change);
        DrawMovers(mMirror, true, seconds, finish, change);
    }
    const float turn = seconds / mLoop;
    for (int row = 0; row < mPicture.h; ++row) {
        if (row < horizon)
            PaintSky(row, seconds, change, finish < 0);
        else if (mPlate.HasWater())
            mWater.PaintRow(row, mOpen[row].first, mOpen[row].second, turn, mPlate, mLight, mMirror, mBack.data());
        PaintLand(row, seconds, change);
    }
    DrawMovers(mPicture, false, seconds, finish, change);
    return mPicture;
}
