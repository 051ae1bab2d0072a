#include "engine/draw/Picture.h"

#include "engine/base/Files.h"

#include <SDL2/SDL_image.h>
#include <memory>
#include <stdexcept>

namespace Engine {

namespace {

struct FreeSurface
{
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// Rounded product of two bytes as parts of 255.
std::uint8_t Scaled(unsigned value, unsigned alpha)
{
    const unsigned product = value * alpha + 128;
    return std::uint8_t((product + (product >> 8)) >> 8);
}

// The decoder fills what is missing of a JPEG with gray and calls it a success.
bool IsCutOff(std::string_view bytes)
{
    return bytes.starts_with("\xFF\xD8") && bytes.rfind("\xFF\xD9") == std::string_view::npos;
}

}

Picture Picture::Load(const std::filesystem::path& path)
{
    return Decode(Files::Read(path), path.string());
}

Picture Picture::Decode(std::string_view bytes, std::string_view name)
{
    if (IsCutOff(bytes))
        throw std::runtime_error(std::string(name) + " is cut off");
    const Surface decoded(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1));
    const Surface surface(decoded ? SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
    if (!surface)
        throw std::runtime_error(std::string(name) + " is no picture: " + SDL_GetError());
    Picture picture(surface->w, surface->h);
    for (int y = 0; y < picture.height; ++y) {
        const auto* from = static_cast<const std::uint8_t*>(surface->pixels) + std::ptrdiff_t(y) * surface->pitch;
        std::uint8_t* to = picture.At(0, y);
        for (int x = 0; x < picture.width; ++x, from += 4, to += 4) {
            const unsigned alpha = from[3];
            to[0] = Scaled(from[0], alpha);
            to[1] = Scaled(from[1], alpha);
            to[2] = Scaled(from[2], alpha);
            to[3] = std::uint8_t(alpha);
        }
    }
    return picture;
}

std::string Picture::EncodePng() const
{
    Picture straight = *this;
    for (std::size_t i = 0; i < straight.pixels.size(); i += 4) {
        const unsigned alpha = straight.pixels[i + 3];
        for (std::size_t c = 0; c < 3 && alpha > 0; ++c)
            straight.pixels[i + c] = std::uint8_t(std::min(255u, (straight.pixels[i + c] * 255u + alpha / 2) / alpha));
    }
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(straight.pixels.data(), width, height, 32, width * 4,
                                                             SDL_PIXELFORMAT_RGBA32));
    std::string bytes(std::size_t(width) * std::size_t(height) * 4 + 65536, '\0');
    SDL_RWops* file = SDL_RWFromMem(bytes.data(), int(bytes.size()));
    if (!surface || IMG_SavePNG_RW(surface.get(), file, 0) != 0) {
        SDL_RWclose(file);
        throw std::runtime_error(std::string("the picture can't be written as PNG: ") + SDL_GetError());
    }
    bytes.resize(std::size_t(SDL_RWtell(file)));
    SDL_RWclose(file);
    return bytes;
}

void Picture::SavePng(const std::filesystem::path& path) const
{
    Files::Write(path, EncodePng());
}

}
