/*
 * Registers the loader component with the engine under its class name.
 */
#include "framework/ResourceLoader/QelResourceLoaderComponent.h"

namespace Qel {

static const Engine::RegisteredComponent<QelResourceLoaderComponent> sRegistered("QelResourceLoaderComponent");

}
