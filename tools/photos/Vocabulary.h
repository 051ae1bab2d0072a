#pragma once

#include "tools/photos/Scene.h"

// Ends with a SceneError where a line uses a word that scenes don't know.
void CheckWords(const SceneLine& line);
