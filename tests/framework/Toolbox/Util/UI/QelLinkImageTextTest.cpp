/*
 * Taps links and loads pictures that stand inside a text, and checks where they lie. SetText turns
 * tags into marks and characters; AreasOf gives the rectangles of a mark, and a tap inside one
 * reports the link's name through onHrefClick. Pictures are child images, filled in the frames
 * after SetText and used again for the next text.
 */
#include "framework/Toolbox/Util/UI/QelLinkImageText.h"

#include "engine/draw/Image.h"
#include "tests/framework/UI/TouchedLayout.h"

using namespace Engine;

class QelLinkImageTextTest : public TouchedLayout
{
protected:
    QelLinkImageTextTest()
    {
        text = Show("<QelLinkImageText w=\"200\" h=\"300\" fontSize=\"40\" shrinks=\"false\"/>")
                   ->Get<Qel::QelLinkImageText>();
        text->onHrefClick.Add(text, [this](const std::string& name) { tapped += name + " "; });
    }

    Qel::QelLinkImageText* text;
    std::string tapped;
};

TEST_F(QelLinkImageTextTest, LinkIsTappedOnEachOfItsLines)
{
    text->SetText("see <a href=help>these pages</a> or <a href=a b>no</a>");
    ASSERT_EQ(text->Marks().size(), 1u) << "a name is a single word";
    const std::vector<Rect> areas = text->AreasOf(text->Marks()[0]);
    // At a font size of 40 the link breaks in the width of 200, so each line has its own area.
    ASSERT_EQ(areas.size(), 2u);
    Frames(1);
    for (const Rect& area : areas)
        Tap(area.Center());
    EXPECT_EQ(tapped, "help help ");
    Tap({areas[0].x - 30, areas[0].Center().y});
    EXPECT_EQ(tapped, "help help ") << "beside it";
}

TEST_F(QelLinkImageTextTest, PicturesLieAtTheirPlaces)
{
    int loaded = 0;
    Qel::QelLinkImageText::funLoadSprite = {text, [&loaded](const std::string&) {
                                                ++loaded;
                                                return Sprite::Missing();
                                            }};
    // An image that is already there is used too: three pictures leave three images, not four.
    Node::Create("Mine", text->GetNode())->Add<Image>();
    const std::string coin = "<quad name=coin size=40 width=1.5 />";
    text->SetText("a" + coin + coin + coin);
    Frames(3);
    const auto images = text->GetNode()->GetAllInChildren<Image>();
    ASSERT_EQ(images.size(), 3u);
    EXPECT_EQ(loaded, 3);
    // Character 0 is the letter and 1 the first picture, so 2 belongs to images[1]. It takes 40 ×
    // 1.5 = 60, and the square image sits in its middle, 30 further on.
    const TextCharacter& place = text->Characters()[2];
    EXPECT_FLOAT_EQ(place.advance, 60);
    EXPECT_EQ(images[1]->GetNode()->Size(), (Vec2{40, 40}));
    EXPECT_FLOAT_EQ(images[1]->GetNode()->LocalPosition().x, place.cursor.x + 30);

    // 50% is not a plain number, so the second tag gives neither picture nor character. The image
    // left over is switched off, and the first keeps its sprite without another load.
    text->SetText(coin + "<quad name=coin size=50% width=1 />");
    Frames(1);
    EXPECT_EQ(text->Characters().size(), 1u);
    EXPECT_TRUE(images[0]->IsEnabled());
    EXPECT_FALSE(images[1]->IsEnabled());
    EXPECT_EQ(loaded, 3);
}
