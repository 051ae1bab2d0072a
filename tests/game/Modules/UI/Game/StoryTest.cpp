#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"
#include "tests/game/Modules/UI/Game/PlayedStory.h"

#include <cstdio>
#include <cstdlib>

using namespace Lumara;

namespace {

constexpr int LastLevel = 40;

enum class Order
{
    OfTheStory,
    NewestFirst,
    ByChance
};

// Puts all gold into goods, watches no videos, and tries a place until it is won.
struct Somebody
{
    float move = 4; // seconds that one takes
    Order order = Order::OfTheStory;
    int bought = 0; // series
    bool hasStreaks = true;
    int mayLose = 3; // in a row
};

class StoryTest : public PlayedStory
{
protected:
    // For a player who goes to the goods before every so many levels, or never.
    static void ReadSigns(int levelsBetween);
    // To the end and some levels beyond. Answers how each was won. STORY=1 prints all tries.
    static std::vector<Course> PlayAll(const Somebody& who);

private:
    static int Wins(int board, const QelPhotoMainData& place);
    static void Buy(int series);
    static const QelPhotoMainData& Choose(Order order);
    static Course TryOnce(const Somebody& who, const QelPhotoMainData& place);
};

// Of all games that end with a cleared board, sorted in peace: combos are short then.
int StoryTest::Wins(int board, const QelPhotoMainData& place)
{
    int wins = 0;
    for (int game = 0; game < Games; ++game)
        wins += Play(board, place, game, {.move = 4}).IsWon();
    return wins;
}

// Whoever clears the board of an easy or fair place wins it: the one whose turn it is, and the first that the place may
// have kept.
void StoryTest::ReadSigns(int levelsBetween)
{
    int fair = 0, won = 0;
    std::string lost;
    for (int level = 1; level <= LastLevel; ++level) {
        VisitGoods(level, levelsBetween);
        for (const auto& place : QelPhotoService::Instance().AllChapters()) {
            const QelPhotoSeriesInfo* series = QelPhotoService::Instance().GetSeriesInfo(place->Info->Series);
            const bool isOpen = place->IsUnlock() && PhotoCatalogue::IsSeriesShown(series, UIFormId::PhotoForm);
            const ChallengeMode sign = isOpen ? place->GetChallengeMode() : ChallengeMode::None;
            if (sign != ChallengeMode::Simple && sign != ChallengeMode::Medium)
                continue;
            for (const int board : {place->Info->UnlockId, level}) {
                const int wins = Wins(board, *place);
                const std::string what = Engine::Format("chapter {0} in level {1} on board {2}: {3} of {4}\n",
                                                        place->Info->Id(), level, board, wins, Games);
                if (sign == ChallengeMode::Simple) {
                    EXPECT_EQ(wins, Games) << what;
                    continue;
                }
                fair += Games;
                won += wins;
                lost += wins < Games ? what : "";
            }
        }
        GoOn(true);
    }
    EXPECT_GE(won, fair - fair / 20) << lost;
}

void StoryTest::Buy(int series)
{
    for (int i = 0; i < series; ++i) // their covers come with them
        PlaceOf(LastLevel + 1 + i).GetPhotoDataList().front()->RequestCollect();
}

const QelPhotoMainData& StoryTest::Choose(Order order)
{
    std::vector<const QelPhotoMainData*> open;
    for (const auto& place : QelPhotoService::Instance().AllChapters()) {
        if (place->GetPhotoDataList().front()->IsCollect() && !place->IsAllCollect())
            open.push_back(&*place);
    }
    if (open.empty()) // the home page has one for whoever has won everything
        return *QelPhotoService::Instance().CheckHomeShowData().front()->GetPhotoMainData();
    if (order == Order::ByChance)
        return *open[std::size_t(Engine::RandomInt(0, int(open.size())))];
    return order == Order::OfTheStory ? *open.front() : *open.back();
}

Course StoryTest::TryOnce(const Somebody& who, const QelPhotoMainData& place)
{
    QelElementDevelopService::Instance().OnceClickUpGrade();
    if (!who.hasStreaks)
        QelWinningService::Instance().CalculateWinningNum(false);
    const Course course = Try(place, who.move);
    if (std::getenv("STORY"))
        std::printf("chapter %2d on board %2d: %5.0f of %5.0f points, %2d of %2d threes, %2.0f %% of %.0f s left%s\n",
                    place.Info->Id(), course.board, course.points, course.asked, course.merged, course.all,
                    100 * (1 - course.sorting / course.clock), course.clock, course.IsWon() ? "" : ", lost");
    return course;
}

std::vector<Course> StoryTest::PlayAll(const Somebody& who)
{
    constexpr int FirstOffer = 12, Beyond = 10;
    std::vector<Course> won;
    while (int(won.size()) < LastLevel + who.bought + Beyond) {
        if (won.size() == FirstOffer)
            Buy(who.bought);
        const QelPhotoMainData& place = Choose(who.order);
        Course course = TryOnce(who, place);
        for (int lost = 1; !course.IsWon(); ++lost) {
            if (lost > who.mayLose) {
                ADD_FAILURE() << "chapter " << place.Info->Id() << " on board " << course.board << ": lost " << lost
                              << " times in a row";
                return won;
            }
            course = TryOnce(who, place);
        }
        won.push_back(course);
    }
    return won;
}

}

TEST_F(StoryTest, SignsAreTrueForGoodsThatAreImprovedAtOnce)
{
    ReadSigns(1);
}

TEST_F(StoryTest, SignsAreTrueForGoodsThatAreImprovedNowAndThen)
{
    ReadSigns(3);
}

TEST_F(StoryTest, SignsAreTrueForGoodsThatAreNeverImproved)
{
    ReadSigns(0);
}

// Close is a win with the last goods. The clock can't make it so: after a defeat, slow hands need three times as long.
TEST_F(StoryTest, QuickHandsAlwaysWinAndSometimesJust)
{
    constexpr int Gentle = 10, LastGoods = 4; // threes
    const std::vector<Course> won = PlayAll({.move = 1.8f, .mayLose = 0});
    ASSERT_GT(int(won.size()), LastLevel);
    int close = 0, last = 0;
    for (int level = Gentle + 1; level <= LastLevel; ++level) {
        const Course& course = won[std::size_t(level - 1)];
        if (course.all - course.merged > LastGoods)
            continue;
        EXPECT_GT(level - last, 2) << "no time to breathe before level " << level;
        last = level;
        ++close;
    }
    EXPECT_NEAR(close, (LastLevel - Gentle) / 5, 1);
}

TEST_F(StoryTest, CalmHandsGoOn)
{
    PlayAll({.move = 2.5f});
}

TEST_F(StoryTest, SlowHandsGoOn)
{
    PlayAll({});
}

TEST_F(StoryTest, SlowHandsGoOnWithoutStreaks)
{
    PlayAll({.hasStreaks = false});
}

TEST_F(StoryTest, SlowHandsGoOnWithTheNewestSeries)
{
    PlayAll({.order = Order::NewestFirst});
}

TEST_F(StoryTest, SlowHandsGoOnInAnyOrder)
{
    PlayAll({.order = Order::ByChance, .hasStreaks = false});
}

TEST_F(StoryTest, SlowHandsGoOnAfterBuyingASeries)
{
    PlayAll({.order = Order::NewestFirst, .bought = 1});
}

TEST_F(StoryTest, SlowHandsGoOnAfterBuyingAllSeries)
{
    PlayAll({.order = Order::ByChance, .bought = 5});
}
