#include "game/Modules/UI/CheckIn/View/QelCheckInCell.h"

#include "engine/motion/ClipPlayer.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Modules/UI/CheckIn/Service/QelCheckInService.h"
#include "game/Modules/UI/Common/View/QelCommonPropAndAmount.h"

#include <algorithm>

namespace Lumara {

static const Engine::RegisteredComponent<QelCheckInCell> sRegistered("QelCheckInCell");

void QelCheckInCell::OnCreated()
{
    mTrans_CurDay = Child("Image_CurDay");
    mTrans_AlreadySign = Child("AlreadySign");
    mText_Day = Child<Qel::QelUILocalization>("Text_Day");
    mRewards = RewardRow(Child("ItemNode"));
}

void QelCheckInCell::SetData(int day)
{
    const QelCheckInService& checkIn = QelCheckInService::Instance();
    mText_Day->SetKey("Sign7Day.Day.Title", day);
    mTrans_CurDay->SetActive(checkIn.CheckInData().SignDay == day);
    mTrans_AlreadySign->SetActive(checkIn.IsTaken(day));
    const QelRewardDataList rewards = checkIn.RewardOf(day);
    mRewards.Show(rewards, GetNode()->Name());
    FitRewards(int(rewards.size()));
}

// The fewer, the larger.
void QelCheckInCell::FitRewards(int count)
{
    constexpr float Largest = 1.15f;
    Engine::Node* row = Child("ItemNode");
    const float wanted = float(count) * mRewards.Places().front()->GetNode()->Size().x;
    row->SetScale(std::min(Largest, row->Size().x / std::max(wanted, 1.0f)));
}

void QelCheckInCell::Stamp()
{
    mTrans_AlreadySign->Get<Engine::ClipPlayer>()->Play("Stamp");
}

}
