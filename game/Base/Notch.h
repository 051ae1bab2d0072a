#pragma once

#include "engine/scene/Component.h"

namespace Lumara {

// What the phone's notch takes from the top of the screen.
class Notch
{
public:
    static bool IsThere();
    static float Height(); // 0 without one; some phones tell only that there is one
    // Raises the upper edge of what begins below the notch.
    static void ReachUnder(Engine::Node* node);
};

// Lets a picture at the top reach up under the notch.
class AdapterFullImage : public Engine::Component
{
public:
    void OnStarted() override;
};

// Lowers what would lie under the notch.
class SafeIphonex : public Engine::Component
{
public:
    void OnStarted() override;
};

}
