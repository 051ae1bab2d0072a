#pragma once

#include "tools/art/Sprite.h"

#include <vector>

// Finds a place for every sprite on as few pages as possible and paints the pages.
class AtlasPacker
{
public:
    static constexpr int PageSize = 1024;
    static constexpr int Padding = 3;

    // Writes page and position into the sprites.
    void Pack(std::vector<Sprite>& sprites);
    std::vector<Picture> PaintPages(const std::vector<Sprite>& sprites) const;

private:
    // The upper outline of what a page holds so far, as its height above every column.
    struct Page
    {
        std::vector<int> heights = std::vector<int>(PageSize);
        int used = 0;
    };

    static bool Place(Page& page, int width, int height, Sprite& sprite);

    std::vector<Page> mPages;
};
