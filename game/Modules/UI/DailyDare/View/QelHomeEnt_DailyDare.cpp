/*
 * Sends an analytics event tagged "main" when the home entry is clicked, after the inherited
 * opening, and registers the component by name.
 */
#include "game/Component/QelAnalyticsService.h"
#include "game/Modules/UI/Common/View/QelCommonEntBase.h"

namespace Lumara {

// The way to the daily challenge.
class QelHomeEnt_DailyDare : public QelCommonEntBase
{
protected:
    void OnClick_OpenForm() override
    {
        // The base class does the opening; without this call a click would just be counted.
        QelCommonEntBase::OnClick_OpenForm();
        QelAnalyticsService::Instance().SendChallengeEnter("main");
    }
};

static const Engine::RegisteredComponent<QelHomeEnt_DailyDare> sRegistered("QelHomeEnt_DailyDare");

}
