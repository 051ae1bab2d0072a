#pragma once

#include "tools/sounds/Instruments.h"

namespace Sounds {

// What wind, water and fire sound like. Tones of wind, brook and rush that lie half over each other make one even
// stream.
Samples Wind(const Tone& tone, Random& random);
Samples Rush(const Tone& tone, Random& random);
Samples Brook(const Tone& tone, Random& random);
Samples Surf(const Tone& tone, Random& random);
Samples Splash(const Tone& tone, Random& random);
Samples Fire(const Tone& tone, Random& random);
Samples Thunder(const Tone& tone, Random& random);
Samples Burst(const Tone& tone, Random& random);

}
