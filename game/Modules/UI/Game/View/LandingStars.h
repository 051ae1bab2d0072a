#pragma once

#include "engine/scene/Component.h"

namespace Lumara {

// The stars of a level, which land one by one. Each child is a place with the nodes "On" and "Spark".
class LandingStars : public Engine::Component
{
public:
    void Show(int count, float delay);

    void OnDisabled() override;

private:
    void Land(Engine::Node* place, int index, float delay);
};

}
