/*
 * Counts the seconds without a touch and, after five, loops a hand animation for the way last set;
 * a press or a new way hides the hand and starts the count again.
 */
#include "game/Modules/UI/IndDay/View/SwipeHint.h"

#include "engine/input/Pointer.h"
#include "engine/motion/Skeleton.h"
#include "engine/time/Clock.h"

namespace Lumara {

static const Engine::RegisteredComponent<SwipeHint> sRegistered("SwipeHint");

void SwipeHint::OnCreated()
{
    mHand = Child<Engine::Skeleton>("Hand");
}

void SwipeHint::SetWay(int way)
{
    mWay = way;
    Hide();
}

void SwipeHint::Hide()
{
    mIdle = 0;
    mHand->GetNode()->SetActive(false);
}

void SwipeHint::OnFrame()
{
    constexpr float Patience = 5;
    if (Engine::Pointer::IsPressed())
        return Hide();
    mIdle += Engine::Clock::RealDeltaTime();
    if (mWay == 0 || mIdle < Patience || mHand->GetNode()->IsActive())
        return;
    mHand->GetNode()->SetActive(true);
    // The finger goes against the way: more to the right is reached by swiping left.
    mHand->SetAnimation(0, mWay > 0 ? "SwipeLeft" : "SwipeRight", true);
}

}
