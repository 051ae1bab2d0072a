#pragma once

#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Lumara {

// Leads to the series of earlier seasons, until the player has them all.
class QelHomeEnt_PastGift : public QelCommonEntBase
{
public:
    void OnCreated() override;
    bool IsUnlock() override;

    static void Describe(auto& d) { d.template Base<QelCommonEntBase>(); }
};

}
