/*
 * Offers a shop item with its number of tickets and a button that refuses to buy unless the
 * ranking is open. Items supplies the ids, and SetData fills a cell with one of them once
 * OnCreated has found its children.
 */
#include "game/Modules/UI/Ranking/View/QelGiftBuyCell.h"

#include "engine/base/Format.h"
#include "engine/text/Text.h"
#include "framework/Util/QelString.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

namespace Lumara {

static const Engine::RegisteredComponent<TicketBtn> sButton("TicketBtn");
static const Engine::RegisteredComponent<QelGiftBuyCell> sCell("QelGiftBuyCell");

bool TicketBtn::IsHeldBack() const
{
    return !QelRankingService::Instance().IsActivityOpen();
}

void TicketBtn::OnClick_Buy()
{
    // Asked again at the tap, because the ranking can end while the button is on the screen.
    if (IsHeldBack())
        return UIExtension::ShowTip("Rank_Activity_End");
    QelShopBtn::OnClick_Buy();
}

std::vector<int> QelGiftBuyCell::Items()
{
    std::vector<int> items =
        Qel::QelString::ToArray<int>(QelCommonService::Instance().GetStringCommonValue("Rank_BuyIds"), ',');
    // Ids unknown to the shop are dropped: "3,7,9" without an item 7 leaves 3 and 9.
    std::erase_if(items, [](int id) { return !QelShopService::Instance().GetShopData(id); });
    return items;
}

void QelGiftBuyCell::OnCreated()
{
    mTxt_ScoreCount = Child<Engine::Text>("mTxt_ScoreCount");
    mBtn_Buy = Child<TicketBtn>("ShopBuyBtn");
}

void QelGiftBuyCell::SetData(int shopId)
{
    QelShopData* item = QelShopService::Instance().GetShopData(shopId);
    // The first reward is taken as the tickets; an item without rewards, or no item, shows x0.
    const int count = item && !item->RewardData().empty() ? item->RewardData().front().count : 0;
    mTxt_ScoreCount->SetText(Engine::Format("x{0}", count));
    mBtn_Buy->SetShopData(item, UIFormId::RankingBuyScoreForm, ButtonType::ButtonType_Normal);
}

}
