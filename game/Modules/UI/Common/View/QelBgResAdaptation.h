#pragma once

#include "framework/UI/WithChildren.h"

namespace Lumara {

// Makes a photograph cover the whole screen, the notch included: as wide as its shape asks for, or as the screen is.
// What shows it there crops it.
class QelBgResAdaptation : public Qel::WithChildren<Engine::Component>
{
public:
    float HeightRatio = 1108, WidthRatio = 828;
    bool UserDefaultAspect = true; // off: as wide as it is high

    void OnStarted() override { Adapt(GetNode()->Parent()); }

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("heightRatio", &QelBgResAdaptation::HeightRatio);
        d.Field("widthRatio", &QelBgResAdaptation::WidthRatio);
        d.Field("keepsShape", &QelBgResAdaptation::UserDefaultAspect);
    }

protected:
    void Adapt(Engine::Node* around); // whose height it has to cover, from now on

private:
    void OnResized();

    Engine::Ref<Engine::Node> mAround;
};

}
