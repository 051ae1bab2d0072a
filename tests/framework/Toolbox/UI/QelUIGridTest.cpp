/*
 * Scrolls grids of numbered items and checks which cells are bound, where they stand and how few
 * nodes are needed. Init sets the cell size and the columns and rows in view, InitList starts a
 * list with Bind as its callback, and a frame after scrolling lets cells be used again. Bind
 * records the index it is given, and Take hands the record over and empties it, so a check sees
 * what was bound since the last Take.
 */
#include "framework/Toolbox/UI/QelUIGrid.h"

#include "engine/input/ScrollView.h"
#include "tests/framework/UI/TouchedLayout.h"

using namespace Engine;

class QelUIGridTest : public TouchedLayout, public Object
{
public:
    void Bind(Node* item, int index)
    {
        // The name has to be set before the binding, as the checks look cells up by it.
        EXPECT_EQ(item->Name(), std::to_string(index));
        bound += std::to_string(index) + " ";
    }

protected:
    template <class T>
    T* Make(const std::string& type, const std::string& size)
    {
        // The node "item" lies beside Content, not in it, so that counting the children of Content
        // counts the cells alone.
        Node* node =
            Show("<Node " + size + " with=\"ScrollView " + type + R"(" viewport="Viewport" content="Viewport/Content">
              <Node name="Viewport" anchor="Fill"><Node name="Content"/><Node name="item"/></Node>
            </Node>)");
        return node->Get<T>();
    }

    std::string Take() { return std::exchange(bound, {}); }

    std::string bound;
};

TEST_F(QelUIGridTest, ShowsRowsThatComeIntoView)
{
    auto* grid = Make<Qel::QelUIVertical>("QelUIVertical", "w=\"300\" h=\"500\"");
    const Node* content = grid->ScrollView()->Content();
    grid->Init(100, 100, 3, 5);
    grid->InitList(50, {this, &QelUIGridTest::Bind});
    Frames(1);
    // Seven rows of three: the five in view and two more. 50 items need 17 rows, hence the height
    // of 1700.
    EXPECT_EQ(content->ChildCount(), 21);
    EXPECT_EQ(content->Size(), (Vec2{300, 1700}));
    EXPECT_EQ(content->Find("7")->AnchoredPosition(), (Vec2{100, -200}));
    EXPECT_TRUE(Take().ends_with("19 20 "));

    grid->ScrollView()->SetVerticalPosition(0);
    Frames(1);
    EXPECT_NE(Take().find("49 "), std::string::npos);
    EXPECT_EQ(content->ChildCount(), 21);
    EXPECT_EQ(grid->GetItem(49)->AnchoredPosition(), (Vec2{100, -1600}));
    EXPECT_EQ(grid->GetPos(7), (Vec2{100, -200}));
    EXPECT_EQ(grid->GetItem(7), nullptr) << "out of sight";
    // A row counts until its lower edge is passed: 200 still starts at row 1, index 3, but 201 at
    // row 2. At 1200 row 11 would give 33, but 21 cells have to end at item 49, so 29 is the last
    // start.
    const std::pair<float, int> starts[] = {{100, 0}, {200, 3}, {201, 6}, {1200, 29}};
    for (const auto& [way, start] : starts)
        EXPECT_EQ(grid->GetStartIndex({0, way}), start) << way;

    grid->Refresh(46, {this, &QelUIGridTest::Bind}); // a row less, and still at the end
    // 46 items make 16 rows, so the way ends at 1600 - 500 = 1100. Row 11 is the first in sight,
    // and binding starts at 33.
    EXPECT_EQ(grid->ScrollView()->Offset(), (Vec2{0, 1100}));
    EXPECT_EQ(Take(), "33 34 35 36 37 38 39 40 41 42 43 44 45 ");
    // The gaps join the cell size in each step: 110 across and 120 down.
    grid->SetOffset(10, 20);
    grid->InitList(4, {this, &QelUIGridTest::Bind});
    EXPECT_EQ(content->Find("3")->AnchoredPosition(), (Vec2{0, -120}));
    EXPECT_EQ(content->Find("1")->AnchoredPosition(), (Vec2{110, 0}));
}

TEST_F(QelUIGridTest, ShowsColumnsThatComeIntoView)
{
    auto* grid = Make<Qel::QelUIHorizontal>("QelUIHorizontal", "w=\"500\" h=\"200\"");
    Frames(1);
    grid->Init(100, 100, 0, 2); // refused
    grid->Init(100, 100, 5, 2);
    grid->InitList(40, {this, &QelUIGridTest::Bind});
    // Items run down a column first, so 3 is the second one in column 1.
    EXPECT_EQ(grid->ScrollView()->Content()->Find("3")->AnchoredPosition(), (Vec2{100, -100}));
    Take();
    // Column 2 is now the first in view, so the 14 cells must show 4 to 17; those of 0 to 3 take
    // over the four new ones.
    grid->ScrollView()->SetOffset({-210, 0});
    Frames(1);
    EXPECT_EQ(Take(), "14 15 16 17 ");

    grid->Init(0, 0, 5, 2);
    grid->InitList(40, {this, &QelUIGridTest::Bind});
    Frames(1);
    EXPECT_EQ(Take(), "") << "cells without a size have no places";
}
