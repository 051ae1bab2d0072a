/*
 * Opens the pack form as a member and lets the membership run out while it is open, to see the
 * item on its buy button change.
 */
#include "game/Modules/UI/PastGift/View/QelPastGiftForm.h"

#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/View/QelShopBtn.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;

namespace {

class QelPastGiftFormTest : public ViewTest
{
protected:
    int ItemForSale() const
    {
        return mForm->GetNode()->GetAllInChildren<QelShopBtn>(true).front()->ShopData()->InfoId();
    }
};

}

TEST_F(QelPastGiftFormTest, APriceForMembersEndsWithTheMembership)
{
    constexpr int Week = 1, ForMembers = 1702, ForOthers = 1701;
    QelShopService::Instance().OnInitData();
    QelPhotoService::Instance().OnInit();
    QelVipService::Instance().PayVipSuccess(Week);
    ASSERT_TRUE(Open<QelPastGiftForm>("PastGiftForm", {}, "Gift"));
    EXPECT_EQ(ItemForSale(), ForMembers);
    // One hour more than the week that was paid for. The form isn't opened again, so it has to
    // notice by itself within the next frames.
    PassHours(7 * 24 + 1);
    Kit::Frame::RunFor(0.1f);
    EXPECT_EQ(ItemForSale(), ForOthers);
}
