#pragma once

#include "game/Modules/UI/Common/Data/Days.h"

#include <algorithm>

namespace Lumara {

// When something is on, in milliseconds of the game's clock. Designers write hours; fewer than one would begin and end
// all the time, so one is the least.
struct OfferWindow
{
    std::int64_t Start = 0, End = 0;

    static OfferWindow From(std::int64_t start, std::int64_t hours)
    {
        return {start, start + std::max<std::int64_t>(hours, 1) * Days::Hour};
    }
    static OfferWindow FromNow(std::int64_t hours) { return From(Qel::QelTimeUtils::CurrentTimeMillis(), hours); }
    static OfferWindow Always() { return {0, INT64_MAX}; }

    bool IsOpen() const { return !IsOver() && Qel::QelTimeUtils::CurrentTimeMillis() >= Start; }
    bool IsOver() const { return Qel::QelTimeUtils::CurrentTimeMillis() >= End; }
};
}
