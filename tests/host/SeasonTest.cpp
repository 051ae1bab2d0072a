#include "engine/base/Random.h"
#include "engine/input/Button.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"
#include "framework/Phone/Phone.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "host/Sight.h"
#include "kit/Frame.h"
#include "tests/host/SeasonPlayer.h"

#include <algorithm>
#include <cstdlib>
#include <string_view>

using namespace Lumara;
namespace Sight = Host::Sight;
using Kit::Frame;

namespace {

// Whoever has lost a level as often as `patience` says watches the video that gives boosts before it.
struct Somebody
{
    std::string_view name;
    SortingHand hand;
    int patience;
};
constexpr Somebody People[] = {
    {"quick", {}, 3}, // careful, and quicker than people are, to save time
    {"careful", {0.9f, 0.6f, 3, 0}, 3},
    {"average", {1.4f, 1.2f, 8, 12}, 2}, // thinks for a second or two, and is called away now and then
    {"weak", {2.1f, 2.2f, 14, 8}, 2}};   // slow, and misses much

class SeasonTest : public SeasonPlayer
{
protected:
    void WinALevel(int patience = 3)
    {
        constexpr int Patience = 120, Seconds = 2400;
        const QelUserData& player = QelPlayerService::Instance().UserData();
        const int level = player.mLevel, before = Game().GameCount;
        const double begin = Engine::Clock::Time();
        for (int idle = 0; player.mLevel == level; Frame::RunFor(0.1f)) {
            const bool isHelped = Game().GameCount - before >= patience && Tap("vedio_Btn");
            idle = isHelped || DoNext() ? 0 : idle + 1;
            ASSERT_LT(idle, Patience) << "nothing to do in level " << level << ": " << Describe();
            ASSERT_LT(Engine::Clock::Time() - begin, Seconds) << "level " << level << " isn't won: " << Describe();
        }
    }

    // Buttons, whether they can be reached or not, and now and then a line across the screen. Answers what it was.
    static std::string TapAnything()
    {
        const auto anywhere = [] { return Engine::Vec2{Engine::RandomFloat(0, 1080), Engine::RandomFloat(0, 1920)}; };
        const auto buttons = Engine::Scene::Root().GetAllInChildren<Engine::Button>();
        std::string what = "line";
        if (Engine::RandomInt(0, 20) == 0) { // somebody calls
            GameEntry::Platform->SimulateBackgroundAction("1");
            Frame::RunFor(1);
            GameEntry::Platform->SimulateBackgroundAction("0");
            return "call";
        }
        if (buttons.empty() || Engine::RandomInt(0, 3) == 0) {
            Touch(anywhere(), anywhere());
        } else {
            const Engine::Node* button = buttons[std::size_t(Engine::RandomInt(0, int(buttons.size())))]->GetNode();
            what = button->Name();
            Touch(Sight::Middle(*button), Sight::Middle(*button));
        }
        Frame::RunFor(Engine::RandomFloat(0, Engine::RandomInt(0, 5) ? 0.3f : 3));
        return what;
    }
};

}

// Whoever puts all gold into goods needs nothing else, and loses a level only now and then. SEASON_LEVELS=40 goes on to
// the last chapter, SEASON_HAND=average or weak shows others, SEASON_SEED=17 another course of it; the log has the
// curve.
TEST_F(SeasonTest, IsWonWithWhatItBrings)
{
    constexpr int FirstSold = 3001, LastSold = 3020;
    const auto setting = [](const char* name, const char* usual) {
        const char* wanted = std::getenv(name);
        return std::string(wanted ? wanted : usual);
    };
    const int Levels = std::stoi(setting("SEASON_LEVELS", "12")), MostInARow = 4;
    const auto who = std::ranges::find(People, setting("SEASON_HAND", "quick"), &Somebody::name);
    ASSERT_NE(who, std::end(People));
    hand = who->hand;
    Engine::SeedRandom(std::stoull(setting("SEASON_SEED", "5")));
    ASSERT_TRUE(ReachesMain());
    for (int level = 1; level <= Levels; ++level) {
        const int before = Game().GameCount;
        WinALevel(who->patience);
        if (HasFatalFailure())
            return;
        const auto amount = [](PropEnumType kind) { return QelPlayerService::Instance().GetPropByFloat(kind); };
        const int defeats = Game().GameCount - before - 1;
        std::printf("level %d: %d lost, %.0f gold, power %.0f\n", level, defeats, amount(PropEnumType::Gold),
                    amount(PropEnumType::Power));
        EXPECT_LE(defeats, MostInARow) << "level " << level;
    }
    const auto isWon = [](const auto& photo) { return photo->Id < FirstSold || photo->Id > LastSold; };
    // The next chapter may have been begun.
    EXPECT_GE(std::ranges::count_if(QelPhotoService::Instance().PhotoAlbumStorageDataList(), isWon), 4 * Levels);
    EXPECT_LE(Game().GameCount - Levels, who->name == "weak" ? Levels : Levels / 3);
    EXPECT_TRUE(Phone().Asked("toPay").empty());
}

// Whatever a child on the back seat taps, a grown-up can go on from there. SEASON_SEED=17 plays one game again.
TEST_F(SeasonTest, GoesOnAfterAnyTaps)
{
    constexpr int Rounds = 4, Taps = 120;
    const char* wanted = std::getenv("SEASON_SEED");
    Engine::SeedRandom(wanted ? std::strtoull(wanted, nullptr, 10) : 1);
    ASSERT_TRUE(ReachesMain());
    for (int round = 0; round < Rounds; ++round) {
        std::string taps;
        for (int i = 0; i < Taps; ++i)
            taps += " " + TapAnything();
        if (round % 2) { // the battery is empty
            End();
            Start();
            ASSERT_TRUE(ReachesMain());
        }
        SCOPED_TRACE(taps);
        WinALevel();
        if (HasFatalFailure())
            return;
    }
}
