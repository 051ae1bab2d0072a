#include "framework/Util/UI/QelTextExpand.h"

#include "engine/scene/Node.h"
#include "engine/text/Text.h"
#include "tests/framework/FreshGame.h"

using namespace Engine;

class QelTextExpandTest : public FreshGame
{
protected:
    void SetUp() override
    {
        FreshGame::SetUp();
        Node* node = Node::Create("Text");
        node->SetSize({600, 300});
        text = node->Add<Text>();
        text->SetText("ab\ncdef");
        text->SetColor({1, 1, 1, 1});
        expand = node->Add<Qel::QelTextExpand>();
        plain = Corners();
    }

    // The upper left corner of each quad, and its colour.
    std::vector<MeshVertex> Corners()
    {
        expand->MarkChanged();
        std::vector<MeshVertex> corners;
        const Mesh& mesh = text->GetMesh();
        for (std::size_t i = 0; i < mesh.vertices.size(); i += 4)
            corners.push_back(mesh.vertices[i]);
        return corners;
    }

    Text* text;
    Qel::QelTextExpand* expand;
    std::vector<MeshVertex> plain;
};

TEST_F(QelTextExpandTest, SpacesCharactersAndLines)
{
    expand->useAlign = true;
    expand->wordSpace = 2;
    expand->lineSpace = 3;
    const auto spaced = Corners();
    ASSERT_EQ(spaced.size(), 7u) << "the line feed counts as a character";
    EXPECT_EQ(spaced[0].position, plain[0].position);
    EXPECT_EQ(spaced[5].position, (plain[5].position + Vec2{4, 3})) << "the third character of the second line";
}

TEST_F(QelTextExpandTest, LaysAGradientOverEachCharacter)
{
    expand->SetGradient({1, 0, 0, 1}, {0, 0, 0.5f, 1});
    const Mesh& mesh = text->GetMesh();
    EXPECT_EQ(mesh.vertices[0].color, 0xFF0000FFu);
    EXPECT_EQ(mesh.vertices[3].color, 0xFF800000u) << "half of 255 goes to the even side";

    std::vector<MeshVertex> character(6);
    expand->gradientColor3 = {0, 1, 0, 1};
    expand->SetGradientColors(character, 0, 0);
    expand->SetGradientColors(character, 0, 4);
    EXPECT_EQ(character[0].color, 0xFF0000FFu);
    EXPECT_EQ(character[4].color, 0xFF00FF00u);
}

TEST_F(QelTextExpandTest, UnderlinesLinesOrRanges)
{
    struct Case
    {
        std::vector<std::pair<int, int>> ranges;
        std::size_t lines;
    };
    expand->useUnderline = true;
    EXPECT_EQ(Corners().size(), 7u + 2);
    expand->useCustomLineIndexArray = true;
    for (const Case& c : {Case{{{5, 4}}, 1}, Case{{{1, 4}}, 2}, Case{{{2, 2}}, 0}, Case{{{70, 90}}, 0}}) {
        expand->customLineIndexArray = c.ranges;
        EXPECT_EQ(Corners().size(), 7u + c.lines) << c.ranges[0].first << " to " << c.ranges[0].second;
    }
    expand->customLineIndexArray = {{5, 4}};
    Corners();
    const MeshVertex* line = &text->GetMesh().vertices[7 * 4];
    const Node* copy = text->GetNode()->Clone(nullptr);
    EXPECT_EQ(copy->Get<Text>()->GetMesh().vertices.size(), text->GetMesh().vertices.size());
    const TextLine& second = text->Lines()[1];
    EXPECT_FLOAT_EQ(line[0].position.y, second.top - second.height + 0.75f);
    EXPECT_FLOAT_EQ(line[2].position.y, second.top - second.height - 0.75f);
    EXPECT_FLOAT_EQ(line[0].position.x, text->Characters()[4].cursor.x);
    EXPECT_FLOAT_EQ(line[1].position.x, text->Characters()[5].cursor.x + text->Characters()[5].advance);
}
