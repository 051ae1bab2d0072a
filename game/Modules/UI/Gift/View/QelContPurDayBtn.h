#pragma once

#include "framework/UI/WithChildren.h"

#include <functional>

namespace Qel {
class QelImageList;
class QelUILocalization;
}

namespace Lumara {

// One of the three days: chosen or not, still to come, or bought.
class QelContPurDayBtn : public Qel::WithChildren<Engine::Component>
{
public:
    void SetData(int day, std::function<void(int day)> choose);
    void SetBtnState(int chosenDay);

    void OnCreated() override;

private:
    void OnClick_Btn();

    int mDay = 1;
    std::function<void(int)> mCallBack;
    Engine::Node *mUnlockImg = nullptr, *mCilamImg = nullptr;
    Qel::QelUILocalization* mText = nullptr;
    Qel::QelImageList* mImageList = nullptr;
};

}
