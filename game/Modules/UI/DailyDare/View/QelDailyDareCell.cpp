#include "game/Modules/UI/DailyDare/View/QelDailyDareCell.h"

#include "framework/UI/QelUGuiFormBase.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Model/DataTable/QelDailyDareInfo.h"
#include "game/Modules/UI/Common/View/QelCommonPropAndAmount.h"
#include "game/Modules/UI/Common/View/QelCommonShowGirl.h"
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelDailyDareCell> sRegistered("QelDailyDareCell");

const QelRewardData* First(const std::vector<QelRewardData>& rewards)
{
    return rewards.empty() ? nullptr : &rewards.front();
}

}

void QelDailyDareCell::OnCreated()
{
    mTxt_unit = Child<Qel::QelUILocalization>("mTxt_unit");
    mPhoto = Child<QelCommonShowGirl>("Photo");
    mFree = Child<QelCommonPropAndAmount>("Free/PropAndAmount");
    mHigh = Child<QelCommonPropAndAmount>("High/PropAndAmount");
    mImgFreeObtain = Child("Free/mImgFreeObtain");
    mImgWeekObtain = Child("High/mImgWeekObtain");
    mImgUnlock = Child("High/mImgUnlock");
    mImg_Gift = Child("High/mImg_Gift");
    mImg_Mask = Child("Photo/mImg_Mask");
    mImg_Select = Child("mImg_Select");
    OnClick("", [this] {
        if (mData && mData->Info->Id() <= QelDailyDareService::Today())
            mClickHan(mData->Info->Id());
    });
}

void QelDailyDareCell::SetData(const QelDailyDareData& day, Qel::QelUGuiFormBase* form,
                               std::function<void(int index)> onSelect)
{
    mData = &day;
    mForm = form;
    mClickHan = std::move(onSelect);
    mTxt_unit->SetKey(day.Info->Language);
    mFree->SetRewardObj(First(day.FreeRewardData), form->GetNode()->Name());
    mHigh->SetRewardObj(First(day.HighRewardData), form->GetNode()->Name());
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
    mImg_Gift->SetActive(isDue);
    mHigh->GetNode()->SetActive(!isDue);
    ShowPhoto(index <= QelDailyDareService::Today());
}

void QelDailyDareCell::ShowPhoto(bool isOpen)
{
    mImg_Mask->SetActive(!isOpen);
    QelPhotoData* photo = isOpen ? QelDailyDareService::Instance().PhotoOf(mData->Info->Id()) : nullptr;
    if (photo != mPhoto->PhotoData())
        mPhoto->SetDataNo(photo, mForm, false, false);
}

}
