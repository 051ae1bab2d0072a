#pragma once

#include "tools/sounds/Instruments.h"

namespace Sounds {

// Sounds of things that happen on the screen. They glide, so they are written like "c4>g5".
Samples Pop(const Tone& tone, Random& random);
Samples Bubble(const Tone& tone, Random& random);
Samples Whoosh(const Tone& tone, Random& random);
Samples Sparkle(const Tone& tone, Random& random);
Samples Coin(const Tone& tone, Random& random);
Samples Thud(const Tone& tone, Random& random);
Samples Ice(const Tone& tone, Random& random);

}
