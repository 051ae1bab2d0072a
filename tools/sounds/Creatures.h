#pragma once

#include "tools/sounds/Instruments.h"

namespace Sounds {

// Who lives there, and what people ride and drive.
Samples Bird(const Tone& tone, Random& random);
Samples Cricket(const Tone& tone, Random& random);
Samples Wings(const Tone& tone, Random& random);
Samples Hooves(const Tone& tone, Random& random);
Samples Motor(const Tone& tone, Random& random);

}
