/*
 * Wins one Monday battle, sells the pass and lets a week go by, to check that what is still owed
 * is paid when the week ends and is shown at the next visit. The shop is started before the daily
 * challenge, and the clock is moved by whole days until it is Monday.
 */
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "game/Modules/UI/DailyDare/Service/QelDailyDareService.h"
#include "game/Modules/UI/DailyDare/View/QelDailyDareForm.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;

// Whoever has the pass, and doesn't take all that it brings, is paid when the week ends and sees it at his next visit.
TEST_F(ViewTest, TheDailyChallengeShowsOnceWhatTheLastWeekStillPaid)
{
    constexpr int Monday = 0;
    Engine::Node::Create("Clock")->Add<QelCommonTimeManager>();
    QelShopService::Instance().OnInitData();
    QelDailyDareService& dare = QelDailyDareService::Instance();
    dare.Init();
    while (dare.GetCurrentDayOfWeek() != Monday)
        PassHours(24);
    Kit::Frame::RunFor(1.1f);

    QelGameService& game = QelGameService::Instance();
    ASSERT_TRUE(game.StartGame(dare.PhotoOf(Monday)));
    game.SetGameStatus(GameEnumStatus::GamePlaying);
    game.ChangeGameStatus(GameEnumStatus::GameWin, GameRestartType::None);
    dare.OnSold({.promise = dare.Promise(*dare.ShopData())});
    // Counted after the win and the sale, so that a rise can only come from the days that follow.
    const int diamonds = Player().GetProp(PropEnumType::Diamond);
    PassHours(7 * 24);
    Kit::Frame::RunFor(1.1f);
    EXPECT_GT(Player().GetProp(PropEnumType::Diamond), diamonds);

    for (const int shown : {1, 0}) {
        // Emptied so that the count covers this visit alone: one reward form at the first, none at
        // the second.
        forms.clear();
        ASSERT_TRUE(Open<QelDailyDareForm>("DailyDareForm", {}, "DailyDare"));
        Kit::Frame::RunFor(1);
        EXPECT_EQ(Opened(UIFormId::CommonRewardForm), shown);
        mForm->Close(true);
    }
}
