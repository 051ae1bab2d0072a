/*
 * Tests one list on its own, with hand-set rules in place of the tables' numbers. Come() adds
 * opponents with a known score, AddUserScoreData() gives for the player, and AddOpponentScores()
 * and AddOfflineScore() let the others go on. The board keeps using the fixture's rules and score,
 * so a test changes a number there and the next call obeys it. Stored() reads the saved copy, so
 * checks through it see what was written and not just what is in memory.
 */
#include "framework/Util/QelTimeUtils.h"
#include "game/Model/DataTable/QelPhotoSeriesInfo.h"
#include "game/Model/DataTable/QelRankingScoreInfo.h"
#include "game/Model/DataTable/QelRankingTimeInfo.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "tests/game/Modules/UI/Ranking/PlayedRanking.h"

using namespace Lumara;

namespace {

// A list with five places, and opponents whose strength the test knows.
class QelSeriesRankingDataTest : public PlayedRanking
{
protected:
    void SetUp() override
    {
        PlayedRanking::SetUp();
        // A range leaves out its upper end: {10, 11} gives 10 each time, which makes the random
        // draws predictable.
        score.AddCd = {10, 11};
        score.AddScore = {10, 11};
        score.AddUserCount = {50, 51};
        score.Level = {1, 2};
        score.AIScoreMax = 1000;
        // Has to come before the lines that put the test's own values in place of those it reads.
        rules.Read();
        rules.Score = &score;
        rules.Rank_UserCount = 5;
        rules.Rank_AddUser = 4;
        rules.Rank_OffLineCount = 10;
        board.emplace(series, rules);
    }
    void Come(int value, int count = 1)
    {
        score.InitScore = {value, value + 1};
        board->RandomCreatUserData(count);
    }
    // The scores in their stored order; the player's in brackets.
    std::string Scores() const
    {
        std::string text;
        for (const RankingUserData& user : Stored().RankingUserDataList)
            text += user.IsMe ? "(" + std::to_string(user.Score()) + ") " : std::to_string(user.Score()) + " ";
        return text;
    }
    static SeriesRankingStorage Stored()
    {
        return Qel::QelGameEntryBase::Setting->GetObject<SeriesRankingStorage>("SeriesRankingStorageKey_0");
    }

    QelRankingScoreInfo score;
    RankingRules rules;
    Qel::Stored<QelRankingStorageData> ranking{"RankingStorageKey"};
    RankNotices notices{ranking, rules};
    QelPhotoSeriesInfo series;
    std::optional<QelSeriesRankingData> board;
};

}

TEST_F(QelSeriesRankingDataTest, NewcomersPushOutTheLastButNeverThePlayer)
{
    for (const int value : {50, 40, 30, 20, 20})
        Come(value);
    Come(20);
    EXPECT_EQ(Scores(), "50 40 30 20 20 ") << "they don't beat the last";
    // A newcomer has to beat the last place, not tie with it: 20 was turned away, 40 drops one of
    // the 20s.
    Come(40);
    EXPECT_EQ(Scores(), "50 40 40 30 20 ");
    Come(60);
    EXPECT_EQ(Scores(), "60 50 40 40 30 ");

    // The player's 5 is stored as a sixth row outside the five places, so the rank is -1.
    // Newcomers then drop the 30 above him and leave his row alone; with 50 more he has 55 and
    // index 1.
    board->AddUserScoreData(5, notices);
    EXPECT_EQ(Scores(), "60 50 40 40 30 (5) ");
    EXPECT_EQ(board->GetMyRankIndex(), -1) << "that place isn't shown";
    Come(20);
    Come(45);
    EXPECT_EQ(Scores(), "60 50 45 40 40 (5) ");
    board->AddUserScoreData(50, notices);
    board->GetUserDataList();
    EXPECT_EQ(Scores(), "60 (55) 50 45 40 40 ");
    EXPECT_EQ(board->GetMyRankIndex(), 1);
}

TEST_F(QelSeriesRankingDataTest, NobodyIsCalledAsThePlayerIs)
{
    Come(10);
    const std::string taken = board->GetUserDataList().front().Name;
    QelPlayerService::Instance().SetName(taken);
    // Room for many more opponents, so that 1000 newcomers would very likely draw the taken name
    // if it were allowed.
    rules.Rank_UserCount = 100'000;
    board->ResetData();
    Come(10, 1000);
    for (const RankingUserData& opponent : board->GetUserDataList())
        EXPECT_NE(opponent.Name, taken);
}

TEST_F(QelSeriesRankingDataTest, ATableThatRunsOutOfNamesSendsNobody)
{
    rules.Rank_UserCount = 100'000;
    Come(10, 1000);
    const std::size_t all = board->GetUserDataList().size();
    EXPECT_GT(all, 100u);
    // The names are used up, so ten more add no row, and the last row has an Id instead of being
    // an empty one. ResetData() frees the names again: the same total fits afterwards.
    Come(10, 10);
    EXPECT_EQ(board->GetUserDataList().size(), all);
    EXPECT_NE(board->GetUserDataList().back().Id, "");
    board->ResetData();
    EXPECT_GE(board->GetUserDataList().size(), 1u);
    EXPECT_LT(board->GetUserDataList().size(), 4u) << "a round begins with a few";
    Come(10, 1000);
    EXPECT_EQ(board->GetUserDataList().size(), all);
}

TEST_F(QelSeriesRankingDataTest, WhoeverLeadsIsChasedUntilSomebodyPasses)
{
    for (const int value : {50, 40, 30})
        Come(value);
    board->AddUserScoreData(45, notices);
    EXPECT_EQ(Stored().UserTopOneStartTime, 0);
    // 45 and 455 make 500, past the 50 in front, and the start of the lead is noted. The loop ends
    // when somebody passes, or after 100 rounds at the latest; the noted time then has to be 0
    // again.
    board->AddUserScoreData(455, notices);
    EXPECT_EQ(Stored().UserTopOneStartTime, Qel::QelTimeUtils::CurrentTimeMillis());
    for (int i = 0; i < 100 && board->GetUserDataList().front().IsMe; ++i)
        board->AddOpponentScores(notices);
    EXPECT_EQ(Stored().UserTopOneStartTime, 0);
    EXPECT_GT(board->GetUserDataList().front().GiftValue, 500);
}

TEST_F(QelSeriesRankingDataTest, WhoeverIsPickedSendsAGiftUntilHeHasEnough)
{
    const auto sum = [] {
        float all = 0;
        for (const RankingUserData& user : Stored().RankingUserDataList)
            all += user.GiftValue;
        return all;
    };
    Come(50, 5);
    board->AddOpponentScores(notices);
    // Five opponents begin with 50 each. The 50 picks add 10 points times the online factor each,
    // so with only five to pick from, some are picked repeatedly.
    EXPECT_FLOAT_EQ(sum(), 5 * 50 + 50 * 10 * rules.GetRankingTimeOnLineInfo()->Factor);
    score.AIScoreMax = 1;
    board->AddOpponentScores(notices);
    const float most = sum();
    board->AddOpponentScores(notices);
    EXPECT_EQ(sum(), most);
}

TEST_F(QelSeriesRankingDataTest, NobodyPassesTheLimitWhileTheGameIsClosed)
{
    Come(50, 5);
    board->AddOfflineScore(9);
    EXPECT_EQ(Scores(), "50 50 50 50 50 ") << "too short for a gift";
    for (int i = 0; i < 100; ++i)
        board->AddOfflineScore(600);
    EXPECT_LE(board->GetUserDataList().front().Score(), score.AIScoreMax);
    EXPECT_GT(board->GetUserDataList().back().Score(), score.AIScoreMax / 2);

    // The list is saved, so without this the new board would go on with the old scores.
    Qel::QelGameEntryBase::Setting->RemoveSetting("SeriesRankingStorageKey_0");
    board.emplace(series, rules);
    Come(50, 5);
    score.AddCd = {0, 1}; // a table without a pause
    board->AddOfflineScore(60);
    const int best = board->GetUserDataList().front().Score();
    EXPECT_GT(best, 50);
    EXPECT_LT(best, 1000);
}

TEST_F(QelSeriesRankingDataTest, NoTableKeepsThePhoneBusyForMinutes)
{
    constexpr int Billions = 2'000'000'000;
    score.InitScore = {50, 51};
    // No time is measured: the test passes when the calls return. Even for Billions, count + 1
    // still fits an int.
    for (const int count : {-1, 0, Billions}) {
        rules.Rank_AddUser = rules.Rank_OffLineCount = count;
        score.AddUserCount = {count, count + 1};
        board->ResetData();
        EXPECT_FALSE(board->GetUserDataList().empty());
        board->AddOpponentScores(notices);
        board->AddOfflineScore(600);
    }
}
