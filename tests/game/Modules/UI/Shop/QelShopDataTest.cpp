#include "game/Modules/UI/Shop/Data/QelShopData.h"

#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

namespace {

constexpr int FreeGold = 101, Tickets = 1901; // once a day, and three times

class QelShopDataTest : public PlayedShop
{
protected:
    // The phone's clock shows another time at the next start.
    void ComeBackIn(double days)
    {
        PassHours(24 * days);
        RestartShop();
    }
};

}

TEST_F(QelShopDataTest, ADayBeginsBeforeItsFirstCount)
{
    Own(5000, 0);
    Buy(Tickets);
    Buy(Tickets);
    PassHours(13); // midnight has passed, and nobody has told the shop yet
    Buy(Tickets);
    Kit::Frame::RunFor(2);
    EXPECT_EQ(Item(Tickets).ShopStorageData().ReceiveCount(), 1);
}

TEST_F(QelShopDataTest, NobodyGainsADayByTheClock)
{
    Buy(FreeGold);
    ComeBackIn(1);
    Buy(FreeGold);
    ComeBackIn(-1);
    EXPECT_FALSE(Item(FreeGold).TodayIsBuy());
    ComeBackIn(1);
    EXPECT_FALSE(Item(FreeGold).TodayIsBuy()) << "that day was had already";
    ComeBackIn(1);
    EXPECT_TRUE(Item(FreeGold).TodayIsBuy());

    constexpr double Years = 3 * 365; // whose clock was altogether wrong doesn't wait for so long
    ComeBackIn(Years);
    Buy(FreeGold);
    ComeBackIn(-Years);
    EXPECT_FALSE(Item(FreeGold).TodayIsBuy());
    ComeBackIn(1);
    EXPECT_TRUE(Item(FreeGold).TodayIsBuy());
}
