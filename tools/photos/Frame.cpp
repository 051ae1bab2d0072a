/*
 * Paints moving things into the target picture: sprites, lights, spots and soft clouds. Draw and
 * Shine take places in metres and go through the view, while ShineAt, Spot and Puff take picture
 * widths from the horizon's middle; both kinds of light end in Glow. All of them clip the box of
 * pixels they touch to the target and weigh their paint by Seen, so that nearer things hide it. In
 * the mirror, heights run the other way and pixels count half. The target's fourth channel stays
 * as it was.
 */
#include "tools/photos/Frame.h"

void Frame::Draw(const Sprite& sprite, const Pose& pose)
{
    // Target pixels for each pixel of the sprite.
    const float scale = plate.view.Scale(pose.z) * pose.size / sprite.scale * Part();
    const float px = plate.view.X(pose.x, pose.z) * Part(), py = RowOf(pose.up, pose.z), water = RowOf(0, pose.z);
    // Already divided by scale, because the loop below goes backwards, from a target pixel to the
    // place in the sprite that it shows.
    const float cosine = std::cos(pose.turn) / scale, sine = std::sin(pose.turn) / scale, way = isMirror ? -1.0f : 1.0f;
    // The box that holds the sprite however it leans.
    float left = 1e9f, right = -1e9f, top = 1e9f, low = -1e9f;
    for (const float sx : {-sprite.footX, sprite.picture.w - sprite.footX})
        for (const float sy : {-sprite.footY, sprite.picture.h - sprite.footY}) {
            // The corners go forwards, from sprite to target, so one scale cancels the division
            // above and the other enlarges.
            const float dx = (sx * cosine + sy * sine) * scale * scale,
                        dy = (sy * cosine - sx * sine) * scale * scale * way;
            left = std::min(left, px + dx);
            right = std::max(right, px + dx);
            top = std::min(top, py + dy);
            low = std::max(low, py + dy);
        }
    // With haze at 1, something 8500 away keeps about 0.37 of its own light and takes the rest
    // from the air.
    const float haze = std::exp(-pose.z / 8500 * plate.light.haze);
    const Pixel tint{pose.light * haze, pose.light * haze, pose.light * haze, 1};
    const Pixel air = plate.light.Haze(px / target.w - 0.5f) * (1 - haze);
    for (int row = std::max(0, static_cast<int>(top)); row < std::min(target.h, static_cast<int>(low) + 1); ++row) {
        // What lies under water is below the surface's row in the picture, but above it in the
        // mirror, where things stand on their heads.
        if (pose.isDipped && (isMirror ? row < water : row > water))
            continue;
        for (int column = std::max(0, static_cast<int>(left)); column < std::min(target.w, static_cast<int>(right) + 1);
             ++column) {
            const float dx = column + 0.5f - px, dy = (row + 0.5f - py) * way;
            const float sx = dx * cosine - dy * sine + sprite.footX, sy = dx * sine + dy * cosine + sprite.footY;
            if (sx < 0 || sy < 0 || sx >= sprite.picture.w || sy >= sprite.picture.h)
                continue;
            const Pixel paint = sprite.picture.Between(sx, sy);
            if (paint[3] <= 0)
                continue;
            const float seen = pose.cover * Seen(column, row, pose.z);
            // The sprite's colour is already multiplied by its cover, so the air has to be as
            // well, or haze would show around its edges.
            Pixel colour = paint * tint + air * paint[3];
            colour[3] = paint[3];
            Pixel& below = target.At(column, row);
            const float under = below[3];
            below = colour * seen + below * (1 - paint[3] * seen);
            below[3] = under;
        }
    }
}

// Px, py and radius are in target pixels. A radius of 0.4 is drawn as 0.8 with 0.48 of the light,
// so a small light dims instead of flickering between pixels.
void Frame::Glow(float px, float py, float z, float radius, Pixel colour)
{
    // A light adds colour but no cover.
    colour[3] = 0;
    // Lights smaller than a pixel keep their strength.
    const float size = std::max(0.8f, radius), weaker = std::min(1.0f, (radius * radius + 0.15f) / (size * size)),
                reach = size * 1.9f;
    for (int y = std::max(0, static_cast<int>(py - reach)); y < std::min(target.h, static_cast<int>(py + reach) + 1);
         ++y)
        for (int x = std::max(0, static_cast<int>(px - reach));
             x < std::min(target.w, static_cast<int>(px + reach) + 1); ++x) {
            const float dx = (x + 0.5f - px) / size, dy = (y + 0.5f - py) / size, away = dx * dx + dy * dy;
            // Falls to 0 at about 1.9 sizes from the middle, just within reach, so the box never
            // cuts off a visible edge. Cubing it below makes the rim soft.
            const float light = 1 - away * (1 / 3.6f);
            if (light > 0)
                target.At(x, y) += colour * (light * light * light * weaker * Seen(x, y, z));
        }
}

void Frame::Shine(float x, float up, float z, float radius, Pixel colour)
{
    Glow(plate.view.X(x, z) * Part(), RowOf(up, z), z, radius * plate.view.Scale(z) * Part(), colour);
}

void Frame::ShineAt(float side, float up, float z, float radius, Pixel colour)
{
    // Measured by the target's own width, so the same side falls on the same part of the
    // half-sized mirror.
    const float width = static_cast<float>(target.w), way = isMirror ? -1.0f : 1.0f;
    Glow((side + 0.5f) * width, plate.view.horizon * Part() - up * width * way, z, radius * width, colour);
}

void Frame::Spot(float side, float up, float z, float length, float width, float angle, Pixel colour, float cover)
{
    // What is below the horizon has no mirror image here.
    if (isMirror && up < 0)
        return;
    const float all = static_cast<float>(target.w), way = isMirror ? -1.0f : 1.0f;
    const float px = (side + 0.5f) * all, py = plate.view.horizon * Part() - up * all * way;
    const float a = std::max(0.6f, length * all), b = std::max(0.6f, width * all), reach = std::max(a, b) + 1;
    // A spot thinner than 0.6 pixels is drawn at 0.6 and loses cover instead: at 0.3 pixels wide
    // it gets half.
    cover *= std::min(1.0f, length * all / 0.6f) * std::min(1.0f, width * all / 0.6f);
    // Rows count downwards, so the sine changes sign to keep angles turning upwards, and changes
    // again in the mirror.
    const float cosine = std::cos(angle), sine = -std::sin(angle) * way;
    for (int y = std::max(0, static_cast<int>(py - reach)); y < std::min(target.h, static_cast<int>(py + reach) + 1);
         ++y)
        for (int x = std::max(0, static_cast<int>(px - reach));
             x < std::min(target.w, static_cast<int>(px + reach) + 1); ++x) {
            const float dx = x + 0.5f - px, dy = y + 0.5f - py;
            const float along = (dx * cosine + dy * sine) / a, across = (dy * cosine - dx * sine) / b;
            // Roughly the distance in pixels to the ellipse's rim, where the cover is one half;
            // this smooths the edge over about a pixel.
            const float inside = Clamp01((1 - std::sqrt(along * along + across * across)) * std::min(a, b) + 0.5f);
            if (inside <= 0)
                continue;
            const float part = inside * cover * Seen(x, y, z);
            Pixel& below = target.At(x, y);
            const float under = below[3];
            below = WithCover(colour, part) + below * (1 - part);
            below[3] = under;
        }
}

// The radius is at least one pixel. Squaring the falloff lets neighbouring puffs melt together
// without visible rims.
void Frame::Puff(float side, float up, float z, float radius, Pixel colour, float cover)
{
    const float all = static_cast<float>(target.w), way = isMirror ? -1.0f : 1.0f, size = std::max(1.0f, radius * all);
    const float px = (side + 0.5f) * all, py = plate.view.horizon * Part() - up * all * way;
    for (int y = std::max(0, static_cast<int>(py - size)); y < std::min(target.h, static_cast<int>(py + size) + 1); ++y)
        for (int x = std::max(0, static_cast<int>(px - size)); x < std::min(target.w, static_cast<int>(px + size) + 1);
             ++x) {
            const float dx = (x + 0.5f - px) / size, dy = (y + 0.5f - py) / size, inside = 1 - dx * dx - dy * dy;
            if (inside <= 0)
                continue;
            Pixel& below = target.At(x, y);
            const float under = below[3];
            below = Mix(below, colour, inside * inside * cover * Seen(x, y, z));
            below[3] = under;
        }
}
