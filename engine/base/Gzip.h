#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

namespace Engine {

// One gzip member. `stamp` fills the four bytes of its time, the lowest first: some servers know their clients by it.
std::string Compress(std::string_view bytes, std::uint32_t stamp = 0);

// Throws for damaged bytes and for a content of more than `limit` bytes, however small it came.
std::string Decompress(std::string_view bytes, std::size_t limit = 64 << 20);

// Finds damage, not deceit.
std::uint32_t Crc32(std::string_view bytes);

}
