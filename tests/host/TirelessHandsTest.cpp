/*
 * Plays the game with random presses, drags, pauses and kills over simulated days and boards, and
 * fails on unexpected log messages, on dead ends and on belongings that differ from the ledger.
 * Actions leave their names in mStory and the log listener fills mLines, so that CheckLog and
 * ComeHome can report a fault with what led to it. Open has to come before any play and again
 * after Kill, which destroys the game. An ASSERT leaves only the helper it stands in, which is why
 * the loops ask HasFatalFailure before they go on.
 */
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "engine/input/Button.h"
#include "engine/input/Pointer.h"
#include "engine/media/MediaReader.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"
#include "framework/Phone/Phone.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Game/View/LevelStages.h"
#include "game/Modules/UI/Game/View/QelGameForm.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "host/Sight.h"
#include "kit/Frame.h"
#include "tests/FromEnvironment.h"
#include "tests/engine/media/MediaMaker.h"
#include "tests/host/Diary.h"
#include "tests/host/Ledger.h"
#include "tests/host/Memory.h"
#include "tests/host/SeasonPlayer.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

using namespace Lumara;
namespace Sight = Host::Sight;
using Engine::Button;
using Engine::RandomInt;
using Engine::Scene;
using Kit::Frame;

namespace {

// What is said to help whoever looks for a fault.
bool IsHarmless(std::string_view warning)
{
    // Only the beginning is compared, so whatever follows these words may vary.
    constexpr std::string_view Harmless[] = {">> GameEntry OnDestroy", ">> Sound group 'Music' Mute"};
    return std::ranges::any_of(Harmless, [warning](std::string_view text) { return warning.starts_with(text); });
}

// Counts the node itself and everything below it: a leaf gives 1, a parent of two leaves 3.
int CountNodes(const Engine::Node& node)
{
    int count = 1;
    for (const Engine::Node* child : node.Children())
        count += CountNodes(*child);
    return count;
}

// Somebody who presses whatever there is, for days, while the phone does what phones do.
class TirelessHandsTest : public SeasonPlayer
{
protected:
    void SetUp() override
    {
        Engine::Clock::Simulate(true);
        Diary::GoTo(1, 9, 0);
        // Listens before the base class sets up, so that messages from the start of the game are
        // gathered too. The lambda holds this, so the listener must be removed before the fixture
        // is gone.
        mLog = Engine::AddLogListener([this](Engine::LogKind kind, std::string_view message, std::string_view) {
            if (kind != Engine::LogKind::Info && !IsHarmless(message))
                mLines.push_back(std::string(message));
        });
        SeasonPlayer::SetUp();
    }
    void TearDown() override
    {
        SeasonPlayer::TearDown();
        Engine::RemoveLogListener(mLog);
        Qel::QelTimeUtils::CheckNowTime();
    }

    // Most of a day would be spent on decoding photographs that nobody looks at: small ones of the same length do.
    void ShrinkVideos() const
    {
        constexpr double Rate = 30;
        // The walk meets links to the project's resources, not the resources themselves. Removing
        // and replacing a link therefore leaves the original video as it was.
        for (const auto& entry : std::filesystem::recursive_directory_iterator(File(""))) {
            const std::filesystem::path& link = entry.path();
            Engine::MediaReader video;
            // The ending only narrows the choice; a .bytes file counts as a video only if the
            // reader finds a video track in it.
            const bool mayBeVideo = link.extension() == ".mp4" || link.extension() == ".bytes";
            if (!mayBeVideo || !video.Open(link.string(), Engine::MediaReader::Track::Video))
                continue;
            // The length in frames is also the name of the small file, so videos of equal length
            // share one: 2.5 s give 75 frames and 75.mp4, which is written only the first time.
            const int frames = int(std::lround(video.Duration() * Rate));
            const std::string small = Engine::MediaPath(Engine::Format("{0}.mp4", frames));
            if (!std::filesystem::exists(small))
                Engine::WriteVideo(small, frames);
            std::filesystem::remove(link);
            std::filesystem::create_symlink(small, link);
        }
    }

    // Starts the game only if there is none, so it serves both the first start and the return
    // after Kill. The ledger is called twice, once as soon as Event exists and once when the main
    // procedure is reached.
    void Open()
    {
        if (!game)
            Start();
        ASSERT_TRUE(RunUntil([] { return Qel::QelGameEntryBase::Event; }));
        ledger.Open();
        ASSERT_TRUE(ReachesMain());
        ledger.Main();
    }

    void LiveADay(int things)
    {
        // The ledger is told of the same amounts, or the next ComeHome would report the gift as a
        // difference.
        for (const auto& [kind, count] : {std::pair{PropEnumType::Gold, 3000}, {PropEnumType::Diamond, 60}}) {
            QelPlayerService::Instance().AddProp(kind, count);
            ledger.Tell(kind, count);
        }
        WinALevel();
        for (int i = 0; i < things && !HasFatalFailure(); ++i) {
            DoAnything();
            CheckLog();
            // With 40 things this comes home after the 12th, 24th and 36th. The last four are
            // checked by the ComeHome that begins the next WinALevel.
            if (i % 12 == 11)
                ComeHome();
        }
    }

    // Any board of the game, under hands that drag goods about and press whatever there is, until its time is over.
    void WearOutABoard(int things)
    {
        ReachAnyBoard();
        for (int i = 0; i < things && !HasFatalFailure(); ++i) {
            // An action may have left the board or killed the game, so the form is looked for each
            // time before anything is dragged.
            if (!UIExtension::HasUIForm(UIFormId::GameForm))
                ReachAnyBoard();
            else if (RandomInt(0, 3))
                Note("line"), Touch(Anywhere(), Anywhere());
            else
                DoAnything(RandomInt(30, 100)); // all but ending the level
            CheckLog();
        }
        // The last action may have ended elsewhere; what follows needs a board to run out of time
        // on.
        ReachALevel();
        if (HasFatalFailure())
            return;
        for (int attempt = 0; !Game().IsOver() && UIExtension::HasUIForm(UIFormId::GameForm); ++attempt) {
            ASSERT_LT(attempt, Patience) << "no end; " << Describe() << Story();
            Game().BeginPlay(); // again for a board that was still being built
            // Only ever shortens the time left. With half a second of frames per attempt, one
            // second is used up in a few rounds unless a dialog holds the clock, and LeaveDialog
            // clears those away.
            Game().mSurplusTime = std::min(Game().mSurplusTime, 1.f);
            LeaveDialog();
            Wait(0.5f);
        }
        if (Game().GameStatus() == GameEnumStatus::GameLose)
            PlayOn();
        mStory.clear();
    }

    // A level, and a look at everything that the home page leads to.
    void LookEverywhere()
    {
        WinALevel();
        ComeHome();
        std::vector<std::string> places = Diary::HomeEntries();
        places.insert(places.end(), {"ShopBtn", "UpgradeBtn", "AlbumBtn", "VipBtn"});
        for (const std::string& place : places) {
            if (HasFatalFailure())
                return;
            // The result of Tap isn't asked for: an entry that can't be tapped today is passed
            // over, and ComeHome still has to succeed.
            Tap(place);
            Wait(1.5f);
            ComeHome();
        }
    }

    // Whatever is open can be left, and everything that was told is there.
    void ComeHome()
    {
        // Each attempt leaves one thing and waits half a second, so 60 attempts allow about 30 s
        // of the game's time.
        for (int attempt = 0; !IsAtHome(); ++attempt) {
            ASSERT_LT(attempt, Patience) << "no way home; " << Describe() << Story();
            Leave();
            Wait(0.5f);
        }
        Wait(0.5f);
        CheckLog();
        // The one place where the ledger is compared. Afterwards a new page and an empty story
        // begin, so a later failure lists only what was done since this homecoming.
        EXPECT_EQ(ledger.Difference(), "") << Story();
        ledger.TurnPage();
        mStory.clear();
    }

    // Whatever a test gives the player must be told here if ComeHome is to follow.
    Ledger ledger;
    int kills = 0;

private:
    static constexpr int Patience = 60;

    // Goes on with DoNext, or taps the home button when there is nothing next, until a board is
    // being sorted and the transition no longer covers it.
    void ReachALevel()
    {
        const auto isBoardThere = [] {
            return UIExtension::HasUIForm(UIFormId::GameForm) && IsSorting() &&
                   !UIExtension::HasUIForm(UIFormId::CommonTransitionForm);
        };
        for (int attempt = 0; !isBoardThere(); ++attempt) {
            ASSERT_LT(attempt, Patience) << "no way into a level; " << Describe() << Story();
            if (!DoNext())
                Tap("HomeBtn");
        }
        Game().mGameData.mIsGuide = false; // or its clock stands
        Game().SaveData();
    }

    void ReachAnyBoard()
    {
        ReachALevel();
        if (HasFatalFailure())
            return;
        const auto& rows = Game().mMapLevelInfos;
        // The upper bound of RandomInt is excluded, so with 5 rows the step is 0 to 4 and never
        // reaches the end. The table needs at least one row.
        Game().mCurrentMapInfo = std::next(rows.begin(), RandomInt(0, int(rows.Count())))->second;
        Game().RestartGame();
    }

    // For gold, and not only for a moment.
    void PlayOn()
    {
        // The ledger isn't told of this gold. That does no harm on the boards' path, which never
        // goes through ComeHome.
        QelPlayerService::Instance().SetProp(PropEnumType::Gold, 1000.f);
        Wait(1);
        ASSERT_TRUE(Tap("GameReviveForm/CommonDialog/Content/BtnGold")) << Describe() << Story();
        // Looks at the status only after four seconds, so a revival that falls back into defeat at
        // once is noticed as well.
        Wait(4);
        ASSERT_NE(Game().GameStatus(), GameEnumStatus::GameLose) << "paid for nothing; " << Describe() << Story();
    }

    void CheckLog()
    {
        EXPECT_TRUE(mLines.empty()) << Engine::Join(mLines, "\n") << Story();
        // Emptied after the check, so each message is reported once, with the story that belongs
        // to it.
        mLines.clear();
    }
    std::string Story() const { return "\nafter" + Engine::Join(mStory, ","); }

    static bool IsAtHome() { return Sight::CanTouch("Mask/PlayBtn"); }

    // One step towards home. Dialogs come first because they may lie over a board; only then is
    // the level ended, and if neither is there, a touch in the upper middle of the screen may
    // dismiss what is left.
    void Leave()
    {
        if (LeaveDialog())
            return;
        if (UIExtension::HasUIForm(UIFormId::GameForm) && IsSorting())
            return EndLevel();
        Touch({540, 300});
    }

    // True if something was done. CloseSomething is tried only when none of the named buttons
    // could be tapped.
    static bool LeaveDialog()
    {
        if (Sight::Has("NewGuideForm")) {
            FollowGuide();
            return true;
        }
        return TapOneOf({"BtnMain", "BtnHome", "HomeBtn", "BtnSkip", "GameForm/BtnContinue", "MainNGuideForm"}) ||
               CloseSomething();
    }

    // The developers' way. Who has seen every place takes the challenge of the day.
    void WinALevel()
    {
        ComeHome();
        if (QelPhotoService::Instance().IsAllMainComp)
            return TakeChallenge();
        const int before = Game().GameCount;
        // A rise of GameCount is the sign that a level was played. Until then each round either
        // ends the board that is open or takes the next step towards one.
        for (int attempt = 0; attempt < 60 && Game().GameCount == before; ++attempt) {
            if (UIExtension::HasUIForm(UIFormId::GameForm) && IsSorting())
                EndLevel(1);
            else
                DoNext();
            Wait(0.5f);
        }
        EXPECT_GT(Game().GameCount, before) << "no way into a level; " << Describe();
    }

    void TakeChallenge()
    {
        for (const char* button : {"DailyDare", "PlayBtn"}) {
            Tap(button);
            Wait(2);
        }
        // If the challenge is still running, Leave ends it on the way home, with an outcome drawn
        // by EndLevel.
        ComeHome();
    }

    // Three times in four a random share of the power is reached, otherwise the time runs out.
    void EndLevel() { EndLevel(RandomInt(0, 4) ? Engine::RandomFloat(0.3f, 1.5f) : 0); }

    // 0 when the time is over, 1 for three stars.
    void EndLevel(float part)
    {
        const auto* form = UIExtension::GetUIForm<QelGameForm>(UIFormId::GameForm);
        Game().BeginPlay();
        if (part == 0) {
            Game().mSurplusTime = 0.5f;
        } else if (Game().IsDaily()) {
            form->GetNode()->Get<LevelStages>()->PlayFinal();
        } else {
            // With a LevelPower of 200, a part of 0.3 sets 60 and a part of 1.5 sets 300. The
            // check must follow, as it judges the power just set.
            Game().SetCurrentPower(Game().LevelPower() * part);
            Game().CheckGameSuccessStatus(GameRestartType::None);
        }
    }

    // The default is drawn anew at each call, from 0 to 99, and the limits below share it out: 64
    // to 75 plays on, 96 and 97 kill the game. Numbers below 30 end a level only on a board;
    // elsewhere they fall through to Press, which then gets 64 in 100 instead of 34. Passing 30 or
    // more rules out ending the level.
    void DoAnything(int what = RandomInt(0, 100))
    {
        if (UIExtension::HasUIForm(UIFormId::GameForm) && IsSorting() && what < 30)
            Note("end of level"), EndLevel();
        else if (what < 64)
            Press();
        else if (what < 76)
            Note("play on"), DoNext();
        else if (what < 80)
            Note("line"), Touch(Anywhere(), Anywhere());
        else if (what < 84)
            Note("wait"), Wait(Engine::RandomFloat(1, 10));
        else if (what < 88)
            PrepareStore();
        else if (what < 92)
            LeaveFor(RandomInt(1, 600));
        else if (what < 94)
            LeaveFor(RandomInt(3600, 20'000));
        else if (what < 96)
            AlmostMidnight();
        else if (what < 98)
            BeKilled();
        else
            TakeCall();
        // Four times in five at most half a second, otherwise up to three, so that actions also
        // meet unfinished animations.
        Wait(Engine::RandomFloat(0, RandomInt(0, 5) ? 0.5f : 3));
    }

    void Note(const std::string& what) { mStory.push_back(" " + what); }
    static Engine::Vec2 Anywhere() { return {Engine::RandomFloat(0, 1080), Engine::RandomFloat(0, 1920)}; }

    void Press()
    {
        const auto buttons = Scene::Root().GetAllInChildren<Button>();
        if (buttons.empty())
            return;
        for (int attempt = 0; attempt < 10; ++attempt) { // rather one that can be reached
            const Engine::Node* button = buttons[std::size_t(RandomInt(0, int(buttons.size())))]->GetNode();
            // A button counts as reachable if the first hit at its middle is the button or
            // something inside it. After nine failed draws the tenth is touched anyway, so covered
            // places get their share. Equal start and end make it a tap, not a drag.
            const auto hits = Engine::Pointer::HitsAt(Sight::Middle(*button));
            if (attempt < 9 && (hits.empty() || !(hits.front().node == button || hits.front().node->IsBelow(button))))
                continue;
            Note(button->Name());
            return Touch(Sight::Middle(*button), Sight::Middle(*button));
        }
    }

    // How the next purchase or video will be answered.
    void PrepareStore()
    {
        using Qel::PhoneReply;
        static const std::pair<const char*, PhoneReply> Replies[] = {{"late", PhoneReply().After(3)},
                                                                     {"very late", PhoneReply().After(20)},
                                                                     {"early", PhoneReply().BeforeReturn().After(2)},
                                                                     {"twice", PhoneReply().Twice()},
                                                                     {"never", PhoneReply().Never()},
                                                                     {"refused", PhoneReply().Refused()},
                                                                     {"as a list", PhoneReply().AsList()},
                                                                     {"next time", PhoneReply().AfterRestart()},
                                                                     {"twice and late", PhoneReply().Twice().After(2)}};
        const auto& [name, reply] = Replies[RandomInt(0, int(std::size(Replies)))];
        // Draws 0 or 1, so videos and purchases are equally likely.
        const bool isVideo = RandomInt(0, 2);
        Note(Engine::Format("({0} {1})", isVideo ? "video" : "purchase", name));
        (isVideo ? Phone().NextVideo() : Phone().NextPurchase()) = reply;
    }

    void LeaveFor(int seconds)
    {
        Note(Engine::Format("away for {0} s", seconds));
        Scene::Pause(true);
        // The time passes while the scene is paused, so the game meets the whole absence at once
        // when it resumes.
        Diary::Pass(seconds);
        Scene::Pause(false);
    }
    void TakeCall()
    {
        Note("call");
        GameEntry::Platform->SimulateBackgroundAction("1");
        // Unlike in LeaveFor, frames go on running between the two signals.
        Wait(1);
        GameEntry::Platform->SimulateBackgroundAction("0");
    }
    void AlmostMidnight()
    {
        Note("midnight");
        Diary::GoTo(Diary::Day(), 23, 59);
        // From 23:59 this leads to two seconds before midnight, so the date changes in the middle
        // of the following wait, while frames are running.
        Diary::Pass(58);
        Wait(4);
    }
    void BeKilled()
    {
        Note("killed");
        ++kills;
        // The page is turned before the game goes, so that the comparison after the restart begins
        // afresh.
        ledger.TurnPage();
        Kill();
        Open();
    }

    // In longer frames than usual, as most of the time is spent so.
    static void Wait(float seconds)
    {
        constexpr float AFrame = 0.05f;
        // Rounds up to whole frames: 0.12 s take three frames, or 0.15 s. Zero runs none.
        for (float left = seconds; left > 0; left -= AFrame)
            Frame::Run(AFrame);
    }

    int mLog = 0;
    std::vector<std::string> mLines, mStory;
};

}

// TIRELESS_DAYS=365 goes on for a year, TIRELESS_SEED=17 has other ideas.
TEST_F(TirelessHandsTest, FindNoFaultInAYear)
{
    const int days = FromEnvironment("TIRELESS_DAYS", 3), seed = FromEnvironment("TIRELESS_SEED", 1);
    SCOPED_TRACE(Engine::Format("TIRELESS_SEED={0}", seed));
    // Seeded before anything is drawn, so the seed in the trace brings back the same choices.
    Engine::SeedRandom(std::uint64_t(seed));
    ShrinkVideos();
    Open();
    ledger.TurnPage();
    ComeHome();
    for (int day = 1; day <= days && !HasFatalFailure(); ++day) {
        Diary::GoTo(day, RandomInt(7, 22), RandomInt(0, 60));
        LiveADay(40);
        std::printf("day %d: level %d, %d played, %.1f MB\n", day, QelPlayerService::Instance().GetLevel(),
                    Game().GameCount, Megabytes());
    }
    ledger.TurnPage(); // what a wheel still turned for isn't told any more
    Kill();
    Open(); // by now the store has told everything
    ComeHome();
    // Two separate records have to agree in the end: the successes that the shop counted and the
    // purchases that the phone remembers.
    EXPECT_EQ(QelShopService::Instance().GetPaySuccessCount(), int(Qel::PhoneMemory::Load().bought.size()));
}

// TIRELESS_BOARDS=10000 wears out more.
TEST_F(TirelessHandsTest, WearOutEveryBoard)
{
    const int boards = FromEnvironment("TIRELESS_BOARDS", 2), seed = FromEnvironment("TIRELESS_SEED", 1);
    ShrinkVideos();
    Open();
    while (QelPlayerService::Instance().GetLevel() < 12) // knows all helpers
        QelPlayerService::Instance().LevelUp();
    for (int board = 0; board < boards && !HasFatalFailure(); ++board) {
        SCOPED_TRACE(Engine::Format("TIRELESS_SEED={0}", seed + board));
        // Each board has its own seed: from seed 1, board 37 shows 38. Starting with 38 and one
        // board repeats its draws, though not what earlier boards left with the player.
        Engine::SeedRandom(std::uint64_t(seed + board));
        for (int kind = 10; kind < 14; ++kind)
            QelPlayerService::Instance().AddProp(PropEnumType(kind), 3);
        WearOutABoard(60);
        if (board % 20 == 19)
            std::printf("%d boards, %d frames, %d kills\n", board + 1, Engine::Clock::FrameCount(), kills);
    }
}

// A phone that is never switched off.
TEST_F(TirelessHandsTest, LeaveNothingBehind)
{
    const int days = std::max(3, FromEnvironment("TIRELESS_DAYS", 3));
    // Three days give 2 and thirty give 11. At least three days are played so that one remains to
    // be measured after these.
    const int open = 1 + days / 3; // everything was opened by then
    Open();
    ledger.TurnPage();
    for (int level = 1; level < 12; ++level)
        QelPlayerService::Instance().LevelUp();
    ComeHome();
    double memory = 0, nodes = 0;
    for (int day = 1; day <= days && !HasFatalFailure(); ++day) {
        Diary::GoTo(day, 20, 0);
        LookEverywhere();
        const double memoryNow = Megabytes(), nodesNow = CountNodes(Scene::Root());
        std::printf("day %d: %.0f nodes, %.1f MB\n", day, nodesNow, memoryNow);
        // The peaks grow only during the first days and then stand still, so slow growth can't
        // raise its own limit. After a peak of 1000 nodes, 1099 pass and 1101 fail.
        if (day <= open)
            memory = std::max(memory, memoryNow), nodes = std::max(nodes, nodesNow);
        EXPECT_LT(memoryNow, memory * 1.1);
        EXPECT_LT(nodesNow, nodes * 1.1);
    }
}
