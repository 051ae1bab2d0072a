/*
 * Raises the player's level, lets hours pass and checks which row of the gold gift is then on
 * offer. AfterLevel is no mere question, since CheckPopUpForm can start an offer and open its form
 * before the row is read.
 */
#include "game/Modules/UI/Gift/Service/QelGoldGiftService.h"

#include "kit/Frame.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

using namespace Lumara;

namespace {

class QelGoldGiftServiceTest : public PlayedShop
{
protected:
    // The row that is offered after a level; -1 for none.
    static int AfterLevel()
    {
        QelGoldGiftService::Instance().CheckPopUpForm(false, true);
        return QelGoldGiftService::Instance().GoldGiftData().GoldInfoId;
    }
    static void ReachLevel(int level)
    {
        while (Player().GetLevel() < level)
            Player().LevelUp();
    }
};

}

TEST_F(QelGoldGiftServiceTest, OneADayAndEachOnce)
{
    EXPECT_EQ(AfterLevel(), -1) << "too early";
    ReachLevel(27);
    EXPECT_EQ(AfterLevel(), 1);
    EXPECT_EQ(forms.back(), UIFormId::GoldGiftForm);

    Restart();
    forms.clear();
    EXPECT_EQ(AfterLevel(), 1) << "it goes on";
    EXPECT_EQ(forms, std::vector{UIFormId::GoldGiftForm}) << "and shows itself again";
    // The first offer has run out by now, and level 31 would do for row 2, but the day is not
    // over.
    PassHours(1.1);
    ReachLevel(31);
    EXPECT_EQ(AfterLevel(), -1) << "one a day";
    PassHours(24);
    EXPECT_EQ(AfterLevel(), 2);
    PassHours(24);
    EXPECT_EQ(AfterLevel(), -1) << "both were had";
}

TEST_F(QelGoldGiftServiceTest, WhatRanOutInSleepComesAgain)
{
    ReachLevel(27);
    EXPECT_EQ(AfterLevel(), 1);
    // Nobody asks the service between the start and the end of this offer, so row 1 does not count
    // as had.
    PassHours(25);
    Restart();
    EXPECT_EQ(AfterLevel(), 1);
}

TEST_F(QelGoldGiftServiceTest, APurchaseEndsItWhetherOrNotItsFormIsOpen)
{
    ReachLevel(27);
    AfterLevel();
    // The item is read from the running offer, so AfterLevel has to come first.
    Buy(QelGoldGiftService::Instance().GoldGiftData().ShopId);
    Kit::Frame::RunFor(1);
    EXPECT_FALSE(QelGoldGiftService::Instance().IsRunning());
    PassHours(24);
    EXPECT_EQ(AfterLevel(), -1) << "it was bought, and the next waits for level 31";
}
