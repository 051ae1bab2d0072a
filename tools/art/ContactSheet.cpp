/*
 * Lays sprites out in rows on sheets of a fixed size, each with its name below, and saves every
 * sheet as a PNG. Add returns false when a sheet is full; WriteContactSheets then saves it and
 * offers the same sprite to a new one. Without sprites no file is written.
 */
#include "tools/art/ContactSheet.h"

#include <algorithm>

namespace {

constexpr int Width = 1600, Height = 1600, Gap = 16, Label = 20;

// One sheet that is filled row by row.
class Sheet
{
public:
    Sheet()
        : mSurface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, Width, Height), cairo_surface_destroy),
          mContext(cairo_create(mSurface.get()), cairo_destroy)
    {
        cairo_set_source_rgb(mContext.get(), 0.80, 0.88, 0.92);
        cairo_paint(mContext.get());
        cairo_select_font_face(mContext.get(), "Quicksand", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
        cairo_set_font_size(mContext.get(), 14);
    }

    bool Add(const Sprite& sprite)
    {
        // Eight pixels are set aside for each byte of the name, so a sprite 40 wide with a name of
        // 10 bytes takes 80.
        const int width = std::max(sprite.picture.width, static_cast<int>(sprite.name.size()) * 8);
        // A sprite wider than the sheet stays at the start of its row and is cut off at the edge.
        if (mX + width > Width && mX > Gap)
            mX = Gap, mY += mRow + Gap, mRow = 0;
        // The first row takes a sprite of any height. If an empty sheet could refuse one,
        // WriteContactSheets would start new sheets forever.
        if (mY + sprite.picture.height + Label > Height && mY > Gap)
            return false;
        const CairoSurface picture = sprite.picture.ToSurface();
        cairo_set_source_surface(mContext.get(), picture.get(), mX, mY);
        cairo_paint(mContext.get());
        cairo_set_source_rgb(mContext.get(), 0.29, 0.17, 0.27);
        cairo_move_to(mContext.get(), mX, mY + sprite.picture.height + Label - 5);
        cairo_show_text(mContext.get(), sprite.name.c_str());
        mX += width + Gap;
        mRow = std::max(mRow, sprite.picture.height + Label);
        return true;
    }

    void Write(const std::string& path) { cairo_surface_write_to_png(mSurface.get(), path.c_str()); }

private:
    CairoSurface mSurface;
    CairoContext mContext;
    int mX = Gap, mY = Gap, mRow = 0;
};

}

void WriteContactSheets(const std::string& prefix, const std::vector<Sprite>& sprites)
{
    int number = 0;
    for (std::size_t next = 0; next < sprites.size();) {
        Sheet sheet;
        while (next < sprites.size() && sheet.Add(sprites[next]))
            ++next;
        sheet.Write(prefix + "_" + std::to_string(number++) + ".png");
    }
}
