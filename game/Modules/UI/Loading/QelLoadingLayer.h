#pragma once

#include "engine/time/Task.h"
#include "framework/UI/WithChildren.h"

#include <memory>

namespace Engine {
class Slider;
class Text;
}

namespace Lumara {

class QelClipAnimation;
class UpdateResourceEventArgs;

// What the player sees from the launch until the first real screen stands. It hears by UpdateResourceEventArgs how far
// the start has come, and tells statistics how long it took.
class QelLoadingLayer : public Qel::WithChildren<Engine::Component>
{
public:
    void OnStarted() override;
    void OnDisabled() override;

private:
    void OnEventHandle(Engine::Object* sender, UpdateResourceEventArgs& e);
    void ShowTip(const std::string& key);
    Engine::Task<> StartLoad();
    Engine::Task<> WatchTime();

    Engine::Slider* mLoadSlider = nullptr;
    Engine::Text* TipText = nullptr;
    QelClipAnimation* mClipAnimation = nullptr;
    bool mLoadingStatus = false; // it hasn't been told yet how the start went
    double mLoadTime = 0;
    std::shared_ptr<char[]> mFreshMemory;
};

}
