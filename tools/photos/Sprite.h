#pragma once

#include "tools/photos/Pixels.h"

// A painted thing with the point it stands on, given from its top left corner.
struct Sprite
{
    Image picture;
    float footX = 0, footY = 0;
    // Pixels to a metre as painted.
    float scale = 1;
};
