#pragma once

// All it takes to be heard: a clip, and the mixer that plays it.
#include "engine/media/Mixer.h"
#include "engine/media/SoundClip.h"
