#pragma once

#include "framework/UI/UICell.h"

namespace Qel {
class QelUILocalization;
}

namespace Lumara {

class QelCommonShowGirl;
class QelPastGiftInfo;
class UGuiForm;

// One of the past series to choose from, or a place for what is still to come.
class QelPastGiftPhotoCell : public Qel::UICell
{
public:
    void ShowData(const QelPastGiftInfo* pack, UGuiForm* form); // none for what is to come

    void OnCreated() override;

private:
    void OnClick_Select();

    const QelPastGiftInfo* PastGiftInfo = nullptr;
    Engine::Node *ComingMask = nullptr, *mPropBox = nullptr, *Select = nullptr;
    Qel::QelUILocalization* mTxt_Name = nullptr;
    QelCommonShowGirl* qelCommonShowGirl = nullptr;
};

}
