#include "game/Modules/UI/CheckIn/View/QelCheckInForm.h"

#include "engine/motion/Skeleton.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Modules/UI/CheckIn/View/QelCheckInCell.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelCheckInForm> sRegistered("QelCheckInForm");

void QelCheckInForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    for (std::size_t i = 0; i < mSign7DayItemScriptArray.size(); ++i)
        mSign7DayItemScriptArray[i] = Child<QelCheckInCell>("Contain/DailyRewards/DayItem" + std::to_string(i));
    mBtn_Claim = OnClick("Contain/Btn/Btn_Claim", &QelCheckInForm::OnClaimClick)->GetNode();
    mBtn_Double = OnClick("Contain/Btn/Btn_Double", &QelCheckInForm::OnDoubleClick)->GetNode();
    mSpine = Child<Engine::Skeleton>("Contain/mSpine");
    ClosesWith("Contain/DailyRewards/Btn_Close");
    Listen(CheckInChanged, &QelCheckInForm::OnChanged);
    Listen(CheckInSeen, &QelCheckInForm::OnSeen);
}

void QelCheckInForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    ShowView();
}

void QelCheckInForm::ShowView()
{
    int day = 0;
    for (QelCheckInCell* card : mSign7DayItemScriptArray)
        card->SetData(++day);
    const bool hasReward = QelCheckInService::Instance().HasReward();
    Qel::UIUtils::SetGray(mBtn_Claim, !hasReward);
    Qel::UIUtils::SetGray(mBtn_Double, !hasReward);
}

// Past the seventh midnight the weekly tasks take over. Another first reward would take them away for a week.
void QelCheckInForm::OnChanged()
{
    if (QelCheckInService::Instance().IsNewWeek())
        CloseWithClip();
    else
        ShowView();
}

void QelCheckInForm::OnClaimClick()
{
    if (QelCheckInService::Instance().HasReward() && TakeClick())
        QelCheckInService::Instance().Receive();
}

// Without a video it can only be tried again.
void QelCheckInForm::OnDoubleClick()
{
    QelCheckInService& checkIn = QelCheckInService::Instance();
    if (!checkIn.HasReward() || !TakeClick())
        return;
    Qel::UIUtils::SetGray(mBtn_Double, !checkIn.HasVideo());
    checkIn.ReceiveForVideo();
}

// The player is back from his reward: it is ticked off, and the day can begin.
void QelCheckInForm::OnSeen()
{
    constexpr float LastLook = 1.6f;
    const int day = QelCheckInService::Instance().CheckInData().ReceiveDay;
    if (day < 1 || day > QelCheckInService::Days)
        return;
    mSign7DayItemScriptArray[std::size_t(day - 1)]->Stamp();
    mSpine->SetAnimation(0, "Joy", false);
    mSpine->AddAnimation(0, "Idle", true);
    Delay(LastLook, [this] { CloseWithClip(); });
}

}
