/*
 * Plays a purchase whose answer arrives while a level is running. The gold must be there during
 * the level, but the reward forms may come only after the game form has been closed, first
 * CommonRewardForm and then CommonRewardPhotoForm.
 */
#include "framework/Phone/Phone.h"
#include "game/Extension/UIExtension.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Game/Service/QelGameService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "kit/Frame.h"
#include "tests/host/WholeGame.h"

using namespace Lumara;
using F = UIFormId;

namespace {

class LatePurchaseTest : public WholeGame
{
protected:
    static bool IsThere(F form) { return UIExtension::HasUIForm(form); }
    bool Comes(F form)
    {
        return RunUntil([form] { return IsThere(form); });
    }
};

}

TEST_F(LatePurchaseTest, TheStoreDoesNotInterruptALevel)
{
    constexpr int SeriesPack = 1811;
    ASSERT_TRUE(Comes(F::NewGuideForm));
    UIExtension::CloseUIForm(F::NewGuideForm);
    QelGameService::Instance().ChangeGameStatus(GameEnumStatus::GamePlaying);
    const float gold = QelPlayerService::Instance().GetGold();

    // The answer is held back by 2, so it falls into the 5 seconds that are run next, while the
    // status is GamePlaying.
    Phone().NextPurchase().After(2);
    QelShopService::Instance().ToPay(QelShopService::Instance().GetShopData(SeriesPack), F::WorldCupGiftForm);
    Kit::Frame::RunFor(5);
    EXPECT_GT(QelPlayerService::Instance().GetGold(), gold) << "he has it";
    EXPECT_FALSE(IsThere(F::CommonRewardForm) || IsThere(F::CommonRewardPhotoForm));

    QelGameService::Instance().CloseGameForm(F::HomeForm);
    ASSERT_TRUE(Comes(F::CommonRewardForm));
    UIExtension::CloseUIForm(F::CommonRewardForm);
    EXPECT_TRUE(Comes(F::CommonRewardPhotoForm));
}
