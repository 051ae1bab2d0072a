/*
 * Collects the named figures that services register and evaluates written conditions against them.
 * RegisteredFigures objects fill one shared list, Vocabulary hands that list to a Kit::Conditions,
 * and Answer asks the one held by QelCommonService. Holds builds on Answer and adds the report.
 */
#include "game/Modules/UI/Common/Service/QelCond.h"

#include "game/Component/QelAnalyticsService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"

#include <algorithm>

namespace Lumara {

namespace {

std::vector<Kit::ConditionName>& Figures()
{
    // Made at first use, because registrations in other source files run before main in no fixed
    // order.
    static std::vector<Kit::ConditionName> figures;
    return figures;
}

}

RegisteredFigures::RegisteredFigures(std::vector<Kit::ConditionName> figures)
{
    std::ranges::move(figures, std::back_inserter(Figures()));
}

Kit::Conditions QelCond::Vocabulary()
{
    return {"Lumara.QelCond", Figures()};
}

std::optional<bool> QelCond::Answer(const std::string& condition)
{
    if (condition.empty())
        return true;
    const auto answer = QelCommonService::Instance().mAssemblyTypeResolver.Evaluate(condition);
    // An error becomes nullopt and not false, so Holds can tell a broken condition from one that
    // is simply not met.
    return answer.IsError() ? std::nullopt : std::optional(answer.isTrue);
}

bool QelCond::Holds(const std::string& condition, const Place& place)
{
    const std::optional<bool> answer = Answer(condition);
    if (!answer)
        QelAnalyticsService::Instance().SendPack_ContError(place.value, place.type, condition, int(place.form));
    return answer.value_or(false);
}

}
