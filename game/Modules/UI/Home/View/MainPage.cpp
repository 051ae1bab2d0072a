/*
 * Lets a page ask whether its tab is the selected one and the game isn't just beginning; missing
 * data doesn't count as beginning.
 */
#include "game/Modules/UI/Home/View/MainPage.h"

#include "game/Modules/UI/Home/Data/MainFormData.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"

namespace Lumara {

bool MainPage::IsAsked(const Engine::Value& userData)
{
    MainFormData* const* data = userData.Find<MainFormData*>();
    return IsForm(QelMainService::Instance().CurrSelectUIFormId()) && !(data && *data && (*data)->IsPre);
}

}
