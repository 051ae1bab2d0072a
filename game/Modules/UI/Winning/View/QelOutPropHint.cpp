/*
 * Ties the close button to a form that has no other behaviour of its own.
 */
#include "game/Modules/UI/Winning/View/QelOutPropHint.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelOutPropHint> sRegistered("QelOutPropHint");

void QelOutPropHint::OnInit(const Engine::Value& userData)
{
    UGuiForm::OnInit(userData);
    ClosesWith("CommonDialog/mBtn_Close");
}

}
