#include "engine/draw/JpegReader.h"

#include <stdexcept>

namespace Engine {

JpegReader::JpegReader(std::string_view bytes) : mBytes(bytes)
{
    mJpeg.err = jpeg_std_error(&mErrors);
    mErrors.error_exit = [](j_common_ptr jpeg) { std::longjmp(static_cast<Errors*>(jpeg->err)->end, 1); };
    mErrors.output_message = [](j_common_ptr) {};
}

JpegReader::~JpegReader()
{
    jpeg_destroy_decompress(&mJpeg);
}

template <class F>
void JpegReader::Try(F step)
{
    if (setjmp(mErrors.end) == 0)
        return step();
    char reason[JMSG_LENGTH_MAX];
    mErrors.format_message(reinterpret_cast<j_common_ptr>(&mJpeg), reason);
    throw std::runtime_error(reason);
}

// Each goes through all pixels once more, and takes but a few bytes. Ten make a picture that comes into focus.
void JpegReader::CheckScans() const
{
    constexpr int Most = 100;
    constexpr std::string_view Start = "\xFF\xDA";
    int scans = 0;
    for (std::size_t place = 0; (place = mBytes.find(Start, place)) != std::string_view::npos; place += Start.size()) {
        if (++scans > Most)
            throw std::runtime_error("it never comes to an end");
    }
}

Picture JpegReader::Read(int width)
{
    CheckScans();
    Try([this] {
        jpeg_create_decompress(&mJpeg);
        jpeg_mem_src(&mJpeg, reinterpret_cast<const unsigned char*>(mBytes.data()), mBytes.size());
        jpeg_read_header(&mJpeg, TRUE);
    });
    Picture::CheckSides(mJpeg.image_width, mJpeg.image_height); // some are kept whole, however small we want them
    Try([this, width] {
        mJpeg.out_color_space = JCS_EXT_RGBA;
        mJpeg.scale_num = mJpeg.scale_denom = 8;
        while (width > 0 && mJpeg.scale_num > 1 && mJpeg.image_width * (mJpeg.scale_num - 1) / 8 >= unsigned(width))
            --mJpeg.scale_num;
        jpeg_start_decompress(&mJpeg);
    });
    Picture picture(int(mJpeg.output_width), int(mJpeg.output_height));
    Try([this, &picture] {
        while (mJpeg.output_scanline < mJpeg.output_height) {
            JSAMPROW row = picture.At(0, int(mJpeg.output_scanline));
            jpeg_read_scanlines(&mJpeg, &row, 1);
        }
    });
    return picture;
}

}
