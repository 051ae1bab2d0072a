#include "game/Model/DataTable/QelFunctionUnlockInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "tests/game/GameTables.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

namespace {

class HomecomingTest : public PlayedShop
{
    Kit::Tables& Tables() const override { return GameTables::OfDesigners(); }
};

}

// The tables let nobody be annoyed who comes home after each level, five times a day. Who has left some levels out is
// shown what he has missed in turn.
TEST_F(HomecomingTest, IntroducesOneThingAtATimeAndNoOfferOnTheFirstEvening)
{
    constexpr int Offer = 3, FirstEvening = 8, Pause = 4; // levels
    int lastOffer = FirstEvening;
    Features::Run(&Feature::start);
    for (int level = 2; level <= 41; ++level) {
        Player().LevelUp();
        Features::Run(&Feature::onLevelOver);
        const auto introduced = QelCommonUnlockService::Instance().CheckPopUIForm();
        QelNewGuideService::Instance().SetIsShowMainGuide(false);
        ASSERT_LE(introduced.size(), 1) << "at level " << level;
        if (!introduced.empty() && introduced[0]->UnlockType == Offer) {
            EXPECT_GE(level - lastOffer, Pause) << introduced[0]->UIFormId << " at level " << level;
            lastOffer = level;
        }
        if (level % 5 == 0)
            PassHours(20);
    }
    EXPECT_GE(lastOffer, 36) << "the rest never came";
}
