#pragma once

#include "engine/scene/Node.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Platform/PlatformComponentBase.h"
#include "tests/framework/FreshGame.h"

// A fresh game with its configuration and its platform component. Tests bring the phone: one that records what it is
// asked, or the one that the desktop game uses.
class PlatformGame : public FreshGame
{
protected:
    void SetUp() override;
    void TearDown() override;

    void Restart(); // everything in the scene begins anew

    Qel::PlatformComponentBase& Platform() { return *Qel::QelGameEntryBase::Platform; }
    Qel::QelConfigComponent& Config() { return *Qel::QelGameEntryBase::QelConfig; }
    // As the phone's side does it.
    void Tell(const std::string& entryPoint, const std::string& text) { Platform().GetNode()->Call(entryPoint, text); }

private:
    void SetUpScene();
    void TearDownScene();

    Engine::Ref<Engine::Node> mScene;
};
