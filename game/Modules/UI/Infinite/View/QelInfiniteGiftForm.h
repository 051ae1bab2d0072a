#pragma once

#include "engine/time/Task.h"
#include "game/Base/UGuiForm.h"

namespace Engine {
class CanvasGroup;
class Skeleton;
}

namespace Lumara {

class Countdown;
class QelInfiniteGiftCell;

// The chain of gifts: leaves on a pond that come floating to the frog, the one to take now in front.
class QelInfiniteGiftForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    // A place on the way. The cells go from one to the next.
    struct Slot
    {
        Engine::Vec2 position;
        float scale;
    };

    void ShowView(); // leaves when nothing is left
    void Begin();
    void OnMoved(bool isTaken);
    Engine::Task<> StartEffect();
    Engine::Task<> FloatOn();
    bool MayClose() override { return !mIsMoving; }

    std::vector<Slot> mSlots;
    std::vector<QelInfiniteGiftCell*> mCells;       // in the order of the slots
    std::vector<Engine::CanvasGroup*> mCanvasGroup; // what joins them
    Engine::Skeleton* mFrog = nullptr;
    Countdown* mTime = nullptr;
    bool mIsMoving = false;
};

}
