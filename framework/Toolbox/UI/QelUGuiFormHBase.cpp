/*
 * Opens the form at the first call that brings a name; the name is kept before OnInit(), so a
 * nested call returns at once.
 */
#include "framework/Toolbox/UI/QelUGuiFormHBase.h"

#include "framework/Base/QelGameEntryBase.h"
#include "kit/Forms.h"

namespace Qel {

void QelUGuiFormHBase::OnHotfixInit(const std::string& hotfixUGuiFormName, const Engine::Value& userData)
{
    if (!m_HotfixUGuiFormName.empty())
        return;
    m_HotfixUGuiFormName = hotfixUGuiFormName;
    OnInit(userData);
    OnOpen(userData);
    QelGameEntryBase::UI->Refocus(this, userData);
}

}
