#include "engine/draw/OpaquePixels.h"

#include "engine/draw/Picture.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

bool IsAllOpaque(const Picture& picture)
{
    std::uint8_t common = 255;
    for (std::size_t i = 3; i < picture.pixels.size(); i += 4)
        common &= picture.pixels[i];
    return common == 255;
}

}

OpaquePixels::OpaquePixels(const Picture& picture) : mIsAll(IsAllOpaque(picture))
{
    if (mIsAll)
        return;
    mColumns = picture.width / 2;
    mRows = picture.height / 2;
    mBlocks.reserve(std::size_t(mColumns) * std::size_t(mRows));
    for (int row = 0; row < mRows; ++row) {
        const std::uint8_t *upper = picture.At(0, row * 2), *lower = picture.At(0, row * 2 + 1);
        for (int column = 0; column < mColumns; ++column, upper += 8, lower += 8)
            mBlocks.push_back((upper[3] & upper[7] & lower[3] & lower[7]) == 255);
    }
}

OpaquePixels OpaquePixels::All()
{
    OpaquePixels all;
    all.mIsAll = true;
    return all;
}

bool OpaquePixels::Has(const Rect& pixels) const
{
    if (mIsAll)
        return true;
    const int left = int(std::floor(pixels.x - 0.5f)) / 2, top = int(std::floor(pixels.y - 0.5f)) / 2;
    const int right = int(std::floor(pixels.Right() + 0.5f)) / 2, bottom = int(std::floor(pixels.Top() + 0.5f)) / 2;
    if (right >= mColumns || bottom >= mRows)
        return false;
    for (int row = std::max(top, 0); row <= bottom; ++row) {
        for (int column = std::max(left, 0); column <= right; ++column) {
            if (!IsBlock(column, row))
                return false;
        }
    }
    return true;
}

}
