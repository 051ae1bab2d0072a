/*
 * Plays the shop's wheels through the form: a button is clicked, time runs, and the tests read
 * what the screen shows. Enter opens the form on the wheel tab, and the helpers address a wheel by
 * its place, 0 to 2. A draw starts a spin on a stage shared by the wheels, and the reward form
 * follows when the spin ends. Two tests put a saved state in place first, so they must do that
 * before the form opens.
 */
#include "engine/base/Random.h"
#include "engine/draw/Canvas.h"
#include "engine/text/Text.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Modules/UI/Common/Service/QelCommonTimeManager.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "game/Modules/UI/Shop/Data/ShopMenubar.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Modules/UI/Shop/Service/QelWheelService.h"
#include "game/Modules/UI/Shop/View/QelShopForm.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;
using Engine::Node;

namespace {

// The shop on its tab of wheels: the free one, the one for diamonds, and the one with families of goods.
class WheelScreenTest : public ViewTest
{
protected:
    void SetUp() override
    {
        ViewTest::SetUp();
        // A fixed seed makes the draws the same on each run.
        Engine::SeedRandom(5);
        Node::Create("Clock")->Add<QelCommonTimeManager>();
        QelShopService::Instance().OnInitData();
        QelMainService::Instance().SetCurrSelectUIFormId(UIFormId::ShopForm);
        Player().SetProp(PropEnumType::Diamond, 1000);
    }
    void Enter()
    {
        mVisit.userData = ShopMenubar::Wheel;
        Open("ShopForm", &mVisit, "Shop");
        Kit::Frame::RunFor(0.1f);
    }
    Node* Wheel(int place) const { return Part("WheelScrollView/Viewport/Content/" + std::to_string(place)); }
    bool IsSeen(int wheel, const char* path) const { return Wheel(wheel)->Find(path)->IsActiveInTree(); }
    std::string TextOf(int wheel, const char* path) const
    {
        return Wheel(wheel)->Find(path)->Get<Engine::Text>()->GetText();
    }
    // The button is given by its first word: "Once" leads to OnceShopBuyBtn, "Many" to
    // ManyShopBuyBtn.
    void Buy(int wheel, const char* button) const
    {
        Wheel(wheel)->Find(std::string(button) + "ShopBuyBtn/mBtn")->Get<Engine::Button>()->Click();
    }
    bool IsTurning() const { return Part("WheelScrollView/Spin/Stage")->IsActiveInTree(); }
    // How visible the box with the promise is: 1 in full, 0 not at all.
    float Promise() const { return Part("WheelScrollView/WheelBox")->Get<Engine::CanvasGroup>()->Alpha(); }

    // A member, since the form gets its address and one test shows the form again with it.
    MainFormData mVisit;
};

}

TEST_F(WheelScreenTest, TheFreeWheelCountsItsDrawsAndThenTheTimeToTheNextDay)
{
    Enter();
    EXPECT_TRUE(IsSeen(0, "FreeLayout") && IsSeen(1, "DiamondLayout") && IsSeen(2, "CultivateLayout"));
    // Kept to see at the end that the other button has moved to where this one was.
    const Engine::Vec2 place = Wheel(0)->Find("OnceShopBuyBtn")->Position();
    // The counter runs from "0/6" to "5/6". Only the first draw has the red point and the Once
    // button; the other five go through Many.
    for (int drawn = 0; drawn < 6; ++drawn) {
        EXPECT_EQ(TextOf(0, "mTxt_DrawsOnce"), std::to_string(drawn) + "/6");
        EXPECT_EQ(IsSeen(0, "OnceShopBuyBtn"), drawn == 0);
        EXPECT_EQ(IsSeen(0, "ManyShopBuyBtn"), drawn > 0);
        EXPECT_EQ(IsSeen(0, "RedPoint"), drawn == 0);
        Buy(0, drawn == 0 ? "Once" : "Many");
        Kit::Frame::RunFor(8);
    }
    EXPECT_EQ(Wheel(0)->Find("ManyShopBuyBtn")->Position(), place);
    // Only the length is compared, as the time left depends on the hour at which the test runs.
    EXPECT_EQ(TextOf(0, "mTxt_DrawsOnce").size(), 8u) << "01:02:03";
    EXPECT_EQ(Counted("Draw_drop"), 6);
    // A full day passes one midnight whatever the hour, so the count begins again at 0.
    PassHours(24);
    Kit::Frame::RunFor(3);
    EXPECT_EQ(TextOf(0, "mTxt_DrawsOnce"), "0/6");
    EXPECT_TRUE(IsSeen(0, "OnceShopBuyBtn"));
}

TEST_F(WheelScreenTest, WhatWasWonIsShownOnceHoweverTheSpinEnds)
{
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"by itself", [] { Kit::Frame::RunFor(12); }},
        {"by a tap", [this] { Press("WheelScrollView/Spin/Stage/mBtn_Skip"); }},
        {"as the player leaves", [this] { Press("mImg_MenubarBg/mBtn_Shop"); }},
        {"as the form closes", [this] { mForm->Close(true); }},
    };
    for (const auto& [end, finish] : cases) {
        Enter();
        // Forgets the forms of earlier cases, so that Opened counts this spin alone.
        forms.clear();
        Buy(1, "Many");
        Kit::Frame::RunFor(1);
        EXPECT_TRUE(IsTurning()) << end;
        EXPECT_EQ(Opened(UIFormId::CommonRewardForm), 0) << end;
        finish();
        // Runs on after the end, so that a second reward form would have time to appear and be
        // counted.
        Kit::Frame::RunFor(12);
        EXPECT_EQ(Opened(UIFormId::CommonRewardForm), 1) << end;
        // IsOpen comes first because in the last case the form is closed, and its stage must not
        // be asked for.
        EXPECT_FALSE(IsOpen() && IsTurning()) << end;
        mForm->Close(true);
        Kit::Frame::RunFor(1);
    }
}

// Also when the shop was closed for so long in between that it had to be built anew.
TEST_F(WheelScreenTest, TurnsFasterForWhoeverHasSeenItTwice)
{
    for (int visit = 0; visit < 3; ++visit) {
        Enter();
        Buy(1, "Once");
        Kit::Frame::RunFor(3);
        // After three seconds the first two visits are still turning and the third has finished.
        EXPECT_EQ(IsTurning(), visit < 2) << visit;
        mForm->Close(true);
        Kit::Frame::RunFor(65);
    }
}

TEST_F(WheelScreenTest, TellsForAWhileWhenAFamilyIsSure)
{
    // The saved state is put in place before the service exists, so that the service finds it when
    // it starts.
    ASSERT_FALSE(QelWheelService::HasInstance());
    Qel::QelGameEntryBase::Setting->SetString(QelWheelService::mStorageKey,
                                              R"({"Count":1,"IsReadOnly":false,"list":[{"Infoid":2,"Count":24,)"
                                              R"("Ids":{"Count":1,"IsReadOnly":false,"list":[11]},"TotalCount":24}]})");
    Enter();
    // Lists saved with Count and IsReadOnly around them are read and written back as plain ones,
    // while the entry's own Count of 24 stays. Only the beginning is compared, so more entries may
    // follow.
    EXPECT_TRUE(Qel::QelGameEntryBase::Setting->GetString(QelWheelService::mStorageKey)
                    .starts_with(R"({"list":[{"Infoid":2,"Count":24,"Ids":{"list":[11]},"TotalCount":24})"));
    EXPECT_EQ(Promise(), 0);
    Buy(2, "Once");
    Kit::Frame::RunFor(5);
    // Shows the open form again after the draw; the promise is then fully visible, and gone six
    // seconds later.
    dynamic_cast<QelShopForm&>(*mForm).ShowForm(&mVisit);
    EXPECT_EQ(Promise(), 1);
    Kit::Frame::RunFor(6);
    EXPECT_EQ(Promise(), 0);
}

// The last one that it had for him is sure with this turn.
TEST_F(WheelScreenTest, PaysWithOtherThingsWhoeverHasWonAllFamilies)
{
    // With 29 turns counted, the next is the thirtieth, and family 11 is already won.
    Qel::QelGameEntryBase::Setting->SetString(
        QelWheelService::mStorageKey, R"({"list":[{"Infoid":2,"Count":29,"Ids":{"list":[11]},"TotalCount":29}]})");
    const std::string amount = "Wheel/Disc/Sector6/Prize/mTxt_Time"; // none on a family
    const auto words = [this] { return Wheel(2)->Find("CultivateLayout/Text")->Get<Qel::QelUILocalization>()->Key(); };
    Enter();
    EXPECT_EQ(words(), "Wheel_Family_Dec");
    Buy(2, "Once");
    Kit::Frame::RunFor(0.5f);
    // The prize is drawn, but the stage still shows the wheel as it was: a family in this sector,
    // and so no amount.
    EXPECT_EQ(Part("WheelScrollView/Spin/Stage/" + amount)->Get<Engine::Text>()->GetText(), "") << "it lies there";
    // Closing during the spin and entering again brings the new wheel, with other words and an
    // amount in the same sector.
    mForm->Close(true);
    Enter();
    EXPECT_EQ(words(), "Wheel_Family_Won");
    EXPECT_TRUE(IsSeen(2, "Wheel/Disc/Sector6/Prize"));
    EXPECT_NE(TextOf(2, amount.c_str()), "");
}
