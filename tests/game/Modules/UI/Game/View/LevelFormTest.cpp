/*
 * Plays the first level of the whole game, with its real forms, and checks how clock, helpers,
 * power, videos and banner act together. SetUp waits for the guide, closes it and puts the level
 * into play; the tests built on it change the shared game and player services directly, let frames
 * run and then look at the status, the open forms or the nodes of the game form. The level's clock
 * moves only while frames run, so a time read before Frame::RunFor can be compared with the one
 * after it. Small values on the clock only save waiting.
 */
#include "engine/base/Log.h"
#include "engine/input/Button.h"
#include "engine/input/Pointer.h"
#include "engine/input/Slider.h"
#include "engine/media/VideoPlayer.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "engine/text/Text.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Notification/QelNotification.h"
#include "game/Base/EventId.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Data/QelDownloadResData.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/View/QelVideoPlayerControl.h"
#include "game/Modules/UI/Game/Base/BoardProps.h"
#include "game/Modules/UI/Game/Base/QelItem.h"
#include "game/Modules/UI/Game/Base/QelLevels.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Game/View/LevelPowerBar.h"
#include "game/Modules/UI/Game/View/LevelStages.h"
#include "game/Modules/UI/Game/View/QelGameForm.h"
#include "game/Modules/UI/Game/View/QelGameVideo.h"
#include "game/Modules/UI/Game/View/QelGameVideoManager.h"
#include "game/Modules/UI/Game/View/StageVideo.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"
#include "kit/Frame.h"
#include "kit/Sounds.h"
#include "tests/host/WholeGame.h"

#include <cmath>

using namespace Lumara;
using Kit::Frame;

namespace {

// The first level of the real game, without its guide.
class LevelForm : public WholeGame
{
protected:
    // The guide has to be open before it can be closed, and the level has to be ready before it is
    // set to GamePlaying. A failed assertion here keeps the test body from running.
    void SetUp() override
    {
        WholeGame::SetUp();
        ASSERT_TRUE(RunUntil([] { return UIExtension::HasUIForm(UIFormId::NewGuideForm); }));
        UIExtension::CloseUIForm(UIFormId::NewGuideForm);
        Game().mGameData.mIsGuide = false;
        form = UIExtension::GetUIForm<QelGameForm>(UIFormId::GameForm);
        ASSERT_TRUE(form && Game().IsReady());
        Game().ChangeGameStatus(GameEnumStatus::GamePlaying);
    }

    static QelGameService& Game() { return QelGameService::Instance(); }
    bool BecomesStatus(GameEnumStatus status)
    {
        return RunUntil([status] { return Game().GameStatus() == status; });
    }

    // Paths start at the root of the game form and must name an existing node, since the result of
    // Find is used at once.
    template <class T>
    T* At(const char* path)
    {
        return form->GetNode()->Find(path)->Get<T>();
    }
    bool IsSeen(const char* path) { return form->GetNode()->Find(path)->IsActiveInTree(); }
    LevelPowerBar& Bar() { return *form->GetNode()->Get<LevelPowerBar>(); }
    LevelStages& Stages() { return *form->GetNode()->Get<LevelStages>(); }
    float BarValue() { return At<Engine::Slider>("Contain/Top/InfoLayer/SliderNode/Slider")->Value(); }
    // So much of the level's power at once.
    void Gain(float part)
    {
        // The player's power limits what a gain counts, so it is set very high to keep the gain
        // whole. The bar credits a third of a score, and the factor 3 makes up for that: Gain(1)
        // offers the whole LevelPower.
        QelPlayerService::Instance().SetProp(PropEnumType::Power, 1000000.0f);
        Bar().OnAddScore(part * Game().LevelPower() * 3, false);
    }

    // Another board under the same clock, with one shelf for each front row.
    static void Build(const std::vector<std::vector<int>>& rows)
    {
        LevelConfig level;
        level.RandomGoodsId.resize(9);
        // Shelves stand 8 apart, at 16, 8, 0 and so on. Each has the given row in front and an
        // empty one, three times -1, behind it.
        for (const std::vector<int>& row : rows)
            level.BoxDatas.push_back(
                {0, 16 - 8 * int(level.BoxDatas.size()), ContainerType::NORMAL, 0, 0, {{row}, {{-1, -1, -1}}}});
        Game().mLevels->Build(level);
        RoomMatters.PushNow(nullptr);
    }

    QelGameForm* form = nullptr;
};

}

TEST_F(LevelForm, ClockRunsWhileTheLevelIsPlayedAndIceStopsIt)
{
    // After a tenth of a second 75.3 is left, which is shown as whole minutes and seconds.
    Game().mSurplusTime = 75.4f;
    Frame::RunFor(0.1f);
    EXPECT_EQ(At<Engine::Text>("Contain/Top/InfoLayer/TimeNode/Text_Time")->GetText(), "01:15");

    Game().ChangeGameStatus(GameEnumStatus::GamePause);
    const float left = Game().mSurplusTime;
    Frame::RunFor(1);
    EXPECT_EQ(Game().mSurplusTime, left);

    Game().ChangeGameStatus(GameEnumStatus::GamePlaying);
    Game().ClickProp(PropEnumType::FreezeItem, {});
    Frame::RunFor(0.6f); // the cold arrives
    ASSERT_TRUE(Game().IsFreeze());
    EXPECT_TRUE(IsSeen("Contain/Middle/InfoLayer/IceLayer"));
    // A defeat hides the ice layer without ending the freeze, so the revive has to show it again
    // and the clock must still stand.
    Game().CheckGameLoseStatus(GameRestartType::OutSpace);
    Frame::RunFor(0.1f);
    EXPECT_FALSE(IsSeen("Contain/Middle/InfoLayer/IceLayer"));
    Game().Revive(GameRestartType::Rivive);
    Frame::RunFor(0.1f);
    EXPECT_TRUE(IsSeen("Contain/Middle/InfoLayer/IceLayer")) << "the clock still stands";
    const float frozen = Game().mSurplusTime;
    Frame::RunFor(1);
    EXPECT_EQ(Game().mSurplusTime, frozen);
    Frame::RunFor(Game().timeCountDownFreeze + 0.5f);
    EXPECT_FALSE(IsSeen("Contain/Middle/InfoLayer/IceLayer"));
    EXPECT_LT(Game().mSurplusTime, frozen);
}

TEST_F(LevelForm, RunningOutOfTimeOffersARevive)
{
    Game().mSurplusTime = 0.5f;
    Frame::RunFor(0.6f);
    EXPECT_EQ(Game().GameStatus(), GameEnumStatus::GameLose);
    EXPECT_TRUE(UIExtension::HasUIForm(UIFormId::GameReviveForm));
}

TEST_F(LevelForm, ADefeatSoundsOnce)
{
    int tunes = 0;
    const auto listen = [&tunes](Engine::Object*, Kit::EventArgs& played) {
        tunes += static_cast<Kit::PlaySoundSuccess&>(played).assetPath.ends_with("/level_lost.ogg");
    };
    Kit::Modules::Find<Kit::Events>()->Subscribe(Kit::PlaySoundSuccess::EventId(), {form, listen});
    Game().mSurplusTime = 0.1f;
    ASSERT_TRUE(RunUntil([] { return UIExtension::HasUIForm(UIFormId::GameReviveForm); }));
    // The extra second gives a second tune the chance to be heard; without it the count would be
    // taken too early.
    Frame::RunFor(1);
    EXPECT_EQ(tunes, 1) << "when the time is up";
    const Engine::Node* revive = UIExtension::GetUIForm(UIFormId::GameReviveForm)->GetNode();
    revive->Find("CommonDialog/mBtn_Close")->Get<Engine::Button>()->Click();
    ASSERT_TRUE(RunUntil([] { return UIExtension::HasUIForm(UIFormId::GameFailForm); }));
    Frame::RunFor(1);
    EXPECT_EQ(tunes, 1) << "the player knows";

    UIExtension::CloseUIForm(UIFormId::GameFailForm);
    Frame::RunFor(0.1f);
    // A new defeat needs a level that is in play again. This one goes straight to GameFail,
    // without the revive form, so the tune is due once more.
    Game().SetGameStatus(GameEnumStatus::GamePlaying);
    Game().ChangeGameStatus(GameEnumStatus::GameFail, LevelType::NORMAL);
    Frame::RunFor(1);
    EXPECT_EQ(tunes, 2) << "cleared with too few points";
}

// The last merge is still popping when the time is up.
TEST_F(LevelForm, WhatWasBegunInTimeCounts)
{
    QelPlayerService::Instance().SetProp(PropEnumType::Power, 3.0f); // too little for a star and its video
    for (const bool isCleared : {false, true}) {
        Game().SetCurrentPower(0);
        // With -1 the merge leaves an empty board and no revive is offered; with 2 a good remains
        // and the level is lost.
        Build({{1, 1, 1}, {isCleared ? -1 : 2, -1, -1}});
        Game().mSurplusTime = 0.1f;
        ASSERT_TRUE(RunUntil([] { return Game().IsOver(); }));
        EXPECT_GT(Game().CurrentPower(), 0);
        EXPECT_EQ(UIExtension::HasUIForm(UIFormId::GameReviveForm), !isCleared);
        if (isCleared)
            break;
        UIExtension::CloseUIForm(UIFormId::GameReviveForm);
        Game().Revive(GameRestartType::Rivive);
    }
}

TEST_F(LevelForm, AHelperThatWasTappedInTimeHelps)
{
    // The ice needs about half a second to arrive, longer than the 0.2 left, so the tap alone has
    // to keep the level from ending.
    Game().mSurplusTime = 0.2f;
    Game().ClickProp(PropEnumType::FreezeItem, {});
    Frame::RunFor(1);
    EXPECT_TRUE(Game().IsPlaying());
    EXPECT_TRUE(Game().IsFreeze());

    // No slot is free and no row matches, so the level would be lost at the next look for room.
    Build({{1, 2, 3}, {1, 2, 3}, {1, 2, 3}});
    Frame::RunFor(0.8f); // just before somebody looks for room
    Game().ClickProp(PropEnumType::ClearItem, {});
    Frame::RunFor(2);
    EXPECT_FALSE(Game().IsOver());
}

TEST_F(LevelForm, AHelperThatComesTooLateIsSpentAndTheLevelEndsAfterIt)
{
    QelPlayerService& player = QelPlayerService::Instance();
    player.SetProp(PropEnumType::Power, 3.0f); // too little for a star and its video
    for (const PropEnumType kind : {PropEnumType::MagicItem, PropEnumType::ShuffleItem}) {
        Build({{1, 2, 3}, {1, 2, 3}, {1, 2, -1}});
        // A helper may be taken from the free ones or from those owned, so only the sum shows that
        // one was spent.
        const auto count = [&player, kind] { return player.GetProp(kind) + player.GetPropFreeNum(kind); };
        player.AddProp(kind, 1);
        const int before = count();
        Game().mSurplusTime = 0.05f;
        Game().ClickProp(kind, {});
        // The helper is paid for at the tap, not when it has done its work.
        EXPECT_EQ(count(), before - 1) << int(kind);
        ASSERT_TRUE(RunUntil([] { return Game().IsOver(); }));
        UIExtension::CloseUIForm(UIFormId::GameReviveForm);
        Game().Revive(GameRestartType::Rivive);
        EXPECT_TRUE(Game().mLevels->IsAtRest()) << "and all goods can be taken again";
    }
}

TEST_F(LevelForm, NothingHoldsALevelForLongWhenItsTimeIsOver)
{
    std::string log;
    const int listener =
        Engine::AddLogListener([&log](Engine::LogKind, std::string_view line, std::string_view) { log += line; });
    Build({{1, 2, 3}, {4, 5, -1}});
    // A good that stays marked as used holds up the end of the level even after the clock has run
    // out.
    Game().mLevels->Containers().Get(1)->GetItem(0)->SetIsUsed(true); // and nobody comes for it
    Game().mSurplusTime = 0.1f;
    // The clock runs out after 0.1 seconds, so the level waits more than 4.4 and less than 5.4
    // seconds before it gives up and logs what held it.
    Frame::RunFor(4.5f);
    EXPECT_TRUE(Game().IsPlaying());
    Frame::RunFor(1);
    Engine::RemoveLogListener(listener);
    EXPECT_EQ(Game().GameStatus(), GameEnumStatus::GameLose);
    EXPECT_NE(log.find("good 4 in slot 0 of shelf 1"), std::string::npos) << log;
}

TEST_F(LevelForm, OneReviveIsEnoughToPlayOn)
{
    // Both cases use a full board. With 0.5 seconds the clock ends first; with 2 seconds the
    // missing room is noticed first, while time is left.
    const std::pair<float, GameRestartType> cases[] = {{0.5f, GameRestartType::Rivive}, {2, GameRestartType::OutSpace}};
    QelPlayerService::Instance().SetProp(PropEnumType::Power, 3.0f);
    for (const auto& [left, reason] : cases) {
        Build({{1, 2, 3}, {1, 2, 3}, {1, 2, 3}});
        Game().mSurplusTime = left;
        ASSERT_TRUE(BecomesStatus(GameEnumStatus::GameLose));
        EXPECT_EQ(Game().RestartType, reason);
        UIExtension::CloseUIForm(UIFormId::GameReviveForm);
        Game().Revive(reason);
        // Five seconds are longer than either cause of defeat needed, so the one revive must have
        // dealt with both room and time.
        Frame::RunFor(5);
        EXPECT_TRUE(Game().IsPlaying()) << "lost again after " << left;
    }
}

TEST_F(LevelForm, ABoardThatClearsItselfIsWon)
{
    // The level is put back to GameReady, so the three equal goods have to merge without a touch
    // and win although nobody has begun to play.
    Game().SetGameStatus(GameEnumStatus::GameReady);
    Game().SetCurrentPower(0.6f * Game().LevelPower());
    Build({{1, 1, 1}});
    EXPECT_TRUE(BecomesStatus(GameEnumStatus::GameWin));
}

// It may open a padlock.
TEST_F(LevelForm, TheLevelWaitsFromTheTapOnAVideo)
{
    Build({{1, 2, 3}, {1, 2, 3}, {1, 2, 3}});
    Frame::RunFor(0.8f); // just before somebody looks for room
    const float time = Game().mSurplusTime;
    // Without the wait, the look for room would fall into the next 0.7 seconds and end the level
    // on this full board.
    QelAdService::Instance().CheckAndShowAd(Qel::AdsType::AT_RewardVideo, 1, {}, {});
    Frame::RunFor(0.7f);
    EXPECT_EQ(Game().mSurplusTime, time);
    EXPECT_FALSE(Game().IsOver());
}

TEST_F(LevelForm, TheClockWaitsForWhoeverReads)
{
    while (QelPlayerService::Instance().GetLevel() < 5)
        QelPlayerService::Instance().LevelUp();
    PropChanged.PushNow(nullptr, PropEnumType::ClearItem); // explains itself
    ASSERT_TRUE(RunUntil([] { return UIExtension::HasUIForm(UIFormId::NewGuideForm); }));
    // The guide is open already and the tips may not be, hence the check. Either of them has to
    // stop the clock, and closing it has to start it again.
    for (const UIFormId text : {UIFormId::NewGuideForm, UIFormId::GamePropTipsForm}) {
        if (!UIExtension::HasUIForm(text))
            UIExtension::OpenUIForm(text);
        const float time = Game().mSurplusTime;
        Frame::RunFor(1);
        EXPECT_EQ(Game().mSurplusTime, time);
        UIExtension::CloseUIForm(text);
        Frame::RunFor(0.3f);
        EXPECT_LT(Game().mSurplusTime, time);
    }
}

TEST_F(LevelForm, WhoeverLeavesBeforeAHelperIsExplainedIsToldNextTime)
{
    // The number in the key belongs to the helper: 10 goes with ClearItem.
    const auto isTold = [] { return Qel::QelGameEntryBase::Setting->GetBool("UserPropGuide10"); };
    QelPlayerService::Instance().LevelUp();
    PropChanged.PushNow(nullptr, PropEnumType::ClearItem);
    // Leaving before the explanation has opened must not mark it as told, or the player would
    // never get it.
    Game().CloseGameForm(UIFormId::HomeForm);
    Frame::RunFor(3);
    EXPECT_FALSE(isTold());
    Game().StartGame(Game().mPhotoData);
    MenusLeave.Push(nullptr);
    EXPECT_TRUE(RunUntil(isTold));
    EXPECT_TRUE(UIExtension::HasUIForm(UIFormId::NewGuideForm));
}

TEST_F(LevelForm, NewHelpersAreExplainedOnceTheWhirlwindIsOver)
{
    while (QelPlayerService::Instance().GetLevel() < 5)
        QelPlayerService::Instance().LevelUp();
    QelWinningService::Instance().SetOutPropData({OutPropOpenWay::Start, Game().mPhotoData});
    QelWinningService::Instance().CalculateWinningNum(true);
    const auto isExplained = [] { return UIExtension::HasUIForm(UIFormId::GamePropTipsForm); };
    Game().ClickProp(PropEnumType::ShuffleItem, {});
    Game().mLevels->CheckGuide(0.1f);
    // The whirlwind is still at work after 1.8 seconds, so the explanation asked for through
    // CheckGuide has to be held back.
    Frame::RunFor(1.8f);
    EXPECT_FALSE(isExplained());
    EXPECT_TRUE(RunUntil([&] {
        QelNewGuideService::End(); // a helper on the bar may have been explained first
        return isExplained();
    }));
}

TEST_F(LevelForm, BoostsAreSpentWhenTheySetOff)
{
    QelPlayerService& player = QelPlayerService::Instance();
    QelWinningService& winning = QelWinningService::Instance();
    while (player.GetLevel() < 4)
        player.LevelUp();
    const auto count = [&player] {
        return player.GetProp(PropEnumType::RocketItem) + player.GetPropFreeNum(PropEnumType::RocketItem);
    };
    winning.SetOutPropData({OutPropOpenWay::ReStart, Game().mPhotoData});
    for (const bool isFromVideo : {false, true}) {
        player.AddProp(PropEnumType::RocketItem, 1);
        winning.SetIsVideoReward(isFromVideo);
        const int before = count();
        Game().RestartGame();
        // The restart alone takes nothing; the rocket is paid for only when it is at work.
        EXPECT_EQ(count(), before);
        ASSERT_TRUE(RunUntil([] { return Game().mLevels->Props().IsAtWork(); })) << "it flies";
        // A rocket from a video costs nothing, so before - int(!isFromVideo) is one less in the
        // first round and unchanged in the second.
        EXPECT_EQ(count(), before - int(!isFromVideo));
    }
}

// An explanation lies over everything but the helper, which can't be used any more.
TEST_F(LevelForm, NoHelperIsExplainedOnceAChallengeIsDone)
{
    const auto isExplained = [] { return UIExtension::HasUIForm(UIFormId::NewGuideForm); };
    while (QelPlayerService::Instance().GetLevel() < 10)
        QelPlayerService::Instance().LevelUp();
    Game().mCurrentLevelType = LevelType::DAILY_CHALLENGE;
    PropChanged.PushNow(nullptr, PropEnumType::ShuffleItem);
    ASSERT_TRUE(RunUntil(isExplained));
    // It waits behind the explanation that is open. PlayFinal has to close that one and drop this
    // one too, or it would come up within the two seconds.
    PropChanged.PushNow(nullptr, PropEnumType::ClearItem); // is the next
    Stages().PlayFinal();
    Frame::RunFor(2);
    EXPECT_FALSE(isExplained());
}

TEST_F(LevelForm, SecondsThatWereEarnedOutlastTheBoard)
{
    Game().mCurrentLevelType = LevelType::DAILY_CHALLENGE;
    Game().SetCurrentCombo(4);
    const float time = Game().mSurplusTime;
    Game().FlyComboScore({}, 1);
    Frame::RunFor(0.1f);
    Game().NextLevel();
    Frame::RunFor(1);
    // The seconds earned are rounded up before they are added, and 0.1 + 1 seconds have run since,
    // which makes the 1.1.
    EXPECT_NEAR(Game().mSurplusTime, time + std::ceil(3 * Game().mCombo_AddTime) - 1.1f, 0.1f);

    Game().ClickProp(PropEnumType::FreezeItem, {});
    const float frozen = Game().mSurplusTime;
    for (int board = 0; board < 2; ++board) { // the ice is on its way, then it is there
        Frame::RunFor(0.1f);
        Game().NextLevel();
        Frame::RunFor(1);
        EXPECT_EQ(Game().mSurplusTime, frozen);
        // After 1.1 seconds the ice, which took about half a second to arrive, has used 0.6 of its
        // time; after the second board, at 2.2 seconds, it has used 1.7.
        EXPECT_NEAR(Game().timeCountDownFreeze, Game().TimeFreeze - 0.6f - 1.1f * float(board), 0.1f);
    }
}

TEST_F(LevelForm, AGainBeyondTheGoodsPowerHardlyCounts)
{
    QelPlayerService::Instance().SetProp(PropEnumType::Power, 9.0f);
    // 30 is more than the power of 9 and brings only 0.1, while 7 lies within it and brings its
    // third, 2.33.
    Bar().OnAddScore(30, false);
    EXPECT_FLOAT_EQ(Game().CurrentPower(), 0.1f);
    Bar().OnAddScore(7, false);
    EXPECT_FLOAT_EQ(Game().CurrentPower(), 0.1f + 2.33f);
}

// Also for players who have improved one family far more than the others.
TEST_F(LevelForm, TheRocketOfAVideoCountsEachGoodSeveralTimes)
{
    constexpr int Kind = 1, Times = 3;
    const auto hit = [this](int times) {
        const float before = Game().CurrentPower();
        Bar().OnMergeGoods({{}, Kind, times});
        Frame::RunFor(1);
        return Game().CurrentPower() - before;
    };
    const float once = hit(1);
    ASSERT_GT(once, 1);
    // Were one hit worth 2, the power would be 9: enough for a single hit, and the triple one
    // still has to bring 6 in full.
    QelPlayerService::Instance().SetProp(PropEnumType::Power, 3 * once * 1.5f);
    EXPECT_NEAR(hit(Times), Times * once, 0.1f);
}

TEST_F(LevelForm, ThreeStagesBringThePhotographsToLifeAndThenTheLevelIsWon)
{
    Gain(1); // the bar waits half-way to the next star
    // A gain of the whole level is cut off in the middle between the first star and the second:
    // for marks at 0.3 and 0.6, say, the bar would stop at 0.45.
    EXPECT_NEAR(BarValue(), Game().mGame_Stage1 + (Game().mGame_Stage2 - Game().mGame_Stage1) / 2, 0.001f);
    EXPECT_EQ(Game().GameStatus(), GameEnumStatus::GameTransition);
    const float power = Game().CurrentPower();
    Gain(1);
    EXPECT_EQ(Game().CurrentPower(), power) << "nothing counts while a video shows";

    ASSERT_TRUE(RunUntil([this] { return IsSeen("BtnSkip"); }));
    At<Engine::Button>("BtnSkip")->Click();
    ASSERT_TRUE(BecomesStatus(GameEnumStatus::GamePlaying));
    // Twelve seconds outlast the video, so an end that still arrived would move the index on from
    // 1.
    Frame::RunFor(12); // the end of the video that was skipped changes nothing
    EXPECT_EQ(Stages().ShowVideoIndex(), 1);
    EXPECT_EQ(Game().GameStatus(), GameEnumStatus::GamePlaying);

    Gain(1);
    // Gain leaves GamePlaying at once, as checked above, so this waits for the video's own end.
    ASSERT_TRUE(BecomesStatus(GameEnumStatus::GamePlaying)) << "a video also ends by itself";
    Gain(1);
    ASSERT_TRUE(RunUntil([this] { return IsSeen("BtnContinue"); }));
    EXPECT_EQ(BarValue(), 1);
    At<Engine::Button>("BtnContinue")->Click();
    Frame::RunFor(0.2f);
    EXPECT_EQ(Game().GameStatus(), GameEnumStatus::GameWin);
    EXPECT_TRUE(UIExtension::HasUIForm(UIFormId::GameSuccessForm));
}

TEST_F(LevelForm, WhoeverSkipsInAHurryUsesNoHelper)
{
    QelPlayerService& player = QelPlayerService::Instance();
    while (player.GetLevel() < 12)
        player.LevelUp();
    Qel::QelGameEntryBase::Setting->SetBool("UserPropGuide13", true);
    const int free = player.GetPropFreeNum(PropEnumType::ShuffleItem);
    Gain(1);
    ASSERT_TRUE(RunUntil([this] { return IsSeen("BtnSkip"); }));
    // The place is kept because the button goes away once it is tapped; the later taps fall on
    // whatever lies there when the board returns.
    const Engine::Vec2 place = Engine::Screen::FromWorld(form->GetNode()->Find("BtnSkip")->WorldRect().Center());
    for (int taps = 0; taps < 7; ++taps) {
        Engine::Pointer::Press(place);
        Engine::Pointer::Release(place);
        Frame::RunFor(0.2f);
    }
    EXPECT_TRUE(Game().IsPlaying());
    EXPECT_EQ(player.GetPropFreeNum(PropEnumType::ShuffleItem), free) << "the board has only begun to come back";
}

TEST_F(LevelForm, EveryTransitionBringsThePhotographBehindToTheFrontOnce)
{
    constexpr int Unknown = 8;
    auto* videos = At<QelGameVideoManager>("VideoNode");
    const Engine::Node* places = form->GetNode()->Find("VideoNode/VideoInfo");
    // The last number stands for a kind that isn't known, which must still swap the photographs
    // and call back once.
    for (int kind = 0; kind <= Unknown; ++kind) {
        // Child 0 lies behind and child 1 in front. A transition swaps them, so the one noted here
        // must be in front afterwards.
        const Engine::Node* behind = places->ChildAt(0);
        int count = 0;
        videos->SwitchVideo(VideoTransitionType(kind), Engine::Action::Unowned([&count] { ++count; }));
        Frame::RunFor(2);
        EXPECT_EQ(count, 1) << kind;
        EXPECT_EQ(places->ChildAt(1), behind) << kind;
        EXPECT_EQ(places->ChildAt(0)->Size(), places->Size()) << kind;
        EXPECT_FALSE(IsSeen("VideoNode/VideoInfo/Line")) << kind;
    }
    bool isOver = false;
    videos->LoadNextVideo(1, false, {}, Engine::Action::Unowned([&isOver] { isOver = true; }));
    ASSERT_TRUE(RunUntil([places] { return places->ChildAt(0)->GetInChildren<QelGameVideo>()->ShowVideoStatus(); }));
    videos->SwitchVideo(VideoTransitionType::VideoTransitionType_Normal, {});
    Frame::RunFor(0.5f);
    EXPECT_TRUE(places->ChildAt(1)->GetInChildren<QelVideoPlayerControl>()->IsPlaying()) << "it was to be held behind";
    EXPECT_TRUE(RunUntil([&isOver] { return isOver; }));
}

TEST_F(LevelForm, AVideoThatCannotComeIsAskedForMoreAndMoreSeldom)
{
    auto* photo = form->GetNode()->Find("VideoNode/VideoInfo")->ChildAt(1)->GetInChildren<QelGameVideo>();
    QelDownloadResData file;
    // The failure must name the loop video of the photograph in front, or it would concern another
    // file.
    file.ResName = Game().Chapter()->GetPhotoDataList()[std::size_t(Stages().ShowVideoIndex())]->LoopVideoName();
    for (const float pause : {5.0f, 10.0f, 20.0f}) {
        ASSERT_TRUE(RunUntil([photo] { return photo->ShowVideoStatus(); }));
        Qel::QelNotification::PushNow(nullptr, Download_EventId, "DownloadResource_Fail", file);
        float waited = 0;
        // The loop measures how long ShowVideoStatus stays true after the failure: 5, 10 and then
        // 20 seconds, doubled each time. The limit of twice the pause ends it if nothing changes.
        for (; photo->ShowVideoStatus() && waited < 2 * pause; waited += 1 / 60.0f)
            Frame::Run(1 / 60.0f);
        EXPECT_NEAR(waited, pause, 0.1f);
    }
}

TEST(StageVideo, PhotographsGiveWayAtOnceWhereTheirTableIsWrong)
{
    // Text that is no number, and numbers that stand for no usable kind, fall back to the plain
    // switch instead of failing.
    for (const char* list : {"", "nonsense", "9", "-1", ",", "0"})
        EXPECT_EQ(StageVideo::ChooseTransition(list), VideoTransitionType::VideoTransitionType_Normal) << list;
    EXPECT_EQ(StageVideo::ChooseTransition("6"), VideoTransitionType::VideoTransitionType_Dissolve);
}

TEST_F(LevelForm, AVideoThatIsLateDoesNotEndADailyChallengeAgain)
{
    Game().mCurrentLevelType = LevelType::DAILY_CHALLENGE;
    // With no patience at all the video is late at once, so the button comes without waiting for
    // the film.
    Game().mShowVideoTimeout = 0;
    Stages().PlayFinal();
    ASSERT_TRUE(RunUntil([this] { return IsSeen("BtnContinue"); }));
    At<Engine::Button>("BtnContinue")->Click();
    Frame::RunFor(12);
    EXPECT_FALSE(IsSeen("BtnContinue"));
    EXPECT_EQ(Game().GameStatus(), GameEnumStatus::GameWin);
}

TEST_F(LevelForm, TheFilmOfAChallengeIsHeardUntilItIsSkipped)
{
    const auto volume = [this] {
        const Engine::Node* front = form->GetNode()->Find("VideoNode/VideoInfo")->ChildAt(1);
        return front->GetInChildren<Engine::VideoPlayer>()->Volume();
    };
    Game().mCurrentLevelType = LevelType::DAILY_CHALLENGE;
    Stages().PlayFinal();
    ASSERT_TRUE(RunUntil([this] { return IsSeen("BtnSkip"); }));
    EXPECT_EQ(volume(), 1);
    At<Engine::Button>("BtnSkip")->Click();
    EXPECT_EQ(volume(), 0);
}

TEST_F(LevelForm, HearsEverythingOnceAlsoWhenItIsOpenedAgain)
{
    Game().CloseGameForm(UIFormId::HomeForm);
    ASSERT_TRUE(RunUntil([] { return UIExtension::HasUIForm(UIFormId::HomeForm); }));
    ASSERT_TRUE(RunUntil([] { return !UIExtension::HasUIForm(UIFormId::CommonTransitionForm); }));
    Game().StartGame(Game().mPhotoData);
    ASSERT_TRUE(RunUntil([] { return Game().IsReady() && UIExtension::HasUIForm(UIFormId::GameForm); }));
    const float time = Game().mSurplusTime;
    // No frame runs between the two readings of the clock, so the difference is the event alone; a
    // listener left from the first opening would add the seconds twice.
    Qel::QelNotification::PushNow(nullptr, Game_EventId, "Game_AddTime", QelFlyItem{{}, 0});
    EXPECT_EQ(Game().mSurplusTime, time + float(Game().mWSClock_Time_add));
}

TEST_F(LevelForm, ARestartInTheMiddleOfAVideoBeginsAnew)
{
    Gain(1);
    Frame::RunFor(2);
    Game().RestartGame();
    Frame::RunFor(1);
    EXPECT_EQ(Game().GameStatus(), GameEnumStatus::GameReady);
    EXPECT_EQ(Stages().ShowVideoIndex(), 0);
    EXPECT_EQ(BarValue(), 0);
    Game().ChangeGameStatus(GameEnumStatus::GamePlaying);
    Frame::RunFor(12);
    EXPECT_EQ(Game().GameStatus(), GameEnumStatus::GamePlaying) << "nothing of the old video is left";
    EXPECT_FALSE(IsSeen("BtnSkip"));
}

TEST_F(LevelForm, ALevelWithoutAFileLeadsHome)
{
    // RestartGame has to read the level again and finds no file. The game must then leave the
    // level instead of staying in an empty one.
    std::filesystem::remove_all(File("Modules/Game/Config"));
    Game().RestartGame();
    EXPECT_TRUE(RunUntil([] { return UIExtension::HasUIForm(UIFormId::MsgTip); })) << "and says why";
    EXPECT_TRUE(RunUntil([] { return !UIExtension::HasUIForm(UIFormId::GameForm); }));
    EXPECT_TRUE(RunUntil([] { return UIExtension::HasUIForm(UIFormId::HomeForm); }));
}

TEST_F(LevelForm, HelpersAreUsedUpOrBought)
{
    // Only ClearItem, number 10, is left to explain itself, so the guide form that is closed below
    // is the one for it.
    for (const char* other : {"UserPropGuide11", "UserPropGuide12", "UserPropGuide13"})
        Qel::QelGameEntryBase::Setting->SetBool(other, true);
    for (int level = 1; level < 5; ++level)
        QelPlayerService::Instance().LevelUp();
    QelPlayerService& player = QelPlayerService::Instance();
    // Free and bought ones are both used up, then exactly one is added, so the label must say 1.
    while (player.GetPropFreeNum(PropEnumType::ClearItem) + player.GetProp(PropEnumType::ClearItem) > 0)
        player.AddProp(PropEnumType::ClearItem, -1);
    player.AddProp(PropEnumType::ClearItem, 1);
    Frame::RunFor(1.5f); // the helper explains itself
    UIExtension::CloseUIForm(UIFormId::NewGuideForm);
    const char* count = "Contain/Bottom/GamePropCell0/Normal/Text_PropCount";
    auto* button = At<Engine::Button>("Contain/Bottom/GamePropCell0/Normal/Button_PropBg");
    EXPECT_EQ(At<Engine::Text>(count)->GetText(), "1");
    button->Click();
    EXPECT_EQ(player.GetProp(PropEnumType::ClearItem), 0);
    Frame::RunFor(2.5f);
    EXPECT_EQ(At<Engine::Text>(count)->GetText(), "");
    ASSERT_EQ(Game().GameStatus(), GameEnumStatus::GamePlaying);
    button->Click();
    ASSERT_TRUE(UIExtension::HasUIForm(UIFormId::GameBuyPropForm));

    const float time = Game().mSurplusTime;
    // Three forms hold the clock in turn: the purchase, the reward and the shop. It may go on only
    // when the last of them is closed.
    UIExtension::OpenUIForm(UIFormId::ShopDialogForm);
    const Engine::Node* shop = UIExtension::GetUIForm(UIFormId::GameBuyPropForm)->GetNode();
    shop->Find("CommonDialog/Content/BtnGold/mBtn")->Get<Engine::Button>()->Click();
    Frame::RunFor(2);
    EXPECT_FALSE(UIExtension::HasUIForm(UIFormId::GameBuyPropForm));
    EXPECT_EQ(Game().mSurplusTime, time) << "the player looks at what was bought";
    UIExtension::GetUIForm(UIFormId::CommonRewardForm)->Close();
    Frame::RunFor(1);
    EXPECT_EQ(Game().mSurplusTime, time) << "and strolls through the shop";
    UIExtension::GetUIForm(UIFormId::ShopDialogForm)->Close();
    Frame::RunFor(1);
    EXPECT_LT(Game().mSurplusTime, time);
}

TEST_F(LevelForm, HelpersStandInTheOrderInWhichTheyOpen)
{
    int before = 0;
    for (const char* cell : {"0", "1", "2", "3"}) {
        const auto* label =
            At<Engine::Text>(("Contain/Bottom/GamePropCell" + std::string(cell) + "/Lock/Text_LevelUnLock").c_str());
        // The level is the last word of the label. Without a space, npos + 1 wraps round to 0 and
        // the whole text is read.
        const int level = std::stoi(label->GetText().substr(label->GetText().find_last_of(' ') + 1));
        EXPECT_GT(level, before) << label->GetText();
        before = level;
    }
}

TEST_F(LevelForm, MakesRoomForABannerWhileThereIsOne)
{
    const auto room = [this](GameEnumStatus status) {
        Game().ChangeGameStatus(status);
        Frame::RunFor(0.5f);
        // The distance between the y edges of the content and the form, rounded so that whole
        // units can be compared.
        return std::lround(form->GetNode()->Find("Contain")->WorldRect().y - form->GetNode()->WorldRect().y);
    };
    const auto scaleOfBoard = [] {
        Build({{2, -1, -1}, {1, 1, -1}, {2, -1, -1}, {1, 2, -1}});
        return Game().mLevels->GetNode()->Scale().x;
    };
    const float scale = scaleOfBoard();
    EXPECT_EQ(room(GameEnumStatus::GamePause), 0) << "none is drawn";
    const char* setting = "CanShowBannerView";
    Qel::QelGameEntryBase::QelConfig->AdConfigDic()[setting] =
        Qel::QelGroup(Qel::QelGroup::DataType::Bool, setting, true, "");
    EXPECT_EQ(room(GameEnumStatus::GameTransition), 0);
    EXPECT_EQ(room(GameEnumStatus::GamePlaying), 150);
    EXPECT_EQ(form->GetNode()->Find("Contain")->WorldRect().width, form->GetNode()->WorldRect().width);
    EXPECT_EQ(scaleOfBoard(), scale) << "or it would be too wide afterwards";
    // The closing holds while the level stays in play; after a transition the banner is there
    // again.
    QelAdService::Instance().CloseBanner(true); // as a guide does
    EXPECT_EQ(room(GameEnumStatus::GamePlaying), 0);
    EXPECT_EQ(room(GameEnumStatus::GameTransition), 0) << "nothing covers the photograph";
    EXPECT_EQ(room(GameEnumStatus::GamePlaying), 150);
    QelPlayerService::Instance().AddProp(PropEnumType::NoAds, 1);
    EXPECT_EQ(room(GameEnumStatus::GamePause), 0);
}

TEST_F(LevelForm, ATouchIsAnsweredInThePictureThatFollowsIt)
{
    const Engine::Node* button = form->GetNode()->Find("Contain/Top/Button_Setting");
    const QelItem* good = Game().mLevels->Containers().Get(1)->GetItem(1);
    ASSERT_TRUE(good);
    for (const Engine::Node* touched : {button, static_cast<const Engine::Node*>(good->GetNode()->Find("Body"))}) {
        const Engine::Rect before = touched->WorldRect();
        Engine::Pointer::Press(Engine::Screen::FromWorld(before.Center()));
        Engine::Rect after;
        // The size is read inside the same frame that handles the press, so an answer that came
        // one frame later would fail.
        Frame::Run(1 / 60.0f, [&] { after = touched->WorldRect(); });
        EXPECT_NE(after.width, before.width) << touched->Path();
        // Losing the focus takes the finger away without a release at the place, and half a second
        // lets the size return before the next one is touched.
        Engine::Pointer::LoseFocus();
        Frame::RunFor(0.5f);
    }
}
