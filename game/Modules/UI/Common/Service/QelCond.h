#pragma once

#include "game/Extension/UIFormId.h"
#include "kit/conditions/Conditions.h"

#include <optional>

namespace Lumara {

// The conditions that designers write into tables and remote texts: "QelCond.Day_gold_use >= 500 && QelCond.User_Pay ==
// 0". They can ask for the figures that services have registered and for nothing else; each is read anew every time.
// Yes and no are 1 and 0.
class QelCond
{
public:
    // What a condition stands in, for the statistics of broken ones.
    struct Place
    {
        UIFormId form{};
        std::string value = "0";
        int type = 0;
    };
    // One that can't be answered doesn't hold, and is told to statistics.
    static bool Holds(const std::string& condition, const Place& place);
    // The same in silence: nothing where there is no answer. An empty condition holds.
    static std::optional<bool> Answer(const std::string& condition);

    static Kit::Conditions Vocabulary();
};

// Figures of a service, registered in its source file:
//
//     const RegisteredFigures sFigures({{"User_Pay", [] { return QelShopService::Instance().GetPaySuccessCount(); }}});
class RegisteredFigures
{
public:
    explicit RegisteredFigures(std::vector<Kit::ConditionName> figures);
};

}
