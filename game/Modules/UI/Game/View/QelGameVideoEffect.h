#pragma once

#include "engine/scene/Component.h"

namespace Lumara {

// Hearts, petals or sparks over a photograph that gives way to the next. Each child is one such shower; the first
// stands for none, and is never chosen.
class QelGameVideoEffect : public Engine::Component
{
public:
    void PlayTransition(); // one of them, by chance
    void StopTransition();

    void OnCreated() override { StopTransition(); }
};

}
