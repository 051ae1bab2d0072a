#pragma once

#include "engine/time/Tween.h"
#include "framework/UI/WithChildren.h"

#include <array>

namespace Engine {
struct PointerEvent;
}

namespace Lumara {

// Three places side by side that follow the finger: the photograph in the middle, and its neighbours beyond the edges
// of the screen. Whoever uses it fills them.
//
//     mSwipe->onTurn = {this, &QelPhotoDetailsForm::OnTurn}; // the middle is to show the next one (1) or the last (-1)
class PhotoSwipe : public Qel::WithChildren<Engine::Component>
{
public:
    Engine::Delegate<void(int step)> onTurn;

    // As a finger would do it.
    void Turn(int step);
    void Rest();                 // all in their places, at once
    void SetIsAlone(bool alone); // there are no neighbours, and nothing to turn to

    void OnCreated() override;

private:
    void OnDrag(const Engine::PointerEvent& event);
    void OnEndDrag(const Engine::PointerEvent& event);
    void Place(float offset);
    void SlideBack();

    std::array<Engine::Node*, 3> mPlaces{};
    float mOffset = 0;
    bool mIsAlone = false;
    Engine::Tween mSlide;
};

}
