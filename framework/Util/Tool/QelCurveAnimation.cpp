/*
 * Moves the node along both curves while a time runs from 0 to 1, then calls what StartAnimation
 * was given.
 */
#include "framework/Util/Tool/QelCurveAnimation.h"

#include "engine/scene/Node.h"
#include "engine/time/Clock.h"

namespace Qel {

static const Engine::RegisteredComponent<QelCurveAnimation> sRegistered("QelCurveAnimation");

void QelCurveAnimation::SetAnimationCurve(bool x, std::vector<Engine::Curve::Key> keys)
{
    SetCurvePos(x ? mAniCurveX : mAniCurveY, std::move(keys));
}

void QelCurveAnimation::StartAnimation(Engine::Vec2 end, Engine::Action whenDone)
{
    startPos = GetNode()->LocalPosition();
    endPos = end;
    callback = std::move(whenDone);
    mcdTime = 0;
    mStartAni = true;
}

void QelCurveAnimation::OnFrame()
{
    if (!mStartAni)
        return;
    mcdTime += Engine::Clock::DeltaTime() * speed;
    const auto place = [this](const Engine::Curve& curve, float start, float end) {
        // With start 100 and end 40, a curve that ends at -1 arrives at 40, one that ends at 1 at
        // 160.
        return curve.IsEmpty() ? 0 : start + curve.At(mcdTime) * std::abs(end - start);
    };
    GetNode()->SetLocalPosition({place(mAniCurveX, startPos.x, endPos.x), place(mAniCurveY, startPos.y, endPos.y)});
    mStartAni = mcdTime < 1;
    // Emptied before the call, so the callback may itself start the next flight.
    if (!mStartAni)
        std::exchange(callback, {})();
}

}
