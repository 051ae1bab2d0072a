#pragma once

#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Lumara {

// Leads to the photograph of three days while a pack is left.
class QelHomeEnt_ContPur : public QelCommonEntBase
{
public:
    void OnCreated() override;
    void OnAddNotification() override;
    bool IsUnlock() override;
    std::int64_t EndTime() override;

    static void Describe(auto& d) { d.template Base<QelCommonEntBase>(); }
};

}
