/*
 * Registers the marker component by name; it has no behaviour of its own.
 */
#include "framework/Toolbox/Util/Control/QelGraphicRaycastGuide.h"

namespace Qel {

static const Engine::RegisteredComponent<QelGraphicRaycastGuide> sRegistered("QelGraphicRaycastGuide");

}
