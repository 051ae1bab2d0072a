#include "engine/draw/Picture.h"

#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/draw/JpegReader.h"

#include <SDL2/SDL_image.h>
#include <algorithm>
#include <memory>
#include <stdexcept>
#include <zstd.h>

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

template <class Save>
std::string Encode(const Picture& picture, Save save)
{
    auto* pixels = const_cast<std::uint8_t*>(picture.pixels.data()); // they are only read
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(pixels, picture.width, picture.height, 32,
                                                             picture.width * 4, SDL_PIXELFORMAT_RGBA32));
    std::string bytes(picture.pixels.size() + 65536, '\0');
    SDL_RWops* file = SDL_RWFromMem(bytes.data(), int(bytes.size()));
    if (!surface || save(surface.get(), file, 0) != 0) {
        SDL_RWclose(file);
        throw std::runtime_error(std::string("the picture can't be encoded: ") + SDL_GetError());
    }
    bytes.resize(std::size_t(SDL_RWtell(file)));
    SDL_RWclose(file);
    return bytes;
}

// The decoder fills what is missing of a JPEG with gray and calls it a success.
bool IsCutOff(std::string_view bytes)
{
    return JpegReader::IsJpeg(bytes) && bytes.rfind("\xFF\xD9") == std::string_view::npos;
}

std::size_t NumberAt(std::string_view png, std::size_t place)
{
    std::size_t number = 0;
    for (const char byte : png.substr(place, 4))
        number = number << 8 | std::uint8_t(byte);
    return number;
}

// The library makes room for whatever sides a PNG claims to have, and writes beyond it where they pass 2 GB.
void CheckHead(std::string_view png)
{
    constexpr std::size_t Sides = 16;
    if (png.size() < Sides + 8 || !png.substr(0, Sides).ends_with("IHDR"))
        throw std::runtime_error("it has no head");
    Picture::CheckSides(NumberAt(png, Sides), NumberAt(png, Sides + 4));
}

// The library also unpacks the notes that a PNG brings along, and a few megabytes hold gigabytes of them. The kinds of
// what a picture can't do without begin with a capital; see-through colours are the exception.
std::string WithoutNotes(std::string_view png)
{
    constexpr std::size_t Signature = 8, Frame = 12; // length, kind and check sum of each part
    std::string picture(png.substr(0, Signature));
    png.remove_prefix(Signature);
    while (png.size() >= Frame) {
        const std::size_t length = Frame + std::min(NumberAt(png, 0), png.size());
        const std::string_view part = png.substr(0, length), kind = part.substr(4, 4);
        if ((kind[0] >= 'A' && kind[0] <= 'Z') || kind == "tRNS")
            picture += part;
        png.remove_prefix(part.size());
    }
    return picture;
}

// The library would take a dozen further kinds and crashes on damaged ones; pictures also come from the web.
Surface ReadPng(std::string_view png)
{
    CheckHead(png);
    const std::string bytes = WithoutNotes(png);
    // It sets itself up at the first use, which two threads must not do at once.
    static const int decoders = IMG_Init(IMG_INIT_JPG | IMG_INIT_PNG);
    (void)decoders;
    SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    Surface surface(IMG_LoadPNG_RW(file));
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (file)
        SDL_RWclose(file);
    return surface;
}

Picture DecodePng(std::string_view bytes)
{
    const Surface surface = ReadPng(bytes);
    if (!surface)
        throw std::runtime_error(SDL_GetError());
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

// A page of an atlas: this, its width and height in two bytes each, and its pixels as they are in memory, packed.
constexpr std::string_view Page = "PAGE";

Picture UnpackPage(std::string_view bytes)
{
    std::uint8_t sides[4] = {};
    bytes.remove_prefix(Page.size());
    std::copy_n(bytes.begin(), std::min(bytes.size(), sizeof sides), sides);
    bytes.remove_prefix(std::min(bytes.size(), sizeof sides));
    const int width = sides[0] | sides[1] << 8, height = sides[2] | sides[3] << 8;
    Picture::CheckSides(std::size_t(width), std::size_t(height));
    Picture picture(width, height);
    const std::size_t size = ZSTD_decompress(picture.pixels.data(), picture.pixels.size(), bytes.data(), bytes.size());
    if (size != picture.pixels.size())
        throw std::runtime_error(ZSTD_isError(size) ? ZSTD_getErrorName(size) : "it is cut off");
    return picture;
}

}

void Picture::CheckSides(std::size_t w, std::size_t h)
{
    constexpr std::size_t Most = 16 << 20;
    if (w > Most || h > Most || w * h > Most)
        throw std::runtime_error(Format("it claims to have {0} x {1} pixels", w, h));
}

Picture Picture::Load(const std::filesystem::path& path)
{
    return Decode(Files::Read(path), path.string());
}

Picture Picture::Decode(std::string_view bytes, std::string_view name, int width)
{
    if (IsCutOff(bytes))
        throw std::runtime_error(std::string(name) + " is cut off");
    try {
        if (JpegReader::IsJpeg(bytes))
            return JpegReader(bytes).Read(width);
        return bytes.starts_with(Page) ? UnpackPage(bytes) : DecodePng(bytes);
    } catch (const std::runtime_error& error) {
        throw std::runtime_error(std::string(name) + " is no picture: " + error.what());
    }
}

Picture Picture::Reduced(int times) const
{
    times = std::min({times, width, height});
    if (times <= 1)
        return *this;
    Picture small(width / times, height / times);
    const unsigned count = unsigned(times) * unsigned(times);
    for (int y = 0; y < small.height; ++y) {
        for (int x = 0; x < small.width; ++x) {
            unsigned sums[4] = {count / 2, count / 2, count / 2, count / 2};
            for (int row = 0; row < times; ++row) {
                const std::uint8_t* from = At(x * times, y * times + row);
                for (int i = 0; i < times * 4; ++i)
                    sums[i % 4] += from[i];
            }
            for (int c = 0; c < 4; ++c)
                small.At(x, y)[c] = std::uint8_t(sums[c] / count);
        }
    }
    return small;
}

std::string Picture::EncodePng() const
{
    Picture straight = *this;
    for (std::size_t i = 0; i < straight.pixels.size(); i += 4) {
        const unsigned alpha = straight.pixels[i + 3];
        for (std::size_t c = 0; c < 3 && alpha > 0; ++c)
            straight.pixels[i + c] = std::uint8_t(std::min(255u, (straight.pixels[i + c] * 255u + alpha / 2) / alpha));
    }
    return Encode(straight, IMG_SavePNG_RW);
}

std::string Picture::EncodeJpeg(int quality) const
{
    return Encode(*this, [quality](SDL_Surface* surface, SDL_RWops* file, int isToClose) {
        return IMG_SaveJPG_RW(surface, file, isToClose, quality);
    });
}

void Picture::SavePng(const std::filesystem::path& path) const
{
    Files::Write(path, EncodePng());
}

}
