#include "tools/photos/Figures.h"
#include "tools/photos/Mover.h"

namespace {
// Animals that walk or run through the picture. In a loop they come one after another without end, each in the place
// of the next when it begins again; a finish sends a whole herd across.
class Herd : public Mover
{
public:
    Herd(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mCoat(static_cast<std::uint32_t>(line.Number("seed", 0))),
          mName(line.noun),
          mTerrain(at.terrain),
          mLight(at.light),
          mCount(static_cast<int>(line.Number("n", 1))),
          mX(line.Number("x", 0)),
          mZ(line.Number("z", 30)),
          mSize(line.Number("size", 1)),
          mScale(at.view.Scale(mZ) * mSize * 1.1f),
          mPace(mIsFinish || line.Number("run", 0) > 0 ? Gait::Running : Gait::Walking)
    {
    }

    void Draw(Frame& frame) const override
    {
        const float half = frame.Metres(0.5f, mZ), length = FigureSize(mName) * mSize;
        if (!mIsFinish) {
            const float stride = FigureStride(mName, mPace) * mSize, steps = std::max(1.3f, length * 1.25f / stride),
                        apart = steps * stride, turn = frame.Turn(1);
            const int reach = static_cast<int>((half + length) / apart) + 2;
            for (int i = -reach; i <= reach; ++i)
                DrawOne(frame, mLight.Forward() * (i + turn) * apart + frame.Metres(mX, mZ), mZ, 0, (i + turn) * steps);
            return;
        }
        const float column = length * (1 + 0.55f * (mCount - 1)),
                    first =
                        Mix(-half - length * 0.5f, mCount > 1 ? (half + column) * 0.55f : half * 0.9f, frame.finish);
        Dice dice(mSeed);
        for (int i = mCount - 1; i >= 0; --i) {
            // It is as deep as it is loose.
            const float depth = mCount > 1 ? dice.Roll(-0.12f, 0.12f) : 0, step = dice.Roll();
            DrawOne(frame, mLight.Forward() * (first - i * length * 0.55f - depth * length * 2), mZ * (1 - depth),
                    mName == "horse" ? i % 2 : 0, step + frame.seconds * 1.8f);
        }
    }

private:
    void DrawOne(Frame& frame, float x, float z, int coat, float step) const
    {
        const View& view = frame.plate.view;
        const float ground = std::max(0.0f, mTerrain.Height(x, z, 4)), scale = view.Scale(z) / view.width,
                    half = FigureSize(mName) * mSize * scale * 0.42f;
        if (std::fabs(x * scale) > 0.5f + half * 1.5f)
            return;
        // Its shadow lies on the ground, away from the sun.
        const float middle = (x - mLight.toSun[0] * FigureSize(mName) * mSize * 0.2f) * scale,
                    low = (ground - view.eye) * scale;
        if (!frame.isMirror)
            frame.Veil(middle - half * 2, middle + half * 2, low - half * 0.4f, low + half * 0.4f, z * 0.85f,
                       [&](float side, float up) {
                           const float dx = (side - middle) / half, dy = (up - low) / (half * 0.16f);
                           return WithCover(Pixel{}, 0.5f * std::exp(-(dx * dx + dy * dy) * 0.9f));
                       });
        Pose pose;
        pose.x = x;
        pose.up = ground;
        pose.z = z;
        pose.size = mSize;
        pose.light = frame.daylight;
        frame.Draw(Step(coat, step), pose);
    }

    // Painted when it is first seen: a still picture needs only a few of them.
    const Sprite& Step(int coat, float step) const
    {
        // Who is in a hurry needs fewer of them.
        const int steps = mIsFinish ? 10 : 20;
        const int nth = static_cast<int>((step - std::floor(step)) * steps) % steps;
        std::optional<Sprite>& sprite = mPainted.try_emplace(coat * steps + nth).first->second;
        if (!sprite)
            sprite = PaintFigure(mName, mLight, mCoat + coat * 13, mScale, {static_cast<float>(nth) / steps, mPace});
        return *sprite;
    }

    std::uint32_t mCoat;
    std::string mName;
    const Terrain& mTerrain;
    Light mLight;
    int mCount;
    float mX, mZ, mSize, mScale;
    Gait::Pace mPace;
    mutable std::map<int, std::optional<Sprite>> mPainted;
};
}

std::unique_ptr<Mover> MakeHerd(const SceneLine& line, const Setting& setting)
{
    return std::make_unique<Herd>(line, setting);
}
