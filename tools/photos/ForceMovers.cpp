/*
 * Draws jets that rise and fall back, and lightning that forks across the sky. A scene line's noun
 * picks the class from the table at the end, the constructor reads the line's numbers once, and
 * Draw works out each picture from the frame's moment alone. Nothing is kept between pictures: the
 * dice start again from the same seeds, so drops and bolts keep their shape while time moves them.
 * A jet's metres become picture widths before they reach Frame, while lightning is given in
 * picture widths from the start.
 */
#include "tools/photos/Moments.h"
#include "tools/photos/Mover.h"

namespace {
// What shoots up and falls back: hot springs, burning mountains, fountains.
class Jet : public Mover
{
public:
    Jet(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mX(line.Range("x", {0, 0})),
          mZ(line.Number("z", 100)),
          mUp(line.Number("up", 0)),
          mHigh(line.Number("high", line.noun == "eruption" ? 900 : 24)),
          mSize(line.Number("size", 1)),
          mCount(static_cast<int>(line.Number("n", 1))),
          mIsFire(line.noun == "eruption"),
          mIsSteam(line.noun == "geyser"),
          mColour(line.Colour("colour", mIsFire ? 0xff7a24 : 0xffffff)),
          mLit(mIsFire ? at.light.shade * 0.35f + Rgb(0xff5a2a) * 0.12f
                       : at.light.shade * 0.9f + at.light.sun * 0.5f + mColour * (0.6f * at.light.lamps))
    {
        for (int i = 0; i < mCount; ++i) {
            // A single jet takes the middle of the range, which also avoids dividing by zero;
            // three jets stand at 0, 0.5 and 1 of it.
            const float side = mX.At(mCount == 1 ? 0.5f : static_cast<float>(i) / (mCount - 1));
            mFeet.push_back({side, at.Ground(side, mZ) + mUp});
        }
    }

    void Draw(Frame& frame) const override
    {
        // Picture widths for each metre at this distance, so that feet and heights fit the units
        // of Puff, Spot and ShineAt.
        const float scale = frame.plate.view.Scale(mZ) / frame.plate.view.width;
        // In a finish later jets start later: of four, the first is full at about 0.35 of the
        // finish, while the last starts at 0.17 and is full at 0.52. In a loop the power stays
        // between 0.52 and 0.92.
        for (int i = 0; i < mCount; ++i) {
            // In a loop each breathes; in a finish it grows to its full height.
            const float power = mIsFinish ? Smooth(0, 0.45f, frame.finish * 1.3f - i * 0.3f / mCount)
                                          : 0.72f + 0.20f * frame.Wave(1, i * 0.37f);
            if (power > 0)
                Shoot(frame, mFeet[i].first, (mFeet[i].second - frame.plate.view.eye) * scale, mHigh * power * scale,
                      power, mSeed + i * 31);
        }
    }

private:
    void Shoot(Frame& frame, float side, float low, float high, float power, std::uint32_t seed) const
    {
        if (mIsSteam || mIsFire)
            for (int i = 0; i < 30; ++i) {
                // The puffs share one path, and each reaches the place of the next when the loop
                // ends, so the loop closes without a jump. A puff is invisible at both ends of the
                // path, which hides its return to the foot.
                const float way = frame.Follow(i, 30), puff = (0.06f + way * (mIsFire ? 0.42f : 0.26f)) * mSize;
                frame.Puff(side + (std::sin(i * 2.4f) * 0.10f + way * way * 0.55f) * high, low + way * high * 1.5f, mZ,
                           puff * high, mLit, (mIsFire ? 0.55f : 0.34f) * (1 - way) * Smooth(0, 0.08f, way) * power);
            }
        Dice dice(seed);
        const int drops = mIsFire ? 260 : 520;
        const Pixel lit = mLit * Mix(Pixel{1, 1, 1, 1}, mColour, 0.5f);
        // The water rises as one body before it parts.
        for (int i = 0; i < 24 && !mIsFire; ++i) {
            const float rise = i / 24.0f;
            // The body widens and thins as it rises. Its sway turns three whole times in a loop,
            // so it ends where it began.
            frame.Puff(side + 0.008f * high * std::sin(i * 2.1f + frame.Turn(3) * 6.2831853f), low + rise * high * 0.9f,
                       mZ, high * (0.022f + 0.05f * rise) * mSize, lit, 0.6f * (1 - 0.75f * rise) * power);
        }
        for (int i = 0; i < drops; ++i) {
            // Multiplying two rolls makes small leans more likely than large ones, so the jet is
            // densest in its middle.
            const float start = dice.Roll(), reach = dice.Roll(0.35f, 1),
                        lean = dice.Roll(-1, 1) * dice.Roll() * (mIsFire ? 0.5f : 0.16f);
            // A thrown arc: 0 at both ends and highest halfway, so a quarter of the way gives 0.75
            // of the reach. Two or three whole flights fit in a loop, and the random start spreads
            // the drops along them.
            const float way = frame.Turn(mIsFire ? 2 : 3, start), up = 4 * way * (1 - way) * reach;
            const float x = side + lean * way * high * 1.6f * mSize, y = low + up * high;
            if (mIsFire) {
                frame.ShineAt(x, y, mZ, 0.0016f + 0.05f * high * 0.1f,
                              Mix(mColour, Rgb(0xffe08a), 1 - way) * (3.4f * (1 - way * 0.7f) * power));
            } else {
                const float size = std::min(0.006f, high * 0.009f) * (0.6f + way) * mSize;
                // A drop is four times as long as it is wide and stands nearly upright, since 1.57
                // is a quarter turn.
                frame.Spot(x, y, mZ, size * 2.2f, size * 0.55f, 1.57f + lean, lit, 0.5f * power);
            }
        }
        if (mIsFire)
            frame.ShineAt(side, low, mZ, high * 0.7f, mColour * (0.5f * power));
    }

    Span mX;
    float mZ, mUp, mHigh, mSize;
    int mCount;
    // Members are initialised in the order they are declared, and mColour needs mIsFire while mLit
    // needs both, so keep this order.
    bool mIsFire, mIsSteam;
    Pixel mColour, mLit;
    std::vector<std::pair<float, float>> mFeet;
};

// Lightning that splits on its way down and lights the clouds.
class Lightning : public Mover
{
public:
    Lightning(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mStarts(MomentsOf(line)),
          mSide(line.Range("x", {-0.28f, 0.28f})),
          mUp(line.Number("up", 0.62f)),
          mStrength(line.Number("strength", 1)),
          mColour(line.Colour("colour", 0xc8c0ff))
    {
    }

    void Draw(Frame& frame) const override
    {
        Dice dice(mSeed);
        for (std::size_t i = 0; i < mStarts.size(); ++i) {
            // Rolled before the test for age, so that a strike keeps its place whether or not the
            // ones before it are showing.
            const float side = mSide.At(dice.Roll());
            // Age runs from 0 to 1 over 0.09 of the finish or 0.12 of a loop. In a loop a strike
            // at 0.5 seen at 0.56 has age 0.5, and one near the end carries on past the loop's
            // start.
            const float age = mIsFinish ? (frame.finish - mStarts[i]) / 0.09f : frame.Turn(1, 1 - mStarts[i]) / 0.12f;
            if (age <= 0 || age >= 1)
                continue;
            // It flickers before it fades.
            const float light = (1 - age) * (0.55f + 0.45f * std::fabs(std::cos(age * 13))) * mStrength;
            frame.Wash(0, 1.1f, Sky, [&](float x, float up) {
                const float dx = x - side, dy = up - mUp;
                return mColour * (light * 0.55f * std::exp(-(dx * dx * 5 + dy * dy * 9)));
            });
            Strike(frame, side, mUp, 0, 1, light, mSeed + static_cast<std::uint32_t>(i) * 57, 0);
        }
    }

private:
    // Beyond the 5000 at which Seen changes its rule in the mirror, so the water's reflection of
    // the sky takes the light.
    static constexpr float Sky = 9000;

    // Walks down in short crooked steps and calls itself for forks. Side and up are copies, so a
    // fork leaves its parent's path alone.
    void Strike(Frame& frame, float side, float up, float lean, float power, float light, std::uint32_t seed,
                int depth) const
    {
        Dice dice(seed);
        // The main bolt goes down to the horizon; a fork ends 0.1 to 0.25 below where it left its
        // parent.
        const float end = depth ? up - dice.Roll(0.1f, 0.25f) : 0;
        while (up > end) {
            const float nextSide = side + lean * 0.012f + dice.Roll(-0.022f, 0.022f),
                        nextUp = up - dice.Roll(0.012f, 0.034f);
            for (int i = 0; i < 9; ++i) {
                const float t = i / 9.0f;
                frame.ShineAt(Mix(side, nextSide, t), Mix(up, nextUp, t), Sky, 0.0022f * power,
                              Rgb(0xffffff) * (5 * light * power));
                if (i % 3 == 0)
                    frame.ShineAt(Mix(side, nextSide, t), Mix(up, nextUp, t), Sky, 0.016f * power,
                                  mColour * (0.30f * light * power));
            }
            side = nextSide;
            up = nextUp;
            // Forks stop at depth 2, which bounds the recursion; their power falls from 1 to 0.6
            // and then 0.36.
            if (depth < 2 && dice.Roll() < 0.16f)
                Strike(frame, side, up, dice.Pick(2) ? 1.0f : -1.0f, power * 0.6f, light,
                       seed * 3 + static_cast<std::uint32_t>(up * 999), depth + 1);
        }
    }

    std::vector<float> mStarts;
    Span mSide;
    float mUp, mStrength;
    Pixel mColour;
};
}

const MoverKinds& ForceMovers()
{
    static const MoverKinds kinds = {
        {"waterfall", MakeWaterfall}, {"geyser", MakeOne<Jet>},          {"eruption", MakeOne<Jet>},
        {"fountain", MakeOne<Jet>},   {"lightning", MakeOne<Lightning>},
    };
    return kinds;
}
