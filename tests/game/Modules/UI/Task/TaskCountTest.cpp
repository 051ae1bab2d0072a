/*
 * Runs a table of deeds, such as levels, purchases, videos and gains, and checks what the tasks
 * count for each. CountOf listens while one deed runs, lets the frames pass in which the reports
 * arrive, and returns the sums by kind. The deeds go through the game's own services, with the
 * phone told beforehand to refuse where a case needs it. The player's state carries over from case
 * to case, so their order matters.
 */
#include "game/Model/DataTable/QelPhotoInfoDaily.h"
#include "game/Modules/UI/Common/Service/QelAdService.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Game/Base/BoardProps.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Task/Service/QelTaskService.h"
#include "game/Modules/UI/Winning/Service/QelWinningService.h"
#include "kit/Frame.h"
#include "tests/game/Modules/UI/Game/PlayedBoard.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;
using enum CommonTaskType;
using S = GameEnumStatus;

namespace {

// Shared by two cases: the first wins this family, the next raises its level, so they must stay in
// that order.
constexpr int Attic = 12;

// What tasks count of the things that players do.
class TaskCountTest : public PlayedShop
{
protected:
    std::map<CommonTaskType, int> CountOf(const std::function<void()>& deed)
    {
        std::map<CommonTaskType, int> counts;
        // Listens for this call only; when it goes, later deeds no longer reach these counts.
        Engine::Scope listener;
        TaskAdvanced.Add({&listener, [&counts](const TaskProgData& report) {
                              // A broken streak adds 0, so it looks the same as no report at all.
                              counts[report.TaskType] += report.ProgressReset ? 0 : report.AddCount;
                          }});
        deed();
        // Reports come after the frame of the deed, so returning at once would miss them.
        Kit::Frame::RunFor(3);
        return counts;
    }

    // Wins a photo's level without playing it. The power is a share of what the level asks for, so
    // it can be set only once the game has started: 0.6 earns one star, 1 earns all.
    static void Play(QelPhotoData* photo, float power)
    {
        QelGameService& game = QelGameService::Instance();
        game.StartGame(photo);
        game.SetGameStatus(S::GamePlaying);
        game.SetCurrentPower(power * game.LevelPower());
        game.ChangeGameStatus(S::GameWin, GameRestartType::None);
    }
    static void PlayLevel(float power) { Play(QelPhotoService::Instance().GetGuidePhoto(), power); }
    static void PlayChallenge()
    {
        Play(QelPhotoService::Instance().GetPhotoInfoByClass<QelPhotoInfoDaily>().front(), 1);
    }

    // A three that lacks one good, which a hand or a helper brings.
    static void Sort(bool byHand)
    {
        LevelConfig level;
        level.RandomGoodsId.resize(9);
        // Each row is a box with three places, -1 being an empty one. Moving the 1 from box 1,
        // place 0, to box 0, place 2, completes 1, 1, 1; the 2s stay apart, so exactly one match
        // is made.
        for (const std::vector<int>& row : {std::vector{1, 1, -1}, {1, 2, 2}, {2, -1, -1}}) {
            BoxData box;
            // The boxes already added set the height: 16, then 8, then 0.
            box.GridY = 16 - 8 * int(level.BoxDatas.size());
            box.layers = {{row}};
            level.BoxDatas.push_back(box);
        }
        PlayedBoard board;
        board.Start(level);
        if (byHand)
            board.Drag(1, 0, 0, 2);
        else
            board.Levels().Props().Use(PropEnumType::ClearItem, {0, -800});
        // Gives the match time to play out and be counted.
        board.Run(4);
    }
    static void Watch() { QelAdService::Instance().CheckAndShowAd(Qel::AdsType::AT_RewardVideo, 1, {}, {}); }
};

}

TEST_F(TaskCountTest, EverythingCountsForWhatItIs)
{
    QelElementDevelopService& goods = QelElementDevelopService::Instance();
    const struct
    {
        const char* deed;
        std::function<void()> act;
        // Only the kinds named here are checked, and others may be reported too. A 0 says that the
        // deed must not count for that kind.
        std::map<CommonTaskType, int> counts;
    } cases[] = {
        {"a level with one star",
         [] { PlayLevel(0.6f); },
         {{Task_Pass_Level, 0}, {Task_ContinuousSuccess, 0}, {Task_Collect_PhotoVideo, 1}}},
        {"a level with all of them",
         [] { PlayLevel(1); },
         {{Task_Pass_Level, 1}, {Task_ContinuousSuccess, 1}, {Task_Collect_PhotoVideo, 2}, {Task_Pass_DayLevel, 0}}},
        {"a daily challenge",
         &PlayChallenge,
         {{Task_Pass_DayLevel, 1}, {Task_Pass_Level, 0}, {Task_ContinuousSuccess, 0}, {Task_Collect_PhotoVideo, 1}}},
        {"a family, which comes twice",
         [&] {
             goods.SendGainGameIcon(Attic);
             // The second time brings a family that the player already has, so it counts neither
             // as another gift nor as a level.
             goods.SendGainGameIcon(Attic);
         },
         {{Task_Obtain_Gift, 1}, {Task_Gift_UpLevel, 0}}},
        {"three levels for it",
         [&] { goods.SendUpDataLv(goods.GetElementDevelopData(Attic), 3, true, true, true); },
         {{Task_Gift_UpLevel, 3}, {Task_Obtain_Coin_Amout, 0}}},
        {"a purchase", [this] { Buy(301); }, {{Task_Pay, 1}, {Task_Obtain_Diamond_Amout, 10}}},
        {"a purchase that he thinks better of",
         [this] {
             // Has to come before the purchase, since it settles how the phone answers the next
             // one.
             phone->NextPurchase().Refused();
             Buy(301);
         },
         {{Task_Pay, 0}, {Task_Obtain_Diamond_Amout, 0}}},
        {"a rocket of his own before a level",
         [] { QelWinningService::Instance().UseBoost(PropEnumType::RocketItem); },
         {{Task_Use_Prop, 2}, {Task_Use_RocketItem, 2}}},
        {"one that came with a video",
         [] {
             // The same boost counts 2 in the case before; with this flag set it counts only 1.
             QelWinningService::Instance().SetIsVideoReward(true);
             QelWinningService::Instance().UseBoost(PropEnumType::RocketItem);
         },
         {{Task_Use_Prop, 1}, {Task_Use_RocketItem, 1}}},
        {"a video", &Watch, {{Task_Play_VideoAd, 1}}},
        {"a video that he leaves",
         [this] {
             phone->NextVideo().Refused();
             Watch();
         },
         {{Task_Play_VideoAd, 0}}},
        {"gold that comes and goes",
         [] {
             // The parts must be summed before they are made whole: 2.5 + 3.5 gives 6, while
             // cutting each down would give 2 + 3 = 5. The 6 that go again take nothing off.
             Player().AddProp(PropEnumType::Gold, 2.5f);
             Player().AddProp(PropEnumType::Gold, 3.5f);
             Player().AddProp(PropEnumType::Gold, -6.0f);
         },
         {{Task_Obtain_Coin_Amout, 6}}},
        {"three alike", [] { Sort(true); }, {{Task_Match_Amout, 1}, {Task_Use_Prop, 0}}},
        {"a broom", [] { Sort(false); }, {{Task_Match_Amout, 1}}},
    };
    for (const auto& [deed, act, expected] : cases) {
        // A copy that may change, because looking up a kind nobody reported adds it with 0, which
        // is what the cases expect.
        std::map<CommonTaskType, int> counts = CountOf(act);
        for (const auto& [kind, count] : expected)
            EXPECT_EQ(counts[kind], count) << deed << ", " << Engine::NameOf(kind);
    }
}
