/*
 * Animates butterflies, a dragon and floating islands. A constructor reads the options of its
 * scene line once and works the scene's light into colours or a painted sprite; Draw is const and
 * derives each picture from the frame's time and the stored seed alone, so no positions are
 * carried from frame to frame. The butterflies and the dragon are built wholly from soft spots,
 * while the islands move one sprite and add spots for falling water. The table at the end maps the
 * names to the classes.
 */
#include "tools/photos/Mover.h"
#include "tools/photos/Staging.h"

namespace {
// Butterflies that flutter from flower to flower.
class Butterflies : public Mover
{
public:
    Butterflies(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mCount(static_cast<int>(line.Number("n", mIsFinish ? 70 : 9))),
          mSide(line.Range("x", {-0.4f, 0.4f})),
          mUp(line.Range("up", mIsFinish ? Span{-0.4f, 0.6f} : Span{-0.35f, 0.05f})),
          mSize(line.Number("size", 1) * 0.012f),
          mLit(at.light.shade * 0.8f + at.light.sun * 0.6f)
    {
        // One given colour replaces the whole default list. Either way the list is not empty,
        // which the pick in Draw relies on.
        if (line.Has("colour"))
            mColours = {line.Colour("colour", 0)};
    }

    void Draw(Frame& frame) const override
    {
        // Starting again from the same seed gives butterfly i the same place, phase and colour in
        // each frame. All its rolls are taken before the loop may skip it; otherwise the later
        // butterflies would jump whenever an earlier one was absent.
        Dice dice(mSeed);
        const float amount = Amount(frame, 0, 0.85f);
        for (int i = 0; i < mCount; ++i) {
            const float side = mSide.At(dice.Roll()), up = mUp.At(dice.Roll()), phase = dice.Roll(),
                        near = dice.Roll(0.6f, 1.5f);
            const Pixel colour = mColours[dice.Pick(static_cast<int>(mColours.size()))] * mLit;
            // Arrivals are staggered by phase: with phase 0 a butterfly sets out at once and has
            // arrived at an amount of 0.59, with phase 1 it sets out at 0.41 and arrives at 1.
            const float come = Clamp01(amount * 1.7f - phase * 0.7f);
            if (come <= 0)
                continue;
            // The rise from -0.5 slows towards its end: half way through, come * (2 - come) is
            // already 0.75.
            const float x = side + 0.05f * frame.Wave(1, phase) + 0.02f * frame.Wave(3, phase * 3),
                        y = Mix(-0.5f, up, come * (2 - come)) + 0.03f * frame.Wave(2, phase + 0.2f) +
                            0.012f * frame.Wave(5, phase * 5);
            // The wings do not close below a quarter of their width, and i % 4 gives neighbours
            // different beats.
            const float size = mSize * near, open = 0.25f + 0.75f * std::fabs(frame.Wave(9 + i % 4, phase)),
                        lean = 0.4f * frame.Wave(1, phase + 0.3f);
            for (const float wing : {-1.0f, 1.0f}) {
                frame.Spot(x + wing * size * 0.42f * open, y + size * 0.22f, 3, size * 0.5f, size * 0.34f * open,
                           1.2f * wing + lean, colour, 0.96f);
                frame.Spot(x + wing * size * 0.32f * open, y - size * 0.26f, 3, size * 0.34f, size * 0.26f * open,
                           -0.9f * wing + lean, colour * 0.8f, 0.96f);
            }
            frame.Spot(x, y, 3, size * 0.45f, size * 0.07f, 1.57f + lean, Rgb(0x2a2028) * mLit, 1);
        }
    }

private:
    int mCount;
    Span mSide, mUp;
    float mSize;
    Pixel mLit;
    std::vector<Pixel> mColours = {Rgb(0xffa02c), Rgb(0x4ab0ff), Rgb(0xfff4dc), Rgb(0xff6a9a), Rgb(0xffe04a)};
};

// A dragon that winds through the sky.
class Dragon : public Mover
{
public:
    Dragon(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mUp(line.Number("up", 0.42f)),
          mSize(line.Number("size", 1)),
          mZ(line.Number("z", 300)),
          mLit(at.light.shade * 0.9f + at.light.sun * 0.5f + Pixel{1, 1, 1, 0} * (0.25f * at.light.lamps)),
          mBack(line.Colour("colour", 0xd8342c)),
          mBelly(line.Colour("low", 0xffc84a)),
          mForward(at.light.Forward())
    {
    }

    void Draw(Frame& frame) const override
    {
        // The head's place on the path, where 0.5 is about the middle of the picture. In a finish
        // it goes from -0.65 to 1.45 as frame.finish goes from 0 to 1.
        const float head = mIsFinish ? frame.finish * 2.1f - 0.65f : frame.Turn(1) * 2.1f - 0.1f;
        const Pixel back = mBack * mLit, belly = mBelly * mLit;
        constexpr int Rings = 110;
        // From tail to head, so that each ring overlaps the one behind it and the head comes last.
        // At the tail t is 1 and the thickness 0.
        for (int i = Rings; i >= 0; --i) {
            const float t = static_cast<float>(i) / Rings, way = head - t * 0.72f * mSize;
            const auto [x, y] = At(way);
            const auto [nextX, nextY] = At(way + 0.01f);
            const float angle = std::atan2(nextY - y, nextX - x),
                        thick = 0.021f * mSize * std::pow(1 - t, 0.6f) * (0.75f + 0.25f * Smooth(0, 0.1f, t));
            // The direction away from the belly. When the dragon flies to the left its angle is
            // near half a turn and the cosine negative, so a negative mForward turns the result
            // upwards again.
            const float upX = -std::sin(angle) * mForward, upY = std::cos(angle) * mForward;
            if (i % 4 == 0)
                frame.Spot(x + upX * thick * 1.1f, y + upY * thick * 1.1f, mZ, thick * 0.9f, thick * 0.25f,
                           angle + 1.9f * mForward, belly, 1);
            frame.Spot(x, y, mZ, thick * 1.2f, thick, angle, i % 3 ? back : back * 0.72f, 1);
            frame.Spot(x - upX * thick * 0.5f, y - upY * thick * 0.5f, mZ, thick, thick * 0.45f, angle, belly, 1);
            // Two pairs of legs, at about 0.27 and 0.65 of the body's length.
            if (i == 30 || i == 72)
                for (const float leg : {-0.3f, 0.5f})
                    frame.Spot(x - upX * thick * 1.5f, y - upY * thick * 1.5f, mZ, thick * 1.3f, thick * 0.3f,
                               angle - 1.3f + leg, back, 1);
        }
        DrawHead(frame, head, back, belly);
    }

private:
    std::pair<float, float> At(float way) const
    {
        // All rings follow this one curve, so the body winds through the places the head has
        // passed. A wave is 2 * pi / 13 = 0.48 long, which puts about one and a half on a dragon
        // of size 1. The height of the waves grows with the root of the size: four times the size
        // only doubles it.
        return {mForward * (way - 0.5f + 0.03f * std::sin(way * 13 + 1)),
                mUp + (0.085f * std::sin(way * 13) + 0.06f * way) * std::sqrt(mSize)};
    }

    void DrawHead(Frame& frame, float head, Pixel back, Pixel belly) const
    {
        const auto [x, y] = At(head);
        const auto [nextX, nextY] = At(head + 0.01f);
        const float angle = std::atan2(nextY - y, nextX - x), size = 0.030f * mSize, c = std::cos(angle),
                    s = std::sin(angle);
        // Places a spot in the head's own frame, along the snout and above it, then turns it by
        // the head's angle and scales it. The copies x = x and y = y are there because C++17 does
        // not let a lambda capture structured bindings directly.
        const auto spot = [&, x = x, y = y](float along, float above, float length, float width, float turn,
                                            Pixel colour) {
            above *= mForward;
            frame.Spot(x + (c * along - s * above) * size, y + (s * along + c * above) * size, mZ, length * size,
                       width * size, angle + turn * mForward, colour, 1);
        };
        for (const float horn : {0.0f, 0.35f})
            spot(-0.7f - horn, 1.0f - horn * 0.4f, 0.8f, 0.13f, 2.6f, belly);
        for (const float mane : {-0.6f, 0.0f, 0.6f})
            spot(-0.9f, mane, 0.8f, 0.22f, 3.14f + mane * 0.5f, belly);
        // Skull and snout cover the roots of the horns and mane drawn before them; the pupil has
        // to follow the white of the eye.
        spot(0, 0, 0.85f, 0.66f, 0, back);
        spot(0.85f, -0.02f, 0.62f, 0.34f, 0, back);
        spot(0.7f, -0.38f, 0.55f, 0.16f, -0.25f, belly);
        spot(1.3f, 0.55f, 0.75f, 0.05f, 0.9f, belly);
        spot(0.2f, 0.32f, 0.2f, 0.18f, 0, Rgb(0xffffff) * 1.4f);
        spot(0.26f, 0.32f, 0.09f, 0.1f, 0, Rgb(0x100808));
    }

    float mUp, mSize, mZ;
    Pixel mLit, mBack, mBelly;
    float mForward;
};

// Islands that rise and sink in the air while their brooks run over the edge.
class Isles : public PlacedMover
{
public:
    Isles(const SceneLine& line, const Setting& at)
        : PlacedMover(line, at, 80, 30),
          mRock(line.Number("rock", 1)),
          mCast(PaintCast(line, at.light, mSeed, at.view.Scale(mZ) * mSize, 1)),
          mLit(at.light.shade * 0.95f + at.light.sun * 0.5f)
    {
    }

    void Draw(Frame& frame) const override
    {
        const float phase = mX * 3 + mZ * 0.01f, scale = frame.plate.view.Scale(mZ) / frame.plate.view.width;
        Pose pose = Standing(frame);
        // An island comes down from above: at an amount of 0 it hangs 60 sizes too high, at 0.5
        // still 30, at 1 it is in place. The phase depends on its position, so islands rock out of
        // step.
        pose.up += 0.35f * mRock * frame.Wave(1, phase) + (1 - Amount(frame, 0, 0.9f)) * 60 * mSize;
        frame.Draw(mCast[0], pose);
        if (frame.isMirror)
            return;
        Dice dice(mSeed);
        for (int i = 0; i < 70; ++i) {
            const float way = frame.Turn(2, dice.Roll()), across = dice.Roll(-0.7f, 0.7f);
            // Drops start at 10 +- 0.7 and -1, where the island painter puts the mouth of its
            // brook, so the two must be changed together. The fall gathers speed: half way through
            // the time a drop is at -9.4, at the end at -25.
            const float x = 10 + across * (1 + way), y = -1 - 24 * way * (0.4f + 0.6f * way);
            // Opacity fades in over the first 0.05 of the fall and reaches 0 at its end, so a
            // drop's return to the top does not show.
            frame.Spot(mX + mForward * x * mSize * scale, (pose.up + y * mSize - frame.plate.view.eye) * scale,
                       mZ * 0.99f, (0.5f + way) * mSize * scale, 0.09f * mSize * scale, 1.5708f, mLit,
                       0.85f * (1 - way) * Smooth(0, 0.05f, way));
        }
    }

private:
    float mRock;
    std::vector<Sprite> mCast;
    Pixel mLit;
};
}

const MoverKinds& FancyMovers()
{
    // Built on the first call and kept for the whole run, so the returned reference stays valid.
    static const MoverKinds kinds = {
        {"butterflies", MakeOne<Butterflies>}, {"dragon", MakeOne<Dragon>}, {"isle", MakeOne<Isles>}};
    return kinds;
}
