#pragma once

#include <cstdint>
#include <span>

// What a player sees who looks at an offer.
struct ShownOffer
{
    const char* name;
    double longest;        // hours
    std::int64_t (*end)(); // 0 while there is none

    double HoursLeft() const;

    static std::span<const ShownOffer> All();
};
