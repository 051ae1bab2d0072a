#include "game/Modules/UI/NewGuide/View/QelMainGuideForm.h"

#include "engine/time/Clock.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Base/Notch.h"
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
}

void QelMainGuideForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    QelNewGuideService::Instance().SetIsShowMainGuide(false);
    StartRoutine(RepeatMove());
}

Engine::Task<> QelMainGuideForm::RepeatMove()
{
    constexpr float Seconds = 1.5f;
    for (;;) {
        const Engine::Vec2 from = poss->Position(), to = pose->Position();
        for (float elapsed = 0; elapsed < Seconds; elapsed += Engine::Clock::DeltaTime()) {
            finger_Img->SetPosition(from + (to - from) * (elapsed / Seconds));
            co_await Engine::NextFrame();
        }
        finger_Img->SetPosition(to);
        co_await Engine::NextFrame();
    }
}

void QelMainGuideForm::OnClickMaskBtn()
{
    Close(true);
}

}
