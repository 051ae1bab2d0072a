/*
 * Follows the World Cup offer over ninety days and through a purchase that is answered after the
 * game was closed. The offer begins at level 40 and is renewed by CheckUnlock, so the tests move
 * the clock and then ask for that check. What was paid for is looked up in the album and in the
 * shop's own record.
 */
#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"

#include "framework/Util/QelTimeUtils.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

#include <algorithm>

using namespace Lumara;

namespace {

constexpr int Pack = 1811;

class QelWorldCupGiftServiceTest : public PlayedShop
{
protected:
    static QelWorldCupGiftService& Offer() { return QelWorldCupGiftService::Instance(); }
    static void ReachLevel(int level)
    {
        while (Player().GetLevel() < level)
            Player().LevelUp();
    }
    static double HoursLeft()
    {
        return double(Offer().WorldCupGiftData().EndTimes - Qel::QelTimeUtils::CurrentTimeMillis()) / 3'600'000;
    }
};

}

TEST_F(QelWorldCupGiftServiceTest, OneOfferFollowsTheOtherForAQuarterOfAYear)
{
    Offer().CheckUnlock();
    EXPECT_FALSE(Offer().IsOffered()) << "too early";
    ReachLevel(40);
    Offer().CheckUnlock();
    // Compared exactly: the clock must not move even a millisecond between the check and this
    // line.
    EXPECT_EQ(HoursLeft(), 48);
    for (int day = 1; day <= 90; ++day) {
        PassHours(24);
        if (day % 3 == 0)
            Restart();
        Offer().CheckUnlock();
        ASSERT_TRUE(Offer().IsOffered());
        // After the first day 24 of 48 hours are left. After the second none are, so a new offer
        // has begun with its full 48.
        ASSERT_EQ(HoursLeft(), day % 2 == 1 ? 24 : 48) << "day " << day;
    }
}

TEST_F(QelWorldCupGiftServiceTest, WhatIsPaidWhileTheGameIsClosedIsInTheAlbum)
{
    ReachLevel(40);
    Offer().CheckUnlock();
    phone->NextPurchase().After(5);
    Buy(Pack);
    // More than twice the 48 hours of the offer, so the answer finds it over and has to grant the
    // photographs all the same.
    PassHours(100); // it runs out meanwhile
    RestartShop();
    Kit::Frame::RunFor(6);
    EXPECT_TRUE(Offer().IsBuy());
    EXPECT_FALSE(Offer().IsOffered());
    EXPECT_EQ(std::ranges::count(forms, UIFormId::CommonRewardPhotoForm), 1);
    const QelPhotoSeriesInfo* series = QelPhotoService::Instance().GetSeriesInfo(Offer().SeriesId());
    EXPECT_TRUE(QelPhotoService::IsSeriesShown(series, UIFormId::PhotoForm));
    RestartShop();
    Kit::Frame::RunFor(6);
    EXPECT_EQ(Item(Pack).ShopStorageData().ReceiveCount(), 1) << "once is enough";
}
