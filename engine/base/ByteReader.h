#pragma once

#include "engine/base/Format.h"

#include <cstring>
#include <stdexcept>

namespace Engine {

// Takes numbers and texts off the front of a binary file, which are little-endian like every machine the game runs on.
// Throws where too little is left.
class ByteReader
{
public:
    explicit ByteReader(std::string_view bytes) : mRest(bytes) {}

    bool IsAtEnd() const { return mRest.empty(); }

    std::string_view Take(std::size_t count)
    {
        if (count > mRest.size())
            throw std::runtime_error(Format("{0} bytes are wanted, {1} are left", count, mRest.size()));
        const std::string_view taken = mRest.substr(0, count);
        mRest.remove_prefix(count);
        return taken;
    }

    template <class T>
    T Read()
    {
        T value;
        std::memcpy(&value, Take(sizeof value).data(), sizeof value);
        return value;
    }

    // A whole number of seven bits a byte, the lowest first.
    std::uint32_t ReadPacked()
    {
        std::uint64_t number = 0;
        for (int shift = 0; shift < 35; shift += 7) {
            const auto byte = Read<std::uint8_t>();
            number |= std::uint64_t(byte & 127) << shift;
            if (byte < 128 && number <= UINT32_MAX)
                return std::uint32_t(number);
        }
        throw std::runtime_error("a number has more than 32 bits");
    }

private:
    std::string_view mRest;
};

}
