#include "game/Model/DataTable/QelFunctionUnlockInfo.h"
#include "game/Model/DataTable/QelGoldGiftInfo.h"
#include "game/Model/DataTable/QelMapLevelInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Gift/Service/QelGoldGiftService.h"
#include "game/Modules/UI/NewGuide/Service/QelNewGuideService.h"
#include "kit/Tables.h"
#include "tests/game/GameTables.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

#include <algorithm>
#include <set>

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

// Also for somebody who sorts for more than half an hour.
TEST_F(HomecomingTest, NothingIsOfferedOnTheFirstEvening)
{
    const auto isOffer = [](const auto* info) { return info->UnlockType == Offer; };
    QelGoldGiftService& gold = QelGoldGiftService::Instance();
    for (int level = 2; level < 20; ++level) {
        EXPECT_TRUE(std::ranges::none_of(ComeHome(), isOffer)) << "at level " << level;
        gold.CheckPopUpForm(false, true); // as after a defeat
        EXPECT_FALSE(gold.IsRunning()) << "at level " << level;
    }
}

// It shows itself again after each defeat in its time, which is over before the same level can be lost twice.
TEST_F(HomecomingTest, GoldIsOfferedOnceAndNotAgainAfterTheNextDefeat)
{
    const Kit::Tables& tables = GameTables::OfDesigners();
    for (const auto& offer : tables.All<QelGoldGiftInfo>()) {
        for (int level = offer.PayLevel[0]; level <= offer.PayLevel[1]; ++level)
            EXPECT_LT(offer.Times, tables.Find<QelMapLevelInfo>(level)->Time) << "at level " << level;
    }
}

// For somebody who plays a level a day, too. What was bought of an offer would go with it, as of the photograph of
// three days.
TEST_F(HomecomingTest, WhatHasOpenedStaysOpen)
{
    std::set<int> open;
    for (int day = 1; day <= 40; ++day, PassHours(24)) {
        ComeHome();
        for (const auto& feature : GameTables::OfDesigners().All<QelFunctionUnlockInfo>()) {
            const int form = feature.UIFormId;
            if (QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId(form)))
                open.insert(form);
            else
                EXPECT_FALSE(open.contains(form)) << form << " on day " << day;
        }
    }
}
