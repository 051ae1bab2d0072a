/*
 * Shows one day with its free and its pass reward, and passes a tap on to the page. SetData puts
 * in what stays the same for the day and has to come before RefreshData, which reads the claim and
 * the pass from the service each time.
 */
#include "game/Modules/UI/DailyDare/View/QelDailyDareCell.h"

#include "framework/UI/QelUILocalization.h"
#include "game/Model/DataTable/QelDailyDareInfo.h"
#include "game/Modules/UI/Common/View/QelCommonPropAndAmount.h"
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelDailyDareCell> sRegistered("QelDailyDareCell");

// The cell has room for one reward of each kind; an empty list gives null.
const QelRewardData* First(const QelRewardDataList& rewards)
{
    return rewards.empty() ? nullptr : &rewards.front();
}

}

void QelDailyDareCell::OnCreated()
{
    mTxt_unit = Child<Qel::QelUILocalization>("mTxt_unit");
    mFree = Child<QelCommonPropAndAmount>("Free/PropAndAmount");
    mHigh = Child<QelCommonPropAndAmount>("High/PropAndAmount");
    mImgFreeObtain = Child("Free/mImgFreeObtain");
    mImgWeekObtain = Child("High/mImgWeekObtain");
    mImgUnlock = Child("High/mImgUnlock");
    mImg_Gift = Child("High/mImg_Gift");
    mImg_Mask = Child("mImg_Mask");
    mImg_Select = Child("mImg_Select");
    OnClick("", [this] {
        // Compared at the time of the tap, so a day opens after midnight without being set again.
        // Before SetData there is no day to choose.
        if (mData && mData->Info->Id() <= QelDailyDareService::GetCurrentDayOfWeek())
            mClickHan(mData->Info->Id());
    });
}

void QelDailyDareCell::SetData(const QelDailyDareData& day, const std::string& form,
                               std::function<void(int index)> onSelect)
{
    // Only the address is kept, so the day must outlive its use here.
    mData = &day;
    mClickHan = std::move(onSelect);
    mTxt_unit->SetKey(day.Info->Language);
    mFree->SetRewardObj(First(day.FreeRewardData), form);
    mHigh->SetRewardObj(First(day.HighRewardData), form);
    RefreshData();
}

void QelDailyDareCell::RefreshData()
{
    const QelDailyDareService& dare = QelDailyDareService::Instance();
    const int index = mData->Info->Id();
    const QelDailyDareStorageItem* slot = dare.GetData(index);
    const DailyDareRewardType claim = slot ? slot->Claim : DailyDareRewardType::None;
    const bool isDue = dare.IsRewardDue(index);
    mImgFreeObtain->SetActive(claim != DailyDareRewardType::None);
    mImgWeekObtain->SetActive(claim == DailyDareRewardType::All);
    mImgUnlock->SetActive(!dare.IsBuyPass());
    // The gift takes the place of the pass reward while something is due. A day claimed as Free,
    // with the pass bought later, shows the free tick and the gift; the tap that collects it
    // brings the reward back with its own tick.
    mImg_Gift->SetActive(isDue);
    mHigh->GetNode()->SetActive(!isDue);
    mImg_Mask->SetActive(index > QelDailyDareService::GetCurrentDayOfWeek());
}

}
