#include "engine/draw/Picture.h"

#include "engine/base/Gzip.h"
#include "tests/engine/base/PeakMemory.h"

#include <SDL2/SDL_image.h>
#include <gtest/gtest.h>
#include <zlib.h>
#include <zstd.h>

using namespace Engine;

namespace {

std::string Jpeg()
{
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 64, 48, 24, SDL_PIXELFORMAT_RGB24);
    std::string bytes(1 << 16, '\0');
    SDL_RWops* file = SDL_RWFromMem(bytes.data(), int(bytes.size()));
    EXPECT_EQ(IMG_SaveJPG_RW(surface, file, 0, 90), 0) << SDL_GetError();
    bytes.resize(std::size_t(SDL_RWtell(file)));
    SDL_RWclose(file);
    SDL_FreeSurface(surface);
    return bytes;
}

// As the pages of atlases are baked.
std::string Page(const Picture& picture)
{
    std::string bytes = "PAGE";
    for (const int side : {picture.width, picture.height})
        bytes.append({char(side & 255), char(side >> 8)});
    std::string packed(ZSTD_compressBound(picture.pixels.size()), '\0');
    packed.resize(
        ZSTD_compress(packed.data(), packed.size(), picture.pixels.data(), picture.pixels.size(), ZSTD_maxCLevel()));
    return bytes + packed;
}

Picture Noise()
{
    Picture noise(64, 48);
    std::uint32_t number = 1;
    for (std::uint8_t& part : noise.pixels)
        part = std::uint8_t((number = number * 1664525 + 1013904223) >> 24);
    return noise;
}

}

TEST(PictureTest, PagesOfAtlasesAreTakenAsTheyAre)
{
    const Picture noise = Noise(), read = Picture::Decode(Page(noise), "page");
    EXPECT_EQ(read.width, 64);
    EXPECT_EQ(read.pixels, noise.pixels);
}

TEST(PictureTest, JpegsAreReadAsLargeAsTheyAreNeeded)
{
    for (const auto& [wanted, width] : {std::pair{0, 64}, {100, 64}, {64, 64}, {41, 48}, {40, 40}, {3, 8}}) {
        const Picture picture = Picture::Decode(Jpeg(), "cat", wanted);
        EXPECT_EQ(picture.width, width) << wanted;
        EXPECT_EQ(picture.height, width * 3 / 4) << wanted;
    }
}

TEST(PictureTest, DamagedOnesAreRefusedByName)
{
    EXPECT_THROW(Picture::Decode("P6\n1 1\n255\nabc", "cat"), std::runtime_error) << "of a kind that nobody asked for";
    for (const std::string& whole : {Picture(64, 48).EncodePng(), Jpeg(), Page(Noise())}) {
        EXPECT_EQ(Picture::Decode(whole, "cat").width, 64);
        for (const std::size_t length : {whole.size() - 20, whole.size() / 2, std::size_t(3), std::size_t(0)}) {
            try {
                Picture::Decode(std::string_view(whole).substr(0, length), "cat");
                ADD_FAILURE() << length << " of " << whole.size() << " bytes passed as a picture";
            } catch (const std::runtime_error& error) {
                EXPECT_TRUE(std::string_view(error.what()).starts_with("cat is ")) << error.what();
            }
        }
    }
}

// They come from the web, too. The libraries make room for whatever a head says, and some write beyond it.
TEST(PictureTest, OnesThatClaimToBeHugeTakeNoMemory)
{
    constexpr std::size_t Head = 12, Sides = 16, Sum = 29; // of a PNG
    std::string jpeg = Jpeg(), page = Page(Noise()), png = Noise().EncodePng();
    jpeg.replace(jpeg.find("\xFF\xC0") + 5, 4, "\x3A\x98\x3A\x98");
    page.replace(4, 4, "\x98\x3A\x98\x3A");
    png.replace(Sides, 8, std::string("\0\0\xFF\xDC\0\0\xFF\xDC", 8));
    for (std::size_t i = 0, sum = Crc32(std::string_view(png).substr(Head, Sum - Head)); i < 4; ++i)
        png[Sum + i] = char(sum >> (24 - 8 * i));
    for (const std::string& huge : {jpeg, page, png}) {
        EXPECT_THROW(Picture::Decode(huge, "cat"), std::runtime_error);
        EXPECT_THROW(Picture::Decode(huge, "cat", 270), std::runtime_error) << "however small it is wanted";
    }
}

// Forty notes of eight megabytes each.
TEST(PictureTest, NotesBesideAPictureAreNotUnpacked)
{
    constexpr std::size_t EndOfHead = 33;
    const auto number = [](std::size_t value) {
        return std::string{char(value >> 24), char(value >> 16), char(value >> 8), char(value)};
    };
    const std::string words(7'900'000, 'a');
    uLongf length = compressBound(words.size());
    std::string packed(length, '\0');
    compress(reinterpret_cast<Bytef*>(packed.data()), &length, reinterpret_cast<const Bytef*>(words.data()),
             words.size());
    const std::string note = std::string("zTXtNote\0\0", 10) + packed.substr(0, length);
    std::string png = Noise().EncodePng();
    for (int i = 0; i < 40; ++i)
        png.insert(EndOfHead, number(note.size() - 4) + note + number(Crc32(note)));
    const double before = PeakMemory();
    EXPECT_EQ(Picture::Decode(png, "cat").pixels, Picture::Decode(Noise().EncodePng(), "cat").pixels);
    EXPECT_LT(PeakMemory(), before + 100);
}

// Each scan goes through the whole picture once more.
TEST(PictureTest, JpegsWithoutAnEndAreRefused)
{
    std::string endless = Jpeg();
    const std::size_t start = endless.find("\xFF\xDA"), end = endless.size() - 2;
    const std::string scan = endless.substr(start, end - start);
    for (int i = 0; i < 1000; ++i)
        endless.insert(end, scan);
    EXPECT_THROW(Picture::Decode(endless, "cat"), std::runtime_error);
}
