#pragma once

#include "tools/sounds/Instruments.h"

namespace Sounds {

// What lasts as long as somebody blows, bows or hums.
Samples Pad(const Tone& tone, Random& random);
Samples Hum(const Tone& tone, Random& random);
Samples Ocarina(const Tone& tone, Random& random);
Samples Clarinet(const Tone& tone, Random& random);

}
