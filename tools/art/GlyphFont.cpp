/*
 * Loads a bitmap font with FreeType and turns its colour glyphs into trimmed pictures with
 * straight alpha. Draw loads a glyph into the face's single slot, which the next load overwrites,
 * so CutOut copies the pixels out at once.
 */
#include "tools/art/GlyphFont.h"

#include "tools/art/Utf8.h"

#include <algorithm>
#include <stdexcept>

namespace {

// Colours of the font are multiplied with their alpha and come in the order blue, green, red.
Picture CutOut(const FT_Bitmap& bitmap)
{
    // The bounds start inside out, so a bitmap without a visible pixel is known by right being
    // less than left.
    int left = static_cast<int>(bitmap.width), right = -1, top = static_cast<int>(bitmap.rows), bottom = -1;
    const auto pixel = [&bitmap](int x, int y) { return bitmap.buffer + y * bitmap.pitch + x * 4; };
    for (int y = 0; y < static_cast<int>(bitmap.rows); ++y) {
        for (int x = 0; x < static_cast<int>(bitmap.width); ++x) {
            // Fainter pixels do not widen the box, but those that lie inside it are still copied.
            if (pixel(x, y)[3] < 24)
                continue;
            left = std::min(left, x), right = std::max(right, x);
            top = std::min(top, y), bottom = std::max(bottom, y);
        }
    }
    if (right < left)
        throw std::runtime_error("the glyph is empty");
    Picture picture(right - left + 1, bottom - top + 1);
    for (int y = top; y <= bottom; ++y) {
        for (int x = left; x <= right; ++x) {
            const std::uint8_t* from = pixel(x, y);
            std::uint8_t* to = picture.At(x - left, y - top);
            // Dividing by alpha undoes the multiplication: 64 at alpha 128 becomes 127. At alpha 0
            // the loop is skipped, which avoids a division by zero and leaves the colour black.
            for (int channel = 0; channel < 3 && from[3]; ++channel)
                to[channel] = static_cast<std::uint8_t>(std::min(255, from[2 - channel] * 255 / from[3]));
            to[3] = from[3];
        }
    }
    return picture;
}

}

GlyphFont::GlyphFont(const std::string& path)
{
    // Each call needs what the one before it set up, and the chain stops at the first failure. A
    // font without fixed sizes holds no bitmaps to choose from.
    if (FT_Init_FreeType(&mLibrary) || FT_New_Face(mLibrary, path.c_str(), 0, &mFace) || !mFace->num_fixed_sizes ||
        FT_Select_Size(mFace, 0))
        throw std::runtime_error("cannot read the colour glyphs of " + path);
}

GlyphFont::~GlyphFont()
{
    // The face belongs to the library, so it has to go first.
    FT_Done_Face(mFace);
    FT_Done_FreeType(mLibrary);
}

Picture GlyphFont::Draw(const std::string& character) const
{
    std::size_t at = 0;
    // Only the first code point counts; anything after it is ignored.
    const FT_UInt index = FT_Get_Char_Index(mFace, NextCodePoint(character, at));
    // Index 0 stands for a character the font lacks. Other pixel modes are refused because CutOut
    // reads four bytes per pixel.
    if (!index || FT_Load_Glyph(mFace, index, FT_LOAD_COLOR) || mFace->glyph->bitmap.pixel_mode != FT_PIXEL_MODE_BGRA)
        throw std::runtime_error("the font has no colour glyph for '" + character + "'");
    return CutOut(mFace->glyph->bitmap);
}
