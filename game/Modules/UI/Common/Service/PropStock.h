#pragma once

#include "game/Modules/UI/Common/Data/PropEnumType.h"

namespace Lumara {

struct QelUserData;

// The props of the board in a player's record. Each is counted twice: what was won or bought, and uses that are free,
// which go first. Other kinds are none of its business.
class PropStock
{
public:
    static void Begin(QelUserData& player); // what the designers give to a new one

    static int Owned(const QelUserData& player, PropEnumType kind); // without free ones
    static int Free(const QelUserData& player, PropEnumType kind);

    static void Add(QelUserData& player, PropEnumType kind, int count); // negative ones are used
    static void Set(QelUserData& player, PropEnumType kind, int value);
};

}
