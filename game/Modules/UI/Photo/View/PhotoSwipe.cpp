#include "game/Modules/UI/Photo/View/PhotoSwipe.h"

#include "engine/input/PointerTrigger.h"

#include <algorithm>

namespace Lumara {

using Engine::PointerKind;

namespace {

const Engine::RegisteredComponent<PhotoSwipe> sRegistered("PhotoSwipe");

constexpr float Pitch = 1080; // from one photograph to the next

}

void PhotoSwipe::OnCreated()
{
    mPlaces = {Child("Before"), Child("PhotoMask"), Child("After")};
    auto* trigger = GetNode()->GetOrAdd<Engine::PointerTrigger>();
    trigger->Add(PointerKind::Drag, {this, &PhotoSwipe::OnDrag});
    trigger->Add(PointerKind::EndDrag, {this, &PhotoSwipe::OnEndDrag});
    Rest();
}

void PhotoSwipe::SetIsAlone(bool alone)
{
    mIsAlone = alone;
    mPlaces.front()->SetActive(!alone);
    mPlaces.back()->SetActive(!alone);
}

void PhotoSwipe::Rest()
{
    mSlide.Kill();
    Place(0);
}

void PhotoSwipe::Place(float offset)
{
    mOffset = offset;
    for (std::size_t i = 0; i < mPlaces.size(); ++i)
        mPlaces[i]->SetAnchoredPosition({offset + (float(i) - 1) * Pitch, mPlaces[i]->AnchoredPosition().y});
}

// What is on its way to the middle takes its place there at once, so that the next tap finds everything settled; only
// the eye follows later.
void PhotoSwipe::Turn(int step)
{
    if (mIsAlone)
        return SlideBack();
    onTurn(step);
    Place(std::clamp(mOffset + float(step) * Pitch, -Pitch, Pitch));
    SlideBack();
}

void PhotoSwipe::SlideBack()
{
    constexpr float Seconds = 0.28f;
    mSlide.Kill();
    mSlide = Engine::Tween::FloatTo(
        GetNode(), [this] { return mOffset; }, [this](float offset) { Place(offset); }, 0, Seconds);
    mSlide.SetEase(Engine::Ease::OutCubic);
}

void PhotoSwipe::OnDrag(const Engine::PointerEvent& event)
{
    constexpr float Stiff = 0.25f;
    mSlide.Kill();
    Place(mOffset + event.delta.x * (mIsAlone ? Stiff : 1));
}

// The finger's own way counts: it may have caught a photograph that was still sliding.
void PhotoSwipe::OnEndDrag(const Engine::PointerEvent& event)
{
    constexpr float Enough = 0.12f * Pitch;
    const float way = event.position.x - event.pressPosition.x;
    if (std::abs(way) < Enough)
        return SlideBack();
    Turn(way < 0 ? 1 : -1);
}

}
