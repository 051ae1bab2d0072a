/*
 * Animates the _Progress of a private copy of a material from 0 to 1 on the node's RawImage. A
 * transition out keeps its callback in mDone until Finish runs it, be it at the tween's end, when
 * the tween is killed or through the fallback without a usable shader. Each new transition first
 * stops the one before, so callbacks don't pile up. The copied material stays on the picture until
 * RestoreOriginalMaterial puts back the one found in OnCreated.
 */
#include "game/Modules/UI/Game/Data/QelRawImageTransitionShader.h"

#include "engine/base/Log.h"
#include "engine/draw/Image.h"
#include "engine/motion/NodeTweens.h"
#include "engine/scene/Node.h"
#include "engine/time/Timer.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelRawImageTransitionShader> sRegistered("QelRawImageTransitionShader");

static constexpr const char* Progress = "_Progress";

void QelRawImageTransitionShader::OnCreated()
{
    rawImage = GetNode()->GetOrAdd<Engine::RawImage>();
    originalMaterial = rawImage->GetMaterial();
}

void QelRawImageTransitionShader::OnDestroyed()
{
    // A callback that still waits runs even now, while the component is going away.
    StopAllTransitions();
}

void QelRawImageTransitionShader::PlayTransitionOut(Kind kind, const Engine::MaterialPtr& material, Engine::Action done,
                                                    float seconds, bool hides, const TransitionParams& parameters)
{
    // Must come before mDone and mHides are set: it completes the former transition with its own
    // callback and its own hiding.
    StopAllTransitions();
    mDone = std::move(done);
    mHides = hides;
    const float time = seconds > 0 ? seconds : duration;
    SetMaterial(material);
    ApplyParameters(kind, parameters);
    // Without a material, or with one that lacks _Progress, there is nothing to animate, but the
    // callback must still come.
    if (!currentMaterial || !currentMaterial->Has(Progress))
        return HandleFallbackTransition(time);
    currentMaterial->SetFloat(Progress, 0);
    Engine::Tween out = MaterialTo(currentMaterial, Progress, 1, time);
    out.SetEase(Engine::Ease::InQuad).OnKill({this, &QelRawImageTransitionShader::Finish}); // after its end, too
}

Engine::Tween QelRawImageTransitionShader::PlayTransitionIn(Kind kind, const Engine::MaterialPtr& material,
                                                            float seconds, const TransitionParams& parameters)
{
    StopAllTransitions();
    SetMaterial(material);
    ApplyParameters(kind, parameters);
    // A transition out that hides has switched the node off.
    GetNode()->SetActive(true);
    if (!currentMaterial || !currentMaterial->Has(Progress))
        return {};
    currentMaterial->SetFloat(Progress, 0);
    Engine::Tween in = MaterialTo(currentMaterial, Progress, 1, seconds > 0 ? seconds : duration);
    return in.SetEase(Engine::Ease::InOutQuad);
}

void QelRawImageTransitionShader::HandleFallbackTransition(float seconds)
{
    // A picture that is to vanish stays for the whole time and then goes at once. Otherwise the
    // callback runs immediately, before PlayTransitionOut has returned.
    if (mHides)
        Engine::Timer::AfterReal(seconds, {this, &QelRawImageTransitionShader::Finish});
    else
        Finish();
}

void QelRawImageTransitionShader::Finish()
{
    // The node is hidden before the callback runs, so a callback may show it again, for instance
    // with PlayTransitionIn.
    if (std::exchange(mHides, false))
        GetNode()->SetActive(false);
    // mDone is emptied before the call. A callback that starts another transition would otherwise
    // be called a second time by StopAllTransitions, or have its new mDone wiped out.
    Engine::Guarded("Error in transition complete callback", std::exchange(mDone, {}));
}

void QelRawImageTransitionShader::StopAllTransitions()
{
    if (currentMaterial)
        Engine::Tween::KillAll(currentMaterial.get());
    // Killing the tween runs Finish, which empties mDone, so the callback doesn't run twice.
    if (mDone)
        Finish();
}

void QelRawImageTransitionShader::SetMaterial(const Engine::MaterialPtr& material)
{
    if (!material)
        return;
    // Progress and settings are written to the copy, so other users of the material don't change.
    // The copy is also the key by which KillAll finds this picture's tweens. Given no material,
    // the method keeps the one in use.
    currentMaterial = material->Copy();
    rawImage->SetMaterial(currentMaterial);
}

void QelRawImageTransitionShader::RestoreOriginalMaterial()
{
    // Stopping needs currentMaterial to find the tween, so it comes before the material is
    // dropped.
    StopAllTransitions();
    rawImage->SetMaterial(originalMaterial);
    currentMaterial = nullptr;
}

void QelRawImageTransitionShader::ApplyParameters(Kind kind, const TransitionParams& p)
{
    if (!currentMaterial)
        return;
    Engine::Material& material = *currentMaterial;
    const Engine::Vec2 center = p.Center.value_or(Engine::Vec2{0.5f, 0.5f});
    switch (kind) {
    case Kind::VideoTransitionType_Blinds:
        material.SetFloat("_Angle", p.Angle);
        material.SetFloat("_BlindsCount", float(p.BlindsCount));
        break;
    case Kind::VideoTransitionType_CircleWipe:
        material.SetFloat("_CenterX", center.x);
        material.SetFloat("_CenterY", center.y);
        break;
    case Kind::VideoTransitionType_DiamondWipe:
        material.SetFloat("_DiamondSize", p.DiamondSize);
        break;
    case Kind::VideoTransitionType_ZoomBlur:
        material.SetFloat("_ZoomStrength", p.ZoomStrength);
        break;
    case Kind::VideoTransitionType_Dissolve:
        material.SetFloat("_NoiseScale", p.NoiseScale);
        // Without a colour the material keeps its own edge.
        if (p.EdgeColor)
            material.SetColor("_EdgeColor", *p.EdgeColor);
        break;
    case Kind::VideoTransitionType_Clock:
        material.SetFloat("_Clockwise", p.Clockwise ? 1 : 0);
        break;
    default:
        break;
    }
}

}
