#pragma once

#include "engine/scene/Component.h"

namespace Lumara {

// Keeps its node above the banner at the bottom of the screen, as long as there is one. On a short phone all that is in
// it becomes a little smaller then, as it was made for the whole height.
class BannerRoom : public Engine::Component
{
public:
    static constexpr float Height = 150, ShortScreen = 1920;
    static constexpr float Smallest = (ShortScreen - Height) / ShortScreen;

    void OnFrame() override;

private:
    static bool IsBannerSeen();
    void Place();

    float mTaken = 0; // of the screen, so far
    Engine::Vec2 mScreen;
};

}
