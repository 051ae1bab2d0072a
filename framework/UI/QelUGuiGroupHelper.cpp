#include "framework/UI/QelUGuiGroupHelper.h"

#include "engine/draw/Canvas.h"
#include "engine/scene/Node.h"
#include "engine/scene/Screen.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Platform/PlatformComponentBase.h"

#include <algorithm>

namespace Qel {

static const Engine::RegisteredComponent<QelUGuiGroupHelper> sRegistered("QelUGuiGroupHelper");

// For phones that have a notch but don't say how high it is.
constexpr float UsualNotch = 110;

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
    canvas->SetSortingOrder(m_Depth * DepthFactor);
    GetNode()->Stretch();
    if (!QelGameEntryBase::UI || !QelGameEntryBase::UI->IsBangsHeight())
        return;
    float inset = std::max(Engine::Screen::Size().y - Engine::Screen::SafeArea().Top(), 0.0f);
    if (inset == 0 && QelGameEntryBase::Platform && QelGameEntryBase::Platform->IsIphoneX())
        inset = UsualNotch;
    GetNode()->SetOffsetMax({0, -inset});
}

}
