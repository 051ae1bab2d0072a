#pragma once

#include "framework/UI/WithChildren.h"

#include <string>

namespace Engine {
class ClipPlayer;
class Skeleton;
}

namespace Lumara {

// The entrance of the rocket and the clock that the player took along. Its clip calls the last two methods.
class QelGameAniLayer : public Qel::WithChildren<Engine::Component>
{
public:
    void SetActiveOutPropStatus(bool isActiveRocket, bool isActiveClock);
    void PlayAni();
    bool IsPlaying() const;

    void OnOSPropChangeAni(const std::string& name); // both figures play this
    void OnOSPropAniComplete();                      // off they go into the board

    void OnCreated() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Method("OnOSPropChangeAni", &QelGameAniLayer::OnOSPropChangeAni);
        d.Method("OnOSPropAniComplete", &QelGameAniLayer::OnOSPropAniComplete);
    }

private:
    Engine::Node *mTF_Rocket = nullptr, *mTF_Clock = nullptr;
    Engine::Skeleton *mSpineRocket = nullptr, *mSpineClock = nullptr;
    Engine::ClipPlayer* mAnimation = nullptr;
    bool misActiveRocket = false, misActiveClock = false;
};

}
