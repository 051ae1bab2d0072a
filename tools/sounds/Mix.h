#pragma once

#include "tools/sounds/Performance.h"
#include "tools/sounds/Samples.h"

namespace Sounds {

// All parts in their room. What still rings at the end of a music rings on over its start, so that it can go round.
Stereo Mix(const Performance& performance);

}
