#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "engine/input/Button.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"
#include "framework/Phone/Phone.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/Game/Data/SlotCode.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/QelGameForm.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "host/Sight.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Game/PlayedBoard.h"
#include "tests/host/WholeGame.h"
#include "tools/levels/Player.h"

#include <algorithm>
#include <cstdlib>

using namespace Lumara;
namespace Sight = Host::Sight;
using Kit::Frame;

namespace {

// Somebody plays for days: sorts with care, watches or skips, collects, improves the goods, closes what pops up, and goes
// on.
class SeasonTest : public WholeGame
{
protected:
    static QelGameService& Game() { return QelGameService::Instance(); }
    static bool IsSorting() { return (Game().IsPlaying() || Game().IsReady()) && !Game().IsShuffling(); }

    static void Touch(Engine::Vec2 from, Engine::Vec2 to)
    {
        Engine::Pointer::Press(from);
        Frame::RunFor(0.05f);
        Engine::Pointer::Move((from + to) * 0.5f);
        Frame::RunFor(0.05f);
        Engine::Pointer::Move(to);
        Frame::RunFor(0.05f);
        Engine::Pointer::Release(to);
        Frame::RunFor(0.1f);
    }

    static bool Tap(const std::string& path)
    {
        if (!Sight::Has(path))
            return false;
        try {
            const Engine::Vec2 point = Sight::TouchPoint(path);
            Touch(point, point);
            return true;
        } catch (const std::runtime_error&) { // something lies over it
            return false;
        }
    }
    // The first of these that can be reached; false when there is none.
    static bool TapOneOf(std::initializer_list<const char*> paths) { return std::ranges::any_of(paths, Tap); }
    static bool CloseSomething()
    {
        const std::optional<Engine::Vec2> cross = Sight::WayOut();
        if (cross)
            Touch(*cross, *cross);
        return cross.has_value();
    }

    // The board as it stands, for a head that plans.
    static LevelConfig Seen(const QelLevels& levels)
    {
        LevelConfig seen;
        seen.IsDropLevel = levels.IsDropLevel();
        for (const auto& [index, shelf] : levels.Containers()) {
            BoxData box;
            box.BoxType = shelf->Type();
            box.ADLockNum = box.ADSort = shelf->IsLock();
            box.layers = {{shelf->FrontGoodDic_NoUsed()}, {shelf->BackGoodDic_NoUsed()}};
            for (const LevelLayerData& layer : Game().goodsData[std::size_t(index)].layers) {
                box.layers.push_back(layer);
                std::ranges::transform(layer.Value, box.layers.back().Value.begin(), SlotCode::Kind);
            }
            seen.BoxDatas.push_back(box);
        }
        return seen;
    }

    // One idea: a few goods carried, until three merge.
    static void Sort(QelLevels& levels)
    {
        PlayedBoard board(levels);
        std::vector<int> shelves;
        for (const auto& [index, shelf] : levels.Containers())
            shelves.push_back(index);
        Levels::Board planned(Seen(levels));
        for (const Levels::Move& move : Levels::Player(planned).Play().moves) {
            if (!planned.CanPlay(move) || !IsSorting())
                return;
            const bool isTap = move.to == Levels::Move::Tap;
            const int merges = planned.Merges(), from = shelves[std::size_t(move.from)],
                      to = isTap ? from : shelves[std::size_t(move.to)];
            if (!levels.Containers().Get(from) || !levels.Containers().Get(to))
                return; // empty shelves leave the board
            planned.Play(move);
            if (isTap)
                board.Tap(from, move.slot);
            else if (board.Shelf(to).FindFrontEmptyPosition().empty())
                return; // another row has come forward meanwhile
            else
                board.DragWhenSeen(from, move.slot, to);
            Frame::RunFor(0.4f);
            if (planned.Merges() > merges)
                break;
        }
        Frame::RunFor(0.6f);
    }

    static void FollowGuide()
    {
        if (Game().mGameData.mIsGuide && UIExtension::HasUIForm(UIFormId::GameForm)) {
            const int from = Engine::RandomInt(0, 2) ? 1 : 3; // the two shelves that are lit
            PlayedBoard(*Game().mLevels).Drag(from, Engine::RandomInt(0, 3), 4 - from, Engine::RandomInt(0, 3));
            return Frame::RunFor(0.5f);
        }
        Engine::Vec2 place{540, 300}; // a tap somewhere leads on
        for (const char* shown : {"Finger_Img", "start_Btn"}) {
            if (const auto nodes = Sight::Find(shown); !nodes.empty())
                place = Sight::Middle(*nodes.front());
        }
        Touch(place, place);
        Frame::RunFor(0.5f);
    }

    // Gold goes into goods, as soon as there is enough for a better one.
    static bool ImproveGoods()
    {
        const bool isDue = QelRedPointService::Instance().GetRedPointState(RedPointType::ElementDevelop_RedPoint);
        std::string button = isDue && Sight::Has("PlayBtn") ? "UpgradeBtn" : "";
        if (Sight::Has("ElementDevelopContinuousUpLevelForm"))
            button = "mBtnConfirm";
        else if (Sight::Has("ElementDevelopForm"))
            button = isDue ? "OnceClickUpGrade" : "HomeBtn";
        if (button.empty() || !Tap(button))
            return false;
        Frame::RunFor(1);
        return true;
    }

    // Whatever stands in front is dealt with first.
    static bool DoNext()
    {
        if (Sight::Has("NewGuideForm")) {
            FollowGuide();
            return true;
        }
        if (ImproveGoods())
            return true;
        if (TapOneOf({"BtnSkip", "GameForm/BtnContinue", "MainNGuideForm", "start_Btn", "BtnGroup/BtnContinue",
                      "BtnUpgrade", "BtnMain", "BtnHome"}) ||
            CloseSomething()) {
            Frame::RunFor(0.5f);
            return true;
        }
        const auto* form = UIExtension::GetUIForm<QelGameForm>(UIFormId::GameForm);
        if (form && IsSorting() && !Game().mLevels->Containers().IsEmpty()) {
            Sort(*Game().mLevels);
            return true;
        }
        const bool hasTapped = TapOneOf({"PlayBtn"});
        Frame::RunFor(0.5f);
        if (Sight::Has("MsgTip")) { // nothing to play here: to the next place
            Touch({540, 700}, {540, 1200});
            Frame::RunFor(3);
        }
        return hasTapped;
    }

    static void WinALevel()
    {
        constexpr int Patience = 120, Seconds = 1200;
        const QelUserData& player = QelPlayerService::Instance().UserData();
        const int level = player.mLevel;
        const double begin = Engine::Clock::Time();
        for (int idle = 0; player.mLevel == level; Frame::RunFor(0.1f)) {
            idle = DoNext() ? 0 : idle + 1;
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

    // Where somebody is who can't go on.
    static std::string Describe()
    {
        std::string text = Engine::Format("{0}, {1} of {2}, {3} s left; open:", Engine::NameOf(Game().GameStatus()),
                                          Game().CurrentPower(), Game().LevelPower(), int(Game().mSurplusTime));
        for (const Engine::Node* group : Sight::Find("UI Form Instances").at(0)->Children()) {
            for (const Engine::Node* form : group->Children())
                text += form->IsActiveInTree() ? " " + form->Name() + " (" + Sight::TextOf(form) + ")" : "";
        }
        return text;
    }
};

}

// Whoever puts all gold into goods needs nothing else, and loses a level only now and then. SEASON_LEVELS=40 goes on to
// the last chapter, and the log shows the curve.
TEST_F(SeasonTest, IsWonWithWhatItBrings)
{
    constexpr int FirstSold = 3001, LastSold = 3012;
    const char* wanted = std::getenv("SEASON_LEVELS");
    const int Levels = wanted ? std::atoi(wanted) : 12, MostDefeats = Levels / 2, MostInARow = 4;
    Engine::SeedRandom(5);
    ASSERT_TRUE(ReachesMain());
    for (int level = 1; level <= Levels; ++level) {
        const int before = Game().GameCount;
        WinALevel();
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
    EXPECT_LE(Game().GameCount - Levels, MostDefeats);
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
