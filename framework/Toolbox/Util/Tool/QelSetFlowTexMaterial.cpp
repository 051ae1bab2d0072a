/*
 * Runs a timed shine over the Image on the same node by giving it a material for a while and
 * advancing one value in it each frame. Enabling starts the routine when a time is set, OnWaitAnim
 * starts it on demand, and both the routine's end and disabling take the material off again.
 */
#include "framework/Toolbox/Util/Tool/QelSetFlowTexMaterial.h"

#include "engine/draw/Image.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"

#include <algorithm>

namespace Qel {

static const Engine::RegisteredComponent<QelSetFlowTexMaterial> sRegistered("QelSetFlowTexMaterial");

void QelSetFlowTexMaterial::OnEnabled()
{
    if (moveTime > 0)
        OnWaitAnim(moveTime);
}

void QelSetFlowTexMaterial::OnDisabled()
{
    mShine.Stop();
    Show(nullptr);
}

void QelSetFlowTexMaterial::OnWaitAnim(float time)
{
    // Two routines at once would each clear the material at their own end, and so cut the later
    // shine short.
    mShine.Stop();
    mShine = StartRoutine(SlowLight(time));
}

Engine::Task<> QelSetFlowTexMaterial::SlowLight(float endMoveTime)
{
    const auto material = std::make_shared<Engine::Material>("FlowLight", "FlowLight");
    material->SetColor("_FlowlightColor", color);
    material->SetFloat("_Power", power);
    material->SetFloat("_MoveSpeed", speed);
    material->SetFloat("_LargeWidth", largeWidth);
    material->SetFloat("_LittleWidth", littleWidth);
    material->SetFloat("_Lengthlitandlar", std::clamp(length, 0.0f, 0.5f));
    material->SetFloat("_SkewRadio", std::clamp(skewRadio, 0.0f, 1.0f));
    Show(material);
    // With a time of 1 and frames of 0.25 seconds the value goes 0, 0.25, 0.5, 0.75, and then the
    // material is taken off.
    for (float nowTime = 0; nowTime < endMoveTime; nowTime += Engine::Clock::DeltaTime()) {
        material->SetFloat("_MoveTime", nowTime);
        co_await Engine::NextFrame();
    }
    Show(nullptr);
}

void QelSetFlowTexMaterial::Show(Engine::MaterialPtr material)
{
    if (auto* image = GetNode()->Get<Engine::Image>())
        image->SetMaterial(std::move(material));
}

}
