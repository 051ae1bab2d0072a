#pragma once

#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Lumara {

// The piggy bank on the win form and on the home page: how full it is, and how it feels about that.
class QelPiggyGBtnCell : public QelCommonEntBase
{
public:
    bool IsGame = true; // not on the home page, whose clicks are counted

    void ShowBtn() override;
    void HoldBack(int amount); // so much of what is in it is still to fly in

    static void Describe(auto& d)
    {
        d.template Base<QelCommonEntBase>();
        d.Field("inLevel", &QelPiggyGBtnCell::IsGame);
    }

protected:
    void OnProp(PropEnumType kind) override;
    void OnClick_OpenForm() override;

private:
    void ChangePiggySpine(int jar);

    int mHeldBack = 0;
    int mPiggyb_IconType = 0; // the figure's mood; 0 before the first
};

}
