/*
 * Packs sprites by the outline of what each page already holds, the tallest first, and then copies
 * their pixels onto the pages. Pack decides the places and keeps the outlines in mPages;
 * PaintPages reads both, so it needs the same sprites after a Pack.
 */
#include "tools/art/AtlasPacker.h"

#include <algorithm>
#include <cstring>
#include <stdexcept>

void AtlasPacker::Pack(std::vector<Sprite>& sprites)
{
    std::vector<Sprite*> order;
    for (Sprite& sprite : sprites)
        order.push_back(&sprite);
    // Sorting pointers leaves the caller's order alone, and the stable sort keeps equal heights in
    // that order, so the same input gives the same atlas.
    std::stable_sort(order.begin(), order.end(),
                     [](const Sprite* a, const Sprite* b) { return a->picture.height > b->picture.height; });
    mPages.clear();
    for (Sprite* sprite : order) {
        const int width = sprite->picture.width + 2 * Padding, height = sprite->picture.height + 2 * Padding;
        if (width > PageSize || height > PageSize)
            throw std::runtime_error("sprite '" + sprite->name + "' is larger than a page");
        std::size_t page = 0;
        while (page < mPages.size() && !Place(mPages[page], width, height, *sprite))
            ++page;
        // The size check above makes sure that an empty page has room, so this call succeeds.
        if (page == mPages.size())
            Place(mPages.emplace_back(), width, height, *sprite);
        sprite->page = static_cast<int>(page);
    }
}

// The lowest place that is wide enough, the leftmost among equals.
bool AtlasPacker::Place(Page& page, int width, int height, Sprite& sprite)
{
    int bestTop = PageSize, bestLeft = -1;
    for (int left = 0; left + width <= PageSize; ++left) {
        const auto from = page.heights.begin() + left;
        const int top = *std::max_element(from, from + width);
        if (top < bestTop)
            bestTop = top, bestLeft = left;
    }
    if (bestLeft < 0 || bestTop + height > PageSize)
        return false;
    // The whole width rises to one level, and hollows below it are lost to later sprites. A 10 by
    // 20 picture takes 16 by 26 with its padding: on an empty page it lands at 3, 3 and raises
    // columns 0 to 15 to 26.
    std::fill_n(page.heights.begin() + bestLeft, width, bestTop + height);
    page.used = std::max(page.used, bestTop + height);
    sprite.x = bestLeft + Padding;
    sprite.y = bestTop + Padding;
    return true;
}

std::vector<Picture> AtlasPacker::PaintPages(const std::vector<Sprite>& sprites) const
{
    std::vector<Picture> pages;
    // Only the used height is painted, rounded up to a multiple of four: 26 becomes 28.
    for (const Page& page : mPages)
        pages.emplace_back(PageSize, (page.used + 3) / 4 * 4);
    for (const Sprite& sprite : sprites) {
        const Picture& picture = sprite.picture;
        Picture& page = pages[static_cast<std::size_t>(sprite.page)];
        for (int y = -Padding; y < picture.height + Padding; ++y) {
            // Clamping repeats the outermost pixels into the padding, so smooth scaling at an edge
            // meets the sprite's own colours and not a neighbour's.
            const int fromY = std::clamp(y, 0, picture.height - 1);
            for (int x = -Padding; x < picture.width + Padding; ++x)
                std::memcpy(page.At(sprite.x + x, sprite.y + y), picture.At(std::clamp(x, 0, picture.width - 1), fromY),
                            4);
        }
    }
    return pages;
}
