#pragma once

#include "tools/photos/Plate.h"

// How a moving thing is drawn at a moment: where it stands, its size against its painted size, how opaque and bright
// it is, how far it leans (in radians), and whether the water hides what is below its surface.
struct Pose
{
    float x = 0, up = 0, z = 1, size = 1, cover = 1, light = 1, turn = 0;
    bool isDipped = false;
};

// One picture of a film in the making, on which moving things are drawn. They are drawn twice: first as the water
// mirrors them, then as they are.
struct Frame
{
    void Draw(const Sprite& sprite, const Pose& pose);
    // A soft round light at a place of the scene, radius in metres; it adds to what is there.
    void Shine(float x, float up, float z, float radius, Pixel colour);
    // The same at a place of the picture itself, in picture widths from the horizon's middle.
    void ShineAt(float side, float up, float z, float radius, Pixel colour);
    // A small opaque spot at a place of the picture, long and turned, in picture widths.
    void Spot(float side, float up, float z, float length, float width, float angle, Pixel colour, float cover);
    // A soft cloud of smoke or spray at a place of the picture, in picture widths.
    void Puff(float side, float up, float z, float radius, Pixel colour, float cover);
    // Adds light to every pixel of the sky and the far land between two heights; colour gets side and up.
    template <typename Colour>
    void Wash(float from, float to, float z, Colour colour);

    // Paints over every pixel of a part of the picture; paint gets side and up and tells colour and cover.
    template <typename Paint>
    void Veil(float left, float right, float from, float to, float z, Paint paint);

    // Goes from 0 to 1 a whole number of times in a loop.
    float Turn(float times, float start = 0) const
    {
        const float turn = seconds / loop * times + start;
        return turn - std::floor(turn);
    }
    float Wave(float times, float start = 0) const { return std::sin(Turn(times, start) * 6.2831853f); }
    // Where the nth of several things in a row is now, from 0 to 1: each takes the place of the next in one loop.
    float Follow(int nth, int count, float start = 0) const
    {
        const float way = (static_cast<float>(nth) + seconds / loop) / static_cast<float>(count) + start;
        return way - std::floor(way);
    }
    // Metres to the side of something seen at this part of the picture's width.
    float Metres(float side, float z) const
    {
        return side * static_cast<float>(plate.view.width) / plate.view.focal * z;
    }
    // How much of a thing is seen at a pixel where something nearer may stand.
    float Seen(int x, int y, float z) const
    {
        if (isMirror) {
            if (z > 5000)
                return 1 - Clamp01(plate.mirror.At(x, y)[3]);
            // Far things lie as deep in the water as they are high, and what hides them lies before them there, too.
            x *= 2;
            y = static_cast<int>(plate.view.horizon * 2) - y * 2;
            if (z < 200 || y < 0 || y >= plate.view.height || x >= plate.view.width)
                return 1;
        }
        return plate.distance.At(x, y) > z * 0.98f ? 1 : 1 - std::min(1.0f, plate.solid.At(x, y)[3]);
    }

    const Plate& plate;
    // What is drawn on: the picture, or the mirror with half its width.
    Image& target;
    bool isMirror = false;
    // Seconds since the start, how long a loop takes, and how much of the finish has happened (0 to 1).
    float seconds = 0, loop = 5, finish = 0;
    // How bright the hour is now, against the one that the scene began with.
    float daylight = 1;

private:
    float Part() const { return isMirror ? 0.5f : 1; }
    float RowOf(float up, float z) const
    {
        return (isMirror ? plate.view.MirrorY(up, z) : plate.view.Y(up, z)) * Part();
    }
    void Glow(float px, float py, float z, float radius, Pixel colour);
};

template <typename Colour>
void Frame::Wash(float from, float to, float z, Colour colour)
{
    const float width = static_cast<float>(target.w), horizon = plate.view.horizon * Part(),
                way = isMirror ? -1.0f : 1.0f;
    const int first = static_cast<int>(horizon - way * (isMirror ? from : to) * width);
    const int last = static_cast<int>(horizon - way * (isMirror ? to : from) * width);
    for (int y = std::max(0, first); y < std::min(target.h, last); ++y)
        for (int x = 0; x < target.w; ++x) {
            const float seen = Seen(x, y, z);
            if (seen <= 0)
                continue;
            Pixel added =
                colour((static_cast<float>(x) + 0.5f) / width - 0.5f, (horizon - static_cast<float>(y)) / width * way);
            added[3] = 0;
            target.At(x, y) += added * seen;
        }
}

template <typename Paint>
void Frame::Veil(float left, float right, float from, float to, float z, Paint paint)
{
    const float width = static_cast<float>(target.w), horizon = plate.view.horizon * Part(),
                way = isMirror ? -1.0f : 1.0f;
    const float ends[] = {horizon - way * to * width, horizon - way * from * width};
    const int first = std::max(0, static_cast<int>(std::min(ends[0], ends[1]))),
              last = std::min(target.h, static_cast<int>(std::max(ends[0], ends[1])) + 1);
    for (int y = first; y < last; ++y)
        for (int x = std::max(0, static_cast<int>((left + 0.5f) * width));
             x < std::min(target.w, static_cast<int>((right + 0.5f) * width) + 1); ++x) {
            const Pixel over = paint((x + 0.5f) / width - 0.5f, (horizon - y - 0.5f) / width * way);
            if (over[3] <= 0)
                continue;
            const float seen = Seen(x, y, z);
            Pixel& below = target.At(x, y);
            const float under = below[3];
            below = over * seen + below * (1 - over[3] * seen);
            below[3] = under;
        }
}
