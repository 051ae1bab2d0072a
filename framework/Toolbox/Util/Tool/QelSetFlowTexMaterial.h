#pragma once

#include "engine/draw/Material.h"
#include "engine/scene/Component.h"
#include "engine/time/Task.h"

namespace Qel {

// Lets a streak of light run over the picture on its node, whenever it appears or when it is told to.
//
//     <Image sprite="Common/btn_big_coral" with="QelSetFlowTexMaterial" moveTime="1"/>
class QelSetFlowTexMaterial : public Engine::Component
{
public:
    Engine::Color color{1, 235 / 255.0f, 4 / 255.0f, 1};
    float power = 0.55f;
    float speed = 5;                                  // 5 crosses the picture once a second
    float largeWidth = 0.003f, littleWidth = 0.0003f; // of the two streaks
    float length = 0.1f;                              // between them, up to half the picture
    float skewRadio = 0.2f;                           // how far they lean over
    float moveTime = 0;                               // how long it shines after appearing; 0 for not at all

    void OnWaitAnim(float time);

    void OnEnabled() override;
    void OnDisabled() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("shine", &QelSetFlowTexMaterial::color);
        d.Field("power", &QelSetFlowTexMaterial::power);
        d.Field("speed", &QelSetFlowTexMaterial::speed);
        d.Field("largeWidth", &QelSetFlowTexMaterial::largeWidth);
        d.Field("littleWidth", &QelSetFlowTexMaterial::littleWidth);
        d.Field("length", &QelSetFlowTexMaterial::length);
        d.Field("skewRadio", &QelSetFlowTexMaterial::skewRadio);
        d.Field("moveTime", &QelSetFlowTexMaterial::moveTime);
    }

private:
    Engine::Task<> SlowLight(float endMoveTime);
    void Show(Engine::MaterialPtr material);

    Engine::Routine mShine;
};

}
