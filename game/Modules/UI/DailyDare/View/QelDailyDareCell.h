#pragma once

#include "framework/UI/WithChildren.h"

#include <functional>

namespace Qel {
class QelUGuiFormBase;
class QelUILocalization;
}

namespace Lumara {

class QelCommonPropAndAmount;
class QelCommonShowGirl;
struct QelDailyDareData;

// A day in the week of the challenge. Those to come show what they bring, but not their photograph.
class QelDailyDareCell : public Qel::WithChildren<Engine::Component>
{
public:
    void SetData(const QelDailyDareData& day, Qel::QelUGuiFormBase* form, std::function<void(int index)> onSelect);
    void SetSelectImg(bool isSelected) { mImg_Select->SetActive(isSelected); }
    void RefreshData();

    void OnCreated() override;

private:
    void ShowPhoto(bool isOpen);

    const QelDailyDareData* mData = nullptr;
    Qel::QelUGuiFormBase* mForm = nullptr;
    std::function<void(int)> mClickHan;
    Qel::QelUILocalization* mTxt_unit = nullptr;
    QelCommonShowGirl* mPhoto = nullptr;
    QelCommonPropAndAmount *mFree = nullptr, *mHigh = nullptr;
    Engine::Node *mImgFreeObtain = nullptr, *mImgWeekObtain = nullptr, *mImgUnlock = nullptr, *mImg_Gift = nullptr;
    Engine::Node *mImg_Mask = nullptr, *mImg_Select = nullptr;
};

}
