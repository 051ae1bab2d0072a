/*
 * Feeds offers to the push gift service as remote values, buys them, and lets hours pass to see
 * which are listed. Entry writes one offer as JSON, Hear delivers the text, and Listed gives the
 * ids in the order of the list. Time passing alone isn't enough: PushGiftInfoHandle, called
 * afterwards, ends offers and starts them again. Late answers from the store are tested across
 * restarts.
 */
#include "game/Modules/UI/PushGift/Service/QelPushGiftService.h"

#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

namespace {

class QelPushGiftServiceTest : public PlayedShop
{
protected:
    void SetUp() override
    {
        PlayedShop::SetUp();
        Own(0, 0);
    }
    static QelPushGiftService& Offers() { return QelPushGiftService::Instance(); }
    // 500 gold for a day, and then a day without.
    static std::string Entry(int id, int kind, const std::string& more = "")
    {
        // The extra text comes last, so a field repeated there replaces the one written before it.
        return R"({"ActivityId":)" + std::to_string(id) + R"(,"ActivityType":)" + std::to_string(kind) +
               R"(,"ActivityShopId":2001,"ActivityDurationTime":24,"ActivityCD":24,)" +
               R"("reward":[{"pid":20005,"count":500}])" + more + "}";
    }
    void Hear(const std::string& key, const std::string& value)
    {
        phone->SetRemoteValue(key, value);
        // Makes sure that the service exists to take in the value.
        Offers();
        Kit::Frame::RunFor(0.1f);
    }
    static std::string Listed()
    {
        std::string ids;
        for (const QelPushGiftDataItem& offer : Offers().GetList())
            ids += std::to_string(offer.ActivityId) + " ";
        return ids;
    }
};

}

TEST_F(QelPushGiftServiceTest, OneOfAKindUntilItIsBoughtOrHasPaused)
{
    Hear("PushGift_Gold", "[" + Entry(1, 2) + "," + Entry(2, 2) + "," + Entry(3, 5) + "]");
    Hear("PushGift_Props", "[" + Entry(4, 5) + "]");
    // One offer of a kind runs at a time, even across two keys: 2 waits behind 1, and 4 behind 3.
    EXPECT_EQ(Listed(), "1 3 ");
    EXPECT_TRUE(Offers().IsHomeJumpOpen());
    Offers().SetIsOpenHomeFalse();
    EXPECT_FALSE(Offers().IsHomeJumpOpen());

    Offers().SendPay(Offers().GetList().front());
    EXPECT_EQ(Purse(), "500 gold 0 diamonds");
    EXPECT_EQ(Listed(), "3 ");
    Offers().PushGiftInfoHandle();
    EXPECT_EQ(Listed(), "3 1 ") << "the next may come at once";

    // Past the 24 hours of the offers but within their pause of 24 more, so nothing is listed. The
    // second wait makes 49 hours, beyond both.
    PassHours(25);
    Offers().PushGiftInfoHandle();
    EXPECT_EQ(Listed(), "");
    PassHours(24);
    Offers().PushGiftInfoHandle();
    EXPECT_EQ(Listed(), "1 3 ");
}

TEST_F(QelPushGiftServiceTest, ASlipCostsItsOwnOfferOnly)
{
    for (const char* broken :
         {R"("ActivityShopId":99999)", R"("ActivityDurationTime":0)", R"("ActivityDurationTime":"long")",
          R"("ActivityType":9)", R"("discount":400)", R"("reward":[{"pid":1,"count":5}])",
          R"("reward":[{"pid":20005,"count":-5}])", R"("reward":[])", R"("ActivitCondtion":"QelCond.Nobody > 1")",
          R"("ActivitCondtion":"System.Exit")", R"("ActivitCondtion":"QelCond.User_Pay > 0")"}) {
        // Both offers are of kind 3, so a broken first one that got through would keep the second
        // off the list. The number and the null between them must be skipped as well. The last
        // condition can be read but doesn't hold for a player who has paid nothing.
        Hear("PushGift_Mix", "[" + Entry(1, 3, std::string(",") + broken) + ",7,null," + Entry(2, 3) + "]");
        EXPECT_EQ(Listed(), "2 ") << broken;
        // 24 hours of running and 24 of pause are over after 49, so offer 2 can start again in the
        // next round.
        PassHours(49);
    }
    for (const char* text : {"", "no list", "{}", "[]", "null"}) {
        Hear("PushGift_Mix", text);
        EXPECT_EQ(Listed(), "") << text;
    }
}

TEST_F(QelPushGiftServiceTest, ALateAnswerFindsItsOfferAfterTheEnd)
{
    Hear("PushGift_Gold", "[" + Entry(1, 2) + "]");
    phone->NextPurchase().AfterRestart();
    Offers().SendPay(Offers().GetList().front());
    EXPECT_EQ(Purse(), "0 gold 0 diamonds");
    // The offer ended long before the answer comes, so the reward can't be taken from the running
    // list.
    PassHours(24 * 20);
    RestartShop();
    Kit::Frame::RunFor(1);
    phone->TellWhatWasBought();
    EXPECT_EQ(Purse(), "500 gold 0 diamonds");
    EXPECT_EQ(std::ranges::count(forms, UIFormId::CommonRewardForm), 1);
}

TEST_F(QelPushGiftServiceTest, TheAnswerBelongsToTheOfferThatWasAskedForFirst)
{
    Hear("PushGift_Gold", "[" + Entry(1, 2) + "," + Entry(2, 5, R"(,"reward":[{"pid":20006,"count":9}])") + "]");
    phone->NextPurchase().After(2);
    // A copy, because buying changes the service's own list while both offers are still needed.
    const auto offers = Offers().GetList();
    Offers().SendPay(offers[0]);
    Offers().SendPay(offers[1]); // at the same price
    Kit::Frame::RunFor(3);
    // Both offers have the same shop item, so the answer can't tell them apart. It settles the one
    // asked for first, and the other stays listed unpaid.
    EXPECT_EQ(Purse(), "500 gold 0 diamonds");
    EXPECT_EQ(Listed(), "2 ");
}

// A day with the offer, and one without.
TEST_F(QelPushGiftServiceTest, AQuarterOfAYear)
{
    Hear("PushGift_Gold", "[" + Entry(1, 2) + "]");
    int days = 0;
    for (int day = 0; day < 90; ++day) {
        days += !Listed().empty();
        PassHours(24);
        // Restarts fall on days with the offer and days without, so both the running time and the
        // pause must be stored.
        if (day % 7 == 0)
            RestartShop();
        Offers().PushGiftInfoHandle();
    }
    // Two days make a round, one with the offer: 90 / 2 = 45. A restart that began a round anew
    // would shift the count.
    EXPECT_EQ(days, 45);
}
