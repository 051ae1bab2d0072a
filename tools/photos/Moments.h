#pragma once

#include "tools/photos/Scene.h"

// When each of several things begins that can be seen and heard at once, fireworks or a dolphin's leap, as a part of
// the film from 0 to 1. Whoever draws it and whoever plays it asks here. None for what goes on all the time.
std::vector<float> MomentsOf(const SceneLine& line);
