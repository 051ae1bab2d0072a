#pragma once

#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Lumara {

// The way to the check-in, from its first reward to its last. Between two rounds the weekly tasks stand in its place.
class QelHomeEnt_CheckIn : public QelCommonEntBase
{
public:
    void OnCreated() override;
    bool IsUnlock() override;

    static void Describe(auto& d) { d.template Base<QelCommonEntBase>(); }
};

}
