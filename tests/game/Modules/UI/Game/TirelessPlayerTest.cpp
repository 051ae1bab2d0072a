/*
 * Plays games made of random levels and random touches, and asserts after each batch that no good
 * is lost and no board gets stuck. Begin builds a level and counts its goods, DoAnything does one
 * random act, Check lets the board settle and compares it with that count, and RunOutOfTime drives
 * it into defeat and back. The game service is one shared instance, and merges reach the fixture
 * only as notifications, which the listener adds to scored. The seed set before Begin decides both
 * level and touches, so a failure can be played again.
 */
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"
#include "framework/Notification/QelNotification.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Game/Base/BoardProps.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/BoardWatch.h"
#include "tests/FromEnvironment.h"
#include "tests/game/Modules/UI/Game/PlayedBoard.h"
#include "tests/game/PlayedGame.h"

using namespace Lumara;
using Engine::Random01;
using Engine::RandomInt;
using Engine::Vec2;

namespace {

// A level of any shape: every kind of shelf, locks, disguises, rockets and clocks, full or nearly empty.
LevelConfig RandomLevel()
{
    LevelConfig level;
    level.IsDropLevel = RandomInt(0, 3) == 0;
    level.NeedRandomBoxData = RandomInt(0, 2) == 0;
    level.WenHaoWenHaoPerLayer = {RandomInt(0, 3), RandomInt(0, 3)};
    level.RandomGoodsId.resize(std::size_t(RandomInt(1, 10)));
    std::vector<int*> slots;
    const int rows = RandomInt(1, 7);
    for (int i = 0; i < 3 * rows; ++i) {
        // Plain ones, which take goods, come first in the list: one at least, and more of them than of any other.
        const int kind = i > 0 ? std::max(0, RandomInt(-2, int(std::size(ShelfKinds)))) : 0;
        // The grid is centred on the origin: columns stand at -10, 0 and 10, and with two rows i /
        // 3 * 8 - 4 gives -4 and 4.
        BoxData box{i % 3 * 10 - 10, i / 3 * 8 - 4 * rows + 4, ShelfKinds[kind].type, 0, 0, {}};
        if (i > 2 && HasLockOverlay(box.BoxType) && RandomInt(0, 5) == 0)
            box.ADLockNum = box.ADSort = RandomInt(1, 6);
        const LevelLayerData empty{std::vector<int>(std::size_t(SlotCount(box.BoxType)), SlotCode::Empty)};
        box.layers.assign(std::size_t(RandomInt(0, 4)), empty);
        level.BoxDatas.push_back(box);
    }
    // Pointers into the layers are taken only once BoxDatas has stopped growing, since a push_back
    // may move or copy its elements elsewhere.
    for (BoxData& box : level.BoxDatas) {
        for (LevelLayerData& layer : box.layers) {
            for (int& slot : layer.Value)
                slots.push_back(&slot);
        }
    }
    Engine::Shuffle(slots);
    // Rounding down keeps 3 * groups within the slots: 20 slots give 6.67 at most, so 6 groups and
    // 18 goods, and two slots stay empty.
    const auto groups = int(float(slots.size()) / 3 * Engine::RandomFloat(0.3f, 1));
    // Neighbours in the shuffled list share a code, so each code occurs a multiple of three times.
    // With four kinds, i = 12 to 14 give 1 + 4 % 4 = 1 again.
    for (int i = 0; i < 3 * groups; ++i)
        *slots[std::size_t(i)] = 1 + i / 3 % int(level.RandomGoodsId.size());
    return level;
}

class TirelessPlayerTest : public PlayedGame
{
protected:
    static constexpr Vec2 Phone{1080, 1920}, Tablet{1440, 1920};

    // DoAnything may leave the canvas at tablet size, which is set for the whole scene and would
    // outlast this test.
    ~TirelessPlayerTest() override { Engine::Scene::SetCanvasSize(Phone); }

    static QelGameService& Game() { return PlayedBoard::Game(); }

    // Resets the two numbers that Check compares. The goods are counted last, after goodsData has
    // been changed, so they describe the board that is really played.
    void Begin(PlayedBoard& board)
    {
        scored = 0;
        board.Start(RandomLevel());
        for (BoxData& box : Game().goodsData) { // as a win streak does
            for (LevelLayerData& layer : box.layers) {
                for (int& code : layer.Value) {
                    if (code == SlotCode::Empty && RandomInt(0, 6) == 0)
                        code = RandomInt(0, 2) ? SlotCode::Rocket : SlotCode::Clock;
                }
            }
        }
        goods = CountGoods(board);
    }

    // Pieces on the front and back layers exist as objects, while the layers still to come are
    // plain codes in goodsData; both are needed for the full sum.
    static int CountGoods(const PlayedBoard& board)
    {
        int count = 0;
        for (const auto& [index, shelf] : board.Levels().Containers()) {
            for (const Engine::Node* layer : {shelf->FrontLayer(), shelf->BackLayer()}) {
                for (const QelItem* piece : shelf->Pieces(layer))
                    count += SlotCode::IsGood(piece->BaseIndex());
            }
        }
        for (const BoxData& box : Game().goodsData) {
            for (const LevelLayerData& layer : box.layers)
                count += int(std::count_if(layer.Value.begin(), layer.Value.end(), SlotCode::IsGood));
        }
        return count;
    }

    // Usually a slot of some shelf, so that touches hit something. One time in eight, or when no
    // shelf is left to choose from, it is any point of a 1080 by 1920 area around the centre.
    static Vec2 AnyPlace(const PlayedBoard& board)
    {
        const auto& shelves = board.Levels().Containers();
        if (shelves.IsEmpty() || RandomInt(0, 8) == 0)
            return {Engine::RandomFloat(-540, 540), Engine::RandomFloat(-960, 960)};
        const auto& [index, shelf] = *(shelves.begin() + RandomInt(0, int(shelves.Count())));
        return board.SlotPlace(index, IsSingle(shelf->Type()) ? 0 : RandomInt(0, 3));
    }

    // Whatever a finger, an impatient screen or a phone may do next.
    static void DoAnything(PlayedBoard& board)
    {
        switch (RandomInt(0, 60)) {
        case 0:
        case 1:
        case 2:
            return Game().ClickProp(PropEnumType(RandomInt(10, 14)), AnyPlace(board));
        case 3:
            return Game().ChangeGameStatus(GameEnumStatus::GamePause);
        case 4:
            return Game().ClearCurrent();
        case 5:
        case 6:
        case 7:
            return board.Levels().Props().LaunchRocket(AnyPlace(board), RandomInt(1, 4), 0.1f, 1);
        case 8:
        case 9:
        case 10:
            Game().CheckGameLoseStatus(GameRestartType::OutSpace);
            return Game().Revive(GameRestartType::OutSpace);
        case 11:
            return Game().SetGameStatus(GameEnumStatus::GameTransition);
        case 12:
            return Engine::Scene::SetCanvasSize(RandomInt(0, 2) ? Phone : Tablet);
        default:
            break;
        }
        if (!Game().IsPlaying() && RandomInt(0, 4) == 0)
            Game().SetGameStatus(GameEnumStatus::GamePlaying);
        const Vec2 from = AnyPlace(board);
        board.Press(from);
        for (int i = RandomInt(0, 4); i > 0; --i)
            board.Move(AnyPlace(board));
        // One time in eight the finger stays down, so the next press comes without a release. A
        // release at the starting place makes a plain tap if there was no move between.
        if (RandomInt(0, 8) > 0)
            board.Release(RandomInt(0, 6) ? AnyPlace(board) : from);
        if (RandomInt(0, 4) == 0)
            board.Run(Random01());
    }

    // After a while without touches nothing is in the air, and everything is where it should be.
    void Check(PlayedBoard& board)
    {
        board.Release({});
        Game().SetGameStatus(GameEnumStatus::GamePlaying);
        int seconds = 0; // rows that come forward may merge again and again
        // A board that never settles leaves the loop with seconds at exactly 60, which the
        // assertion below takes as failure.
        while (!board.Levels().IsAtRest() && ++seconds < 60)
            board.Run(1);
        ASSERT_LT(seconds, 60) << "never comes to rest: " << Describe(board);
        board.Frame(); // the last score is told
        ASSERT_FALSE(Game().current);
        ASSERT_EQ(Game().mPickGoods->ChildCount(), 0);
        // Each merge event stands for one good: a level begun with 30 goods must still hold 27
        // after 3 events.
        ASSERT_EQ(CountGoods(board) + scored, goods);
        for (const auto& [index, shelf] : board.Levels().Containers())
            ASSERT_EQ(shelf->FrontGoodDic_NoUsed(), shelf->Layer1GoodsMap()) << "shelf " << index << Describe(board);
        ASSERT_EQ(board.Levels().CheckSuccessGame(), CountGoods(board) == 0);
    }

    // Helpers up to the last moment, and a revive: the board is as good as before.
    void RunOutOfTime(PlayedBoard& board)
    {
        constexpr float Patience = 7;
        Game().mGameData.mIsGuide = false;
        Game().mTotalTime = 60;
        Game().mSurplusTime = 2;
        auto* watch = board.Levels().GetNode()->GetOrAdd<BoardWatch>();
        watch->Start();
        forms.clear();
        for (float waited = 0; !Game().IsOver(); waited += Engine::Clock::DeltaTime()) {
            ASSERT_LT(waited, Patience) << "never ends: " << Describe(board);
            if (RandomInt(0, 10) == 0)
                Game().ClickProp(PropEnumType(RandomInt(10, 14)), AnyPlace(board));
            board.Frame();
            Game().mSurplusTime = std::max(Game().mSurplusTime - Engine::Clock::DeltaTime(), 0.f);
        }
        // The level may also have been won, and then there is neither a form nor a revive to
        // check.
        if (Game().GameStatus() == GameEnumStatus::GameLose) {
            ASSERT_EQ(std::count(forms.begin(), forms.end(), UIFormId::GameReviveForm), 1);
            Game().Revive(Game().mSurplusTime > 0 ? GameRestartType::OutSpace : GameRestartType::Rivive);
        }
        Game().mTotalTime = 0;
        watch->Stop();
        Check(board);
        ASSERT_TRUE(board.Levels().CheckSpaceGame()) << "paid for nothing: " << Describe(board);
    }

    static std::string Describe(const PlayedBoard& board)
    {
        std::string text;
        for (const auto& [index, shelf] : board.Levels().Containers())
            text += Engine::Format("\n{0}: {1}, {2} rows, {3}{4}", index, Engine::NameOf(shelf->Type()),
                                   shelf->GetLayerCount(), board.Row(index), shelf->IsLock() ? ", locked" : "");
        return text;
    }

    int goods = 0, scored = 0;
};

// Five players with luck of their own, side by side: a million frames in all.
class TirelessPlayers : public TirelessPlayerTest, public testing::WithParamInterface<int>
{
};
// Each game takes the next seed, so the players meet different games as long as none of them gets
// through 1000.
INSTANTIATE_TEST_SUITE_P(FromSeed, TirelessPlayers, testing::Values(1, 1001, 2001, 3001, 4001));

}

// TIRELESS_STEPS=1000000 plays longer, TIRELESS_SEED=17 plays one game again.
TEST_P(TirelessPlayers, LoseNoGoodAndBlockNoBoard)
{
    const int steps = FromEnvironment("TIRELESS_STEPS", 200'000);
    int seed = FromEnvironment("TIRELESS_SEED", GetParam());
    PlayedBoard board;
    const auto count = [this](Engine::Object*, Kit::EventArgs& e) {
        scored += static_cast<Qel::QelEventArgs&>(e).EventType == "Game_MergeGoods";
    };
    Qel::QelNotification::AddNotification(Game_EventId, {&Game(), count});
    Player().AddProp(PropEnumType::ClearItem, 1'000'000);

    // The limit is looked at between games only, so the last game is played to its end and may
    // pass it by some frames.
    for (const int end = Engine::Clock::FrameCount() + steps; Engine::Clock::FrameCount() < end; ++seed) {
        SCOPED_TRACE(Engine::Format("TIRELESS_SEED={0}", seed));
        Engine::SeedRandom(std::uint64_t(seed));
        Begin(board);
        for (int round = 0; round < 6; ++round) {
            for (int i = 0; i < 30; ++i)
                DoAnything(board);
            Check(board);
            // A fatal assertion leaves only the function it is in, so the caller has to ask for
            // failures itself before it goes on.
            if (round == 1 && !HasFatalFailure())
                RunOutOfTime(board);
            if (HasFatalFailure())
                return;
        }
    }
}
