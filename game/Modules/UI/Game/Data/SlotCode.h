#pragma once

namespace Lumara {

// What stands in a slot while a board is played: nothing, a rocket, a clock, or a good as ten times its kind, plus one
// when it is disguised.
namespace SlotCode {

constexpr int Empty = -1;
constexpr int Rocket = 1000001;
constexpr int Clock = 1000002;

constexpr bool IsBoost(int code)
{
    return code == Rocket || code == Clock;
}
constexpr bool IsGood(int code)
{
    return code > 0 && !IsBoost(code);
}
constexpr int OfGood(int kind, bool isDisguised = false)
{
    return kind * 10 + (isDisguised ? 1 : 0);
}
// The kind of a good; rockets, clocks and empty slots keep their codes.
constexpr int Kind(int code)
{
    return IsGood(code) ? code / 10 : code;
}
constexpr bool IsDisguised(int code)
{
    return IsGood(code) && code % 10 == 1;
}

}

}
