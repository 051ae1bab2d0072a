#pragma once

#include <cairo.h>

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

using CairoSurface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;
using CairoContext = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;

// A picture of 8-bit RGBA pixels with straight alpha, rows from the top.
struct Picture
{
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels;

    Picture() = default;
    Picture(int w, int h) : width(w), height(h), pixels(static_cast<std::size_t>(w) * h * 4) {}

    std::uint8_t* At(int x, int y) { return &pixels[(static_cast<std::size_t>(y) * width + x) * 4]; }
    const std::uint8_t* At(int x, int y) const { return &pixels[(static_cast<std::size_t>(y) * width + x) * 4]; }

    // Takes the pixels of a cairo surface, whose colours are multiplied with their alpha.
    static Picture FromSurface(cairo_surface_t* surface);
    CairoSurface ToSurface() const;

    // Takes away the empty rows at the top, but leaves at least the given height.
    void CutEmptyTop(int leastHeight);
    // As the game unpacks it quickest: "PAGE", width and height in two bytes each, and the pixels, their colours
    // multiplied by alpha, packed with zstd.
    void WritePage(const std::string& path) const;
};
