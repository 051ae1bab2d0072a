#pragma once

#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Lumara {

// The way to the ladder of videos while it stands.
class QelHomeEnt_AdActivity : public QelCommonEntBase
{
public:
    void OnCreated() override;
    void ShowBtn() override; // the next ladder comes when it is time
    bool IsUnlock() override;
    std::int64_t EndTime() override;

    static void Describe(auto& d) { d.template Base<QelCommonEntBase>(); }

protected:
    void OnTimeOver() override;
};

}
