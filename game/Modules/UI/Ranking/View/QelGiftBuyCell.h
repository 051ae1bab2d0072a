#pragma once

#include "framework/UI/UICell.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"

namespace Engine {
class Text;
}

namespace Lumara {

// Tickets are sold as long as there is something to buy with them.
class TicketBtn : public QelShopBtn
{
protected:
    bool IsHeldBack() const override;
    void OnClick_Buy() override;
};

// Some tickets, and what they cost.
class QelGiftBuyCell : public Qel::UICell
{
public:
    // The items that are for sale, as the designers list them.
    static std::vector<int> Items();

    void SetData(int shopId);

    void OnCreated() override;

private:
    Engine::Text* mTxt_ScoreCount = nullptr;
    TicketBtn* mBtn_Buy = nullptr;
};

}
