#include "game/Model/DataTable/QelFunctionUnlockInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Gift/Service/QelGoldGiftService.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "tests/game/GameTables.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

#include <algorithm>

using namespace Lumara;

namespace {

class HomecomingTest : public PlayedShop
{
protected:
    static constexpr int Offer = 3; // of UnlockType

    void SetUp() override
    {
        PlayedShop::SetUp();
        Features::Run(&Feature::start);
    }

    // From a level that was won, to what introduces itself.
    static std::vector<const QelFunctionUnlockInfo*> ComeHome()
    {
        Player().LevelUp();
        Features::Run(&Feature::onLevelOver);
        const auto introduced = QelCommonUnlockService::Instance().CheckPopUIForm();
        QelNewGuideService::Instance().SetIsShowMainGuide(false);
        return introduced;
    }

private:
    Kit::Tables& Tables() const override { return GameTables::OfDesigners(); }
};

}

// The tables let nobody be annoyed who comes home after each level, five times a day. Who has left some levels out is
// shown what he has missed in turn.
TEST_F(HomecomingTest, IntroducesOneThingAtATime)
{
    constexpr int Pause = 3; // levels
    int lastOffer = 0;
    for (int level = 2; level <= 41; ++level) {
        const auto introduced = ComeHome();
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

// Also for somebody who can't stop.
TEST_F(HomecomingTest, NothingIsOfferedOnTheFirstEvening)
{
    const auto isOffer = [](const auto* info) { return info->UnlockType == Offer; };
    QelGoldGiftService& gold = QelGoldGiftService::Instance();
    for (int level = 2; level <= 26; ++level) {
        EXPECT_TRUE(std::ranges::none_of(ComeHome(), isOffer)) << "at level " << level;
        gold.CheckPopUpForm(false, true); // as after a defeat
        EXPECT_FALSE(gold.IsRunning()) << "at level " << level;
    }
    PassHours(24);
    EXPECT_TRUE(std::ranges::any_of(ComeHome(), isOffer)) << "nor on the second";
}
