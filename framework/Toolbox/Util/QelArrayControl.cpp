/*
 * Registers both list components by name, the plain one and the keyed one.
 */
#include "framework/Toolbox/Util/QelArrayControl.h"

#include "engine/scene/Node.h"

namespace Qel {

static const Engine::RegisteredComponent<QelArrayControl> sArray("QelArrayControl");
static const Engine::RegisteredComponent<QelDictionaryControl> sDictionary("QelDictionaryControl");

}
