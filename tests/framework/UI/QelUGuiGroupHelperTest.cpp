/*
 * Checks that a new group keeps below the screen's top inset and that switching this off counts
 * for groups added afterwards; the fixture clears the insets, which are global.
 */
#include "framework/UI/QelUGuiGroupHelper.h"

#include "engine/scene/Screen.h"
#include "tests/framework/UI/FormFixture.h"

namespace {

class QelUGuiGroupHelperTest : public FormFixture
{
protected:
    ~QelUGuiGroupHelperTest() override { Engine::Screen::SetSafeInsets({}); }
};

}

TEST_F(QelUGuiGroupHelperTest, KeepsFormsClearOfTheNotch)
{
    Engine::Screen::SetSafeInsets({.top = 80});
    EXPECT_EQ(forms->AddGroup("Clear", 4)->GetNode()->OffsetMax().y, -80);
    forms->SetIsBangsHeight(false);
    EXPECT_EQ(forms->AddGroup("Whole", 5)->GetNode()->OffsetMax().y, 0);
}
