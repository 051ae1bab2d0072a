/*
 * Builds a long wall with towers as separate pictures, each with the place where it stands. Way
 * turns a distance into a point of the road with both its edges, by following a winding line over
 * the smoothed ground. BuildGreatWall walks along it from near to far, and a Slice paints each
 * short piece in perspective onto a flat sketch. The towers are spread along the same way
 * afterwards and come from one drawing. Heights of the wall's parts are in metres from the road,
 * so what lies below it is negative.
 */
#include "tools/photos/GreatWall.h"

namespace {
// High lifts the road above the smoothed ground and Half is half its width; the other two are the
// low and high rims that alternate along the edge.
constexpr float High = 7, Half = 2.8f, Parapet = 0.9f, Merlon = 1.9f;

struct Edge
{
    float x = 0, z = 0;
    // From the road down to the ground.
    float foot = 0;
};

// A place on the road with its edges to the left and to the right.
struct Point
{
    float x = 0, up = 0, z = 1;
    Edge left, right;
};

// One piece between two points of the way, drawn as it is seen from the eye.
class Slice
{
public:
    // Keeps references to the view and the light, which must outlive it, but copies the points.
    Slice(const View& view, const Light& light, const Point& near, const Point& far, bool isSnowy)
        : mView(view),
          mLight(light),
          mNear(near),
          mFar(far),
          mZ(std::max(0.8f, std::min(near.left.z, near.right.z))),
          mIsSnowy(isSnowy)
    {
        // The small addition prevents a division by zero when both points fall together.
        const float dx = far.x - near.x, dz = far.z - near.z, length = std::sqrt(dx * dx + dz * dz) + 0.001f;
        mAcrossX = dz / length;
        mAcrossZ = -dx / length;
    }

    // Paints from back to front, since later shapes cover earlier ones. Alternating hasMerlon from
    // piece to piece makes the battlements.
    WallPart Paint(bool hasMerlon) const
    {
        WallPart part;
        part.stand.x = (mNear.x + mFar.x) * 0.5f;
        part.stand.up = (mNear.up + mFar.up) * 0.5f;
        part.stand.z = mZ;
        float left = 0, right = 0, top = 0, low = 0;
        // All corners are projected first, because the sketch needs its size before anything is
        // drawn.
        for (const float side : {-1.0f, 1.0f})
            for (const Point* end : {&mNear, &mFar})
                for (const float up : {EdgeOf(*end, side).foot, Merlon}) {
                    const auto [x, y] = At(*end, side, up);
                    left = std::min(left, x);
                    right = std::max(right, x);
                    top = std::max(top, y);
                    low = std::min(low, y);
                }
        // The last size is the distance below the origin, hence the minus. The cap on pixels for
        // each metre keeps near pieces from growing huge.
        Sketch sketch(mLight, left, right, top, -low, std::min(mView.Scale(mZ), 260.0f));
        const float rim = hasMerlon ? Merlon : Parapet;
        // What is seen from within lies behind the road, what is seen from outside before it.
        for (const float side : {-1.0f, 1.0f})
            if (!IsOutside(side))
                Face(sketch, side, 0, rim, Stone(-side, 0.1f));
        // The road takes its colour from the same switch as the rim, so its paving alternates too.
        Quad(sketch, At(mNear, -1, 0), At(mNear, 1, 0), At(mFar, 1, 0), At(mFar, -1, 0), Road(hasMerlon));
        for (const float side : {-1.0f, 1.0f})
            if (IsOutside(side)) {
                // The outer face goes down to its own foot at either end and so follows the slope
                // of the ground.
                Quad(sketch, At(mNear, side, EdgeOf(mNear, side).foot), At(mFar, side, EdgeOf(mFar, side).foot),
                     At(mFar, side, rim), At(mNear, side, rim), Stone(side, 0));
                Face(sketch, side, -0.5f, -0.1f, Stone(side, 0.35f));
                if (mIsSnowy)
                    Face(sketch, side, rim, rim + 0.3f, 0xf4f8ff);
                // Joints at 2, 3.6, 5.2 and 6.8 below the road; from 160 metres on they are left
                // out.
                for (float y = -2; y > -High && mZ < 160; y -= 1.6f)
                    Face(sketch, side, y, y + 0.14f, Stone(side, -0.25f));
            }
        part.sprite = sketch.Finish();
        return part;
    }

private:
    static const Edge& EdgeOf(const Point& end, float side) { return side < 0 ? end.left : end.right; }

    // A point of the wall in metres around the middle of the piece, as the eye sees it.
    std::pair<float, float> At(const Point& end, float side, float up) const
    {
        const Edge& edge = EdgeOf(end, side);
        // Keeps points beside or behind the eye from dividing by zero or turning over.
        const float z = std::max(0.8f, edge.z);
        // Moves the point along the line of sight onto the piece's plane. A road 8 metres above
        // the eye and twice as far as that plane comes out 4 metres above the eye.
        const float sx = edge.x * mZ / z - (mNear.x + mFar.x) * 0.5f,
                    sy = mView.eye - (mNear.up + mFar.up) * 0.5f - (mView.eye - end.up - up) * mZ / z;
        // Flipped when the sun has a negative x. Paint measures its box through this function too,
        // so box and shapes agree.
        return {mLight.toSun[0] < 0 ? -sx : sx, sy};
    }

    // Tells whether the face's outward direction points back to the eye, which is at x 0 and z 0.
    // With a wall running straight away 5 metres to the right, the left face at 2.2 is seen from
    // outside and the right one at 7.8 from within. Standing over the road, one sees both from
    // within.
    bool IsOutside(float side) const
    {
        const float x = (mNear.x + mFar.x) * 0.5f + mAcrossX * Half * side,
                    z = (mNear.z + mFar.z) * 0.5f + mAcrossZ * Half * side;
        return (mAcrossX * x + mAcrossZ * z) * side < 0;
    }

    std::uint32_t Road(bool isOdd) const
    {
        return mIsSnowy ? (isOdd ? 0xf4f8ff : 0xe4ecf8) : isOdd ? 0xd8c8a8 : 0xcebc9a;
    }

    // Brighter where it faces the sun.
    std::uint32_t Stone(float side, float more) const
    {
        // Uses the level direction alone. Edge-on to the sun the brightness is 0.5; with 0.35 more
        // it is 0.85, which gives a red of 220 between 108 and 240.
        const float facing = (mAcrossX * mLight.toSun[0] + mAcrossZ * mLight.toSun[2]) * side;
        const float bright = Clamp01(0.5f + 0.7f * facing + more);
        const auto part = [bright](int dark, int lit) {
            return static_cast<std::uint32_t>(dark + (lit - dark) * bright);
        };
        return part(0x6c, 0xf0) << 16 | part(0x5a, 0xd8) << 8 | part(0x50, 0xb0);
    }

    static void Quad(Sketch& s, std::pair<float, float> a, std::pair<float, float> b, std::pair<float, float> c,
                     std::pair<float, float> d, std::uint32_t colour)
    {
        s.Shape({a, b, c, d}).Fill(colour);
    }

    void Face(Sketch& s, float side, float low, float high, std::uint32_t colour) const
    {
        Quad(s, At(mNear, side, low), At(mFar, side, low), At(mFar, side, high), At(mNear, side, high), colour);
    }

    const View& mView;
    const Light& mLight;
    Point mNear, mFar;
    // As far away as its nearest edge, so that the ground there doesn't hide its foot.
    float mZ;
    // A level direction of length one across the road, pointing right where the wall runs straight
    // away.
    float mAcrossX = 0, mAcrossZ = 0;
    bool mIsSnowy;
};

// Where the wall goes.
class Way
{
public:
    Way(const SceneLine& line, const View& view, const Terrain& terrain)
        : away(line.Range("z", {40, 500})),
          mTerrain(terrain),
          mSide(line.Range("x", {-0.25f, 0.25f})),
          mTurns(line.Number("rows", 2)),
          mWide(static_cast<float>(view.width) / view.focal)
    {
    }

    Point At(float z) const
    {
        // The height is the mean of seven samples along the line of sight, about 6.6 metres to
        // either side at a distance of 100. Ground below 0 counts as 0, so the road does not dip
        // into it.
        Point point;
        point.z = z;
        point.x = X(z);
        // People build straighter than the ground is.
        for (int i = -3; i <= 3; ++i)
            point.up += std::max(0.0f, mTerrain.Height(point.x, z * (1 + 0.012f * i) + i, 3)) / 7;
        point.up += High;
        const float slant = Slant(z), length = std::hypot(slant, 1.0f);
        // Steps off at right angles to the road, not to the line of sight, so the width stays the
        // same in bends. The foot is measured from point.up, which must be complete by now.
        const auto edge = [&](float side) {
            Edge at{point.x + side * Half / length, z - side * Half * slant / length, 0};
            // At least 1 metre below the road, and otherwise sunk 0.4 into the ground so that no
            // gap shows.
            at.foot = std::min(-1.0f, mTerrain.Height(at.x, at.z, 5) - point.up - 0.4f);
            return at;
        };
        point.left = edge(-1);
        point.right = edge(1);
        return point;
    }

    // How far it goes to the side for each metre away.
    float Slant(float z) const { return (X(z * 1.002f) - X(z)) / (z * 0.002f); }

    // Both ends must be above 0 and differ, because X divides by the logarithm of their ratio.
    Span away;

private:
    float X(float z) const
    {
        // Logarithmic, so that bends look evenly spread in perspective instead of crowding far
        // away. With 2 turns the wall starts at one side, reaches the other at part 0.5 and comes
        // back.
        const float part = std::log(z / away.from) / std::log(away.to / away.from);
        return mSide.At(0.5f - 0.5f * std::cos(part * mTurns * 3.14159f)) * mWide * z;
    }

    const Terrain& mTerrain;
    Span mSide;
    float mTurns, mWide;
};

// Snow is a template argument because the drawing is passed on as a plain function, which can't
// carry a setting of its own.
template <bool IsSnowy>
void Tower(Sketch& s, Dice&)
{
    // Reaches 20 metres below the road, well past High, so that the foot stays in the ground on
    // slopes.
    s.Shape({{-5.7f, -20}, {5.7f, -20}, {4.7f, 6}, {-4.7f, 6}}).Round(0x7a6a58, 0xf0dcb4);
    for (float y = -19.5f; y < 6; y += 1.5f)
        s.Box(-4.8f, y, 9.6f, 0.1f).Fill(0x5a4a3c, 0, 0.4f);
    for (const float x : {-2.7f, 0.0f, 2.7f})
        s.Move(x - 0.75f, 2)
            .Line(x - 0.75f, 3.6f)
            .Curve(x - 0.6f, 4.7f, x + 0.6f, 4.7f, x + 0.75f, 3.6f)
            .Line(x + 0.75f, 2)
            .Close()
            .Glass(LampLight, 1.2f, 0x4a4450);
    s.Box(-5.1f, 5.7f, 10.2f, 0.5f).Fill(0xf0dcb4);
    // Five merlons from -5.1 to 5.08, matching the ledge below them.
    for (int i = 0; i < 5; ++i)
        s.Box(-5.1f + i * 2.22f, 6.2f, 1.3f, 1.2f).Round(0xa89478, 0xf0dcb4);
    s.Box(-3.4f, 6.2f, 6.8f, 2.8f).Round(0x6a2018, 0xb8442c);
    for (int i = -1; i <= 1; ++i) {
        s.Box(i * 2.1f - 0.65f, 6.9f, 1.3f, 1.6f).Glass(LampLight, 1.2f, 0x4a3038);
        s.Box(i * 2.1f - 0.04f, 6.9f, 0.08f, 1.6f).Fill(0x6a2018);
    }
    for (const float x : {-3.2f, -1.05f, 1.05f, 3.2f})
        s.Box(x - 0.16f, 6.2f, 0.32f, 2.8f).Fill(0xe8684a);
    s.Move(-4.6f, 8.9f)
        .Curve(-3, 8.8f, -2.2f, 10.2f, -1.8f, 11.4f)
        .Line(1.8f, 11.4f)
        .Curve(2.2f, 10.2f, 3, 8.8f, 4.6f, 8.9f)
        .Close()
        .Rise(IsSnowy ? 0xc8d4ec : 0x2c3a44, IsSnowy ? 0xffffff : 0x7a9098);
    s.Box(-2, 11.2f, 4, 0.4f).Fill(0xe0a848);
}
}

ThingKind WallTower(bool isSnowy)
{
    // The sketch is sized by these bounds, so they must hold all that Tower draws: it reaches 5.7
    // to the sides, 11.6 up and 20 down.
    return {-5.8f, 5.8f, 11.8f, 20, isSnowy ? Tower<true> : Tower<false>};
}

// The parts are not sorted by distance as a whole: first the wall from near to far, then the
// towers from near to far.
std::vector<WallPart> BuildGreatWall(const SceneLine& line, const View& view, const Light& light,
                                     const Terrain& terrain)
{
    const Way way(line, view, terrain);
    const Span away = way.away;
    const int towers = static_cast<int>(line.Number("n", 4));
    std::vector<WallPart> parts;
    int count = 0;
    for (float z = away.from; z < away.to; ++count) {
        // Steps are as long as the wall runs, not as deep as it goes.
        const float next = z + std::max(1.5f, z * 0.008f) / std::hypot(way.Slant(z), 1.0f);
        // The far end reaches 12 percent into the next piece, so no gaps open between them.
        const Slice slice(view, light, way.At(z), way.At(z + (next - z) * 1.12f), terrain.IsSnowy());
        parts.push_back(slice.Paint(count % 2 == 0));
        z = next;
    }
    // A tower closer than this would be all one sees.
    const float first = std::max(away.from, 30.0f);
    const ThingKind tower = WallTower(terrain.IsSnowy());
    Dice dice(1);
    for (int i = 0; i < towers; ++i) {
        // Equal ratios rather than equal steps: four towers from 40 to 500 stand at about 40, 75,
        // 141 and 266. The far end itself gets none.
        const Point point = way.At(first * std::pow(away.to / first, static_cast<float>(i) / towers));
        Sketch sketch(light, tower.left, tower.right, tower.top, tower.below, std::min(view.Scale(point.z), 130.0f));
        tower.draw(sketch, dice);
        WallPart part{sketch.Finish(), {}};
        part.stand.x = point.x;
        part.stand.up = point.up;
        // Two metres nearer than its place on the road, ahead of the wall that runs through it.
        part.stand.z = point.z - 2;
        parts.push_back(std::move(part));
    }
    return parts;
}
