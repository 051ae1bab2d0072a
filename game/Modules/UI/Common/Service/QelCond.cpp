#include "game/Modules/UI/Common/Service/QelCond.h"

#include "game/Component/QelAnalyticsService.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"

#include <algorithm>

namespace Lumara {

namespace {

std::vector<Kit::ConditionName>& Figures()
{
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

bool QelCond::Holds(const std::string& condition, const Place& place, bool ifBroken)
{
    if (condition.empty())
        return true;
    const auto answer = QelCommonService::Instance().mAssemblyTypeResolver.Evaluate(condition);
    if (!answer.IsError())
        return answer.isTrue;
    QelAnalyticsService::Instance().SendPack_ContError(place.value, place.type, condition, int(place.form));
    return ifBroken;
}

}
