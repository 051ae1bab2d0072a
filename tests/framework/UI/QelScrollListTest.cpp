/*
 * Scrolls lists of numbered cells and checks which entries are filled, where the cells stand and
 * how a list follows a new count or window. Make opens a form with one list, hands it ShowCell
 * before it sets the count, and runs a frame so that the first cells appear. ShowCell notes the
 * index in the cell and in a record; Take empties the record, and Shown reads the active cells
 * back. Together they show reuse: an entry that stays in view while scrolling is not filled again.
 */
#include "framework/UI/QelScrollList.h"

#include "engine/input/ScrollView.h"
#include "tests/framework/UI/FormFixture.h"

using namespace Engine;

namespace {

class TestCell : public Qel::UICell
{
public:
    // Stays -1 until the cell is filled for the first time.
    int shown = -1;
};
const RegisteredComponent<TestCell> sTestCell("TestCell");

// A window of 300 × 500 on cells of 100 × 100 with gaps of 10.
class QelScrollListTest : public FormFixture, public Object
{
protected:
    Qel::QelScrollList* Make(const std::string& attributes, int count)
    {
        form = Open(R"(
            <PlainForm><Node name="List" w="300" h="500" with="ScrollView QelScrollList" viewport="Viewport"
                             content="Viewport/Content" )" +
                    attributes + R"(>
              <Node name="Viewport" anchor="Fill"><Node name="Content"><Node with="TestCell"/></Node></Node>
            </Node></PlainForm>)");
        list = form->GetNode()->Find("List")->Get<Qel::QelScrollList>();
        list->FillWith(this, &QelScrollListTest::ShowCell);
        list->SetChildCount(count);
        EXPECT_EQ(Shown(), "") << "a cell that nobody has filled yet could be tapped";
        Kit::Frame::Run(0.1f);
        return list;
    }

    void ShowCell(int index, TestCell& cell)
    {
        cell.shown = index;
        filled += std::to_string(index) + " ";
        // Changes the count in the middle of a filling, which must neither fill an entry twice nor
        // go on without end.
        if (index == growAt)
            list->SetChildCount(list->ChildCount() + 1);
    }

    std::string Take() { return std::exchange(filled, {}); }

    // The entries on the screen, each checked against its cell's place.
    std::string Shown()
    {
        std::string shown;
        for (const Node* node : list->ScrollView()->Content()->Children()) {
            if (!node->IsActive())
                continue;
            const int index = node->Get<TestCell>()->shown;
            EXPECT_EQ(node->Name(), std::to_string(index));
            // Whole-number division gives the line, and 110 is a cell of 100 with its gap of 10.
            // So with active cells this suits lists with a rowSpace of 10.
            EXPECT_FLOAT_EQ(node->AnchoredPosition().y, -110.0f * float(index / list->MaxPerLine()));
            shown += std::to_string(index) + " ";
        }
        return shown;
    }

    Qel::QelUGuiFormBase* form = nullptr;
    Qel::QelScrollList* list = nullptr;
    std::string filled;
    int growAt = -1;
};

}

TEST_F(QelScrollListTest, FillsOnlyWhatComesIntoView)
{
    Make("rowSpace=\"10\"", 10000);
    // A window of 500 touches five lines of 110, and one more is kept ready.
    EXPECT_EQ(Take(), "0 1 2 3 4 5 ");
    EXPECT_EQ(list->ContentSize(), (Vec2{300, 10000 * 110 - 10}));

    ScrollView* view = list->ScrollView();
    view->SetOffset({0, 90}); // the first line is still seen
    Kit::Frame::Run(0.1f);
    EXPECT_EQ(Take(), "");
    view->SetOffset({0, 120});
    Kit::Frame::Run(0.1f);
    EXPECT_EQ(Take(), "6 ");
    // The cell of entry 0 now carries 6 but keeps its place among the children, so the order here
    // is that of the nodes.
    EXPECT_EQ(Shown(), "6 1 2 3 4 5 ");

    list->JumpToViewItem(5000);
    EXPECT_EQ(Take(), "5000 5001 5002 5003 5004 5005 ");
    EXPECT_EQ(view->Offset().y, 5000 * 110);
    // Entry 9999 begins at 1099890, but the way ends at 1099490. The 1 must not become true: that
    // jumps by share, as below, where 5000 / 10000 gives 0.5.
    list->JumpToViewItem(9999, 1);
    EXPECT_EQ(view->Offset().y, 10000 * 110 - 10 - 500);
    // Called for the checks inside it, not for its result.
    Shown();
    list->JumpToViewItem(5000, true); // by its share of the way
    Kit::Frame::Run(0.1f);
    EXPECT_FLOAT_EQ(view->NormalisedPosition().y, 0.5f);
    Shown();
    EXPECT_EQ(view->Content()->ChildCount(), 6);
}

TEST_F(QelScrollListTest, FollowsItsCount)
{
    Make("rowSpace=\"10\"", 20);
    list->BackBottom();
    EXPECT_EQ(list->ScrollView()->Offset().y, 20 * 110 - 10 - 500);
    list->SetChildCount(8); // shorter than where it stands
    EXPECT_EQ(list->ScrollView()->Offset().y, 8 * 110 - 10 - 500);
    Take();
    list->RefreshViewItem();
    EXPECT_EQ(Take(), "3 4 5 6 7 ");
    list->SetChildCount(0);
    EXPECT_EQ(Shown(), "");
    // An empty list has no place and no share to work out; both kinds of jump still have to
    // return.
    list->JumpToViewItem(0);
    list->JumpToViewItem(0, true);

    growAt = 2; // a cell that asks for one more while it is being filled
    list->SetChildCount(3);
    EXPECT_EQ(list->ChildCount(), 4);
    EXPECT_EQ(Take(), "0 1 2 3 ");
}

TEST_F(QelScrollListTest, FitsItselfToAWindowThatChanges)
{
    Make("rowSpace=\"10\"", 50);
    list->JumpToViewItem(20);
    // A window narrower than a cell squeezes the cell to 80. The list has to remember the width of
    // 100 to bring it back in the wider window.
    list->GetNode()->SetSize({80, 1000});
    Kit::Frame::Run(0.1f);
    EXPECT_EQ(list->ItemSize(), (Vec2{80, 100}));
    list->GetNode()->SetSize({300, 1000});
    Kit::Frame::Run(0.1f);
    EXPECT_EQ(list->ItemSize(), (Vec2{100, 100}));
    // A height of 1000 touches ten lines from entry 20 on, and with the one kept ready that makes
    // eleven.
    EXPECT_EQ(Shown(), "20 21 22 23 24 25 26 27 28 29 30 ");

    Make("marginTop=\"12\"", 50);
    list->GetNode()->SetSize({300, 1000});
    Kit::Frame::Run(0.1f);
    EXPECT_EQ(list->GetCutContentPosition(), Vec2()) << "a list at its beginning stays there";
}

TEST_F(QelScrollListTest, ArrangesGrids)
{
    struct Case
    {
        const char* attributes;
        Vec2 item, second, third; // the size, and the places of the second and the third cell
    };
    // The width to share is 300. Two cells move apart until the second starts at 200. With a gap
    // of 120 they shrink to (300 - 120) / 2 = 90, and the second starts at 90 + 120 = 210. A
    // single column in the middle starts at (300 - 100) / 2 = 100.
    for (const Case& c : {
             Case{"maxPerLine=\"2\"", {100, 100}, {200, 0}, {0, -100}},                      // moved apart
             Case{"maxPerLine=\"2\" columuSpace=\"120\"", {90, 90}, {210, 0}, {0, -90}},     // made smaller
             Case{"maxPerLine=\"2\" autoLayout=\"false\"", {100, 100}, {100, 0}, {0, -100}}, // left alone
             Case{"horizontalAlign=\"Middle\"", {100, 100}, {100, -100}, {100, -200}},
             Case{"arrangement=\"Horizontal\" columuSpace=\"5\"", {100, 100}, {105, 0}, {210, 0}},
             Case{"maxPerLine=\"0\" rowSpace=\"-100\"", {100, 100}, {0, 0}, {0, 0}}, // no way to go on: nothing
         }) {
        Make(c.attributes, 4);
        EXPECT_EQ(list->ItemSize(), c.item) << c.attributes;
        const Node* content = list->ScrollView()->Content();
        // Two zero places mark the case with a step of 100 - 100 = 0. Such lines would never fill
        // the window, so the cell from the layout stays the one child.
        if (c.second == Vec2() && c.third == Vec2()) {
            EXPECT_EQ(content->ChildCount(), 1);
            continue;
        }
        EXPECT_EQ(content->ChildAt(1)->AnchoredPosition(), c.second) << c.attributes;
        EXPECT_EQ(content->ChildAt(2)->AnchoredPosition(), c.third) << c.attributes;
    }
}
