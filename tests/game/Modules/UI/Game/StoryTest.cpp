#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/base/Workers.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Model/DataTable/QelPropBuyInfo.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"
#include "kit/Tables.h"
#include "tests/FromEnvironment.h"
#include "tests/game/Modules/UI/Game/PlayedStory.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <limits>
#include <map>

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
    bool buysBrooms = false;    // one for each level, before the goods; it only saves him time
    bool goesElsewhere = false; // after two defeats, as their words tell him
    int mayLose = 3;            // in a row
};

class StoryTest : public PlayedStory
{
protected:
    // For a player who goes to the goods before every so many levels, or never.
    static void ReadSigns(int levelsBetween);
    // How ordinary people win a level, who have played all before it.
    static Course WinAsMost(int level);
    // To the end and some levels beyond. One life tells little, as few have bad luck: LIVES=500 plays so many. STORY=1
    // prints all tries.
    void PlayAll(const Somebody& who);

private:
    static constexpr int Patience = 2;                      // defeats, before he goes elsewhere
    using Defeats = std::map<const QelPhotoMainData*, int>; // at places that he hasn't won yet

    void WhileClosed() override; // somebody else gets the phone
    static int Wins(int board, const QelPhotoMainData& place);
    static void Buy(int series);
    static void BuyBroom();
    static const QelPhotoMainData& Choose(Order order, Defeats& defeats);
    static Course TryOnce(const Somebody& who, const QelPhotoMainData& place);
    static void Live(const Somebody& who);
};

// Of all games that end with a cleared board, sorted in peace: combos are short then.
int StoryTest::Wins(int board, const QelPhotoMainData& place)
{
    int wins = 0;
    for (int game = 0; game < Games; ++game)
        wins += Play(board, place, game, {.move = 4}).IsWon();
    return wins;
}

// Whoever clears the board of an easy or medium place wins it: the one whose turn it is, and each that the place may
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
            for (int board = place->Info->UnlockId; board <= level; ++board) {
                const int wins = Wins(board, *place);
                const std::string what = Engine::Format("chapter {0} in level {1} on board {2}: {3} of {4}\n",
                                                        place->Info->Id(), level, board, wins, Games);
                if (sign == ChallengeMode::Simple) {
                    EXPECT_EQ(wins, Games) << what;
                    continue;
                }
                EXPECT_GT(2 * wins, Games) << what;
                fair += Games;
                won += wins;
                lost += wins < Games ? what : "";
            }
        }
        GoOn(true);
    }
    EXPECT_GE(won, fair - fair / 20) << lost;
}

// With the whole story behind him, and all gold in goods: of many games, the one in the middle.
Course StoryTest::WinAsMost(int level)
{
    constexpr int Many = 3 * Games;
    constexpr float Move = 2.5f;
    VisitGoods(level, 1);
    std::vector<Course> courses;
    for (int game = 0; game < Many; ++game)
        courses.push_back(PlayWithBoosts(level, game, Move));
    std::ranges::nth_element(courses, courses.begin() + Many / 2, {}, &Course::merged);
    const Course& course = courses[Many / 2];
    EXPECT_TRUE(course.IsWon()) << level;
    GoOn(true);
    if (std::getenv("STORY"))
        std::printf("level %2d asks for %5.0f points and leaves %2d of %2d threes; each is worth %.0f\n", level,
                    course.asked, course.all - course.merged, course.all, course.points / float(course.merged));
    return course;
}

void StoryTest::Buy(int series)
{
    for (int i = 0; i < series; ++i) // their covers come with them
        PlaceOf(LastLevel + 1 + i).GetPhotoDataList().front()->RequestCollect();
}

void StoryTest::BuyBroom()
{
    const auto* row = Qel::QelGameEntryBase::DataTable->Find<QelPropBuyInfo>(int(PropEnumType::ClearItem));
    QelShopService& shop = QelShopService::Instance();
    shop.ToPay(shop.GetShopData(row->ShopID), UIFormId::GameBuyPropForm);
}

const QelPhotoMainData& StoryTest::Choose(Order order, Defeats& defeats)
{
    std::vector<const QelPhotoMainData*> open;
    int least = std::numeric_limits<int>::max();
    for (const auto& place : QelPhotoService::Instance().AllChapters()) {
        if (!place->GetPhotoDataList().front()->IsCollect() || place->IsAllCollect())
            continue;
        const int visits = defeats[&*place] / Patience; // that led to nothing
        if (visits > least)
            continue;
        if (visits < least)
            open.clear();
        least = visits;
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

void StoryTest::WhileClosed()
{
    Engine::Workers::Finish();
    std::filesystem::remove_all(Engine::Folders::Persistent());
}

void StoryTest::PlayAll(const Somebody& who)
{
    const int lives = FromEnvironment("LIVES", 10);
    for (int life = 0; life < lives; ++life) {
        SCOPED_TRACE(Engine::Format("life {0}", life));
        Restart();
        QelShopService::Instance().OnInitData();
        Engine::SeedRandom(std::uint64_t(life));
        // Nobody breaks off, so nothing need be saved before the end.
        const Qel::QelSettingHelper::Step step(*Qel::QelGameEntryBase::Setting);
        Live(who);
    }
}

void StoryTest::Live(const Somebody& who)
{
    constexpr int FirstOffer = 12, Beyond = 10;
    Defeats defeats;
    const QelPhotoMainData* place = nullptr;
    for (int won = 0, lost = 0; won < LastLevel + who.bought + Beyond;) {
        if (lost == 0 && won == FirstOffer)
            Buy(who.bought);
        if (lost == 0 && who.buysBrooms)
            BuyBroom();
        if (!place)
            place = &Choose(who.order, defeats);
        const Course course = TryOnce(who, *place);
        if (course.IsWon()) {
            ++won;
            lost = 0;
            place = nullptr;
            continue;
        }
        if (++lost > who.mayLose) {
            ADD_FAILURE() << "chapter " << place->Info->Id() << " on board " << course.board << ": lost " << lost
                          << " times in a row";
            return;
        }
        if (++defeats[place] % Patience == 0 && who.goesElsewhere)
            place = nullptr;
    }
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

// Nothing was at stake where half of the goods are left over, and nobody wants to hold his breath all the time. The
// clock can't make a win close: after a defeat, slow hands need three times as long. So each place asks for its part of
// the board.
TEST_F(StoryTest, WinsLeaveFewGoodsAndNowAndThenTheLast)
{
    constexpr int First = 6, Gentle = 10, Rhythm = 5, FewGoods = 6, LastGoods = 4; // threes
    int few = First - 1, last = 0, close = 0;
    for (int level = 1; level <= LastLevel; ++level) {
        const Course course = WinAsMost(level);
        const int left = course.all - course.merged;
        if (level < First)
            continue;
        EXPECT_LE(left, course.all / 3) << "in level " << level;
        if (left <= FewGoods)
            few = level;
        EXPECT_LT(level - few, Rhythm) << "all was easy before level " << level;
        if (left > LastGoods || level <= Gentle)
            continue;
        EXPECT_GT(level - last, 2) << "no time to breathe before level " << level;
        last = level;
        ++close;
    }
    EXPECT_NEAR(close, (LastLevel - Gentle) / 5, 1);
}

TEST_F(StoryTest, QuickHandsAlwaysWin)
{
    PlayAll({.move = 1.8f, .mayLose = 0});
}

TEST_F(StoryTest, WhoeverBuysBroomsAndGoesElsewhereGoesOn)
{
    PlayAll({.buysBrooms = true, .goesElsewhere = true});
}

TEST_F(StoryTest, WhoeverBuysBroomsGoesOnWithTheNewestSeries)
{
    PlayAll({.order = Order::NewestFirst, .buysBrooms = true, .goesElsewhere = true});
}

TEST_F(StoryTest, WhoeverBuysBroomsGoesOnInAnyOrder)
{
    PlayAll({.order = Order::ByChance, .buysBrooms = true, .goesElsewhere = true});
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
