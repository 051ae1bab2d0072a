#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>

// Writes a JPEG from three bytes a pixel.
void WriteJpeg(const std::filesystem::path& file, const std::vector<std::uint8_t>& bytes, int width, int height,
               int quality);
