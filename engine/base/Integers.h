#pragma once

#include "engine/base/Type.h"

namespace Engine {

// Calls `f` with a 0 of the C++ type of a whole number's kind; false for all other kinds.
template <class F>
bool WithInteger(TypeKind kind, F f)
{
    switch (kind) {
    case TypeKind::Int8:
        f(std::int8_t());
        return true;
    case TypeKind::UInt8:
        f(std::uint8_t());
        return true;
    case TypeKind::Int16:
        f(std::int16_t());
        return true;
    case TypeKind::UInt16:
        f(std::uint16_t());
        return true;
    case TypeKind::Int32:
        f(std::int32_t());
        return true;
    case TypeKind::UInt32:
        f(std::uint32_t());
        return true;
    case TypeKind::Int64:
        f(std::int64_t());
        return true;
    case TypeKind::UInt64:
        f(std::uint64_t());
        return true;
    default:
        return false;
    }
}

}
