#pragma once

#include "tools/photos/Frame.h"
#include "tools/photos/Noise.h"

#include <memory>
#include <set>

// Farther than any land, in metres.
constexpr float InTheSky = 50000;

// Something that moves in a scene. It comes back to where it was after each loop; what belongs to the finish appears
// only as the finish goes on.
class Mover
{
public:
    Mover(const SceneLine& line, const Scene& scene)
        : mSeed(scene.seed + line.values.size() * 7 + line.noun.size() * 31), mIsFinish(line.verb == "finish")
    {
    }
    virtual ~Mover() = default;

    virtual void Draw(Frame& frame) const = 0;
    // Whether it is so far away that all else that moves hides it.
    virtual bool IsFar() const { return false; }

protected:
    // How much of it is there: all of it in a loop, more and more of it in a finish.
    float Amount(const Frame& frame, float from = 0, float to = 0.6f) const
    {
        return mIsFinish ? Smooth(from, to, frame.finish) : 1;
    }

    std::uint32_t mSeed;
    bool mIsFinish;
};

// What a mover may want to know of the place it moves in.
struct Setting
{
    // Height of the ground or the water at a place given in picture widths from the middle.
    float Ground(float side, float z) const
    {
        return std::max(0.0f, terrain.Height(side * static_cast<float>(view.width) / view.focal * z, z, 4));
    }

    const Scene& scene;
    const Terrain& terrain;
    const View& view;
    const Light& light;
};

// Something that moves where it stands: x, z, up and size in its line say where that is.
class PlacedMover : public Mover
{
protected:
    PlacedMover(const SceneLine& line, const Setting& at, float usualZ, float usualUp = 0)
        : Mover(line, at.scene),
          mX(line.Number("x", 0)),
          mZ(line.Number("z", usualZ)),
          mUp(line.Number("up", usualUp) + at.Ground(mX, mZ)),
          mSize(line.Number("size", 1)),
          mForward(at.light.Forward())
    {
    }

    // How it stands there, or a part of it that lies so many metres ahead and up.
    Pose Standing(const Frame& frame, float ahead = 0, float up = 0) const
    {
        Pose pose;
        pose.x = frame.Metres(mX, mZ) + mForward * ahead * mSize;
        pose.up = mUp + up * mSize;
        pose.z = mZ;
        pose.size = mSize;
        return pose;
    }

    float mX, mZ, mUp, mSize, mForward;
};

using MoverMaker = std::unique_ptr<Mover> (*)(const SceneLine&, const Setting&);
// By the names that scenes use.
using MoverKinds = std::map<std::string, MoverMaker>;
template <typename Kind>
std::unique_ptr<Mover> MakeOne(const SceneLine& line, const Setting& setting)
{
    return std::make_unique<Kind>(line, setting);
}

// Things in the air: petals, snow, fireflies.
const MoverKinds& AirMovers();
// Lights of the sky: northern lights, shooting stars, rainbows.
const MoverKinds& SkyMovers();
// Other lights: fireworks, a lighthouse's beam, rays of the sun.
const MoverKinds& LightMovers();
// What nature throws about: falls, hot springs, lightning.
const MoverKinds& ForceMovers();
// Birds, and what swims and leaps.
const MoverKinds& LiveMovers();
// What one sees once in a lifetime: a dragon, islands in the air, a cloud of butterflies.
const MoverKinds& FancyMovers();
// What hovers and rises: balloons, kites, lanterns.
const MoverKinds& FloatMovers();
// What else people have built, and the herds that cross the picture as a train does.
const MoverKinds& CraftMovers();
// One that turns, with its horses going up and down.
std::unique_ptr<Mover> MakeCarousel(const SceneLine& line, const Setting& setting);
// The train on a coaster that stands at the same place.
std::unique_ptr<Mover> MakeCoasterTrain(const SceneLine& line, const Setting& setting);
// Water that falls from a cliff.
std::unique_ptr<Mover> MakeWaterfall(const SceneLine& line, const Setting& setting);
// Animals on their way through the picture.
std::unique_ptr<Mover> MakeHerd(const SceneLine& line, const Setting& setting);
// Any other thing is taken for a boat and rocks on the water.
std::unique_ptr<Mover> MakeAfloat(const SceneLine& line, const Setting& setting);

std::unique_ptr<Mover> MakeMover(const SceneLine& line, const Setting& setting);
std::set<std::string> MoverNames();
