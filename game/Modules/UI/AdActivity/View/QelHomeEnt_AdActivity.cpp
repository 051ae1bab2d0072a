#include "game/Modules/UI/AdActivity/Service/QelAdActivityService.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/View/EntryTo.h"

namespace Lumara {

// The way to the ladder of videos while it stands.
class QelHomeEnt_AdActivity : public EntryTo<QelAdActivityService, LadderChanged, LadderSkipped, MidnightPassed>
{
public:
    void ShowBtn() override
    {
        Asked().CheckActivityData(); // the next ladder comes when it is time
        QelCommonEntBase::ShowBtn();
    }
    bool IsUnlock() override { return Asked().IsRunning(); }
    std::int64_t EndTime() override { return Asked().AdActivityStorageData().ActivityEndTimer; }

protected:
    void OnTimeOver() override { Asked().CheckActivityEnd(); }
};

static const Engine::RegisteredComponent<QelHomeEnt_AdActivity> sRegistered("QelHomeEnt_AdActivity");

}
