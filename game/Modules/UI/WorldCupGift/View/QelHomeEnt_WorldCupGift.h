#pragma once

#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Lumara {

// Leads to the single series while it is offered.
class QelHomeEnt_WorldCupGift : public QelCommonEntBase
{
public:
    void OnCreated() override;
    bool IsUnlock() override;
    std::int64_t EndTime() override;

    static void Describe(auto& d) { d.template Base<QelCommonEntBase>(); }

protected:
    void OnTimeOver() override;
};

}
