/*
 * Plays a form's opening and closing clips and runs an action when each ends. Play files the
 * action under the clip's name, and the call placed at the clip's end leads to OnAnimationEnd,
 * which looks it up by that name.
 */
#include "game/Modules/UI/Common/View/QelClipAnimation.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelClipAnimation> sRegistered("QelClipAnimation");

void QelClipAnimation::OnCreated()
{
    anim = GetNode()->GetOrAdd<Engine::ClipPlayer>();
    for (const auto& [name, file] : {std::pair("OpenForm", openClip), std::pair("CloseForm", closeClip)}) {
        if (const Engine::ClipPtr clip = file.empty() ? nullptr : Engine::Clip::Find(file))
            anim->Add(name, clip);
    }
}

void QelClipAnimation::Play(const std::string& name, Engine::Action complete)
{
    constexpr float Speed = 1.3f, Pause = 0.5f;
    ClipStateAction& state = mDict[name];
    // Each name has its own half second, so a closing clip can start right after an opening one.
    if (Engine::Clock::Time() < state.PlayingUntil)
        return;
    const Engine::ClipPtr clip = anim->Find(name);
    if (clip)
        clip->CallAtEnd("OnAnimationEnd");
    if (!clip || !anim->Play(name, Speed)) // hidden: nobody would see the clip, nor would it end
        return complete();
    state = {Engine::Clock::Time() + Pause, std::move(complete)};
}

void QelClipAnimation::OnAnimationEnd(const std::string& clipName)
{
    // A copy, because the action may disable this node, and OnDisabled clears mDict: the stored
    // action would be destroyed while it runs.
    const Engine::Action complete = mDict[clipName].ClipCompleteAction;
    complete();
}

void QelClipAnimation::SetEnableAni(bool isEnabled)
{
    anim->SetIsEnabled(isEnabled);
}

}
