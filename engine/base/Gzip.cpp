/*
 * Packs bytes into a gzip member and unpacks them again with zlib. Compress does it in one call
 * into a buffer sized beforehand; Decompress can't know the size and grows its result piece by
 * piece up to a limit. Both end the stream before they throw for bad data, so its memory is freed.
 */
#include "engine/base/Gzip.h"

#include <stdexcept>
#include <zlib.h>

namespace Engine {

namespace {

constexpr int GzipWindow = MAX_WBITS + 16; // 16 asks for the gzip form

void SetInput(z_stream& stream, std::string_view bytes)
{
    // zlib reads from here but may take a pointer that isn't const.
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream.avail_in = uInt(bytes.size());
}

}

std::string Compress(std::string_view bytes, std::uint32_t stamp)
{
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::runtime_error("no memory to compress with");
    gz_header header{};
    header.time = stamp;
    header.os = 255; // unknown
    deflateSetHeader(&stream, &header);

    // Asked for after the header is set, as the bound depends on it. With this much room one
    // deflate call can finish.
    std::string result(deflateBound(&stream, uLong(bytes.size())), '\0');
    SetInput(stream, bytes);
    stream.next_out = reinterpret_cast<Bytef*>(result.data());
    stream.avail_out = uInt(result.size());
    const int state = deflate(&stream, Z_FINISH);
    result.resize(stream.total_out);
    deflateEnd(&stream);
    if (state != Z_STREAM_END)
        throw std::runtime_error("bytes can't be compressed");
    return result;
}

std::string Decompress(std::string_view bytes, std::size_t limit)
{
    z_stream stream{};
    if (inflateInit2(&stream, GzipWindow) != Z_OK)
        throw std::runtime_error("no memory to decompress with");
    SetInput(stream, bytes);
    std::string result;
    int state = Z_OK;
    // The limit is checked between pieces, so the result outgrows it by at most 16384 bytes. Input
    // that is cut off ends the loop too, as inflate then reports that it can't go on.
    while (state == Z_OK && result.size() <= limit) {
        char piece[16384];
        stream.next_out = reinterpret_cast<Bytef*>(piece);
        stream.avail_out = sizeof piece;
        state = inflate(&stream, Z_NO_FLUSH);
        result.append(piece, sizeof piece - stream.avail_out);
    }
    inflateEnd(&stream);
    // Comes before the check of the state, which may still be Z_OK when the limit ended the loop.
    if (result.size() > limit)
        throw std::runtime_error("compressed bytes hold more than " + std::to_string(limit) + " bytes");
    if (state != Z_STREAM_END)
        throw std::runtime_error("compressed bytes are damaged or cut off");
    return result;
}

std::uint32_t Crc32(std::string_view bytes)
{
    return std::uint32_t(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

}
