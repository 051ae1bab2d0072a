#include "framework/Util/UI/UIUtils.h"

#include "engine/base/Files.h"
#include "engine/layout/Template.h"
#include "framework/Util/QelAssetUtility.h"
#include "kit/Resources.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/framework/UI/FormFixture.h"

using namespace Engine;
using Qel::QelGameEntryBase;
using Qel::UIUtils;

namespace {

// The modules One and Two have an atlas each, with a sprite "card".
class UIUtilsTest : public FormFixture, public Object
{
protected:
    void SetUp() override
    {
        FormFixture::SetUp();
        QelGameEntryBase::Resource = Kit::Modules::Add<Kit::Resources>();
        Atlases::SetLoader(UIUtils::ReplaceAtlas2);
        AssetRoots::Add(folder.Path());
        WriteAtlas("One");
        WriteAtlas("Two");
    }
    void TearDown() override
    {
        UIUtils::CleanCache();
        Atlases::SetLoader({});
        FormFixture::TearDown();
    }

    static std::string PathOf(const std::string& atlas)
    {
        return Qel::QelAssetUtility::GetAtlasAsset(atlas, "Modules");
    }
    static bool IsLoaded(const std::string& atlas)
    {
        return QelGameEntryBase::Resource->IsLoaded(PathOf(atlas), Kit::AssetType::Atlas);
    }

    void WriteAtlas(const std::string& name)
    {
        const std::filesystem::path path = folder.Path() / PathOf(name);
        Picture(8, 8).SavePng(path.parent_path() / (name + ".png"));
        Files::Write(path, R"({"pages": [")" + name +
                               R"(.png"], "sprites": {"card": {"page": 0, "x": 0, "y": 0, "w": 8, "h": 6}}})");
    }

    static Image* NewImage() { return Node::Create("Image")->Add<Image>(); }
    static void Wait() { Kit::Frame::RunFor(0.1f); }
    UIUtils::Callback Count()
    {
        return {this, [this](const SpritePtr&) { ++calls; }};
    }

    TemporaryFolder folder;
    int calls = 0;
};

}

TEST_F(UIUtilsTest, ShowsWhatWasAskedForLastAndGivesTheOtherBack)
{
    Image* image = NewImage();
    UIUtils::ReplaceImageSpriteAsset("Cell", image, "One", "card", false, "Modules", Count());
    UIUtils::ReplaceImageSpriteAsset("Cell", image, "Two", "card", true, "Modules", Count());
    Image* gone = NewImage();
    UIUtils::ReplaceImageSpriteAsset("Gone", gone, "One", "card", false, "Modules", Count());
    gone->GetNode()->Destroy();
    Wait();
    ASSERT_TRUE(image->GetSprite());
    EXPECT_EQ(image->GetNode()->Size(), (Vec2{8, 6}));
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(IsLoaded("Two"));
    EXPECT_FALSE(IsLoaded("One"));
}

TEST_F(UIUtilsTest, KeepsAPictureUntilItsLastOwnerIsDone)
{
    Image *first = NewImage(), *second = NewImage();
    UIUtils::ReplaceImageSpriteAsset("First", first, "One", "card");
    Wait();
    UIUtils::ReplaceImageSpriteAsset("Second", second, "One", "card");
    EXPECT_EQ(second->GetSprite(), first->GetSprite()) << "what is loaded shows at once";
    UIUtils::UnloadDependencyObjFromAsset("First");
    EXPECT_TRUE(IsLoaded("One"));
    UIUtils::UnloadDependencyObjFromAsset("Second");
    EXPECT_FALSE(IsLoaded("One"));
    EXPECT_TRUE(second->GetSprite()) << "nothing on the screen goes missing";
}

TEST_F(UIUtilsTest, LoadsAnAtlasOnceForAllAndAgainAfterAFailure)
{
    Templates::Define("Late.xml", R"(<Node><Image sprite="Late/card"/><Image sprite="Late/card"/></Node>)");
    const auto show = [] {
        const Node* node = Templates::Instantiate("Late.xml", nullptr);
        Image* image = NewImage();
        UIUtils::ReplaceImageAtlasInModules(image, "Late/card");
        EXPECT_FALSE(image->IsEnabled());
        Wait();
        return std::array{node->ChildAt(0)->Get<Image>(), node->ChildAt(1)->Get<Image>(), image};
    };
    for (const Image* image : show())
        EXPECT_TRUE(!image->GetSprite() || image->GetSprite() == Sprite::Missing());
    WriteAtlas("Late");
    const auto images = show();
    ASSERT_TRUE(images[0]->GetSprite());
    for (const Image* image : images) {
        EXPECT_EQ(image->GetSprite(), images[0]->GetSprite());
        EXPECT_TRUE(image->IsEnabled());
    }
}

TEST_F(UIUtilsTest, ASharedPictureThatArrivesLateDoesNotCoverTheNext)
{
    UIUtils::ReplaceImageAtlasInModules(NewImage(), "One/card");
    Wait();
    Image* image = NewImage();
    UIUtils::ReplaceImageAtlasInModules(image, "Two/card");
    UIUtils::ReplaceImageAtlasInModules(image, "One/card"); // shows at once, as it is kept
    const SpritePtr wanted = image->GetSprite();
    ASSERT_TRUE(wanted);
    Wait();
    EXPECT_TRUE(IsLoaded("Two"));
    EXPECT_EQ(image->GetSprite(), wanted);
}

TEST_F(UIUtilsTest, ASpriteRendererKeepsItsSizeUnlessToldOtherwise)
{
    auto* renderer = Node::Create("Piece")->Add<SpriteRenderer>();
    renderer->GetNode()->SetSize({50, 40});
    UIUtils::ReplaceSpriteRendererInMAtlas(renderer, "One/card");
    EXPECT_FALSE(renderer->IsEnabled());
    Wait();
    EXPECT_TRUE(renderer->IsEnabled() && renderer->GetSprite());
    EXPECT_EQ(renderer->GetNode()->Size(), (Vec2{50, 40}));
    UIUtils::ReplaceSpriteAtlasInModules(renderer, "One", "card", true);
    EXPECT_EQ(renderer->GetNode()->Size(), (Vec2{8, 6})) << "what is kept shows at once";
}

TEST_F(UIUtilsTest, GreysOutAllImagesAndBack)
{
    Node* button = Node::Create("Button");
    Image* hidden = Node::Create("Icon", button)->Add<Image>();
    hidden->GetNode()->SetActive(false);
    UIUtils::SetGray(button, true);
    ASSERT_TRUE(hidden->GetMaterial());
    EXPECT_EQ(hidden->GetMaterial()->Name(), "GrayImage");
    UIUtils::SetGray(button, false);
    EXPECT_FALSE(hidden->GetMaterial());
}
