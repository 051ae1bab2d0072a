#pragma once

#include "engine/base/Enum.h"

namespace Lumara {

// The kinds of shelves, with their numbers in the level files.
enum class ContainerType : int
{
    NORMAL = 0,
    BOTTOM_UP_MOVE = 1,
    UP_BOTTOM_MOVE = 2,
    RIGHT_LEFT_MOVE = 3,
    LEFT_RIGHT_MOVE = 4,
    DROP = 5,
    SINGLE = 6,
    BOTTOM_Up_MOVE_SINGLE = 8,
    UP_BOTTOM_MOVE_SINGLE = 9,
};

// What a kind of shelf is like. A level may name one that the game doesn't know: it has no layout.
struct ShelfKind
{
    ContainerType type;
    char sign = 0;          // in the drawings of Levels.txt
    int slots = 3;          // one alone is to take from, never to put into
    int across = 0, up = 0; // travels to the right (1) or left (-1), upwards (1) or downwards (-1), round and round
    const char *top = nullptr, *bottom = nullptr; // layouts in Modules/Game/Pieces; some carry their own wood
    bool hasPadlock = false;                      // at times: nothing would ever open one on the others
    bool dropsAway = false;                       // leaves when it is empty, and those above it fall
};

inline constexpr ShelfKind ShelfKinds[] = {
    {ContainerType::NORMAL, 'o', 3, 0, 0, "CommonShelveTop", "CommonShelveBottom", true},
    {ContainerType::BOTTOM_UP_MOVE, '^', 3, 0, 1, "CommonShelveTop", "CommonShelveBottom", true},
    {ContainerType::UP_BOTTOM_MOVE, 'v', 3, 0, -1, "CommonShelveTop", "CommonShelveBottom", true},
    {ContainerType::RIGHT_LEFT_MOVE, '<', 3, -1, 0, "LineShelve"},
    {ContainerType::LEFT_RIGHT_MOVE, '>', 3, 1, 0, "LineShelve"},
    {ContainerType::DROP, 'd', 3, 0, 0, "CommonShelveTop", "CommonShelveBottom", true, true},
    {ContainerType::SINGLE, '1', 1, 0, 0, "SingleShelve"},
    {ContainerType::BOTTOM_Up_MOVE_SINGLE, 'u', 1, 0, 1, "SingleMoveShelveTop", "SingleMoveShelveBottom"},
    {ContainerType::UP_BOTTOM_MOVE_SINGLE, 'n', 1, 0, -1, "SingleMoveShelveTop", "SingleMoveShelveBottom"},
};

constexpr ShelfKind KindOf(ContainerType type)
{
    for (const ShelfKind& kind : ShelfKinds) {
        if (kind.type == type)
            return kind;
    }
    return {type};
}

constexpr bool IsKnown(ContainerType type)
{
    return KindOf(type).top != nullptr;
}
constexpr int SlotCount(ContainerType type)
{
    return KindOf(type).slots;
}
constexpr bool IsSingle(ContainerType type)
{
    return SlotCount(type) == 1;
}
constexpr bool MovesVertically(ContainerType type)
{
    return KindOf(type).up != 0;
}
constexpr bool MovesSideways(ContainerType type)
{
    return KindOf(type).across != 0;
}
constexpr bool DropsAway(ContainerType type)
{
    return KindOf(type).dropsAway;
}
constexpr bool HasLockOverlay(ContainerType type)
{
    return KindOf(type).hasPadlock;
}

enum class LevelGamePlayType : int
{
    NORMAL = 0,
    DROP = 1
};
ENUM_NAMES(LevelGamePlayType, NORMAL, DROP)

}
