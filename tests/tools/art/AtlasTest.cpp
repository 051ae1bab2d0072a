#include "tests/engine/base/TemporaryFolder.h"
#include "tools/art/ArtBook.h"
#include "tools/art/AtlasPacker.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

// Bakes books that a test writes down as text.
class AtlasTest : public testing::Test
{
protected:
    AtlasTest() { std::ofstream(mFolder.Path() / "palette") << "# colours\ncoral #FF7A59\nwhite #FFFFFF\n"; }

    std::vector<Sprite> Bake(const std::string& content)
    {
        const std::string path = (mFolder.Path() / "book").string();
        std::ofstream(path) << "<atlas>\n" << content << "\n</atlas>";
        const Palette palette((mFolder.Path() / "palette").string());
        const GlyphFont font(EMOJI_FONT);
        ArtBook book(palette, font);
        book.Read(path);
        return book.TakeSprites();
    }

    TemporaryFolder mFolder;
};

TEST_F(AtlasTest, ShapesTakeArgumentsSumsAndColours)
{
    const std::vector<Sprite> sprites = Bake(R"(
        <shape id="block" w="20" r="4" border="{$r+2} 1 {$w/2-1} 0"><rect width="$w" height="$h" fill="@$color"/></shape>
        <each color="coral white" high="10 12"><sprite name="block_$color" shape="block" h="$high"/></each>
        <sprite name="clear" shape="block" w="8" h="8" color="coral*50" border=""/>)");
    ASSERT_EQ(sprites.size(), 3u);
    EXPECT_EQ(sprites[1].name, "block_white");
    EXPECT_EQ(sprites[1].picture.height, 12);
    EXPECT_EQ(sprites[0].border, (std::array<int, 4>{6, 1, 9, 0}));
    EXPECT_FALSE(sprites[2].border);
    const std::uint8_t* pixel = sprites[2].picture.At(4, 4);
    EXPECT_NEAR(pixel[0], 0xFF, 2);
    EXPECT_NEAR(pixel[1], 0x7A, 2);
    EXPECT_NEAR(pixel[3], 0x80, 1);
}

TEST_F(AtlasTest, FaultsNameTheirPlace)
{
    const std::pair<const char*, const char*> cases[] = {
        {"<sprite name='a' w='8' h='8'>\n<rect fill='@choral'/></sprite>", "book:3: no colour 'choral' in the palette"},
        {"\n<sprite name='a' w='{4+}' h='8'/>", "book:3: cannot work out '4+'"},
        {"<sprite name='a' shape='blok'/>", "book:2: no shape 'blok'"},
        {"<sprite name='$b' w='8' h='8'/>", "book:2: nothing is given for '$b'"},
        {"<sprite name='a' w='8' h='8'/>\n<sprite name='a' w='8' h='8'/>", "book:3: there is a sprite 'a' already"},
        {"<family id='1'>\n<star goods='🍎 🍌'/></family>", "book:3: a star needs five goods"},
        {"<sprite name='a' w='8' h='8'>", "book:3: Start-end tags mismatch"},
    };
    for (const auto& [content, message] : cases) {
        try {
            Bake(content);
            ADD_FAILURE() << "accepted " << content;
        } catch (const std::exception& error) {
            EXPECT_EQ(error.what(), (mFolder.Path() / message).string());
        }
    }
}

TEST(AtlasPackerTest, SpritesKeepTheirDistanceAndExtendTheirEdges)
{
    std::vector<Sprite> sprites(400);
    for (std::size_t i = 0; i < sprites.size(); ++i) {
        sprites[i].picture = Picture(8 + static_cast<int>(i * 37 % 120), 8 + static_cast<int>(i * 53 % 140));
        for (std::size_t k = 0; k < sprites[i].picture.pixels.size(); k += 4) {
            sprites[i].picture.pixels[k] = static_cast<std::uint8_t>(i);
            sprites[i].picture.pixels[k + 1] = static_cast<std::uint8_t>(i / 256);
            sprites[i].picture.pixels[k + 3] = 255;
        }
    }
    AtlasPacker packer;
    packer.Pack(sprites);
    const std::vector<Picture> pages = packer.PaintPages(sprites);
    EXPECT_GT(pages.size(), 1u);
    for (std::size_t i = 0; i < sprites.size(); ++i) {
        const Sprite& sprite = sprites[i];
        const Picture& page = pages[static_cast<std::size_t>(sprite.page)];
        // A neighbour that came too close would have painted over the corners.
        for (int x : {sprite.x - 3, sprite.x + sprite.picture.width + 2})
            for (int y : {sprite.y - 3, sprite.y + sprite.picture.height + 2})
                EXPECT_EQ(page.At(x, y)[0] + 256 * page.At(x, y)[1], static_cast<int>(i));
    }
}
