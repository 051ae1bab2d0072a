#pragma once

#include "tools/art/Picture.h"

#include <string>

// Draws an SVG document.
Picture PaintSvg(const std::string& svg, int width, int height);

// A picture as an address that an <image> of an SVG document can show.
std::string EmbedPicture(const Picture& picture);
