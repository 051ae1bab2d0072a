/*
 * Plays the game by random choices on a simulated clock, a sitting at a time, while a diary
 * records what appears and whether it was asked for. Sit repeats DoOneThing until the levels are
 * played and the home page can be touched, then spends what curiosity is left and ends the game. A
 * player who is stuck, or an entry that leads nowhere, fails the test with a description of the
 * screen. The second test skips the story and plays the daily challenge instead.
 */
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "host/Sight.h"
#include "kit/Frame.h"
#include "tests/host/Diary.h"
#include "tests/host/SeasonPlayer.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>

using namespace Lumara;
namespace Sight = Host::Sight;
using Engine::RandomInt;
using Kit::Frame;

namespace {

constexpr const char* Play = "Mask/PlayBtn"; // of the home page

// A player who has never seen the game: curious, called away now and then, and not always lucky.
class FirstDaysTest : public SeasonPlayer
{
protected:
    void SetUp() override
    {
        // The clock has to be simulated before a date can be set, and the date has to stand before
        // the base class starts, so that the first evening is what the game sees.
        Engine::Clock::Simulate(true);
        Diary::GoTo(1, 19, 40);
        SeasonPlayer::SetUp();
    }
    void TearDown() override
    {
        SeasonPlayer::TearDown();
        Qel::QelTimeUtils::CheckNowTime();
    }

    // Opens the game, plays some levels, looks around and puts it away.
    void Sit(int levels)
    {
        // An ASSERT leaves only the function it stands in. Without this check, and those below,
        // the player would go on after a failure.
        if (HasFatalFailure())
            return;
        if (!game)
            Start();
        ASSERT_TRUE(RunUntil([] { return Qel::QelGameEntryBase::Event; }));
        diary.OpenGame();
        ASSERT_TRUE(ReachesMain());
        // Forty rounds in a row without anything to do, with a tenth of a second between them,
        // mean that he is stuck. The second limit catches a player who is always busy but never
        // gets on.
        constexpr int Patience = 40, MostThings = 20'000;
        mCuriosity = 3;
        int things = 0;
        // The target is relative: with 7 games counted and 5 levels to play he stops at 12.
        const int last = Game().GameCount + levels;
        // Both have to be true to stop: he is at home, and the levels are played or there are none
        // left. He never puts the game away in the middle of a level.
        for (int idle = 0; !IsAtHome() || (Game().GameCount < last && HasMore()); Frame::RunFor(0.1f)) {
            idle = DoOneThing() ? 0 : idle + 1;
            ASSERT_LT(idle, Patience) << Describe();
            ASSERT_LT(++things, MostThings) << "no end in sight: " << Describe();
            if (HasFatalFailure())
                return;
        }
        // Each look costs one of the three, so this ends.
        while (mCuriosity > 0 && !HasFatalFailure())
            LookAround();
        End();
    }

    // Plays the story to its end, and is told on his way home of all that there is.
    void FinishStory()
    {
        constexpr int Levels = 41;
        ASSERT_TRUE(ReachesMain());
        const QelPhotoService& photos = QelPhotoService::Instance();
        for (const auto& place : photos.AllChapters()) {
            if (!QelPhotoService::IsSeriesShown(photos.GetSeriesInfo(place->Info->Series), UIFormId::PhotoForm))
                continue; // it is sold
            for (QelPhotoData* photo : place->GetPhotoDataList())
                photo->RequestCollect();
        }
        // Each level runs the same steps that follow a win, not just the last: what opens at level
        // 10 would be missed by a jump to 41. The guide is switched off each time, since a level
        // may have asked for it.
        while (QelPlayerService::Instance().GetLevel() < Levels) {
            QelPlayerService::Instance().LevelUp();
            Features::Run(&Feature::onLevelOver);
            QelCommonUnlockService::Instance().CheckPopUIForm();
            QelNewGuideService::Instance().SetIsShowMainGuide(false);
        }
        End();
    }

    Diary diary;

private:
    static bool HasSeenAll() { return QelPhotoService::Instance().IsAllMainComp; }
    static bool HasMore()
    {
        const QelDailyDareService& challenges = QelDailyDareService::Instance();
        const int today = QelDailyDareService::GetCurrentDayOfWeek();
        // With the story finished, only today's challenge is left, and only while it is free and
        // not yet begun.
        return !HasSeenAll() || (challenges.IsFree(today) && !challenges.GetData(today)->IsBattle);
    }
    static bool IsAtHome() { return Sight::CanTouch(Play); }

    // Tells whether anything was done; a false counts towards his patience in Sit. The order
    // matters: a new level is noticed before it is decided whether he loses it or goes home after
    // it.
    bool DoOneThing()
    {
        diary.Look();
        if (RandomInt(0, 60) == 0)
            TakeCall();
        if (mCuriosity > 0 && IsAtHome() && RandomInt(0, 2) == 0) {
            LookAround();
            return true;
        }
        if (mLevel != Game().GameCount)
            BeginLevel();
        // Asked in each round, but it only acts while more than two seconds are left. If he is
        // given more time in the same level, he loses that as well.
        if (mIsUnlucky && Game().IsPlaying())
            RunOutOfTime();
        if (mGoesHome && TapOneOf({"BtnMain", "BtnHome"}))
            return true;
        return HasSeenAll() && IsAtHome() ? BeginChallenge() : DoNext();
    }
    bool BeginChallenge()
    {
        diary.Asks();
        // If the entry can't be tapped, the diary is still told that the look is over, and the
        // false lets Sit lose patience.
        const bool isThere = Tap("TopLeftContent/DailyDare");
        Frame::RunFor(1.5f);
        diary.HasDone("a look at today's challenge");
        return isThere && Tap("DailyDareForm/Content/mBtn/PlayBtn");
    }
    void BeginLevel()
    {
        // Remembering the count makes this run once per level. He goes home after about three
        // levels in four, and is unlucky in about one of four, but never in the very first.
        mLevel = Game().GameCount;
        mGoesHome = RandomInt(0, 3) > 0;
        mIsUnlucky = mLevel > 0 && RandomInt(0, 4) == 0;
        Diary::Pass(RandomInt(60, 150)); // other hands are slower than these
    }

    // At once here, but not by the player's watch.
    static void RunOutOfTime()
    {
        constexpr float Left = 2;
        // With 95 seconds on the clock 93 are lost, and the simulated watch moves on by 93, so
        // that offers and breaks see the time he would have needed.
        const float lost = Game().mSurplusTime - Left;
        if (lost <= 0)
            return;
        Game().mSurplusTime = Left;
        Diary::Pass(int(lost));
    }

    void TakeCall()
    {
        Engine::Scene::Pause(true);
        Diary::Pass(RandomInt(20, 600));
        Engine::Scene::Pause(false);
        // The diary hears of his return before a frame runs, so that whatever the return brings up
        // comes after it.
        diary.ComesBack();
        Frame::RunFor(0.3f);
    }

    // At one of the things that can be pressed on the home page.
    void LookAround()
    {
        --mCuriosity;
        std::vector<std::string> places = Diary::HomeEntries();
        places.insert(places.end(), {"ShopBtn", "UpgradeBtn", "AlbumBtn", "VipBtn"});
        const std::string& place = places[std::size_t(RandomInt(0, int(places.size())))];
        // The question has to be noted before the tap, or the form that answers it would look like
        // one that nobody wanted.
        diary.Asks();
        const bool isReached = Tap(place);
        Frame::RunFor(Engine::RandomFloat(1.5f, 4));
        EXPECT_TRUE(isReached) << place << " can't be reached: " << Describe();
        EXPECT_TRUE(diary.HasAnswer()) << place << " leads nowhere: " << Describe();
        // The look is over only when he is home again; what opens on the way still belongs to it.
        ComeHomeFrom(place);
        diary.HasDone("a look at " + place);
    }
    void ComeHomeFrom(const std::string& place)
    {
        constexpr int Patience = 30;
        // Thirty attempts, half a second apart. A guide comes first, as it may block the rest;
        // then whatever can be closed, then the way home, and at last a touch beside everything.
        for (int attempt = 0; !IsAtHome(); ++attempt) {
            ASSERT_LT(attempt, Patience) << place << " can't be left: " << Describe();
            if (Sight::Has("NewGuideForm"))
                FollowGuide();
            else if (!CloseSomething() && !TapOneOf({"HomeBtn", "MainNGuideForm"}))
                Touch({540, 300});
            Frame::RunFor(0.5f);
        }
    }

    // No level has the count -1, so the first round begins one even when the count is 0.
    int mCuriosity = 0, mLevel = -1;
    bool mGoesHome = true, mIsUnlucky = false;
};

}

// An evening, then two short sittings a day, one of them over midnight; on the fifth day there is no time.
// FIRST_DAYS=10 plays so many days, with more levels in each, and prints what the player saw without asking.
TEST_F(FirstDaysTest, NothingAnnoys)
{
    const char* wanted = std::getenv("FIRST_DAYS");
    // By default 5 levels on the first evening, then 1 and 2 on the second day. With FIRST_DAYS=10
    // it is 8, then 2 and 3 a day. Text that is no number gives 0, which leaves just the first
    // evening.
    const int days = wanted ? std::atoi(wanted) : 2, more = wanted ? 1 : 0;
    Sit(5 + 3 * more);
    for (int day = 2; day <= days; ++day) {
        if (day == 5)
            continue;
        Diary::GoTo(day, 12, 20);
        Sit(1 + more);
        Diary::GoTo(day, day == 2 ? 23 : 20, 55);
        Sit(2 + more);
    }
    if (wanted)
        std::puts(Engine::Join(diary.Lines(), "\n").c_str());
}

// A challenge each evening, with offers and breaks that don't meet.
TEST_F(FirstDaysTest, NothingAnnoysWhoeverHasSeenTheWholeStory)
{
    const char* wanted = std::getenv("FIRST_DAYS");
    const int first = 30, days = wanted ? std::atoi(wanted) : 3;
    // The story ends the evening before, on day 29, so that day 30 starts with nothing but the
    // challenge.
    Diary::GoTo(first - 1, 19, 40);
    FinishStory();
    for (int day = first; day < first + days; ++day) {
        Diary::GoTo(day, 19, 45);
        Sit(1);
    }
    const std::string seen = Engine::Join(diary.Lines(), "\n");
    // Both must have occurred at least once: days without a break or an offer would prove nothing
    // about how they meet.
    EXPECT_NE(seen.find("a break after"), std::string::npos) << seen;
    EXPECT_NE(seen.find("PushGiftForm after"), std::string::npos) << seen;
    if (wanted)
        std::puts(seen.c_str());
}
