#pragma once

#include "tools/sounds/Instruments.h"

namespace Sounds {

// Plucked strings with the wood around them.
Samples Ukulele(const Tone& tone, Random& random);
Samples Guitar(const Tone& tone, Random& random);
Samples Harp(const Tone& tone, Random& random);
Samples Pizzicato(const Tone& tone, Random& random);
Samples UprightBass(const Tone& tone, Random& random);

}
