/*
 * Checks that groups and fitters have placed and sized their nodes by the time a rectangle or size
 * is read, though no frame runs in between. A test changes a group or child and reads at once,
 * which must bring the layout up to date, nested groups included. Expected places are measured
 * from the group's upper left corner.
 */
#include "engine/layout/GridGroup.h"
#include "engine/layout/LineGroup.h"
#include "engine/layout/SizeFitter.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

#include <gtest/gtest.h>

namespace Engine {

namespace {

class GroupsTest : public testing::Test
{
protected:
    GroupsTest() { mGroup->SetSizeDelta({400, 300}); }
    ~GroupsTest() override
    {
        mGroup->Destroy();
        Scene::Purge();
    }

    Node* Child(Vec2 size)
    {
        Node* child = Node::Create("Child", mGroup);
        child->SetSizeDelta(size);
        return child;
    }
    // As seen from the upper left corner of the group, y downwards.
    Rect PlaceOf(const Node* child) const
    {
        // World y goes upwards, so the distance from the top is the group's top less the child's.
        const Rect group = mGroup->WorldRect(), rect = child->WorldRect();
        return {rect.x - group.x, group.Top() - rect.Top(), rect.width, rect.height};
    }

    Node* mGroup = Node::Create("Group");
};

TEST_F(GroupsTest, LineIsArrangedWheneverItIsRead)
{
    auto* line = mGroup->Add<HorizontalGroup>();
    // The order is left, bottom, right, top. The first child starts at 10 and the second at 10 +
    // 50 + 5 = 65.
    line->SetPadding({10, 0, 10, 20});
    line->SetSpacing(5);
    line->SetAlign(Alignment::TopLeft);
    Node* first = Child({50, 40});
    Node* second = Child({100, 100});
    EXPECT_EQ(PlaceOf(first), (Rect{10, 20, 50, 40}));
    EXPECT_EQ(PlaceOf(second), (Rect{65, 20, 100, 100}));

    // The right edge is 400 - 10 = 390, so the second starts at 290. Upright it is centred in the
    // 280 below the padding: 20 + (280 - 100) / 2 = 110.
    line->SetAlign(Alignment::Right);
    EXPECT_EQ(PlaceOf(second), (Rect{290, 110, 100, 100}));
    second->SetSizeDelta({200, 100});
    EXPECT_EQ(PlaceOf(first), (Rect{135, 140, 50, 40}));

    // A hidden child takes neither room nor spacing, which leaves 400 - 20 = 380 to fill.
    second->SetActive(false);
    line->SetFillsWidth(true);
    EXPECT_EQ(PlaceOf(first), (Rect{10, 140, 380, 40}));

    line->SetIsEnabled(false);
    mGroup->SetSize({800, 300});
    EXPECT_EQ(PlaceOf(first), (Rect{10, 140, 380, 40})) << "switched off, it leaves them in place";
    first->SetAnchoredPosition({0, 0});
    EXPECT_EQ(first->AnchoredPosition(), (Vec2{0, 0}));
}

TEST_F(GroupsTest, FitterFollowsWhatIsDeepInside)
{
    mGroup->Add<VerticalGroup>()->SetSpacing(10);
    mGroup->Add<SizeFitter>()->SetFitsWidth(false);
    Node* row = Child({100, 100});
    row->Add<GridGroup>()->SetColumns(2);
    row->Add<SizeFitter>();
    Child({100, 30});
    for (int i = 0; i < 3; ++i)
        Node::Create("Cell", row);
    // Three cells in two columns make two rows of 100, and 200 + 10 + 30 = 240.
    EXPECT_EQ(mGroup->Size(), (Vec2{400, 240}));

    row->Get<GridGroup>()->SetColumns(3);
    EXPECT_EQ(mGroup->Size(), (Vec2{400, 140}));
    // The row is 300 wide in a group of 400, so it starts at 50 and its third cell at 250.
    EXPECT_EQ(PlaceOf(row->ChildAt(2)), (Rect{250, 0, 100, 100})) << "a column centres its rows";
    row->ChildAt(0)->Destroy();
    Scene::Purge();
    EXPECT_EQ(row->Size(), (Vec2{200, 100}));
}

// Forms are set up before they are shown.
TEST_F(GroupsTest, HiddenChildrenAreArrangedToo)
{
    mGroup->SetActive(false);
    auto* line = mGroup->Add<HorizontalGroup>();
    mGroup->Add<SizeFitter>()->SetFitsHeight(false);
    Node* first = Child({50, 300});
    Node* second = Child({70, 300});
    EXPECT_EQ(PlaceOf(second), (Rect{50, 0, 70, 300}));
    EXPECT_EQ(mGroup->Size().x, 120);
    line->SetIsEnabled(false);
    first->SetSize({100, 300});
    EXPECT_EQ(PlaceOf(second), (Rect{50, 0, 70, 300}));
}

// A text that wraps needs its width before anybody can know its height.
TEST_F(GroupsTest, ColumnOfTextsIsAsHighAsTheirLines)
{
    auto* column = mGroup->Add<VerticalGroup>();
    column->SetFillsWidth(true);
    column->SetFitsHeight(true);
    mGroup->Add<SizeFitter>()->SetFitsWidth(false);
    Node* row = Child({5000, 10});
    auto* text = row->Add<Text>();
    text->SetText("short");
    const float line = mGroup->Size().y;
    // More than the 10 set on the row, so the height comes from the text.
    EXPECT_GT(line, 10);
    text->SetText("a text that is far too long for one line of four hundred units");
    EXPECT_GT(mGroup->Size().y, 2 * line);
    EXPECT_EQ(row->Size(), mGroup->Size());
}

// Each would undo what the other does, for ever.
TEST_F(GroupsTest, FitterGivesWayToTheGroupAround)
{
    mGroup->Add<VerticalGroup>()->SetFillsHeight(true);
    Node* child = Child({100, 10});
    child->Add<VerticalGroup>();
    child->Add<SizeFitter>();
    // The outer group sets the height to 300. Nobody but the fitter sets the width, and around an
    // empty group that is 0. The call has to return at all.
    Scene::ResolveLayouts();
    EXPECT_EQ(child->Size(), (Vec2{0, 300}));
}

}

}
