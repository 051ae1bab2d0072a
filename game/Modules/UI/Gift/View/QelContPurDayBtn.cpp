/*
 * A button for one day that reads its state from QelContPurService and reports a tap through a
 * callback. The form calls SetData first, since the state is worked out from the day it sets, and
 * SetBtnState again after each change.
 */
#include "game/Modules/UI/Gift/View/QelContPurDayBtn.h"

#include "framework/UI/QelUILocalization.h"
#include "framework/Util/Control/QelImageList.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Gift/Service/QelContPurService.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelContPurDayBtn> sRegistered("QelContPurDayBtn");

void QelContPurDayBtn::OnCreated()
{
    mImageList = GetNode()->Get<Qel::QelImageList>();
    mUnlockImg = Child("mImg_Unlock");
    mCilamImg = Child("mImg_Claim");
    mText = Child<Qel::QelUILocalization>("Text");
    GetNode()->Get<Engine::Button>()->onClick.Add(this, &QelContPurDayBtn::OnClick_Btn);
}

void QelContPurDayBtn::SetData(int day, std::function<void(int)> choose)
{
    mDay = day;
    mCallBack = std::move(choose);
    mText->SetKey("Sign7Day.Day.Title", day);
}

void QelContPurDayBtn::SetBtnState(int chosenDay)
{
    QelContPurService& packs = QelContPurService::Instance();
    mImageList->SetIndex(mDay == chosenDay ? 0 : 1);
    // Days count from 1: when two have come, day 3 is covered and days 1 and 2 are open.
    mUnlockImg->SetActive(mDay > packs.GetCurrDay());
    mCilamImg->SetActive(packs.IsBought(mDay));
}

void QelContPurDayBtn::OnClick_Btn()
{
    // The same border as in SetBtnState, so a covered day gives a tip and doesn't reach the form.
    if (mDay <= QelContPurService::Instance().GetCurrDay())
        return mCallBack(mDay);
    UIExtension::ShowTip("ContPur_UnlockTips");
}

}
