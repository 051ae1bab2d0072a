#pragma once

#include "tools/photos/Plate.h"

// Paints what the scene is seen through, if it says so: the mouth of a cave, a round gate, a window, branches.
void PaintFraming(Plate& plate, const Scene& scene);
