/*
 * Checks the tag on a shop button that tells how many ranking tickets a purchase brings. It
 * depends on the item and on whether a ranking runs, so the same button is filled with several
 * items before and after the start of the activity.
 */
#include "game/Modules/UI/Common/View/QelRankScoreCell.h"

#include "engine/text/Text.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;

namespace {

// What the tag on a button with this item says: its style and its words.
std::string TagOf(const Engine::Node& button, int item)
{
    button.Get<QelShopBtn>()->SetShopData(QelShopService::Instance().GetShopData(item), UIFormId::ShopForm,
                                          ButtonType::ButtonType_Normal);
    std::string seen;
    // The node two above a text has the name of the style, so a shown tag reads like "Type1 x3"
    // and a hidden one gives an empty string.
    for (const Engine::Text* text : button.Find("RankScoreCell")->GetAllInChildren<Engine::Text>())
        seen += text->GetNode()->Parent()->Parent()->Name() + " " + text->GetText();
    return seen;
}

}

using QelRankScoreCellTest = ViewTest;

TEST_F(QelRankScoreCellTest, EveryStyleSaysHowManyTicketsComeWithAPurchase)
{
    QelShopService::Instance().OnInitData();
    while (Player().GetLevel() < 8)
        Player().LevelUp();
    Show("<Use part='ShopBtn'/>");
    const Engine::Node& button = *Part("ShopBtn");
    EXPECT_EQ(TagOf(button, 201), "") << "no ranking runs";
    QelRankingService::Instance().StartActivity();
    // Item 101 comes last on purpose: it brings no tickets, so the tag left by 205 has to vanish
    // from the button.
    const std::pair<int, const char*> cases[] = {{201, "Type1 x3"}, {203, "Type2 x14"}, {205, "Type3 x65"}, {101, ""}};
    for (const auto& [item, tag] : cases)
        EXPECT_EQ(TagOf(button, item), tag) << item;
}
