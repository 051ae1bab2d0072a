/*
 * Checks which calls a form gets from Kit::Forms when it is opened, used again, covered, paused
 * and closed, and how a form that can't open is reported. TestForm writes its calls into the
 * shared sCalls, which the tests read and empty with TakeCalls. Each test starts with a new Forms
 * module, one group and the templates A and B, and ends with the modules shut down.
 */
#include "kit/Forms.h"

#include "engine/layout/Template.h"
#include "engine/scene/Scene.h"
#include "kit/EventKind.h"
#include "kit/Frame.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

std::string sCalls;

class TestForm : public Kit::Form
{
public:
    void OnInit(const Value& userData) override
    {
        // Read here and not later, so that the test can tell whether the layout was done before
        // OnInit.
        width = GetNode()->Size().x;
        Note("init", userData);
    }
    void OnOpen(const Value& userData) override
    {
        Kit::Form::OnOpen(userData);
        Note("open", userData);
        // Closes the form while the call that opens it is still running.
        if (!userData.IsNone() && userData.ToText() == "brief")
            Kit::Modules::Find<Kit::Forms>()->Close(this);
    }
    void OnClose(bool isShutdown, const Value& userData) override
    {
        Kit::Form::OnClose(isShutdown, userData);
        Note("close", userData);
    }
    void OnPause() override { Note("pause", {}); }
    void OnResume() override { Note("resume", {}); }
    void OnCover() override { Note("cover", {}); }
    void OnReveal() override { Note("reveal", {}); }

    float width = 0;

private:
    void Note(const std::string& what, const Value& data)
    {
        // The number 7 gives "open(7) ", and no data gives "open ".
        sCalls += what + (data.IsNone() ? "" : "(" + data.ToText() + ")") + " ";
    }
};
// The templates below name the component by this word.
const RegisteredComponent<TestForm> sForm("TestForm");

class FormsTest : public testing::Test
{
protected:
    FormsTest()
    {
        forms = Kit::Modules::Add<Kit::Forms>();
        forms->SetRoot(&Scene::Root());
        forms->AddGroup("Default", 1);
        Templates::Define("A", "<TestForm anchor=\"Fill\"/>");
        Templates::Define("B", "<TestForm anchor=\"Fill\"/>");
    }
    ~FormsTest() override
    {
        Kit::Modules::Shutdown(Kit::ShutdownType::None);
        // Cleared after the shutdown, so that what forms note while it runs doesn't reach the next
        // test.
        sCalls.clear();
    }

    // Leaves the string empty, so each check sees just the calls since the one before.
    static std::string TakeCalls() { return std::exchange(sCalls, {}); }

    Kit::Forms* forms;
};

}

TEST_F(FormsTest, OpenInsideTheCallAndAreUsedAgain)
{
    const int serial = forms->Open("A", "Default", false, 7);
    EXPECT_EQ(TakeCalls(), "init(7) open(7) ");
    auto* form = static_cast<TestForm*>(forms->Find(serial));
    EXPECT_EQ(form->width, Scene::CanvasSize().x) << "the rectangle is right in OnInit already";

    forms->Close(form, "bye");
    EXPECT_FALSE(forms->Has("A"));
    EXPECT_FALSE(form->GetNode()->IsActive());
    Kit::Frame::Run(0.1f);
    EXPECT_TRUE(form->IsAlive()) << "whoever hears of the closing a frame later may still ask it";
    // The closed instance is taken again: it hears open(8) but no second init.
    forms->Open("A", "Default", false, 8);
    EXPECT_EQ(TakeCalls(), "close(bye) open(8) ");
    EXPECT_EQ(forms->Find("A"), form);

    // The first instance is still open and can't be taken, so this one begins with init.
    forms->Open("A", "Default", false, "brief");
    EXPECT_EQ(TakeCalls(), "init(brief) open(brief) close ") << "a second instance, which closes itself at once";
    EXPECT_EQ(forms->FindAll("A").size(), 1u);
}

namespace {

struct StartNews
{
    int level = 0;
};
// Its arguments have the members of StartNews, which is why OnStart can read the level straight
// from them.
class GameStart : public Kit::EventKind<GameStart, StartNews>
{
};

class LevelForm : public Kit::Form
{
public:
    void OnCreated() override { life += "created "; }
    void OnEnabled() override { life += "enabled "; }
    void OnInit(const Value&) override { life += "init "; }
    void OnStarted() override { life += "started "; }
    void OnOpen(const Value& userData) override
    {
        Kit::Form::OnOpen(userData);
        life += "open ";
        // Subscribed before Open returns, so an event fired on the next line finds its listener.
        // The Events module must exist by then.
        Kit::Modules::Find<Kit::Events>()->Subscribe(GameStart::EventId(), {this, &LevelForm::OnStart});
    }
    void OnStart(Object*, Kit::EventArgs& arguments) { level = static_cast<GameStart&>(arguments).level; }

    int level = 0;
    std::string life;
};
const RegisteredComponent<LevelForm> sLevelForm("LevelForm");

}

TEST_F(FormsTest, HearWhatIsFiredRightAfterTheirOpening)
{
    Kit::Modules::Add<Kit::Events>();
    Templates::Define("Level", "<LevelForm/>");
    const int serial = forms->Open("Level", "Default");
    GameStart::Fire(nullptr, {7});
    const auto* form = static_cast<LevelForm*>(forms->Find(serial));
    EXPECT_EQ(form->level, 0) << "queued";
    Kit::Frame::Run(0.1f);
    EXPECT_EQ(form->level, 7);
    EXPECT_EQ(form->life, "created enabled init open started ") << "whoever opens a form sets it up before it starts";
}

TEST_F(FormsTest, CoverAndPauseWhatLiesBelow)
{
    forms->Open("A", "Default");
    // The last cover is that of A, which now lies below B.
    forms->Open("B", "Default");
    EXPECT_EQ(TakeCalls(), "init open init open cover ");
    // Passing true also pauses the forms below. The first A is covered already, so one cover goes
    // to B, but both are paused.
    forms->Open("A", "Default", true);
    EXPECT_EQ(TakeCalls(), "init open cover pause pause ");
    EXPECT_EQ(forms->Find("A")->DepthInGroup(), 3);
    // Of the two open A, Find gives the upper one, at depth 3. Without it B is revealed and both
    // others resume, while the first A stays covered by B.
    forms->Close(forms->Find("A"));
    EXPECT_EQ(TakeCalls(), "close reveal resume resume ");
}

TEST_F(FormsTest, AFormThatCannotOpenIsReported)
{
    struct Listener : Object
    {
        std::string path;
        void OnFailure(Object*, Kit::EventArgs& arguments)
        {
            path = static_cast<Kit::OpenFormFailure&>(arguments).assetPath;
        }
    } listener;
    auto* events = Kit::Modules::Add<Kit::Events>();
    events->Subscribe(Kit::OpenFormFailure::EventId(), {&listener, &Listener::OnFailure});
    Templates::Define("Bare", "<Node/>");
    // The first path has no template at all, the second has one without a form in it.
    for (const char* path : {"Missing", "Bare"}) {
        forms->Open(path, "Default");
        // The failure is an event like others and comes with a frame.
        Kit::Frame::Run(0.1f);
        EXPECT_EQ(listener.path, path);
        EXPECT_FALSE(forms->Has(path));
    }
}
