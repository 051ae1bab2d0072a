#pragma once

#include "game/Base/UGuiForm.h"

namespace Engine {
class CanvasGroup;
struct PointerEvent;
}

namespace Lumara {

// Once shows new players on the home page how to go on: a finger slides from one mark of the layout to the other.
// Whoever does the same turns the page below.
class QelMainGuideForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void OnClickMaskBtn();
    void OnSwipe(const Engine::PointerEvent& event);
    void OnSwiped(const Engine::PointerEvent& event);
    Engine::Node* PagesBelow(const Engine::PointerEvent& event) const;
    Engine::Task<> RepeatMove();

    Engine::Node *finger_Img = nullptr, *poss = nullptr, *pose = nullptr;
    Engine::CanvasGroup* mLook = nullptr;
    Engine::Ref<Engine::Node> mPages; // what the finger is turning
};

}
