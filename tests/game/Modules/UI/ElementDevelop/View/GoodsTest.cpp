/*
 * Opens the forms of the goods, presses their buttons and compares what was paid with what the
 * buttons said. Level and gold are set before a form is opened, because its texts and buttons are
 * made from them, and the forms are closed again so that each case starts with a new one. Forms
 * that a button leads to are only counted.
 */
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/text/Text.h"
#include "framework/UI/QelScrollList.h"
#include "framework/UI/QelUILocalization.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;
using Kit::Frame;

namespace {

class GoodsTest : public ViewTest
{
protected:
    static constexpr const char *One = "CommonDialog/Content/BtnLayout/mBtnUpLv",
                                *Several = "CommonDialog/Content/BtnLayout/mBtnUpLvContinuous";

    static QelElementDevelopService& Goods() { return QelElementDevelopService::Instance(); }
    static QelElementDevelopData* Family(int id) { return Goods().GetElementDevelopData(id); }
    static int Level(int id) { return Family(id)->GetCurrLvByGameIconData()->Lv; }
    static void SetGold(float gold) { Player().SetProp(PropEnumType::Gold, gold); }

    void OpenGoods(const std::string& form, Engine::Value userData = {})
    {
        QelMainService::Instance().SetCurrSelectUIFormId(UIFormId::ElementDevelopForm);
        ASSERT_TRUE(Open(form, std::move(userData), "ElementDevelop"));
        Frame::RunFor(0.1f);
    }
    // The dialog of the first family, which has its next stars at levels 5 and 12.
    void Improve(int level, float gold)
    {
        Goods().SendGainGameIcon(1);
        // Written straight into the record, so no gold is spent on the way. The family has to be
        // gained first, or there would be no record to write to.
        Goods().GetGameIconStorageData(1)->GameIconLv = level;
        SetGold(gold);
        OpenGoods("ElementDevelopUpLevelForm", Family(1));
    }
    float PriceOn(const std::string& button) const
    {
        // The price is the last line of the label, and whatever stands above it is left out.
        const std::string& text = Part(button + "/mTxt_Des")->Get<Engine::Text>()->GetText();
        return float(Engine::ParseInt(Engine::Split(text, '\n').back()).value());
    }
};

}

TEST_F(GoodsTest, ButtonsTakeWhatTheySay)
{
    // 151 gold cover two levels at 65 each. 5000 would cover more, but from level 1 the button
    // stops at 4, before the star at 5. Levels 4 and 11 buy that star, as a single level.
    const struct
    {
        int level;
        float gold;
        const char* button;
        int levels;
    } cases[] = {{1, 151, One, 1},  {1, 151, Several, 2}, {1, 5000, Several, 3},
                 {4, 5000, One, 1}, {4, 73, One, 0}, // the new star costs 74
                 {11, 5000, One, 1}};
    for (const auto& [level, gold, button, levels] : cases) {
        Improve(level, gold);
        // Read before the tap, which changes the label to the price of the level after.
        const float price = PriceOn(button);
        Press(button);
        Frame::RunFor(0.1f);
        EXPECT_EQ(Level(1), level + levels) << level << ", " << gold;
        EXPECT_EQ(Player().GetGold(), levels ? gold - price : gold) << level << ", " << gold;
        mForm->Close(true);
    }
    // Only the case with 73 gold falls short, by one.
    EXPECT_EQ(Opened(UIFormId::ShopInsufficientPropForm), 1);
}

// The next star is bought by itself, and nothing is offered that the gold doesn't cover.
TEST_F(GoodsTest, SeveralLevelsAreOfferedUpToTheNextStar)
{
    // The second level costs 65, so 64 offers nothing and 65 offers just that one. At 4 the next
    // level is a star, and at 60 the levels go on one by one behind the table.
    const std::tuple<int, float, bool> cases[] = {{1, 64, false}, {1, 65, true}, {4, 5000, false}, {60, 50000, false}};
    for (const auto& [level, gold, isOffered] : cases) {
        Improve(level, gold);
        EXPECT_EQ(Part(Several)->IsActive(), isOffered) << level << ", " << gold;
        // This part belongs to a level that brings a new star, which among these cases is only the
        // step from 4 to 5.
        EXPECT_EQ(Part("CommonDialog/Content/Layout/Up")->IsActive(), level == 4);
        mForm->Close(true);
    }
}

TEST_F(GoodsTest, AllAreImprovedAtOnceOrGoldIsOffered)
{
    // 143 pays 78 and 65 and leaves nothing. 64 doesn't reach the cheapest level, so the form
    // closes, the gold stays and the shop's offer opens.
    for (const float gold : {143.f, 64.f}) {
        SetGold(gold);
        OpenGoods("ElementDevelopContinuousUpLevelForm");
        Press("CommonDialog/Content/BtnLayout/mBtnConfirm");
        Frame::RunFor(0.5f);
        EXPECT_FALSE(IsOpen());
        EXPECT_EQ(Player().GetGold(), gold == 143 ? 0 : gold);
    }
    EXPECT_EQ(Opened(UIFormId::ShopInsufficientPropForm), 1);
}

// More gold may come in while the player still thinks about it.
TEST_F(GoodsTest, AllCostWhatTheButtonSays)
{
    SetGold(143);
    OpenGoods("ElementDevelopContinuousUpLevelForm");
    // The form was opened for 143 gold. Whether its label follows the new sum or not, the tap has
    // to take exactly the price that it shows.
    SetGold(2000);
    Frame::RunFor(0.1f);
    const std::string& price =
        Part("CommonDialog/Content/BtnLayout/mBtnConfirm/Column/Price/Text")->Get<Engine::Text>()->GetText();
    const float said = float(Engine::ParseInt(price).value());
    Press("CommonDialog/Content/BtnLayout/mBtnConfirm");
    Frame::RunFor(0.5f);
    EXPECT_EQ(Player().GetGold(), 2000 - said);
}

// It holds back taps until its guide lies over everything; here the guide can't open.
TEST_F(GoodsTest, TheFirstVisitGivesTheTapsBack)
{
    // Waiting, going on to another form and closing are the ways out, and each has to give the
    // taps back by itself.
    const std::function<void()> ways[] = {
        [] { Frame::RunFor(0.6f); },
        [this] { Press("OnceClickUpGrade"); },
        [this] { mForm->Close(true); },
    };
    for (const auto& leave : ways) {
        OpenGoods("ElementDevelopForm");
        EXPECT_FALSE(QelCommonService::Instance().mSetCanTouchClick);
        leave();
        EXPECT_TRUE(QelCommonService::Instance().mSetCanTouchClick);
        // After the third way the form is closed already, so a second Close has to do no harm. The
        // second of frames that follows shows that nothing late takes the taps away again.
        mForm->Close(true);
        Frame::RunFor(1);
        EXPECT_TRUE(QelCommonService::Instance().mSetCanTouchClick);
    }
    // Shows that the guide was really asked for, as otherwise nothing would have been held back
    // for it.
    EXPECT_GE(Opened(UIFormId::NewGuideForm), 1);
}

TEST_F(GoodsTest, LockedFamiliesSayHowTheyAreWon)
{
    // The last cell leads to this form, which opens only once the level has unlocked it.
    while (!QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::SevenDaysTaskForm))
        Player().LevelUp();
    OpenGoods("ElementDevelopForm");
    Frame::RunFor(1);
    const auto cells = Part("ScrollView")->Get<Qel::QelScrollList>()->ListCells();
    // Indices count from 0. The first family is owned and has no hint, the second waits for a
    // level and the third for tasks.
    const std::pair<std::size_t, std::string> cases[] = {{0, ""}, {8, "Common_LvUnlock"}, {9, "Family_Lock_Tasks"}};
    for (const auto& [index, key] : cases) {
        const Engine::Node* hint = cells.at(index)->GetNode()->Find("mTxt_UnlockDes");
        EXPECT_EQ(hint->IsActive(), !key.empty()) << index;
        EXPECT_TRUE(key.empty() || hint->Get<Qel::QelUILocalization>()->Key() == key) << index;
        cells[index]->GetNode()->Get<Engine::Button>()->Click();
        Frame::RunFor(0.5f);
    }
    // The tap on the family that waits for a level opens neither form, so both counts stay at one.
    EXPECT_EQ(Opened(UIFormId::ElementDevelopUpLevelForm), 1);
    EXPECT_EQ(Opened(UIFormId::SevenDaysTaskForm), 1);
}
