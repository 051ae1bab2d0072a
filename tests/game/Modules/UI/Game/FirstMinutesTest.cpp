#include "engine/base/Format.h"
#include "tests/game/Modules/UI/Game/PlayedStory.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>

using namespace Lumara;

namespace {

// A new player's first levels.
class FirstMinutesTest : public PlayedStory
{
protected:
    static void Follow(int levelsBetween);

private:
    // The first star is of the player's own making, and the win comes neither halfway nor with the last goods.
    static bool IsEven(const Course& course)
    {
        constexpr int OwnMerges = 3;
        const float part = float(course.merged) / float(course.all);
        return (course.stars == 0 || course.untilStar >= OwnMerges) &&
               (!course.IsWon() || (part >= 0.5f && part <= 0.9f));
    }
};

}

// Goes to the goods before every so many levels, or never. FIRST_MINUTES=1 prints how each level goes. Each has its own
// pace, which changes a little with every price: only a few may be over too soon, or drag on.
void FirstMinutesTest::Follow(int levelsBetween)
{
    constexpr int Last = 12, Early = 6, Few = 3;
    std::string odd;
    bool isLedToGoods = false; // by the page that follows on a star or two
    for (int level = 1; level <= Last; ++level) {
        VisitGoods(level, levelsBetween);
        const Course course = PlayWithBoosts(level);
        if (std::getenv("FIRST_MINUTES"))
            std::printf("level %2d: %2d of %2d threes, first star after %2d, %3.0f s sorting, %2.0f s film, %d stars, "
                        "power %.0f, gold %.0f\n",
                        level, course.merged, course.all, course.untilStar, course.sorting, course.film, course.stars,
                        Player().GetPropByFloat(PropEnumType::Power), Player().GetPropByFloat(PropEnumType::Gold));
        GoOn(course.IsWon());
        if (level == 1)
            continue; // the guide's
        SCOPED_TRACE(Engine::Format("level {0}", level));
        EXPECT_GT(course.sorting, course.film);
        if (!IsEven(course))
            odd += Engine::Format("level {0}: first star after {1}, {2} of {3} threes\n", level, course.untilStar,
                                  course.merged, course.all);
        EXPECT_TRUE(level > Early || course.stars >= (levelsBetween > 0 ? 3 : 1)) << course.stars << " stars";
        EXPECT_TRUE(isLedToGoods || course.stars > 0);
        isLedToGoods |= !course.IsWon();
    }
    EXPECT_LE(std::ranges::count(odd, '\n'), Few) << odd;
}

TEST_F(FirstMinutesTest, AllGoldGoesIntoGoodsAtOnce)
{
    Follow(1);
}

// Whenever the home page comes up by itself.
TEST_F(FirstMinutesTest, GoodsAreImprovedNowAndThen)
{
    Follow(3);
}

TEST_F(FirstMinutesTest, GoodsAreNeverImproved)
{
    Follow(0);
}
