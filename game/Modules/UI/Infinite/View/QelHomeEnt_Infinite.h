#pragma once

#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Lumara {

// The way to the chain of gifts, while it has steps left.
class QelHomeEnt_Infinite : public QelCommonEntBase
{
public:
    void OnCreated() override;
    void ShowBtn() override; // the next chain begins when it is time
    bool IsUnlock() override;
    std::int64_t EndTime() override;

    static void Describe(auto& d) { d.template Base<QelCommonEntBase>(); }
};

}
