/*
 * Takes nodes and components through their life and checks the order of hooks, copies, rectangles
 * and changes to the tree. A Diary writes its hook calls, with the name of its node, into the list
 * sCalls that the tests share, and TakeCalls hands the list over and empties it. Time moves only
 * when a test runs frames, which tells apart what happens at once and what waits for the frame.
 */
#include "engine/scene/Node.h"

#include "engine/input/Button.h"
#include "engine/scene/Scene.h"
#include "engine/time/Timer.h"
#include "kit/Frame.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

std::vector<std::string> sCalls;

// Writes down its life.
class Diary : public Component
{
public:
    Ref<Node> friendNode;
    std::vector<Ref<Diary>> others;

    void OnCreated() override { Note("created"); }
    void OnEnabled() override { Note("enabled"); }
    void OnStarted() override { Note("started"); }
    void OnFrame() override { Note("frame"); }
    void OnDisabled() override { Note("disabled"); }
    void OnDestroyed() override { Note("destroyed"); }

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("friend", &Diary::friendNode);
        d.Field("others", &Diary::others);
    }

private:
    // Asks the node for its name, so the node must still be there when OnDestroyed is called.
    void Note(const std::string& what) { sCalls.push_back(GetNode()->Name() + " " + what); }
};
const RegisteredComponent<Diary> sDiary("Diary");

std::vector<std::string> TakeCalls()
{
    return std::exchange(sCalls, {});
}

using Calls = std::vector<std::string>;

}

TEST(Node, HooksRunInOrderAndFollowTheTree)
{
    Node* room = Node::Create("room");
    room->SetActive(false);
    Node* lamp = Node::Create("lamp", room);
    lamp->Add<Diary>();
    EXPECT_EQ(TakeCalls(), Calls({"lamp created"})) << "also on a hidden node";

    room->SetActive(true);
    EXPECT_EQ(TakeCalls(), Calls({"lamp enabled"})) << "started comes later, when everybody is set up";
    Kit::Frame::Run(0.1f);
    EXPECT_EQ(TakeCalls(), Calls({"lamp started", "lamp frame"}));

    room->SetActive(false);
    room->SetActive(true);
    Kit::Frame::Run(0.1f);
    EXPECT_EQ(TakeCalls(), Calls({"lamp disabled", "lamp enabled", "lamp frame"})) << "started runs once";

    const Ref<Node> reference = lamp;
    // From here the references count as empty, though the object itself can still be asked for its
    // children until a frame has run.
    room->Destroy();
    EXPECT_FALSE(reference) << "reads none at once";
    EXPECT_EQ(room->ChildCount(), 1) << "but stays until the end of the frame";
    Kit::Frame::Run(0.1f);
    EXPECT_EQ(TakeCalls(), Calls({"lamp disabled", "lamp destroyed"}));
}

TEST(Node, NothingOfADestroyedNodeRunsOn)
{
    int calls = 0;
    Node* node = Node::Create("node");
    Diary* diary = node->Add<Diary>();
    Timer::After(0.05f, {diary, [&] { ++calls; }});
    Timer::Every(0.01f, {node, [&] { ++calls; }});
    // Takes the counter as a parameter and captures nothing: a coroutine keeps its parameters,
    // while captures would stay behind in the lambda. It waits before it counts, so starting it
    // adds nothing.
    static constexpr auto CountForEver = [](int* count) -> Task<> {
        for (;;) {
            co_await NextFrame();
            ++*count;
        }
    };
    diary->StartRoutine(CountForEver(&calls));

    node->Destroy();
    Kit::Frame::RunFor(0.5f);
    EXPECT_EQ(calls, 0);
}

TEST(Node, ACloneIsACopyOfItsOwn)
{
    // Not every test takes its calls, so what earlier ones left in the list has to go first.
    TakeCalls();
    Node* pattern = Scene::CreateTemplate("box");
    pattern->SetActive(false);
    Node* lid = Scene::CreateTemplate("lid");
    lid->SetParent(pattern);
    Diary* outer = pattern->Add<Diary>();
    Diary* inner = lid->Add<Diary>();
    outer->friendNode = lid;
    // One reference leads to a child's component and one to the component itself. In the copy both
    // must lead to the copy's own parts and not back to the pattern.
    outer->others = {inner, outer};
    EXPECT_EQ(TakeCalls(), Calls()) << "a pattern has no life";

    Node* copy = pattern->Clone();
    EXPECT_EQ(copy->Name(), "box(Clone)");
    EXPECT_FALSE(copy->IsActive());
    EXPECT_EQ(TakeCalls(), Calls({"box(Clone) created", "lid created"}));
    const Diary* copied = copy->Get<Diary>();
    EXPECT_EQ(copied->friendNode.Get(), copy->Find("lid"));
    EXPECT_EQ(copied->others[0]->GetNode(), copy->Find("lid"));
    EXPECT_EQ(copied->others[1].Get(), copied);

    int clicks = 0;
    Button* button = copy->Add<Button>();
    button->onClick.Add(copy, [&clicks] { ++clicks; });
    Node* second = copy->Clone();
    second->Get<Button>()->onClick();
    EXPECT_EQ(clicks, 0) << "who listens to the one doesn't listen to its copy";
    button->onClick();
    EXPECT_EQ(clicks, 1);
    second->Destroy();
    copy->Destroy();
    pattern->Destroy();
}

TEST(Node, RectanglesAreRightWheneverTheyAreRead)
{
    for (const Vec2 canvas : {Vec2{1080, 1920}, Vec2{1080, 2400}}) {
        Scene::SetCanvasSize(canvas);
        Node* page = Node::Create("page");
        page->Stretch();
        page->SetOffsetMax({0, -110});
        Node* bar = Node::Create("bar", page);
        bar->SetAnchors({0, 0}, {1, 0});
        // The bar's place is the middle of its lower edge, (0, -960) on a canvas of 1080 x 1920,
        // because the world's zero lies in the middle of the canvas.
        bar->SetPivot({0.5f, 0});
        bar->SetSizeDelta({-80, 200});
        Node* button = Node::Create("button", bar);
        button->SetAnchors({1, 0.5f}, {1, 0.5f});
        button->SetAnchoredPosition({-100, 0});

        EXPECT_EQ(page->Size(), (canvas - Vec2{0, 110}));
        EXPECT_EQ(bar->Size(), (Vec2{canvas.x - 80, 200}));
        // For 1080 x 1920 the bar is 1000 wide and ends at 500, so the button is at 500 - 100 =
        // 400 across and -960 + 100 = -860 up. No frame has run since the nodes were made.
        EXPECT_EQ(button->Position(), (Vec2{canvas.x / 2 - 140, -canvas.y / 2 + 100}));

        // A change above shows below at once, and a world place survives a new parent.
        bar->SetScale(0.5f);
        // The bar shrinks towards its pivot: 400 becomes 200, and the 100 above the lower edge
        // become 50, which gives -910.
        EXPECT_EQ(button->Position(), (Vec2{(canvas.x / 2 - 140) / 2, -canvas.y / 2 + 50}));
        const Vec2 place = button->Position();
        button->SetParent(page, Node::Keep::World);
        EXPECT_NEAR(Distance(button->Position(), place), 0, 0.01f);
        EXPECT_FLOAT_EQ(button->Scale().x, 0.5f);
        page->Destroy();
    }
}

TEST(Node, HooksMayChangeTheTreeThatIsWalked)
{
    Node* parent = Node::Create("parent");
    std::vector<Ref<Node>> children;
    for (int i = 0; i < 5; ++i) {
        children.emplace_back(Node::Create("child", parent));
        children.back()->Add<Diary>();
    }
    // Without a delay this runs in the frames below. Switching the parent off and on comes last,
    // so that it meets children that were just destroyed, moved away or hidden.
    Timer::After(0, {parent, [&] {
                         children[1]->Destroy();
                         children[2]->SetParent(&Scene::Root());
                         children[3]->SetActive(false);
                         parent->SetActive(false);
                         parent->SetActive(true);
                     }});
    Kit::Frame::RunFor(0.1f);
    // Five, less the destroyed one and the one that moved. The hidden one still counts, and it
    // stays hidden when its parent comes back.
    EXPECT_EQ(parent->ChildCount(), 3);
    EXPECT_TRUE(children[2]->IsActiveInTree());
    EXPECT_FALSE(children[3]->IsActiveInTree());
    // It hangs on the root now and wouldn't go with its old parent.
    children[2]->Destroy();
    parent->Destroy();
}
