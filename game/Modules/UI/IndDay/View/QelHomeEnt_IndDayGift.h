#pragma once

#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Lumara {

// Leads to the series that are offered side by side, as long as one of them is left to buy.
class QelHomeEnt_IndDayGift : public QelCommonEntBase
{
public:
    bool IsUnlock() override;
    std::int64_t EndTime() override;

    void OnCreated() override;

    static void Describe(auto& d) { d.template Base<QelCommonEntBase>(); }
};

}
