#pragma once

#include "tools/art/Picture.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include <string>

// Gives the colour pictures of an emoji font, cut to what is visible.
class GlyphFont
{
public:
    explicit GlyphFont(const std::string& path);
    ~GlyphFont();
    GlyphFont(const GlyphFont&) = delete;
    GlyphFont& operator=(const GlyphFont&) = delete;

    // The picture of one character, written in UTF-8.
    Picture Draw(const std::string& character) const;

private:
    FT_Library mLibrary = nullptr;
    FT_Face mFace = nullptr;
};
