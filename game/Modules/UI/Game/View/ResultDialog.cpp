#include "game/Modules/UI/Game/View/ResultDialog.h"

#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/SoundExtension.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Gift/Service/QelGoldGiftService.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"

namespace Lumara {

void ResultDialog::OnInit(const Engine::Value& userData)
{
    LevelDialog::OnInit(userData);
    Listen(FormClosed, &ResultDialog::OnFormClosed);
}

void ResultDialog::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    isShowGuide = isUpgrade = isShowGoldForm = mIsLeaving = false;
    TakeNoTapsYet();
}

void ResultDialog::Leave(const std::function<void()>& goOn)
{
    if (std::exchange(mIsLeaving, true))
        return;
    CloseWithClip();
    goOn();
}

void ResultDialog::Upgrade(bool isOfferDue, bool isGuide)
{
    isUpgrade = true;
    QelGameService::Instance().CloseGameForm(UIFormId::ElementDevelopForm);
    if (isOfferDue)
        QelGoldGiftService::Instance().CheckPopUpForm(isGuide, true);
    QelAnalyticsService::Instance().SendGiftEnter("failed");
}

void ResultDialog::PlayLost()
{
    if (QelGameService::Instance().GameOldStatus() != GameEnumStatus::GameLose)
        SoundExtension::PlaySound(SoundId::LevelLost);
}

void ResultDialog::ShowOffer()
{
    constexpr float TimeToLook = 1.5f; // at the result
    Delay(TimeToLook, [this] {
        if (mIsLeaving)
            return;
        isShowGoldForm = true;
        QelGoldGiftService::Instance().CheckPopUpForm(false, true);
    });
}

void ResultDialog::ShowGuideOrOffer(const Engine::Node* button)
{
    if (!QelNewGuideService::Instance().GetIsShowGameFailGuided())
        return ShowOffer();
    isShowGuide = true;
    constexpr float Arrival = 0.7f; // the clip moves the button until then
    Delay(Arrival, [this, button] { ShowNewGuide(button); });
}

void ResultDialog::ShowNewGuide(const Engine::Node* button)
{
    if (mIsLeaving || IsLock()) // the player has chosen
        return;
    const Engine::Vec2 place = button->WorldRect().Center();
    NewGuideData step;
    step.holeDatas = {{place, button->Size()}};
    step.txtKey = "NewGuide_GameFail";
    step.tipData = GdTipImgData{TipShape::Finger, TipDir::Top, place.x, place.y};
    step.guideIntensity = GuideIntensity::And;
    QelNewGuideService::Instance().ShowNewGuide({{step}, {}});
    QelNewGuideService::Instance().SetIsShowGameFailGuided(false);
}

void ResultDialog::OnFormClosed(UGuiForm* form)
{
    if (isShowGuide && !isUpgrade && !isShowGoldForm && form && form->IsForm(UIFormId::NewGuideForm))
        ShowOffer();
}

}
