#pragma once

#include <string>

namespace Kit {
class Tables;
}

// What the studio may publish while a payment is on its way.
enum class Change
{
    None,
    OtherNumbers, // the item is gone, and what is sold in its place has a new number
    OtherItems,   // the item is still there, but whoever sold it sells another one
    HalfFigures,  // of all rewards, and of how long things last
    HigherLevels, // open what was open before
    TwoDays,      // are all that is sold of three
    AYear,        // is as long as the club is sold for, and no more for ever
};

// The designers' tables as they are after that.
class NewerTables
{
public:
    static Kit::Tables& After(Change change);
};
