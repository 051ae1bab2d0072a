#include "engine/draw/Picture.h"

#include <SDL2/SDL_image.h>
#include <gtest/gtest.h>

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

}

TEST(PictureTest, DamagedOnesAreRefusedByName)
{
    EXPECT_THROW(Picture::Decode("P6\n1 1\n255\nabc", "cat"), std::runtime_error) << "of a kind that nobody asked for";
    for (const std::string& whole : {Picture(64, 48).EncodePng(), Jpeg()}) {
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
