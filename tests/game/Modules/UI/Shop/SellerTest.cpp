/*
 * Follows a purchase from the tap to the seller that has to hand over the goods, also across
 * restarts and failures. At the tap the seller's promise goes into the order as JSON; on delivery
 * OnSold reads it back from the order and adds it to a stored total, which Sold() returns. The
 * switches of the test seller are static and outlast a test, so SetUp resets them before each one.
 */
#include "game/Modules/UI/Common/Service/Seller.h"

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/PushGift/Service/QelPushGiftService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

namespace {

constexpr int Pack = 201;

struct Ledger
{
    int sold = 0;
    MEMBERS(Ledger, sold)
};

// Sells the pack, unless it is broken, and counts what it has promised with it.
class LedgerService : public Qel::QelInstance<LedgerService>, public Seller
{
public:
    inline static bool isBroken = false;
    inline static int offer = 1;

    // Kept in storage under its own key, so the total goes on counting after RestartShop: 1 before
    // and 2 after in the first test.
    Qel::Stored<Ledger> ledger{"LedgerTestKey"};
    int seen = 0;

    bool Sells(int shopId) const override { return shopId == Pack; }
    std::string Promise(const QelShopData&) const override { return Engine::ToJson(offer); }
    void OnSold(const ShopOrder& order) override
    {
        // Throws before the ledger changes, so a failed sale leaves the total as it was and can be
        // tried again in full.
        if (isBroken)
            throw std::runtime_error("the ledger is full");
        // Adds what the order carries, not the present offer: promised at 7 and delivered when the
        // offer is 1, it adds 7.
        ledger.Change([&](Ledger& record) { record.sold += order.Promised<int>(); });
    }
    void OnSeen(const ShopOrder&) override { ++seen; }
};
// Takes the name "Ledger" before the tests run; saved orders name it, and the last but one test
// needs it taken.
const RegisteredSeller<LedgerService> sSeller{"Ledger", UIFormId::ShopForm}; // where the wheel turns, too

class SellerTest : public PlayedShop
{
protected:
    void SetUp() override
    {
        PlayedShop::SetUp();
        LedgerService::isBroken = false;
        LedgerService::offer = 1;
    }
    static int Sold() { return LedgerService::Instance().ledger->sold; }
};

}

TEST_F(SellerTest, HearsOfEachSaleWhetherOrNotAnybodyWaitsForIt)
{
    Buy(101);
    EXPECT_EQ(Sold(), 0);
    Buy(Pack);
    Kit::Frame::RunFor(1);
    EXPECT_EQ(Sold(), 1);
    EXPECT_EQ(LedgerService::Instance().seen, 1) << "no form shows the rewards here";

    phone->NextPurchase().After(5);
    Buy(Pack);
    RestartShop(); // the answer comes to a game that never asked
    // Six outlasts the five by which the answer was held back, so the sale falls after the
    // restart.
    Kit::Frame::RunFor(6);
    EXPECT_EQ(Sold(), 2);
}

TEST_F(SellerTest, GivesWhatHePromisedAtTheTap)
{
    LedgerService::offer = 7;
    // Holds the answer back until the restart, which leaves time to change the offer between tap
    // and delivery.
    phone->NextPurchase().AfterRestart();
    Buy(Pack);
    LedgerService::offer = 1;
    RestartShop();
    EXPECT_EQ(Sold(), 7);
}

TEST_F(SellerTest, WhatASellerCannotGiveIsKeptAndGoldComesBack)
{
    LedgerService::isBroken = true;
    const std::string purse = Purse();
    Buy(Pack);
    Kit::Frame::RunFor(1);
    EXPECT_EQ(Purse(), purse);
    EXPECT_EQ(Heard(), "");

    LedgerService::isBroken = false;
    // The order was kept when OnSold threw, so the new start offers it to the mended seller, which
    // adds 1.
    RestartShop();
    Kit::Frame::RunFor(1);
    EXPECT_EQ(Sold(), 1);
}

TEST_F(SellerTest, AnOrderWaitsForWhoeverHasPromisedIt)
{
    phone->NextPurchase().AfterRestart();
    Buy(Pack);
    // Changes the seller's name in the saved orders, so that no registered seller answers to it
    // until it is changed back.
    RewriteOrders("Ledger", "Lodger"); // whom this version of the game lacks
    for (int start = 0; start < 2; ++start) {
        RestartShop();
        EXPECT_EQ(Heard(), "");
    }
    RewriteOrders("Lodger", "Ledger");
    RestartShop();
    EXPECT_EQ(Heard(), "told 201 ");
    EXPECT_EQ(Sold(), 1);
}

TEST_F(SellerTest, NoTwoHaveTheSameNameOrTheSameItem)
{
    for (const char* name : {"Ledger", "Wheel", ""})
        EXPECT_THROW(RegisteredSeller<LedgerService>(name, UIFormId::GMForm), std::logic_error) << name;
    for (const auto& item : Shop().mQelShopDataList) {
        // None may sell an item, or one, but not two, or it would be unclear who delivers it.
        const auto sells = [&](const auto& seller) { return seller(true)->Sells(item->InfoId()); };
        EXPECT_LE(std::ranges::count_if(QelReissueRegister::List(), sells), 1) << item->InfoId();
    }
}

TEST_F(SellerTest, WhatTheShopHasMarkedAsLostComesAgain)
{
    constexpr int Week = 1001, Pushed = 2001;
    phone->SetRemoteValue("PushGift_Gold", R"([{"ActivityId":1,"ActivityType":2,"ActivityShopId":2001,)"
                                           R"("ActivityDurationTime":24,"reward":[{"pid":20005,"count":500}]}])");
    QelPushGiftService::Instance().PushGiftInfoHandle();
    // Empties the purse, so that the 500 gold at the end can come from the pushed gift alone.
    Own(0, 0);
    // Each service picks its own items out of this one list. Pack stands in it twice, so the
    // ledger grows by 1 + 1 and the rewards come as one set with doubled counts.
    Shop().ReissuePayDataId = {Pack, Week, Pushed, Pack};

    const QelRewardDataList rewards = LedgerService::Instance().ReissueRewardData();
    EXPECT_EQ(Sold(), 2);
    ASSERT_EQ(rewards.size(), Item(Pack).RewardData().size());
    EXPECT_EQ(rewards.front().count, 2 * Item(Pack).RewardData().front().count);
    QelVipService::Instance().ReissueRewardData();
    EXPECT_EQ(QelVipService::Instance().VipType(), VipType_7Days);
    QelPushGiftService::Instance().ReissueRewardData();
    EXPECT_EQ(Purse(), "500 gold 0 diamonds");
}
