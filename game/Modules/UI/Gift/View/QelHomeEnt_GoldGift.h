#pragma once

#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Lumara {

// The way back to the gold offer while it lasts.
class QelHomeEnt_GoldGift : public QelCommonEntBase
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
