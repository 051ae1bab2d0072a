#include "tools/photos/Mover.h"
#include "tools/photos/Staging.h"

namespace {
// A train that crosses the picture in its own steam.
class Crossing : public PlacedMover
{
public:
    Crossing(const SceneLine& line, const Setting& at)
        : PlacedMover(line, at, 120),
          mCast(PaintCast(line, at.light, mSeed, at.view.Scale(mZ) * mSize * 1.15f, 1)),
          mSteam(at.light.shade + at.light.sun * 0.5f)
    {
    }

    void Draw(Frame& frame) const override
    {
        const float way = mIsFinish ? frame.finish : frame.Turn(1), half = frame.Metres(0.5f, mZ),
                    length = mCast[0].picture.w / mCast[0].scale * mSize,
                    x = mForward * Mix(-half - length * 0.5f, half * 0.9f, way);
        Pose pose = Standing(frame);
        pose.x = x;
        frame.Draw(mCast[0], pose);
        DrawSteam(frame, x);
    }

private:
    void DrawSteam(Frame& frame, float x) const
    {
        const float scale = frame.plate.view.Scale(mZ) / frame.plate.view.width;
        for (int i = 0; i < 34; ++i) {
            const float age = i / 34.0f, puff = (0.8f + age * 3.6f) * mSize;
            const float side = x + mForward * (28.6f - age * 46) * mSize,
                        up = mUp + (7.0f + age * 9 + 0.6f * std::sin(i * 2.1f)) * mSize;
            frame.Puff(side * scale, (up - frame.plate.view.eye) * scale, mZ, puff * 1.5f * scale, mSteam,
                       0.55f * (1 - age));
        }
    }

    std::vector<Sprite> mCast;
    Pixel mSteam;
};

// A rocket that waits in its own steam and takes off in the finish, wherever the scene names it.
class Launch : public PlacedMover
{
public:
    Launch(const SceneLine& line, const Setting& at)
        : PlacedMover(line, at, 60),
          mCast(PaintCast(line, at.light, mSeed, at.view.Scale(mZ) * mSize, 1)),
          mSmoke(at.light.shade * 0.9f + at.light.sun * 0.5f)
    {
    }

    void Draw(Frame& frame) const override
    {
        const float way = Smooth(0.12f, 1.5f, frame.finish) * 2;
        const float fire = Smooth(0.02f, 0.15f, frame.finish),
                    scale = frame.plate.view.Scale(mZ) / frame.plate.view.width;
        const float rise = way * way * 0.62f / scale, foot = (mUp - frame.plate.view.eye) * scale,
                    tail = foot + rise * scale;
        for (int i = 0; i < 40; ++i) {
            // Smoke rolls over the ground and hangs along the way up.
            const float age = frame.Follow(i, 40), side = std::sin(i * 2.4f) * (2 + 13 * age) * mSize * scale;
            frame.Puff(mX + side, foot + age * 2.5f * mSize * scale, mZ * 0.98f, (1.2f + 4.5f * age) * mSize * scale,
                       mSmoke, (0.12f + 0.55f * fire) * (1 - age));
            const float along = i / 40.0f;
            frame.Puff(mX + 0.5f * side * along * way, Mix(tail, foot, along), mZ, (0.9f + 3 * along) * mSize * scale,
                       mSmoke, 0.5f * fire * Clamp01(way * 4));
        }
        for (int i = 0; i < 16; ++i)
            frame.ShineAt(mX, tail - i * 0.55f * mSize * scale * fire, mZ, (1.5f - i * 0.07f) * mSize * scale,
                          Mix(Rgb(0xfff0b0), Rgb(0xff6a1a), i / 16.0f) * (1.3f * fire));
        Pose pose = Standing(frame);
        pose.up += rise;
        frame.Draw(mCast[0], pose);
    }

private:
    std::vector<Sprite> mCast;
    Pixel mSmoke;
};

// The sails of a mill or a big wheel: a part of a turn brings them back to the same look.
class Turning : public PlacedMover
{
public:
    Turning(const SceneLine& line, const Setting& at)
        : PlacedMover(line, at, 100, 12),
          mPart(line.noun == "wheel" ? 1 / 16.0f : 0.25f),
          mCast(PaintCast(line, at.light, mSeed, at.view.Scale(mZ) * mSize, 1))
    {
    }

    void Draw(Frame& frame) const override
    {
        Pose pose = Standing(frame);
        // Half a part before and after the upright: both ends of a loop lean alike and look equally sharp.
        pose.turn = (0.5f - frame.seconds / frame.loop) * mPart * 6.2831853f;
        frame.Draw(mCast[0], pose);
    }

private:
    float mPart;
    std::vector<Sprite> mCast;
};
}

const MoverKinds& CraftMovers()
{
    static const MoverKinds kinds = {
        {"train", MakeOne<Crossing>}, {"camel", MakeHerd},           {"horse", MakeHerd},
        {"elephant", MakeHerd},       {"zebra", MakeHerd},           {"deer", MakeHerd},
        {"rocket", MakeOne<Launch>},  {"sails", MakeOne<Turning>},   {"wheel", MakeOne<Turning>},
        {"carousel", MakeCarousel},   {"coaster", MakeCoasterTrain},
    };
    return kinds;
}
