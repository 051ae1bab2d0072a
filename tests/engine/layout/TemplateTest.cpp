/*
 * Checks how trees of nodes are built from XML, what is said about faulty input, and that endless
 * nesting ends. Define stores a text under a path, and Instantiate builds it and returns a root
 * that the test destroys. Complaints gathers across calls, so the tests compare the whole list
 * while nothing else has added to it, and later look at its last entry or its growth.
 */
#include "engine/layout/Template.h"

#include "engine/base/Files.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

class Moody : public Component
{
public:
    int Stars() const { return 0; }
    // Throws so that a test can see an exception from a property end as a complaint, with the node
    // left standing.
    void SetStars(int) { throw std::runtime_error("not today"); }
    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Property("stars", &Moody::Stars, &Moody::SetStars);
    }
};
const RegisteredComponent<Moody> sMoody("TestMoody");

}

TEST(Template, PartsTakeAttributesChildrenAndChanges)
{
    Templates::SetPartsFolder("Parts");
    // What follows the bar is used when no value is given: the width becomes 700 through the Use
    // below, while titleWidth stays 100. The node marked as slot takes the children of the Use.
    Templates::Define("Parts/Dialog.xml", R"(<Image name="Dialog" w="{width|900}" h="600" color="#FFFFFF">
        <Node name="Title" w="{titleWidth|100}"/>
        <Node name="Content" slot="true" anchor="Fill" margin="10 20 30 40"/>
      </Image>)");
    Templates::Define("Form.xml", R"(<Node anchor="Fill">
        <Use part="Dialog" width="700" x="5" color="#FF0000" with="CanvasGroup">
          <Set path="Title" active="false" y="7"/>
          <Node name="Inside" anchor="TopRight" x="-3"/>
        </Use>
      </Node>)");
    Node* form = Templates::Instantiate("Form.xml", nullptr);
    EXPECT_EQ(Templates::Complaints(), std::vector<std::string>());
    const Node* dialog = form->Find("Dialog");
    ASSERT_TRUE(dialog);
    EXPECT_EQ(dialog->SizeDelta(), (Vec2{700, 600}));
    EXPECT_EQ(dialog->AnchoredPosition(), (Vec2{5, 0}));
    EXPECT_EQ(dialog->Get<Image>()->GetColor(), (Color{1, 0, 0, 1}));
    EXPECT_FALSE(dialog->Find("Title")->IsActive());
    EXPECT_EQ(dialog->Find("Title")->AnchoredPosition().y, 7);
    // The margins are left, top, right and bottom in some order whose sums are 10 + 30 across and
    // 20 + 60 - 20 = 60 upright.
    EXPECT_EQ(dialog->Find("Content")->Size(), (Vec2{700 - 40, 600 - 60}));
    const Node* inside = form->Find("Dialog/Content/Inside");
    ASSERT_TRUE(inside);
    EXPECT_EQ(inside->Pivot(), (Vec2{1, 1})) << "it hangs on the corner that it is anchored to";
    form->Destroy();
}

TEST(Template, FaultsAreNamedWithTheirPlaceAndTheRestStands)
{
    Templates::Define("Bad.xml",
                      "<Node>\n  <Imgae name=\"A\"/>\n  <Image size=\"wide\" blur=\"2\"/>\n  <Node name=\"B\"/>\n"
                      "  <TestMoody name=\"C\" stars=\"3\"/>\n</Node>");
    Node* form = Templates::Instantiate("Bad.xml", nullptr);
    EXPECT_TRUE(form->Find("B"));
    EXPECT_TRUE(form->Find("C"));
    EXPECT_TRUE(form->Find("A")->Get<RawImage>()) << "something shows that something is missing";
    const std::vector<std::string> expected = {
        "Bad.xml:2: there is no component called Imgae", "Bad.xml:3: size=\"wide\" can't be read",
        "Bad.xml:3: Image has no property blur", "Bad.xml:5: stars=\"3\" fails: not today"};
    EXPECT_EQ(Templates::Complaints(), expected);
    Templates::SetPartsFolder("Parts");
    Templates::Define("Parts/Plain.xml", "<Image/>");
    Templates::Define("Use.xml", "<Node>\n\n  <Use part=\"Plain\" blur=\"2\"/>\n</Node>");
    Templates::Instantiate("Use.xml", nullptr)->Destroy();
    EXPECT_EQ(Templates::Complaints().back(), "Use.xml:3: Plain has no property blur");
    // The text is read as soon as it is defined, so the complaint comes before anything is
    // instantiated.
    Templates::Define("Cut.xml", "<Node>\n<Node>");
    EXPECT_TRUE(Templates::Complaints().back().starts_with("Cut.xml:2: "));
    form->Destroy();
    // A text that can't be read and a path that was never defined both give a node to show, not
    // null.
    for (const char* path : {"Cut.xml", "None.xml"}) {
        Node* standIn = Templates::Instantiate(path, nullptr);
        EXPECT_TRUE(standIn->Get<RawImage>()) << path;
        standIn->Destroy();
    }
    EXPECT_EQ(Templates::Complaints().back(), "None.xml: there is no such layout");
}

// A server may send them, and a game that dies of one at its start couldn't load a better one.
TEST(Template, OnesWithoutAnEndAreCutOff)
{
    // One text is 20,000 nodes deep. The other grows in width: each part uses the next ten times,
    // which would make 10^15 copies of Part15. The name grows fourfold at each step, so the five
    // letters of "Child" would pass 20 thousand million after sixteen.
    constexpr int Levels = 20'000, Parts = 16;
    std::string deep;
    for (int i = 0; i < Levels; ++i)
        deep += "<Node>";
    for (int i = 0; i < Levels; ++i)
        deep += "</Node>";
    Templates::SetPartsFolder("Parts");
    for (int i = 0; i < Parts; ++i) {
        const std::string next = "<Use part=\"Part" + std::to_string(i + 1) + "\"";
        std::string part = "<Node>" + next + " name=\"{name}{name}{name}{name}\"/>";
        for (int uses = 0; uses < 9; ++uses)
            part += next + "/>";
        Templates::Define("Parts/Part" + std::to_string(i) + ".xml", part + "</Node>");
    }
    for (const std::string& endless : {deep, std::string("<Node><Use part=\"Part0\" name=\"Child\"/></Node>")}) {
        const std::size_t complaints = Templates::Complaints().size();
        Templates::Define("Endless.xml", endless);
        Templates::Instantiate("Endless.xml", nullptr)->Destroy();
        // How many complaints there are is left open; what counts is that the call returned and
        // said something.
        EXPECT_GT(Templates::Complaints().size(), complaints);
    }
}
