#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Shop/Data/WheelDraw.h"

namespace Engine {
class CanvasGroup;
}

namespace Qel {
class QelUILocalization;
}

namespace Lumara {

class WheelDisc;

// The big wheel that turns over the whole screen whenever somebody has won at one, and stops at each of his prizes. A
// tap ends it at once, and who has seen it a few times sees it faster. The prizes are his already.
class WheelSpin : public Qel::WithChildren<Engine::Component>
{
public:
    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void Begin();
    Engine::Task<> Turn();
    float WayTo(int sector, int rounds) const;
    void Stop(const WheelDraw::Prize& prize, int number);
    void TakeOff(const WheelDraw::Prize& prize);
    void Finish();

    Engine::Node *mStage = nullptr, *mPointer = nullptr, *mSparks = nullptr;
    Engine::CanvasGroup* mGroup = nullptr;
    WheelDisc* mDisc = nullptr;
    Qel::QelUILocalization* mTitle = nullptr;

    WheelDraw mDraw;
    int mSectorBelow = 0;   // the pointer, counted on and on
    float mPointerTurn = 0; // as the pegs push it
};

}
