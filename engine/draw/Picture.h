#pragma once

#include <cstdint>
#include <filesystem>
#include <string_view>
#include <vector>

namespace Engine {

// Pixels in memory, four bytes each, the top row first, colours multiplied by alpha.
struct Picture
{
    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels;

    Picture() = default;
    Picture(int w, int h) : width(w), height(h), pixels(std::size_t(w) * std::size_t(h) * 4) {}

    std::uint8_t* At(int x, int y) { return &pixels[(std::size_t(y) * std::size_t(width) + std::size_t(x)) * 4]; }
    const std::uint8_t* At(int x, int y) const { return const_cast<Picture*>(this)->At(x, y); }

    // PNG, JPEG, and the pages of atlases as they are baked. Throws with the name and the reason when the data is
    // damaged; safe on any thread.
    static Picture Load(const std::filesystem::path& path);
    // Given a width, a larger JPEG is read only as large as it must be to have so many pixels, which is much quicker.
    static Picture Decode(std::string_view bytes, std::string_view name, int width = 0);
    // Readers ask as soon as the head has told the sides, before anything makes room for them. Throws for far more than
    // any picture of ours has.
    static void CheckSides(std::size_t w, std::size_t h);

    // So many times smaller, each pixel the mean of those that it stands for.
    Picture Reduced(int times) const;

    void SavePng(const std::filesystem::path& path) const;
    std::string EncodePng() const;
    std::string EncodeJpeg(int quality) const; // up to 100; without transparency
};

}
