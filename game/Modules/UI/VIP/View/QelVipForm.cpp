/*
 * Hosts the club page as a main page. Every accepted opening goes through ShowForm, which passes
 * the page no wish, so the last choice shows again.
 */
#include "game/Modules/UI/VIP/View/QelVipForm.h"

#include "game/Component/QelAnalyticsService.h"
#include "game/Modules/UI/Common/View/QelCommonTopCurrency.h"
#include "game/Modules/UI/VIP/View/ClubPage.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelVipForm> sRegistered("QelVipForm");

void QelVipForm::OnInit(const Engine::Value& userData)
{
    MainPage::OnInit(userData);
    Child<QelCommonTopCurrency>("CommonTopCurrency")->SetTypeList({PropEnumType::Gold, PropEnumType::Diamond}, this);
    mClub = Child<ClubPage>("Contain");
}

void QelVipForm::OnOpen(const Engine::Value& userData)
{
    MainPage::OnOpen(userData);
    // Leaves before the page is opened and before the visit is reported.
    if (!IsAsked(userData))
        return HideForm();
    ShowForm(nullptr);
    QelAnalyticsService::Instance().SendEnterStageEvent("vip");
}

void QelVipForm::ShowForm(MainFormData*)
{
    mClub->Open(this);
}

}
