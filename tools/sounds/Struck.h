#pragma once

#include "tools/sounds/Instruments.h"

namespace Sounds {

// Bars, tines and felt hammers: everything that is hit once and rings by itself.
Samples Marimba(const Tone& tone, Random& random);
Samples Vibraphone(const Tone& tone, Random& random);
Samples Kalimba(const Tone& tone, Random& random);
Samples Glockenspiel(const Tone& tone, Random& random);
Samples MusicBox(const Tone& tone, Random& random);
Samples FeltPiano(const Tone& tone, Random& random);

}
