/*
 * Draws flat figures with cairo and turns them into sprites lit for a given hour. Each path goes
 * to two papers at once: mPaint holds the colours that daylight falls on, mShine the light that
 * the figure gives off itself. Callers build a path with calls such as Move, Line or Box, then use
 * it up with one such as Fill, Round or Stroke; the papers must stay in step through all of this.
 * Finish comes last and joins both into linear colour.
 */
#include "tools/photos/Sketch.h"

namespace {
double Part(std::uint32_t colour, int shift)
{
    return ((colour >> shift) & 255) / 255.0;
}

// A table is far quicker than working out the same 256 values again for every pixel.
const float* LinearTable()
{
    // Built at the first call, and only once even if several threads ask together. It is never
    // changed after that, so the pointer stays good.
    static const auto table = [] {
        std::vector<float> values(256);
        for (int i = 0; i < 256; ++i)
            values[i] = ToLinear(i / 255.0f);
        return values;
    }();
    return table.data();
}
}

Sketch::Sketch(const Light& light, float left, float right, float top, float below, float scale_)
    : scale(scale_), mLight(light), mTurned(light.toSun[0] < 0)
{
    // Round puts its bright side on the right, as if the sun stood there. With the sun on the left
    // the whole figure is mirrored, and its bounds with it: -1 to 3 becomes -3 to 1.
    if (mTurned) {
        std::swap(left, right);
        left = -left;
        right = -right;
    }
    // The 2 extra pixels leave a margin of one on each side, which the 1 in the foot's position
    // accounts for. From -1 to 3 at a scale of 10, the width is 42 and the foot lies at 11.
    const int width = std::max(2, static_cast<int>(std::ceil((right - left) * scale)) + 2);
    const int height = std::max(2, static_cast<int>(std::ceil((top + below) * scale)) + 2);
    mFootX = -left * scale + 1;
    mFootY = top * scale + 1;
    for (Paper* paper : {&mPaint, &mShine}) {
        paper->surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
        paper->pen = cairo_create(paper->surface);
        // Moving before scaling keeps the foot in pixels. The negative height turns cairo's
        // downward y around, so that figures are drawn upwards from 0.
        cairo_translate(paper->pen, mFootX, mFootY);
        cairo_scale(paper->pen, mTurned ? -scale : scale, -scale);
        cairo_set_line_cap(paper->pen, CAIRO_LINE_CAP_ROUND);
        cairo_set_line_join(paper->pen, CAIRO_LINE_JOIN_ROUND);
    }
}

Sketch::~Sketch()
{
    // A pen holds a reference to its surface, so both have to be released.
    for (const Paper* paper : {&mPaint, &mShine}) {
        cairo_destroy(paper->pen);
        cairo_surface_destroy(paper->surface);
    }
}

Sketch& Sketch::Move(float x, float y)
{
    Both([=](cairo_t* pen) { cairo_move_to(pen, x, y); });
    return *this;
}

Sketch& Sketch::Line(float x, float y)
{
    Both([=](cairo_t* pen) { cairo_line_to(pen, x, y); });
    return *this;
}

Sketch& Sketch::Curve(float x1, float y1, float x2, float y2, float x, float y)
{
    Both([=](cairo_t* pen) { cairo_curve_to(pen, x1, y1, x2, y2, x, y); });
    return *this;
}

Sketch& Sketch::Close()
{
    Both([](cairo_t* pen) { cairo_close_path(pen); });
    return *this;
}

Sketch& Sketch::Box(float left, float low, float width, float height)
{
    Both([=](cairo_t* pen) { cairo_rectangle(pen, left, low, width, height); });
    return *this;
}

Sketch& Sketch::Oval(float x, float y, float radiusX, float radiusY)
{
    Both([=](cairo_t* pen) {
        // Without a new sub path, a line would run from the last point to the oval.
        cairo_new_sub_path(pen);
        cairo_save(pen);
        cairo_translate(pen, x, y);
        cairo_scale(pen, radiusX, radiusY);
        cairo_arc(pen, 0, 0, 1, 0, 6.2831853);
        // The scale is undone before anything is painted, so an outline gets the same width all
        // round. Neither radius may be 0, as cairo rejects such a scale and the pen stays in an
        // error state.
        cairo_restore(pen);
        cairo_close_path(pen);
    });
    return *this;
}

Sketch& Sketch::Shape(std::initializer_list<std::pair<float, float>> points)
{
    bool isFirst = true;
    for (const auto& [x, y] : points) {
        isFirst ? Move(x, y) : Line(x, y);
        isFirst = false;
    }
    return Close();
}

Sketch& Sketch::Doorway(float x, float low, float half, float shoulder, float top)
{
    // top is where the curve is pulled to, not where it ends: the arch rises three quarters of the
    // way from the shoulder. With 3.5 and 3.95 its peak is at about 3.84.
    return Move(x - half, low)
        .Line(x - half, shoulder)
        .Curve(x - half, top, x + half, top, x + half, shoulder)
        .Line(x + half, low)
        .Close();
}

void Sketch::Fill(std::uint32_t colour, float glow, float cover)
{
    cairo_set_source_rgba(mPaint.pen, Part(colour, 16), Part(colour, 8), Part(colour, 0), cover);
    // Cover counts on this paper too, so a shape with glow 0 dims what shines behind it: at 0.3 it
    // leaves 70 percent. Cairo cuts values off at 1, so a glow above 1 lifts the weaker channels
    // towards white.
    cairo_set_source_rgba(mShine.pen, Part(colour, 16) * glow, Part(colour, 8) * glow, Part(colour, 0) * glow, cover);
    Both([](cairo_t* pen) { cairo_fill(pen); });
}

void Sketch::Glass(std::uint32_t light, float glow, std::uint32_t day)
{
    cairo_set_source_rgb(mPaint.pen, Part(day, 16), Part(day, 8), Part(day, 0));
    // The two papers get different colours, so a pane shows its day colour in daylight and this
    // one when lamps are lit.
    cairo_set_source_rgb(mShine.pen, Part(light, 16) * glow, Part(light, 8) * glow, Part(light, 0) * glow);
    Both([](cairo_t* pen) { cairo_fill(pen); });
}

void Sketch::Blend(std::uint32_t first, std::uint32_t second, bool upwards, float glow)
{
    double left, low, right, high;
    // Measured before the first fill, which uses up the path. Both pens hold the same path, so one
    // measure does for both.
    cairo_path_extents(mPaint.pen, &left, &low, &right, &high);
    float strength = 1;
    Both([&](cairo_t* pen) {
        cairo_pattern_t* blend =
            upwards ? cairo_pattern_create_linear(0, low, 0, high) : cairo_pattern_create_linear(left, 0, right, 0);
        cairo_pattern_add_color_stop_rgb(blend, 0, Part(first, 16) * strength, Part(first, 8) * strength,
                                         Part(first, 0) * strength);
        cairo_pattern_add_color_stop_rgb(blend, 1, Part(second, 16) * strength, Part(second, 8) * strength,
                                         Part(second, 0) * strength);
        cairo_set_source(pen, blend);
        cairo_fill(pen);
        cairo_pattern_destroy(blend);
        // Strength is 1 for the first pen and glow for the second, so this needs Both to take the
        // paint before the shine.
        strength = glow;
    });
}

void Sketch::Round(std::uint32_t dark, std::uint32_t bright)
{
    // A glow of 0 still paints solid black on the shine, which keeps lights behind the shape from
    // showing through.
    Blend(dark, bright, false, 0);
}

void Sketch::Rise(std::uint32_t low, std::uint32_t high, float glow)
{
    Blend(low, high, true, glow);
}

void Sketch::Stroke(float width, std::uint32_t colour, float glow)
{
    cairo_set_source_rgb(mPaint.pen, Part(colour, 16), Part(colour, 8), Part(colour, 0));
    cairo_set_source_rgb(mShine.pen, Part(colour, 16) * glow, Part(colour, 8) * glow, Part(colour, 0) * glow);
    Both([=](cairo_t* pen) {
        cairo_set_line_width(pen, width);
        cairo_stroke(pen);
    });
}

void Sketch::Soft(float x, float y, float radiusX, float radiusY, std::uint32_t colour, float cover, float glow)
{
    float strength = 1;
    Oval(x, y, radiusX, radiusY);
    Both([&](cairo_t* pen) {
        const double red = Part(colour, 16) * strength, green = Part(colour, 8) * strength,
                     blue = Part(colour, 0) * strength;
        // The spot is made for a circle of radius 1 and stretched by the scale below, which must
        // be in force when the source is set. Cover falls to half midway and to nothing at the
        // edge.
        cairo_pattern_t* spot = cairo_pattern_create_radial(0, 0, 0, 0, 0, 1);
        cairo_pattern_add_color_stop_rgba(spot, 0, red, green, blue, cover);
        cairo_pattern_add_color_stop_rgba(spot, 0.5, red, green, blue, cover * 0.5);
        cairo_pattern_add_color_stop_rgba(spot, 1, red, green, blue, 0);
        cairo_save(pen);
        cairo_translate(pen, x, y);
        cairo_scale(pen, radiusX, radiusY);
        cairo_set_source(pen, spot);
        cairo_fill(pen);
        cairo_restore(pen);
        cairo_pattern_destroy(spot);
        strength = glow;
    });
}

void Sketch::Within()
{
    Both([](cairo_t* pen) {
        // The saved state brings back the old clip later, so each Within needs its own Free. Line
        // widths and colours set in between are undone with it.
        cairo_save(pen);
        cairo_clip(pen);
    });
}

void Sketch::Free()
{
    Both([](cairo_t* pen) { cairo_restore(pen); });
}

Sprite Sketch::Finish()
{
    // Cairo may still hold back drawing, so it is flushed before the bytes are read directly.
    cairo_surface_flush(mPaint.surface);
    cairo_surface_flush(mShine.surface);
    Sprite sprite;
    sprite.footX = mFootX;
    sprite.footY = mFootY;
    sprite.scale = scale;
    sprite.picture =
        Image(cairo_image_surface_get_width(mPaint.surface), cairo_image_surface_get_height(mPaint.surface));
    const float* linear = LinearTable();
    const float lamps = mAlwaysLit ? 2.2f : mLight.lamps * 2.2f;
    const int stride = cairo_image_surface_get_stride(mPaint.surface);
    for (int y = 0; y < sprite.picture.h; ++y) {
        const std::uint8_t* paint =
            cairo_image_surface_get_data(mPaint.surface) + static_cast<std::ptrdiff_t>(y) * stride;
        const std::uint8_t* shine =
            cairo_image_surface_get_data(mShine.surface) + static_cast<std::ptrdiff_t>(y) * stride;
        // Low parts get less of the sky.
        const float high = mEvenlyLit ? 0.6f : Clamp01((mFootY - y) / std::max(1.0f, mFootY));
        const Pixel lit = mLight.shade * (0.75f + 0.25f * high) + mLight.sun * 0.62f;
        for (int x = 0; x < sprite.picture.w; ++x, paint += 4, shine += 4) {
            const float cover = paint[3] / 255.0f;
            // A clear pixel has nothing to show, and the division below would be by 0.
            if (paint[3] == 0)
                continue;
            Pixel colour{};
            for (int c = 0; c < 3; ++c) {
                // Cairo stores colours already multiplied by cover, so that is divided out before
                // the table is used: 100 at a cover of 200 gives 127. The bytes lie as blue,
                // green, red, cover on a little-endian machine, hence 2 - c.
                const int pure = std::min(255, paint[2 - c] * 255 / paint[3]);
                // Multiplied by cover again, now in linear light, so the sprite's colours are
                // premultiplied as well.
                colour[c] = (linear[pure] * lit[c] + linear[shine[2 - c]] * lamps) * cover;
            }
            colour[3] = cover;
            sprite.picture.At(x, y) = colour;
        }
    }
    return sprite;
}
