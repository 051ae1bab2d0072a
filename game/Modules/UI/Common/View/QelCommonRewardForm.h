/*
 * Declares the reward screen, whose course hangs on mRewards: the page on show is its front part,
 * which is erased when the player taps it away, and an empty list ends the form.
 */
#pragma once

#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Common/Data/CommonRewardFormData.h"

namespace Engine {
class LineGroup;
}

namespace Lumara {

class QelCommonRewardCell;
class QelCommonTopCurrency;
class QelCurrencyCell;

// Shows what was won, ten things a page. It is opened with a CommonRewardFormData, and gives nothing itself.
//
//     UIExtension::OpenUIForm(UIFormId::CommonRewardForm, CommonRewardFormData{rewards, {}, UIFormId::ShopForm});
class QelCommonRewardForm : public UGuiForm
{
public:
    // Also the length of the table in LayoutFor. Raised without new entries there, it would leave
    // layouts of scale 0.
    static constexpr int MAX_PAGE_COUNT = 10;

    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void OnClose(bool isShutdown, const Engine::Value& userData) override;

private:
    using Cells = std::vector<QelCommonRewardCell*>;
    struct LayoutConfig
    {
        float Scale;
        int FirstRowCount;
    };

    static LayoutConfig LayoutFor(int count, int roomInFirstRow);
    void ShowPurse();
    void ShowPage();
    // How many things are on the current page, not how many pages there are.
    int PageCount() const;
    void OnCloseClick();
    void Leave();
    // In seconds; 0 tells OnCloseClick that nothing flew.
    float CollectCurrency();

    Engine::LineGroup *mBox = nullptr, *Layout0 = nullptr, *Layout1 = nullptr;
    Cells mCell0List, mCell1List;
    QelCommonTopCurrency* mCommonTopCurrency = nullptr;
    QelCurrencyCell* mPurse = nullptr;
    Qel::QelUILocalization* DecTF = nullptr;

    QelRewardDataList mRewards; // those not seen yet
    Engine::Action mCallBack;
};

}
