/*
 * Compresses packed RGB rows with libjpeg into the draft path of a WholeFile, and publishes it
 * only once the stream has closed without an error.
 */
#include "tools/photos/PictureFile.h"

#include "tools/photos/WholeFile.h"

#include <cstdio>
#include <jpeglib.h>
#include <stdexcept>

void WriteJpeg(const std::filesystem::path& file, const std::vector<std::uint8_t>& bytes, int width, int height,
               int quality)
{
    WholeFile whole(file);
    std::FILE* stream = std::fopen(whole.Draft().c_str(), "wb");
    if (!stream)
        throw std::runtime_error(file.string() + ": can't be written");
    jpeg_error_mgr errors;
    jpeg_compress_struct jpeg;
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    jpeg_stdio_dest(&jpeg, stream);
    jpeg.image_width = static_cast<JDIMENSION>(width);
    jpeg.image_height = static_cast<JDIMENSION>(height);
    jpeg.input_components = 3;
    jpeg.in_color_space = JCS_RGB;
    // The defaults depend on the colour space set above and overwrite quality and coding options,
    // so those follow.
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, quality, TRUE);
    jpeg.optimize_coding = TRUE;
    jpeg_start_compress(&jpeg, TRUE);
    while (jpeg.next_scanline < jpeg.image_height) {
        // Rows lie width * 3 bytes apart without padding; libjpeg's row type isn't const, but
        // compressing only reads them.
        JSAMPROW row = const_cast<JSAMPROW>(bytes.data() + static_cast<std::size_t>(jpeg.next_scanline) * width * 3);
        jpeg_write_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    // Closing flushes the buffer, so a full disk may first show here.
    if (std::fclose(stream) != 0)
        throw std::runtime_error(file.string() + ": can't be written whole");
    whole.Publish();
}
