/*
 * Builds text components on real nodes and checks their meshes, sizes, copies and use of glyph
 * pages. MakeText puts each text on a node of its own under the root, and TearDown clears the root
 * and sets the pixel scale back, because nodes and glyph pages are shared between tests. Most
 * tests change one setting and read the mesh or the size straight afterwards, without running a
 * frame, so the text has to catch up when it is asked.
 */
#include "engine/text/Text.h"

#include "engine/base/Strings.h"
#include "engine/layout/LineGroup.h"
#include "engine/layout/SizeFitter.h"
#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

namespace Engine {

namespace {

Text* MakeText(std::string_view words, Vec2 size = {400, 100})
{
    Node* node = Node::Create("Text");
    node->SetSizeDelta(size);
    Text* text = node->Add<Text>();
    text->SetText(words);
    return text;
}

class Underline : public MeshEffect
{
public:
    void Modify(std::vector<MeshVertex>& stream) override { length = stream.size(); }
    std::size_t length = 0;
};
const RegisteredComponent<Underline> sUnderline("TestUnderline");

class TextTest : public testing::Test
{
protected:
    void TearDown() override
    {
        // Goes through a copy of the list, so that destroying nodes can't disturb the walk.
        for (Node* node : std::vector(Scene::Root().Children()))
            node->Destroy();
        Scene::Purge();
        GlyphPages::SetPixelScale(1);
    }
};

}

TEST_F(TextTest, EachVisibleLetterIsOneQuad)
{
    Text* text = MakeText("3 of 20");
    // Seven characters, two of them spaces that draw nothing.
    EXPECT_EQ(text->GetMesh().QuadCount(), 5);
    text->SetStyle("Title"); // with an outline
    EXPECT_EQ(text->GetMesh().QuadCount(), 5);
    // Effects count on one a character.
    auto* effect = text->GetNode()->Add<Underline>();
    text->MarkChanged();
    // The result isn't needed, but asking for the mesh is what builds it and calls the effect.
    text->GetMesh();
    // The effect gets six vertices for each character, spaces included, so it can find a character
    // by its index.
    EXPECT_EQ(effect->length, 7u * 6);
}

TEST_F(TextTest, CopiesKeepWhatDiffersFromTheStyle)
{
    Text* text = MakeText("Free");
    text->SetStyle("Button");
    // The three settings come after the style and differ from it, so a copy that took over the
    // style's name alone would lose them.
    text->SetFontSize(50);
    text->SetColor(Color::Hex(0x123456));
    text->SetOutline(Color::Hex(0x654321));
    const Text* copy = text->GetNode()->Clone()->Get<Text>();
    EXPECT_EQ(copy->GetText(), "Free");
    EXPECT_EQ(copy->FontSize(), 50);
    EXPECT_EQ(copy->GetColor(), Color::Hex(0x123456));
    EXPECT_EQ(copy->Outline(), Color::Hex(0x654321));
}

TEST_F(TextTest, NodesWithoutASizeTakeThatOfTheWords)
{
    Text* text = MakeText("9");
    text->SetHasOwnSize(true);
    const float narrow = text->GetNode()->Size().x;
    text->SetText("999");
    EXPECT_GT(text->GetNode()->Size().x, 2 * narrow);
    EXPECT_EQ(text->GetNode()->Size(), text->PreferredSize());
    EXPECT_EQ(text->Lines().size(), 1u);

    Text* wrapped = MakeText("Sort the shelves and bring back the places", {300, 10});
    // The width wished for is that of all words in one line, while the height is that of the lines
    // as they wrap at 300.
    EXPECT_GT(wrapped->PreferredSize().x, 300);
    EXPECT_GT(wrapped->PreferredSize().y, 2 * text->PreferredSize().y - 1);
}

// The height of a paragraph depends on the width that the list gives it.
TEST_F(TextTest, ListsMakeRoomForWrappedLines)
{
    Node* list = Node::Create("List");
    list->SetSizeDelta({300, 10});
    list->Add<SizeFitter>()->SetFitsWidth(false);
    auto* group = list->Add<VerticalGroup>();
    group->SetFillsWidth(true);
    group->SetFitsHeight(true);
    Text* text = MakeText("Sort the shelves and bring back the places", {1000, 10});
    text->GetNode()->SetParent(list);
    // At the list's 300 the words need three lines. The text's own 1000 x 10 must not count, so
    // the width has to be passed down before the height is asked for.
    EXPECT_EQ(list->Size().y, 3 * Font::LineHeight * text->FontSize());
    EXPECT_EQ(text->GetNode()->Size(), list->Size());
}

// The window's size changes how sharp a text is, not where it stands.
TEST_F(TextTest, GlyphsAreDrawnAnewForAnotherWindow)
{
    Text* text = MakeText("Hi");
    text->Prepare(U"*");
    // Keeps a copy, as the text's own mesh is built anew further down.
    const Mesh coarse = text->GetMesh();
    const Rect star = text->GlyphPart('*');
    EXPECT_GT(star.width, 0);
    int changes = 0;
    text->GlyphsChanged().Add(text, [&changes] { ++changes; });
    GlyphPages::SetPixelScale(2);
    EXPECT_EQ(changes, 1);
    const Mesh& fine = text->GetMesh();
    ASSERT_EQ(fine.QuadCount(), 2);
    EXPECT_NEAR(fine.vertices[5].position.x, coarse.vertices[5].position.x, 1.5f);
    // Vertices 4 and 5 belong to the second letter and span its width. At twice the scale it
    // should cover about twice as much of the page, and 1.5 leaves room for rounding.
    EXPECT_GT(fine.vertices[5].uv.x - fine.vertices[4].uv.x,
              1.5f * (coarse.vertices[5].uv.x - coarse.vertices[4].uv.x));
    EXPECT_GT(text->GlyphPart('*').width, 1.5f * star.width);
}

// A player who pages through many Chinese texts must not fill the memory, and what is seen must stay right.
TEST_F(TextTest, PagesThatNobodySeesAreUsedAgain)
{
    Text* seen = MakeText("永远");
    const Mesh before = seen->GetMesh();
    const Texture* page = seen->GetTexture().get();
    std::vector<Text*> hidden;
    // Makes 60 texts of ten characters each, with no character used twice, and hides each one
    // before the next is made.
    for (char32_t code = 0x4E00; code < 0x4E00 + 600; code += 10) {
        std::string words;
        for (char32_t i = 0; i < 10; ++i)
            AppendCharacter(words, code + i);
        Text* text = hidden.emplace_back(MakeText(words, {1000, 200}));
        text->SetFontSize(100);
        EXPECT_EQ(text->GetMesh().QuadCount(), 10);
        text->GetNode()->SetActive(false);
    }
    EXPECT_LE(GlyphPages::PageCount(), 3);
    // This text stayed visible all along, so its page may not be given away, nor its letters moved
    // on it.
    EXPECT_EQ(seen->GetTexture().get(), page);
    EXPECT_EQ(seen->GetMesh().vertices[0].uv, before.vertices[0].uv);
    // Its letters may have made way for later ones by now, and showing it must bring them all
    // back.
    hidden[0]->GetNode()->SetActive(true);
    EXPECT_EQ(hidden[0]->GetMesh().QuadCount(), 10);
}

}
