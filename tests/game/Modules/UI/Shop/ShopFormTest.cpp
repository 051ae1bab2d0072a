/*
 * Opens the shop form as a player would, and compares what its cells show with what the purse and
 * the services hold afterwards. SetUp loads the shop's data and selects the shop before Enter
 * opens it. The helpers find a cell by its item, read the texts on it, and take stock of the
 * player's goods before and after a click. Later tests turn to the tabs, discounts, wide screens,
 * restored purchases and the dialog for those who lack gold.
 */
#include "game/Modules/UI/Shop/View/QelShopForm.h"

#include "engine/base/Format.h"
#include "engine/input/ScrollView.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "framework/Definition/QelConstant.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/View/QelCommonPropAndAmount.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Shop/Service/QelDiscountService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/View/QelShopBaseCell.h"
#include "game/Modules/UI/Shop/View/QelShopGiftCell.h"
#include "game/Modules/UI/Shop/View/QelShopInsufficientPropForm.h"
#include "kit/Localization.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

#include <set>

using namespace Lumara;
using Engine::Node;

namespace {

class ShopFormTest : public ViewTest
{
protected:
    void SetUp() override
    {
        ViewTest::SetUp();
        QelShopService::Instance().OnInitData();
        // Needed before Enter: with another form selected the shop doesn't stay open, as the end
        // of the test on tabs shows.
        QelMainService::Instance().SetCurrSelectUIFormId(UIFormId::ShopForm);
    }
    void Enter(const Engine::Value& userData = {}) { Open("ShopForm", userData, "Shop"); }

    static QelShopData& Item(int id) { return *QelShopService::Instance().GetShopData(id); }
    Node* CellOf(int id) const
    {
        // Asks for sleeping cells too; without the argument only those in view come back.
        for (const QelShopBaseCell* cell : mForm->GetNode()->GetAllInChildren<QelShopBaseCell>(true)) {
            if (cell->ShopData() && cell->ShopData()->InfoId() == id)
                return cell->GetNode();
        }
        // Null is an ordinary answer, which callers test for while they scroll or before they read
        // the cell.
        return nullptr;
    }
    // The path must lead to a node with a Text. A hidden node reads as empty, so callers can't
    // tell hidden from blank.
    static std::string TextOf(const Node* node, const char* path)
    {
        const Node* child = node->Find(path);
        return child->IsActiveInTree() ? child->Get<Engine::Text>()->GetText() : "";
    }

    // The numbers on all that a cell shows: "x500" is 500.
    static std::multiset<int> ShownIn(const Node* cell)
    {
        // A multiset, since two things on one cell may come in the same number and both must
        // count.
        std::multiset<int> numbers;
        // Drops the first character and reads the rest as a number; stoi throws where words stand
        // instead.
        for (const auto* place : cell->GetAllInChildren<QelCommonPropAndAmount>())
            numbers.insert(std::stoi(TextOf(place->GetNode(), "mTxt_Time").substr(1)));
        return numbers;
    }
    // Takes stock as kind and count. The same keys are there on each call, which lets Buy look
    // them up with at().
    static std::map<int, int> Owned()
    {
        std::map<int, int> owned = {{1, int(Player().GetGold())}, {2, Player().GetProp(PropEnumType::Diamond)}};
        for (int helper = 10; helper <= 15; ++helper)
            owned[helper] = Player().GetProp(PropEnumType(helper));
        // All families share one entry, so a newly collected one shows as a gain of 1, whichever
        // it is.
        for (const auto& family : QelElementDevelopService::Instance().SeriesDataList())
            owned[2000] += family->IsCollect();
        return owned;
    }
    // Buys from a cell and compares the change in stock with its texts. The texts are read before
    // the click, as the purchase may change the cell. With 5000 diamonds before and 4700 after,
    // paid is "300"; a kind that grows from 2 to 5 puts a 3 into gained.
    static void Buy(const QelShopBaseCell& cell)
    {
        const std::multiset<int> shown = ShownIn(cell.GetNode());
        const std::string price = TextOf(cell.GetNode(), "ShopBuyBtn/mBtn/VLayout/HLayout/mText_Price");
        // Fills the purse anew for each purchase, so that earlier ones can't leave too little for
        // this price.
        Own(50'000, 5'000);
        const std::map<int, int> before = Owned();
        cell.GetNode()->Find("ShopBuyBtn/mBtn")->Get<Engine::Button>()->Click();
        Kit::Frame::RunFor(1);
        std::multiset<int> gained;
        std::string paid;
        for (const auto& [kind, count] : Owned()) {
            if (count > before.at(kind))
                gained.insert(count - before.at(kind));
            else if (count < before.at(kind))
                paid = std::to_string(before.at(kind) - count);
        }
        EXPECT_EQ(gained, shown) << cell.ShopData()->InfoId();
        // Cost types from GoldOrVideo on are paid from the purse; for the ones below it nothing
        // may leave the purse.
        const bool isPurse = cell.ShopData()->CostType() >= ShopCostType::GoldOrVideo;
        EXPECT_EQ(paid, isPurse ? price : "") << cell.ShopData()->InfoId();
    }
    static void Own(int gold, int diamonds)
    {
        Player().SetProp(PropEnumType::Gold, float(gold));
        Player().SetProp(PropEnumType::Diamond, diamonds);
    }
};

}

TEST_F(ShopFormTest, EverythingOnTheShelvesBringsWhatItShowsForThePriceThatItShows)
{
    Enter();
    // Remembers cells by address, so one that is still in view after the next scroll isn't bought
    // twice.
    std::set<const QelShopBaseCell*> bought;
    // Twenty stops, from 0 to 7600, in steps short enough to have cells appear more than once.
    for (float way = 0; way < 8000; way += 400) {
        Part("ScrollView")->Get<Engine::ScrollView>()->SetOffset({0, way});
        // Lets the scrolled form wake the cells that are now in view before they are gathered.
        Kit::Frame::Run(0.1f);
        const std::vector<QelShopBaseCell*> inView = mForm->GetNode()->GetAllInChildren<QelShopBaseCell>();
        EXPECT_LT(inView.size(), 20) << "the others sleep";
        for (const QelShopBaseCell* cell : inView) {
            if (bought.insert(cell).second)
                Buy(*cell);
        }
    }
    // Fewer than 20 are awake at any stop, so more than 20 bought means that scrolling did bring
    // others.
    EXPECT_GT(bought.size(), 20);
}

TEST_F(ShopFormTest, OpensOnTheTabThatWasAskedFor)
{
    MainFormData data;
    // The tab may be asked for as text, as a number or as the enum itself. No wish, or a value of
    // another enum, leads to the first tab.
    const std::pair<Engine::Value, ShopMenubar> cases[] = {{{}, ShopMenubar::Shop},
                                                           {"1", ShopMenubar::Wheel},
                                                           {1, ShopMenubar::Wheel},
                                                           {ShopMenubar::Wheel, ShopMenubar::Wheel},
                                                           {UIFormId::GameForm, ShopMenubar::Shop}};
    for (const auto& [wish, tab] : cases) {
        data.userData = wish;
        Enter(&data);
        EXPECT_EQ(dynamic_cast<QelShopForm&>(*mForm).GetCurrShopMenubar(), tab);
        EXPECT_EQ(Part("WheelScrollView")->IsActive(), tab == ShopMenubar::Wheel);
        mForm->Close(true);
        Kit::Frame::RunFor(1);
    }
    Press("mImg_MenubarBg/mBtn_Wheel");
    QelMainService::Instance().SetCurrSelectUIFormId(UIFormId::HomeForm);
    Enter();
    EXPECT_FALSE(IsOpen()) << "the player is elsewhere by now";
}

TEST_F(ShopFormTest, ShowsWhatADiscountSavesAndForHowLong)
{
    // The cell fills this pattern, and the expected text below is built from the same one.
    Qel::QelGameEntryBase::Localization->AddText("Common_Off", "{0}% off");
    for (int i = 0; i < 4; ++i)
        Player().LevelUp();
    Enter();
    Kit::Frame::RunFor(0.5f);
    const QelDiscountData* discount = QelDiscountService::Instance().GetDiscountData(2); // of packs, which lie in view
    ASSERT_TRUE(discount);
    const Node* cell = CellOf(discount->mShopId);
    const float before = Item(discount->mShopId).Info().Cost, now = Item(discount->mDiscountId).Info().Cost;
    // The saving is 100 less the rounded share that is still to be paid: a price of 10 that falls
    // to 7 gives 70, so "30% off".
    EXPECT_EQ(TextOf(cell, "mDiscountBox/mTxt_Discount"),
              Engine::Format("{0}% off", 100 - std::nearbyint(now / before * 100)));
    EXPECT_EQ(TextOf(cell, "mTxt_Time"), "43:59:59"); // days begin in London
    // Buys the very item on offer; once it is paid, both the saving and the countdown must go from
    // its cell.
    QelShopService::Instance().ToPay(&Item(discount->mShopId), UIFormId::ShopForm);
    Kit::Frame::RunFor(0.1f);
    EXPECT_EQ(TextOf(cell, "mDiscountBox/mTxt_Discount"), "");
    EXPECT_EQ(TextOf(cell, "mTxt_Time"), "");
}

TEST_F(ShopFormTest, PacksKeepTheirShapeInTheMiddleOfATablet)
{
    // A size, which hides the fixture's phone within this test. It is kept because the canvas size
    // is shared and has to be put back at the end.
    const Engine::Vec2 phone = Engine::Scene::CanvasSize();
    Engine::Scene::SetCanvasSize({1440, 1920});
    Enter();
    const auto packs = mForm->GetNode()->GetAllInChildren<QelShopGiftCell>();
    EXPECT_FALSE(packs.empty());
    for (const QelShopGiftCell* pack : packs) {
        EXPECT_LT(pack->GetNode()->WorldRect().width, phone.x);
        EXPECT_NEAR(pack->GetNode()->WorldRect().Center().x, 0, 1);
    }
    Engine::Scene::SetCanvasSize(phone);
}

TEST_F(ShopFormTest, FewerAdvertisementsAreNoNumberOfThings)
{
    Qel::QelGameEntryBase::Localization->AddText("No_Ads_Title", "No more ads");
    phone->SetRemoteValue("InterstitialAd", R"([{"AdCd": 1, "AdCondtion": "QelCond.Level_Max >= 1"}])");
    Enter();
    // Scrolls until some cell holds item 901, and stops there; the assertion after it guards the
    // reading of that cell.
    for (float way = 0; way < 8000 && !CellOf(901); way += 400) {
        Part("ScrollView")->Get<Engine::ScrollView>()->SetOffset({0, way});
        Kit::Frame::Run(0.1f);
    }
    ASSERT_TRUE(CellOf(901));
    // Words stand where other cells show a count, so ShownIn couldn't read this place: stoi would
    // throw on them.
    EXPECT_EQ(TextOf(CellOf(901), "PropAndAmount/mTxt_Time"), "No more ads");
}

TEST_F(ShopFormTest, WhoeverAsksForHisPurchasesIsAnswered)
{
    const std::string button = "ScrollView/Viewport/Content/Restore/mBtn_Restore";
    QelShopService::Instance().DeliverLatePurchases();
    Enter();
    Press(button);
    EXPECT_EQ(Opened(UIFormId::MsgTip), 1) << "also when there is nothing";
    phone->NextPurchase().AfterRestart();
    // Goes straight to the phone, past the shop's service, so nothing in this game waits for the
    // purchase.
    phone->Call("toPay", {901, int(Qel::QelPayType::Sku)}); // by a game that isn't there any more
    // Both presses are answered with a tip, the second and the third, but NoAds stays at 1:
    // restoring again adds nothing.
    for (int answers = 2; answers < 4; ++answers) {
        Press(button);
        EXPECT_EQ(Opened(UIFormId::MsgTip), answers);
        EXPECT_EQ(Player().GetProp(PropEnumType::NoAds), 1);
    }
    phone->SetAnswer(Qel::QelConstant::ActionName::RestorePurchases, "");
    Enter();
    EXPECT_FALSE(Part(button)->IsActiveInTree()) << "this phone can't";
}

TEST_F(ShopFormTest, WhoeverIsShortOfGoldIsLedToMoreAndBack)
{
    std::string answers;
    // The answer is bound to this scope and writes to the string above, and the dialog gets the
    // request by address, so all three must outlive the dialogs.
    Engine::Scope asker;
    ShopInsufficientPropData request{
        150, PropEnumType::Gold, {&asker, [&answers](bool mayGoOn) { answers += mayGoOn ? "on " : "no "; }}};
    const auto ask = [&] { Open("ShopInsufficientPropForm", &request, "Shop"); };
    const std::string offers = "CommonDialog/Content/Bottom/";

    Own(40, 0);
    ask();
    Press(offers + "CoinCell/ShopBuyBtn/mBtn");
    Kit::Frame::RunFor(1);
    // The free cell brings 100, so 40 becomes 140. That is still less than the 150 asked for, yet
    // the asker may go on and the dialog closes.
    EXPECT_EQ(answers, "on ");
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(Player().GetGold(), 140) << "today's free gold comes first";

    Own(40, 0);
    ask();
    EXPECT_TRUE(CellOf(202) && CellOf(502)) << "another choice";
    Press("CommonDialog/mBtn_Close");
    Kit::Frame::RunFor(1);
    // The answers add up over both dialogs, so this also shows that each of them answered just
    // once.
    EXPECT_EQ(answers, "on no ");
}
