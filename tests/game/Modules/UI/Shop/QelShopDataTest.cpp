#include "game/Modules/UI/Shop/Data/QelShopData.h"

#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

namespace {

constexpr int Tickets = 1901; // three times a day

class QelShopDataTest : public PlayedShop
{
};

}

TEST_F(QelShopDataTest, ADayBeginsBeforeItsFirstCount)
{
    Own(5000, 0);
    Buy(Tickets);
    Buy(Tickets);
    PassHours(13); // midnight has passed, and nobody has told the shop yet
    Buy(Tickets);
    Kit::Frame::RunFor(2);
    EXPECT_EQ(Item(Tickets).ShopStorageData().ReceiveCount(), 1);
}
