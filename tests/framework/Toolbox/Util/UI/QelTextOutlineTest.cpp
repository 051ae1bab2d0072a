/*
 * Checks that an outline widens a letter's quad and its part of the texture by the same factor,
 * and that switching it off brings the plain quad back.
 */
#include "framework/Toolbox/Util/UI/QelTextOutline.h"

#include "engine/scene/Node.h"
#include "engine/text/Text.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(QelTextOutlineTest, GrowsEachLetterAndItsPictureAlike)
{
    Node* node = Node::Create("Text");
    auto* text = node->Add<Text>();
    text->SetText("O");
    // Measures from corner 0 to the opposite corner 2; y runs downwards, so a taller letter has a
    // smaller y.
    const auto quad = [text] {
        const auto& corners = text->GetMesh().vertices;
        return std::pair(corners[2].position - corners[0].position, corners[2].uv - corners[0].uv);
    };
    const auto [plainSize, plainPart] = quad();

    auto* outline = node->Add<Qel::QelTextOutline>();
    outline->SetOutlineWidth(4);
    const auto [size, part] = quad();
    // A width of 4 on both sides adds 8.
    EXPECT_NEAR(size.x - plainSize.x, 8, 1.01f);
    EXPECT_NEAR(plainSize.y - size.y, 8, 1.01f);
    EXPECT_NEAR(part.x / plainPart.x, size.x / plainSize.x, 0.001f);
    EXPECT_NEAR(part.y / plainPart.y, size.y / plainSize.y, 0.001f);

    // Copied before the colour changes, as the mesh then gets other values.
    const auto white = text->GetMesh().vertices[0].uv;
    outline->ChangeColor("#FF0000");
    EXPECT_NE(text->GetMesh().vertices[0].uv, white) << "a letter of another colour";
    outline->SetIsEnabled(false);
    EXPECT_EQ(quad().first, plainSize);
    node->Destroy();
}
