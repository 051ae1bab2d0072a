/*
 * Plays ninety days from level 39, counts for each offer the days on which it had time left, and
 * compares the counts with a fixed table. No offer may have more hours left than its own longest.
 */
#include "tests/game/Modules/UI/Shop/PlayedShop.h"
#include "tests/game/Modules/UI/Shop/ShownOffers.h"

#include <map>

using namespace Lumara;

namespace {

class OfferTimesTest : public PlayedShop
{
protected:
    void SetUp() override
    {
        PlayedShop::SetUp();
        while (Player().GetLevel() < 39)
            Player().LevelUp();
    }
};

}

// Somebody who looks in once a day and buys nothing.
TEST_F(OfferTimesTest, AQuarterOfAYear)
{
    std::map<std::string, int> days;
    for (int day = 0; day < 90; ++day) {
        for (const ShownOffer& offer : ShownOffer::All()) {
            const double left = offer.HoursLeft();
            // Adds 0 or 1, so an offer that was never open still gets an entry and would fail the
            // comparison.
            days[offer.name] += left > 0;
            ASSERT_LE(left, offer.longest) << offer.name << " on day " << day;
        }
        // The extra 0.01 hours move the daily visit by 0.9 hours over the ninety days.
        PassHours(24.01);
        // Days 0, 3, 6 and so on run into the next one without a restart, so both ways of passing
        // a day are tried.
        if (day % 3 != 0)
            RestartShop();
    }
    const std::map<std::string, int> expected = {{"gold", 1},    {"beginner", 6},       {"three days", 39},
                                                 {"ladder", 36}, {"single series", 90}, {"carousel", 54},
                                                 {"chain", 90}};
    EXPECT_EQ(days, expected);
}
