/*
 * Gives up what was loaded for the form when it is destroyed, not when it closes.
 */
#include "game/Base/LastingForm.h"

#include "framework/Util/UI/UIUtils.h"

namespace Lumara {

void LastingForm::OnClose(bool isShutdown, const Engine::Value& userData)
{
    OnCloses(isShutdown, userData, true);
}

void LastingForm::OnDestroyed()
{
    Qel::UIUtils::UnloadDependencyObjFromAsset(this);
    UGuiForm::OnDestroyed();
}

}
