#include "tools/photos/Mover.h"
#include "tools/photos/Staging.h"
#include "tools/photos/Things.h"

namespace {
// The sprites a mover draws, painted at the size its nearest one needs.
std::vector<Sprite> PaintCast(const SceneLine& line, const Light& light, std::uint32_t seed, float scale, int count)
{
    std::vector<Sprite> cast;
    for (int i = 0; i < count; ++i)
        cast.push_back(PaintAny(line, "summer", light, seed + i * 13, scale));
    return cast;
}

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

// Balloons and paper lanterns: they hover in a loop and rise from the ground for a finish.
class Rising : public Mover
{
public:
    Rising(const SceneLine& line, const Setting& at) : Mover(line, at.scene)
    {
        const bool isLantern = line.noun != "balloon";
        const int count = static_cast<int>(line.Number("n", isLantern ? 90 : 6));
        const Span side = line.Range("x", {-0.42f, 0.42f}),
                   away = line.Range("z", isLantern ? Span{18, 170} : Span{90, 520}),
                   up = line.Range("up", {0.02f, 0.72f});
        mCast = PaintCast(line, at.light, mSeed, at.view.Scale(std::min(away.from, away.to)), isLantern ? 2 : 6);
        mGlow = isLantern ? 1.0f : at.light.lamps;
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

// Birds on the wing: circling in a loop, taking off in a finish.
class Birds : public Mover
{
public:
    Birds(const SceneLine& line, const Setting& at) : Mover(line, at.scene)
    {
        mCount = static_cast<int>(line.Number("n", mIsFinish ? 45 : 9));
        mX = line.Number("x", 0);
        mUp = line.Number("up", 0.42f);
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
                const float x = mX + 0.30f * std::cos(way) + 0.05f * std::sin(way * 3),
                            up = mUp + 0.09f * std::sin(way) + 0.03f * std::sin(way * 2 + 1);
                Fly(frame, x, up, mSize * (1.1f - 0.35f * std::sin(way)), frame.Turn(6, way / 6.2831853f * 3), 1);
                continue;
            }
            const float start = dice.Roll(0, 0.35f), way = Clamp01((frame.finish - start) / 0.62f),
                        from = dice.Roll(-0.45f, 0.45f), height = dice.Roll(0.2f, 1.05f);
            if (way <= 0 || way >= 1)
                continue;
            const float x = from + (way + way * way) * (from < 0 ? 0.35f : -0.35f) * near,
                        up = -0.08f + height * (way * 1.5f - 0.4f * way * way) + 0.01f * std::sin(way * 20 + i);
            Fly(frame, x, up, mSize * near * (0.9f + way * 0.9f), way * 9 * near + phase,
                Smooth(0, 0.06f, way) * Smooth(1, 0.93f, way));
        }
    }

private:
    void Fly(Frame& frame, float x, float up, float size, float beat, float cover) const
    {
        const float flap = std::sin(beat * 6.2831853f) * 0.75f + 0.15f;
        frame.Spot(x, up, mZ, size * 0.32f, size * 0.085f, 0.1f, mColour, cover);
        for (const float side : {-1.0f, 1.0f}) {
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
    Leaping(const SceneLine& line, const Setting& at) : Mover(line, at.scene)
    {
        const bool isWhale = line.noun == "whale";
        mCount = static_cast<int>(line.Number("n", isWhale ? 2 : 7));
        mX = line.Range("x", {-0.25f, 0.3f});
        mZ = line.Range("z", isWhale ? Span{70, 110} : Span{14, 34});
        mLength = isWhale ? 16 : 2.9f;
        mSize = line.Number("size", 1);
        mForward = at.light.toSun[0] < 0 ? -1.0f : 1.0f;
        mFoam = at.light.shade + at.light.sun * 0.7f;
        mCast = PaintCast(line, at.light, mSeed, at.view.Scale(std::min(mZ.from, mZ.to)) * mSize, 1);
    }

    void Draw(Frame& frame) const override
    {
        Dice dice(mSeed);
        for (int i = 0; i < mCount; ++i) {
            const float spread = (i + 0.5f) / mCount, z = mZ.At(1 - spread), side = mX.At(dice.Roll()),
                        start = mIsFinish ? 0.06f + 0.52f * spread : 0;
            const float way = mIsFinish ? (frame.finish - start) / 0.34f : frame.Turn(1, spread) / 0.45f;
            if (way > 0 && way < 1.6f)
                Leap(frame, frame.Metres(side, z), z, way, mSeed + i);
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
            pose.up = high * (4 * way * (1 - way)) - high * 0.32f;
            pose.turn = mForward * std::atan2(4 * high * (1 - 2 * way), reach);
            pose.size = mSize;
            pose.isDipped = true;
            frame.Draw(mCast[0], pose);
        }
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
            const float out = (i - 4) * 0.07f * size * (0.5f + age),
                        high = (0.10f + 0.30f * power * age * (1 - age) * 4 * (1 - std::fabs(i - 4) / 6.0f)) * size;
            frame.Puff((x + out) * scale, (high * 0.5f - frame.plate.view.eye) * scale, z * 0.97f, high * 0.75f * scale,
                       mFoam, 0.6f * (1 - age));
        }
        for (int i = 0; i < 260; ++i) {
            const float out = dice.Roll(-0.4f, 0.4f) * size, jump = dice.Roll(0.1f, 0.85f) * size * power,
                        drop = dice.Roll(0.002f, 0.010f) * size;
            const float up = jump * 4 * age * (0.9f - age) + 0.01f * size;
            if (up > 0)
                frame.Spot((x + out * (0.25f + age)) * scale, (up - frame.plate.view.eye) * scale, z * 0.97f,
                           drop * scale * 1.7f, drop * scale, 1.5708f, mFoam, 0.8f * (1 - age));
        }
    }

    int mCount;
    Span mX, mZ;
    float mLength, mSize, mForward;
    Pixel mFoam;
    std::vector<Sprite> mCast;
};

// A train, a flock of sheep, a caravan: what crosses the picture on one line.
class Crossing : public Mover
{
public:
    Crossing(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mZ(line.Number("z", 120)),
          mUp(line.Number("up", 0) + at.Ground(0, mZ)),
          mSize(line.Number("size", 1)),
          mForward(at.light.toSun[0] < 0 ? -1.0f : 1.0f),
          mCast(PaintCast(line, at.light, mSeed, at.view.Scale(mZ) * mSize, 1)),
          mSteam(at.light.shade + at.light.sun * 0.5f),
          mHasSteam(line.noun == "train")
    {
    }

    void Draw(Frame& frame) const override
    {
        const float way = mIsFinish ? frame.finish : frame.Turn(1), half = frame.Metres(0.5f, mZ),
                    length = mCast[0].picture.w / mCast[0].scale * mSize;
        Pose pose;
        pose.z = mZ;
        pose.x = mForward * Mix(-half - length * 0.5f, half * 0.9f, way);
        pose.up = mUp;
        pose.size = mSize;
        frame.Draw(mCast[0], pose);
        if (!mHasSteam)
            return;
        const float scale = frame.plate.view.Scale(mZ) / frame.plate.view.width;
        for (int i = 0; i < 34; ++i) {
            const float age = i / 34.0f, puff = (0.8f + age * 3.6f) * mSize;
            const float x = pose.x + mForward * (28.6f - age * 46) * mSize,
                        up = mUp + (7.0f + age * 9 + 0.6f * std::sin(i * 2.1f)) * mSize;
            frame.Puff(x * scale, (up - frame.plate.view.eye) * scale, mZ, puff * 1.5f * scale, mSteam,
                       0.55f * (1 - age));
        }
    }

private:
    float mZ, mUp, mSize, mForward;
    std::vector<Sprite> mCast;
    Pixel mSteam;
    bool mHasSteam;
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
          mForward(at.light.toSun[0] < 0 ? -1.0f : 1.0f),
          mDrifts(line.noun == "jellyfish")
    {
        mCount = static_cast<int>(line.Number("n", 12));
        mCast = PaintCast(line, at.light, mSeed, at.view.Scale(std::min(mZ.from, mZ.to)) * mSize, 5);
    }

    void Draw(Frame& frame) const override
    {
        Dice dice(mSeed);
        const float amount = Amount(frame, 0, 0.9f);
        for (int i = 0; i < mCount; ++i) {
            const float z = mZ.At(1 - static_cast<float>(i) / mCount), up = mUp.At(dice.Roll()),
                        side = mSide.At(dice.Roll()), phase = dice.Roll();
            Pose pose;
            pose.z = z;
            pose.size = mSize * dice.Roll(0.8f, 1.2f);
            // Everyone swims to and fro a little; a finish brings them in from the side.
            const float come = (1 - amount) * (1.0f + phase * 0.8f);
            pose.x = frame.Metres(side - mForward * come + (mDrifts ? 0.01f : 0.035f) * frame.Wave(1, phase), z);
            pose.up = frame.plate.view.eye + (up + (mDrifts ? 0.03f : 0.012f) * frame.Wave(1, phase + 0.3f)) *
                                                 frame.plate.view.width / frame.plate.view.Scale(z);
            pose.turn = 0.08f * frame.Wave(mDrifts ? 1 : 2, phase);
            frame.Draw(mCast[i % 5], pose);
        }
    }

private:
    Span mSide, mUp, mZ;
    float mSize, mForward;
    bool mDrifts;
    int mCount;
    std::vector<Sprite> mCast;
};

template <typename Kind>
std::unique_ptr<Mover> Make(const SceneLine& line, const Setting& setting)
{
    return std::make_unique<Kind>(line, setting);
}
}

MoverMaker FindLiveMover(const std::string& name)
{
    static const std::map<std::string, MoverMaker> makers = {
        {"balloon", Make<Rising>}, {"skylantern", Make<Rising>}, {"birds", Make<Birds>},
        {"whale", Make<Leaping>},  {"dolphin", Make<Leaping>},   {"train", Make<Crossing>},
        {"camel", Make<Crossing>}, {"sails", Make<Turning>},     {"wheel", Make<Turning>},
        {"fish", Make<Swimming>},  {"turtle", Make<Swimming>},   {"jellyfish", Make<Swimming>},
    };
    const auto found = makers.find(name);
    if (found != makers.end())
        return found->second;
    return IsThing(name) ? MoverMaker(Make<Afloat>) : nullptr;
}
