#pragma once

#include "framework/UI/WithChildren.h"

namespace Engine {
class Skeleton;
}

namespace Lumara {

// A finger that shows how to swipe to whoever hasn't touched the screen for a while.
class SwipeHint : public Qel::WithChildren<Engine::Component>
{
public:
    // Where there is more to see: to the right (1) or to the left (-1), or nowhere (0).
    void SetWay(int way);

    void OnCreated() override;
    void OnEnabled() override { Hide(); }
    void OnFrame() override;

private:
    void Hide();

    Engine::Skeleton* mHand = nullptr;
    int mWay = 0;
    float mIdle = 0; // seconds
};

}
