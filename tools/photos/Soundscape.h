#pragma once

#include "tools/photos/Scene.h"
#include "tools/sounds/Samples.h"

// What a scene sounds like while its loop goes round: the place, and what moves in it.
Sounds::Stereo PlayLoop(const Scene& scene, bool hasWater, double seconds);
// The same while the finish grows out of it, silent again at its end.
Sounds::Stereo PlayFinish(const Scene& scene, bool hasWater, double seconds);
