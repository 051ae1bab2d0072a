/*
 * Draws what shines in the sky: northern lights, shooting stars, a rainbow and a comet. Each
 * constructor reads its settings from a scene line, with defaults for what is left out, and Draw
 * then gives light to a frame, through Wash for broad shapes and ShineAt for points. Draw keeps
 * nothing between calls: the picture follows from the settings and the frame, so one frame doesn't
 * need the one before it. SkyMovers ties the names to the classes.
 */
#include "tools/photos/Mover.h"

namespace {
// Curtains of northern lights; in a finish they unfold from one side to the other.
class Aurora : public Mover
{
public:
    // up is where the first curtain hangs before it is bent; the others follow 0.13 and 0.26
    // higher.
    Aurora(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mStrength(line.Number("strength", 1)),
          mUp(line.Number("up", 0.3f)),
          mLow(line.Colour("low", 0x3cff9a)),
          mHigh(line.Colour("top", 0x9a4aff))
    {
    }

    void Draw(Frame& frame) const override
    {
        const int width = frame.target.w;
        const float turn = frame.Turn(1);
        // Foot and brightness of the three curtains are worked out once a column and kept at x * 3
        // + band, as the wash below needs them at many heights.
        std::vector<float> foot(width * 3), ray(width * 3);
        for (int x = 0; x < width; ++x) {
            const float side = static_cast<float>(x) / width - 0.5f;
            for (int band = 0; band < 3; ++band) {
                const float shift = band * 0.37f;
                // turn enters these waves and the folds below with whole factors, so going from 0
                // to 1 brings each curtain back to its start without a jump.
                const float bend = std::sin((side * 0.9f + turn + shift) * 6.2831853f) * 0.055f +
                                   std::sin((side * 2.1f - turn + shift * 2) * 6.2831853f) * 0.03f;
                foot[x * 3 + band] = mUp + band * 0.13f + bend + side * (band == 1 ? 0.22f : -0.16f);
                const float folds = 0.62f + 0.5f * Noise(side * 34 + bend * 60 + band * 9, 3.1f) +
                                    0.25f * std::sin((side * 7 + 2 * turn + shift) * 6.2831853f);
                // The last curtain's right edge opens last: finish * 1.25 has to reach 0.55 + 0.24
                // + 0.25 = 1.04, which is at a finish of about 0.83.
                const float open =
                    mIsFinish ? Smooth(0, 0.25f, frame.finish * 1.25f - (side + 0.5f) * 0.55f - band * 0.12f) : 1;
                ray[x * 3 + band] = std::max(0.0f, folds) * open * mStrength * (1 - band * 0.22f);
            }
        }
        frame.Wash(0, 1.2f, InTheSky, [&](float side, float up) {
            // A side of 0.5 would fall on column width, one past the last, hence the clamp.
            const int x = std::clamp(static_cast<int>((side + 0.5f) * width), 0, width - 1);
            Pixel sum{};
            for (int band = 0; band < 3; ++band) {
                const float over = up - foot[x * 3 + band];
                if (over < -0.04f || over > 0.62f)
                    continue;
                // Below the foot the light drops from 1 to 0 within 0.04. Above it the squared
                // term alone halves it at about 0.13, and the last factor brings it to 0 at 0.62,
                // so the limits tested above leave no edge.
                const float light = ray[x * 3 + band] * (over < 0 ? 1 + over * 25 : 1 / (1 + over * over * 60)) *
                                    (1 - std::max(0.0f, over) / 0.62f);
                sum += Mix(mLow, mHigh, Smooth(0.05f, 0.3f, over)) * std::max(0.0f, light * 0.55f);
            }
            return sum;
        });
    }

private:
    float mStrength, mUp;
    Pixel mLow, mHigh;
};

// Shooting stars.
class Meteors : public Mover
{
public:
    // mIsFinish comes from Mover, which is built before mCount, so it can choose the default here.
    Meteors(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene), mCount(static_cast<int>(line.Number("n", mIsFinish ? 30 : 2)))
    {
    }

    void Draw(Frame& frame) const override
    {
        // Rolling from the same seed in each frame gives a meteor the same path and start again.
        // Its rolls all come before the test of its age, so one that is skipped doesn't shift the
        // others.
        Dice dice(mSeed);
        for (int i = 0; i < mCount; ++i) {
            const float side = dice.Roll(-0.45f, 0.65f), up = dice.Roll(0.4f, 0.85f), length = dice.Roll(0.16f, 0.42f),
                        power = dice.Roll(0.5f, 1.3f), start = dice.Roll();
            // In a finish even a start of 1 begins at 0.85 and is over at 0.98; in the loop a
            // meteor shows for 0.14 of a turn.
            const float age = mIsFinish ? (frame.finish - start * 0.85f) / 0.13f : frame.Turn(1, start) / 0.14f;
            if (age <= 0 || age >= 1)
                continue;
            const float head = age * length * 1.5f, light = std::sin(age * 3.14f) * power;
            // Sixty dots make the tail, from the head back over 0.8 of the length, finer and
            // dimmer along the way. Dots that would lie before the starting point are left out, so
            // the tail grows out of it.
            for (int k = 0; k < 60; ++k) {
                const float back = k / 60.0f, way = head - back * length * 0.8f;
                if (way > 0)
                    frame.ShineAt(side - way * 0.86f, up - way * 0.5f, InTheSky, 0.0015f * (1.3f - back),
                                  Rgb(0xd8ecff) * (2.4f * light * (1 - back) * (1 - back)));
            }
            frame.ShineAt(side - head * 0.86f, up - head * 0.5f, InTheSky, 0.006f, Rgb(0xffffff) * (1.3f * light));
        }
    }

private:
    int mCount;
};

class Rainbow : public Mover
{
public:
    Rainbow(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mX(line.Number("x", 0.05f)),
          mSize(line.Number("size", 0.52f)),
          mZ(line.Number("z", 900)),
          mStrength(line.Number("strength", 1))
    {
    }

    void Draw(Frame& frame) const override
    {
        static const Pixel colours[] = {Rgb(0x8a4aff), Rgb(0x3a7aff), Rgb(0x3ad8c0), Rgb(0x6aff5a),
                                        Rgb(0xffe84a), Rgb(0xff9a2a), Rgb(0xff3a3a)};
        // The bow opens from its right end to its left and is complete at 1.25, a finish of about
        // 0.83. Outside a finish, 2 is past all that.
        const float sweep = mIsFinish ? frame.finish * 1.5f : 2;
        frame.Wash(-0.02f, 0.85f, mZ, [&](float side, float up) {
            // The centre lies 0.08 under the horizon. From up -0.02 on, dy is at least 0.06, so
            // away isn't 0 where it divides below.
            const float dx = side - mX, dy = up + 0.08f, away = std::sqrt(dx * dx + dy * dy);
            // Counts the colours outwards from violet: 0.035 beyond mSize gives 3.5, halfway
            // between green and yellow.
            const float band = (away - mSize) / 0.07f * 7;
            const float open = Smooth(0, 0.25f, sweep - (0.5f - 0.5f * dx / away));
            // The sky inside the bow is a touch brighter than the sky outside.
            if (band < -0.8f || band > 7.8f)
                return Rgb(0xffffff) * (away < mSize ? 0.035f * open * mStrength : 0);
            const int index = std::clamp(static_cast<int>(band), 0, 6), next = std::min(6, index + 1);
            const float edge = Smooth(-0.8f, 1.2f, band) * Smooth(7.8f, 5.8f, band);
            return Mix(colours[index], colours[next], Clamp01(band - index)) *
                   (0.46f * edge * open * mStrength * Smooth(-0.02f, 0.1f, up));
        });
    }

private:
    float mX, mSize, mZ, mStrength;
};

// A great comet that climbs over the land and draws its tail behind it.
class Comet : public Mover
{
public:
    Comet(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mX(line.Number("x", 0.1f)),
          mUp(line.Number("up", 0.5f)),
          mSize(line.Number("size", 1)),
          mColour(line.Colour("colour", 0x8ad0ff))
    {
    }

    void Draw(Frame& frame) const override
    {
        // At amount 0 the comet stands 0.16 to the right of its place and 0.30 below it; at 1 it
        // has arrived.
        const float amount = Amount(frame, 0, 0.7f), x = mX + 0.16f * (1 - amount), up = mUp - 0.30f * (1 - amount),
                    breath = 1 + 0.08f * frame.Wave(2);
        // Also a comet that has only just come has a tail, as the shape below is reckoned from its length.
        const float reach = 0.62f * mSize * std::max(amount, 0.05f);
        frame.Wash(0, 1.2f, InTheSky, [&](float side, float high) {
            // The tail points up and to the left, wider and fainter along the way.
            const float dx = side - x, dy = high - up, along = (-dx * 0.82f + dy * 0.57f),
                        across = dx * 0.57f + dy * 0.82f;
            if (along < -0.03f || along > reach)
                return Pixel{};
            // The tail widens from 0.008 at the head to 0.218 at its end, times mSize.
            const float t = std::max(0.0f, along) / reach, wide = (0.008f + 0.16f * t * t + 0.05f * t) * mSize;
            // It begins round, in the comet's head.
            const float ahead = std::min(0.0f, along), off = (across * across + ahead * ahead) / (wide * wide);
            // Equal values of across / wide lie on lines that spread with the tail, so the noise
            // shows as rays.
            const float rays = 0.8f + 0.35f * Noise(across / wide * 3.5f, 2.2f + t);
            return Mix(Rgb(0xfff8e8), mColour, Smooth(0, 0.25f, t)) *
                   (0.62f * amount * breath * rays * (1 - t) * (1 - t) * std::exp(-off));
        });
        frame.ShineAt(x, up, InTheSky, 0.016f * mSize, Rgb(0xffffff) * (2.4f * amount * breath));
        frame.ShineAt(x, up, InTheSky, 0.06f * mSize, mColour * (0.4f * amount * breath));
    }

private:
    float mX, mUp, mSize;
    Pixel mColour;
};
}

// The table is built on the first call and stays until the program ends, so the reference can be
// kept.
const MoverKinds& SkyMovers()
{
    static const MoverKinds kinds = {
        {"aurora", MakeOne<Aurora>},
        {"meteors", MakeOne<Meteors>},
        {"rainbow", MakeOne<Rainbow>},
        {"comet", MakeOne<Comet>},
    };
    return kinds;
}
