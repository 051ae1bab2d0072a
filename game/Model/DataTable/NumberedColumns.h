/*
 * Gives checked access to a row's numbered members, either by the number in the name or by place;
 * both ways meet in At, which throws outside the range.
 */
#pragma once

#include "engine/base/Format.h"

#include <array>
#include <stdexcept>
#include <string_view>

namespace Lumara {

// Columns of a row that differ only by the number at the end of their names.
template <class T, std::size_t N>
class NumberedColumns
{
public:
    NumberedColumns(std::string_view group, int firstNumber, std::array<const T*, N> columns)
        : mGroup(group), mFirstNumber(firstNumber), mColumns(columns)
    {
    }

    int Count() const { return int(N); }
    // With a first number of 1 and three columns, id 3 is place 2 and id 4 throws. Subtracting in
    // 64 bits keeps the lowest int from overflowing.
    const T& Get(int id) const { return At(std::int64_t(id) - mFirstNumber, "Get{0} with invalid id '{1}'.", id); }
    const T& GetAt(int index) const { return At(index, "Get{0}At with invalid index '{1}'.", index); }

private:
    const T& At(std::int64_t place, std::string_view message, int asked) const
    {
        if (place < 0 || place >= std::int64_t(N))
            throw std::out_of_range(Engine::Format(message, mGroup, asked));
        return *mColumns[std::size_t(place)];
    }

    std::string_view mGroup;
    int mFirstNumber;
    // These point into the row, so this object must not outlive it.
    std::array<const T*, N> mColumns;
};

}
