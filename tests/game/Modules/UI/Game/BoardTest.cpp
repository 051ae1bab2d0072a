/*
 * Plays whole boards in the real game: a test writes shelves as rows of goods, moves them with the
 * finger of PlayedBoard, lets time run and compares the text of Rows() with what should stand
 * there. Start turns the rows into a LevelConfig, and StartLevel empties the event counts before
 * it hands that to the board, so counts belong to the board started last. Merges and helpers take
 * time, so the seconds between a move and its check are part of what is checked.
 */
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/OrderedGraphic.h"
#include "engine/scene/Scene.h"
#include "framework/Notification/QelNotification.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Game/Base/BoardProps.h"
#include "game/Modules/UI/Game/Base/QelGoods.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "kit/Frame.h"
#include "tests/game/Model/Content.h"
#include "tests/game/Modules/UI/Game/PlayedBoard.h"
#include "tests/game/PlayedGame.h"
#include "tools/levels/Pace.h"

#include <cmath>

using namespace Lumara;

namespace {

constexpr int R = SlotCode::Rocket, C = SlotCode::Clock;

// In the rows that tests write, -1 is an empty slot and the first row of a shelf is the front one.
// Drag takes the shelf and slot to lift from, then the shelf and slot to put down.
class BoardTest : public PlayedGame
{
protected:
    using Layers = std::vector<LevelLayerData>;

    void SetUp() override
    {
        PlayedGame::SetUp();
        // Boards and helpers draw by chance, and the fixed seed makes them draw the same at each
        // run.
        Engine::SeedRandom(1);
        board = std::make_unique<PlayedBoard>();
        // Counts by the name of the event, so a test can ask for an event that never came and gets
        // 0.
        const auto count = [this](Engine::Object*, Kit::EventArgs& e) {
            ++events[static_cast<Qel::QelEventArgs&>(e).EventType];
        };
        Qel::QelNotification::AddNotification(Game_EventId, {&Game(), count});
    }
    void TearDown() override
    {
        // The board goes first, because it still needs the game that the base class takes down.
        board.reset();
        PlayedGame::TearDown();
    }

    static QelGameService& Game() { return PlayedBoard::Game(); }

    // Shelves one below the other, with goods of up to nine kinds.
    void Start(const std::vector<Layers>& shelves, ContainerType type = ContainerType::NORMAL)
    {
        LevelConfig level;
        level.RandomGoodsId.resize(9);
        level.IsDropLevel = type == ContainerType::DROP;
        for (const Layers& layers : shelves) {
            BoxData box;
            // The first shelf lies at 16, the next at 8, then 0 and -8, in the order in which the
            // tests number them.
            box.GridY = 16 - 8 * int(level.BoxDatas.size());
            // A front row of one good makes a single slot, whatever type was asked for. This looks
            // at the first row, so a shelf needs at least one.
            box.BoxType = layers.front().Value.size() == 1 ? ContainerType::SINGLE : type;
            box.layers = layers;
            level.BoxDatas.push_back(box);
        }
        StartLevel(level);
    }
    void StartLevel(const LevelConfig& level)
    {
        events.clear();
        board->Start(level);
    }
    std::string Rows() const
    {
        std::string rows;
        for (const auto& [index, shelf] : board->Levels().Containers())
            rows += (rows.empty() ? "" : " | ") + board->Row(index);
        return rows;
    }
    QelItem* Piece(int shelf, int slot) const { return board->Shelf(shelf).GetItem(slot); }

    std::unique_ptr<PlayedBoard> board;
    std::map<std::string, int> events;
};

}

TEST_F(BoardTest, ThreeAlikeMergeAndTheRowsBehindComeForward)
{
    Start({{{{1, 1, -1}}, {{2, -1, 3}}, {{-1, -1, -1}}, {{4, 4, 5}}}, {{{-1, 1, 6}}}});
    board->Drag(1, 1, 0, 2);
    // The good lies in its new place at once, while the merge still has to come: that is why the
    // row shows three alike here.
    EXPECT_EQ(Rows(), "1 1 1 | - - 6");
    EXPECT_TRUE(Game().IsPlaying());
    board->Run(1);
    EXPECT_EQ(Rows(), "2 - 3 | - - 6");
    // The event comes once for each good, so one merge counts three.
    EXPECT_EQ(events["Game_MergeGoods"], 3);
    EXPECT_EQ(Game().CurrentCombo(), 1);
    EXPECT_EQ(board->Shelf(0).BackGoodDic_NoUsed(), (std::vector{4, 4, 5})) << "the empty layer is skipped";
    // The second row has come forward and the empty third is gone, which leaves the front row and
    // 4 4 5.
    EXPECT_EQ(board->Shelf(0).GetLayerCount(), 2);
}

TEST_F(BoardTest, ThreeAlikeMeetBeforeTheNextRowComes)
{
    Start({{{{3, 3, 3}}, {{1, -1, -1}}}});
    std::vector<Engine::Node*> goods;
    // The nodes are kept, because the pieces are asked for their places while they are already
    // merging.
    for (int slot = 0; slot < 3; ++slot)
        goods.push_back(Piece(0, slot)->GetNode());
    const auto width = [&goods] { return goods[2]->Position().x - goods[0]->Position().x; };
    const float apart = width();
    // The effect marks the moment of the merge, so the width is measured exactly then and not
    // after a guessed time.
    while (Game().mEffectLayer->ChildCount() == 0)
        board->Frame();
    EXPECT_EQ(Game().mEffectLayer->ChildCount(), 1); // they pop as one
    EXPECT_LT(width(), apart / 3);
    // The slot still counts as taken during the merge, or the next row could come into goods that
    // are still there.
    EXPECT_TRUE(Piece(0, 0)->IsUsed());
    board->Run(1);
    EXPECT_EQ(Rows(), "1 - -");
    EXPECT_EQ(board->Shelf(0).GetNode()->Find("ShelveNode")->AnchoredPosition().y, 0); // the shelf has come to rest
}

// Nobody sees them end in mid-air: there is a beam, or the edge of the screen.
TEST_F(BoardTest, TravellingShelvesComeAndGoBehindSomething)
{
    const Engine::Vec2 phone = Engine::Scene::CanvasSize(), tablet{1440, 1920};
    const struct
    {
        ContainerType type;
        Engine::Vec2 screen;
        int beams;
    } cases[] = {{ContainerType::BOTTOM_UP_MOVE, phone, 2},
                 {ContainerType::LEFT_RIGHT_MOVE, phone, 0},
                 {ContainerType::LEFT_RIGHT_MOVE, tablet, 2},
                 {ContainerType::NORMAL, tablet, 0}};
    for (const auto& [type, screen, beams] : cases) {
        LevelConfig level;
        // Five shelves in a line through the middle, 10 apart in a row or 8 apart in a column,
        // reach beyond the places where beams are needed.
        for (int i = -2; i <= 2; ++i) {
            const bool isRow = MovesSideways(type);
            level.BoxDatas.push_back({isRow ? 10 * i : 0, isRow ? 0 : 8 * i, type, 0, 0, {}});
        }
        StartLevel(level);
        // Changed only after the level was built, so the beams have to follow the screen and can't
        // be settled once at the start.
        Engine::Scene::SetCanvasSize(screen); // it may be unfolded
        const Engine::Node* levels = board->Levels().GetNode();
        EXPECT_EQ(levels->Find("LockLayer")->ChildCount(), beams);
        for (const Engine::Node* beam : levels->Find("LockLayer")->Children())
            EXPECT_TRUE(board->Levels().Shows(beam->Position()));
        // Otherwise the next level would be built on the tablet, and its change of screen would
        // not be tested.
        Engine::Scene::SetCanvasSize(phone);
    }
}

TEST_F(BoardTest, ShelvesLieAsTheyShouldWhenTheScreenHasChanged)
{
    const Engine::Vec2 phone = Engine::Scene::CanvasSize(), tablet{1440, 1920}, longPhone{1080, 2400};
    LevelConfig level;
    for (const int column : {-10, 0, 10}) {
        for (const int row : {-8, 0, 8})
            level.BoxDatas.push_back({column, row, ContainerType::NORMAL, 0, 0, {}});
    }
    const auto places = [this] {
        std::string text;
        for (const auto& [index, shelf] : board->Levels().Containers()) {
            const Engine::Rect place = shelf->GetNode()->WorldRect();
            // Rounded to whole units, so that tiny differences of floats don't count as another
            // place.
            text +=
                Engine::Format("{0} {1} {2}, ", std::lround(place.x), std::lround(place.y), std::lround(place.width));
        }
        return text;
    };
    for (const auto& [before, after] : {std::pair{tablet, phone}, {phone, longPhone}, {longPhone, phone}}) {
        Engine::Scene::SetCanvasSize(before);
        StartLevel(level);
        Engine::Scene::SetCanvasSize(after);
        const std::string changed = places();
        // The same level built anew on the final screen is the measure: a change afterwards has to
        // lead to the same places.
        StartLevel(level);
        EXPECT_EQ(changed, places());
    }
    Engine::Scene::SetCanvasSize(phone);
}

TEST_F(BoardTest, AGoodGoesWhereThereIsRoomAndElseHome)
{
    Start({{{{1, 2, -1}}}, {{{3, 4, 5}}}, {{{-1}}, {{7}}}});
    // The board isn't started again between the cases, so their order matters: the first three
    // must leave the good at home for the fourth to move it.
    const struct
    {
        int shelf, slot;
        const char* rows;
    } cases[] = {
        {1, 1, "1 2 - | 3 4 5 | 7"}, // full
        {2, 0, "1 2 - | 3 4 5 | 7"}, // nothing goes into a single slot
        {0, 0, "1 2 - | 3 4 5 | 7"}, // its own place
        {0, 2, "- 2 1 | 3 4 5 | 7"},
    };
    for (const auto& [shelf, slot, rows] : cases) {
        board->Drag(0, 0, shelf, slot);
        board->Run(0.5f);
        EXPECT_EQ(Rows(), rows);
        // A good that stayed the current one would keep the finger busy and block the next drag.
        EXPECT_FALSE(Game().current);
    }
    EXPECT_EQ(Piece(0, 2)->GetNode()->AnchoredPosition(), Piece(0, 2)->BaseAnchoredPosition());
}

// Rows blink as they come forward, and a quick finger is there already.
TEST_F(BoardTest, AGoodThatHasJustArrivedIsSeenUnderTheFinger)
{
    Start({{{{1, 1, 1}}, {{2, 3, 4}}}});
    // Waits for the very frame in which the row arrives, as the blinking starts there and is soon
    // over.
    while (Rows() != "2 3 4")
        board->Frame();
    board->Run(0.1f);
    board->Press(board->SlotPlace(0, 0));
    ASSERT_TRUE(Game().current);
    board->Run(0.5f);
    // The blink must end in full sight even though the good was lifted in the middle of it.
    EXPECT_EQ(Game().current->GetNode()->Get<Engine::CanvasGroup>()->Alpha(), 1);
}

// What stands behind looks out above the good, and can't be taken itself.
TEST_F(BoardTest, ATouchAboveAGoodTakesItToo)
{
    Start({{{{1, 2, -1}}, {{3, 4, 5}}}});
    board->Press(board->SlotPlace(0, 1) + PlayedBoard::Vec2{0, 85});
    ASSERT_TRUE(Game().current);
    // The 2 of the front row was taken. The 4 that stands behind it in the same slot stays where
    // it is.
    EXPECT_EQ(Game().current->Index(), 2);
}

TEST_F(BoardTest, APauseTakesTheGoodFromTheFinger)
{
    Start({{{{1, 2, -1}}}, {{{-1, -1, 5}}}});
    board->Press(board->SlotPlace(0, 0));
    board->Move(board->SlotPlace(1, 0));
    // While the finger holds it, the good belongs to neither shelf, so its slot reads as empty.
    EXPECT_EQ(Rows(), "- 2 - | - - 5");
    Game().ChangeGameStatus(GameEnumStatus::GamePause);
    EXPECT_EQ(Rows(), "1 2 - | - - 5");
    Game().ChangeGameStatus(GameEnumStatus::GamePlaying);
    // The finger is still down from before the pause. Its release must not put down a good that
    // has gone home.
    board->Release(board->SlotPlace(1, 0));
    EXPECT_EQ(Rows(), "1 2 - | - - 5");
    board->Drag(0, 0, 1, 0);
    EXPECT_EQ(Rows(), "- 2 - | 1 - 5") << "the next touch counts";
}

TEST_F(BoardTest, APadlockOpensByMergesElsewhere)
{
    LevelConfig level;
    level.RandomGoodsId.resize(9);
    // The first shelf waits for 2 merges. The second brings just these two by itself, of the 2s
    // and of the 3s.
    level.BoxDatas = {{0, 8, ContainerType::NORMAL, 2, 1, {{{1, 1, 1}}}},
                      {0, 0, ContainerType::NORMAL, 0, 0, {{{2, 2, 2}}, {{3, 3, 3}}, {{4, -1, -1}}}}};
    StartLevel(level);
    // A locked shelf gives nothing away, so this drag changes nothing.
    board->Drag(0, 0, 1, 0);
    EXPECT_EQ(Rows(), "1 1 1 | 2 2 2");
    board->Run(3);
    EXPECT_EQ(Rows(), "- - - | 4 - -") << "what waited under the lock merges, too";
    EXPECT_EQ(Game().CurrentCombo(), 3);
}

TEST_F(BoardTest, AnAdvertisementOpensThePadlockThatAskedForIt)
{
    LevelConfig level;
    level.RandomGoodsId.resize(9);
    // Five merges can't happen on this board, so only the advertisement can open the padlock.
    level.BoxDatas = {{0, 0, ContainerType::NORMAL, 5, 1, {{{1, 2, -1}}}}};
    for (const bool isSameBoard : {true, false}) {
        StartLevel(level);
        board->Run(0.4f); // the padlock is seen
        board->Tap(0, 0);
        // The new board starts while the advertisement still runs. Its answer belongs to the old
        // padlock and must leave the new one shut.
        if (!isSameBoard)
            StartLevel(level);
        board->Run(2);
        EXPECT_EQ(board->Shelf(0).IsLock(), !isSameBoard);
        EXPECT_EQ(Game().IsPlaying(), isSameBoard);
    }
}

TEST_F(BoardTest, DisguisedGoodsMergeWithTheirKind)
{
    // The second case asks for two thousand million in a row of three, so the number has to be cut
    // to what is there.
    for (const auto& [wanted, found] : {std::pair(1, 1), std::pair(2'000'000'000, 3)}) {
        LevelConfig level;
        level.RandomGoodsId.resize(9);
        level.WenHaoWenHaoPerLayer = {wanted};
        level.BoxDatas = {{0, 0, ContainerType::NORMAL, 0, 0, {{{1, 1, 1}}}}};
        StartLevel(level);
        int disguised = 0;
        // The code is the kind times ten, with a 1 at the end for a disguise: 11 is kind 1 in
        // disguise.
        for (int slot = 0; slot < 3; ++slot)
            disguised += Piece(0, slot)->BaseIndex() == 11;
        EXPECT_EQ(disguised, found);
        board->Run(1);
        EXPECT_TRUE(board->Levels().CheckSuccessGame());
    }
}

TEST_F(BoardTest, ADroppingShelfLeavesWithItsLastGood)
{
    // The fourth shelf has only its three 1s and leaves after they merge. The third merges as
    // well, but a 6 comes forward and keeps it.
    Start({{{{2, 3, -1}}}, {{{4, 5, -1}}}, {{{1, 1, 1}}, {{6, -1, -1}}}, {{{1, 1, 1}}}}, ContainerType::DROP);
    const float top = board->Shelf(0).GetNode()->LocalPosition().y;
    board->Run(2);
    EXPECT_EQ(Rows(), "2 3 - | 4 5 - | 6 - -");
    // One shelf of eight rows has gone, so those above it come down by exactly that much.
    EXPECT_NEAR(board->Shelf(0).GetNode()->LocalPosition().y, top - 8 * BoardPart::offsetY, 0.1f);
    // The 6 was the last good of its shelf, which then leaves, too.
    board->Drag(2, 0, 0, 2);
    board->Run(1);
    EXPECT_EQ(Rows(), "2 3 6 | 4 5 -");
}

// A slow phone shows them less often, while its clock runs as fast. They keep their distance all the same.
TEST_F(BoardTest, TravellingShelvesGoAsFarAtAnyFrameRate)
{
    for (const ContainerType type : {ContainerType::UP_BOTTOM_MOVE, ContainerType::LEFT_RIGHT_MOVE}) {
        LevelConfig level;
        // The factor is 0 for the direction in which the type doesn't move, so the seven shelves
        // stand in one line along their way.
        for (int i = -3; i <= 3; ++i)
            level.BoxDatas.push_back({i * 10 * MovesSideways(type), i * 8 * MovesVertically(type), type, 0, 0, {}});
        std::vector<float> places[2];
        for (const int rate : {60, 15}) {
            StartLevel(level);
            // 21 seconds at either rate: 1260 short frames or 315 long ones.
            for (int i = 0; i < 21 * rate; ++i)
                Kit::Frame::Run(1 / float(rate));
            for (const auto& [index, shelf] : board->Levels().Containers()) {
                const Engine::Vec2 place = shelf->GetNode()->LocalPosition();
                // One coordinate changes and the other stays the same for both rates, so their sum
                // can be compared for rows and columns alike.
                places[rate == 60].push_back(place.x + place.y);
            }
        }
        // The tolerance leaves room for the moment within a frame at which a shelf turns back to
        // its beginning.
        for (std::size_t i = 0; i < places[0].size(); ++i)
            EXPECT_NEAR(places[0][i], places[1][i], 4) << i;
    }
}

TEST_F(BoardTest, ASingleSlotClosesOnceItsLastPieceIsPutElsewhere)
{
    Start({{{{1}}, {{2}}}, {{{3, -1, -1}}}});
    board->Drag(0, 0, 1, 1);
    board->Run(1);
    const Engine::Node* shutter = board->Shelf(0).GetNode()->Find("ShelveNode/Lock");
    EXPECT_EQ(Rows(), "2 | 3 1 -");
    // The last piece is only lifted here. It may come home again, so the shutter has to stay open
    // until it lies on another shelf.
    board->Press(board->SlotPlace(0, 0));
    board->Run(1);
    EXPECT_FALSE(shutter->IsActive());
    board->Release(board->SlotPlace(0, 0));
    board->Drag(0, 0, 1, 2);
    board->Run(1);
    EXPECT_TRUE(shutter->IsActive());
}

TEST_F(BoardTest, TheClearPropTakesTheBestGroup)
{
    // In the second board only kind 1 has three pieces, two in front and one behind. In the third
    // each of the rows hides one more 1, and even the row that can't be seen yet is searched.
    const struct
    {
        std::vector<Layers> shelves;
        const char* left;
    } cases[] = {
        {{{{{1, 2, 1}}, {{1, -1, -1}}}, {{{2, 3, 2}}}}, "1 - 1 | - 3 -"}, // three in front before two and one behind
        {{{{{1, 2, 1}}, {{1, -1, 4}}}, {{{2, 3, 4}}}}, "- 2 - | 2 3 4"},
        {{{{{1, 2, 3}}, {{1, 4, -1}}, {{-1, 1, -1}}}, {{{5, 6, 7}}}}, "- 2 3 | 5 6 7"}, // the third was hidden
    };
    for (const auto& [shelves, left] : cases) {
        Start(shelves);
        Game().SetGameStatus(GameEnumStatus::GamePlaying);
        Player().AddProp(PropEnumType::ClearItem, 1);
        // A use may be taken from the free ones or from those owned, so only the sum of both has
        // to fall by one.
        const int owned = Player().GetProp(PropEnumType::ClearItem) + Player().GetPropFreeNum(PropEnumType::ClearItem);
        Game().ClickProp(PropEnumType::ClearItem, {0, -800});
        EXPECT_TRUE(board->Levels().Props().IsAtWork());
        board->Run(1.2f);
        // The helper has to report its end, as others are refused while one is at work.
        EXPECT_FALSE(board->Levels().Props().IsAtWork());
        EXPECT_EQ(Rows(), left);
        EXPECT_EQ(events["Game_MergeGoods"], 3);
        EXPECT_EQ(Player().GetProp(PropEnumType::ClearItem) + Player().GetPropFreeNum(PropEnumType::ClearItem),
                  owned - 1);
    }
    Start({{{{1, 2, 3}}}});
    Game().SetGameStatus(GameEnumStatus::GamePlaying);
    Game().ClickProp(PropEnumType::ClearItem, {});
    board->Run(1);
    // The prop is asked for while no kind has three pieces, so it must be refused before it is
    // paid.
    EXPECT_EQ(events["Game_UseProp"], 0) << "nothing to clear costs nothing";
    EXPECT_FALSE(board->Levels().Props().IsAtWork());
}

// Three alike in single slots would be the best group, but nothing can be put there.
TEST_F(BoardTest, ARevivedBoardHasRoom)
{
    // The 2s lie in three rows one behind the other. Taking them opens a slot in the front row,
    // where a good can be put.
    Start({{{{1}}}, {{{1}}}, {{{1}}}, {{{2, 3, 4}}, {{2, 3, 4}}, {{2, 3, 4}}}});
    Game().SetGameStatus(GameEnumStatus::GamePause);
    Game().Revive(GameRestartType::OutSpace);
    board->Run(1.2f);
    EXPECT_EQ(Rows(), "1 | 1 | 1 | - 3 4");
    EXPECT_TRUE(board->Levels().CheckSpaceGame());

    for (const int merges : {1, 3}) { // all that could make room lies under a padlock
        LevelConfig level;
        level.RandomGoodsId.resize(9);
        for (const int y : {0, 8, 16})
            level.BoxDatas.push_back({0, y, ContainerType::SINGLE, 0, 0, {{{1}}}});
        level.BoxDatas.push_back({0, -8, ContainerType::NORMAL, 0, 0, {{{2, 3, 4}}}});
        // Kinds 2 and 3 have two pieces each, so neither makes a group, and the only empty slot is
        // the locked one. Revive has to make room however many merges the padlock still wants.
        level.BoxDatas.push_back({0, -16, ContainerType::NORMAL, merges, 1, {{{2, 3, -1}}}});
        StartLevel(level);
        ASSERT_FALSE(board->Levels().CheckSpaceGame());
        Game().SetGameStatus(GameEnumStatus::GamePause);
        Game().Revive(GameRestartType::OutSpace);
        board->Run(2);
        EXPECT_TRUE(board->Levels().CheckSpaceGame()) << merges;
    }
}

TEST_F(BoardTest, MagicMakesAGroupThatCanBeMerged)
{
    Start({{{{1, 2, 1}}}, {{{3, 1, -1}}}});
    EXPECT_TRUE(board->Levels().Props().Use(PropEnumType::MagicItem, {0, -800}));
    board->Run(1);
    // Which kind comes out is left to the helper, so the test takes it from the first piece and
    // asks only that the other two match.
    const int kind = Piece(0, 0)->Index();
    EXPECT_EQ(Piece(0, 2)->Index(), kind);
    EXPECT_EQ(Piece(1, 1)->Index(), kind);
    Game().SetGameStatus(GameEnumStatus::GamePlaying);
    // The 2 has to leave the middle slot first, as a good can't be put on a taken one.
    board->Drag(0, 1, 1, 2);
    board->Drag(1, 1, 0, 1);
    board->Run(1);
    EXPECT_EQ(events["Game_MergeGoods"], 3);
}

// Three that still look different must not vanish as three alike.
TEST_F(BoardTest, MagicShowsTheNewKindBeforeItMerges)
{
    board->Levels().GetNode()->GetInParents<Engine::Canvas>()->SetSortingOrder(300);
    Start({{{{1, 2, 3}}}, {{{1, 2, 3}}}, {{{1, 2, 3}}}});
    EXPECT_TRUE(board->Levels().Props().Use(PropEnumType::MagicItem, {0, -800}));
    // Still within the change: the sparkles are there, and the goods are only about to show their
    // new kind.
    board->Run(0.7f);
    for (const auto* sparkles : Piece(0, 0)->GetNode()->GetAllInChildren<Engine::OrderedGraphic>(true))
        EXPECT_EQ(sparkles->SortingOrder(), 302) << "above the board";
    board->Run(0.3f);
    // One second after the tap the three rows may look alike, but none of them may have merged
    // yet.
    EXPECT_EQ(events["Game_MergeGoods"], 0);
    board->Run(1);
    // Three rows of three, now all of one kind.
    EXPECT_EQ(events["Game_MergeGoods"], 9);
}

TEST_F(BoardTest, TheShuffleKeepsEveryPiece)
{
    Start({{{{1, 2, 9}}}, {{{2, 3, -1}}, {{1, 1, -1}}}, {{{-1, -1, -1}}, {{7, 8, -1}}}});
    // Written as codes straight into the data, because this shelf needs a disguised 21, a rocket
    // and a clock among its goods. RebuildGoods then makes the pieces from them.
    Game().goodsData[0].layers = {{{10, 21, R}}, {{30, -1, C}}, {{40, 50, 60}}};
    board->Shelf(0).RebuildGoods();
    const auto all = [this] {
        std::multiset<int> codes;
        for (const auto& [index, shelf] : board->Levels().Containers()) {
            // The first two rows of a shelf are pieces, and those further behind are only codes in
            // goodsData, so both have to be counted.
            for (const Engine::Node* layer : {shelf->FrontLayer(), shelf->BackLayer()}) {
                for (const QelItem* piece : shelf->Pieces(layer))
                    codes.insert(piece->BaseIndex());
            }
        }
        for (const BoxData& box : Game().goodsData) {
            for (const LevelLayerData& layer : box.layers)
                codes.insert(layer.Value.begin(), layer.Value.end());
        }
        // erase with a value takes out each copy of it, so the empty slots of the rows don't
        // count.
        codes.erase(SlotCode::Empty);
        return codes;
    };
    const std::multiset<int> before = all();
    // Eight on the first shelf, four on the second and two on the third.
    EXPECT_EQ(before.size(), 14u);
    board->Levels().Props().Use(PropEnumType::ShuffleItem, {});
    board->Run(1.6f);
    EXPECT_EQ(all(), before);
    // The goods are in their new places by now, but the helper is still at work until its last
    // movement ends.
    EXPECT_TRUE(board->Levels().Props().IsAtWork());
    board->Run(0.5f);
    EXPECT_FALSE(board->Levels().Props().IsAtWork());
}

// A rocket that was taken along finds the shelves in the middle of a shuffle.
TEST_F(BoardTest, HelpersAndRocketsWorkOneAfterTheOther)
{
    Start({{{{1, 2, 3}}, {{4, 1, 2}}}, {{{3, 4, 1}}, {{2, 3, 4}}}, {{{5, 6, 5}}, {{6, 5, 6}}}});
    BoardProps& props = board->Levels().Props();
    const auto all = [this] {
        // Merged goods are counted by their events, so the sum stays 18 as long as nothing is lost
        // or doubled. With two rows a shelf, nothing lies further behind.
        int count = events["Game_MergeGoods"];
        for (const auto& [index, shelf] : board->Levels().Containers())
            count += int(shelf->Pieces(shelf->FrontLayer()).size() + shelf->Pieces(shelf->BackLayer()).size());
        return count;
    };
    EXPECT_TRUE(props.Use(PropEnumType::ShuffleItem, {}));
    board->Run(1);
    // Refused and not kept for later, unlike the rockets below, which wait for the shuffle to end.
    EXPECT_FALSE(props.Use(PropEnumType::MagicItem, {}));
    props.LaunchRocket({}, 3, 0.1f, 1);
    board->Run(0.9f);
    EXPECT_EQ(all(), 18) << "dealt out again";
    board->Run(4);
    EXPECT_EQ(all(), 18);
    // Three rockets clear three groups. It may be more, since the shuffled rows can bring three
    // alike together by themselves.
    EXPECT_GE(events["Game_MergeGoods"], 9);
    EXPECT_FALSE(props.IsAtWork());
}

TEST_F(BoardTest, ATappedRocketClearsAndATappedClockGivesTime)
{
    LevelConfig level;
    level.RandomGoodsId.resize(9);
    level.BoxDatas = {{0, 0, ContainerType::NORMAL, 0, 0, {{{1, -1, -1}}}},
                      {0, 8, ContainerType::NORMAL, 0, 0, {{{1, 2, 1}}}}};
    StartLevel(level);
    // The letters of the rows stand for these codes, which a level of plain goods doesn't bring.
    Game().goodsData[0].layers = {{{10, R, C}}};
    board->Shelf(0).RebuildGoods();
    EXPECT_EQ(Rows(), "1 R C | 1 2 1");
    board->Tap(0, 1);
    board->Tap(0, 2);
    board->Run(1.5f);
    // The rocket takes the three 1s from both shelves, and it and the clock are used up.
    EXPECT_EQ(Rows(), "- - - | - 2 -");
    EXPECT_EQ(events["Game_AddTime"], 1) << "also while the rockets fly";
    EXPECT_EQ(events["Game_MergeGoods"], 3);
    // Only the 2 is left, which makes no group, so the launch has to end at once and not wait for
    // a target.
    board->Levels().Props().LaunchRocket({}, 1, 0, 1);
    EXPECT_FALSE(board->Levels().Props().IsAtWork()) << "no target";
}

TEST_F(BoardTest, CombosClimbAndRunDown)
{
    Start({{{{1, 1, 1}}, {{2, 2, 2}}, {{3, 3, 3}}, {{4, -1, -1}}}});
    board->Run(3);
    EXPECT_EQ(Game().CurrentCombo(), 3);
    // The first merge starts the chain without this event, and the second and third each send it.
    EXPECT_EQ(events["Game_Combos"], 2);
    Game().SetGameStatus(GameEnumStatus::GamePause);
    // Longer than the combo would last in play, so only the pause can have kept it.
    board->Run(12);
    EXPECT_EQ(Game().CurrentCombo(), 3);
    Game().SetGameStatus(GameEnumStatus::GamePlaying);
    board->Run(11);
    EXPECT_EQ(Game().CurrentCombo(), 0);
    Game().SetCurrentCombo(99);
    // Set beyond the top, it stops at the highest combo instead of being refused.
    EXPECT_EQ(Game().CurrentCombo(), Game().mCombo_MaxNum);
}

TEST_F(BoardTest, EffectsEndWithTheirBoard)
{
    Start({{{{1, 2, 1}}, {{1, -1, -1}}}});
    board->Levels().Props().Use(PropEnumType::ClearItem, {0, -800});
    board->Levels().Props().LaunchRocket({}, 1, 0, 1);
    // Started while both effects are under way. They were aimed at goods of the old board and must
    // not reach those that now lie in the same places.
    Start({{{{4, 5, 6}}, {{7, 8, 9}}}});
    EXPECT_FALSE(board->Levels().Props().IsAtWork());
    board->Run(2.5f);
    EXPECT_EQ(Rows(), "4 5 6");
    EXPECT_EQ(events["Game_MergeGoods"], 0);
    EXPECT_EQ(Game().CurrentCombo(), 0);
}

// The pool hands them out again on another place, and in a form that lies higher or lower than before.
TEST_F(BoardTest, ShelvesFitTheirPlaceEachTimeTheyAreUsed)
{
    LevelConfig level;
    // The same shelf is used for a place at the left, the right and the middle, under an order
    // that goes up and down again, so anything left from the use before would show.
    for (const auto& [x, order] : {std::pair{-10, 0}, {10, 20300}, {0, 200}}) {
        board->Levels().GetNode()->GetInParents<Engine::Canvas>()->SetSortingOrder(order);
        level.BoxDatas = {{x, 0, ContainerType::NORMAL, 0, 0, {}}};
        StartLevel(level);
        EXPECT_EQ(board->Shelf(0).GetNode()->Get<Engine::Canvas>()->SortingOrder(), order);
        // Of the three forms of the wood just one may be seen, or a reused shelf would show two.
        const Engine::Node* wood = board->Levels().ContainersBottom().Get(0)->GetNode();
        EXPECT_EQ(wood->Find("ShelveNode/LeftLayer")->IsActive(), x < 0);
        EXPECT_EQ(wood->Find("ShelveNode/CenterLayer")->IsActive(), x == 0);
        EXPECT_EQ(wood->Find("ShelveNode/RightLayer")->IsActive(), x > 0);
    }
}

TEST_F(BoardTest, RoomAndSuccessAreSeen)
{
    // A full row of three alike counts as room, because it is about to merge. A single slot is no
    // room, nor is a full row with two alike.
    const struct
    {
        std::vector<Layers> shelves;
        bool hasRoom;
    } cases[] = {
        {{{{{1, 2, 3}}}, {{{4, 4, 4}}}}, true},
        {{{{{1, 2, 3}}}, {{{4, 4, 5}}}}, false},
        {{{{{1, 2, 3}}}, {{{4}}}}, false},
        {{{{{1, 2, 3}}}, {{{4, -1, 5}}}}, true},
    };
    for (const auto& [shelves, hasRoom] : cases) {
        Start(shelves);
        EXPECT_EQ(board->Levels().CheckSpaceGame(), hasRoom) << Rows();
        // Goods are left in each of these boards, so none of them is won, not even the one that
        // can still merge.
        EXPECT_FALSE(board->Levels().CheckSuccessGame());
    }
}

TEST_F(BoardTest, ANewerLevelReplacesTheOneThatStillLoads)
{
    QelLevels& levels = board->Levels();
    std::string built;
    const auto note = [&built](const char* name) { return Engine::Action::Unowned([&built, name] { built += name; }); };
    RunTask(&levels, levels.InitLevelAsync(1, note("first")));
    // Starts while the first still loads. Only the newer one may build and report, or the board
    // would hold the shelves of both.
    RunTask(&levels, levels.InitLevelAsync(2, note("second")));
    board->Run(0.2f);
    EXPECT_EQ(built, "second");
    // As many shelves as the data has, so nothing of the first level was left among them.
    EXPECT_EQ(levels.Containers().Count(), Game().goodsData.size());

    const Engine::Routine missing = RunTask(&levels, levels.InitLevelAsync(100000, note("missing")));
    board->Run(0.2f);
    EXPECT_EQ(missing.Outcome(), Engine::TaskOutcome::Failed);
    // A level that doesn't exist fails without reporting that it was built.
    EXPECT_EQ(built, "second");
}

// The model that proves levels, and the board that players touch, must agree after every move of a whole game.
TEST_F(BoardTest, LevelsPlayAsTheirProofsSay)
{
    for (const int id : {2, 6, 12, 17, 23, 29, 30, 134}) {
        LevelConfig level = Content::Level(id);
        // Otherwise the board would deal out the goods anew, and the moves of the proof would fit
        // another level.
        level.NeedRandomBoxData = false;
        const Levels::Game game = Levels::Prove(level).game;
        Levels::Board model(level);
        StartLevel(level);
        board->Run(1.5f);
        for (const Levels::Move& move : game.moves) {
            model.Play(move);
            // The proof names only the shelf to go to, and the drag waits until the good can be
            // seen and taken.
            board->DragWhenSeen(move.from, move.slot, move.to);
            // Long enough for a merge and the rows behind it, as the model has them done at once.
            board->Run(3.5f);
            for (const auto& [index, shelf] : board->Levels().Containers()) {
                std::string row;
                for (int slot = 0; slot < model.At(index).slots; ++slot) {
                    // The model writes 0 for an empty slot. It becomes a dash here, as in the rows
                    // of the board.
                    const int piece = model.At(index).front[std::size_t(slot)];
                    row += (row.empty() ? "" : " ") + (piece ? std::to_string(piece) : "-");
                }
                ASSERT_EQ(board->Row(index), row) << "level " << id << ", shelf " << index;
            }
        }
        EXPECT_TRUE(board->Levels().CheckSuccessGame()) << id;
        // The board sends one event for each good, and the model counts groups of three.
        EXPECT_EQ(events["Game_MergeGoods"], 3 * model.Merges()) << id;
    }
}
