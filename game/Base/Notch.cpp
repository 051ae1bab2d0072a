#include "game/Base/Notch.h"

#include "engine/scene/Node.h"
#include "engine/scene/Screen.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Platform/PlatformComponentBase.h"
#include "kit/Forms.h"

#include <algorithm>

using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<AdapterFullImage> sFullImage("AdapterFullImage");
const Engine::RegisteredComponent<SafeIphonex> sSafe("SafeIphonex");

}

bool Notch::IsThere()
{
    return QelGameEntryBase::Platform && QelGameEntryBase::Platform->IsIphoneX();
}

float Notch::Height()
{
    constexpr float Usual = 110;
    const float height = std::max(Engine::Screen::Size().y - Engine::Screen::SafeArea().Top(), 0.0f);
    return height == 0 && IsThere() ? Usual : height;
}

void AdapterFullImage::OnStarted()
{
    if (QelGameEntryBase::UI && QelGameEntryBase::UI->IsBangsHeight())
        GetNode()->SetOffsetMax(GetNode()->OffsetMax() + Engine::Vec2{0, Notch::Height()});
}

void SafeIphonex::OnStarted()
{
    constexpr float Way = 70;
    if (Notch::IsThere())
        GetNode()->SetAnchoredPosition(GetNode()->AnchoredPosition() - Engine::Vec2{0, Way});
}

}
