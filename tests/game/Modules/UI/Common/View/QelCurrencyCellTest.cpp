/*
 * Checks that the purses in the top bar follow the player's gold and level, and that only a
 * currency that can be bought leads to the shop dialog. The bar is shown in SetUp, but its cells
 * get their currencies from SetTypeList, which each test has to call first.
 */
#include "engine/input/Button.h"
#include "engine/text/Text.h"
#include "game/Modules/UI/Common/View/QelCommonTopCurrency.h"
#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;
using enum PropEnumType;

namespace {

class QelCurrencyCellTest : public ViewTest
{
protected:
    void SetUp() override
    {
        ViewTest::SetUp();
        Player().SetProp(Gold, 1234.5f);
        mForm = Show("<Use part='CommonTopCurrency'/>");
        mBar = mForm->GetNode()->Find("CommonTopCurrency")->Get<QelCommonTopCurrency>();
    }
    std::string Text(const std::string& path) { return Node(path)->Get<Engine::Text>()->GetText(); }
    Engine::Node* Node(const std::string& path) { return mBar->GetNode()->Find(path); }

    // Hides the inherited member of the same name.
    UGuiForm* mForm = nullptr;
    QelCommonTopCurrency* mBar = nullptr;
};

}

TEST_F(QelCurrencyCellTest, PursesFollowThePlayer)
{
    mBar->SetTypeList({Gold, Power}, mForm);
    const std::string first = "CurrencyNode/Layout/CurrencyCell0", second = "CurrencyNode/Layout/CurrencyCell1";
    // 1234.5 is shown as 1234, and one more makes 1235.5, which is shown as 1236. So the purse
    // gains 2 on the screen for 1 added.
    EXPECT_EQ(Text(first + "/Text"), "1234") << "a half goes to the even neighbour";
    // Two currencies use two cells; the spare one is hidden.
    EXPECT_FALSE(Node("CurrencyNode/Layout/CurrencyCell2")->IsActive());

    Player().AddProp(Gold, 1.f);
    Player().LevelUp();
    Kit::Frame::RunFor(0.8f); // it counts
    EXPECT_EQ(Text(first + "/Text"), "1236");
    EXPECT_EQ(Text("mLevelBox/mTxt_Lv"), std::to_string(Player().GetLevel()));

    Node(second)->Get<Engine::Button>()->Click(); // power isn't for sale
    EXPECT_TRUE(forms.empty());
    Kit::Frame::RunFor(0.2f);
    Node(first)->Get<Engine::Button>()->Click();
    EXPECT_EQ(forms, std::vector{UIFormId::ShopDialogForm});
}
