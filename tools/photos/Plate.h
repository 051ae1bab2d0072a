#pragma once

#include "tools/photos/Light.h"
#include "tools/photos/Sprite.h"
#include "tools/photos/Terrain.h"
#include "tools/photos/View.h"

// Where a thing stands, how large it is against its painted size, and how far its top swings in the wind (in metres).
struct Stand
{
    float x = 0, up = 0, z = 1, size = 1, swing = 0;
    bool hasShadow = false;
    // Of the light on open ground, what the hills leave to it.
    Pixel light{1, 1, 1, 1};
};

// Everything of a scene that stands still, painted once for one light: the air, the clouds, the solid things with
// their distance, and what the water mirrors.
class Plate
{
public:
    Plate(const Scene& scene, const Terrain& terrain, const Light& light, const View& view);
    // The same plate in a smaller picture.
    Plate(const Plate& large, int width);

    // Sets a thing on its place, behind whatever is nearer, and into the mirror.
    void Set(const Sprite& sprite, const Stand& stand);
    bool HasWater() const { return mTerrain->HasWater(); }
    // The light on the slope at a place, against that on level ground.
    Pixel Daylight(float x, float z) const;

    View view;
    Light light;
    Image air, clouds, solid;
    Grid<float> distance;
    // Depth of the water in metres, where there is any.
    Grid<float> bed;
    // How far the wind moves a pixel, in pixels.
    Grid<float> sway;
    // Half as wide and high as the picture; the alpha tells where land hides the mirrored sky.
    Image mirror;

private:
    struct Rise
    {
        float z, up;
    };
    void PaintColumn(int column);
    // The part of a column between two rows, where the land rises from one place to the next.
    void PaintSlope(int column, float from, float to, Rise near, Rise far, int detail);
    void MirrorColumn(int column);
    void MirrorSky();
    void Darken(float px, float py, float half, float z);
    // How much of a thing's own colour the air lets through.
    float Clear(float z) const { return std::exp(-z / 8500 * light.haze); }
    // Where the land looks at a place, and how much sun gets there.
    struct Facing
    {
        float x, up, z, sunny;
    };
    Facing Faces(float x, float z, float height, int detail, float step) const;
    // The colour of the land at a height: a wall has many of them at one place.
    Pixel Lit(float x, float z, float height, const Facing& facing) const;
    float Shadow(float x, float z, float height) const;

    const Terrain* mTerrain;
};
