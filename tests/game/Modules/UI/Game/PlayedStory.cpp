#include "tests/game/Modules/UI/Game/PlayedStory.h"

#include "engine/base/Files.h"
#include "engine/base/Random.h"
#include "framework/Base/QelGameEntryBase.h"
#include "game/Model/DataTable/QelMapLevelInfo.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopItemData.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Game/Base/BoardDeal.h"
#include "game/Modules/UI/Game/Data/SlotCode.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"
#include "kit/Frame.h"
#include "kit/Tables.h"
#include "tests/game/GameTables.h"
#include "tests/game/Model/Content.h"
#include "tools/levels/Pace.h"

#include <algorithm>
#include <map>

using namespace Lumara;

namespace {

constexpr int BroomLevel = 2, WhirlwindLevel = 5; // whose guides have everybody try these
constexpr int AnyGame = 1'000'000;

// How long it takes until then depends on who sorts.
struct Merge
{
    int kind = 0;
    float moves = 0, waiting = 0; // the latter in seconds: for shelves that travel

    float SecondsFor(float move) const { return moves * move + waiting; }
};
using Merges = std::vector<Merge>;

int ThreesOf(const LevelConfig& config)
{
    int goods = 0;
    for (const BoxData& box : config.BoxDatas) {
        for (const LevelLayerData& layer : box.layers)
            goods += int(std::ranges::count_if(layer.Value, [](int kind) { return kind > 0; }));
    }
    return goods / 3;
}

// What can be seen is dealt again, as the whirlwind does.
void Whirl(LevelConfig& config)
{
    std::vector<LevelLayerData*> rows;
    for (BoxData& box : config.BoxDatas) {
        for (std::size_t i = 0; i < std::min(box.layers.size(), std::size_t(2)) && !IsSingle(box.BoxType); ++i)
            rows.push_back(&box.layers[i]);
    }
    const auto change = [&rows](auto&& to) {
        for (LevelLayerData* row : rows)
            std::ranges::transform(row->Value, row->Value.begin(),
                                   [&to](int value) { return value == SlotCode::Empty ? value : to(value); });
    };
    change([](int kind) { return SlotCode::OfGood(kind); });
    BoardDeal::DealAgain(rows);
    change(SlotCode::Kind);
}

Merges Sort(LevelConfig config, int level)
{
    if (level == WhirlwindLevel)
        Whirl(config);
    Levels::Board board(config);
    const std::vector<Levels::Move> moves = Levels::Player(board).Play().moves;
    Levels::Game played;
    Merges merges;
    for (int i = 0; i < board.Merges(); ++i) // the whirlwind's own
        merges.push_back({1 + i % int(config.RandomGoodsId.size())});
    for (const Levels::Move& move : moves) {
        const Levels::Piece kind = board.At(move.from).front[std::size_t(move.slot)];
        const int before = board.Merges();
        board.Play(move);
        played.moves.push_back(move);
        const float waiting = Levels::CalmSeconds(config, played, 0);
        for (int i = before; i < board.Merges(); ++i)
            merges.push_back({kind, Levels::CalmSeconds(config, played, 1) - waiting, waiting});
    }
    return merges;
}

struct Board
{
    int kinds = 0, threes = 0;
    std::vector<Merges> games;
};

// Each is sorted a few times, for everybody who comes here.
const Board& BoardOf(int level)
{
    static std::map<int, Board> boards;
    Board& board = boards[level];
    if (board.games.empty()) {
        const LevelConfig config = Content::Level(level);
        board.kinds = int(config.RandomGoodsId.size());
        board.threes = ThreesOf(config);
        Engine::SeedRandom(std::uint64_t(level));
        for (int i = 0; i < PlayedStory::Games; ++i)
            board.games.push_back(Sort(config, level));
    }
    return board;
}

std::vector<float> PowersOf(int kinds)
{
    std::vector<float> powers;
    for (const auto* good : QelElementDevelopService::Instance().GetElementDevelopDataList(kinds, true))
        powers.push_back(good->Power);
    powers.resize(std::size_t(kinds));
    return powers;
}

// The score of a level.
class Bar
{
public:
    explicit Bar(Course& course) : mCourse(course) {}

    // Three goods arrive, then the combo. What comes behind a star is lost: the photograph has woken.
    void Merge(float power, float second)
    {
        constexpr float ComboLasts = 10;
        const QelGameService& game = QelGameService::Instance();
        const float stages[] = {game.mGame_Stage1, game.mGame_Stage2, game.mGame_Stage3};
        mCombo = second > mLast + ComboLasts ? 1 : std::min(mCombo + 1, game.mCombo_MaxNum);
        mLast = second;
        ++mCourse.merged;
        for (int i = 0; i < 3; ++i) {
            mCourse.points += power / 3;
            if (mCourse.points < stages[mCourse.stars] * mCourse.asked)
                continue;
            ++mCourse.stars;
            return;
        }
        mCourse.points += power * float(mCombo - 1) / 100;
    }

private:
    Course& mCourse;
    int mCombo = 0;
    float mLast = 0;
};

float FilmOf(const QelPhotoMainData& place)
{
    constexpr float Video = 6, Return = 1.2f; // until the board is back
    return std::min(Video, float(place.APhotoDataList.front()->CompleteVideoTime())) + Return;
}

// Takes one along into a level.
bool Take(PropEnumType boost, bool isSelected)
{
    QelPlayerService& player = QelPlayerService::Instance();
    if (!isSelected || player.GetProp(boost) + player.GetPropFreeNum(boost) <= 0)
        return false;
    player.AddProp(boost, -1);
    return true;
}

// Seconds on the clock, without those that it takes to tap what the streak brings.
float TakeTime(float move)
{
    const QelGameService& game = QelGameService::Instance();
    const QelWinningService& winning = QelWinningService::Instance();
    if (game.mGameData.mIsGuide)
        return Visit().clock;
    const bool isTaken = Take(PropEnumType::ClockItem, winning.GetWinningIsSelectedC());
    return game.mTotalTime + float(isTaken ? game.mOGClock_Time_add : 0) +
           float(winning.GetWinningDataNum()) * (float(game.mWSClock_Time_add) - move);
}

// In threes: one that was taken along, those of the streak, and a broom.
int TakeRockets(int level)
{
    constexpr int ThreesOfBoost = 3;
    const QelWinningService& winning = QelWinningService::Instance();
    const bool isTaken = Take(PropEnumType::RocketItem, winning.GetWinningIsSelectedR());
    return winning.GetWinningDataNum() + (isTaken ? ThreesOfBoost : 0) + (level == BroomLevel);
}

// A level that is played, with what it has reached.
void Finish(float points)
{
    QelGameService& game = QelGameService::Instance();
    game.SetGameStatus(GameEnumStatus::GamePlaying);
    game.SetCurrentPower(points);
    if (game.GetRewardProgress() == RewardProgressType::RewardProgressType_NULL)
        game.ChangeGameStatus(GameEnumStatus::GameFail, LevelType::NORMAL);
    else
        game.ChangeGameStatus(GameEnumStatus::GameWin, GameRestartType::None);
    Kit::Frame::Run(1 / 60.0f); // everybody hears of it
}

}

void PlayedStory::SetUp()
{
    Engine::AssetRoots::Add(PROJECT_FOLDER "/build/content"); // or each level would fetch the photographs to come
    PlayedGame::SetUp();
}

Kit::Tables& PlayedStory::Tables() const
{
    return GameTables::OfDesigners();
}

const QelPhotoMainData& PlayedStory::PlaceOf(int level)
{
    return *QelPhotoService::Instance().AllChapters().at(std::size_t(level - 1));
}

// Rockets fly at once, and may take the best.
Course PlayedStory::Play(int level, const QelPhotoMainData& place, int game, const Visit& visit)
{
    const Board& board = BoardOf(level);
    Engine::SeedRandom(std::uint64_t(game));
    const std::vector<float> powers = PowersOf(board.kinds);
    Course course;
    course.board = level;
    course.all = board.threes;
    course.asked = float(place.Info->Power);
    course.stars = std::max(place.GetStarIndex() - 1, 0);
    course.clock = visit.clock;
    Bar bar(course);
    for (int i = 0; i < visit.rockets && !course.IsWon(); ++i)
        bar.Merge(powers.front(), 0);
    int own = 0;
    for (const Merge& merge : board.games[std::size_t(game % Games)]) {
        const float second = merge.SecondsFor(visit.move);
        if (course.IsWon() || course.merged == course.all || second > visit.clock)
            break;
        const bool hadStar = course.stars > 0;
        bar.Merge(powers[std::size_t(merge.kind - 1)], second);
        course.sorting = second;
        ++own;
        if (!hadStar && course.stars > 0)
            course.untilStar = own;
    }
    course.film = float(course.stars) * FilmOf(place);
    return course;
}

Course PlayedStory::PlayWithBoosts(int level, int game, float move)
{
    const QelPhotoMainData& place = PlaceOf(level);
    QelWinningService::Instance().SetOutPropData({OutPropOpenWay::Start, place.APhotoDataList.front()});
    const int clocks = QelWinningService::Instance().GetWinningDataNum();
    Course course = Play(level, place, game, {.move = move, .rockets = TakeRockets(level)});
    course.sorting += move * float(clocks); // taps: each comes with a rocket
    course.clock = float(Qel::QelGameEntryBase::DataTable->All<QelMapLevelInfo>()[std::size_t(level - 1)].Time +
                         clocks * QelGameService::Instance().mWSClock_Time_add);
    return course;
}

Course PlayedStory::Try(const QelPhotoMainData& place, float move)
{
    QelPhotoData* photo = place.GetPhotoDataList().front();
    QelWinningService::Instance().SetOutPropData({OutPropOpenWay::Start, photo});
    EXPECT_TRUE(QelGameService::Instance().StartGame(photo));
    const int level = QelGameService::Instance().mCurrentMapInfo->Id();
    const Visit visit{move, TakeTime(move), TakeRockets(level)};
    const Course course = Play(level, place, Engine::RandomInt(0, AnyGame), visit);
    Finish(course.points);
    return course;
}

void PlayedStory::GoOn(bool isWon)
{
    Player().AddProp(PropEnumType::Gold, float(QelGameService::GetAddGold(isWon)));
    QelWinningService::Instance().CalculateWinningNum(isWon);
    Player().LevelUp();
}

void PlayedStory::VisitGoods(int level, int levelsBetween)
{
    if (levelsBetween > 0 && level > 1 && (level - 1) % levelsBetween == 0)
        QelElementDevelopService::Instance().OnceClickUpGrade();
}
