#include "engine/text/Text.h"
#include "game/Modules/UI/Common/View/EntryTo.h"
#include "game/Modules/UI/SevenDaysTask/Service/QelSevenDaysTaskService.h"

namespace Lumara {

// The way to the weekly tasks, with what is left of the week and how much waits to be taken.
class QelHomeEnt_SevenDaysTask : public EntryTo<QelSevenDaysTaskService, WeeklyTasksChanged>
{
public:
    void ShowBtn() override
    {
        QelCommonEntBase::ShowBtn();
        Child<Engine::Text>("RedPoint/Txt_Num")->SetText(std::to_string(Asked().ShowRedPointCount()));
    }
    bool IsUnlock() override { return Asked().IsRunning(); }
    std::int64_t EndTime() override { return Asked().EndTime(); }

protected:
    void OnTimeOver() override { Asked().UpdataTimes(); }
};

static const Engine::RegisteredComponent<QelHomeEnt_SevenDaysTask> sRegistered("QelHomeEnt_SevenDaysTask");

}
