#include "tools/photos/Mover.h"
#include "tools/photos/Staging.h"
#include "tools/photos/Things.h"

namespace {
// Boats, swans, lanterns on the water: things that rock where they are, and come sailing in for a finish.
class Afloat : public Mover
{
public:
    Afloat(const SceneLine& line, const Setting& at) : Mover(line, at.scene)
    {
        const int count = static_cast<int>(line.Number("n", 1));
        const Span side = line.Range("x", count > 1 ? Span{-0.4f, 0.4f} : Span{0, 0}), away = line.Range("z", {50, 50}),
                   size = line.Range("size", {1, 1});
        mUp = line.Number("up", 0);
        mRock = line.Number("rock", 1);
        mCast =
            PaintCast(line, at.light, mSeed, at.view.Scale(std::min(away.from, away.to)) * std::max(size.from, size.to),
                      std::min(count, 5));
        mForward = at.light.toSun[0] < 0 ? -1.0f : 1.0f;
        Dice dice(mSeed);
        for (int i = 0; i < count; ++i) {
            const float z = 1 / Mix(1 / away.to, 1 / away.from, count == 1 ? 0.5f : dice.Roll());
            const float place = count == 1 ? side.At(0.5f) : side.At((i + dice.Roll()) / count);
            mPlaces.push_back({place, z, size.At(dice.Roll()), dice.Roll(), at.Ground(place, z)});
        }
        std::sort(mPlaces.begin(), mPlaces.end(), [](const Place& a, const Place& b) { return a.z > b.z; });
    }

    void Draw(Frame& frame) const override
    {
        for (std::size_t i = 0; i < mPlaces.size(); ++i) {
            const Place& place = mPlaces[i];
            const float come = mIsFinish ? Smooth(0, 0.9f, frame.finish * 1.15f - place.phase * 0.2f) : 1;
            Pose pose;
            pose.z = place.z;
            pose.x = frame.Metres(place.side - (1 - come) * 1.1f * mForward, place.z) +
                     0.15f * mRock * frame.Wave(1, place.phase);
            pose.up = mUp + place.ground + 0.05f * mRock * frame.Wave(2, place.phase);
            pose.turn = 0.018f * mRock * frame.Wave(1, place.phase + 0.2f);
            pose.size = place.size;
            frame.Draw(mCast[i % mCast.size()], pose);
        }
    }

private:
    struct Place
    {
        float side, z, size, phase, ground;
    };

    std::vector<Sprite> mCast;
    std::vector<Place> mPlaces;
    float mUp, mRock, mForward;
};

// Balloons, kites and paper lanterns: they hover in a loop and rise from the ground for a finish.
class Rising : public Mover
{
public:
    Rising(const SceneLine& line, const Setting& at) : Mover(line, at.scene)
    {
        const bool isLantern = line.noun == "skylantern";
        const int count = static_cast<int>(line.Number("n", isLantern ? 90 : 6));
        const Span side = line.Range("x", {-0.42f, 0.42f}),
                   away = line.Range("z", isLantern                ? Span{18, 170}
                                          : line.noun == "balloon" ? Span{90, 520}
                                                                   : Span{40, 160}),
                   up = line.Range("up", {0.02f, 0.72f});
        mCast = PaintCast(line, at.light, mSeed, at.view.Scale(std::min(away.from, away.to)), isLantern ? 2 : 6);
        mGlow = isLantern ? 1.0f : line.noun == "balloon" ? at.light.lamps : 0;
        mIsLantern = isLantern;
        mStreams = isLantern && !mIsFinish;
        mSize = line.Number("size", 1);
        Dice dice(mSeed);
        for (int i = 0; i < count; i += mStreams ? Stream : 1)
            mPlaces.push_back({side.At((static_cast<float>((i * 5) % count) + dice.Roll()) / count),
                               1 / Mix(1 / away.to, 1 / away.from, std::pow(dice.Roll(), isLantern ? 1.6f : 1.0f)),
                               up.At(dice.Roll()), dice.Roll()});
        std::sort(mPlaces.begin(), mPlaces.end(), [](const Place& a, const Place& b) { return a.z > b.z; });
    }

    void Draw(Frame& frame) const override
    {
        for (std::size_t i = 0; i < mPlaces.size(); ++i) {
            const Place& place = mPlaces[i];
            if (mStreams) {
                // The lowest comes first, whichever it is, so that they always cover each other alike.
                const float lowest = std::fmod(frame.Follow(0, Stream, place.phase), 1.0f / Stream);
                for (int slot = 0; slot < Stream; ++slot) {
                    const float way = lowest + static_cast<float>(slot) / Stream;
                    Place now = place;
                    now.side += 0.09f * std::sin(way * 5 + place.phase * 40);
                    DrawOne(frame, now, mCast[i % mCast.size()], way * 0.8f,
                            Smooth(0, 0.1f, way) * Smooth(1, 0.85f, way));
                }
            } else if (mIsFinish) {
                const float rise = Clamp01((frame.finish * 1.5f - place.phase * 0.6f) / 0.9f);
                DrawOne(frame, place, mCast[i % mCast.size()], Mix(-0.03f, place.up, rise * (2 - rise)),
                        Smooth(0, 0.12f, rise));
            } else {
                DrawOne(frame, place, mCast[i % mCast.size()], place.up, 1);
            }
        }
    }

private:
    // So many lanterns follow each other on one way up.
    static constexpr int Stream = 3;
    struct Place
    {
        float side, z, up, phase;
    };

    void DrawOne(Frame& frame, const Place& place, const Sprite& sprite, float up, float cover) const
    {
        const float scale = frame.plate.view.Scale(place.z) / frame.plate.view.width;
        Pose pose;
        pose.z = place.z;
        pose.x = frame.Metres(place.side + 0.012f * frame.Wave(1, place.phase), place.z);
        pose.up = up / scale + frame.plate.view.eye + 0.4f * frame.Wave(1, place.phase + 0.4f);
        pose.size = mSize;
        pose.cover = cover;
        pose.turn = 0.03f * frame.Wave(1, place.phase + 0.7f);
        pose.light = 0.9f + 0.12f * frame.Wave(3, place.phase);
        if (cover <= 0 || pose.up < 0)
            return;
        frame.Draw(sprite, pose);
        const float tall = sprite.picture.h / sprite.scale * mSize;
        if (mGlow > 0.3f)
            frame.Shine(pose.x, pose.up + tall * 0.35f, place.z, tall * 1.1f,
                        Rgb(0xff9a3c) * (0.16f * mGlow * cover * pose.light));
    }

    std::vector<Sprite> mCast;
    std::vector<Place> mPlaces;
    float mGlow, mSize;
    bool mIsLantern, mStreams;
};

// A train, a caravan, a herd: what crosses the picture on one line.
class Crossing : public Mover
{
public:
    Crossing(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mCount(static_cast<int>(line.Number("n", 1))),
          mZ(line.Number("z", 120)),
          mUp(line.Number("up", 0) + at.Ground(0, mZ)),
          mSize(line.Number("size", 1)),
          mForward(at.light.toSun[0] < 0 ? -1.0f : 1.0f),
          mCast(PaintCast(line, at.light, mSeed, at.view.Scale(mZ) * mSize * 1.15f, std::min(mCount, 5))),
          mSteam(at.light.shade + at.light.sun * 0.5f),
          mHasSteam(line.noun == "train")
    {
    }

    void Draw(Frame& frame) const override
    {
        const float way = mIsFinish ? frame.finish : frame.Turn(1), half = frame.Metres(0.5f, mZ),
                    length = mCast[0].picture.w / mCast[0].scale * mSize, column = length * (1 + 0.55f * (mCount - 1));
        const float first =
            Mix(-half - length * 0.5f, mCount > 1 ? (half + column) * (mIsFinish ? 0.55f : 1) : half * 0.9f, way);
        Dice dice(mSeed);
        for (int i = mCount - 1; i >= 0; --i) {
            // A herd is as deep as it is loose, and everyone in it jumps along.
            const float depth = mCount > 1 ? dice.Roll(-0.12f, 0.12f) : 0, hop = dice.Roll();
            Pose pose;
            pose.z = mZ * (1 - depth);
            pose.x = mForward * (first - i * length * 0.55f - depth * length * 2);
            pose.up = mUp + (mCount > 1 ? 0.05f * length * std::fabs(std::sin((way * 14 + hop) * 3.14159f)) : 0);
            pose.turn = mCount > 1 ? 0.06f * std::sin((way * 14 + hop) * 6.2831853f) : 0;
            pose.size = mSize;
            frame.Draw(mCast[i % mCast.size()], pose);
        }
        if (mHasSteam)
            DrawSteam(frame, mForward * first);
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

    int mCount;
    float mZ, mUp, mSize, mForward;
    std::vector<Sprite> mCast;
    Pixel mSteam;
    bool mHasSteam;
};

// A rocket that waits in its own steam and takes off in the finish, wherever the scene names it.
class Launch : public Mover
{
public:
    Launch(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mX(line.Number("x", 0)),
          mZ(line.Number("z", 60)),
          mUp(line.Number("up", 0) + at.Ground(mX, mZ)),
          mSize(line.Number("size", 1)),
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
        Pose pose;
        pose.z = mZ;
        pose.x = frame.Metres(mX, mZ);
        pose.up = mUp + rise;
        pose.size = mSize;
        frame.Draw(mCast[0], pose);
    }

private:
    float mX, mZ, mUp, mSize;
    std::vector<Sprite> mCast;
    Pixel mSmoke;
};

// The sails of a mill or a big wheel: a part of a turn brings them back to the same look.
class Turning : public Mover
{
public:
    Turning(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mX(line.Number("x", 0)),
          mZ(line.Number("z", 100)),
          mUp(line.Number("up", 12) + at.Ground(mX, mZ)),
          mSize(line.Number("size", 1)),
          mPart(line.noun == "wheel" ? 1 / 16.0f : 0.25f),
          mCast(PaintCast(line, at.light, mSeed, at.view.Scale(mZ) * mSize, 1))
    {
    }

    void Draw(Frame& frame) const override
    {
        Pose pose;
        pose.z = mZ;
        pose.x = frame.Metres(mX, mZ);
        pose.up = mUp;
        pose.size = mSize;
        // Half a part before and after the upright: both ends of a loop lean alike and look equally sharp.
        pose.turn = (0.5f - frame.seconds / frame.loop) * mPart * 6.2831853f;
        frame.Draw(mCast[0], pose);
    }

private:
    float mX, mZ, mUp, mSize, mPart;
    std::vector<Sprite> mCast;
};
}

const MoverKinds& CraftMovers()
{
    static const MoverKinds kinds = {
        {"balloon", MakeOne<Rising>},  {"skylantern", MakeOne<Rising>}, {"kite", MakeOne<Rising>},
        {"airship", MakeOne<Rising>},  {"carpet", MakeOne<Rising>},     {"train", MakeOne<Crossing>},
        {"camel", MakeOne<Crossing>},  {"horse", MakeOne<Crossing>},    {"elephant", MakeOne<Crossing>},
        {"zebra", MakeOne<Crossing>},  {"deer", MakeOne<Crossing>},     {"rocket", MakeOne<Launch>},
        {"sails", MakeOne<Turning>},   {"wheel", MakeOne<Turning>},     {"carousel", MakeCarousel},
        {"coaster", MakeCoasterTrain},
    };
    return kinds;
}

std::unique_ptr<Mover> MakeAfloat(const SceneLine& line, const Setting& setting)
{
    return std::make_unique<Afloat>(line, setting);
}
