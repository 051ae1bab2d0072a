/*
 * Adds up, try by try, the number of the try times the chance that it is the first to succeed,
 * then logs the sum and its inverse.
 */
#include "framework/Toolbox/Util/QelGrowChanceExpectationCalculater.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"

#include <algorithm>

namespace Qel {

static const Engine::RegisteredComponent<QelGrowChanceExpectationCalculater>
    sCalculater("QelGrowChanceExpectationCalculater");

void QelGrowChanceExpectationCalculater::CalculateExpectation()
{
    const auto grow = Engine::ParseDouble(SGrowRate), min = Engine::ParseDouble(SMinRate),
               max = Engine::ParseDouble(SMaxRate);
    // All three are checked before a field changes, so one bad text leaves the earlier result as
    // it was.
    if (!grow || !min || !max)
        return;
    GrowRate = *grow;
    MinRate = *min;
    MaxRate = std::min(*max, 1.0);

    Expectation = 0;
    double failedSoFar = 1, rate = 0;
    // With a minimum and a growth of 0.5 and a maximum of 1, the tries add 1 · 0.5 · 1 and 2 · 1 ·
    // 0.5, together 1.5. A rate of 1 ends the loop, since no try can follow it.
    for (std::uint32_t time = 1; time <= MaxCaculateTimes && rate < 1; ++time) {
        rate = std::min(MinRate + GrowRate * (time - 1), MaxRate);
        Expectation += time * rate * failedSoFar;
        failedSoFar *= 1 - rate;
    }
    SExpectation = Engine::Format("{0}", Expectation);
    Engine::LogInfo("Expected number of times:" + SExpectation);
    Engine::LogInfo(Engine::Format("Expected probability:{0}", Expectation > 0 ? 1 / Expectation : 0));
}

}
