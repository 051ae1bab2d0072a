/*
 * Shows one of two pictures for a tab, the selected one when the given form equals the button's
 * own.
 */
#include "game/Modules/UI/Home/View/QelSelectBtn.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelSelectBtn> sRegistered("QelSelectBtn");

void QelSelectBtn::OnCreated()
{
    mImg_Default = Child("mImg_Default");
    mImg_Select = Child("mImg_Select");
}

void QelSelectBtn::SetSelect(UIFormId type)
{
    mImg_Select->SetActive(type == mHomeBtnType);
    mImg_Default->SetActive(type != mHomeBtnType);
}

}
