#pragma once

#include "engine/base/Geometry.h"

#include <cstdint>
#include <vector>

namespace Engine {

struct Picture;

// Where a picture hides all that lies below it. Told in blocks of two by two pixels, so a single opaque one counts for
// nothing.
class OpaquePixels
{
public:
    OpaquePixels() = default; // none
    explicit OpaquePixels(const Picture& picture);
    static OpaquePixels All();

    // Whether a rectangle of pixels, from the top left, is opaque to its very edge, where the neighbours shine in.
    bool Has(const Rect& pixels) const;

private:
    bool IsBlock(int column, int row) const
    {
        return mBlocks[std::size_t(row) * std::size_t(mColumns) + std::size_t(column)];
    }

    bool mIsAll = false;
    int mColumns = 0, mRows = 0;
    std::vector<bool> mBlocks;
};

}
