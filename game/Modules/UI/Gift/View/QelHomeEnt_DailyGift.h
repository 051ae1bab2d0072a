#pragma once

#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Lumara {

// The way to the gifts of the day, while there are any left.
class QelHomeEnt_DailyGift : public QelCommonEntBase
{
public:
    void OnCreated() override;
    bool IsUnlock() override;

    static void Describe(auto& d) { d.template Base<QelCommonEntBase>(); }
};

}
