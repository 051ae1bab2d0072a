/*
 * Checks small controls: shapes with holes under a touch, images that choose a sprite by number or
 * by trial group, an input field that loses its focus to a second tap, and the splitting of a list
 * at its commas. The tests with a layout define a template, instantiate it, act on its components
 * and destroy the node at the end.
 */
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Pointer.h"
#include "engine/input/TextInput.h"
#include "engine/layout/Template.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "framework/Toolbox/Util/QelControlUtils.h"
#include "framework/Util/Control/QelImageList.h"
#include "framework/Util/Control/QelImageListToAB.h"
#include "kit/Frame.h"
#include "tests/framework/FreshGame.h"

using namespace Engine;

class QelControlsTest : public FreshGame
{
};

TEST_F(QelControlsTest, HolesLetTouchesThrough)
{
    Templates::Define("Holes.xml", R"(
        <Node anchor="Fill" with="Canvas Raycaster">
          <QelGraphicRect name="Below" anchor="Fill"/>
          <QelCircleHollowQelGraphicRect name="Circle" size="200" center="10 0" radius="50" x="-300"/>
          <RectHollowQelGraphicRect name="Rect" size="200" hollow="Rect/Hole"><Node name="Hole" size="60"/></RectHollowQelGraphicRect>
          <QelUIPolygonButton name="Corner" size="200" x="300" areaPolygon="-100 -100 100 -100 -100 100"/>
        </Node>)");
    Node* holes = Templates::Instantiate("Holes.xml", &Scene::Root());
    Kit::Frame::Run(0.1f);
    // Takes the first hit without asking whether there is one; Below fills the canvas, so there is
    // something under each of these points.
    const auto hit = [](float x, float y) { return Pointer::HitsAt(Screen::FromWorld({x, y}))[0].node->Name(); };
    // The circle's node lies at -300 and its hole 10 further right, at -290, with a radius of 50.
    // The hole therefore begins at -340, and -341 is still on the shape.
    EXPECT_EQ(hit(-300 - 41, 0), "Circle");
    EXPECT_EQ(hit(-300 - 40, 0), "Below") << "the edge belongs to the hole";
    EXPECT_EQ(hit(0, 0), "Below");
    EXPECT_EQ(hit(40, 0), "Rect");
    // The hole follows the state of its node: once that is inactive, nothing is cut out and the
    // middle takes touches again.
    holes->Find("Rect/Hole")->SetActive(false);
    EXPECT_EQ(hit(0, 0), "Rect");
    // The triangle covers the lower left half of the square, up to the diagonal through its centre
    // at 300. So (-50, -50) from the centre is inside and (50, 50) is outside.
    EXPECT_EQ(hit(300 - 50, -50), "Corner");
    EXPECT_EQ(hit(300 + 50, 50), "Below");
    holes->Destroy();
}

TEST_F(QelControlsTest, AnImageListChangesItsImageOnlyForANewNumber)
{
    Templates::Define("List.xml", R"(<Image sprites="Nowhere/a Nowhere/b"/>)");
    Node* node = Templates::Instantiate("List.xml", nullptr);
    auto* list = node->Get<Qel::QelImageList>();
    auto* image = node->Get<Image>();
    list->mMaterials = {std::make_shared<Material>("One", "Gray")};
    EXPECT_EQ(image->SpriteName(), "Nowhere/a");
    EXPECT_FALSE(image->GetMaterial());
    // The numbers 2 and -1 have no sprite and leave the image at b. The only material comes with 0
    // and stays when 1 has none to put in its place.
    for (int index : {0, 1, 1, 2, -1})
        list->SetIndex(index);
    EXPECT_EQ(image->SpriteName(), "Nowhere/b");
    EXPECT_EQ(image->GetMaterial(), list->mMaterials[0]);

    image->SetSpriteName("Nowhere/c");
    // The list still takes 1 for its current number, so this call leaves alone what was set from
    // outside. Reset makes it forget the number, and then the same call sets the sprite again.
    list->SetIndex(1);
    EXPECT_EQ(image->SpriteName(), "Nowhere/c");
    list->Reset();
    list->SetIndex(1);
    EXPECT_EQ(image->SpriteName(), "Nowhere/b");
    node->Destroy();
}

TEST_F(QelControlsTest, AnImageForTrialsFollowsThePlayersGroup)
{
    Templates::Define("Trial.xml",
                      R"(<Image sprite="Nowhere/none" with="QelImageListToAB" a="Nowhere/a" b="Nowhere/b"/>)");
    Node* node = Templates::Instantiate("Trial.xml", &Scene::Root());
    EXPECT_EQ(node->Get<Image>()->SpriteName(), "Nowhere/a");
    bool isB = true;
    Qel::QelImageListToAB::IsB = {node, [&isB] { return isB; }};
    for (const char* sprite : {"Nowhere/b", "Nowhere/a"}) {
        // The group is asked for when the node becomes active, so a changed answer shows only
        // after switching it off and on.
        node->SetActive(false);
        node->SetActive(true);
        EXPECT_EQ(node->Get<Image>()->SpriteName(), sprite);
        isB = false;
    }
    node->Destroy();
}

TEST_F(QelControlsTest, AnotherTapPutsTheKeyboardAway)
{
    Templates::Define("Field.xml", R"(
        <Node anchor="Fill" with="Canvas Raycaster"><QelGraphicRect size="200" with="TextInput QelInputFieldReactive"/></Node>)");
    Node* field = Templates::Instantiate("Field.xml", &Scene::Root());
    Kit::Frame::RunFor(0.4f);
    // The first tap focuses the field, the second on the same spot takes the focus away, and the
    // third gives it back.
    for (const bool isTyping : {true, false, true}) {
        Pointer::Press(Screen::FromWorld({0, 0}));
        Pointer::Release(Screen::FromWorld({0, 0}));
        Kit::Frame::Run(0.1f);
        EXPECT_EQ(TextInput::Focused() != nullptr, isTyping);
    }
    field->Destroy();
}

TEST_F(QelControlsTest, ListsHaveNoEmptyEntries)
{
    EXPECT_EQ(Qel::QelControlUtils::GetStrList("a,,b"), (std::vector<std::string>{"a", "b"}));
    EXPECT_TRUE(Qel::QelControlUtils::GetStrList("").empty());
}
