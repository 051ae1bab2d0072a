#pragma once

#include "engine/base/Delegate.h"
#include "engine/input/PointerEvent.h"
#include "engine/time/Tween.h"

namespace Engine {
class ScrollView;
}

namespace Lumara {

// Lets a list be swiped aside: it lies beside another one in a box that is two pages wide. Sideways moves the box, up
// and down the list.
class QelRankingIBegin : public Engine::Component, public Engine::DragHandler
{
public:
    Engine::Delegate<void(int page)> onPage; // the finger has let go: 0 is the left page, 1 the right one

    // The box lies at 0, or one page to the left.
    void SetBox(Engine::Node* box) { mBox = box; }

    void OnBeginDrag(const Engine::PointerEvent& event) override;
    void OnDrag(const Engine::PointerEvent& event) override;
    void OnEndDrag(const Engine::PointerEvent& event) override;

private:
    Engine::Ref<Engine::Node> mBox;
    bool mIsSwiping = false;
    float mLastStep = 0;
};

}
