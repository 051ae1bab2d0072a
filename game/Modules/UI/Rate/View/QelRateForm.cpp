/*
 * Asks for a rating with two buttons that both end in Thank, which shows a tip, sets the stored
 * flag and closes the form. Only OnClick_Rate goes on to the platform's review.
 */
#include "game/Modules/UI/Rate/View/QelRateForm.h"

#include "framework/Platform/PlatformComponentBase.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Rate/Service/QelRateService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelRateForm> sRegistered("QelRateForm");

void QelRateForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    OnClick("CommonDialog/Content/Button_OK", &QelRateForm::OnClick_Rate);
    OnClick("CommonDialog/Content/Button_Later", &QelRateForm::OnClick_Later);
    ClosesWith("CommonDialog/mBtn_Close");
}

void QelRateForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    QelAnalyticsService::Instance().SendPopStageEvent("popup_rate");
}

void QelRateForm::OnClick_Rate()
{
    constexpr int Stars = 5;
    // A click that isn't taken ends here, before the review can be opened.
    if (!TakeClick())
        return;
    Thank();
    Qel::QelGameEntryBase::Platform->GotoReview(Stars);
}

void QelRateForm::OnClick_Later()
{
    if (TakeClick())
        Thank();
}

// Putting it off counts as an answer too, as the flag is set for both buttons.
void QelRateForm::Thank()
{
    UIExtension::ShowTip("PopView.RateUs.Tips");
    QelRateService::Instance().SetAlreadyShowRate();
    CloseWithClip();
}

}
