/*
 * Answers questions about the notch from the platform and the UI group helper, and moves nodes up
 * or down to suit it.
 */
#include "game/Base/Notch.h"

#include "engine/scene/Node.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Platform/PlatformComponentBase.h"
#include "framework/UI/QelUGuiGroupHelper.h"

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
    return Qel::QelUGuiGroupHelper::NotchHeight();
}

void Notch::ReachUnder(Engine::Node* node)
{
    // Undoes what GameGroupHelper does under the same condition: with a height of 80, the group's
    // edge goes down by 80 and this one up by 80.
    if (QelGameEntryBase::UI && QelGameEntryBase::UI->IsBangsHeight())
        node->SetOffsetMax(node->OffsetMax() + Engine::Vec2{0, Height()});
}

void AdapterFullImage::OnStarted()
{
    Notch::ReachUnder(GetNode());
}

void SafeIphonex::OnStarted()
{
    // A fixed distance, as IsThere() tells nothing about the height.
    constexpr float Way = 70;
    if (Notch::IsThere())
        GetNode()->SetAnchoredPosition(GetNode()->AnchoredPosition() - Engine::Vec2{0, Way});
}

}
