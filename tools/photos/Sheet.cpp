/*
 * Paints a small draft of each scene into its own cell of one white sheet and saves that as a
 * JPEG. Threads share a counter and take the next scene from it until none is left.
 */
#include "tools/photos/Sheet.h"

#include "tools/photos/Photograph.h"
#include "tools/photos/PictureFile.h"

#include <atomic>
#include <cmath>
#include <iostream>
#include <thread>

namespace {
constexpr int CellWidth = 300, CellHeight = 400, Gap = 6;
}

void PaintSheet(const std::vector<std::filesystem::path>& scenes, const std::filesystem::path& file)
{
    const int count = static_cast<int>(scenes.size());
    // Chapters of four stay together.
    const int columns = count <= 4 ? count : std::max(4, static_cast<int>(std::sqrt(count * 1.6f) / 4 + 0.5f) * 4);
    const int width = columns * (CellWidth + Gap), height = (count + columns - 1) / columns * (CellHeight + Gap);
    std::vector<std::uint8_t> sheet(static_cast<std::size_t>(width) * height * 3, 255);
    std::atomic<int> next = 0;
    const auto work = [&] {
        // Each index is handed out once and cells don't overlap, so the sheet needs no lock.
        for (int i = next++; i < count; i = next++) {
            std::vector<std::uint8_t> draft;
            try {
                draft = Photograph(scenes[i]).Draft(CellWidth);
            } catch (const std::exception& error) {
                // An exception leaving a thread would end the program. The failed scene's cell
                // stays white.
                std::cerr << error.what() << "\n";
                continue;
            }
            const int left = i % columns * (CellWidth + Gap), top = i / columns * (CellHeight + Gap);
            // Relies on a draft of at least 400 rows of 300 pixels.
            for (int y = 0; y < CellHeight; ++y)
                std::copy_n(&draft[static_cast<std::size_t>(y) * CellWidth * 3], CellWidth * 3,
                            &sheet[(static_cast<std::size_t>(top + y) * width + left) * 3]);
        }
    };
    {
        // The closing brace joins the threads, so the sheet is finished before it is written.
        std::vector<std::jthread> workers;
        for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
            workers.emplace_back(work);
    }
    WriteJpeg(file, sheet, width, height, 88);
}
