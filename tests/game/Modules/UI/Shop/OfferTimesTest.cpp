#include "framework/Util/QelTimeUtils.h"
#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"
#include "game/Modules/UI/Gift/Service/QelBeginnerService.h"
#include "game/Modules/UI/Gift/Service/QelContPurService.h"
#include "game/Modules/UI/Gift/Service/QelGoldGiftService.h"
#include "game/Modules/UI/IndDay/Service/QelIndDayGiftService.h"
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"
#include "game/Modules/UI/WorldCupGift/Service/QelWorldCupGiftService.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

#include <map>

using namespace Lumara;

namespace {

// What a player sees who looks at an offer: when it ends; 0 while there is none.
struct Offer
{
    const char* name;
    double longest; // hours
    std::int64_t (*end)();
};

constexpr Offer Offers[] = {
    {"gold", 2,
     [] {
         QelGoldGiftService& gold = QelGoldGiftService::Instance();
         gold.CheckPopUpForm(false, true);
         return gold.IsRunning() ? gold.GoldGiftData().EndTime : 0;
     }},
    {"beginner", 72,
     [] {
         QelBeginnerService& packs = QelBeginnerService::Instance();
         packs.UpdataTimes();
         return packs.Pack() ? packs.GetBeginnerData()->mShowEndTime : 0;
     }},
    {"three days", 72,
     [] {
         QelContPurService& packs = QelContPurService::Instance();
         return packs.IsActivityOpen() ? packs.ContPurStorageData().ActivityEndTimer : 0;
     }},
    {"ladder", 48,
     [] {
         QelAdActivityService& ladder = QelAdActivityService::Instance();
         return ladder.IsOpen() ? ladder.AdActivityStorageData().ActivityEndTimer : 0;
     }},
    {"single series", 48,
     [] {
         QelWorldCupGiftService::Instance().CheckUnlock();
         return QelWorldCupGiftService::Instance().WorldCupGiftData().EndTimes;
     }},
    {"carousel", 72,
     [] {
         QelIndDayGiftService& series = QelIndDayGiftService::Instance();
         series.EndTimesStr(); // the first look may begin the next round
         return series.EndTimesStr().empty() ? 0 : series.IndDayGiftData().EndTimes;
     }},
    {"chain", 72,
     [] {
         QelInfiniteGiftService::Instance().CheckGiftEndTime();
         return QelInfiniteGiftService::Instance().InfiniteGiftStorage().mGiftTimesEnd;
     }},
};

class OfferTimesTest : public PlayedShop
{
protected:
    void SetUp() override
    {
        PlayedShop::SetUp();
        while (Player().GetLevel() < 37)
            Player().LevelUp();
    }
    static double HoursLeft(const Offer& offer)
    {
        return double(offer.end() - Qel::QelTimeUtils::CurrentTimeMillis()) / 3'600'000;
    }
};

}

// Somebody who looks in once a day and buys nothing.
TEST_F(OfferTimesTest, AQuarterOfAYear)
{
    std::map<std::string, int> days;
    for (int day = 0; day < 90; ++day) {
        for (const Offer& offer : Offers) {
            const double left = HoursLeft(offer);
            days[offer.name] += left > 0;
            ASSERT_LE(left, offer.longest) << offer.name << " on day " << day;
        }
        PassHours(24.01);
        if (day % 3 != 0)
            RestartShop();
    }
    const std::map<std::string, int> expected = {{"gold", 1},    {"beginner", 6},       {"three days", 39},
                                                 {"ladder", 36}, {"single series", 90}, {"carousel", 54},
                                                 {"chain", 90}};
    EXPECT_EQ(days, expected);
}

TEST_F(OfferTimesTest, NoneLastsLongerWhenTheClockIsPutBack)
{
    constexpr double Year = 365 * 24;
    PassHours(Year);
    for (const Offer& offer : Offers)
        offer.end();
    PassHours(-Year);
    RestartShop();
    for (const Offer& offer : Offers)
        EXPECT_LE(HoursLeft(offer), offer.longest) << offer.name;
}
