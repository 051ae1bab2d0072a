#pragma once

#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Lumara {

// Leads from the home page to the lucky wheel, which is a tab of the shop and always open.
class QelHomeEnt_Wheel : public QelCommonEntBase
{
public:
    bool IsUnlock() override { return true; }

    static void Describe(auto& d) { d.template Base<QelCommonEntBase>(); }

protected:
    void OnClick_OpenForm() override;
};

}
