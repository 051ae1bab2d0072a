/*
 * Sizes its node to cover another node plus the notch above it. Adapt remembers that node, so that
 * OnResized can repeat the work when the screen changes.
 */
#include "game/Modules/UI/Common/View/QelBgResAdaptation.h"

#include "engine/scene/Screen.h"
#include "game/Base/Notch.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<QelBgResAdaptation> sRegistered("QelBgResAdaptation");

void QelBgResAdaptation::Adapt(Engine::Node* around)
{
    if (!around)
        return;
    // While mAround is set the listener is already there, and another call must not add it twice.
    if (!mAround)
        Engine::Screen::Resized().Add(this, &QelBgResAdaptation::OnResized);
    mAround = around;
    Engine::Node* node = GetNode();
    const float notch = Notch::Height();
    const float height = notch + around->Size().y;
    node->SetOffsetMax({node->OffsetMax().x, notch});
    // With the default ratio a height of 2216 gives a width of 1656; if the node around is wider,
    // its width wins.
    const float ownWidth = UserDefaultAspect ? height / HeightRatio * WidthRatio : height;
    node->SetSizeDelta({std::max(ownWidth, around->Size().x), node->SizeDelta().y});
}

void QelBgResAdaptation::OnResized()
{
    const bool isStretched = GetNode()->AnchorMin().y != GetNode()->AnchorMax().y; // else it is on its way somewhere
    if (isStretched)
        Adapt(mAround);
}

}
