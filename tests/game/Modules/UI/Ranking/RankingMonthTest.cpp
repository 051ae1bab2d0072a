/*
 * Plays the ranking day by day with the designers' numbers and checks, for three kinds of player,
 * that an opponent is nearly always close in score. A day restarts the game, settles a round that
 * is over, looks for somebody within reach, lets minutes pass, spends the day's tickets and checks
 * the crowd. mBefore carries the scores from one day of play to the next and is emptied when a
 * round is settled, since scores then start over.
 */
#include "engine/base/Random.h"
#include "tests/game/GameTables.h"
#include "tests/game/Modules/UI/Ranking/PlayedRanking.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <set>

using namespace Lumara;

namespace {

struct Habits
{
    const char* name;
    int minutes, tickets;          // a day
    // The first day away and the first day back: 3 and 10 mean that days 3 to 9 are missed. 99 is
    // past the month, so such a player never leaves.
    int leaves = 99, returns = 99; // days of the month
};

// RANKING_MONTH=1 plays a month, and as long every day as such a player does, and prints how it goes.
const bool sIsLong = std::getenv("RANKING_MONTH") != nullptr;

class RankingMonthTest : public PlayedRanking, public testing::WithParamInterface<Habits>
{
protected:
    Kit::Tables& Tables() const override { return GameTables::OfDesigners(); }
    void SetUp() override
    {
        PlayedRanking::SetUp();
        // With a fixed seed the draws from here on repeat in every run, and so does a failure.
        Engine::SeedRandom(5);
    }

    // The dearest ones that he can pay, as people do, and none for gold. Answers what they are worth.
    static int GiveAll()
    {
        int worth = 0;
        const auto& gifts = Gifts();
        // Walks from the last gift back and sends each one until it is refused. The walk stops
        // short of the first in the list, the one for gold. The list must not be empty, or rend()
        // - 1 would be invalid.
        for (auto gift = gifts.rbegin(); gift != gifts.rend() - 1;) {
            if (Ranking().SendGiftToSeries(**gift, Series))
                worth += (*gift)->GiftValue;
            else
                ++gift;
        }
        return worth;
    }

    void CheckCrowd()
    {
        constexpr float MostADay = 2100; // a rocket
        std::set<std::string> names;
        for (const RankingUserData& user : Board().GetUserDataList()) {
            EXPECT_TRUE(names.insert(user.Id).second) << user.Id << " is there twice";
            const auto before = mBefore.find(user.Id);
            if (before != mBefore.end() && !user.IsMe) {
                EXPECT_GE(user.GiftValue, before->second);
                EXPECT_LT(user.GiftValue, before->second + MostADay) << "nobody sends so many gifts a day";
            }
        }
        mBefore.clear();
        for (const RankingUserData& user : Board().GetUserDataList())
            mBefore[user.Id] = user.GiftValue;
        names.clear();
        for (const QelRankRewardData& user : Ranking().GetRewardRankList())
            EXPECT_TRUE(names.insert(user.mId).second) << user.mId << " is there twice among all";
    }
    // One row of a table: of his series, then of all.
    static void Print(int day, int morning)
    {
        // Needs a player who has given something in this round, as his row is used here and in the
        // list of all.
        const auto& list = Board().GetUserDataList();
        const int place = Board().GetMyRankIndex();
        const int toNext = place > 0 ? list[std::size_t(place) - 1].Score() - Board().Me()->Score() : 0;
        std::printf("| %s | %d | %d | %d | %d | %d | %d | %d | %d |", GetParam().name, day, Board().Me()->Score(),
                    list.front().Score(), list[list.size() / 2].Score(), list.back().Score(), morning, place + 1,
                    toNext);
        const auto& all = Ranking().GetRewardRankList();
        const auto me = std::ranges::find_if(all, &QelRankRewardData::IsMe);
        std::printf(" %d | %d | %d | %d | %d of %zu |\n", me->TotalScore, all.front().TotalScore,
                    all[all.size() / 2].TotalScore, all.back().TotalScore, Ranking().RankingStorageData().TotalRank + 1,
                    all.size());
    }

    // Somebody whom he may pass today, or who may pass him.
    static bool IsAnybodyWithin(float score)
    {
        const float mine = Board().Me()->GiftValue;
        return std::ranges::any_of(Board().GetUserDataList(), [&](const RankingUserData& user) {
            return !user.IsMe && std::abs(user.GiftValue - mine) < score;
        });
    }

    std::map<std::string, float> mBefore;
};

INSTANTIATE_TEST_SUITE_P(Players, RankingMonthTest,
                         testing::Values(Habits{"much", 90, 35}, Habits{"little", 15, 4},
                                         Habits{"leaves", 45, 12, 3, 10}),
                         [](const auto& habits) { return habits.param.name; });

}

TEST_P(RankingMonthTest, SomebodyIsAlwaysNear)
{
    const Habits& habits = GetParam();
    int days = 0, near = 0, settled = 0, today = 0; // what he gives on a day
    for (int day = 1; day <= (sIsLong ? 30 : 15); ++day) {
        if (day >= habits.leaves && day < habits.returns) {
            PassHours(24);
            continue;
        }
        Restart();
        const bool isNewRound = Ranking().IsActivityOver();
        if (isNewRound) {
            ++settled;
            Ranking().SendAcEndReward();
            const std::size_t shown = forms.size();
            Ranking().SendAcEndReward();
            EXPECT_EQ(forms.size(), shown) << "paid twice";
            mBefore.clear();
        }
        Board().GetUserDataList();
        const int morning = Board().GetMyRankIndex() + 1;
        // On the first morning of a round he has no row yet, and such mornings don't count.
        if (Board().Me()) {
            ++days;
            // Here today still holds what he gave on his last day of play, taken as the distance
            // that he can make up now.
            near += IsAnybodyWithin(float(today));
        }
        const int minutes = sIsLong ? habits.minutes : 3;
        PlayMinutes(minutes);
        Tickets(habits.tickets);
        today = GiveAll();
        CheckCrowd();
        if (sIsLong)
            Print(day, morning);
        // Fills the day up to 24 hours: 3 minutes leave 23.95. The point in 60. matters, as 3 / 60
        // in integers would be 0.
        PassHours(24 - minutes / 60.);
    }
    EXPECT_GE(settled, 1);
    // Nine of ten mornings, rounded down: 12 mornings need 10.
    EXPECT_GE(near, days * 9 / 10) << "of " << days << " mornings: RankingScoreInfo says how strong opponents are";
}
