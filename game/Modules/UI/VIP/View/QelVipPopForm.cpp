/*
 * Pops up the club page and passes on a wished tier, if the user data holds an int.
 */
#include "game/Modules/UI/VIP/View/QelVipPopForm.h"

#include "game/Component/QelAnalyticsService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "game/Modules/UI/VIP/View/ClubPage.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelVipPopForm> sRegistered("QelVipPopForm");

void QelVipPopForm::OnInit(const Engine::Value& userData)
{
    LastingForm::OnInit(userData);
    mClub = Child<ClubPage>("Contain");
    ClosesWith("Contain/Btn_Close");
}

void QelVipPopForm::OnOpen(const Engine::Value& userData)
{
    LastingForm::OnOpen(userData);
    const int wish = userData.Is<int>() ? userData.ToInt() : 0;
    const bool isNew = !QelVipService::Instance().ChosenTiers.contains(GetUiformid());
    // A wish for life is passed on every time, another one only while ChosenTiers has no entry for
    // this form. Otherwise 0 asks for the last choice.
    mClub->Open(this, wish == VipType_Lefttime || isNew ? wish : 0);
    QelAnalyticsService::Instance().SendPopStageEvent("vip");
}

}
