/*
 * Draws what moves in the air of a picture: drifting things, fireflies, mist and smoke. AirMovers
 * maps the names used in scene lines to makers; a mover reads its settings from the line once, and
 * Draw then works out every position anew from the frame's time and the seed. Nothing is carried
 * from one frame to the next, so frames can be drawn in any order. Motions run through whole
 * rounds or hand their places on, which lets the picture loop without a jump.
 */
#include "tools/photos/Mover.h"

namespace {
// Many small things that drift down (or up) through the picture at different distances.
class Drift : public Mover
{
public:
    // One kind of drifting thing. A shine above 0 draws it as a light, otherwise a speed above 0
    // draws it as a streak, and the rest are flat flakes whose breadth is slim times their length.
    // More slots mean a slower way.
    struct Look
    {
        int count;
        std::uint32_t first, second;
        float size, slim, slots, sway, shine, speed;
        bool rises;
    };

    static const std::map<std::string, Look>& Looks()
    {
        static const std::map<std::string, Look> looks = {
            {"petals", {150, 0xffb0c4, 0xfff0f4, 0.0052f, 0.62f, 2, 0.05f, 0, 0, false}},
            {"leaves", {110, 0xe8701c, 0xffc43a, 0.0068f, 0.55f, 2, 0.06f, 0, 0, false}},
            {"snow", {420, 0xffffff, 0xe8f0ff, 0.0026f, 1, 3, 0.025f, 0, 0, false}},
            {"rain", {420, 0xc8d8e8, 0xffffff, 0.0022f, 1, 1, 0, 0, 4, false}},
            {"embers", {90, 0xff8a2a, 0xffd060, 0.0018f, 1, 2, 0.04f, 5, 0, true}},
            {"bubbles", {120, 0xbfeaff, 0xffffff, 0.0030f, 1, 2, 0.02f, 0.5f, 0, true}},
            {"seeds", {130, 0xffffff, 0xfff4dc, 0.0030f, 0.8f, 3, 0.07f, 0, 0, true}},
            {"stardust", {160, 0xffe48a, 0xffffff, 0.0020f, 1, 3, 0.05f, 4, 0, true}},
        };
        return looks;
    }

    // An unknown noun throws here; AirMovers registers Drift under just the names that Looks has.
    Drift(const SceneLine& line, const Setting& at) : Mover(line, at.scene), mLook(Looks().at(line.noun))
    {
        mCount = static_cast<int>(line.Number("n", static_cast<float>(mLook.count)));
        mWind = line.Number("wind", 0.12f);
        // What swirls up for a finish is closer and larger than what drifts by all day.
        mSize = line.Number("size", mIsFinish && mLook.speed == 0 && !mLook.rises ? 1.8f : 1);
        // What shines keeps its own colour, the rest takes on the light of the scene.
        const Pixel lit = mLook.shine > 0 ? Pixel{1, 1, 1, 1} : at.light.shade * 0.9f + at.light.sun * 0.6f;
        mFirst = line.Colour("colour", mLook.first) * lit;
        // A colour from the line replaces both, and mFirst is already lit, so it isn't multiplied
        // by the light again.
        mSecond = line.Has("colour") ? mFirst * 1.25f : Rgb(mLook.second) * lit;
    }

    void Draw(Frame& frame) const override
    {
        // Of the looks above, this leaves only petals and leaves in the mirror image.
        if (frame.isMirror && mLook.size < 0.004f)
            return;
        // The same seed for each frame gives each thing the same path again. A roll added or
        // skipped for some of them would shift all that follow.
        Dice dice(mSeed);
        const float amount = Amount(frame);
        // Looked at once per path, so the last path may go a few beyond mCount.
        for (int drawn = 0; drawn < mCount;) {
            // Those of one path follow each other, so that the loop closes while each moves slowly.
            const float near = std::pow(dice.Roll(), mIsFinish ? 1.5f : 2.2f);
            // Far things share a path with more others and so cover less of it in a loop: snow has
            // 4 slots at near 0 and 1 at near 1.
            const int slots = mLook.speed > 0 ? 1 : std::max(1, static_cast<int>(mLook.slots * (1.6f - near)));
            const Path path{dice.Roll(-0.75f, 0.75f),
                            dice.Roll(),
                            dice.Roll(),
                            dice.Roll(),
                            near,
                            Clamp01(amount * 1.6f - dice.Roll(0, 0.6f))};
            for (int slot = 0; slot < slots; ++slot, ++drawn)
                DrawOne(frame, path,
                        mLook.speed > 0 ? frame.Turn(std::round(mLook.speed * (0.6f + 0.6f * near)), path.start)
                                        : frame.Follow(slot, slots, path.start));
        }
    }

private:
    struct Path
    {
        float side, start, phase, hue, near, cover;
    };

    void DrawOne(Frame& frame, const Path& path, float way) const
    {
        // The way from 0 to 1 leads from 0.87 down to -0.58, or up again for what rises.
        const float fall = mLook.rises ? way : 1 - way, up = fall * 1.45f - 0.58f, near = path.near;
        const float bend = std::sin((way * 3 + path.phase) * 6.2831853f) * mLook.sway * (0.4f + near);
        // At half height the wind's share is nothing. With a wind of 0.12, what falls starts at
        // 0.12 below its side and ends at 0.12 above it.
        const float x = path.side + bend + (0.5f - fall) * mWind * 2;
        const float size = mLook.size * mSize * (0.35f + near * 1.7f),
                    angle = std::sin((way * 4 + path.phase) * 6.2831853f) * 1.4f + path.phase * 3;
        // Fades in and out at the ends of the way, which hides the leap from the end back to the
        // start.
        const float cover = path.cover * Smooth(0, 0.06f, way) * Smooth(1, 0.94f, way), z = 2 + 30 * (1 - near);
        if (cover <= 0)
            return;
        const Pixel colour = Mix(mFirst, mSecond, path.hue);
        if (mLook.shine > 0)
            frame.ShineAt(x, up, z, size, colour * (mLook.shine * cover));
        else if (mLook.speed > 0)
            frame.Spot(x, up, z, size * 9, size * 0.35f, 1.5708f + mWind * 0.8f, colour, cover * 0.42f);
        else
            frame.Spot(x, up, z, size, size * mLook.slim * (0.45f + 0.55f * std::fabs(std::cos(angle * 1.7f))), angle,
                       colour, cover * (near > 0.75f ? 0.8f : 1));
    }

    Look mLook;
    int mCount;
    float mWind, mSize;
    Pixel mFirst, mSecond;
};

// Small lights that wander and breathe over the ground.
class Fireflies : public Mover
{
public:
    Fireflies(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mCount(static_cast<int>(line.Number("n", 60))),
          mSide(line.Range("x", {-0.5f, 0.5f})),
          mUp(line.Range("up", {-0.45f, 0.12f})),
          mColour(line.Colour("colour", 0xd8ff6a))
    {
    }

    void Draw(Frame& frame) const override
    {
        Dice dice(mSeed);
        const float amount = Amount(frame, 0, 0.8f);
        for (int i = 0; i < mCount; ++i) {
            const float side = mSide.At(dice.Roll()), up = mUp.At(dice.Roll()), phase = dice.Roll(), near = dice.Roll(),
                        order = dice.Roll();
            const float x = side + 0.03f * frame.Wave(1, phase) + 0.012f * frame.Wave(2, phase * 3);
            const float y = up + 0.022f * frame.Wave(1, phase + 0.3f) + 0.01f * frame.Wave(3, phase * 5);
            // Squaring keeps the lights dim for longer than they are bright: halfway through a
            // swing the breath is 0.25 + 0.75 * 0.25, about 0.44.
            const float breath = 0.25f + 0.75f * std::pow(0.5f + 0.5f * frame.Wave(dice.Pick(2) + 1, phase * 7), 2.0f);
            // Each has its own place in the order, so they light up one by one; at the full amount
            // all are lit.
            const float light = breath * Clamp01(amount * 2 - order);
            // A small bright core, then a wide faint glow around it.
            frame.ShineAt(x, y, 2, 0.0016f + 0.0022f * near, mColour * (light * 5));
            frame.ShineAt(x, y, 2, 0.006f + 0.007f * near, mColour * (light * 0.32f));
        }
    }

private:
    int mCount;
    Span mSide, mUp;
    Pixel mColour;
};

// Thin veils of mist that lie over the water and the valleys.
class Mist : public Mover
{
public:
    Mist(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mStrength(line.Number("strength", 0.5f)),
          mUp(line.Number("up", 0.02f)),
          mHigh(line.Number("high", 0.05f)),
          mLight(at.light)
    {
    }

    void Draw(Frame& frame) const override
    {
        if (frame.isMirror)
            return;
        const View& view = frame.plate.view;
        const float width = static_cast<float>(view.width), turn = frame.Turn(1);
        const float strength = mStrength * (mIsFinish ? Smooth(0, 0.7f, frame.finish) : 1);
        const Pixel veil = Mix(mLight.low, mLight.shade + mLight.sun * 0.3f, 0.5f);
        // The waves depend on the column alone, so they are worked out once for all rows. The turn
        // enters in whole multiples, which closes the loop.
        std::vector<float> waves(view.width * 3);
        for (int x = 0; x < view.width; ++x) {
            const float side = x / width;
            waves[x * 3] = std::sin((side * 1.3f + turn) * 6.2831853f);
            waves[x * 3 + 1] = std::sin((side * 2.9f - turn + 0.3f) * 6.2831853f);
            waves[x * 3 + 2] = std::sin((side * 5.3f + turn * 2 + 0.7f) * 6.2831853f);
        }
        // Rows beyond three times mHigh are left out. The waves lift the veil by at most 0.6, so
        // at the edge off is still 2.4 and exp(-5.76) leaves about 0.003, too little to show a
        // border.
        const int first = std::max(0, static_cast<int>(view.horizon - (mUp + mHigh * 3) * width));
        const int last = std::min(view.height, static_cast<int>(view.horizon - (mUp - mHigh * 3) * width));
        for (int y = first; y < last; ++y) {
            const float up = (view.horizon - y) / width - mUp, layer = std::sin(up * 60);
            for (int x = 0; x < view.width; ++x) {
                const float lift = 0.35f * waves[x * 3] + 0.25f * waves[x * 3 + 1];
                const float off = up / mHigh - lift;
                // No mist lies on what is nearer than 30, and it reaches its full strength at 500.
                const float far = Smooth(30, 500, frame.plate.distance.At(x, y));
                const float part = strength * std::exp(-off * off) * (0.72f + 0.28f * waves[x * 3 + 2] * layer) * far;
                Pixel& below = frame.target.At(x, y);
                below = Mix(below, veil, part);
            }
        }
    }

private:
    float mStrength, mUp, mHigh;
    Light mLight;
};

// Smoke from a chimney or a fire: puffs that rise, curl round each other, grow, and drift off with the wind.
class Smoke : public Mover
{
public:
    // mUp is worked out from mX and mZ, which therefore have to be declared before it.
    Smoke(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mX(line.Number("x", 0)),
          mZ(line.Number("z", 100)),
          mUp(line.Number("up", 8) + at.Ground(mX, mZ)),
          mSize(line.Number("size", 1)),
          mWind(line.Number("wind", 1) * at.light.Forward()),
          mStrength(line.Number("strength", 1))
    {
        const Pixel colour = line.Colour("colour", 0xe8e8ee);
        mBright = (at.light.shade * 0.95f + at.light.sun * 0.55f) * colour;
        mDark = (at.light.shade * 0.70f + at.light.sun * 0.12f) * colour;
    }

    void Draw(Frame& frame) const override
    {
        // The length of one unit at the smoke's distance, as a part of the picture's width,
        // enlarged by mSize.
        const float scale = frame.plate.view.Scale(mZ) / frame.plate.view.width * mSize, amount = Amount(frame);
        const Pixel dark = mDark * frame.daylight, bright = mBright * frame.daylight;
        // The oldest first, so that fresh smoke lies in front of what has thinned out.
        for (int i = Count - 1; i >= 0; --i) {
            // Each puff wanders through the places of those before it, so that a loop ends as it began.
            const float way = frame.Follow(i, Count), nth = way * Count;
            // Most of the rise is at its start; later the wind has it.
            const float rise = 15 * std::pow(way, 0.72f), drift = mWind * 11 * way * way,
                        curl = std::sin(way * 8 + mSeed % 7) * (0.3f + 1.5f * way),
                        round = std::sin(nth * 2.4f) * (0.25f + 1.5f * way), radius = 0.55f + 2.4f * way;
            // Dividing by mSize keeps the source at its height while the puffs grow, so the size
            // must not be 0.
            const float side = mX + (drift + curl + round) * scale,
                        up = (mUp - frame.plate.view.eye) * scale / mSize +
                             (rise + std::cos(nth * 2.4f) * (0.1f + 0.9f * way)) * scale;
            const float cover = mStrength * amount * Smooth(0, 0.05f, way) * std::pow(1 - way, 1.4f);
            // Each puff is a ball: dark below, bright towards the sun.
            frame.Puff(side, up, mZ, radius * scale, dark, 0.42f * cover);
            // The offset follows the wind's sign, which the constructor takes from the light, so
            // the bright side and the drift point the same way.
            frame.Puff(side + mWind * 0.28f * radius * scale, up + 0.30f * radius * scale, mZ, radius * 0.72f * scale,
                       bright, 0.55f * cover);
        }
    }

private:
    static constexpr int Count = 40;

    float mX, mZ, mUp, mSize, mWind, mStrength;
    Pixel mBright, mDark;
};
}

const MoverKinds& AirMovers()
{
    // Built at the first call and kept. A new entry in Looks becomes a mover of its own without a
    // change here.
    static const MoverKinds kinds = [] {
        MoverKinds all = {{"fireflies", MakeOne<Fireflies>}, {"mist", MakeOne<Mist>}, {"smoke", MakeOne<Smoke>}};
        for (const auto& [name, look] : Drift::Looks())
            all.emplace(name, MakeOne<Drift>);
        return all;
    }();
    return kinds;
}
