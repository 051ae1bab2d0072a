/*
 * Puts a group's canvas at its place in the drawing order and its top edge below the notch, on
 * starting and again whenever the depth is set.
 */
#include "framework/UI/QelUGuiGroupHelper.h"

#include "engine/draw/Canvas.h"
#include "engine/scene/Node.h"
#include "engine/scene/Screen.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Platform/PlatformComponentBase.h"

#include <algorithm>

namespace Qel {

static const Engine::RegisteredComponent<QelUGuiGroupHelper> sRegistered("QelUGuiGroupHelper");

void QelUGuiGroupHelper::OnCreated()
{
    GetNode()->GetOrAdd<Engine::Canvas>();
    GetNode()->GetOrAdd<Engine::Raycaster>();
}

void QelUGuiGroupHelper::SetDepth(int depth)
{
    m_Depth = depth;
    Place();
}

void QelUGuiGroupHelper::Place()
{
    auto* canvas = GetNode()->GetOrAdd<Engine::Canvas>();
    canvas->SetOverridesSorting(true);
    // Depth 3 gives 30000 and the next group begins at 40000, which leaves room for 100 forms at
    // steps of 100.
    canvas->SetSortingOrder(m_Depth * DepthFactor);
    GetNode()->Stretch();
    if (QelGameEntryBase::UI && QelGameEntryBase::UI->IsBangsHeight())
        GetNode()->SetOffsetMax({0, -NotchHeight()});
}

float QelUGuiGroupHelper::NotchHeight()
{
    constexpr float Usual = 110;
    const float height = std::max(Engine::Screen::Size().y - Engine::Screen::SafeArea().Top(), 0.0f);
    const bool isThere = QelGameEntryBase::Platform && QelGameEntryBase::Platform->IsIphoneX();
    // A measured height wins; the usual one stands in only where the safe area shows none but the
    // platform reports a notch.
    return height == 0 && isThere ? Usual : height;
}

}
