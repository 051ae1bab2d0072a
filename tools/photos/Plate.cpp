/*
 * Renders the land, water and sky of a scene into the layers of a plate. The sky comes first,
 * since wet ground reflects it in Lit. Each column is then walked from the eye outwards, and land
 * is painted where it rises above what is there already, which fills the solid picture, its
 * distances and the water's depth. With water, MirrorColumn then copies land from those finished
 * layers or lights it anew, and MirrorSky fills in behind it. The second constructor shrinks the
 * layers instead of painting again.
 */
#include "tools/photos/Plate.h"

#include "tools/photos/Noise.h"
#include "tools/photos/Sky.h"

namespace {
constexpr float FarAway = 16000;
constexpr float Sliver = 0.25f;
// How much further away the next look at the land goes.
constexpr float Stride = 0.0028f;

// Only bumps that a pixel can show are worth their time.
int DetailAt(float scale)
{
    // A scale of 1 pixel a metre gives log2(1100), about 10.1, and so 10; a scale of 0.1 gives 6.
    return std::clamp(static_cast<int>(std::log2(1100 * scale)), 5, 11);
}

// How far on the land may at the earliest rise above what hides it by so many pixels: trees stand up at once, the
// steepest slopes rise four metres in one.
float Leap(float hidden, float scale)
{
    // Forty pixels at 1 pixel a metre are 40 metres; less 14 for trees, a quarter of the rest lets
    // the walk skip 6.5 metres. A negative result does no harm, as both callers take at least
    // their usual step.
    return (hidden / scale - 14) * 0.25f;
}

// Adds a colour to the part of a column between two heights, softly at both ends.
void Fill(Image& picture, int x, float from, float to, Pixel colour)
{
    // From 2.3 to 4, row 2 gets 0.7 of the colour and row 3 all of it. Parts are added, so pieces
    // that meet inside a row sum up to full cover, while overlapping ones would grow too bright.
    from = std::max(0.0f, from);
    to = std::min(to, static_cast<float>(picture.h));
    for (int y = static_cast<int>(from); y < to; ++y) {
        const float part = std::min(to, static_cast<float>(y + 1)) - std::max(from, static_cast<float>(y));
        picture.At(x, y) += WithCover(colour, part);
    }
}
}

// The terrain is kept by address and must outlive this plate and those shrunk from it. Distances
// start at four times the end of the walk, so bare sky counts as farther than land.
Plate::Plate(const Scene& scene, const Terrain& terrain, const Light& light_, const View& view_)
    : view(view_),
      light(light_),
      solid(view_.width, view_.height),
      distance(view_.width, view_.height, FarAway * 4),
      bed(view_.width, view_.height),
      sway(view_.width, view_.height),
      mirror(view_.width / 2, view_.height / 2),
      mTerrain(&terrain)
{
    const Sky sky(scene, light, view.width, view.height, view.horizon);
    air = sky.PaintAir();
    if (sky.HasClouds())
        clouds = sky.PaintClouds();
    for (int x = 0; x < view.width; ++x)
        PaintColumn(x);
    if (!terrain.HasWater())
        return;
    for (int x = 0; x < mirror.w; ++x)
        MirrorColumn(x);
    MirrorSky();
}

// Follows the ray to the sun in up to nine widening steps, with z held fixed. The tightest place
// decides: a ray that just grazes the land gives 0.5. After 50 metres the soft edge is 50 * 0.12 +
// 1 = 7 wide, so land 3.5 metres above the ray leaves no sun.
float Plate::Shadow(float x, float z, float height) const
{
    float open = 1;
    float step = 3 + z * 0.012f, way = step;
    for (int i = 0; i < 9; ++i) {
        const float ray = height + way * light.toSun[1], over = x + way * light.toSun[0];
        // Land far outside the picture is higher than it would look right.
        if (std::fabs(over) > z * 0.8f)
            break;
        const float land = mTerrain->Height(over, z, 3);
        open = std::min(open, 0.5f + (ray - land) / (way * 0.12f + 1));
        if (open <= 0)
            return 0;
        way += step *= 1.7f;
    }
    return Clamp01(open);
}

// Two more heights give the slopes, and the normal is brought to length 1. Level ground has up =
// 1, so Lit can use 1 - up as steepness.
Plate::Facing Plate::Faces(float x, float z, float height, int detail, float step) const
{
    const float slopeX = (mTerrain->Height(x + step, z, detail) - height) / step;
    const float slopeZ = (mTerrain->Height(x, z + step, detail) - height) / step;
    const float length = 1 / std::sqrt(1 + slopeX * slopeX + slopeZ * slopeZ);
    return {-slopeX * length, length, -slopeZ * length, mTerrain->IsCloud() ? 1 : Shadow(x, z, height)};
}

// A slope with half the light of level ground comes out as 1 - 0.5 * 0.7 = 0.65.
Pixel Plate::Daylight(float x, float z) const
{
    const Facing slope = Faces(x, z, mTerrain->Height(x, z, 4), 4, 12);
    const Pixel open{1, 1, 1, 1};
    // What stands there has a dark side of its own.
    Pixel part = Mix(open, light.On(slope.x, slope.up, slope.z, slope.sunny) / light.On(0, 1, 0), 0.7f);
    part[3] = 1;
    return part;
}

Pixel Plate::Lit(float x, float z, float height, const Facing& facing) const
{
    const Pixel ground = mTerrain->Ground(x, z, height, 1 - facing.up);
    Pixel colour;
    if (mTerrain->IsCloud()) {
        const float sunny = facing.x * light.toSun[0] + light.toSun[1] * facing.up + facing.z * light.toSun[2];
        colour =
            ground * (light.shade * 0.75f + light.sun * (0.62f * Clamp01(0.15f + 0.85f * sunny)) + light.glow * 0.08f);
    } else {
        colour = ground * light.On(facing.x, facing.up, facing.z, facing.sunny) *
                 mTerrain->Rugged(x, z, height, 1 - facing.up);
    }
    if (const float wet = mTerrain->Wet(x, z, height, 1 - facing.up); wet > 0 && height < view.eye) {
        // Reads the sky as far above the horizon as the wet place lies below it: with the horizon
        // at row 300, row 420 takes row 180.
        const float column = view.X(x, z), row = 2 * view.horizon - view.Y(height, z);
        Pixel sky = air.Between(column, row);
        if (clouds.w > 0) {
            const Pixel cloud = clouds.Between(column, row);
            sky = cloud + sky * (1 - cloud[3]);
        }
        colour = Mix(colour, sky * mTerrain->Pool(), wet * 0.88f);
    }
    // Embers are added after the light, so shade doesn't dim them, but before the haze, which
    // does.
    colour += mTerrain->Ember(x, z, height);
    const float fog = 1 - Clear(z);
    colour = Mix(colour, light.Haze(x / z * view.focal / static_cast<float>(view.width)), fog);
    colour[3] = 1;
    return colour;
}

void Plate::PaintSlope(int column, float from, float to, Rise near, Rise far, int detail)
{
    const float side = (static_cast<float>(column) + 0.5f - view.width * 0.5f) / view.focal,
                rise = (far.up - near.up) / (far.z - near.z);
    const int looks = mTerrain->LooksPerPixel(), first = std::max(0, static_cast<int>(from * looks));
    Facing facing{};
    for (int look = first; look < to * looks; ++look) {
        const float top = std::max(from, static_cast<float>(look) / looks),
                    low = std::min(to, static_cast<float>(look + 1) / looks);
        // Where the ray through this pixel meets the land between the two places.
        const float down = ((top + low) * 0.5f - view.horizon) / view.focal;
        // Solves eye - down * z = near.up + rise * (z - near.z). With the eye at 2, near at z 10
        // and height 0, far at z 20 and height 5, and down = -0.1, z is 7 / 0.4 = 17.5 and the
        // height 3.75. The clamp keeps the result between the two places.
        const float z = std::clamp((view.eye - near.up + rise * near.z) / (rise + down), near.z, far.z), x = side * z;
        const float step = std::max(0.15f, 1.3f / view.Scale(z));
        // Two places, one above the other, look the same way.
        if ((look - first) % 2 == 0)
            facing = Faces(x, z, mTerrain->Height(x, z, detail), detail, step);
        Fill(solid, column, top, low, Lit(x, z, view.eye - down * z, facing));
        // Looks go downwards, so the lowest one in a row leaves its distance there.
        distance.At(column, look / looks) = z;
    }
}

void Plate::PaintColumn(int column)
{
    const float slope = (static_cast<float>(column) + 0.5f - view.width * 0.5f) / view.focal;
    // The upper edge of what is painted so far; rows from here down are closed to land farther
    // away.
    float lowest = static_cast<float>(view.height);
    // The eye stands on the ground, however high that is.
    const float ground = mTerrain->HasWater() ? 0 : mTerrain->Height(0, 6, 3);
    // The bottom row meets level ground at focal * eye height / rows below the horizon. Starting
    // at 0.45 of that catches ground that rises before it.
    const float first = view.focal * (view.eye - ground) / (view.height - view.horizon) * 0.45f;
    // Neighbours start a part of a step apart, or sharp ridges would look like combs.
    const float stride = Stride / mTerrain->LooksPerPixel(),
                start = 1 + stride * static_cast<float>(column * 7 % 16) / 16;
    float next = 0, beforeZ = 0.5f, before = ground;
    for (float z = std::max(0.6f, first) * start; z < FarAway; z = std::max(z * (1 + stride), next)) {
        if (z > 300 && view.Y(mTerrain->Highest(), z) >= lowest)
            break;
        const float x = slope * z, scale = view.Scale(z);
        const int detail = DetailAt(scale);
        const float height = mTerrain->Height(x, z, detail);
        const float y = view.Y(std::max(height, 0.0f), z);
        // Far ground rises by the tenth of a pixel; it is painted when there is enough of it to be seen.
        if (y > lowest - Sliver) {
            next = z + Leap(y - lowest, scale);
        } else {
            const int top = std::max(0, static_cast<int>(y));
            // Water leaves the solid picture empty and stores its depth, at least 0.01, so that it
            // differs from the 0 of dry places.
            if (height > 0)
                PaintSlope(column, y, lowest, {beforeZ, before}, {z, height}, detail);
            else
                for (int row = top; row < lowest; ++row)
                    bed.At(column, row) = std::max(0.01f, -height);
            lowest = y;
            if (lowest <= 0)
                break;
        }
        // Kept for hidden places too, so a slope that comes into sight starts at the last place
        // looked at, not at the ridge in front.
        beforeZ = z;
        before = height;
    }
    // Dry land goes on to the horizon.
    if (!mTerrain->HasWater() && lowest > view.horizon)
        Fill(solid, column, view.horizon, lowest, light.Haze((column + 0.5f) / view.width - 0.5f));
}

// Walks outwards like PaintColumn, at half size. Rows from runTop to runLow hold the image of the
// land met since the last water: with 100 to 140 filled, a place that spans 95 to 150 adds only 95
// to 100 and 140 to 150.
void Plate::MirrorColumn(int column)
{
    const View half = view.Resized(mirror.w);
    const float slope = (static_cast<float>(column) + 0.5f - half.width * 0.5f) / half.focal;
    const float first = half.focal * half.eye / (half.height - half.horizon) * 0.9f;
    const float stride = 1 + 2.0f / half.width;
    int runTop = 0, runLow = 0;
    float next = 0;
    for (float z = std::max(0.6f, first); z < FarAway; z = std::max(z * stride, next)) {
        const float x = slope * z, scale = half.Scale(z);
        const float height = mTerrain->Height(x, z, DetailAt(scale));
        if (height <= 0) {
            runTop = runLow = 0;
            continue;
        }
        const int base = std::max(0, static_cast<int>(half.Y(0, z)));
        const int tip = std::min(mirror.h, static_cast<int>(half.MirrorY(height, z)) + 1);
        Pixel unseen{};
        const auto fill = [&](int from, int to) {
            for (int row = from; row < to; ++row) {
                // Nearer land was painted first and stays; its alpha marks it.
                if (mirror.At(column, row)[3] != 0)
                    continue;
                // What we see ourselves looks the same in the water.
                const float up = (row + 0.5f - half.horizon) / scale - half.eye;
                const int seen = static_cast<int>(view.Y(up, z));
                if (seen >= 0 && seen < view.height && std::fabs(distance.At(column * 2, seen) - z) < z * 0.05f) {
                    mirror.At(column, row) = solid.At(column * 2, seen);
                    continue;
                }
                // Lit once for this place, when first needed, and used again for its other hidden
                // rows.
                if (unseen[3] == 0)
                    unseen = Lit(x, z, height, Faces(x, z, height, 6, 2 / scale));
                mirror.At(column, row) = unseen;
            }
        };
        if (runLow == runTop) {
            fill(base, tip);
        } else {
            fill(base, std::min(runTop, tip));
            fill(std::max(runLow, base), tip);
        }
        // Measured against the old runLow, so this has to come before the next line.
        next = z + Leap(static_cast<float>(runLow - tip), scale);
        runLow = std::max(tip, runLow);
        runTop = base;
    }
}

void Plate::MirrorSky()
{
    for (int y = 0; y < mirror.h; ++y)
        for (int x = 0; x < mirror.w; ++x) {
            Pixel& below = mirror.At(x, y);
            // More sky than the picture shows turns back, or its last row would be smeared over the water.
            const float row = std::fabs(2 * view.horizon - (static_cast<float>(y) * 2 + 1));
            Pixel sky = air.Between(x * 2.0f + 1, row);
            if (clouds.w > 0) {
                const Pixel cloud = clouds.Between(x * 2.0f + 1, row);
                sky = cloud + sky * (1 - cloud[3]);
            }
            // The mirror's alpha tells of land, so the sky adds its colour without cover.
            sky[3] = 0;
            below += sky * (1 - below[3]);
        }
}

namespace {
template <typename T>
Grid<T> Shrink(const Grid<T>& large, int width, int height)
{
    if (large.w == 0)
        return Grid<T>();
    Grid<T> small(width, height);
    const float sx = static_cast<float>(large.w) / width, sy = static_cast<float>(large.h) / height;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            // Four samples inside the new pixel's area.
            const float px = (x + 0.5f) * sx, py = (y + 0.5f) * sy, dx = sx * 0.25f, dy = sy * 0.25f;
            // When a picture is halved, the samples for x = 0 lie at 0.5 and 1.5, the centres of
            // its first two cells.
            small.At(x, y) = (large.Between(px - dx, py - dy) + large.Between(px + dx, py - dy) +
                              large.Between(px - dx, py + dy) + large.Between(px + dx, py + dy)) *
                             0.25f;
        }
    return small;
}
}

// The view is declared before the layers in the class and so is ready when they read its height
// here; that order has to stay.
Plate::Plate(const Plate& large, int width)
    : view(large.view.Resized(width)),
      light(large.light),
      air(Shrink(large.air, width, view.height)),
      clouds(Shrink(large.clouds, width, view.height)),
      solid(Shrink(large.solid, width, view.height)),
      distance(Shrink(large.distance, width, view.height)),
      bed(Shrink(large.bed, width, view.height)),
      sway(Shrink(large.sway, width, view.height)),
      mirror(Shrink(large.mirror, width / 2, view.height / 2)),
      mTerrain(large.mTerrain)
{
}
