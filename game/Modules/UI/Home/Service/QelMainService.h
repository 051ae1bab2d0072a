#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Home/Data/MainFormData.h"

namespace Lumara {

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
