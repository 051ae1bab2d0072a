/*
 * Opens forms from small layouts and checks how they order their parts, bind children, translate
 * texts, and lock, fade and close. Open from the fixture returns the form, the forms module
 * covers, refocuses and closes it, and Kit::Frame lets time pass. A closed form is used again when
 * its path is opened anew, so what one opening leaves behind must not reach the next.
 */
#include "framework/UI/QelUGuiFormBase.h"

#include "engine/base/Log.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/NodeTweens.h"
#include "engine/text/Text.h"
#include "framework/UI/QelUILocalization.h"
#include "tests/framework/UI/FormFixture.h"

using namespace Engine;

namespace {

class ReviveForm : public Qel::QelUGuiFormBase
{
public:
    void OnInit(const Value& userData) override
    {
        QelUGuiFormBase::OnInit(userData);
        time = Child<Text>("Content/Txt_Num");
        // Gold counts 10 and free counts 1, so the sum tells which button was heard.
        OnClick("Content/BtnGold", &ReviveForm::OnGoldClick);
        OnClick("Content/BtnFree", [this] { ++calls; });
    }
    void OnGoldClick() { calls += 10; }

    Text* time = nullptr;
    int calls = 0;
};
const RegisteredComponent<ReviveForm> sReviveForm("ReviveForm");

class QelUGuiFormBaseTest : public FormFixture
{
};

}

TEST_F(QelUGuiFormBaseTest, KeepsTheOrderOfItsPartsAtEveryDepth)
{
    Open("<PlainForm/>");
    Open("<PlainForm/>");
    auto* form = Open(R"(
        <PlainForm canvas="5">
          <Node name="Top" with="Canvas" order="7" active="false"/>
          <Node><SpriteRenderer name="Spark" order="2"/></Node>
        </PlainForm>)");
    const auto* top = form->GetNode()->Find("Top")->Get<Canvas>();
    const auto* spark = form->GetNode()->GetInChildren<SpriteRenderer>(true);
    // The group's depth of 2 gives 20000, the third form in it 300 and its own canvas 5. The parts
    // add their order to 20300, not to 20305, so Spark stays below the form's canvas, and the
    // inactive Top is counted as well.
    EXPECT_EQ(form->Depth(), 20305);
    EXPECT_EQ(top->SortingOrder(), 20307);
    EXPECT_EQ(spark->SortingOrder(), 20302);

    Open("<PlainForm/>");
    forms->Refocus(form);
    // The form is now the topmost of four, so 300 becomes 400 and the distances between its parts
    // stay.
    EXPECT_EQ(form->Depth(), 20405);
    EXPECT_EQ(top->SortingOrder(), 20407);
    EXPECT_EQ(spark->SortingOrder(), 20402);
}

TEST_F(QelUGuiFormBaseTest, BindsChildrenAndNamesTheMissingOne)
{
    std::string errors;
    const int listener = AddLogListener([&errors](LogKind kind, std::string_view message, std::string_view) {
        if (kind == LogKind::Error)
            errors += std::string(message) + "\n";
    });
    auto* form = Open<ReviveForm>(R"(
        <ReviveForm><Node name="Content"><Text name="Txt_Num"/><Node name="BtnGold" with="Button"/></Node></ReviveForm>)");
    // The listener holds a reference to errors and has to go before errors does.
    RemoveLogListener(listener);
    // BtnFree is not in the layout. That costs one message, and the other bindings still work.
    EXPECT_EQ(errors, form->GetNode()->Name() + " has no Button at Content/BtnFree\n");
    EXPECT_EQ(form->time, form->GetNode()->Find("Content/Txt_Num")->Get<Text>());
    form->GetNode()->Find("Content/BtnGold")->Get<Button>()->Click();
    EXPECT_EQ(form->calls, 10);
}

TEST_F(QelUGuiFormBaseTest, TranslatesItsTextsWheneverTheLanguageChanges)
{
    auto* form = Open(R"(<PlainForm><Text key="Title"/><Text name="Left" key="Left"/></PlainForm>)");
    const auto text = [form](int child) { return form->GetNode()->ChildAt(child)->Get<Text>()->GetText(); };
    // The 5 fills the {0} of the text and has to outlast the change of language.
    form->GetNode()->Find("Left")->Get<Qel::QelUILocalization>()->SetKey("Left", 5);
    EXPECT_EQ(text(0) + ", " + text(1), "Shelf, 5 left");

    Open("<PlainForm/>", "Second", true); // what is covered and hidden hears of it too
    SetLanguage(Kit::Language::German);
    Kit::Frame::Run(0.1f);
    EXPECT_EQ(text(0) + ", " + text(1), "Regal, noch 5");

    // A text set by hand shows whether a translation has run: Localization leaves it alone,
    // ReLocalization writes over it.
    form->GetNode()->ChildAt(0)->Get<Text>()->SetText("?");
    form->Localization();
    EXPECT_EQ(text(0), "?") << "the language is the same";
    form->ReLocalization();
    EXPECT_EQ(text(0), "Regal");
}

TEST_F(QelUGuiFormBaseTest, UnlocksAndClosesAlsoWhileItIsHidden)
{
    auto* form = Open("<PlainForm/>");
    form->Lock(1);
    auto* cover = Open("<PlainForm/>", "Second", true);
    // Long enough for the lock of 1 second to run out under the cover.
    Kit::Frame::RunFor(1.1f);
    EXPECT_FALSE(form->IsLock());

    int calls = 0;
    form->WaitClose(0.5f, [&calls] { ++calls; });
    Kit::Frame::RunFor(0.6f);
    EXPECT_FALSE(form->IsOpen());
    EXPECT_EQ(calls, 1);
    // A wait of zero closes before any frame has run and drops the callback.
    cover->WaitClose(0, [&calls] { ++calls; });
    EXPECT_FALSE(cover->IsOpen());
    EXPECT_EQ(calls, 1) << "without a wait there is nothing to do in between";
}

TEST_F(QelUGuiFormBaseTest, FadesAndComesBackWhole)
{
    auto* form = Open("<PlainForm/>");
    const std::string path = form->AssetPath();
    int late = 0;
    // Falls due during the second run below, so late would count it if closing did not end it.
    form->Delay(0.6f, [&late] { ++late; });
    // This lock is over after 0.5 seconds, when the fading is checked, so IsLock must then hold
    // because the form is leaving.
    form->Lock(0.5f);
    form->Close(false);
    Kit::Frame::RunFor(0.5f);
    EXPECT_EQ(form->GetNode()->Get<CanvasGroup>()->Alpha(), 0);
    EXPECT_TRUE(form->IsOpen());
    EXPECT_TRUE(form->IsLock()) << "nothing answers while it leaves";
    Kit::Frame::RunFor(0.6f);
    EXPECT_FALSE(form->IsOpen());

    forms->Open(path, "Second");
    // The same object comes back, so its alpha, lock and leaving have to be reset.
    EXPECT_TRUE(form->IsOpen());
    EXPECT_EQ(form->GetNode()->Get<CanvasGroup>()->Alpha(), 1);
    EXPECT_FALSE(form->IsLock() || form->IsLeave());
    Node* star = Node::Create("Star", form->GetNode());
    // The 5 seconds are longer than the frames run afterwards, so a scale of 2 shows that closing
    // took the movement to its end.
    form->Play(ScaleTo(star, 2, 5));
    form->Close(false);
    form->Delay(0.6f, [&late] { ++late; });
    // Closing outright overtakes the fading and the delay just begun. The last run of 1 second is
    // long enough for the delay to show itself if it lived on.
    forms->Close(form); // somebody is faster
    Kit::Frame::Run(0.01f);
    forms->Open(path, "Second");
    Kit::Frame::RunFor(1);
    EXPECT_EQ(late, 0) << "a delay ends with its opening";
    EXPECT_EQ(star->Scale().x, 2) << "what moved has arrived";
    EXPECT_EQ(form->GetNode()->Get<CanvasGroup>()->Alpha(), 1) << "and so does the fading";
}
