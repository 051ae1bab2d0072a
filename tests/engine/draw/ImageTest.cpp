#include "engine/draw/Image.h"

#include "engine/base/Files.h"
#include "engine/scene/Node.h"
#include "tests/engine/base/TemporaryFolder.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

AtlasPtr MakeAtlas()
{
    const TemporaryFolder temporary;
    const std::filesystem::path& folder = temporary.Path();
    Picture page(8, 8);
    page.SavePng(folder / "Fruit_0.png");
    Files::Write(folder / "Fruit.json", R"({"pages":["Fruit_0.png"],"sprites":{
        "apple":{"page":0,"x":0,"y":0,"w":4,"h":6},"pear":{"page":0,"x":4,"y":0,"w":4,"h":4}}})");
    return Atlas::Load(folder / "Fruit.json");
}

}

TEST(Image, WaitsForItsAtlasWhichIsLoadedOnce)
{
    const AtlasPtr atlas = MakeAtlas();
    std::vector<Atlases::Answer> requests;
    Atlases::SetLoader([&](const std::string&, Atlases::Answer answer) { requests.push_back(std::move(answer)); });

    std::vector<Image*> images;
    for (const char* sprite : {"Fruit/apple", "Fruit/pear", "Fruit/apple"}) {
        images.push_back(Node::Create("image")->Add<Image>());
        images.back()->SetHasOwnSize(true);
        images.back()->SetSpriteName(sprite);
    }
    ASSERT_EQ(requests.size(), 1u);
    requests[0](nullptr);
    EXPECT_EQ(images[0]->GetSprite(), Sprite::Missing()) << "something is seen where something is missing";
    images[0]->SetSpriteName("Fruit/pear");
    ASSERT_EQ(requests.size(), 2u) << "after a failure the next who needs it asks again";

    images[2]->SetSpriteName("Fruit/apple");
    images[2]->SetSprite(atlas->Find("pear"));
    requests[1](atlas);
    EXPECT_EQ(images[0]->GetSprite(), atlas->Find("pear"));
    EXPECT_EQ(images[0]->GetNode()->Size(), (Vec2{4, 4}));
    EXPECT_EQ(images[2]->GetSprite(), atlas->Find("pear")) << "what code has set meanwhile stays";

    // The picture stays as long as it is shown, whoever else lets go of it.
    const std::weak_ptr<Texture> texture = atlas->Find("pear")->texture;
    Atlases::Release("Fruit");
    EXPECT_FALSE(texture.expired());
    for (Image* image : images)
        image->GetNode()->Destroy();
    Atlases::SetLoader({});
}

// A few letters for each, and four megabytes once it is unpacked.
TEST(AtlasTest, NoneHasAThousandPages)
{
    const TemporaryFolder folder;
    Picture(8, 8).SavePng(folder.Path() / "Fruit_0.png");
    std::string pages = R"("Fruit_0.png")";
    for (int i = 1; i < 1000; ++i)
        pages += R"(,"Fruit_0.png")";
    Files::Write(folder.Path() / "Fruit.json", R"({"pages":[)" + pages + R"(],"sprites":{}})");
    EXPECT_THROW(Atlas::Load(folder.Path() / "Fruit.json"), std::runtime_error);
}
