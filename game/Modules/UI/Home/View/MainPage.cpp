#include "game/Modules/UI/Home/View/MainPage.h"

#include "framework/Util/UI/UIUtils.h"
#include "game/Modules/UI/Home/Data/MainFormData.h"
#include "game/Modules/UI/Home/Service/QelMainService.h"

namespace Lumara {

void MainPage::OnClose(bool isShutdown, const Engine::Value& userData)
{
    OnCloses(isShutdown, userData, true);
}

void MainPage::OnDestroyed()
{
    Qel::UIUtils::UnloadDependencyObjFromAsset(this);
    UGuiForm::OnDestroyed();
}

bool MainPage::IsAsked(const Engine::Value& userData)
{
    MainFormData* const* data = userData.Find<MainFormData*>();
    return IsForm(QelMainService::Instance().CurrSelectUIFormId()) && !(data && *data && (*data)->IsPre);
}

}
