#include "game/Modules/UI/NewGuide/View/QelNewGuideClick.h"

#include "engine/base/Format.h"
#include "engine/draw/Graphic.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Screen.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"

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
    for (int hole = 1; hole <= material->GetInt("_HoleCount"); ++hole) {
        const std::string name = Engine::Format("_Hole{0}_", hole);
        const Engine::Vec4 middle = material->GetVector(name + "Position"), size = material->GetVector(name + "Size");
        if (size.x <= 0 || size.y <= 0)
            continue;
        const Vec2 way{std::abs(point.x - middle.x), std::abs(point.y - middle.y)};
        const bool isRound = material->GetFloat(name + "Shape") != 0;
        if (isRound ? std::hypot(way.x, way.y) <= size.x / 2 : way.x <= size.x / 2 && way.y <= size.y / 2)
            return true;
    }
    return false;
}

// To the one thing below the sheet, not to what that lies in. Goods are touched by their picture.
Engine::Node* QelNewGuideClick::PassClickEvent(const PointerEvent& event) const
{
    for (const Pointer::Hit& hit : Pointer::HitsAt(event.position)) {
        if (hit.node == GetNode())
            continue;
        const QelGoods* good = hit.node->GetInParents<QelGoods>();
        Engine::Node* node = good ? good->GetNode() : hit.node;
        Pointer::Run(event, node);
        return node;
    }
    return nullptr;
}

void QelNewGuideClick::PassToHeld(PointerEvent event, PointerKind kind)
{
    const QelGoods* held = QelGameService::Instance().current;
    event.kind = kind;
    if (held)
        Pointer::Run(event, held->GetNode());
}

void QelNewGuideClick::OnPointerClick(const PointerEvent& event)
{
    if (IsClickInHole(event.position))
        PassClickEvent(event);
}

void QelNewGuideClick::OnPointerDown(const PointerEvent& event)
{
    mPressed = IsClickInHole(event.position) ? PassClickEvent(event) : nullptr;
}

// A button springs back, too.
void QelNewGuideClick::OnPointerUp(const PointerEvent& event)
{
    const bool isHolding = QelGameService::Instance().current;
    PassToHeld(event, PointerKind::EndDrag);
    if (mPressed && !isHolding)
        Pointer::Run(event, mPressed);
    mPressed = nullptr;
}

void QelNewGuideClick::OnBeginDrag(const PointerEvent& event)
{
    PassToHeld(event, IsClickInHole(event.position) ? PointerKind::BeginDrag : PointerKind::EndDrag);
}

void QelNewGuideClick::OnDrag(const PointerEvent& event)
{
    PassToHeld(event, IsClickInHole(event.position) ? PointerKind::Drag : PointerKind::EndDrag);
}

void QelNewGuideClick::OnEndDrag(const PointerEvent& event)
{
    PassToHeld(event, PointerKind::EndDrag);
}

}
