/*
 * Registers the form under its own name; all it does comes from UGuiForm.
 */
#include "game/Modules/UI/Common/View/QelCommonAdsForm.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelCommonAdsForm> sRegistered("QelCommonAdsForm");

}
