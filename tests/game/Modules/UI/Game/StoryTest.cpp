#include "engine/base/Format.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "tests/game/Modules/UI/Game/PlayedStory.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>

using namespace Lumara;

namespace {

constexpr int LastLevel = 40;

// All levels, for players who go to their goods before every so many of them, or never.
class StoryTest : public PlayedStory, public testing::WithParamInterface<int>
{
protected:
    static bool IsOpen(const QelPhotoMainData& place)
    {
        const QelPhotoSeriesInfo* series = QelPhotoService::Instance().GetSeriesInfo(place.Info->Series);
        return place.IsUnlock() && PhotoCatalogue::IsSeriesShown(series, UIFormId::PhotoForm);
    }

    // Of all games that end with a cleared board.
    static int Wins(int level, const QelPhotoMainData& place)
    {
        int wins = 0;
        for (int game = 0; game < Games; ++game)
            wins += Play(level, place, game).IsWon();
        return wins;
    }

    static constexpr float Pace = 0.9f; // a move every 1.8 seconds; calm players take two
};

}

TEST_P(StoryTest, WhoeverClearsTheBoardOfAnEasyOrFairPlaceWinsIt)
{
    int fair = 0, won = 0;
    std::string lost;
    for (int level = 1; level <= LastLevel; ++level) {
        VisitGoods(level, GetParam());
        for (const auto& place : QelPhotoService::Instance().AllChapters()) {
            const ChallengeMode mode = IsOpen(*place) ? place->GetChallengeMode() : ChallengeMode::None;
            if (mode != ChallengeMode::Simple && mode != ChallengeMode::Medium)
                continue;
            const int wins = Wins(level, *place);
            const std::string what =
                Engine::Format("chapter {0} in level {1}: {2} of {3}\n", place->Info->Id(), level, wins, Games);
            if (mode == ChallengeMode::Simple) {
                EXPECT_EQ(wins, Games) << what;
                continue;
            }
            fair += Games;
            won += wins;
            lost += wins < Games ? what : "";
        }
        GoOn(true);
    }
    EXPECT_GE(won, fair - fair / 20) << lost;
}

// STORY=1 prints how each level goes.
TEST_P(StoryTest, MostLevelsAreAWalkAndSomeAreClose)
{
    constexpr int Gentle = 10;
    constexpr float Close = 0.42f, Walk = 0.48f;
    int close = 0, last = 0;
    for (int level = 1; level <= LastLevel; ++level) {
        VisitGoods(level, GetParam());
        const Course course = PlayWithBoosts(level);
        const float left = 1 - Pace * course.sorting / course.clock;
        const bool isWon = course.IsWon() && left > 0;
        if (std::getenv("STORY"))
            std::printf("level %2d: %5.0f of %5.0f points, %d of %d threes, %2.0f %% of %.0f s left%s\n", level,
                        course.points, course.asked, course.merged, course.all, 100 * left, course.clock,
                        isWon ? "" : ", lost");
        GoOn(isWon);
        if (GetParam() != 1)
            continue;
        SCOPED_TRACE(Engine::Format("level {0}", level));
        EXPECT_TRUE(isWon);
        if (left > Close) {
            EXPECT_GT(left, Walk);
            continue;
        }
        EXPECT_GT(level, Gentle);
        EXPECT_GT(level - last, 2) << "there is time to breathe";
        last = level;
        ++close;
    }
    if (GetParam() == 1) {
        EXPECT_NEAR(close, (LastLevel - Gentle) / 5, 1);
    }
}

INSTANTIATE_TEST_SUITE_P(GoldGoesIntoGoods, StoryTest, testing::Values(1, 3, 0), [](const auto& habit) {
    return std::string(habit.param == 0 ? "Never" : habit.param == 1 ? "AtOnce" : "NowAndThen");
});
