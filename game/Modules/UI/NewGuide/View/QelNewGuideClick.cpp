/*
 * Lets touches through the dark sheet where it has a hole. The holes are read from the material of
 * the sheet itself, so what is drawn open is also what can be touched. A press is remembered in
 * mPressed, and OnPointerUp and OnPointerClick go to that same node. Drags go to the good that
 * QelGameService holds as current, and outside a hole they are turned into the end of the drag.
 */
#include "game/Modules/UI/NewGuide/View/QelNewGuideClick.h"

#include "engine/base/Format.h"
#include "engine/draw/Graphic.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Screen.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"

#include <algorithm>

using Engine::Pointer;
using Engine::PointerEvent;
using Engine::PointerKind;
using Engine::Vec2;

namespace Lumara {

static const Engine::RegisteredComponent<QelNewGuideClick> sRegistered("QelNewGuideClick");

bool QelNewGuideClick::IsClickInHole(Vec2 screenPosition) const
{
    const auto* sheet = GetNode()->Get<Engine::Graphic>();
    const Engine::Material* material = sheet ? sheet->GetMaterial().get() : nullptr;
    if (!material)
        return false;
    const Vec2 point = Engine::Screen::ToLocal(*GetNode(), screenPosition);
    // The names count from 1, as in _Hole1_Position. With a count of 0 nothing is let through.
    for (int hole = 1; hole <= material->GetInt("_HoleCount"); ++hole) {
        const std::string name = Engine::Format("_Hole{0}_", hole);
        const Engine::Vec4 middle = material->GetVector(name + "Position"), size = material->GetVector(name + "Size");
        // Without this a round hole of size 0 would still be hit at its exact centre.
        if (size.x <= 0 || size.y <= 0)
            continue;
        const Vec2 way{std::abs(point.x - middle.x), std::abs(point.y - middle.y)};
        const bool isRound = material->GetFloat(name + "Shape") != 0;
        // A round hole takes its diameter from the width alone. With a size of 100 by 60, a point
        // 45 across and 25 up lies in the rectangle, but not in the circle, as it is 51.5 from the
        // middle.
        if (isRound ? std::hypot(way.x, way.y) <= size.x / 2 : way.x <= size.x / 2 && way.y <= size.y / 2)
            return true;
    }
    return false;
}

// The one thing below the sheet, not what that lies in. Goods are touched by their picture.
Engine::Node* QelNewGuideClick::Below(Vec2 screenPosition) const
{
    const auto hits = Pointer::HitsAt(screenPosition);
    // The sheet is hit as well, since it lies over everything it darkens, and has to be passed
    // over.
    const auto below = std::ranges::find_if(hits, [this](const Pointer::Hit& hit) { return hit.node != GetNode(); });
    if (below == hits.end())
        return nullptr;
    const QelGoods* good = below->node->GetInParents<QelGoods>();
    return good ? good->GetNode() : below->node;
}

bool QelNewGuideClick::Reaches(const Engine::Node* node) const
{
    const Engine::Node* below = Below(Engine::Screen::FromWorld(node->WorldRect().Center()));
    return below && below->IsBelow(node);
}

void QelNewGuideClick::PassToHeld(PointerEvent event, PointerKind kind)
{
    // The event is a copy, so the new kind doesn't reach the caller's. With nothing held, nothing
    // is sent.
    const QelGoods* held = QelGameService::Instance().current;
    event.kind = kind;
    if (held)
        Pointer::Run(event, held->GetNode());
}

void QelNewGuideClick::OnPointerDown(const PointerEvent& event)
{
    // A press outside the holes leaves this null, and then the release and the click have no
    // target either.
    mPressed = IsClickInHole(event.position) ? Below(event.position) : nullptr;
    if (mPressed)
        Pointer::Run(event, mPressed);
}

// A button springs back, too.
void QelNewGuideClick::OnPointerUp(const PointerEvent& event)
{
    // Asked before the drag is ended, since that may let go of the good. Otherwise the node
    // pressed could get a release on top of the drop.
    const bool isHolding = QelGameService::Instance().current;
    PassToHeld(event, PointerKind::EndDrag);
    if (mPressed && !isHolding)
        Pointer::Run(event, mPressed);
}

// What gives under a finger on its edge is tapped as well, and so does the light around it.
void QelNewGuideClick::OnPointerClick(const PointerEvent& event)
{
    // A finger that hardly moved counts as a tap even if the hole is no longer under it. One that
    // went further must end in a hole and over the node it pressed.
    const bool isTap = Engine::Distance(event.position, event.pressPosition) < Pointer::DragStart;
    if (mPressed && (isTap || (IsClickInHole(event.position) && Below(event.position) == mPressed)))
        Pointer::Run(event, mPressed);
}

void QelNewGuideClick::OnBeginDrag(const PointerEvent& event)
{
    PassToHeld(event, IsClickInHole(event.position) ? PointerKind::BeginDrag : PointerKind::EndDrag);
}

void QelNewGuideClick::OnDrag(const PointerEvent& event)
{
    // The first move outside the holes ends the drag, so a good can't be carried to a place the
    // guide keeps dark.
    PassToHeld(event, IsClickInHole(event.position) ? PointerKind::Drag : PointerKind::EndDrag);
}

void QelNewGuideClick::OnEndDrag(const PointerEvent& event)
{
    PassToHeld(event, PointerKind::EndDrag);
}

}
