#include "framework/DataBase/QelSettingHelper.h"
#include "game/Base/GameEntry.h"
#include "game/Modules/UI/PastGift/Service/QelPastGiftService.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

using OldOrdersTest = PlayedShop;

// The player's data as version 1.0 left them, while the store still owes an answer for each of these.
TEST_F(OldOrdersTest, WhatAnOlderGameHasNotedIsPaidAsItWasNoted)
{
    Qel::QelSettingHelper& settings = *Qel::QelGameEntryBase::Setting;
    settings.SetString("QelPurchasesKey",
                       R"({"mKept":[],"mFailed":[],"mOrders":[],"mAsked":[1701,1701,2001,1401,212]})");
    for (const auto& [payId, item] : {std::pair{1701, 1701}, {2001, 2001}, {1401, 1401}, {212, 202}, {201, 201}})
        settings.SetInt("ShopSoldAs" + std::to_string(payId), item);
    settings.SetString("SoldAsOwner1701", "PastGiftSoldAs");
    settings.SetString("PastGiftSoldAs", R"({"1701":20})"); // the last of two series
    settings.SetString("SoldAsOwner2001", "PushGiftSoldAs");
    settings.SetString("PushGiftSoldAs", R"({"2001":{"ActivityReward":[{"pid":20005,"count":7}]}})");
    settings.SetString("SoldAsOwner1401", "InfiniteGiftSoldAs");
    settings.SetString("InfiniteGiftSoldAs", R"({"1401":2})"); // 900 gold, 8 diamonds
    RestartShop();

    Own(0, 0);
    int order = 0;
    // 1500 gold and 15 diamonds come with each series, 1800 gold with the discount.
    for (const int payId : {1701, 1701, 2001, 1401, 212})
        phone->Tell("PaymentReturnData", R"({"mStatus":1,"mPayId":)" + std::to_string(payId) + R"(,"mOrderId":")" +
                                             std::to_string(++order) + "\"}");
    EXPECT_EQ(Heard(), "told 1701 told 1701 told 2001 told 1401 told 202 ");
    EXPECT_EQ(Purse(), "5707 gold 38 diamonds");
    EXPECT_TRUE(QelPastGiftService::Instance().IsBuyAll());
    EXPECT_FALSE(GameEntry::Setting->HasSetting("PastGiftSoldAs"));
}
