#include "tests/game/Modules/UI/Game/PlayedStory.h"

#include "engine/base/Files.h"
#include "engine/base/Format.h"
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
#include "kit/Tables.h"
#include "tests/game/GameTables.h"
#include "tests/game/Model/Content.h"
#include "tools/levels/Pace.h"

#include <algorithm>
#include <map>

using namespace Lumara;

namespace {

constexpr int BroomLevel = 2, WhirlwindLevel = 5; // whose guides have everybody try these

struct Merge
{
    int kind = 0;
    float seconds = 0;
};
using Merges = std::vector<Merge>;

LevelConfig FileOf(int level)
{
    const std::string name = Engine::Format("Level_{0}.json", level);
    return LevelConfig::Read(Engine::Files::Read(Content::Folder() / "CResources/Modules/Game/Config" / name), name);
}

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
        merges.push_back({1 + i % int(config.RandomGoodsId.size()), 0});
    for (const Levels::Move& move : moves) {
        const Levels::Piece kind = board.At(move.from).front[std::size_t(move.slot)];
        const int before = board.Merges();
        board.Play(move);
        played.moves.push_back(move);
        for (int i = before; i < board.Merges(); ++i)
            merges.push_back({kind, Levels::CalmSeconds(config, played)});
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
        const LevelConfig config = FileOf(level);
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

// Three goods arrive, then the combo. What comes behind a star is lost: the photograph has woken.
void Score(float power, Course& course)
{
    const QelGameService& game = QelGameService::Instance();
    const float stages[] = {game.mGame_Stage1, game.mGame_Stage2, game.mGame_Stage3};
    ++course.merged;
    for (int i = 0; i < 3; ++i) {
        course.points += power / 3;
        if (course.points < stages[course.stars] * course.asked)
            continue;
        ++course.stars;
        return;
    }
    const int combo = std::min(course.merged, game.mCombo_MaxNum);
    course.points += power * float(combo - 1) / 100;
}

float FilmOf(const QelPhotoMainData& place)
{
    constexpr float Video = 6, Return = 1.2f; // until the board is back
    return std::min(Video, float(place.APhotoDataList.front()->CompleteVideoTime())) + Return;
}

// In threes: one that was taken along, and those of the streak.
int TakeRockets()
{
    constexpr int ThreesOfBoost = 3;
    const QelWinningService& winning = QelWinningService::Instance();
    QelPlayerService& player = QelPlayerService::Instance();
    const bool hasBoost =
        player.GetProp(PropEnumType::RocketItem) + player.GetPropFreeNum(PropEnumType::RocketItem) > 0;
    if (!winning.GetWinningIsSelectedR() || !hasBoost)
        return winning.GetWinningDataNum();
    player.AddProp(PropEnumType::RocketItem, -1);
    return winning.GetWinningDataNum() + ThreesOfBoost;
}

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
Course PlayedStory::Play(int level, const QelPhotoMainData& place, int game, int rockets)
{
    const Board& board = BoardOf(level);
    Engine::SeedRandom(std::uint64_t(game));
    const std::vector<float> powers = PowersOf(board.kinds);
    Course course;
    course.all = board.threes;
    course.asked = float(place.Info->Power);
    for (int i = 0; i < rockets && !course.IsWon(); ++i)
        Score(powers.front(), course);
    int own = 0;
    for (const Merge& merge : board.games[std::size_t(game)]) {
        if (course.IsWon() || course.merged == course.all)
            break;
        const bool hadStar = course.stars > 0;
        Score(powers[std::size_t(merge.kind - 1)], course);
        course.sorting = merge.seconds;
        ++own;
        if (!hadStar && course.stars > 0)
            course.untilStar = own;
    }
    course.film = float(course.stars) * FilmOf(place);
    return course;
}

Course PlayedStory::PlayWithBoosts(int level, int game)
{
    const QelPhotoMainData& place = PlaceOf(level);
    QelWinningService::Instance().SetOutPropData({OutPropOpenWay::Start, place.APhotoDataList.front()});
    const int clocks = QelWinningService::Instance().GetWinningDataNum();
    Course course = Play(level, place, game, TakeRockets() + (level == BroomLevel));
    course.sorting += 2 * float(clocks); // taps: each comes with a rocket
    course.clock = float(Qel::QelGameEntryBase::DataTable->All<QelMapLevelInfo>()[std::size_t(level - 1)].Time +
                         clocks * QelGameService::Instance().mWSClock_Time_add);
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
