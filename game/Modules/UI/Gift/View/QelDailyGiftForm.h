#pragma once

#include "game/Base/UGuiForm.h"

#include <array>

namespace Qel {
class QelUILocalization;
}

namespace Lumara {

class QelDailyGiftCell;
class QelShopBtn;

// The gifts of the day in their hours, and a button for all that are left.
class QelDailyGiftForm : public UGuiForm
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

private:
    void ShowForAll();
    void OnChanged();

    std::array<QelDailyGiftCell*, 3> mQelDailyGiftCell{};
    QelShopBtn* mQelShopBtn = nullptr;
    Qel::QelUILocalization* mText_Disc = nullptr;
};

}
