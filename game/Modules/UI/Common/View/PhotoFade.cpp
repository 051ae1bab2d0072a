/*
 * Hides a graphic by making it fully transparent and notes the frame. A Show in that same frame
 * sets the alpha at once; a later one fades to it in a quarter of a second.
 */
#include "game/Modules/UI/Common/View/PhotoFade.h"

#include "engine/draw/Graphic.h"
#include "engine/motion/NodeTweens.h"
#include "engine/time/Clock.h"

namespace Lumara {

void PhotoFade::SetTarget(Engine::Graphic* target)
{
    mTarget = target;
}

void PhotoFade::Hide()
{
    if (!mTarget)
        return; // the form is being destroyed
    Engine::Tween::KillAll(mTarget);
    mTarget->SetColor({1, 1, 1, 0});
    mHiddenSince = Engine::Clock::FrameCount();
}

void PhotoFade::Show(float alpha)
{
    constexpr float Seconds = 0.25f;
    // A fade still under way would go on changing the alpha set below.
    Engine::Tween::KillAll(mTarget);
    if (Engine::Clock::FrameCount() == mHiddenSince)
        mTarget->SetAlpha(alpha);
    else
        FadeTo(mTarget.Get(), alpha, Seconds);
}

}
