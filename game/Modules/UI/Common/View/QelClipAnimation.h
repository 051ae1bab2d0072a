#pragma once

#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"

#include <map>
#include <string>

namespace Engine {
class ClipPlayer;
}

namespace Lumara {

// Lets a form come and go with a clip each, and tells when it has.
//
//     <QelRateForm with="QelClipAnimation" openClip="Common/DialogOpen" closeClip="Common/DialogClose">
class QelClipAnimation : public Engine::Component
{
public:
    // The action runs when the clip ends; at once where there is no clip. While a clip has just begun, playing it again
    // does nothing, and that action never runs.
    void PlayOpenAni(Engine::Action complete = {}) { Play("OpenForm", std::move(complete)); }
    void PlayCloseAni(Engine::Action complete = {}) { Play("CloseForm", std::move(complete)); }
    void SetEnableAni(bool isEnabled);

    void OnAnimationEnd(const std::string& clipName);

    void OnCreated() override;
    void OnDisabled() override { mDict.clear(); } // a form that comes back begins afresh

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Stored("openClip", &QelClipAnimation::openClip);
        d.Stored("closeClip", &QelClipAnimation::closeClip);
        d.Method("OnAnimationEnd", &QelClipAnimation::OnAnimationEnd);
    }

private:
    struct ClipStateAction
    {
        double PlayingUntil = 0;
        Engine::Action ClipCompleteAction;
    };

    void Play(const std::string& name, Engine::Action complete);

    std::string openClip, closeClip;
    Engine::ClipPlayer* anim = nullptr;
    std::map<std::string, ClipStateAction> mDict;
};

}
