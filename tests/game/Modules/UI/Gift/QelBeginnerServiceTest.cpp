/*
 * Checks when the packs 601 and 602 are offered, depending on level, purchases, passing hours and
 * the stored record. Each step moves the clock through After, which lets the service run and then
 * reads the pack it offers.
 */
#include "game/Modules/UI/Gift/Service/QelBeginnerService.h"

#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

namespace {

class QelBeginnerServiceTest : public PlayedShop
{
protected:
    static QelBeginnerService& Packs() { return QelBeginnerService::Instance(); }

    void ReachTheirLevel()
    {
        // Fetches the service first, so that it exists while the levels rise.
        Packs();
        while (Player().GetLevel() < 40)
            Player().LevelUp();
    }
    // What can be bought after so many hours; 0 for nothing.
    static int After(double hours)
    {
        // Even with 0 hours the frames run for 1.5 seconds, so After(0) shows what changes without
        // the clock.
        PassHours(hours);
        Kit::Frame::RunFor(1.5f);
        return Packs().Pack() ? Packs().Pack()->InfoId() : 0;
    }
};

}

TEST_F(QelBeginnerServiceTest, ASoldPackMakesRoomForTheNextWhichIsWrappedFirst)
{
    EXPECT_EQ(After(0), 0);
    ReachTheirLevel();
    EXPECT_EQ(After(0), 601) << "the first one opens at once";
    EXPECT_TRUE(QelShopService::OnShelf(Item(601)).IsOpen());
    EXPECT_FALSE(QelShopService::OnShelf(Item(602)).IsOpen());

    // Buying something else does not use up the pack on offer.
    Buy(201);
    EXPECT_EQ(After(0), 601);
    Buy(601);
    EXPECT_EQ(After(0), 0);
    RestartShop();
    EXPECT_EQ(After(24), 602);
    EXPECT_TRUE(QelShopService::OnShelf(Item(602)).IsOpen());
}

TEST_F(QelBeginnerServiceTest, WhoLeavesOneAloneThreeTimesSeesNoMore)
{
    ReachTheirLevel();
    int times = 0;
    // Looks once a day for 30 days, the first time without moving the clock, and counts the days
    // on which 601 is offered.
    for (int day = 0; day < 30; ++day)
        times += After(day > 0 ? 24 : 0) == 601;
    EXPECT_GE(times, 3);
    EXPECT_LE(times, 8) << "three times two days, and what is left of the first";
    EXPECT_EQ(After(0), 0);
    EXPECT_EQ(After(24 * 30), 0);
}

TEST_F(QelBeginnerServiceTest, ARecordOfAShorterTableGoesOn)
{
    // Written before the service is first fetched. The list has a single count, yet 602 must still
    // follow 601.
    Qel::QelGameEntryBase::Setting->SetString(QelBeginnerService::mBeginnerStorageKey,
                                              R"({"mShopId":601,"mShowCountList":[1],"mShowEndTime":1})");
    ReachTheirLevel();
    EXPECT_EQ(After(24), 601);
    Buy(601);
    EXPECT_EQ(After(24), 602);
}
