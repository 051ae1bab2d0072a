/*
 * Plays through the form that sells one pack a day for three days, using its buttons. A purchase
 * sends a heart on its way, the form stays open until it arrives, and the last one leads to the
 * photograph.
 */
#include "game/Modules/UI/Gift/View/QelContPurForm.h"

#include "framework/Util/Control/QelImageList.h"
#include "game/Modules/UI/Gift/Service/QelContPurService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;

namespace {

class QelContPurFormTest : public ViewTest
{
protected:
    void SetUp() override
    {
        ViewTest::SetUp();
        QelShopService::Instance().OnInitData();
        while (Player().GetLevel() < 40)
            Player().LevelUp();
        // Needs the level reached above; without an open activity the form is not opened at all.
        ASSERT_TRUE(QelContPurService::Instance().IsActivityOpen());
        Open<QelContPurForm>("ContPurForm", {}, "Gift");
        Kit::Frame::RunFor(0.5f);
    }
    void Buy(int day)
    {
        // The nodes count from 0, so day 1 is mBtn_Day0.
        Press("Content/Days/mBtn_Day" + std::to_string(day - 1));
        Press("Content/ShopBuyBtn/mBtn");
        Kit::Frame::RunFor(0.2f);
    }
    int Hearts() const
    {
        int full = 0;
        // A heart showing image 0 is a full one.
        for (const char* heart : {"Content/mImg_Love0", "Content/mImg_Love1", "Content/mImg_Love2"})
            full += Part(heart)->Get<Qel::QelImageList>()->Index() == 0;
        return full;
    }
};

}

TEST_F(QelContPurFormTest, EachDayBringsAHeartAndTheLastOneThePhotograph)
{
    // This node is the second day, which cannot be bought yet and answers with a tip.
    Press("Content/Days/mBtn_Day1");
    EXPECT_EQ(Opened(UIFormId::MsgTip), 1) << "tomorrow";
    Buy(1);
    EXPECT_FALSE(Part("Content/ShopBuyBtn")->IsActive());
    // Buy lets only 0.2 seconds pass, too few for the heart to arrive.
    EXPECT_EQ(Hearts(), 0);
    Press("Content/mBtn_Close");
    Kit::Frame::RunFor(1);
    EXPECT_TRUE(IsOpen()) << "the heart is on its way";
    EXPECT_EQ(Hearts(), 1);
    Kit::Frame::RunFor(1);

    EXPECT_TRUE(Part("Content/Days/mBtn_Day2/mImg_Unlock")->IsActive());
    // 49 hours are more than two whole days, so the third day has begun.
    PassHours(49);
    Kit::Frame::RunFor(0.1f);
    EXPECT_FALSE(Part("Content/Days/mBtn_Day2/mImg_Unlock")->IsActive()) << "it opens while he looks";
    Buy(2);
    Kit::Frame::RunFor(2);
    Buy(3);
    EXPECT_EQ(Opened(UIFormId::CommonRewardPhotoForm), 0);
    Kit::Frame::RunFor(12);
    EXPECT_EQ(Opened(UIFormId::CommonRewardPhotoForm), 1);
    EXPECT_FALSE(IsOpen());
}

TEST_F(QelContPurFormTest, WhatBeganEndsWithTheForm)
{
    Buy(1);
    // One hour past the 72 of a round: the form closes by itself, and one pack of three brings no
    // photograph.
    PassHours(73);
    Kit::Frame::RunFor(3);
    EXPECT_FALSE(IsOpen());
    EXPECT_EQ(Opened(UIFormId::CommonRewardPhotoForm), 0);
}
