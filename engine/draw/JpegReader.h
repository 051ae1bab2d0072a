#pragma once

#include "engine/draw/Picture.h"

#include <csetjmp>
#include <cstdio>
#include <jpeglib.h>

namespace Engine {

// Reads a JPEG, smaller ones in a fraction of the time: the format allows each eighth of the full size.
class JpegReader
{
public:
    explicit JpegReader(std::string_view bytes);
    ~JpegReader();
    JpegReader(const JpegReader&) = delete;

    static bool IsJpeg(std::string_view bytes) { return bytes.starts_with("\xFF\xD8"); }

    // As small as it can be with so many pixels' width; 0 for the full size. Throws with the reason.
    Picture Read(int width);

private:
    // Does what may fail within the library, which then jumps back to here: `step` must own nothing.
    template <class F>
    void Try(F step);
    void CheckScans() const;

    jpeg_decompress_struct mJpeg{};
    struct Errors : jpeg_error_mgr
    {
        std::jmp_buf end;
    } mErrors{};
    std::string_view mBytes;
};

}
