/*
 * Records which forms JumpForm and ShowMain open for a player below and at the needed level.
 * MainForm is taken out of the record, so an empty result means that the call led nowhere.
 */
#include "game/Modules/UI/Home/Service/QelMainService.h"

#include "tests/game/Modules/UI/Common/View/ViewTest.h"

using namespace Lumara;

namespace {

class QelMainServiceTest : public ViewTest
{
protected:
    std::vector<UIFormId> Opened(const std::function<void()>& act)
    {
        forms.clear();
        act();
        std::erase(forms, UIFormId::MainForm); // only looked for
        return forms;
    }
};

}

TEST_F(QelMainServiceTest, LeadsToOpenFormsOnly)
{
    QelMainService& main = QelMainService::Instance();
    // Below level 5 the player gets a message in place of the form.
    EXPECT_EQ(Opened([&] { main.JumpForm(UIFormId::DailyDareForm, 5); }), std::vector{UIFormId::MsgTip});
    while (Player().GetLevel() < 5)
        Player().LevelUp();
    EXPECT_EQ(Opened([&] { main.JumpForm(UIFormId::DailyDareForm, 5); }), std::vector{UIFormId::DailyDareForm});
    // The second argument of JumpForm is kept as data for the form that opens.
    EXPECT_EQ(main.mMainFormData.userData.ToInt(), 5);
    EXPECT_TRUE(Opened([&] { main.JumpForm(UIFormId::ShopForm); }).empty()); // a tab, but the frame is closed
    // With true as its third argument, the change goes through the transition form, and the home
    // form is not opened directly.
    EXPECT_EQ(Opened([&] { main.ShowMain(UIFormId::HomeForm, UIFormId::GameForm, true); }),
              std::vector{UIFormId::CommonTransitionForm});
}
