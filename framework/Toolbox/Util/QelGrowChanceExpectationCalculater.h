#pragma once

#include "engine/scene/Component.h"

namespace Qel {

// Works out for designers how many tries it takes on average until something happens whose chance grows with every
// failure. They write the rates as texts and read the answer as one.
class QelGrowChanceExpectationCalculater : public Engine::Component
{
public:
    double GrowRate = 0, MinRate = 0, MaxRate = 0, Expectation = 0;
    std::uint32_t MaxCaculateTimes = 0;
    std::string SGrowRate, SMinRate, SMaxRate, SExpectation;

    void CalculateExpectation(); // does nothing when a rate is no number

    static void Describe(auto& d)
    {
        using Self = QelGrowChanceExpectationCalculater;
        d.template Base<Component>();
        d.Field("GrowRate", &Self::GrowRate);
        d.Field("MinRate", &Self::MinRate);
        d.Field("MaxRate", &Self::MaxRate);
        d.Field("Expectation", &Self::Expectation);
        d.Field("MaxCaculateTimes", &Self::MaxCaculateTimes);
        d.Field("SGrowRate", &Self::SGrowRate);
        d.Field("SMinRate", &Self::SMinRate);
        d.Field("SMaxRate", &Self::SMaxRate);
        d.Field("SExpectation", &Self::SExpectation);
        d.Method("CalculateExpectation", &Self::CalculateExpectation);
    }
};

}
