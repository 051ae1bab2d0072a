#pragma once

#include "engine/scene/Component.h"

namespace Qel {

// Marks what a guide may point at.
class QelGraphicRaycastGuide : public Engine::Component
{
};

}
