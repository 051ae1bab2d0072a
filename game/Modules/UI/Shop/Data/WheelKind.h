#pragma once

namespace Lumara {

// What a turn of a wheel costs, or what is special about it: the column UI.
enum class WheelKind : int
{
    Free = 0, // the first one of the day; then videos pay
    Diamond = 2,
    Family = 2000 // gives families of goods
};

}
