#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "tests/engine/motion/Offscreen.h"

using namespace Engine;

namespace {

Picture Gray(int side, std::uint8_t brightness, std::uint8_t alpha = 255)
{
    Picture picture(side, side);
    std::fill(picture.pixels.begin(), picture.pixels.end(), brightness);
    for (std::size_t i = 3; i < picture.pixels.size(); i += 4)
        picture.pixels[i] = alpha;
    return picture;
}

// A bright picture over the whole canvas, and a darker one on top of it.
class RendererTest : public OffscreenTest
{
protected:
    void SetUp() override
    {
        OffscreenTest::SetUp();
        Scene::Purge(); // what other tests have thrown away
        Scene::SetCanvasSize({1080, 1920});
        below = Add(Gray(8, 200));
        above = Add(Gray(8, 100));
    }
    void TearDown() override
    {
        for (Node* node : nodes)
            node->Destroy();
        Scene::Purge();
        renderer->Draw(108, 192);
    }

    RawImage* Add(Picture picture)
    {
        nodes.push_back(Node::Create("Group"));
        nodes.back()->Stretch();
        RawImage* image = Node::Create("Picture", nodes.back())->Add<RawImage>();
        image->GetNode()->Stretch();
        image->SetTexture(Texture::FromPicture(std::move(picture)));
        return image;
    }
    bool Draw() { return renderer->Draw(108, 192); }
    // Whether any pixel shows more than the upper picture.
    bool ShinesThrough()
    {
        const Picture picture = renderer->Capture(108, 192);
        for (std::size_t i = 0; i < picture.pixels.size(); i += 4) {
            if (picture.pixels[i] != 100)
                return true;
        }
        return false;
    }

    std::vector<Node*> nodes;
    RawImage *below = nullptr, *above = nullptr;
};

}

TEST_F(RendererTest, OnlyWhatReallyCoversTheScreenHidesTheRest)
{
    EXPECT_FALSE(ShinesThrough());
    EXPECT_TRUE(below->IsCovered());
    EXPECT_EQ(renderer->LastFrame().quads, 1);

    Node* node = above->GetNode();
    auto* group = node->Parent()->Add<CanvasGroup>();
    const auto dissolve = std::make_shared<Material>("Test", "Dissolve");
    const auto tinted = std::make_shared<Material>("Test", "Piece");
    tinted->SetColor("_Color", {1, 1, 1, 0.5f});
    Picture holed = Gray(8, 100);
    std::fill_n(holed.At(4, 4), 4, std::uint8_t(0));
    const std::shared_ptr<Texture> whole = above->GetTexture();
    const struct
    {
        const char* name;
        std::function<void()> change, back;
    } cases[] = {
        {"its colour", [&] { above->SetAlpha(0.9f); }, [&] { above->SetAlpha(1); }},
        {"its group", [&] { group->SetAlpha(0.9f); }, [&] { group->SetAlpha(1); }},
        {"turned", [&] { node->SetTurn(3); }, [&] { node->SetTurn(0); }},
        {"scaled", [&] { node->SetScale(0.9f); }, [&] { node->SetScale(1); }},
        {"moved",
         [&] {
             node->SetAnchoredPosition({0, 40});
         },
         [&] { node->SetAnchoredPosition({}); }},
        {"a hole", [&] { above->SetTexture(Texture::FromPicture(holed)); }, [&] { above->SetTexture(whole); }},
        {"half gone",
         [&] {
             dissolve->SetFloat("_Progress", 0.5f);
             above->SetMaterial(dissolve);
         },
         [&] { above->SetMaterial(nullptr); }},
        {"tinted", [&] { above->SetMaterial(tinted); }, [&] { above->SetMaterial(nullptr); }},
        {"cut off",
         [&] {
             node->Parent()->Add<RectMask>();
             node->Parent()->SetSizeDelta({-200, 0});
             node->SetSizeDelta({200, 0});
         },
         [&] {
             node->Parent()->SetSizeDelta({});
             node->SetSizeDelta({});
         }},
    };
    for (const auto& [name, change, back] : cases) {
        change();
        EXPECT_TRUE(ShinesThrough()) << name;
        back();
        EXPECT_FALSE(ShinesThrough()) << name;
        EXPECT_TRUE(below->IsCovered()) << name;
    }
}

TEST_F(RendererTest, PicturesSideBySideCoverTogether)
{
    RawImage* right = Add(Gray(8, 100));
    above->GetNode()->SetAnchors({0, 0}, {0.3f, 1});
    right->GetNode()->SetAnchors({0.3f, 0}, {1, 1});
    EXPECT_FALSE(ShinesThrough());
    EXPECT_TRUE(below->IsCovered());
    right->GetNode()->SetOffsetMin({20, 0});
    EXPECT_TRUE(ShinesThrough());
}

TEST_F(RendererTest, WhatCannotBeSeenWakesNobodyAndIsUpToDateOnceItCan)
{
    RawImage* clear = Add(Gray(8, 50));
    clear->GetNode()->Parent()->Add<CanvasGroup>()->SetAlpha(0);
    EXPECT_TRUE(Draw());
    EXPECT_FALSE(Draw());
    for (RawImage* hidden : {below, clear}) {
        hidden->GetNode()->SetScale(0.5f);
        hidden->SetColor({0.5f, 0.5f, 0.5f, 1});
        EXPECT_FALSE(Draw());
    }
    above->SetAlpha(0);
    EXPECT_TRUE(Draw());
    const Picture picture = renderer->Capture(108, 192);
    EXPECT_EQ(*picture.At(54, 96), 100); // 200 at half its brightness
    EXPECT_EQ(*picture.At(5, 96), 0);
    above->SetColor({1, 1, 1, 0.5f});
    EXPECT_TRUE(Draw());
}

TEST_F(RendererTest, WhatBreathesNeedsFewerPicturesAndWaitsForThoseOfAVideo)
{
    const auto breathe = [this] {
        const Scene::Unhurried isEndless;
        above->GetNode()->SetScale(above->GetNode()->Scale() * 0.99f);
    };
    const auto pictures = [this, breathe] {
        std::string drawn;
        for (int frame = 0; frame < 6; ++frame) {
            breathe();
            drawn += Draw() ? '+' : '-';
        }
        return drawn;
    };
    for (int i = 0; i < 5; ++i)
        Draw();
    EXPECT_EQ(pictures(), "+-+-+-");
    DrawList::MarkVideoChanged();
    EXPECT_EQ(pictures(), "+--+-+") << "the video has ended";

    DrawList::MarkVideoChanged();
    EXPECT_TRUE(Draw());
    breathe();
    above->GetNode()->SetScale(0.5f); // a finger is on it
    EXPECT_TRUE(Draw());
}

TEST_F(RendererTest, LargePicturesAreSentOneAFrameAndNeverShowBlack)
{
    constexpr int Side = 600;
    RawImage *first = Add(Gray(Side, 50)), *second = Add(Gray(Side, 150));
    second->GetNode()->SetScale(0.5f);
    const auto seen = [this, first, second] {
        Draw();
        return std::pair(first->GetTexture()->GraphicsName() > 0, second->GetTexture()->GraphicsName() > 0);
    };
    EXPECT_EQ(seen(), std::pair(true, false));
    EXPECT_FALSE(first->IsCovered());
    EXPECT_EQ(seen(), std::pair(true, true));

    RawImage* late = Add(Gray(Side, 250));
    EXPECT_EQ(*renderer->Capture(108, 192).At(54, 96), 250) << "who wants to keep the picture gets all of it";
    EXPECT_TRUE(late->GetTexture()->GraphicsName() > 0);
}

// A dialog full of letters that were never needed before would make the game stumble.
TEST_F(RendererTest, ManyNewLettersComeInSeveralPictures)
{
    nodes.push_back(Node::Create("Text"));
    nodes.back()->Stretch();
    Text* text = nodes.back()->Add<Text>();
    text->SetText("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789");
    EXPECT_TRUE(Draw());
    const float first = renderer->Layers();
    int others = 0;
    while (Draw())
        ++others;
    EXPECT_EQ(others, 2);
    const float all = renderer->Layers();
    EXPECT_GT(all, first);

    text->SetColor({1, 0, 0, 1});
    text->SetText("ÄËÏÖÜÂÊÎÔÛÁÉÍÓÚÀÈÌÒÙäëïöüâêîôûáéíóúàèìòù");
    renderer->Capture(108, 192);
    EXPECT_FALSE(Draw()) << "who wants to keep the picture gets all of it";
}
