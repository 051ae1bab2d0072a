/*
 * Follows the discount of row 1 from its start at level 3 through a restart, a purchase and a
 * pause to the next one. Time is passed by hand, and the frames run afterwards let the service
 * notice it. Two shorter tests check that the shop's red point stays off once the shelves were
 * seen, and that a damaged record doesn't keep discounts from starting.
 */
#include "game/Modules/UI/Shop/Service/QelDiscountService.h"

#include "framework/Util/QelTimeUtils.h"
#include "game/Model/DataTable/QelShopInfo.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

namespace {

constexpr int Gold = 1; // the row of DiscountInfo; open from level 3 on

// Discounts run for 48 hours and pause for 48.
class QelDiscountServiceTest : public PlayedShop
{
protected:
    static void ReachLevel(int level)
    {
        while (Player().GetLevel() < level)
            Player().LevelUp();
        Kit::Frame::Run(0.01f);
    }
    // Gives null while the discount isn't running, so the result serves both as a yes or no and as
    // the data.
    static const QelDiscountData* Running()
    {
        const QelDiscountData* discount = QelDiscountService::Instance().GetDiscountData(Gold);
        return QelDiscountService::isActionTime(discount) ? discount : nullptr;
    }
    static std::int64_t Begin() { return QelDiscountService::Instance().GetDiscountData(Gold)->mPreviewEndTime; }
};

}

TEST_F(QelDiscountServiceTest, AfterEachDiscountComesAPauseAndThenAnother)
{
    ReachLevel(2);
    EXPECT_FALSE(Running());
    ReachLevel(3);
    ASSERT_TRUE(Running());
    // Copied, because the id is still needed after the restart, to compare and to buy.
    const int id = Running()->mShopId, soldAs = Running()->mDiscountId;
    // The item keeps its id in the shop but costs what the cheaper item mDiscountId costs.
    EXPECT_EQ(Item(id).GetGoodsPriceByNum(), Item(soldAs).Info().Cost);
    EXPECT_LT(Item(soldAs).Info().Cost, Item(id).Info().Cost);

    PassHours(20);
    RestartShop();
    ReachLevel(4);
    ASSERT_TRUE(Running());
    EXPECT_EQ(Running()->mShopId, id) << "one that runs goes on";

    Buy(id);
    EXPECT_FALSE(Running());
    const std::int64_t begin = Begin();
    // The purchase ends the discount early, and the next one is more than a day away.
    EXPECT_GT(begin, Qel::QelTimeUtils::CurrentTimeMillis() + 24 * Days::Hour);
    PassHours(30);
    RestartShop();
    ReachLevel(5);
    EXPECT_EQ(Begin(), begin) << "playing every day doesn't put it off";

    // 30 and 20 hours make 50 since the purchase, which is past the pause of 48.
    PassHours(20);
    Kit::Frame::RunFor(2);
    EXPECT_TRUE(Running());
    // Another 48 hours end this discount too, and the beginning moves on to the one after it.
    PassHours(48);
    Kit::Frame::RunFor(2);
    EXPECT_FALSE(Running());
    EXPECT_GT(Begin(), begin);
}

TEST_F(QelDiscountServiceTest, MarksTheShopUntilThePlayerHasLooked)
{
    QelDiscountService& discounts = QelDiscountService::Instance();
    ReachLevel(3);
    EXPECT_TRUE(discounts.InitRedPoint(DiscountIdType::App_ShopDiscount));
    discounts.ShelvesSeen();
    RestartShop();
    EXPECT_FALSE(QelDiscountService::Instance().InitRedPoint(DiscountIdType::App_ShopDiscount));
}

TEST_F(QelDiscountServiceTest, ADamagedRecordBeginsAnew)
{
    // The text breaks off inside an object, so it can't be read as JSON.
    Qel::QelGameEntryBase::Setting->SetString("DiscountStorageKey", "{\"1\":{\"ShopId\":");
    RestartShop();
    ReachLevel(3);
    EXPECT_TRUE(Running());
}
