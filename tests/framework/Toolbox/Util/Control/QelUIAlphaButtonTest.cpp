/*
 * Checks that an image with the alpha button takes touches where its picture is opaque and not
 * where it is clear.
 */
#include "framework/Toolbox/Util/Control/QelUIAlphaButton.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/scene/Scene.h"
#include "kit/Frame.h"
#include "tests/engine/motion/Offscreen.h"

using namespace Engine;

class QelUIAlphaButtonTest : public OffscreenTest
{
};

TEST_F(QelUIAlphaButtonTest, TakesTouchesWhereItCanBeSeen)
{
    Picture picture(4, 2); // only its upper right pixel
    std::fill_n(picture.At(3, 0), 4, std::uint8_t(255));
    Node* canvas = Node::Create("Canvas");
    canvas->Add<Canvas>();
    Node* node = Node::Create("Button", canvas);
    node->SetSize({400, 200});
    auto* image = node->Add<Image>();
    image->SetSprite(Sprite::Whole(Texture::FromPicture(std::move(picture))));
    node->Add<Qel::QelUIAlphaButton>();
    Kit::Frame::Run(0.1f, [this] { renderer->Draw(540, 960); });
    // 400 × 200 over 4 × 2 pixels makes each pixel 100 × 100, and points count from the middle:
    // (150, 50) falls in the upper right one, the others to its left and below it.
    EXPECT_TRUE(image->TakesPoint({150, 50}));
    EXPECT_FALSE(image->TakesPoint({50, 50}));
    EXPECT_FALSE(image->TakesPoint({150, -50}));
    canvas->Destroy();
    Scene::Purge();
}
