/*
 * Moves animals through a film: birds, leaping whales and dolphins, swimmers and ducklings. The
 * constructors read the settings and, apart from the birds, paint the sprites that all frames
 * share. Draw starts its dice from the same seed where it needs them and works out the poses from
 * the time of the frame, so an animal keeps its place and habits from frame to frame. Loops use
 * whole waves and turns to end where they began, while a finish plays a movement once.
 */
#include "tools/photos/Moments.h"
#include "tools/photos/Mover.h"
#include "tools/photos/Staging.h"

namespace {
// Birds on the wing: circling in a loop, taking off in a finish.
class Birds : public Mover
{
public:
    Birds(const SceneLine& line, const Setting& at) : Mover(line, at.scene)
    {
        mCount = static_cast<int>(line.Number("n", mIsFinish ? 45 : 9));
        mX = line.Number("x", 0);
        mUp = line.Number("up", 0.42f);
        // The size is a share of the picture width and not metres, so mZ doesn't make the birds
        // smaller.
        mSize = line.Number("size", mIsFinish ? 1.5f : 1) * 0.013f;
        mZ = line.Number("z", 300);
        mColour = line.Colour("colour", 0x4a4858) * (at.light.shade + at.light.sun * 0.5f);
    }

    void Draw(Frame& frame) const override
    {
        Dice dice(mSeed);
        for (int i = 0; i < mCount; ++i) {
            const float phase = dice.Roll(), near = dice.Roll(0.6f, 1.4f);
            if (!mIsFinish) {
                const float way = frame.Follow(i, mCount) * 6.2831853f;
                // The path uses whole multiples of the angle, so it closes. A bird is largest at
                // the bottom of its loop, 1.45 against 0.75 at the top, which makes that side look
                // nearer.
                const float x = mX + 0.30f * std::cos(way) + 0.05f * std::sin(way * 3),
                            up = mUp + 0.09f * std::sin(way) + 0.03f * std::sin(way * 2 + 1);
                Fly(frame, x, up, mSize * (1.1f - 0.35f * std::sin(way)), frame.Turn(6, way / 6.2831853f * 3), 1);
                continue;
            }
            // The latest start is 0.35 and the flight takes 0.62, so the last bird is gone at
            // 0.97, before the film ends. All rolls are done before birds are skipped, which keeps
            // the others in place.
            const float start = dice.Roll(0, 0.35f), way = Clamp01((frame.finish - start) / 0.62f),
                        from = dice.Roll(-0.45f, 0.45f), height = dice.Roll(0.2f, 1.05f);
            if (way <= 0 || way >= 1)
                continue;
            // Birds from the left fly to the right and the other way round, getting faster as they
            // go. They start at -0.08, below the horizon.
            const float x = from + (way + way * way) * (from < 0 ? 0.35f : -0.35f) * near,
                        up = -0.08f + height * (way * 1.5f - 0.4f * way * way) + 0.01f * std::sin(way * 20 + i);
            // A bird fades in over the first 6 percent of its way and out over the last 7, so it
            // doesn't pop up or vanish.
            Fly(frame, x, up, mSize * near * (0.9f + way * 0.9f), way * 9 * near + phase,
                Smooth(0, 0.06f, way) * Smooth(1, 0.93f, way));
        }
    }

private:
    void Fly(Frame& frame, float x, float up, float size, float beat, float cover) const
    {
        // The wing goes from -0.6 to 0.9 radians, further up than down.
        const float flap = std::sin(beat * 6.2831853f) * 0.75f + 0.15f;
        frame.Spot(x, up, mZ, size * 0.32f, size * 0.085f, 0.1f, mColour, cover);
        for (const float side : {-1.0f, 1.0f}) {
            // The left wing is the right one mirrored, which for an angle means half a turn minus
            // it. The outer half swings by only 0.3 of the inner one and hangs down by 0.25, so
            // the wing bends at the elbow.
            const float rise = side > 0 ? flap : 3.1415927f - flap,
                        tip = side > 0 ? flap * 0.3f - 0.25f : 3.1415927f - flap * 0.3f + 0.25f;
            const float elbowX = x + std::cos(rise) * size * 0.5f, elbowUp = up + std::sin(rise) * size * 0.5f;
            frame.Spot((x + elbowX) / 2, (up + elbowUp) / 2, mZ, size * 0.28f, size * 0.07f, rise, mColour, cover);
            frame.Spot(elbowX + std::cos(tip) * size * 0.25f, elbowUp + std::sin(tip) * size * 0.25f, mZ, size * 0.29f,
                       size * 0.048f, tip, mColour, cover);
        }
    }

    int mCount;
    float mX, mUp, mSize, mZ;
    Pixel mColour;
};

// Whales and dolphins that jump out of the water and fall back with a splash.
class Leaping : public Mover
{
public:
    Leaping(const SceneLine& line, const Setting& at) : Mover(line, at.scene), mStarts(MomentsOf(line))
    {
        const bool isWhale = line.noun == "whale";
        mX = line.Range("x", {-0.25f, 0.3f});
        mZ = line.Range("z", isWhale ? Span{70, 110} : Span{14, 34});
        mLength = isWhale ? 16 : 2.9f;
        mSize = line.Number("size", 1);
        mForward = at.light.Forward();
        mFoam = at.light.shade + at.light.sun * 0.7f;
        // Needs mZ and mSize set before. The sprite is painted for the nearest distance, where it
        // appears largest, so jumps further away shrink it rather than blow it up.
        mCast = PaintCast(line, at.light, mSeed, at.view.Scale(std::min(mZ.from, mZ.to)) * mSize, 1);
    }

    void Draw(Frame& frame) const override
    {
        Dice dice(mSeed);
        for (std::size_t i = 0; i < mStarts.size(); ++i) {
            // Jumps are spread evenly over the depth. Later ones in the list are nearer and so are
            // drawn over the farther ones.
            const float spread = (i + 0.5f) / mStarts.size(), z = mZ.At(1 - spread), side = mX.At(dice.Roll());
            // Way runs from 0 to 1 during the jump and on to 1.6, because the second splash starts
            // at 0.82 and lasts 0.75, until 1.57.
            const float way = mIsFinish ? (frame.finish - mStarts[i]) / 0.34f : frame.Turn(1, 1 - mStarts[i]) / 0.45f;
            if (way > 0 && way < 1.6f)
                Leap(frame, frame.Metres(side, z), z, way, mSeed + static_cast<std::uint32_t>(i));
        }
    }

private:
    void Leap(Frame& frame, float x, float z, float way, std::uint32_t seed) const
    {
        const float reach = mLength * 1.15f * mSize, high = mLength * 0.62f * mSize;
        if (way < 1) {
            Pose pose;
            pose.z = z;
            pose.x = x + mForward * reach * (way - 0.5f);
            // A parabola with its top at half way, sunk by 0.32 of its height so that the animal
            // starts and ends under water. It passes the surface at about 0.09 and 0.91 of the
            // way.
            pose.up = high * (4 * way * (1 - way)) - high * 0.32f;
            // The slope of that parabola, so the nose follows the path: up at first, level at the
            // top, then down.
            pose.turn = mForward * std::atan2(4 * high * (1 - 2 * way), reach);
            pose.size = mSize;
            pose.isDipped = true;
            frame.Draw(mCast[0], pose);
        }
        // The splashes stand close to where the path crosses the surface, about 0.41 of the reach
        // on either side. The fall splashes harder than the rise and has its own seed, so its
        // drops differ.
        Splash(frame, x - mForward * reach * 0.42f, z, way / 0.75f, 0.6f, seed);
        Splash(frame, x + mForward * reach * 0.44f, z, (way - 0.82f) / 0.75f, 1, seed + 5);
    }

    void Splash(Frame& frame, float x, float z, float age, float power, std::uint32_t seed) const
    {
        if (age <= 0 || age >= 1)
            return;
        Dice dice(seed);
        const float scale = frame.plate.view.Scale(z) / frame.plate.view.width, size = mLength * mSize;
        // A veil of spray with drops flying out of it.
        for (int i = 0; i < 9; ++i) {
            // Nine puffs side by side, highest in the middle. The veil grows until half its age
            // and then sinks, while it spreads and fades.
            const float out = (i - 4) * 0.07f * size * (0.5f + age),
                        high = (0.10f + 0.30f * power * age * (1 - age) * 4 * (1 - std::fabs(i - 4) / 6.0f)) * size;
            frame.Puff((x + out) * scale, (high * 0.5f - frame.plate.view.eye) * scale, z * 0.97f, high * 0.75f * scale,
                       mFoam, 0.6f * (1 - age));
        }
        for (int i = 0; i < 260; ++i) {
            const float out = dice.Roll(-0.4f, 0.4f) * size, jump = dice.Roll(0.1f, 0.85f) * size * power,
                        drop = dice.Roll(0.002f, 0.010f) * size;
            // Drops rise and fall on a parabola that is back down at 0.9 of the age. Those below
            // the surface are left out.
            const float up = jump * 4 * age * (0.9f - age) + 0.01f * size;
            if (up > 0)
                frame.Spot((x + out * (0.25f + age)) * scale, (up - frame.plate.view.eye) * scale, z * 0.97f,
                           drop * scale * 1.7f, drop * scale, 1.5708f, mFoam, 0.8f * (1 - age));
        }
    }

    std::vector<float> mStarts;
    Span mX, mZ;
    float mLength, mSize, mForward;
    Pixel mFoam;
    std::vector<Sprite> mCast;
};

// Fish, turtles and jellyfish that swim through the picture one after another.
class Swimming : public Mover
{
public:
    Swimming(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mSide(line.Range("x", {-0.5f, 0.5f})),
          mUp(line.Range("up", {-0.2f, 0.5f})),
          mZ(line.Range("z", {6, 20})),
          mSize(line.Number("size", 1)),
          mForward(at.light.Forward()),
          mDrifts(line.noun == "jellyfish")
    {
        mCount = static_cast<int>(line.Number("n", 12));
        // Up to five different sprites are shared out among the swimmers. With no swimmers the
        // loop in Draw doesn't run, so the remainder by the size of mCast isn't taken.
        mCast = PaintCast(line, at.light, mSeed, at.view.Scale(std::min(mZ.from, mZ.to)) * mSize,
                          std::min(mCount, line.noun == "turtle" ? 1 : 5));
    }

    void Draw(Frame& frame) const override
    {
        Dice dice(mSeed);
        const float amount = Amount(frame, 0, 0.9f);
        for (int i = 0; i < mCount; ++i) {
            // Starts at the far end of the range and comes nearer, so that near swimmers cover far
            // ones: with the defaults from 20 down to about 7.
            const float z = mZ.At(1 - static_cast<float>(i) / mCount), up = mUp.At(dice.Roll()),
                        side = mSide.At(dice.Roll()), phase = dice.Roll();
            Pose pose;
            pose.z = z;
            pose.size = mSize * dice.Roll(0.8f, 1.2f);
            // Everyone swims to and fro a little; a finish brings them in from the side.
            const float come = (1 - amount) * (1.0f + phase * 0.8f);
            pose.x = frame.Metres(side - mForward * come + (mDrifts ? 0.01f : 0.035f) * frame.Wave(1, phase), z);
            // Turns picture widths above the horizon back into metres, the reverse of what the
            // splash does with its scale.
            pose.up = frame.plate.view.eye + (up + (mDrifts ? 0.03f : 0.012f) * frame.Wave(1, phase + 0.3f)) *
                                                 frame.plate.view.width / frame.plate.view.Scale(z);
            pose.turn = 0.08f * frame.Wave(mDrifts ? 1 : 2, phase);
            frame.Draw(mCast[i % mCast.size()], pose);
        }
    }

private:
    Span mSide, mUp, mZ;
    float mSize, mForward;
    bool mDrifts;
    int mCount;
    std::vector<Sprite> mCast;
};

// Ducklings that follow each other over the water. One after another puts its head under and its tail up.
class Ducklings : public Mover
{
public:
    Ducklings(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mCount(static_cast<int>(line.Number("n", 4))),
          mX(line.Range("x", {-0.1f, 0.1f})),
          mZ(line.Number("z", 20)),
          mSize(line.Number("size", 1)),
          mForward(at.light.Forward()),
          mFoam(at.light.shade + at.light.sun * 0.7f),
          mCast(PaintCast(line, at.light, mSeed, at.view.Scale(mZ) * mSize, 1))
    {
    }

    void Draw(Frame& frame) const override
    {
        for (int i = 0; i < mCount; ++i) {
            // They dive in turn: with four of them at 0.04, 0.215, 0.39 and 0.565 of the film, for
            // 0.24 each. The rings of the last one end at about 0.95, before the loop starts
            // again.
            const float place = (i + 0.5f) / mCount, dive = (frame.Turn(1) - 0.04f - 0.7f * i / mCount) / 0.24f;
            // Goes down quickly, stays under, and comes up in the last fifth of the dive. Outside
            // the dive it is 0.
            const float under = Smooth(0, 0.16f, dive) * Smooth(1, 0.8f, dive);
            Pose pose;
            // Small steps in depth and size keep the row from looking like copies.
            pose.z = mZ * (1 + 0.02f * (i % 3));
            pose.x = frame.Metres(mX.At(place), pose.z) + 0.10f * mSize * frame.Wave(1, place * 2);
            pose.up = (0.02f * frame.Wave(4, place) + 0.04f * under) * mSize;
            // Who stands on his head has to paddle.
            pose.turn = mForward * (0.05f * frame.Wave(4, place + 0.2f) - under * (1.72f + 0.14f * frame.Wave(16)));
            pose.size = mSize * (1 - 0.06f * (i % 3));
            pose.isDipped = true;
            frame.Draw(mCast[0], pose);
            if (dive > 0 && dive < 1.6f)
                Rings(frame, pose, dive / 1.6f);
        }
    }

private:
    void Rings(Frame& frame, const Pose& pose, float age) const
    {
        const float scale = frame.plate.view.Scale(pose.z) / frame.plate.view.width;
        for (int i = 0; i < 40; ++i) {
            // Forty spots 0.157 apart make a full circle that widens from 0.35 to 1.25 metres at
            // size 1.
            const float turn = i * 0.157f, reach = (0.35f + 0.9f * age) * mSize;
            // The circle lies flat on the water, so it is drawn at a quarter of its height. Water
            // level is height 0, which is the eye's height below the horizon.
            frame.Spot((pose.x + std::cos(turn) * reach) * scale,
                       (-frame.plate.view.eye + 0.25f * std::sin(turn) * reach) * scale, pose.z, 0.09f * mSize * scale,
                       0.018f * mSize * scale, 0, mFoam, 0.28f * Smooth(0, 0.1f, age) * (1 - age));
        }
    }

    int mCount;
    Span mX;
    float mZ, mSize, mForward;
    Pixel mFoam;
    // Has to stay below mZ and mSize: members are set up in the order they are declared, and
    // painting the sprite uses both.
    std::vector<Sprite> mCast;
};
}

const MoverKinds& LiveMovers()
{
    // Several words share a class, which looks at the word itself to tell a whale from a dolphin
    // or a jellyfish from a fish.
    static const MoverKinds kinds = {
        {"birds", MakeOne<Birds>},        {"whale", MakeOne<Leaping>},   {"dolphin", MakeOne<Leaping>},
        {"fish", MakeOne<Swimming>},      {"turtle", MakeOne<Swimming>}, {"jellyfish", MakeOne<Swimming>},
        {"duckling", MakeOne<Ducklings>},
    };
    return kinds;
}
