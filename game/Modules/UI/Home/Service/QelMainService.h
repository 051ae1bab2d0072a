#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Home/Data/MainFormData.h"

namespace Lumara {

// The main frame is to show what the record says, or to leave with all that lies above it.
inline constexpr Qel::News<MainFormData*> PageDue{Home_EventId, "Home_RefreshBottom"};
inline constexpr Qel::News<> MenusLeave{Home_EventId, "Main_Close_AllForm"};
// A level was left. The picture before it may still be fading, and makes room for the one on the way home.
inline constexpr Qel::News<> WayHomeBegins{Transition_EventId, "TransitionForm_MakeRoom"};

// Leads the player around outside the levels: to the main frame and its tabs, and to any other form.
class QelMainService : public Qel::QelInstance<QelMainService>
{
public:
    // Starts the feature services, once the tables are there.
    void OnInit();

    // The main frame with this form. `data` is UIFormId::GameForm when a level has ended.
    void ShowMain(UIFormId formId, Engine::Value data = {}, bool isShowTransitionForm = false);
    // Any form. One that is still locked says so.
    void JumpForm(UIFormId id, Engine::Value param = {});

    // The tab that is shown; the main frame writes it.
    UIFormId CurrSelectUIFormId() const { return mCurrSelectUIFormId; }
    void SetCurrSelectUIFormId(UIFormId id) { mCurrSelectUIFormId = id; }
    static bool IsTab(UIFormId id);

    MainFormData mMainFormData;

private:
    void Refresh();

    UIFormId mCurrSelectUIFormId = UIFormId::HomeForm;
};

}
