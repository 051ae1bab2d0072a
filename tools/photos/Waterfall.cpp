#include "tools/photos/Cliff.h"
#include "tools/photos/Mover.h"

namespace {
constexpr int Wide = 256, Long = 512;

// Noise that begins again after so many cells downwards.
float Endless(float x, float y, float cells)
{
    const float part = y / cells - std::floor(y / cells), along = part * cells;
    return Mix(Noise(x, along), Noise(x, along - cells), part) / std::sqrt(part * part + (1 - part) * (1 - part));
}

// Water as it falls, painted once: strands with drops that run ahead of their own veils. Its end meets its start.
Grid<float> PaintStrands(std::uint32_t seed)
{
    Grid<float> strands(Wide, Long);
    const float start = static_cast<float>(seed % 97);
    for (int y = 0; y < Long; ++y)
        for (int x = 0; x < Wide; ++x) {
            const float u = static_cast<float>(x) / Wide, v = static_cast<float>(y) / Long;
            const float bend = u * 9 + 0.35f * Endless(u * 4 + start, v * 6, 6);
            strands.At(x, y) = 0.50f + 0.42f * Endless(bend + start, v * 3, 3) +
                               0.30f * Endless(bend * 3.1f, v * 6, 6) + 0.22f * Endless(bend * 7.7f, v * 13, 13);
        }
    Dice dice(seed);
    for (int drop = 0; drop < 130; ++drop) {
        const float side = dice.Roll() * Wide, head = dice.Roll() * Long, size = dice.Roll(2, 7),
                    tail = size * dice.Roll(9, 22), strength = dice.Roll(0.2f, 0.7f);
        for (int row = -static_cast<int>(size); row < tail; ++row) {
            // Round in front, then ever wider and thinner behind.
            const float behind = row / tail,
                        half = row < 0 ? size * std::sqrt(1 - row * row / (size * size)) : size * (1 + 0.9f * behind),
                        light = strength * (row < 0 ? 1 : (1 - behind) * (1 - behind));
            const int y = (static_cast<int>(head) - row + 2 * Long) % Long;
            for (int x = std::max(0, static_cast<int>(side - half));
                 x < std::min(Wide, static_cast<int>(side + half) + 1); ++x) {
                const float off = (x - side) / std::max(0.5f, half);
                strands.At(x, y) += light * std::max(0.0f, 1 - off * off);
            }
        }
    }
    return strands;
}

// Water that falls freely from the edge of a cliff, or from the height that the scene names. It goes the faster the
// deeper it has come, breaks into strands, and ends in spray and foam.
class Waterfall : public Mover
{
public:
    Waterfall(const SceneLine& line, const Setting& at)
        : Mover(line, at.scene),
          mX(line.Number("x", 0)),
          mZ(line.Number("z", 100)),
          mUp(line.Number("up", 0) + at.Ground(mX, mZ)),
          mHigh(line.Number("high", 60)),
          mHalf(line.Number("wide", 8) * 0.5f),
          mStrands(PaintStrands(mSeed)),
          mLit(at.light.shade * 0.82f + at.light.sun * 0.62f),
          mDeep(at.light.shade * Rgb(0x6aa4b8) + at.light.sun * Rgb(0x1c4a50))
    {
        if (const SceneLine* cliff = Cliff::Find(at.scene, mZ))
            mHigh = Cliff(*cliff, at.scene, at.view).Edge(mX * at.view.width / at.view.focal * mZ) * 1.004f - mUp;
        mWidth = 900 * mHalf / std::max(20.0f, mHigh);
    }

    void Draw(Frame& frame) const override
    {
        const View& view = frame.plate.view;
        const float scale = view.Scale(mZ) / view.width, low = (mUp - view.eye) * scale,
                    high = (mUp + mHigh - view.eye) * scale, half = mHalf * scale, amount = Amount(frame);
        frame.Veil(mX - half * 1.7f, mX + half * 1.7f, low, high + half * 0.1f, mZ, [&](float side, float up) {
            // It leaves the edge as one sheet that bends over, spreads, and tears into strands.
            const float off = (side - mX) / half, drop = high - up - 0.07f * half * off * off;
            if (drop < 0)
                return Pixel{};
            const float fall = Clamp01(drop / (high - low)), across = off / (0.86f + 0.34f * fall);
            const float u = across * mWidth + 0.5f * Wide, v = std::sqrt(fall + 0.02f) * 1.25f - 2 * frame.Turn(1);
            const float strand = Strand(u, v), fine = Strand(u * 1.7f + 40, v * 2 + 0.4f);
            const float torn = Smooth(0, 0.3f, fall), body = Mix(1.0f, 0.30f + 0.95f * strand, torn),
                        edge = std::fabs(across) + 0.34f * fall * (0.6f - strand);
            const float white = (0.30f + 0.55f * Smooth(0, 0.16f, fall)) * strand + 0.22f * fall + 0.14f * fine;
            return WithCover(Mix(mDeep, mLit, Clamp01(white)), Clamp01(body) * Smooth(1.06f, 0.74f, edge) * amount);
        });
        DrawSpray(frame, low, high - low, half, amount);
        if (!frame.isMirror && frame.plate.HasWater() && mUp <= 0)
            DrawFoam(frame, amount);
    }

private:
    float Strand(float u, float v) const
    {
        // To and fro over its width, so that it has no seam there either.
        v -= std::floor(v);
        const float to = u / (2 * Wide), fold = std::fabs(to - std::floor(to) - 0.5f) * 2;
        const float x = fold * (Wide - 1.001f), y = v * Long;
        const int xi = static_cast<int>(x), yi = static_cast<int>(y) % Long, yn = (yi + 1) % Long;
        const float fx = x - xi, fy = y - std::floor(y);
        return Mix(Mix(mStrands.At(xi, yi), mStrands.At(xi + 1, yi), fx),
                   Mix(mStrands.At(xi, yn), mStrands.At(xi + 1, yn), fx), fy);
    }

    void DrawSpray(Frame& frame, float low, float high, float half, float amount) const
    {
        const float size = std::sqrt(half * high);
        for (int i = 0; i < 48; ++i) {
            const float way = frame.Follow(i, 48), lean = std::sin(i * 2.4f),
                        rise = 0.10f + 0.30f * std::fabs(std::cos(i * 1.7f));
            frame.Puff(mX + lean * (half * 0.9f + size * 0.55f * way), low + way * rise * size, mZ * 0.97f,
                       size * (0.12f + way * 0.34f), mLit, 0.34f * Smooth(0, 0.15f, way) * (1 - way) * amount);
        }
    }

    // It floats away from where the water lands and thins out.
    void DrawFoam(Frame& frame, float amount) const
    {
        const View& view = frame.plate.view;
        const float focal = view.focal / view.width, far = mZ * 0.995f, near = far / (1 + 7 * mHalf / far);
        const float reach = mHalf * 5;
        frame.Veil(
            mX - reach / far * focal, mX + reach / far * focal, -view.eye * focal / near, -view.eye * focal / far, near,
            [&](float side, float up) {
                const float z = view.eye * focal / -up, x = (side * z - mX * mZ) / focal / mHalf,
                            away = (mZ - z) / mHalf;
                const float round = std::hypot(x * 0.8f, away);
                const float foam = Strand((x / (1 + 0.4f * round) * 0.3f + 0.5f) * Wide, round * 0.16f - frame.Turn(1));
                return WithCover(mLit, Clamp01(Smooth(0.3f, 1.1f, foam + 0.8f - 0.33f * round)) * 0.85f * amount);
            });
    }

    float mX, mZ, mUp, mHigh, mHalf;
    // Of its half, in strands as painted: a wide fall has more of them.
    float mWidth;
    Grid<float> mStrands;
    Pixel mLit, mDeep;
};
}

std::unique_ptr<Mover> MakeWaterfall(const SceneLine& line, const Setting& setting)
{
    return std::make_unique<Waterfall>(line, setting);
}
