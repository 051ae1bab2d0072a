/*
 * Moves things that float: those that rock on the water, and those that hover or climb in the air.
 * A constructor reads the scene line, paints a small cast of sprites and spreads the places by
 * dice, sorted by distance so that nearer ones are drawn later. After that nothing changes: Draw
 * works each pose out from the frame, and places share sprites where they outnumber the cast. The
 * airborne kinds are offered by name, the others through MakeAfloat.
 */
#include "tools/photos/Mover.h"
#include "tools/photos/Staging.h"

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
        // Painted for the nearest distance and the largest size that may occur, so that no sprite
        // has to be drawn larger than it was painted.
        mCast =
            PaintCast(line, at.light, mSeed, at.view.Scale(std::min(away.from, away.to)) * std::max(size.from, size.to),
                      std::min(count, 5));
        mForward = at.light.Forward();
        Dice dice(mSeed);
        for (int i = 0; i < count; ++i) {
            // Spread evenly in 1/z rather than in z, which puts more of them near: halfway between
            // 20 and 100 metres is 33, not 60.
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
            // The phase staggers them: with phase 0 one arrives at 0.78 of the finish, with phase
            // 1 at 0.96, so they are in place before its end.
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

// Balloons, kites and paper lanterns: they hover in a loop and rise for a finish, lanterns from the ground, all others
// from behind the next wood or hill.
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
        // Many burners together would drown the picture in light.
        mGlow = isLantern ? 1.0f : line.noun == "balloon" ? at.light.lamps * std::min(1.0f, 14.0f / count) : 0;
        mIsLantern = isLantern;
        mStreams = isLantern && !mIsFinish;
        mSize = line.Number("size", 1);
        Dice dice(mSeed);
        // One place stands for a whole stream of three, so 90 lanterns need 30 places.
        for (int i = 0; i < count; i += mStreams ? Stream : 1)
            mPlaces.push_back({side.At((static_cast<float>((i * 5) % count) + dice.Roll()) / count),
                               1 / Mix(1 / away.to, 1 / away.from, std::pow(dice.Roll(), isLantern ? 1.6f : 1.0f)),
                               up.At(dice.Roll()), dice.Roll()});
        std::sort(mPlaces.begin(), mPlaces.end(), [](const Place& a, const Place& b) { return a.z > b.z; });
        // IsFar reads mIsLantern, so this has to come after that is set.
        if (IsFar())
            for (Place& place : mPlaces)
                Hide(place, at);
    }

    bool IsFar() const override { return mIsFinish && !mIsLantern; }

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
                    // Fades in over the first tenth of the way and out from 0.85 on, so the jump
                    // from the top back to the ground isn't seen.
                    DrawOne(frame, now, mCast[i % mCast.size()], way * 0.8f,
                            Smooth(0, 0.1f, way) * Smooth(1, 0.85f, way));
                }
            } else if (mIsFinish) {
                // Phase 0 climbs from the start to 0.6 of the finish, phase 1 from 0.4 to its end.
                const float rise = Clamp01((frame.finish * 1.5f - place.phase * 0.6f) / 0.9f);
                const Sprite& sprite = mCast[i % mCast.size()];
                // The sum in DrawOne backwards: the height at which the sprite's top is level with
                // the ground it hides behind, so it starts its full height below that.
                const float hidden = (place.ground - frame.plate.view.eye - Tall(sprite, place)) *
                                     frame.plate.view.Scale(place.z) / frame.plate.view.width;
                // The climb slows towards the top: after half its time a figure is three quarters
                // of the way up.
                DrawOne(frame, place, sprite, Mix(mIsLantern ? -0.03f : hidden, place.up, rise * (2 - rise)),
                        mIsLantern ? Smooth(0, 0.12f, rise) : rise > 0);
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
        // Where it rises from, and how much larger it is as it stands farther away than it looks.
        float ground = 0, size = 1;
    };

    // Moves it away until the land hides it before it rises.
    static void Hide(Place& place, const Setting& at)
    {
        const auto seen = [&](float z) { return (at.Ground(place.side, z) - at.view.eye) / z; };
        constexpr float step = 1.08f, farthest = 1300;
        const float wanted = place.z;
        // Goes on while the ground is at or below 0, or while the next step would stand higher in
        // the picture; so it stops at a crest, or gives up past 1300.
        while (place.z < farthest && (at.Ground(place.side, place.z) <= 0 || seen(place.z * step) > seen(place.z)))
            place.z *= step;
        place.ground = at.Ground(place.side, place.z);
        place.z *= step;
        // Grows as much as it moved away: from 100 metres to 200 it doubles, and so looks as large
        // as the scene asked for.
        place.size = place.z / wanted;
    }

    float Tall(const Sprite& sprite, const Place& place) const
    {
        return sprite.picture.h / sprite.scale * mSize * place.size;
    }

    void DrawOne(Frame& frame, const Place& place, const Sprite& sprite, float up, float cover) const
    {
        // Turns a share of the picture's width into metres at this distance: with 10 pixels to a
        // metre and a width of 1000, 0.3 is 30 metres above the eye.
        const float scale = frame.plate.view.Scale(place.z) / frame.plate.view.width;
        Pose pose;
        pose.z = place.z;
        pose.x = frame.Metres(place.side + 0.012f * frame.Wave(1, place.phase), place.z);
        pose.up = up / scale + frame.plate.view.eye + 0.4f * place.size * frame.Wave(1, place.phase + 0.4f);
        pose.size = mSize * place.size;
        pose.isDipped = place.ground > 0;
        pose.cover = cover;
        pose.turn = 0.03f * frame.Wave(1, place.phase + 0.7f);
        pose.light = 0.9f + 0.12f * frame.Wave(3, place.phase);
        if (cover <= 0 || (pose.up < 0 && !pose.isDipped))
            return;
        frame.Draw(sprite, pose);
        const float tall = Tall(sprite, place);
        // Kites have no glow and stay dark; so do balloons from 47 on where lamps is 1, since 14 /
        // 47 is less than this.
        if (mGlow > 0.3f)
            frame.Shine(pose.x, pose.up + tall * 0.35f, place.z, tall * 1.1f,
                        Rgb(0xff9a3c) * (0.16f * mGlow * cover * pose.light));
    }

    std::vector<Sprite> mCast;
    std::vector<Place> mPlaces;
    float mGlow, mSize;
    bool mIsLantern, mStreams;
};
}

const MoverKinds& FloatMovers()
{
    // One class serves them all and tells them apart by the noun; what is neither balloon nor
    // lantern gets a kite's distances.
    static const MoverKinds kinds = {
        {"balloon", MakeOne<Rising>}, {"skylantern", MakeOne<Rising>}, {"kite", MakeOne<Rising>},
        {"airship", MakeOne<Rising>}, {"carpet", MakeOne<Rising>},
    };
    return kinds;
}

std::unique_ptr<Mover> MakeAfloat(const SceneLine& line, const Setting& setting)
{
    return std::make_unique<Afloat>(line, setting);
}
