#pragma once

#include "tools/sounds/Samples.h"

namespace Sounds {

// Loudness as people hear it, in LUFS: of a whole music, its quiet moments left out.
double MusicLoudness(const Stereo& sound);
// The same of the loudest tenth of a second: what counts with effects, most of which are hardly longer.
double EffectLoudness(const Stereo& sound);

// Brings every sound to the same loudness, evens it out gently and keeps it off the ceiling. A music stays a circle.
void Finish(Stereo& sound, bool isMusic);

}
