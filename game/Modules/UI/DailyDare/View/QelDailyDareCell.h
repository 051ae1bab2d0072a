#pragma once

#include "framework/UI/WithChildren.h"

#include <functional>

namespace Qel {
class QelUILocalization;
}

namespace Lumara {

class QelCommonPropAndAmount;
struct QelDailyDareData;

// A day in the week of the challenge, and what it brings. Those to come can't be chosen yet.
class QelDailyDareCell : public Qel::WithChildren<Engine::Component>
{
public:
    void SetData(const QelDailyDareData& day, const std::string& form, std::function<void(int index)> onSelect);
    void SetSelectImg(bool isSelected) { mImg_Select->SetActive(isSelected); }
    void RefreshData();

    void OnCreated() override;

private:
    const QelDailyDareData* mData = nullptr;
    std::function<void(int)> mClickHan;
    Qel::QelUILocalization* mTxt_unit = nullptr;
    QelCommonPropAndAmount *mFree = nullptr, *mHigh = nullptr;
    Engine::Node *mImgFreeObtain = nullptr, *mImgWeekObtain = nullptr, *mImgUnlock = nullptr, *mImg_Gift = nullptr;
    Engine::Node *mImg_Mask = nullptr, *mImg_Select = nullptr;
};

}
