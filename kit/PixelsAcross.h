#pragma once

#include "engine/scene/Screen.h"
#include "engine/text/GlyphPages.h"

#include <cmath>

namespace Kit {

// Of the screen, from its left edge to the right one. Whole photographs are read with that many: their films have no more.
inline int PixelsAcross()
{
    return int(std::ceil(Engine::Screen::Size().x * Engine::GlyphPages::PixelScale()));
}

}
