/*
 * Declares functions that all share the signature of Instrument::play, so that the table of
 * instruments can point straight at them.
 */
#pragma once

#include "tools/sounds/Instruments.h"

namespace Sounds {

// Soft drums and small things that tick.
Samples Kick(const Tone& tone, Random& random);
Samples HandDrum(const Tone& tone, Random& random);
Samples Brush(const Tone& tone, Random& random);
Samples Snap(const Tone& tone, Random& random);
Samples Shaker(const Tone& tone, Random& random);
Samples Woodblock(const Tone& tone, Random& random);
Samples Triangle(const Tone& tone, Random& random);

}
