/*
 * Sets sprites into a painted plate and keeps its layers in step. Set sizes the sprite for its
 * distance, darkens the ground under it, blends it into the solid picture where nothing nearer
 * stands, and then draws it upside down into the mirror. Distance and sway are updated on the way,
 * so what is set later can be hidden by this thing.
 */
#include "tools/photos/Plate.h"

// A soft shadow on the ground where something stands.
void Plate::Darken(float px, float py, float half, float z)
{
    // Shifts the shadow away from the sun, and keeps it at least a pixel flat for the division
    // below.
    const float middle = px - light.toSun[0] * half * 0.5f, flat = std::max(1.0f, half * 0.16f);
    for (int y = std::max(0, static_cast<int>(py - flat * 2));
         y < std::min(view.height, static_cast<int>(py + flat * 2) + 1); ++y)
        for (int x = std::max(0, static_cast<int>(middle - half * 2));
             x < std::min(view.width, static_cast<int>(middle + half * 2) + 1); ++x) {
            const float dx = (x + 0.5f - middle) / half, dy = (y + 0.5f - py) / flat;
            // It thins out on what lies farther or nearer, and never reaches a wall behind or in front.
            const float near = Smooth(0.25f, 0.05f, std::fabs(distance.At(x, y) / z - 1));
            if (near <= 0)
                continue;
            const float dark = 1 - 0.5f * near * std::exp(-(dx * dx + dy * dy) * 0.9f);
            solid.At(x, y) *= Pixel{dark, dark, dark, 1};
        }
}

void Plate::Set(const Sprite& sprite, const Stand& stand)
{
    // Both scales are pixels a metre: a sprite painted at 100 and seen at 50 shrinks to half.
    const float scale = view.Scale(stand.z) * stand.size / sprite.scale;
    const float px = view.X(stand.x, stand.z), py = view.Y(stand.up, stand.z);
    const float left = px - sprite.footX * scale, top = py - sprite.footY * scale;
    const int right = std::min(view.width, static_cast<int>(left + sprite.picture.w * scale) + 1);
    const int low = std::min(view.height, static_cast<int>(top + sprite.picture.h * scale) + 1);
    const float clear = Clear(stand.z), high = std::max(1.0f, sprite.footY * scale);
    const Pixel haze = light.Haze(px / view.width - 0.5f) * (1 - clear);
    const auto fogged = [&](Pixel paint) {
        // Paint is already multiplied by its cover, so the haze has to be, too. The factors also
        // touch the alpha, which is therefore put back.
        Pixel seen = paint * stand.light * clear + haze * paint[3];
        seen[3] = paint[3];
        return seen;
    };
    // Must come before the painting, or the shadow would fall on the thing itself.
    if (stand.hasShadow && sprite.picture.w * scale > 6)
        Darken(px, py, sprite.picture.w * scale * 0.36f, stand.z);
    for (int row = std::max(0, static_cast<int>(top)); row < low; ++row)
        for (int column = std::max(0, static_cast<int>(left)); column < right; ++column) {
            // The 3 percent keep the ground at a thing's foot from hiding it: at 100 metres, only
            // what is nearer than 97 does.
            if (distance.At(column, row) < stand.z * 0.97f)
                continue;
            const float sx = (column + 0.5f - left) / scale, sy = (row + 0.5f - top) / scale;
            if (sx < 0 || sy < 0 || sx >= sprite.picture.w || sy >= sprite.picture.h)
                continue;
            const Pixel paint = sprite.picture.Between(sx, sy);
            if (paint[3] <= 0)
                continue;
            Pixel& below = solid.At(column, row);
            below = fogged(paint) + below * (1 - paint[3]);
            // Fainter edges keep the distance behind them, so something farther that is set later
            // paints over them; setting far things first avoids that.
            if (paint[3] > 0.5f) {
                distance.At(column, row) = stand.z;
                // Squared, so a place half way up moves a quarter as far as the top.
                const float rise = Clamp01((py - row) / high);
                sway.At(column, row) = stand.swing * view.Scale(stand.z) * rise * rise;
            }
        }
    const float half = scale * 0.5f,
                mirrorTop = view.MirrorY(stand.up, stand.z) * 0.5f - (sprite.picture.h - sprite.footY) * half;
    const float mirrorLeft = left * 0.5f;
    const int mirrorRight = std::min(mirror.w, static_cast<int>(mirrorLeft + sprite.picture.w * half) + 1);
    const int mirrorLow = std::min(mirror.h, static_cast<int>(mirrorTop + sprite.picture.h * half) + 1);
    for (int row = std::max(0, static_cast<int>(mirrorTop)); row < mirrorLow; ++row)
        for (int column = std::max(0, static_cast<int>(mirrorLeft)); column < mirrorRight; ++column) {
            const float sx = (column + 0.5f - mirrorLeft) / half;
            // Turned over: the mirror's first row shows the sprite's lowest.
            const float sy = sprite.picture.h - (row + 0.5f - mirrorTop) / half;
            if (sx < 0 || sy < 0 || sx >= sprite.picture.w || sy >= sprite.picture.h)
                continue;
            // What hides a thing hides its image, too.
            const int opposite = static_cast<int>(top + sy * scale);
            // The thing's own pixels carry stand.z by now and don't stop it. Where the row lies
            // outside the picture, nothing is tested.
            if (opposite >= 0 && opposite < view.height &&
                distance.At(std::min(column * 2, view.width - 1), opposite) < stand.z * 0.97f)
                continue;
            const Pixel paint = sprite.picture.Between(sx, sy);
            Pixel& below = mirror.At(column, row);
            below = fogged(paint) + below * (1 - paint[3]);
        }
}
