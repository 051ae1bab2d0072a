/*
 * Checks that a player's record outlives a killed process, damaged files, damaged records and a
 * folder that cannot be written. Open stands for a start of the game, on the settings of a given
 * folder. For the killing, the test program starts itself a second time with only
 * DISABLED_BusyHour to run, reads its progress from a pipe and ends it with SIGKILL; Steps then
 * works out from the stored numbers how far it got. Play and Steps must agree on the order of the
 * four kinds of step.
 */
#include "engine/base/Files.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "framework/Factory/QelInstance.h"
#include "game/Model/DataTable/QelPhotoMainChapterInfo.h"
#include "game/Model/DataTable/QelPropInfo.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/SavingWatch.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoMainData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "kit/Frame.h"
#include "tests/game/PlayedGame.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using namespace Lumara;
using P = PropEnumType;

namespace {

constexpr int NewsPipe = 9; // through which the other process tells how far it has got

// Another process plays the same busy hour again and again, until it is ended in the middle of something.
class PlayerSurvivalTest : public PlayedGame
{
protected:
    PlayerSurvivalTest()
    {
        // Each fourth step costs a diamond, so the stock has to last for all the rounds.
        mStart.mDiamond = 1'000'000;
        mStart.mLevel = 1;
    }

    // The game starts with what lies in this folder.
    void Open(const std::filesystem::path& folder)
    {
        // The instances are dropped so that they are made anew and read from the new settings.
        // mSettings owns the helper; the global Setting only points to it and must be set again
        // each time.
        Qel::QelInstances::ForgetAll();
        mSettings = std::make_unique<Qel::QelSettingHelper>(folder / "settings");
        mSettings->Load();
        Qel::QelGameEntryBase::Setting = mSettings.get();
    }

    static QelRewardSerializeData Pack()
    {
        QelRewardSerializeData pack;
        for (const auto& [kind, count] : {std::pair{P::Gold, 90}, {P::Ranking_Score, 1}})
            pack.mRewardList.emplace_back(QelCommonService::Instance().GetPropInfoByType(kind)->Id(), count);
        return pack;
    }

    static void Play(int step)
    {
        switch (step % 4) {
        case 0:
            return Pack().AddReward(UIFormId::ShopForm);
        case 1:
            return Player().AddProp(P::Diamond, -1);
        case 2:
            return Player().AddProp(P::MagicItem, 1);
        default:
            return Player().LevelUp();
        }
    }

    // How many steps the record has seen; all of its numbers must belong to the same moment.
    int Steps() const
    {
        const QelUserData& now = Player().UserData();
        const int counts[] = {int(now.mGold - mStart.mGold) / 90, mStart.mDiamond - now.mDiamond,
                              now.MagicItem - mStart.MagicItem, now.mLevel - mStart.mLevel};
        // The kinds take turns, so the sum alone fixes each count: after 6 steps (6 + 3 - i) / 4
        // gives 2, 2, 1 and 1. Another split would mean that a change was stored without one
        // before it.
        const int steps = counts[0] + counts[1] + counts[2] + counts[3];
        for (int i = 0; i < 4; ++i)
            EXPECT_EQ(counts[i], (steps + 3 - i) / 4) << "of kind " << i << " after " << steps << " steps";
        // The score comes in the same pack as the gold, and the diamonds spent are counted apart
        // from the stock; neither may lag behind.
        EXPECT_EQ(now.mRanking_Score, counts[0]);
        EXPECT_EQ(Player().PropCostData().Cumulative_Diamond_Cost, counts[1]);
        return steps;
    }

    // Lets another process play, ends it the hard way and answers the last step that it has told.
    int PlayAndKill(const std::filesystem::path& folder)
    {
        int ends[2];
        // O_CLOEXEC closes both ends in the new process; the copy that dup2 makes as NewsPipe does
        // not inherit the flag and stays open there.
        EXPECT_EQ(pipe2(ends, O_CLOEXEC), 0);
        posix_spawn_file_actions_t actions;
        posix_spawn_file_actions_init(&actions);
        posix_spawn_file_actions_adddup2(&actions, ends[1], NewsPipe);
        posix_spawn_file_actions_addopen(&actions, STDOUT_FILENO, "/dev/null", O_WRONLY, 0);
        // TMPDIR is how the folder reaches the other process, which asks for temp_directory_path.
        // The strings must live until posix_spawn has returned, as the arrays only point into
        // them.
        std::string program = "/proc/self/exe", filter = "--gtest_filter=PlayerSurvivalTest.DISABLED_BusyHour",
                    all = "--gtest_also_run_disabled_tests", home = "TMPDIR=" + folder.string();
        char* arguments[] = {program.data(), filter.data(), all.data(), nullptr};
        char* environment[] = {home.data(), nullptr};
        pid_t player = 0;
        EXPECT_EQ(posix_spawn(&player, program.c_str(), &actions, nullptr, arguments, environment), 0);
        posix_spawn_file_actions_destroy(&actions);
        // Were this end kept open, the last read loop would never see the end of the pipe and
        // would wait for ever.
        close(ends[1]);

        int steps = -1;
        for (int more = Engine::RandomInt(5, 25); more > 0; --more)
            EXPECT_EQ(read(ends[0], &steps, sizeof steps), ssize_t(sizeof steps)) << "the other process gave up";
        std::this_thread::sleep_for(std::chrono::microseconds(Engine::RandomInt(0, 1'000))); // in mid-step
        kill(player, SIGKILL);
        waitpid(player, nullptr, 0);
        // What was written before the kill is still in the pipe. The last number read is the
        // answer, as the closing read of 0 bytes leaves steps alone.
        while (read(ends[0], &steps, sizeof steps) > 0) {
        }
        close(ends[0]);
        return steps;
    }

    std::unique_ptr<Qel::QelSettingHelper> mSettings;
    QelUserData mStart;
};

}

// Meant for PlayAndKill: gtest passes over it unless disabled tests are asked for. It goes on from
// the steps already stored, so later rounds keep the order of the kinds, and it has no end of its
// own but a failed write.
TEST_F(PlayerSurvivalTest, DISABLED_BusyHour)
{
    Open(std::filesystem::temp_directory_path());
    for (int step = Steps();; ++step) {
        if (write(NewsPipe, &step, sizeof step) < 0)
            return;
        Play(step);
    }
}

TEST_F(PlayerSurvivalTest, AtMostTheLastStepIsMissingHoweverTheGameEnds)
{
    const std::filesystem::path folder = Engine::Folders::Persistent() / "busy";
    std::filesystem::create_directories(folder);
    Open(folder);
    // The start is stored first, so that both processes count from the same numbers.
    Player().SetProp(P::Gold, mStart.mGold);
    Player().SetProp(P::Diamond, mStart.mDiamond);
    Player().SetProp(P::MagicItem, mStart.MagicItem);

    int played = 0;
    for (int round = 0; round < 12; ++round) {
        const int told = PlayAndKill(folder);
        // This process still holds the record from before the round and must load it again.
        Open(folder);
        const int steps = Steps();
        // If 41 was told, 41 steps were finished and the next was about to begin, so 41 or 42 may
        // be stored.
        EXPECT_GE(steps, told); // each step is told before it is played
        EXPECT_LE(steps, told + 1);
        EXPECT_GT(steps, played);
        played = steps;
    }
}

TEST_F(PlayerSurvivalTest, ADamagedFileGivesWayToTheOneBefore)
{
    const std::filesystem::path folder = Engine::Folders::Persistent() / "damaged";
    std::filesystem::create_directories(folder);
    Open(folder);
    // Two changes, to 10 and then to 15. When the file with the later one is cut in half, 10 must
    // come back.
    Player().SetProp(P::Diamond, 10);
    Player().AddProp(P::Diamond, 5);
    std::filesystem::path newest;
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        if (newest.empty() || file.path().string().size() > newest.string().size() || file.path() > newest)
            newest = file.path();
    }
    std::filesystem::resize_file(newest, std::filesystem::file_size(newest) / 2);
    Open(folder);
    EXPECT_EQ(Player().GetProp(P::Diamond), 10);
}

// Ada has come to level 5 and has four chapters behind her.
TEST_F(PlayerSurvivalTest, WhateverIsDamagedThereIsSomethingToPlay)
{
    const std::string player = PlayerRecord::mPlayerStorageKey, game = LevelChoice::mGameStorageKey;
    const std::filesystem::path folder = Engine::Folders::Persistent() / "ada";
    const auto firstGold = float(QelCommonService::Instance().GetIntCommonValue("New_Player_Gold"));
    const struct
    {
        const char* what;
        std::function<void(Qel::QelSettingHelper&)> damage;
        float gold;
        const char* name;
    } cases[] = {
        {"a member of another kind",
         [&](auto& s) {
             s.SetString(player, Engine::Replace(s.GetString(player), "\"mNoAds\":0", "\"mNoAds\":false"));
         },
         2000, "Ada"},
        {"no level",
         [&](auto& s) { s.SetString(player, Engine::Replace(s.GetString(player), "\"mLevel\":5", "\"mLevel\":[]")); },
         2000, "Ada"},
        {"half a record", [&](auto& s) { s.SetString(player, s.GetString(player).substr(0, 30)); }, 2000, "Player0000"},
        {"no record", [&](auto& s) { s.SetString(player, "?"); }, firstGold, "Player0000"},
        {"nothing but the album",
         [&](auto& s) {
             const std::string album = s.GetString(PhotoRecords::mPhotoAlbumStorageKey);
             s.RemoveAllSettings();
             s.SetString(PhotoRecords::mPhotoAlbumStorageKey, album);
         },
         firstGold, "Player0000"},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        std::filesystem::copy(std::filesystem::path(PROJECT_FOLDER) / "tests/scripts/level-5/player", folder);
        Open(folder);
        // The damage is saved and loaded again, so that the game meets it as at a start.
        c.damage(*mSettings);
        mSettings->Save();
        Open(folder);
        EXPECT_EQ(Player().GetGold(), c.gold);
        EXPECT_EQ(Player().UserData().mName, c.name);

        QelPhotoService& photos = QelPhotoService::Instance();
        photos.OnInit();
        // Level 5 is expected in every case, so where the player's record no longer tells it, it
        // must come from what else is left, in the last case from the album alone.
        EXPECT_EQ(Player().GetLevel(), 5);
        EXPECT_FALSE(QelGameService::Instance().mGameData.mIsGuide);
        ASSERT_GE(photos.HomeSelectPhotoIndex, 0);
        const QelPhotoMainData* chapter =
            photos.TempHomeData[std::size_t(photos.HomeSelectPhotoIndex)]->GetPhotoMainData();
        EXPECT_TRUE(chapter->IsUnlock() && !chapter->IsAllCollect());
        EXPECT_FALSE(photos.mChallengeModeBySeries.Has(chapter->Info->Series)) << "it would have to wait";
    }
}

TEST_F(PlayerSurvivalTest, AFullPhoneIsToldOnceAndOnceThatItIsWellAgain)
{
    const std::filesystem::path folder = Engine::Folders::Persistent() / "full";
    Open(folder);
    // A file stands where the folder belongs, so nothing can be stored below it.
    Engine::Files::Write(folder, "in the way");
    const float gold = Player().GetGold();
    SavingWatch::Instance().Init();
    // The forms are not emptied in between, so the counts are totals: still 1 after the second win
    // means no second warning, and 2 after the removal is the good news.
    const auto tips = [this] {
        Player().AddProp(P::Gold, 100);
        Kit::Frame::RunFor(10);
        return std::ranges::count(forms, UIFormId::MsgTip);
    };
    EXPECT_EQ(tips(), 1);
    EXPECT_EQ(tips(), 1);
    Engine::Files::Remove(folder);
    // Within this time the game must save again by itself, as no new change sets it off; both wins
    // of 100 have to be stored by then.
    Kit::Frame::RunFor(10);
    EXPECT_EQ(std::ranges::count(forms, UIFormId::MsgTip), 2);
    Open(folder);
    EXPECT_EQ(Player().GetGold(), gold + 200) << "although nothing was won since";
}
