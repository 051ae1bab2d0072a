#pragma once

#include <string>

#include "tools/sounds/Samples.h"

namespace Sounds {

// Writes a sound as Ogg Vorbis. The file appears only once it is complete.
void WriteOgg(const Stereo& sound, const std::string& path);

}
