/*
 * Checks how shop items are paid for, delivered, limited and recorded, with a simulated phone in
 * the store's place. A test plans the store's next answer with NextPurchase, buys, lets time run
 * and reads from Heard who was told. Restarting the shop then shows what was stored and what is
 * still delivered. The order matters: an answer must be planned before the purchase it is for, and
 * Heard empties what it returns, so each reading covers just the time since the last one.
 */
#include "engine/base/Format.h"
#include "framework/Notification/QelNotification.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/EventId.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"
#include "game/Modules/UI/Permit/Service/QelPermitService.h"
#include "game/Modules/UI/PushGift/Service/QelPushGiftService.h"
#include "game/Modules/UI/Shop/Service/QelDiscountService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

#include <functional>

using namespace Lumara;

namespace {

class QelShopServiceTest : public PlayedShop
{
protected:
    // From a minute ago, for a day.
    static void Discount(int shopId, int discountId)
    {
        const std::int64_t now = Qel::QelTimeUtils::CurrentTimeMillis();
        QelDiscountData discount;
        discount.mShopId = shopId;
        discount.mDiscountId = discountId;
        // A beginning in the past makes the discount run at once.
        discount.mPreviewEndTime = now - 60'000;
        discount.mEndTime = now + Qel::QelTimeUtils::DayMillis;
        // Written straight into the service under row 1, so no level has to be reached. It
        // replaces the discount that was there.
        QelDiscountService::Instance().mDiscountData.Change([&](auto& discounts) { discounts[1] = discount; });
    }

    // What the next start would find if the game died now.
    static std::string Stored()
    {
        // A second helper loads what is in storage, so changes that the running game hasn't saved
        // yet don't show.
        Qel::QelSettingHelper settings;
        settings.Load();
        const auto player = settings.GetObject<QelUserData>(QelPlayerService::mPlayerStorageKey);
        return std::to_string(int(player.mGold)) + " gold " + std::to_string(player.ClearItem) + " wands";
    }
};

}

// 201 costs money and brings 500 gold.
TEST_F(QelShopServiceTest, WhoeverPaysMoneyGetsItOnce)
{
    using Reply = Qel::PhoneReply;
    const struct
    {
        const char* name;
        void (*answer)(Reply&);
        // What is heard within 41 seconds of buying, and what is heard once the shop has restarted
        // and the phone has told again.
        const char *now, *afterRestart;
    } cases[] = {
        {"at once", [](Reply&) {}, "told 201 bought 201 ", ""},
        {"twice", [](Reply& reply) { reply.Twice(); }, "told 201 bought 201 ", ""},
        {"late", [](Reply& reply) { reply.After(40); }, "told 201 bought 201 ", ""},
        {"in a list", [](Reply& reply) { reply.AsList(); }, "told 201 bought 201 ", ""},
        {"after a restart", [](Reply& reply) { reply.AfterRestart(); }, "", "told 201 "},
        {"refused", [](Reply& reply) { reply.Refused(); }, "", ""},
    };
    for (const auto& [name, answer, now, afterRestart] : cases) {
        Own(0, 0);
        answer(phone->NextPurchase());
        Buy(201);
        // One second more than the late answer takes.
        Kit::Frame::RunFor(41);
        EXPECT_EQ(Heard(), now) << name;
        RestartShop();
        // The phone tells of its purchases again. What was delivered before the restart must not
        // be delivered a second time.
        phone->TellWhatWasBought();
        EXPECT_EQ(Heard(), afterRestart) << name;
        // The sum is compared first: 500 gold are expected if something was heard either before or
        // after the restart, none if both are empty. More than 500 would mean a double delivery.
        EXPECT_EQ(Player().GetGold(), std::string(now) + afterRestart == "" ? 0 : 500) << name;
    }
    // Six cases less the refused one; the purchase answered twice counts once.
    EXPECT_EQ(Shop().GetPaySuccessCount(), 5);
}

TEST_F(QelShopServiceTest, StatisticsHearOfOneFigureAtATime)
{
    Buy(201);
    std::string heard;
    for (const Engine::ValueList& told : phone->Asked("onUserProperty")) {
        if (told[0].ToText() == "userSet")
            heard += told[1].ToText();
    }
    // The texts are joined without a gap, so "}{" shows two calls with one figure in each, where a
    // single call would have a comma.
    EXPECT_NE(heard.find(R"({"user_pay":1}{"total_purchase_amount":)"), std::string::npos) << heard;
}

TEST_F(QelShopServiceTest, WhoeverReinstallsTheGameGetsBackWhatHePaidFor)
{
    // Restores and gives the number of NoAds owned, which must stay 1 however often this is done.
    const auto restored = [this] {
        GameEntry::Platform->RestorePurchases({&buyer, [](const Qel::QelPayList&) {}});
        return Player().GetProp(PropEnumType::NoAds);
    };
    Buy(901);
    EXPECT_EQ(restored(), 1);
    // Empty settings and a restart make it a fresh install; the phone still knows the purchase.
    GameEntry::Setting->RemoveAllSettings();
    RestartShop();
    EXPECT_EQ(Player().GetProp(PropEnumType::NoAds), 0);
    EXPECT_EQ(restored(), 1);
    EXPECT_EQ(restored(), 1);
}

TEST_F(QelShopServiceTest, OnePurchaseForMoneyAtATime)
{
    phone->NextPurchase().After(5);
    Buy(201);
    Buy(301); // not asked for while the store is at work
    // The second purchase was stopped in the game and didn't reach the phone.
    EXPECT_EQ(phone->Asked("toPay").size(), 1);
    EXPECT_EQ(forms, std::vector{UIFormId::MsgTip}); // and he is told why
    EXPECT_TRUE(QelAdService::Instance().IsAppBuy());
    Kit::Frame::RunFor(6);
    EXPECT_EQ(Heard(), "told 201 bought 201 ");

    // But whoever hears of his purchase may begin the next one.
    Shop().ToPay(&Item(201), UIFormId::ShopForm, {}, {&buyer, [this](QelShopData*) { Buy(301); }});
    // There is no "bought 201" because this buyer's callback buys 301 instead of noting. That 301
    // goes through shows that the first purchase no longer blocks the shop when its buyer is
    // called.
    EXPECT_EQ(Heard(), "told 201 told 301 bought 301 ");
}

TEST_F(QelShopServiceTest, AStoreThatDoesNotAnswerClosesNothingForLong)
{
    int redrawn = 0;
    Qel::QelNotification::AddNotification(Shop_EventId, {&buyer, [&redrawn](Engine::Object*, Kit::EventArgs& e) {
                                                             redrawn += static_cast<Qel::QelEventArgs&>(e).Is(
                                                                 Shop_EventId, "AppShop_RefreshData");
                                                         }});
    phone->NextPurchase().After(60);
    Buy(201);
    // The shop gives up waiting within these 16 seconds, long before the answer at 60.
    Kit::Frame::RunFor(16);
    EXPECT_EQ(redrawn, 1); // its buttons were grey
    EXPECT_FALSE(QelAdService::Instance().IsAppBuy());
    Buy(301);
    EXPECT_EQ(Heard(), "told 301 bought 301 ");
    Kit::Frame::RunFor(60);
    // The late answer still delivers 201, but without "bought", as its buyer is no longer waiting.
    EXPECT_EQ(Heard(), "told 201 ");
}

// By a slip in the table, say, which the next version of the game mends.
TEST_F(QelShopServiceTest, WhatCannotBeDeliveredIsKept)
{
    // No item has this id, so the order can't be delivered. The one after it must get through all
    // the same.
    phone->Tell("PaymentReturnData", R"({"mPayId":99999,"mStatus":1,"mOrderId":"A"})");
    phone->Tell("PaymentReturnData", R"({"mPayId":201,"mStatus":1,"mOrderId":"B"})");
    EXPECT_EQ(Heard(), "told 201 ");
    RestartShop();
    EXPECT_EQ(Heard(), "");
    // Gives the stored order an id that exists, as a mended table would.
    RewriteOrders("99999", "301");
    RestartShop();
    EXPECT_EQ(Heard(), "told 301 ");
    // Once delivered, the order is gone from the book and another restart brings nothing.
    RestartShop();
    EXPECT_EQ(Heard(), "");
}

// The price of a pushed offer that isn't there, ordered on another phone and in an older game.
TEST_F(QelShopServiceTest, WhatBringsNothingWaitsUntilItBringsSomething)
{
    // An order without a note, then one with a note that names no rewards. Both have to take the
    // rewards from the offer.
    for (const char* note : {"", R"({"shopId":2001,"source":20012,"tickets":[],"promise":""})"}) {
        phone->SetRemoteValue("PushGift_Gold", "");
        phone->NextPurchase().AfterRestart();
        // Ordered at the platform directly, as the shop would write a note of its own.
        GameEntry::Platform->ToPay(2001, {}, note);
        RestartShop();
        EXPECT_EQ(Heard(), "") << note;
        phone->SetRemoteValue("PushGift_Gold", R"([{"ActivityId":1,"ActivityType":2,"ActivityShopId":2001,)"
                                               R"("ActivityDurationTime":24,"reward":[{"pid":20005,"count":500}]}])");
        // The offer has to be known before the restart that tries the order again. The purse is
        // emptied in between, so it ends with the 500 gold of this delivery alone.
        QelPushGiftService::Instance().PushGiftInfoHandle();
        Own(0, 0);
        RestartShop();
        EXPECT_EQ(Heard(), "told 2001 ") << note;
        EXPECT_EQ(Purse(), "500 gold 0 diamonds") << note;
    }
}

// As the game wrote them that knew sellers by their forms.
TEST_F(QelShopServiceTest, OrdersOfAnOlderGameBringWhatTheyWereFor)
{
    const auto hasFamily = [](int id) {
        return QelElementDevelopService::Instance().GetElementDevelopData(id)->IsCollect();
    };
    const struct
    {
        int item;
        const char* note;
        // Asks the service that owns the goods, since a permit or a family doesn't show in the
        // purse.
        std::function<bool()> isThere;
    } cases[] = {
        {1201, R"("seller":20045,"promise":"1","rewards":[],"family":0)",
         [] { return QelPermitService::Instance().Owns(PermitType::High); }},
        {1002, R"("seller":20017,"promise":"2","rewards":[],"family":0)",
         [] { return QelVipService::Instance().VipType() == VipType_30Days; }},
        {1701, R"("seller":20062,"promise":"20","rewards":[],"family":0)",
         [] { return QelPastGiftService::Instance().IsBuy(20); }},
        {503, R"("seller":0,"promise":"","rewards":[{"pid":20005,"count":1,"Id":0}],"family":10)",
         [&] { return hasFamily(10) && !hasFamily(11); }},
        {503, R"("seller":0,"promise":"","rewards":[{"pid":20005,"count":1,"Id":0}],"family":10)",
         [&] { return hasFamily(11); }}, // as he has the other one by now
    };
    // The order of the cases counts: the last two have the same note, and the second of them finds
    // family 10 taken by the first and brings 11.
    for (const auto& [item, note, isThere] : cases) {
        phone->NextPurchase().AfterRestart();
        // Doubled braces stand for single ones in the result. The note goes in as an argument, so
        // its own braces are not read as places to fill.
        GameEntry::Platform->ToPay(
            item, {}, Engine::Format(R"({{"shopId":{0},"source":20012,{1},"tickets":[]}})", item, std::string(note)));
        RestartShop();
        EXPECT_TRUE(isThere()) << note;
    }
}

TEST_F(QelShopServiceTest, EachPriceIsPaidInItsOwnWay)
{
    constexpr ButtonType Normal = ButtonType::ButtonType_Normal, Video = ButtonType::ButtonType_ADS;
    const struct
    {
        int id;
        ButtonType type;
        // Each case starts with 1000 gold and 20 diamonds; 206, for one, takes 10 diamonds and
        // brings 400 gold. After a video the buyer hears before the delivery is told, with the
        // other prices after it. The unknown type 2 sells nothing.
        const char *purse, *heard;
    } cases[] = {
        {101, Normal, "1100 gold 20 diamonds", "told 101 bought 101 "},   // free
        {102, Normal, "1080 gold 20 diamonds", "bought 102 told 102 "},   // a video
        {206, Normal, "1400 gold 10 diamonds", "told 206 bought 206 "},   // diamonds
        {1901, Normal, "500 gold 20 diamonds", "told 1901 bought 1901 "}, // gold
        {410, Normal, "850 gold 20 diamonds", "told 410 bought 410 "},    // gold or a video
        {410, Video, "1000 gold 20 diamonds", "bought 410 told 410 "},
        {410, ButtonType(2), "1000 gold 20 diamonds", ""},
    };
    const int clears = Player().GetProp(PropEnumType::ClearItem);
    for (const auto& [id, type, purse, heard] : cases) {
        Own(1000, 20);
        Buy(id, type);
        // Time for a video to end before purse and calls are compared.
        Kit::Frame::RunFor(5);
        EXPECT_EQ(Purse(), purse) << id;
        EXPECT_EQ(Heard(), heard) << id;
    }
    // 410 was sold twice, for gold and for a video.
    EXPECT_EQ(Player().GetProp(PropEnumType::ClearItem), clears + 2);

    for (const int id : {206, 410, 1901}) {
        // Just short of the cheapest price of either kind below, 150 gold and 10 diamonds.
        Own(99, 9);
        Buy(id);
        // Emptied each round, so a form left from the item before can't pass for this one's.
        EXPECT_EQ(std::exchange(forms, {}).back(), UIFormId::ShopInsufficientPropForm);
        // Nothing heard adds nothing to the text, so one comparison covers both: nothing was taken
        // and nothing delivered.
        EXPECT_EQ(Purse() + Heard(), "99 gold 9 diamonds");
    }
}

TEST_F(QelShopServiceTest, WhatIsPaidAndWhatIsBoughtAreStoredTogether)
{
    // Brings the number to exactly 3, whatever the player started with.
    Player().AddProp(PropEnumType::ClearItem, 3 - Player().GetProp(PropEnumType::ClearItem));
    Own(1000, 0);
    std::string meanwhile;
    Shop().ToPay(&Item(410), UIFormId::ShopForm, ButtonType::ButtonType_Normal,
                 {&buyer, [&meanwhile](QelShopData*) { meanwhile = Stored(); }});
    // While the buyer is being called, storage holds neither the payment nor the goods. A game
    // that died here would start again as if nothing had been bought.
    EXPECT_EQ(meanwhile, "1000 gold 3 wands");
    // 1000 less 150 gold, and one wand more: both changes were written by the time ToPay returned.
    EXPECT_EQ(Stored(), "850 gold 4 wands");
}

TEST_F(QelShopServiceTest, LimitsEndWithTheDay)
{
    // The gold is renewed each time, so the fourth purchase fails by the limit and not by the
    // price.
    for (int i = 0; i < 4; ++i) // 1901 is sold three times a day
        Own(500, 0), Buy(1901);
    EXPECT_EQ(Heard(), "told 1901 bought 1901 told 1901 bought 1901 told 1901 bought 1901 ");
    EXPECT_EQ(forms.back(), UIFormId::MsgTip);
    EXPECT_EQ(Item(1901).ShopStorageData().mBuyCount, 1); // kept with the last one
    RestartShop();
    // A restart on the same day doesn't give the three purchases back.
    EXPECT_FALSE(Item(1901).TodayIsBuy());
    PassHours(12); // midnight
    Kit::Frame::RunFor(2);
    EXPECT_TRUE(Item(1901).TodayIsBuy());

    Buy(601); // once and for all
    PassHours(48);
    RestartShop();
    EXPECT_FALSE(Item(601).TodayIsBuy());
}

TEST_F(QelShopServiceTest, ADiscountedItemIsSoldAsACheaperOne)
{
    Qel::QelPayData details;
    details.mPrice = "2,99 €";
    // Belongs to 213, so 203 keeps its own price until it is sold as 213.
    Shop().AddPayData(213, details);
    EXPECT_EQ(Item(203).GetGoodsPriceByString(), "4.99");
    Discount(203, 213);
    EXPECT_EQ(Item(203).GetGoodsPriceByString(), "2,99 €");
    EXPECT_EQ(Item(203).GetGoodsPriceByNum(), 2.99f);

    // The discount is used up by the purchase before the answer comes, so the restarted shop has
    // to know from its own notes that 213 was ordered for 203.
    phone->NextPurchase().AfterRestart();
    Buy(203);
    EXPECT_EQ(phone->Asked("toPay").size(), 1);
    RestartShop();
    EXPECT_EQ(Heard(), "told 203 "); // though the store only knows of 213
    // Counted with the price that was paid and not with the 4.99 of 203.
    EXPECT_EQ(Shop().GetPaySuccessAmount(), 2.99f);

    Discount(203, 213);
    Buy(203);
    EXPECT_EQ(Item(203).GetGoodsPriceByString(), "4.99"); // used up
    // An id that no item has leaves 203 at its own price.
    Discount(203, 99'999);
    EXPECT_EQ(Item(203).GetGoodsPriceByString(), "4.99"); // by a slip in the table
}

TEST_F(QelShopServiceTest, PricesDrawnAnewAreNoDeliveries)
{
    // This event carries an item just as a sale does, yet listeners of ItemSold must not hear of
    // it.
    Qel::QelNotification::Push(nullptr, Shop_EventId, "AppShop_RefreshData", &Item(201));
    Kit::Frame::Run(0.01f);
    EXPECT_EQ(Heard(), "");
}

TEST_F(QelShopServiceTest, RemembersWhatWasPaid)
{
    Buy(201); // 0.99
    // 23 hours go past midnight, yet both purchases still make up one day's sum: 0.99 and 0.99 are
    // 1.98.
    PassHours(23);
    Buy(301); // 0.99
    EXPECT_FLOAT_EQ(Shop().GetDayPaySuccessAmount(), 1.98f);
    PassHours(2);
    RestartShop();
    EXPECT_EQ(Shop().GetLastBuy(), 2);
    Buy(202); // 2.99
    // The day's sum starts again 25 hours after the first purchase. The second one is just two
    // hours old but is left out as well, so the sum doesn't slide along with the clock. The total
    // keeps all three: 0.99, 0.99 and 2.99 are 4.97.
    EXPECT_FLOAT_EQ(Shop().GetDayPaySuccessAmount(), 2.99f);
    EXPECT_FLOAT_EQ(Shop().GetPaySuccessAmount(), 4.97f);
    EXPECT_EQ(Shop().GetPaySuccessCount(), 3);
}

TEST_F(QelShopServiceTest, APackBringsTheFirstFamilyThatIsMissing)
{
    for (int i = 0; i < 2; ++i) {
        // Kept from before the delivery, because asking again afterwards would name the next
        // missing family. The second round shows that it does move on.
        const QelElementDevelopData* family = Item(503).CreatOtherRewardData();
        ASSERT_TRUE(family && !family->IsCollect());
        Shop().ShowRewardForm(&Item(503), UIFormId::ShopForm, false);
        EXPECT_TRUE(family->IsCollect());
    }
}
