/*
 * Makes QelCustomEventHandler known to the engine under the name that layouts use.
 */
#include "framework/Toolbox/UI/QelCustomEventHandler.h"

namespace Qel {

static const Engine::RegisteredComponent<QelCustomEventHandler> sRegistered("QelCustomEventHandler");

}
