#pragma once

#include "engine/scene/Component.h"
#include "framework/Definition/Enums.h"

namespace Qel {

// Lets phones with little memory draw fewer pixels. The layout says for which size the game was designed, for each
// class of memory; once asked for, it is done again whenever the game comes back from a pause.
class QelDynamicSetResolution : public Engine::Component
{
public:
    std::vector<Engine::Vec2> DesignList; // by RAMRunLevel
    int DesignWidth = 0, DesignHeight = 0;
    int ScaleWidth = 0, ScaleHeight = 0; // what the screen is set to; worked out where the layout has nothing

    RAMRunLevel RAMLevel() const { return mLevel; }
    void CheckRAMRunLevel();
    void SetDesignContentScale();

    // The class of a phone; the one it had before for those with more memory than any.
    static RAMRunLevel LevelFor(int megabytes, RAMRunLevel before);
    // The design in the shape of the screen; nothing where it isn't narrower than that.
    static Engine::Vec2 TargetFor(Engine::Vec2 design, Engine::Vec2 screen);

    void OnPause(bool isPaused) override;

    static void Describe(auto& d)
    {
        using Self = QelDynamicSetResolution;
        d.template Base<Component>();
        d.Field("DesignList", &Self::DesignList);
        d.Field("DesignWidth", &Self::DesignWidth);
        d.Field("DesignHeight", &Self::DesignHeight);
        d.Field("ScaleWidth", &Self::ScaleWidth);
        d.Field("ScaleHeight", &Self::ScaleHeight);
        d.Field("mDoDesignContentScale", &Self::mDoDesignContentScale);
    }

private:
    RAMRunLevel mLevel = RAMRunLevel::Default;
    bool mDoDesignContentScale = false;
};

}
