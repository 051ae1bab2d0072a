#pragma once

#include "engine/scene/Component.h"

namespace Qel {

// Lets touches pass where the image on its node is nearly transparent.
class QelUIAlphaButton : public Engine::Component
{
public:
    void OnStarted() override;
};

}
