#pragma once

#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Lumara {

// The way to the pushed offers, with the time that is left for the next of them to end.
class QelHomeEnt_PushGift : public QelCommonEntBase
{
public:
    void OnCreated() override;
    bool IsUnlock() override;
    std::int64_t EndTime() override;

    static void Describe(auto& d) { d.template Base<QelCommonEntBase>(); }
};

}
