#pragma once

#include "tools/photos/Light.h"
#include "tools/photos/Sprite.h"

#include <cairo.h>

// The same colour at half its strength, for sides in the shade.
constexpr std::uint32_t Dim(std::uint32_t colour)
{
    return (colour >> 1) & 0x7f7f7f;
}

// A drawing of one thing in metres, standing on 0,0 with heights going up. Draw it as if the light came from the
// right: it is turned round where the light comes from the left.
class Sketch
{
public:
    Sketch(const Light& light, float left, float right, float top, float below, float scale);
    ~Sketch();
    Sketch(const Sketch&) = delete;
    Sketch& operator=(const Sketch&) = delete;

    Sketch& Move(float x, float y);
    Sketch& Line(float x, float y);
    Sketch& Curve(float x1, float y1, float x2, float y2, float x, float y);
    Sketch& Close();
    Sketch& Box(float left, float low, float width, float height);
    Sketch& Oval(float x, float y, float radiusX, float radiusY);
    Sketch& Shape(std::initializer_list<std::pair<float, float>> points);
    // A door or window with upright sides that are bent over from the shoulder on.
    Sketch& Doorway(float x, float low, float half, float shoulder, float top);

    // Paints the path; glow above 0 makes it shine by itself in the dark.
    void Fill(std::uint32_t colour, float glow = 0, float cover = 1);
    // A window: cool glass by day, a light of this colour by night.
    void Glass(std::uint32_t light, float glow = 1, std::uint32_t day = 0x6a88a8);
    // From the colour of the shadow side at the left to the sunny one at the right.
    void Round(std::uint32_t dark, std::uint32_t bright);
    // From the lower colour to the upper one.
    void Rise(std::uint32_t low, std::uint32_t high, float glow = 0);
    void Stroke(float width, std::uint32_t colour, float glow = 0);
    // A soft spot that thins out towards its rim: a gleam, a blush, a shadow.
    void Soft(float x, float y, float radiusX, float radiusY, std::uint32_t colour, float cover, float glow = 0);
    // Keeps what follows inside the path, until Free.
    void Within();
    void Free();
    // Draws something at another place and in another size; a negative size turns it round.
    template <typename Draw>
    void At(float x, float y, float size, Draw draw)
    {
        Both([=](cairo_t* pen) {
            cairo_save(pen);
            cairo_translate(pen, x, y);
            cairo_scale(pen, size, size < 0 ? -size : size);
        });
        draw();
        Free();
    }
    // Paints light straight on, whatever the lamps of the hour.
    void SetAlwaysLit() { mAlwaysLit = true; }
    // Lights top and bottom alike, for things that turn.
    void SetEvenlyLit() { mEvenlyLit = true; }

    Sprite Finish();

    float scale;

private:
    struct Paper
    {
        cairo_surface_t* surface;
        cairo_t* pen;
    };
    void Blend(std::uint32_t first, std::uint32_t second, bool upwards, float glow);
    template <typename Act>
    void Both(Act act)
    {
        act(mPaint.pen);
        act(mShine.pen);
    }

    Light mLight;
    Paper mPaint, mShine;
    float mFootX, mFootY;
    bool mTurned, mAlwaysLit = false, mEvenlyLit = false;
};
