#pragma once

#include "engine/base/Geometry.h"
#include "engine/draw/OpaquePixels.h"
#include "engine/draw/Picture.h"

#include <cstdint>
#include <memory>

namespace Engine {

// A picture in graphics memory. It gets there when it is first drawn, so textures can be made on any thread and without
// any screen. Pages of atlases and glyphs share one array of pages, which is why a whole form is drawn in one call.
class Texture
{
public:
    // A page lies in the shared array and is PageSize wide and high; smaller pictures fill its upper left corner.
    static constexpr int PageSize = 1024;
    static std::shared_ptr<Texture> FromPicture(Picture picture);
    static std::shared_ptr<Texture> Page(Picture picture);
    // Filled by drawing into it or by Replace.
    static std::shared_ptr<Texture> Empty(int width, int height);

    ~Texture();
    Texture(const Texture&) = delete;

    int Width() const { return mWidth; }
    int Height() const { return mHeight; }
    // The part of the texture that a rectangle of pixels (from the top left) covers, from 0 to 1.
    Rect Part(const Rect& pixels) const;

    // New pixels for a part of the texture or all of it.
    void Replace(int x, int y, Picture picture);

    // How opaque one pixel is, from 0 to 1. It waits for the graphics card: for touches, not for every frame. What
    // nobody has painted yet counts as opaque.
    float AlphaAt(int x, int y) const;

    // All of its pixels, which waits for the graphics card too.
    Picture Read() const;

    // Whether a part of it, from 0 to 1, hides all that lies below; never before its pixels are in graphics memory.
    bool IsOpaque(const Rect& part) const;
    // For one that is painted rather than loaded.
    void SetIsOpaque(bool isOpaque) { mOpaque = isOpaque ? OpaquePixels::All() : OpaquePixels(); }

    // --- For drawing, with a graphics context

    // Textures with the same number are drawn in one call.
    std::uint32_t Batch() const { return mBatch; }
    int Layer() const { return mLayer; }
    // Sends everything that is pending, of all textures; true when there was anything.
    static bool UploadAll() { return Upload(SIZE_MAX); }
    // The same, but of large pictures no more than so many: each takes a good part of a frame.
    static bool Upload(std::size_t mostLarge);
    unsigned GraphicsName() const; // of the array that holds it

    // What all textures together ask of the graphics memory, in bytes.
    static std::size_t TotalSize();

private:
    Texture(int width, int height, bool isPage);

    void Send();
    bool IsLarge() const;
    Picture ReadSent(int x, int y, int width, int height) const;

    struct Pending
    {
        int x, y;
        Picture picture;
    };

    int mWidth, mHeight;
    bool mIsPage;
    std::uint32_t mBatch = 0;
    int mLayer = 0;
    unsigned mOwnName = 0;
    std::vector<Pending> mPending;
    OpaquePixels mOpaque;
};

// Releases what textures destroyed on other threads or between frames held; called once a frame by the renderer.
void CollectTextures();

}
