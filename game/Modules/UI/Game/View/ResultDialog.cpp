#include "game/Modules/UI/Game/View/ResultDialog.h"

#include "framework/Notification/QelNotification.h"
#include "game/Base/EventId.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Gift/Service/QelGoldGiftService.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"

using Qel::QelNotification;

namespace Lumara {

void ResultDialog::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    QelNotification::AddNotification(Common_EventId, {this, &ResultDialog::OnEvent});
    isShowGuide = isUpgrade = isShowGoldForm = mIsLeaving = false;
}

void ResultDialog::OnClose(bool isShutdown, const Engine::Value& userData)
{
    QelNotification::RemoveNotification(Common_EventId, {this, &ResultDialog::OnEvent});
    UGuiForm::OnClose(isShutdown, userData);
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

void ResultDialog::ShowOffer()
{
    isShowGoldForm = true;
    QelGoldGiftService::Instance().CheckPopUpForm(false, true);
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
    if (mIsLeaving || isUpgrade)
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

void ResultDialog::OnEvent(Engine::Object*, Qel::QelEventArgs& e)
{
    if (!isShowGuide || isUpgrade || isShowGoldForm || !e.Is(Common_EventId, "Common_FormClose"))
        return;
    UGuiForm* const* form = e.UserData.Find<UGuiForm*>();
    if (form && *form && (*form)->IsForm(UIFormId::NewGuideForm))
        ShowOffer();
}

}
