/*
 * Opens the lifetime offer, grants a lifetime membership behind its back and checks that the
 * button now sells the pack for members.
 */
#include "game/Modules/UI/VIPPlus/View/QelVIPPulsForm.h"

#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;

// The store may confirm a membership while the player looks at this.
TEST_F(ViewTest, NobodyIsSoldAMembershipForLifeTwice)
{
    QelShopService::Instance().OnInitData();
    ASSERT_TRUE(Open<QelVIPPulsForm>("VIPPulsForm", {}, "VIP"));
    // Looks the button up anew at each call, so the second answer shows what the open form has
    // changed by itself.
    const auto sold = [this] { return mForm->GetNode()->GetAllInChildren<QelShopBtn>().at(0)->ShopData()->InfoId(); };
    EXPECT_EQ(sold(), 1011);
    QelVipService::Instance().PayVipSuccess(VipType_Lefttime);
    Kit::Frame::RunFor(0.1f);
    EXPECT_EQ(sold(), 1012);
}
