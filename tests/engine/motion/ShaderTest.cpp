/*
 * Draws small scenes without a screen and checks pixels, draw calls and numbers of quads.
 * ShaderTest puts one plain photo of brightness 200 on the canvas, and the tests change its
 * material or hang further graphics below it. TwoPictures and Row are graphics made for these
 * tests: one uses two textures, the other has a length that can change while the scene is being
 * filled. Capture returns the picture, and LastFrame tells what drawing it took.
 */
#include "engine/draw/Shaders.h"

#include "engine/draw/Image.h"
#include "engine/scene/Scene.h"
#include "tests/engine/motion/Offscreen.h"

using namespace Engine;

namespace {

std::shared_ptr<Texture> Plain(std::uint8_t brightness)
{
    Picture picture(64, 64);
    std::fill(picture.pixels.begin(), picture.pixels.end(), brightness);
    // Every fourth byte is the alpha, set to opaque whatever the brightness.
    for (std::size_t i = 3; i < picture.pixels.size(); i += 4)
        picture.pixels[i] = 255;
    return Texture::FromPicture(std::move(picture));
}

// As figures do whose parts lie on several pages.
class TwoPictures : public Graphic
{
public:
    const std::shared_ptr<Texture>& GetTexture() const override { return left; }
    void Fill(Mesh& mesh) override
    {
        mesh.AddQuad({-100, -50, 100, 100}, {0, 0, 1, 1}, 0xFFFFFFFF);
        mesh.AddQuad({0, -50, 100, 100}, {0, 0, 1, 1}, 0xFFFFFFFF);
        // Each entry names the first vertex that uses its texture. A quad has four, so the second
        // begins at 4.
        mesh.sources = {{0, left.get()}, {4, right.get()}};
    }
    std::shared_ptr<Texture> left = Plain(50), right = Plain(150);
};
const RegisteredComponent<TwoPictures> sTwoPictures("TestTwoPictures");

class Row : public Graphic
{
public:
    const std::shared_ptr<Texture>& GetTexture() const override { return texture; }
    void Fill(Mesh& mesh) override
    {
        for (int i = 0; i < length; ++i) {
            mesh.sources.push_back({std::uint32_t(mesh.vertices.size()), texture.get()});
            // A quarter of a point apart, so that 500 quads reach only about 126 points to the
            // right.
            mesh.AddQuad({float(i) / 4, -50, 1, 100}, {0, 0, 1, 1}, 0xFFFFFFFF);
        }
        // Changes another graphic in the middle of filling. It is marked only if its length really
        // differs; otherwise it would be marked again at every filling.
        if (other && std::exchange(other->length, otherLength) != otherLength)
            other->MarkChanged();
    }
    std::shared_ptr<Texture> texture = Plain(50);
    int length = 1, otherLength = 500;
    Row* other = nullptr;
};
const RegisteredComponent<Row> sRow("TestRow");

class ShaderTest : public OffscreenTest
{
protected:
    void SetUp() override
    {
        OffscreenTest::SetUp();
        Scene::Purge(); // what other tests have thrown away
        Scene::SetCanvasSize({1080, 1920});
        image = Node::Create("Photo")->Add<RawImage>();
        image->GetNode()->SetSize({400, 400});
        image->GetNode()->SetPosition({100, 50});
        image->SetTexture(Plain(200));
    }
    void TearDown() override
    {
        image->GetNode()->Destroy();
        Scene::Purge();
        renderer->Draw(540, 960);
    }

    // The brightness at a point of the canvas.
    static int At(const Picture& picture, Vec2 point)
    {
        // From canvas points, with the origin in the middle and y upwards, to pixels of half the
        // size with y downwards: (100, 50) is pixel (320, 455).
        return *picture.At(int((point.x + 540) / 2), int((960 - point.y) / 2));
    }

    RawImage* image = nullptr;
};

}

TEST_F(ShaderTest, EveryEffectIsInvisibleAtZeroAndTransitionsEndEmpty)
{
    const Picture plain = renderer->Capture(540, 960);
    ASSERT_EQ(At(plain, {100, 50}), 200);
    for (const ShaderSource& source : AllShaders()) {
        const auto material = std::make_shared<Material>("Test", std::string(source.name));
        image->SetMaterial(material);
        const Picture start = renderer->Capture(540, 960); // compiles it, too
        // Without a strength there is nothing to compare; such a shader only has to compile and
        // draw.
        if (source.strength.empty())
            continue;
        EXPECT_EQ(start.pixels, plain.pixels) << source.name;
        const std::string strength(source.strength);
        // Just above zero the picture must not jump. Both points lie near a border of the photo,
        // which covers -100 to 300 and -150 to 250.
        material->SetFloat(strength, 0.0001f);
        const Picture begun = renderer->Capture(540, 960);
        EXPECT_NEAR(At(begun, {100, 230}), 200, 3) << source.name;
        EXPECT_NEAR(At(begun, {-60, 90}), 200, 3) << source.name;
        if (strength != "_Progress")
            continue;
        material->SetFloat(strength, 0.5f);
        EXPECT_NE(renderer->Capture(540, 960).pixels, plain.pixels) << source.name;
        material->SetFloat(strength, 1);
        const Picture end = renderer->Capture(540, 960);
        // Three bytes of each pixel are 0: the colours are all black while alpha is not.
        EXPECT_EQ(std::count(end.pixels.begin(), end.pixels.end(), 0), 540 * 960 * 3) << source.name;
    }
}

TEST_F(ShaderTest, HolesLieWhereTheMaskSays)
{
    const auto mask = std::make_shared<Material>("Guide", "Holes");
    mask->SetColor("_MaskColor", {1, 1, 1, 1});
    mask->SetInt("_HoleCount", 2);
    // So the first hole has its centre at (0, 50) and covers -50 to 50 and 20 to 80; the second is
    // at (200, 150).
    mask->SetVector("_Hole1_Position", {-100, 0, 0, 0}); // seen from the image's pivot, at (100, 50)
    mask->SetVector("_Hole1_Size", {100, 60, 0, 0});
    mask->SetVector("_Hole2_Position", {100, 100, 0, 0});
    mask->SetVector("_Hole2_Size", {80, 10, 0, 0}); // a circle goes by its width
    // With a width of 80 the radius is 40: 182 is 32 above the centre and inside, 194 is 44 above
    // it and outside.
    mask->SetFloat("_Hole2_Shape", 1);
    image->SetMaterial(mask);
    const Picture picture = renderer->Capture(540, 960);
    const struct
    {
        Vec2 point;
        int mask;
    } cases[] = {{{0, 50}, 0},   {{-40, 50}, 0},  {{-48, 50}, 82},   {{-54, 50}, 255}, {{0, 72}, 0},
                 {{0, 84}, 255}, {{200, 182}, 0}, {{200, 194}, 255}, {{100, 50}, 255}};
    // The soft edge at -48 may vary by 12, but points clearly inside or outside must be exact: 0
    // and 255 both leave no remainder.
    for (const auto& [point, mask] : cases)
        EXPECT_NEAR(At(picture, point), mask, mask % 255 ? 12 : 0) << point.x << " " << point.y;
}

TEST_F(ShaderTest, PiecesWithMaterialsOfTheirOwnAreDrawnInOneCall)
{
    std::vector<std::shared_ptr<Material>> materials;
    for (int i = 0; i < 5; ++i) {
        RawImage* piece = Node::Create("Piece", image->GetNode())->Add<RawImage>();
        // In points of the canvas, although the parent lies elsewhere: the first piece is at -200,
        // the second at -90.
        piece->GetNode()->SetPosition({float(i) * 110 - 200, -500});
        piece->SetTexture(image->GetTexture());
        materials.push_back(std::make_shared<Material>("Piece", "Piece"));
        piece->SetMaterial(materials.back());
    }
    materials[1]->SetColor("_Color", {0.5f, 0.5f, 0.5f, 1});
    const Picture picture = renderer->Capture(540, 960);
    // The photo is in this call, too. A colour of its own doesn't part a piece from the others;
    // the second is drawn at 200 * 0.5 = 100.
    EXPECT_EQ(renderer->LastFrame().drawCalls, 1);
    EXPECT_EQ(At(picture, {-200, -500}), 200);
    EXPECT_NEAR(At(picture, {-90, -500}), 100, 1);

    materials[2]->SetFloat("_EdgeDampRate", 5);
    renderer->Capture(540, 960);
    // This value can't be shared, so the middle piece is drawn alone, between those before and
    // those after it.
    EXPECT_EQ(renderer->LastFrame().drawCalls, 3);
}

TEST_F(ShaderTest, WhatGrowsOrShrinksWhileAnotherIsFilledFollowsInTheNextFrame)
{
    Row* first = Node::Create("First", image->GetNode())->Add<Row>();
    Row* second = Node::Create("Second", image->GetNode())->Add<Row>();
    // The first is filled before the second, which then changes its length from 1 to 500 when its
    // quads are already counted: photo, 1 and 1 make 3. The next frame has 1 + 500 + 1.
    second->other = first;
    renderer->Draw(540, 960);
    EXPECT_EQ(renderer->LastFrame().quads, 3);
    const Picture grown = renderer->Capture(540, 960);
    EXPECT_EQ(renderer->LastFrame().quads, 502);
    // The rows start at the photo's middle, x = 100, so only a long one reaches 200.
    EXPECT_EQ(At(grown, {200, 50}), 50);

    second->otherLength = 1;
    second->MarkChanged();
    Node::Create("Third", image->GetNode())->Add<Row>(); // all are laid out anew
    // The long row must be gone, with the photo visible again.
    EXPECT_EQ(At(renderer->Capture(540, 960), {200, 50}), 200);
}

TEST_F(ShaderTest, OneGraphicMayShowSeveralTextures)
{
    Node* node = Node::Create("Figure", image->GetNode());
    node->SetPosition({0, -500});
    node->Add<TwoPictures>();
    const Picture picture = renderer->Capture(540, 960);
    EXPECT_EQ(At(picture, {-50, -500}), 50);
    EXPECT_EQ(At(picture, {50, -500}), 150);
    // The photo keeps its own texture beside a graphic that switches between two.
    EXPECT_EQ(At(picture, {100, 50}), 200);
}
