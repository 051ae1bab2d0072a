#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Strings.h"

namespace Qel {

// Small steps that controls have in common.
class QelControlUtils
{
public:
    // "a,,b" has two entries.
    static std::vector<std::string> GetStrList(std::string_view data)
    {
        std::vector<std::string> pieces = Engine::Split(data, ',');
        std::erase(pieces, "");
        return pieces;
    }

    static void BoolCallback(bool flag, const Engine::Action& trueCallback, const Engine::Action& falseCallback)
    {
        (flag ? trueCallback : falseCallback)();
    }
};

}
