#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// There are two sets of photographs; the phone's language decides which one a player sees.
enum class QelSystemLanguagePic : int
{
    Asia = 0,
    EuropeAmerica = 1,
};
ENUM_NAMES(QelSystemLanguagePic, Asia, EuropeAmerica)

}
