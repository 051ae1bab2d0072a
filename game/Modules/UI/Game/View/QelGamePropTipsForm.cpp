/*
 * Closes an explanation from either of its two buttons and notes in the settings that it has been
 * seen.
 */
#include "game/Modules/UI/Game/View/QelGamePropTipsForm.h"

#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "game/Extension/SoundExtension.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelGamePropTipsForm> sRegistered("QelGamePropTipsForm");

void QelGamePropTipsForm::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    OnClick("CommonDialog/mBtn_Close", &QelGamePropTipsForm::OnCloseClick);
    OnClick("CommonDialog/Content/BtnOK", &QelGamePropTipsForm::OnCloseClick);
}

void QelGamePropTipsForm::OnCloseClick()
{
    SoundExtension::PlayClick();
    // Stored at the tap and not at the opening, so a dialog left in another way is not marked
    // here.
    Qel::QelGameEntryBase::Setting->SetBool("UserPropGuideItem", true);
    CloseWithClip();
}

}
