/*
 * Registers the two shelf classes as components under their own names.
 */
#include "game/Modules/UI/Game/Base/QelCommonShelve.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelCommonShelve> sCommon("QelCommonShelve");
const Engine::RegisteredComponent<QelLineShelve> sLine("QelLineShelve");

}

}
