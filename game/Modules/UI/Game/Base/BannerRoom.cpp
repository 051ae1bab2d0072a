/*
 * Compares the height wanted for a banner with the height taken so far on every frame, and moves
 * the second towards the first. Place runs only while that height or the parent's size changes.
 */
#include "game/Modules/UI/Game/Base/BannerRoom.h"

#include "engine/scene/Node.h"
#include "engine/time/Clock.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Platform/PlatformComponentBase.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<BannerRoom> sRegistered("BannerRoom");

bool BannerRoom::IsBannerSeen()
{
    const auto& phone = Qel::QelGameEntryBase::Platform;
    return phone && (phone->BannerIsShowed() || phone->NativeBannerIsShowed());
}

void BannerRoom::OnFrame()
{
    // 150 / 0.3 gives 500 units a second, so a banner's room opens or closes in 0.3 seconds.
    constexpr float Speed = Height / 0.3f;
    const float wanted = IsBannerSeen() ? Height : 0;
    const Engine::Vec2 screen = GetNode()->Parent()->Size();
    if (mScreen == screen && mTaken == wanted)
        return;
    const float way = Speed * Engine::Clock::RealDeltaTime();
    mTaken += std::clamp(wanted - mTaken, -way, way);
    mScreen = screen;
    Place();
}

void BannerRoom::Place()
{
    const Engine::Vec2 room = mScreen - Engine::Vec2{0, mTaken};
    // On a screen 1920 high with a full banner, 1770 remain and the scale is about 0.92. The size
    // is divided by it, so the content still has 1920 to lay itself out in; moving up by 75
    // centres it above the banner.
    const float scale = std::min(1.f, room.y / ShortScreen);
    GetNode()->SetScale(scale);
    GetNode()->SetSize(room / scale);
    GetNode()->SetAnchoredPosition({0, mTaken / 2});
}

}
