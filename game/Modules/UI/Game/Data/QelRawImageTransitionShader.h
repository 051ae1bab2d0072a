#pragma once

#include "engine/base/Delegate.h"
#include "engine/draw/Material.h"
#include "engine/scene/Component.h"
#include "engine/time/Tween.h"
#include "game/Modules/UI/Game/Data/TransitionParams.h"
#include "game/Modules/UI/Game/Data/VideoTransitionType.h"

namespace Engine {
class RawImage;
}

namespace Lumara {

// Lets the picture on its node dissolve, blur or be wiped away, and tells when it has, whatever happens on the way.
//
//     mTransition->PlayTransitionOut(type, material, {this, &QelGameVideoManager::Swap}, 1);
//     …
//     mTransition->RestoreOriginalMaterial();
class QelRawImageTransitionShader : public Engine::Component
{
public:
    using Kind = VideoTransitionType;

    // A duration of 0 means the usual one. Afterwards the picture stays gone until its material is restored.
    void PlayTransitionOut(Kind kind, const Engine::MaterialPtr& material, Engine::Action done, float duration = 0,
                           bool hides = false, const TransitionParams& parameters = {});
    Engine::Tween PlayTransitionIn(Kind kind, const Engine::MaterialPtr& material, float duration = 0,
                                   const TransitionParams& parameters = {});
    void RestoreOriginalMaterial();
    // Wherever it stands, which completes it.
    void StopAllTransitions();

    void OnCreated() override;
    void OnDestroyed() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("duration", &QelRawImageTransitionShader::duration);
    }

private:
    void SetMaterial(const Engine::MaterialPtr& material); // a copy of it
    void ApplyParameters(Kind kind, const TransitionParams& p);
    void HandleFallbackTransition(float seconds);
    void Finish();

    Engine::RawImage* rawImage = nullptr;
    Engine::MaterialPtr currentMaterial, originalMaterial;
    Engine::Action mDone;
    bool mHides = false;
    float duration = 1;
};

}
