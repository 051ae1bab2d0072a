/*
 * Lays a swipe hint over the home page and passes the player's own swipe on to the pages beneath.
 * RepeatMove slides the finger picture between two marks without end. A tap on BG closes the form
 * with its clip, while a drag makes it invisible, goes on to mPages event by event, and closes it
 * at the end.
 */
#include "game/Modules/UI/NewGuide/View/QelMainGuideForm.h"

#include "engine/draw/Canvas.h"
#include "engine/input/Pointer.h"
#include "engine/input/PointerTrigger.h"
#include "engine/time/Clock.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Base/Notch.h"
#include "game/Modules/UI/Common/View/QelSlideVideo.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelMainGuideForm> sRegistered("QelMainGuideForm");

void QelMainGuideForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    Notch::ReachUnder(GetNode());
    finger_Img = Child("ImageFingger");
    poss = Child("ImageArrow/Imageposs");
    pose = Child("ImageArrow/Imagepose");
    Child<Qel::QelUILocalization>("Image/DesText")->SetKey("NewGuide_Main");
    OnClick("BG", &QelMainGuideForm::OnClickMaskBtn);
    mLook = GetNode()->GetOrAdd<Engine::CanvasGroup>();
    auto* trigger = Child("BG")->GetOrAdd<Engine::PointerTrigger>();
    trigger->Add(Engine::PointerKind::Drag, {this, &QelMainGuideForm::OnSwipe});
    trigger->Add(Engine::PointerKind::EndDrag, {this, &QelMainGuideForm::OnSwiped});
}

void QelMainGuideForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    // Noted on opening rather than on closing, so the hint counts as shown however the player
    // leaves it.
    QelNewGuideService::Instance().SetIsShowMainGuide(false);
    // OnSwipe looks for pages only while this is empty, so those of an earlier opening must go.
    mPages = nullptr;
    StartRoutine(RepeatMove());
}

Engine::Task<> QelMainGuideForm::RepeatMove()
{
    constexpr float Seconds = 1.5f;
    for (;;) {
        // The marks are read anew each round, so the finger follows if the layout has moved them.
        const Engine::Vec2 from = poss->Position(), to = pose->Position();
        for (float elapsed = 0; elapsed < Seconds; elapsed += Engine::Clock::DeltaTime()) {
            finger_Img->SetPosition(from + (to - from) * (elapsed / Seconds));
            co_await Engine::NextFrame();
        }
        // The loop ends before the full way is set, so the last frame puts the finger exactly on
        // the mark.
        finger_Img->SetPosition(to);
        co_await Engine::NextFrame();
    }
}

void QelMainGuideForm::OnClickMaskBtn()
{
    CloseWithClip();
}

// --- The swipe

Engine::Node* QelMainGuideForm::PagesBelow(const Engine::PointerEvent& event) const
{
    for (const Engine::Pointer::Hit& hit : Engine::Pointer::HitsAt(event.position)) {
        if (const auto* pages = hit.node->GetInParents<QelSlideVideo>())
            return pages->GetNode();
    }
    return nullptr;
}

// The form must stay until the finger leaves, as it is the one that hears of it.
void QelMainGuideForm::OnSwipe(const Engine::PointerEvent& event)
{
    mLook->SetAlpha(0);
    // The press began on BG, whose click would close the form with its clip. Dropping it leaves
    // the closing to OnSwiped.
    Engine::Pointer::DropClick();
    // Sought until found and then kept, so the same pages go on turning when the finger slides off
    // them.
    if (!mPages)
        mPages = PagesBelow(event);
    if (mPages)
        Engine::Pointer::Run(event, mPages);
}

void QelMainGuideForm::OnSwiped(const Engine::PointerEvent& event)
{
    // The pages have to hear of the end of the drag too, before the form that passes it on is
    // gone.
    if (mPages)
        Engine::Pointer::Run(event, mPages);
    Close(true);
}

}
