#pragma once

#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Engine {
class Text;
}

namespace Lumara {

// The way to the weekly tasks, with what is left of the week and how much waits to be taken.
class QelHomeEnt_SevenDaysTask : public QelCommonEntBase
{
public:
    void OnCreated() override;
    void ShowBtn() override;
    bool IsUnlock() override;
    std::int64_t EndTime() override;

    static void Describe(auto& d) { d.template Base<QelCommonEntBase>(); }

protected:
    void OnTimeOver() override;

private:
    Engine::Text* mTxt_Count = nullptr;
};

}
