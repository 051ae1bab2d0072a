#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// The kinds of shelves, with their numbers in the level files.
enum class ContainerType : int
{
    NORMAL = 0,
    BOTTOM_UP_MOVE = 1, // a column that travels upwards, round and round
    UP_BOTTOM_MOVE = 2,
    RIGHT_LEFT_MOVE = 3, // a row that travels to the left
    LEFT_RIGHT_MOVE = 4,
    DROP = 5,   // leaves when it is empty, and those above it fall
    SINGLE = 6, // one slot to take from, never to put into
    BOTTOM_Up_MOVE_SINGLE = 8,
    UP_BOTTOM_MOVE_SINGLE = 9,
};
ENUM_NAMES(ContainerType, NORMAL, BOTTOM_UP_MOVE, UP_BOTTOM_MOVE, RIGHT_LEFT_MOVE, LEFT_RIGHT_MOVE, DROP, SINGLE,
           BOTTOM_Up_MOVE_SINGLE, UP_BOTTOM_MOVE_SINGLE)

constexpr bool IsSingle(ContainerType type)
{
    return type == ContainerType::SINGLE || type == ContainerType::BOTTOM_Up_MOVE_SINGLE ||
           type == ContainerType::UP_BOTTOM_MOVE_SINGLE;
}
constexpr int SlotCount(ContainerType type)
{
    return IsSingle(type) ? 1 : 3;
}
constexpr bool MovesVertically(ContainerType type)
{
    return type == ContainerType::BOTTOM_UP_MOVE || type == ContainerType::UP_BOTTOM_MOVE ||
           type == ContainerType::BOTTOM_Up_MOVE_SINGLE || type == ContainerType::UP_BOTTOM_MOVE_SINGLE;
}
constexpr bool MovesSideways(ContainerType type)
{
    return type == ContainerType::RIGHT_LEFT_MOVE || type == ContainerType::LEFT_RIGHT_MOVE;
}
// Only these can carry a padlock: nothing would ever open one on the others.
constexpr bool HasLockOverlay(ContainerType type)
{
    return type == ContainerType::NORMAL || type == ContainerType::BOTTOM_UP_MOVE ||
           type == ContainerType::UP_BOTTOM_MOVE || type == ContainerType::DROP;
}

enum class LevelGamePlayType : int
{
    NORMAL = 0,
    DROP = 1
};
ENUM_NAMES(LevelGamePlayType, NORMAL, DROP)

}
