#pragma once

#include "engine/input/PointerEvent.h"
#include "engine/scene/Component.h"

namespace Engine {
class Material;
}

namespace Lumara {

// Lets fingers reach through the holes of the guide's dark sheet. Goods that are held can be moved inside a hole; they
// drop where it ends.
class QelNewGuideClick : public Engine::Component, public Engine::PressHandler, public Engine::DragHandler
{
public:
    bool IsClickInHole(Engine::Vec2 screenPosition) const;
    bool Reaches(const Engine::Node* node) const; // a tap on its middle, as nothing but the sheet lies over it

    void OnPointerClick(const Engine::PointerEvent& event) override;
    void OnPointerDown(const Engine::PointerEvent& event) override;
    void OnPointerUp(const Engine::PointerEvent& event) override;
    void OnBeginDrag(const Engine::PointerEvent& event) override;
    void OnDrag(const Engine::PointerEvent& event) override;
    void OnEndDrag(const Engine::PointerEvent& event) override;

private:
    Engine::Node* Below(Engine::Vec2 screenPosition) const;
    static void PassToHeld(Engine::PointerEvent event, Engine::PointerKind kind);

    Engine::Ref<Engine::Node> mPressed; // what lies below and was pressed
};

}
