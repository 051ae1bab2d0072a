#pragma once

#include <filesystem>
#include <vector>

// Paints small drafts of many scenes side by side, to see at a glance which of them look alike.
void PaintSheet(const std::vector<std::filesystem::path>& scenes, const std::filesystem::path& file);
