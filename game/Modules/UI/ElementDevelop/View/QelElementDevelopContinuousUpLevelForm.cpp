/*
 * Asks for confirmation before all families are upgraded at once, and shows the total price. The
 * price comes from PriceOfAll when the dialog opens and again when gold changes. Confirming plays
 * the closing animation, closes the form and only then runs Improve, which either leaves the whole
 * upgrade to the service or turns to the shop with a price that the player can't pay. Opening is
 * reported as step "1", the upgrade as step "2".
 */
#include "game/Modules/UI/ElementDevelop/View/QelElementDevelopContinuousUpLevelForm.h"

#include "engine/text/Text.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/View/QelCurrencyNode.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

#include <algorithm>

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelElementDevelopContinuousUpLevelForm>
    sRegistered("QelElementDevelopContinuousUpLevelForm");

void Report(const char* step)
{
    QelAnalyticsService::Instance().SendEventByStringBase("source", "QuickUpgrade", step);
}

}

void QelElementDevelopContinuousUpLevelForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    ClosesWith("CommonDialog/mBtn_Close");
    ClosesWith("CommonDialog/Content/BtnLayout/mBtnCancel");
    OnClick("CommonDialog/Content/BtnLayout/mBtnConfirm", &QelElementDevelopContinuousUpLevelForm::OnClick_Confirm);
    Child<QelCurrencyNode>("CurrencyNode")->SetTypeList({PropEnumType::Gold, PropEnumType::Power}, this);
    Listen(PropChanged, [this](PropEnumType kind) {
        if (kind == PropEnumType::Gold) // the store may answer late
            ShowPrice();
    });
}

void QelElementDevelopContinuousUpLevelForm::OnOpen(const Engine::Value& userData)
{
    UGuiForm::OnOpen(userData);
    Report("1");
    ShowPrice();
}

// Without gold for any of them it has none: the button leads to more.
void QelElementDevelopContinuousUpLevelForm::ShowPrice()
{
    const std::string price = "CommonDialog/Content/BtnLayout/mBtnConfirm/Column/Price";
    const std::int64_t gold = QelElementDevelopService::Instance().PriceOfAll();
    Child(price)->SetActive(gold > 0);
    Child<Engine::Text>(price + "/Text")->SetText(std::to_string(gold));
}

// The page behind it shows what comes of it, so that has to be free.
void QelElementDevelopContinuousUpLevelForm::OnClick_Confirm()
{
    if (!TakeClick())
        return;
    ShowAniCloseForm([this] {
        Close(true);
        Improve();
    });
}

// Runs after Close, and so is static and uses nothing of the form.
void QelElementDevelopContinuousUpLevelForm::Improve()
{
    constexpr float Joy = 1.2f; // seconds in which nobody taps it away
    int dearest = 0;
    for (const auto& family : QelElementDevelopService::Instance().SeriesDataList()) {
        if (!family->IsUnlock())
            continue;
        const int price = family->GetNextPrice();
        // One affordable family is enough: OnceClickUpGrade is called a single time for all of
        // them, and the loop ends here.
        if (QelPlayerService::Instance().CheckIsCost(price, PropEnumType::Gold)) {
            QelElementDevelopService::Instance().OnceClickUpGrade();
            Report("2");
            // The answer is dropped; the call is wanted for its pause alone.
            QelCommonService::Instance().IsTouchEndSimple(Joy);
            return;
        }
        // Reached only while nothing was affordable. With 100 gold and next prices of 300, 500 and
        // 200, the shop is asked about 500.
        dearest = std::max(dearest, price);
    }
    QelShopService::Instance().CheckCost(dearest, PropEnumType::Gold); // offers some
}

}
