/*
 * Holds the conversions between straight RGBA pixels and the multiplied colours that cairo and the
 * page files use. FromSurface divides by alpha on the way in; ToSurface and WritePage multiply on
 * the way out and leave the picture itself straight.
 */
#include "tools/art/Picture.h"

#include <zstd.h>

#include <fstream>
#include <stdexcept>

Picture Picture::FromSurface(cairo_surface_t* surface)
{
    // Drawing that cairo still holds back must reach the memory before it is read directly.
    cairo_surface_flush(surface);
    Picture picture(cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface));
    // Rows of a surface may be longer than width * 4, so they are found by the stride.
    const int stride = cairo_image_surface_get_stride(surface);
    for (int y = 0; y < picture.height; ++y) {
        const std::uint8_t* row = cairo_image_surface_get_data(surface) + static_cast<std::ptrdiff_t>(y) * stride;
        for (int x = 0; x < picture.width; ++x) {
            const std::uint8_t* from = row + x * 4;
            std::uint8_t* to = picture.At(x, y);
            const int alpha = from[3];
            // Cairo keeps a pixel as one 32-bit word, which on little-endian machines starts with
            // blue, hence 2 - channel. Adding half of alpha rounds: 64 at alpha 128 becomes 128.
            // Clear pixels become black without a division by zero.
            for (int channel = 0; channel < 3; ++channel)
                to[channel] =
                    alpha ? static_cast<std::uint8_t>(std::min(255, (from[2 - channel] * 255 + alpha / 2) / alpha)) : 0;
            to[3] = static_cast<std::uint8_t>(alpha);
        }
    }
    return picture;
}

CairoSurface Picture::ToSurface() const
{
    CairoSurface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    const int stride = cairo_image_surface_get_stride(surface.get());
    for (int y = 0; y < height; ++y) {
        std::uint8_t* row = cairo_image_surface_get_data(surface.get()) + static_cast<std::ptrdiff_t>(y) * stride;
        for (int x = 0; x < width; ++x) {
            const std::uint8_t* from = At(x, y);
            // Adding 127 rounds to the nearest value: 201 at alpha 128 gives 101, where plain
            // division would give 100.
            for (int channel = 0; channel < 3; ++channel)
                row[x * 4 + 2 - channel] = static_cast<std::uint8_t>((from[channel] * from[3] + 127) / 255);
            row[x * 4 + 3] = from[3];
        }
    }
    // Cairo has to be told that its pixels were changed from outside.
    cairo_surface_mark_dirty(surface.get());
    return surface;
}

void Picture::CutEmptyTop(int leastHeight)
{
    const auto isEmpty = [this](int y) {
        for (int x = 0; x < width; ++x)
            if (At(x, y)[3])
                return false;
        return true;
    };
    int rows = 0;
    // The height is checked first, which ends the search before the rows run out. With 10 rows, 4
    // of them empty, and a least height of 8, two rows go.
    while (height - rows > leastHeight && isEmpty(rows))
        ++rows;
    pixels.erase(pixels.begin(), pixels.begin() + static_cast<std::ptrdiff_t>(rows) * width * 4);
    height -= rows;
}

void Picture::WritePage(const std::string& path) const
{
    std::vector<std::uint8_t> multiplied = pixels;
    for (std::size_t i = 0; i < multiplied.size(); i += 4) {
        for (std::size_t channel = 0; channel < 3; ++channel)
            multiplied[i + channel] = static_cast<std::uint8_t>((pixels[i + channel] * pixels[i + 3] + 127) / 255);
    }
    std::string page = "PAGE";
    // The low byte comes first, so 1024 is stored as 0, 4. Two bytes limit a side to 65535.
    for (const int side : {width, height})
        page.append({static_cast<char>(side & 255), static_cast<char>(side >> 8)});
    const std::size_t start = page.size();
    // The bound is the largest size zstd can need for this input. The surplus is cut off again
    // once the real size is known.
    page.resize(start + ZSTD_compressBound(multiplied.size()));
    const std::size_t size =
        ZSTD_compress(&page[start], page.size() - start, multiplied.data(), multiplied.size(), ZSTD_maxCLevel());
    if (ZSTD_isError(size))
        throw std::runtime_error("cannot pack " + path + ": " + ZSTD_getErrorName(size));
    page.resize(start + size);
    if (!std::ofstream(path, std::ios::binary).write(page.data(), static_cast<std::streamsize>(page.size())).flush())
        throw std::runtime_error("cannot write " + path);
}
