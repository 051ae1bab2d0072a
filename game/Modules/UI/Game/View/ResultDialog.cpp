/*
 * Leads the player from the result of a level to the goods, the guide or an offer.
 * ShowGuideOrOffer starts one of the two delayed paths; when the guide closes, OnFormClosed goes
 * on to the offer. The flags tell these steps what has already happened, and OnOpen resets them
 * for each opening.
 */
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
}

void ResultDialog::Leave(const std::function<void()>& goOn)
{
    // Set before goOn runs, so a second call, even one from inside goOn, does nothing.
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
        // Asked when the time is up and not when the delay begins, since the choice may fall in
        // between.
        if (mIsLeaving || IsLock()) // the player has chosen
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
    constexpr float Glance = 0.7f; // at the result, before it goes dark
    Delay(Glance, [this, button] { ShowNewGuide(button); });
}

void ResultDialog::ShowNewGuide(const Engine::Node* button)
{
    if (mIsLeaving || IsLock()) // the player has chosen
        return;
    // The button is captured as a bare pointer, so it has to outlive the guide's steps.
    const auto steps = [button] {
        return NGStepsData{{QelNewGuideService::PointAt(button, "NewGuide_GameFail", GuideIntensity::And)}};
    };
    QelNewGuideService::Instance().ShowNewGuide({Opening(), steps});
    // Cleared only here, past the check above: a player who leaves within the first 0.7 seconds
    // hasn't used up the guide.
    QelNewGuideService::Instance().SetIsShowGameFailGuided(false);
}

void ResultDialog::OnFormClosed(UGuiForm* form)
{
    // Other forms closing don't count, and neither does the guide's once the player went to the
    // goods or the offer had its chance.
    if (isShowGuide && !isUpgrade && !isShowGoldForm && form && form->IsForm(UIFormId::NewGuideForm))
        ShowOffer();
}

}
