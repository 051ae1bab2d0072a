/*
 * Adds moving light to the frames of a film: bursting rockets, a lighthouse beam and shafts of
 * sunlight. A mover reads its settings once when it is made, and Draw then works out the picture
 * from the time of the frame alone. The rockets are rolled anew from the same seed on each call,
 * so frames need not be drawn in order. Rays is the one that keeps something between calls, a map
 * of its fan for the picture size.
 */
#include "tools/photos/Moments.h"
#include "tools/photos/Mover.h"

namespace {
// Rockets that rise and burst into glowing stars.
class Fireworks : public Mover
{
public:
    Fireworks(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mStarts(MomentsOf(line)),
          mSide(line.Range("x", {-0.36f, 0.36f})),
          mUp(line.Range("up", {0.32f, 0.68f})),
          mSize(line.Number("size", 1))
    {
    }

    void Draw(Frame& frame) const override
    {
        static const std::uint32_t colours[] = {0xff5a4a, 0xffc53d, 0x6ad8ff, 0xff8ae0, 0x8aff9a, 0xffffff, 0xb79cff};
        // Starting from the same seed gives a rocket the same place and colours in all frames.
        Dice dice(mSeed);
        for (std::size_t i = 0; i < mStarts.size(); ++i) {
            // The rolls come before the test of the age. If rockets that are not visible skipped
            // them, the later ones would jump to other places.
            const float side = mSide.At(dice.Roll()), up = mUp.At(dice.Roll()), radius = dice.Roll(0.12f, 0.2f) * mSize;
            const Pixel colour = Rgb(colours[dice.Pick(7)]), second = Rgb(colours[dice.Pick(7)]);
            const std::uint32_t seed = mSeed + static_cast<std::uint32_t>(i) * 17;
            // Turns film time into an age from 0 to 1. In a finish a rocket that starts at 0.2 has
            // burnt out at 0.54; in a loop it has 0.7 of the film.
            const float age = mIsFinish ? (frame.finish - mStarts[i]) / 0.34f : frame.Turn(1, 1 - mStarts[i]) / 0.7f;
            if (age > 0 && age < 1)
                Burst(frame, side, up, radius, colour, second, age, seed);
        }
    }

private:
    static void Burst(Frame& frame, float side, float up, float radius, Pixel colour, Pixel second, float age,
                      std::uint32_t seed)
    {
        constexpr float rise = 0.2f;
        if (age < rise) {
            const float t = age / rise;
            // The rocket is six sparks below each other that get dimmer downwards. It slows down
            // as it climbs: after half the time it has come three quarters of the way.
            for (int i = 0; i < 6; ++i)
                frame.ShineAt(side, Mix(0.02f, up, 1 - (1 - t) * (1 - t)) - i * 0.010f, InTheSky, 0.0022f,
                              Rgb(0xffd890) * (2.2f * (1 - i / 6.0f)));
            return;
        }
        const float t = (age - rise) / (1 - rise), fade = (1 - t) * (1 - t);
        // A short flash at the centre, which has almost gone after a fifth of the burst.
        frame.ShineAt(side, up, InTheSky, radius * 0.55f, colour * (0.5f * std::exp(-t * 14)));
        Dice dice(seed);
        for (int i = 0; i < 150; ++i) {
            // A star gets a random direction on a ball. The even roll is its height along the line
            // of sight, and the root is what remains of the radius when seen from the front. This
            // makes the burst look round and not like a flat disc.
            const float turn = dice.Roll(0, 6.2832f), tilt = std::sqrt(1 - std::pow(dice.Roll(-1, 1), 2.0f)),
                        blink = dice.Roll();
            for (int trail = 0; trail < 4; ++trail) {
                // The trail shows the star at earlier moments, 0.022 apart, held at 0 so that it
                // can't begin before the burst. The stars lose speed as they fly out, and the
                // square of the time pulls them down.
                const float then = std::max(0.0f, t - trail * 0.022f),
                            out = radius * tilt * (1 - std::exp(-then * 4.5f));
                // In the later part about two stars in five flicker between 0.3 and full light.
                const float light = fade * (1 - trail * 0.24f) *
                                    (t > 0.55f && blink < 0.4f ? 0.3f + 0.7f * std::fabs(std::sin(t * 60 + i)) : 1);
                frame.ShineAt(side + std::cos(turn) * out, up + std::sin(turn) * out - then * then * 0.07f, InTheSky,
                              0.0021f, Mix(colour, second, i % 3 == 0 ? 0.9f : 0) * (4.2f * light));
            }
        }
    }

    std::vector<float> mStarts;
    Span mSide, mUp;
    float mSize;
};

// The turning beam of a lighthouse.
class Beam : public PlacedMover
{
public:
    Beam(const SceneLine& line, const Setting& at)
        : PlacedMover(line, at, 100, 22), mStrength(line.Number("strength", 1))
    {
    }

    void Draw(Frame& frame) const override
    {
        const View& view = frame.plate.view;
        // The lamp's height above the eye in metres becomes picture widths above the horizon.
        const float lampUp = (mUp - view.eye) * view.Scale(mZ) / view.width, turn = frame.Turn(1) * 6.2831853f;
        const float strength = mStrength * Amount(frame, 0, 0.3f);
        const Pixel colour = Rgb(0xffe9b0);
        // Two beams point in opposite directions, so one sweeps past us every half turn.
        for (const float way : {0.0f, 3.1415927f}) {
            const float across = std::cos(turn + way), towards = -std::sin(turn + way);
            // The beam looks short when it points at us or away. The 0.02 keeps the division by
            // reach from being one by zero.
            const float reach = 0.9f * std::fabs(across) + 0.02f, sign = across < 0 ? -1.0f : 1.0f;
            frame.Wash(lampUp - 0.3f, lampUp + 0.3f, mZ * 0.9f, [&](float side, float up) {
                // Along is 0 at the lamp and 1 at the reach. Off is the distance from the axis
                // measured in widths of the beam, which grows with the distance and when the beam
                // comes towards us.
                const float along = (side - mX) * sign / reach,
                            off = (up - lampUp) /
                                  (0.006f + std::max(0.0f, along) * (0.055f + 0.05f * std::max(0.0f, towards)));
                if (along <= 0 || along > 1.3f || off * off > 6)
                    return Pixel{};
                // The light falls to zero at 1.3, just where the test above stops, so the beam has
                // no hard end. The last factor fades it out when it has hardly any sideways part.
                return colour * (strength * 0.62f * std::exp(-off * off * 1.4f) * (1 - along / 1.3f) /
                                 (0.4f + along * 1.8f) * std::min(1.0f, std::fabs(across) * 3));
            });
            // The twelfth power keeps the flare to the moment when the beam points almost straight
            // at us: at 0.9 it is 0.28, at 0.5 nearly nothing.
            frame.ShineAt(mX, lampUp, mZ * 0.9f, 0.012f + 0.035f * std::pow(std::max(0.0f, towards), 12.0f),
                          colour * (strength * (0.5f + 1.3f * std::pow(std::max(0.0f, towards), 12.0f))));
        }
    }

private:
    float mStrength;
};

// Shafts of sunlight that fan out from the sun.
class Rays : public Mover
{
public:
    Rays(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mX(line.Number("x", at.light.sunSide)),
          mUp(line.Number("up", std::max(0.1f, at.light.sunUp))),
          mStrength(line.Number("strength", 0.5f)),
          mColour(at.light.glow)
    {
    }

    void Draw(Frame& frame) const override
    {
        if (frame.isMirror)
            return;
        // One more than Steps, because an angle of exactly half a turn gives the index 720.
        std::vector<float> fan(Steps + 1);
        for (int i = 0; i <= Steps; ++i) {
            const float angle = i * 6.2831853f / Steps, turn = frame.Turn(1) * 6.2831853f;
            // The factors 9, 17 and 31 are whole numbers, so the fan joins up after a full circle.
            // Time enters only through sine and cosine of whole turns, so a loop closes too.
            const float wide = std::sin(angle * 9 + std::sin(turn) * 0.5f) +
                               std::sin(angle * 17 - std::cos(turn) * 0.7f + 1) +
                               0.7f * std::sin(angle * 31 + std::sin(turn + 2) + 2);
            fan[i] = std::max(0.0f, wide * 0.4f + 0.25f);
        }
        Image& picture = frame.target;
        if (mSpread.w != picture.w)
            Spread(picture.w, picture.h, frame.plate.view.horizon / picture.w);
        Pixel colour = mColour * (mStrength * Amount(frame));
        // With a zero here, adding the light leaves the fourth channel of the picture as it is.
        colour[3] = 0;
        for (std::size_t i = 0; i < picture.cells.size(); ++i)
            picture.cells[i] += colour * (mSpread.cells[i].light * fan[mSpread.cells[i].turn]);
    }

private:
    // Where a pixel lies in the fan, and how much light comes that far.
    struct Shaft
    {
        float light;
        int turn;
    };

    // They stay the same for a whole film.
    void Spread(int width, int height, float horizon) const
    {
        mSpread = Grid<Shaft>(width, height);
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) {
                // Pixel centres in picture widths relative to the sun. Rows count downwards, so
                // the row is taken from the horizon.
                const float dx = (x + 0.5f) / width - 0.5f - mX, dy = horizon - static_cast<float>(y) / width - mUp;
                const float away = std::sqrt(dx * dx + dy * dy);
                const float turn = (std::atan2(dy, dx) / 6.2831853f + 0.5f) * Steps;
                // The light dies away with distance and is also held back within 0.2 of the sun,
                // where the shafts would crowd together.
                mSpread.At(x, y) = {0.5f * std::exp(-away * 1.9f) * Smooth(0.02f, 0.2f, away), static_cast<int>(turn)};
            }
    }

    static constexpr int Steps = 720;
    float mX, mUp, mStrength;
    Pixel mColour;
    mutable Grid<Shaft> mSpread;
};
}

const MoverKinds& LightMovers()
{
    static const MoverKinds kinds = {
        {"fireworks", MakeOne<Fireworks>},
        {"beam", MakeOne<Beam>},
        {"rays", MakeOne<Rays>},
    };
    return kinds;
}
