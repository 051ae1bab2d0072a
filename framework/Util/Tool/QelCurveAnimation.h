#pragma once

#include "engine/base/Delegate.h"
#include "engine/motion/Curve.h"
#include "engine/scene/Component.h"

namespace Qel {

// Flies its node to a point along two curves: rewards on their way to the purse that counts them.
//
//     <Image with="QelCurveAnimation" curveX="0 0, 1 1" curveY="0 0, 0.4 1.3, 1 1" speed="1.6"/>
//
//     copy->StartAnimation({0, 0}, {this, &QelSuccessForm::OnCoinArrived});
class QelCurveAnimation : public Engine::Component
{
public:
    // Over the time from 0 to 1: the part of the distance that is done. The distance has no sign, so a curve that ends
    // at -1 flies to the left, or down. Without a curve the coordinate is 0.
    Engine::Curve mAniCurveX, mAniCurveY;
    float speed = 1; // flights a second

    // Places are those from the parent's pivot. The callback comes once the node has arrived.
    void StartAnimation(Engine::Vec2 endPos, Engine::Action callback = {});
    void SetAnimationCurve(bool x, std::vector<Engine::Curve::Key> keys);
    static void SetCurvePos(Engine::Curve& curve, std::vector<Engine::Curve::Key> keys)
    {
        curve.SetKeys(std::move(keys));
    }

    void OnFrame() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("curveX", &QelCurveAnimation::mAniCurveX);
        d.Field("curveY", &QelCurveAnimation::mAniCurveY);
        d.Field("speed", &QelCurveAnimation::speed);
    }

private:
    Engine::Vec2 startPos, endPos;
    Engine::Action callback;
    float mcdTime = 0;
    bool mStartAni = false;
};

}
