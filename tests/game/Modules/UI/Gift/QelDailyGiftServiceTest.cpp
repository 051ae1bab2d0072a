/*
 * Buys daily gifts through the shop and checks the purse, the reward form and the red mark
 * afterwards. Bought sets the purse to nothing first, so the text it returns is the yield of one
 * purchase. PassHours(24) followed by RestartShop makes a new day.
 */
#include "game/Modules/UI/Gift/Service/QelDailyGiftService.h"

#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

namespace {

constexpr int Morning = 701, Midday = 702, Evening = 703, All = 704;

class QelDailyGiftServiceTest : public PlayedShop
{
protected:
    static QelDailyGiftService& Gifts() { return QelDailyGiftService::Instance(); }

    std::string Bought(int id)
    {
        Own(0, 0);
        forms.clear();
        Buy(id);
        Kit::Frame::RunFor(0.1f);
        return Purse();
    }
    auto RewardsShown() const { return std::ranges::count(forms, UIFormId::CommonRewardForm); }
};

}

TEST_F(QelDailyGiftServiceTest, EachIsBetterEveryTimeAndComesBackWithTheNextDay)
{
    // The yield climbs with each day and then stays at its top, which is why 700 stands here
    // twice.
    for (const char* gold : {"500", "600", "700", "700"}) {
        EXPECT_FALSE(Gifts().ListData()[0].IsClaim());
        EXPECT_EQ(Bought(Morning), std::string(gold) + " gold 0 diamonds");
        EXPECT_EQ(RewardsShown(), 1);
        RestartShop();
        EXPECT_TRUE(Gifts().ListData()[0].IsClaim());
        PassHours(24);
        RestartShop();
    }
}

TEST_F(QelDailyGiftServiceTest, AllMeansThoseThatAreLeft)
{
    EXPECT_EQ(Bought(Morning), "500 gold 0 diamonds");
    EXPECT_FALSE(Gifts().IsClaimAll());
    EXPECT_EQ(Bought(All), "1200 gold 15 diamonds");
    EXPECT_EQ(RewardsShown(), 1);
    EXPECT_TRUE(Gifts().IsClaimAll());

    RestartShop();
    EXPECT_TRUE(Gifts().IsClaimAll());
    // With none left to claim, the payment still yields more than the 1200 gold for the two that
    // were left.
    EXPECT_EQ(Bought(All), "2000 gold 18 diamonds") << "paid for, though the answer came too late for today's";
}

TEST_F(QelDailyGiftServiceTest, TogetherIsAnOfferWhileItSavesSomething)
{
    // The values fit prices of about 1, 2 and 3 against 4 for all: 1 - 4/6 gives 33, without
    // Morning 1 - 4/5 gives 20, without Evening 1 - 4/3 falls below zero. With all taken the
    // answer is 0.
    const std::pair<std::vector<int>, int> cases[] = {
        {{}, 33},         {{Morning}, 20},          {{Midday}, 0},
        {{Evening}, -34}, {{Morning, Midday}, -33}, {{Morning, Midday, Evening}, 0}};
    for (const auto& [taken, percent] : cases) {
        for (const int id : taken)
            Bought(id);
        EXPECT_EQ(Gifts().SavingTogether(), percent) << taken.size();
        PassHours(24);
        RestartShop();
    }
}

TEST_F(QelDailyGiftServiceTest, ItsMarkGoesWithALookAndComesWithTheDay)
{
    const auto hasMark = [] {
        return QelRedPointService::Instance().GetRedPointState(RedPointType::DailyGift_RedPoint);
    };
    Gifts();
    EXPECT_TRUE(hasMark());
    // Despite its name this call takes the mark away, and the restart below must not bring it back
    // on the same day.
    Gifts().ShowRedPoint();
    EXPECT_FALSE(hasMark());
    RestartShop();
    Gifts();
    EXPECT_FALSE(hasMark());
    PassHours(24);
    RestartShop();
    Gifts();
    EXPECT_TRUE(hasMark());
}
