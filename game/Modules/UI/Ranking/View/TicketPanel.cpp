/*
 * Shows how many tickets the player has and fills a list with the items for sale. ShowView sets
 * the wanted gift and the item ids, then the list asks ShowCell for its cells. ShowCount runs
 * there and again at PropChanged, so the numbers follow a purchase while the gift is kept.
 */
#include "game/Modules/UI/Ranking/View/TicketPanel.h"

#include "engine/text/Text.h"
#include "framework/UI/QelScrollList.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/Ranking/View/QelGiftBuyCell.h"

namespace Lumara {

static const Engine::RegisteredComponent<TicketPanel> sRegistered("TicketPanel");

void TicketPanel::OnCreated()
{
    mTxt_Score = Child<Engine::Text>("Have/mTxt_Score");
    mDescTF = Child<Qel::QelUILocalization>("mDescTF");
    mList = Child<Qel::QelScrollList>("ScrollView");
    mList->FillWith(this, &TicketPanel::ShowCell);
    Listen(PropChanged, &TicketPanel::ShowCount);
}

void TicketPanel::ShowView(const QelRankingGiftInfo* wanted)
{
    GiftInfo = wanted;
    mBuyIds = QelGiftBuyCell::Items();
    mList->SetChildCount(int(mBuyIds.size()));
    mList->RefreshViewItem();
    ShowCount();
}

void TicketPanel::ShowCount()
{
    const int tickets = QelPlayerService::Instance().GetProp(PropEnumType::Ranking_Score);
    mTxt_Score->SetText(std::to_string(tickets));
    // With a price of 50 and 30 tickets, 20 are missing; without a gift it is 0, which hides the
    // hint.
    const int missing = GiftInfo ? QelRankingService::Instance().PriceOf(*GiftInfo).count - tickets : 0;
    mDescTF->GetNode()->SetActive(missing > 0);
    if (missing > 0)
        mDescTF->SetKey("Rank_Buy_Tips", missing);
}

void TicketPanel::ShowCell(int index, QelGiftBuyCell& cell)
{
    cell.SetData(mBuyIds.at(std::size_t(index)));
}

}
