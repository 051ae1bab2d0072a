#include "tools/art/Picture.h"

#include <png.h>

#include <cstring>
#include <stdexcept>

Picture Picture::FromSurface(cairo_surface_t* surface)
{
    cairo_surface_flush(surface);
    Picture picture(cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface));
    const int stride = cairo_image_surface_get_stride(surface);
    for (int y = 0; y < picture.height; ++y) {
        const std::uint8_t* row = cairo_image_surface_get_data(surface) + static_cast<std::ptrdiff_t>(y) * stride;
        for (int x = 0; x < picture.width; ++x) {
            const std::uint8_t* from = row + x * 4;
            std::uint8_t* to = picture.At(x, y);
            const int alpha = from[3];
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
            for (int channel = 0; channel < 3; ++channel)
                row[x * 4 + 2 - channel] = static_cast<std::uint8_t>((from[channel] * from[3] + 127) / 255);
            row[x * 4 + 3] = from[3];
        }
    }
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
    while (height - rows > leastHeight && isEmpty(rows))
        ++rows;
    pixels.erase(pixels.begin(), pixels.begin() + static_cast<std::ptrdiff_t>(rows) * width * 4);
    height -= rows;
}

void Picture::BleedColours()
{
    std::vector<char> filled(static_cast<std::size_t>(width) * height);
    for (std::size_t i = 0; i < filled.size(); ++i)
        filled[i] = pixels[i * 4 + 3] != 0;
    for (int pass = 0; pass < 4; ++pass) {
        const std::vector<char> before = filled;
        for (int y = 0; y < height; ++y) {
            for (int x = 0; x < width; ++x) {
                if (before[static_cast<std::size_t>(y) * width + x])
                    continue;
                int sum[3] = {}, count = 0;
                for (int ny = std::max(0, y - 1); ny <= std::min(height - 1, y + 1); ++ny) {
                    for (int nx = std::max(0, x - 1); nx <= std::min(width - 1, x + 1); ++nx) {
                        if (!before[static_cast<std::size_t>(ny) * width + nx])
                            continue;
                        for (int channel = 0; channel < 3; ++channel)
                            sum[channel] += At(nx, ny)[channel];
                        ++count;
                    }
                }
                if (!count)
                    continue;
                for (int channel = 0; channel < 3; ++channel)
                    At(x, y)[channel] = static_cast<std::uint8_t>(sum[channel] / count);
                filled[static_cast<std::size_t>(y) * width + x] = 1;
            }
        }
    }
}

void Picture::WritePng(const std::string& path) const
{
    png_image image;
    std::memset(&image, 0, sizeof image);
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(width);
    image.height = static_cast<png_uint_32>(height);
    image.format = PNG_FORMAT_RGBA;
    if (!png_image_write_to_file(&image, path.c_str(), 0, pixels.data(), 0, nullptr))
        throw std::runtime_error("cannot write " + path + ": " + image.message);
}
