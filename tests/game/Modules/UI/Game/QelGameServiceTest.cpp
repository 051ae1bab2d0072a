#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Model/DataTable/QelMapLevelInfo.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "kit/Frame.h"
#include "tests/game/PlayedGame.h"

#include <set>

using namespace Lumara;
using S = GameEnumStatus;
using P = RewardProgressType;

namespace {

class QelGameServiceTest : public PlayedGame
{
protected:
    static QelGameService& Game() { return QelGameService::Instance(); }
    static QelPhotoData* Photo() { return QelPhotoService::Instance().GetGuidePhoto(); }
    static QelPhotoMainData& Chapter() { return *Photo()->GetPhotoMainData(); }

    // From the home page to the last merge, with so much of the power that all stages need.
    static void PlayLevel(float power)
    {
        Game().StartGame(Photo());
        Game().SetGameStatus(S::GameReady);
        Game().ChangeGameStatus(S::GamePlaying);
        Game().SetCurrentPower(power * Game().LevelPower());
        Game().CheckGameSuccessStatus(GameRestartType::None);
        EXPECT_TRUE(Game().IsPaused());
        Kit::Frame::RunFor(0.6f);
    }
    static void Collect(int count)
    {
        for (int i = 0; i <= count; ++i)
            Chapter().GetPhotoDataList()[std::size_t(i)]->RequestCollect();
    }
    bool WasOpened(UIFormId form) const { return std::count(forms.begin(), forms.end(), form) > 0; }
};

}

TEST_F(QelGameServiceTest, ALevelPaysForTheStagesThatAreNew)
{
    const struct
    {
        int owned; // photographs won before
        float power;
        P progress;
        S end;
    } cases[] = {
        {0, 0.1f, P::RewardProgressType_NULL, S::GameFail},   {0, 0.6f, P::RewardProgressType_ONE, S::GameWin},
        {0, 0.8f, P::RewardProgressType_ONE_TWO, S::GameWin}, {0, 2, P::RewardProgressType_ONE_TWO_THREE, S::GameWin},
        {1, 0.6f, P::RewardProgressType_NULL, S::GameFail},   {1, 0.8f, P::RewardProgressType_TWO, S::GameWin},
        {1, 1, P::RewardProgressType_TWO_THREE, S::GameWin},  {2, 0.8f, P::RewardProgressType_NULL, S::GameFail},
        {2, 1, P::RewardProgressType_THREE, S::GameWin},
    };
    for (const auto& row : cases) {
        Qel::QelGameEntryBase::Setting->RemoveAllSettings(); // a new player
        Qel::QelInstances::ForgetAll();
        Collect(row.owned);
        PlayLevel(row.power);
        SCOPED_TRACE(std::to_string(row.owned) + " owned, power " + std::to_string(row.power));
        EXPECT_EQ(Game().GameStatus(), row.end);
        const bool isFull = row.progress >= P::RewardProgressType_THREE;
        EXPECT_EQ(Player().GetLevel(), 1 + isFull);
        EXPECT_EQ(Game().GameCount, 1);
        if (row.end == S::GameFail)
            continue;
        const QelGameSuccessData& result = Game().GameSuccessData;
        EXPECT_EQ(result.RewardProgressType, row.progress);
        EXPECT_EQ(result.IsSuccess, isFull);
        ASSERT_EQ(result.GameRewards.size(), 1u);
        EXPECT_GT(result.GameRewards[0].count, 0);
        EXPECT_LT(result.GameRewards[0].count, Game().GetMaxAddGold(isFull));
    }
}

TEST_F(QelGameServiceTest, APartialWinKeepsTheChapterOnItsLevel)
{
    EXPECT_TRUE(Game().mGameData.mIsGuide);
    PlayLevel(0.6f);
    EXPECT_EQ(Game().mGameData.mLevelId, 2);
    EXPECT_EQ(Chapter().mLevelDatad.LevelId, 1);
    PlayLevel(1);
    EXPECT_EQ(Game().mCurrentMapInfo->Id(), 1);
    EXPECT_EQ(Game().mGameData.mLevelId, 2) << "it has counted already";
    EXPECT_FALSE(Game().mGameData.mIsGuide);
    Restart();
    EXPECT_EQ(Game().mGameData.mLevelId, 2);
    EXPECT_FALSE(Game().mGameData.mIsGuide);
}

TEST_F(QelGameServiceTest, AChapterWhoseLevelIsGoneIsPlayedOnTheNextOne)
{
    constexpr int Gone = 99999;
    Chapter().SaveLevelData(Gone);
    PlayLevel(0.6f);
    EXPECT_TRUE(WasOpened(UIFormId::CommonTransitionForm));
    ASSERT_TRUE(Game().mCurrentMapInfo);
    EXPECT_EQ(Game().mCurrentMapInfo->Id(), 1);
    EXPECT_EQ(Chapter().mLevelDatad.LevelId, 1) << "from now on it has a level again";
}

TEST_F(QelGameServiceTest, ProgressThatCannotBeReadIsThePlayersLevel)
{
    Player().LevelUp();
    Player().LevelUp();
    for (const char* record : {"no JSON", "{}", R"({"LevelId": -4})"}) {
        Qel::QelGameEntryBase::Setting->SetString(LevelChoice::mGameStorageKey, record);
        Restart();
        EXPECT_EQ(Game().mGameData.mLevelId, 3) << record;
        EXPECT_FALSE(Game().mGameData.mIsGuide) << record;
    }
}

TEST_F(QelGameServiceTest, ARequestThatComesTooLateIsRefused)
{
    const struct
    {
        S now, wanted, then;
    } cases[] = {
        {S::GamePlaying, S::GamePause, S::GamePause}, {S::GameWin, S::GamePause, S::GameWin},
        {S::GameLose, S::GamePause, S::GameLose},     {S::GameWin, S::GameFail, S::GameWin},
        {S::GameFail, S::GameWin, S::GameFail},       {S::GamePause, S::GameTransition, S::GameTransition},
    };
    Game().StartGame(Photo());
    for (const auto& [now, wanted, then] : cases) {
        Game().SetGameStatus(now);
        Game().ChangeGameStatus(wanted);
        EXPECT_EQ(Game().GameStatus(), then) << Engine::NameOf(now) << " to " << Engine::NameOf(wanted);
    }
}

TEST_F(QelGameServiceTest, ARevivedLevelIsNotEndedBehindThePlayersBack)
{
    Game().StartGame(Photo());
    Game().SetGameStatus(S::GamePlaying);
    Game().mSurplusTime = 0;
    EXPECT_TRUE(Game().CheckGameLoseStatus(GameRestartType::Rivive));
    EXPECT_TRUE(WasOpened(UIFormId::GameReviveForm));
    EXPECT_TRUE(Game().CheckGameFailStatus(GameRestartType::Rivive)); // declined…
    Kit::Frame::RunFor(0.2f);
    Game().Revive(GameRestartType::Rivive); // …but the advertisement had paid
    EXPECT_GT(Game().mSurplusTime, 0);
    Kit::Frame::RunFor(1);
    EXPECT_TRUE(Game().IsPlaying());
}

TEST_F(QelGameServiceTest, TheEndWaitsForAStageVideo)
{
    Game().StartGame(Photo());
    Game().SetGameStatus(S::GamePlaying);
    Game().SetCurrentPower(0.6f * Game().LevelPower());
    Game().CheckGameSuccessStatus(GameRestartType::None);
    Game().ChangeGameStatus(S::GameTransition);
    Kit::Frame::RunFor(1);
    EXPECT_TRUE(Game().IsTransition());
    EXPECT_TRUE(Game().mIsWaitTransitionOver);
    Game().ChangeGameStatus(Game().GameOldStatus());
    Game().TransitionOverCallback();
    EXPECT_EQ(Game().GameStatus(), S::GameWin);
}

TEST_F(QelGameServiceTest, AfterTheLastLevelOlderOnesComeInRounds)
{
    Game().BeginLoopLevel = 2;
    Game().EndLoopLevel = 5;
    const int beyond = Game().mMapLevelInfos.begin()->first + 100000;
    std::multiset<int> played;
    for (int i = 0; i < 8; ++i) {
        const QelMapLevelInfo* row = Game().GetLevelMapInfo(beyond + i, 0);
        ASSERT_TRUE(row);
        played.insert(row->Id());
        Game().RefreshLoopLevelsList();
    }
    EXPECT_EQ(played, (std::multiset{2, 2, 3, 3, 4, 4, 5, 5}));

    // New levels arrive while one of the round is being played: it comes first.
    const int begun = Game().GetLevelMapInfo(beyond, 0)->Id();
    Game().mGameData.mLastLoopLevel = begun;
    EXPECT_EQ(Game().GetLevelMapInfo(10, 0)->Id(), begun);
    Game().RefreshLoopLevelsList();
    EXPECT_EQ(Game().GetLevelMapInfo(10, 0)->Id(), 10);
    EXPECT_EQ(Game().GetLevelMapInfo(10, 7)->Id(), 7) << "a level that is asked for by number";
    EXPECT_EQ(Game().GetLevelMapInfo(10, 99999)->Id(), 10) << "there is no such level any more";
    Game().mGameData.mLoopLevelsList = {99999};
    Game().mGameData.mLastLoopLevel = 99999;
    ASSERT_TRUE(Game().GetLevelMapInfo(10, 0)) << "nor is the one that was begun";
}
