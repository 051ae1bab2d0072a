#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopItemData.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"
#include "kit/Tables.h"
#include "tests/game/GameTables.h"
#include "tests/game/Model/Content.h"
#include "tests/game/PlayedGame.h"
#include "tools/levels/Pace.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>

using namespace Lumara;

namespace {

// How a level went, in threes and in the seconds of a calm player.
struct Course
{
    int all = 0, merged = 0;
    int untilStar = 0; // merged by the player's own hand until the first star
    int stars = 0;
    float sorting = 0, film = 0;

    bool IsWon() const { return stars == 3; }
    // The first star is of the player's own making, and the win comes neither halfway nor with the last goods.
    bool IsEven() const
    {
        constexpr int OwnMerges = 3;
        const float part = float(merged) / float(all);
        return (stars == 0 || untilStar >= OwnMerges) && (!IsWon() || (part >= 0.5f && part <= 0.9f));
    }
};

// A new player's first levels as the tables make them, without a screen: a hand that plans clears the boards, and
// goods, boosts, stars and gold count as in the game.
class FirstMinutesTest : public PlayedGame
{
protected:
    Kit::Tables& Tables() const override { return GameTables::OfDesigners(); }
    void Follow(int levelsBetween);

private:
    Course Play(int level)
    {
        const auto& chapter = Qel::QelGameEntryBase::DataTable->All<QelPhotoMainChapterInfo>()[std::size_t(level - 1)];
        mPower = 0;
        mPowerToWin = float(chapter.Power);
        auto* photo =
            QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::Main, chapter.APhotoList.front());
        QelWinningService::Instance().SetOutPropData({OutPropOpenWay::Start, photo});
        mFilm = std::min(Video, float(photo->CompleteVideoTime())) + Return;
        const std::string name = Engine::Format("Level_{0}.json", level);
        const LevelConfig config =
            LevelConfig::Read(Engine::Files::Read(Content::Folder() / "CResources/Modules/Game/Config" / name), name);
        const std::vector<float> powers = PowersOf(int(config.RandomGoodsId.size()));

        Course course;
        course.all = ThreesOf(config);
        const int broom = level == 2; // the guide has everybody try it
        for (int gift = TakeRockets() + broom; gift > 0 && !course.IsWon();
             --gift) { // at once, and they may take the best
            ++course.merged;
            Score(powers.front(), course);
        }
        Sort(config, powers, course);
        return course;
    }

    // What follows on a level, also for somebody whose friend finishes it.
    static void GoOn(const Course& course)
    {
        Player().AddProp(PropEnumType::Gold, float(QelGameService::GetAddGold(course.IsWon())));
        QelWinningService::Instance().CalculateWinningNum(course.IsWon());
        Player().LevelUp();
    }

    static int ThreesOf(const LevelConfig& config)
    {
        int goods = 0;
        for (const BoxData& box : config.BoxDatas) {
            for (const LevelLayerData& layer : box.layers)
                goods += int(std::ranges::count_if(layer.Value, [](int kind) { return kind > 0; }));
        }
        return goods / 3;
    }

    static std::vector<float> PowersOf(int kinds)
    {
        std::vector<float> powers;
        for (const auto* good : QelElementDevelopService::Instance().GetElementDevelopDataList(kinds, true))
            powers.push_back(good->Power);
        powers.resize(std::size_t(kinds));
        return powers;
    }

    // In threes: one that was taken along, and those of the streak.
    static int TakeRockets()
    {
        constexpr int ThreesOfBoost = 3;
        const QelWinningService& winning = QelWinningService::Instance();
        const bool hasBoost =
            Player().GetProp(PropEnumType::RocketItem) + Player().GetPropFreeNum(PropEnumType::RocketItem) > 0;
        if (!winning.GetWinningIsSelectedR() || !hasBoost)
            return winning.GetWinningDataNum();
        Player().AddProp(PropEnumType::RocketItem, -1);
        return winning.GetWinningDataNum() + ThreesOfBoost;
    }

    void Sort(const LevelConfig& config, const std::vector<float>& powers, Course& course)
    {
        Levels::Board board(config);
        Levels::Game played = Levels::Player(board).Play();
        std::size_t moves = 0;
        for (int own = 0; moves < played.moves.size() && !course.IsWon() && course.merged < course.all; ++moves) {
            const Levels::Move& move = played.moves[moves];
            const Levels::Piece kind = board.At(move.from).front[std::size_t(move.slot)];
            const int merges = board.Merges();
            board.Play(move);
            for (int i = merges; i < board.Merges() && !course.IsWon(); ++i) {
                const bool hadStar = course.stars > 0;
                ++course.merged;
                ++own;
                Score(powers[std::size_t(kind - 1)], course);
                if (!hadStar && course.stars > 0)
                    course.untilStar = own;
            }
        }
        played.moves.resize(moves);
        course.sorting = Levels::CalmSeconds(config, played);
    }

    // Three goods arrive, then the combo. What comes behind a star is lost: the photograph has woken.
    void Score(float power, Course& course)
    {
        const QelGameService& game = QelGameService::Instance();
        const float stages[] = {game.mGame_Stage1, game.mGame_Stage2, game.mGame_Stage3};
        for (int i = 0; i < 3; ++i) {
            mPower += power / 3;
            if (mPower < stages[course.stars] * mPowerToWin)
                continue;
            ++course.stars;
            course.film += mFilm;
            return;
        }
        const int combo = std::min(course.merged, game.mCombo_MaxNum);
        mPower += power * float(combo - 1) / 100;
    }

    static constexpr float Video = 6, Return = 1.2f; // until the board is back
    float mPower = 0, mPowerToWin = 0, mFilm = 0;
};

}

// Goes to the goods before every so many levels, or never. FIRST_MINUTES=1 prints how each level goes. Each has its own
// pace, which changes a little with every price: only a few may be over too soon, or drag on.
void FirstMinutesTest::Follow(int levelsBetween)
{
    constexpr int Last = 12, Early = 6, Few = 3;
    std::string odd;
    Engine::SeedRandom(5);
    bool isLedToGoods = false; // by the page that follows on a star or two
    for (int level = 1; level <= Last; ++level) {
        if (levelsBetween > 0 && level > 1 && (level - 1) % levelsBetween == 0)
            QelElementDevelopService::Instance().OnceClickUpGrade();
        const Course course = Play(level);
        if (std::getenv("FIRST_MINUTES"))
            std::printf("level %2d: %2d of %2d threes, first star after %2d, %3.0f s sorting, %2.0f s film, %d stars, "
                        "power %.0f, gold %.0f\n",
                        level, course.merged, course.all, course.untilStar, course.sorting, course.film, course.stars,
                        Player().GetPropByFloat(PropEnumType::Power), Player().GetPropByFloat(PropEnumType::Gold));
        GoOn(course);
        if (level == 1)
            continue; // the guide's
        SCOPED_TRACE(Engine::Format("level {0}", level));
        EXPECT_GT(course.sorting, course.film);
        if (!course.IsEven())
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
