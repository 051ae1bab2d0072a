#pragma once

#include "game/Base/UGuiForm.h"

namespace Lumara {

// Keeps fingers away for the moment until an advertisement covers the screen.
class QelCommonAdsForm : public UGuiForm
{
};

}
