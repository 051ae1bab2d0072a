/*
 * Checks that the text is rebuilt when its key or its arguments are set, and that setting one
 * keeps the other.
 */
#include "framework/UI/QelUILocalization.h"

#include "engine/text/Text.h"
#include "tests/framework/UI/FormFixture.h"

class QelUILocalizationTest : public FormFixture
{
};

TEST_F(QelUILocalizationTest, ShowsKeyAndArguments)
{
    Engine::Node* node = Engine::Node::Create("Text");
    auto* text = node->Add<Engine::Text>();
    auto* localization = node->Add<Qel::QelUILocalization>();
    localization->SetKey("Left", 5);
    EXPECT_EQ(text->GetText(), "5 left");
    localization->SetKey("Left");
    EXPECT_EQ(text->GetText(), "5 left") << "the arguments stay";
    localization->SetText("none");
    EXPECT_EQ(text->GetText(), "none left");
    // With an empty key there is no pattern, and the argument is shown by itself.
    localization->SetKey("", 12);
    EXPECT_EQ(text->GetText(), "12");
    localization->SetText(7);
    EXPECT_EQ(text->GetText(), "12") << "without a key there is nothing to put it in";
    // Seventeen arguments are more than it takes, so none is filled in and the bare pattern is
    // shown.
    localization->SetKey("Left", 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17);
    EXPECT_EQ(text->GetText(), "{0} left") << "so many belong to something else";
    node->Destroy();
}
