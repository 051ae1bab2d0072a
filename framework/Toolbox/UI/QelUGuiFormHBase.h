#pragma once

#include "framework/UI/QelUGuiFormBase.h"

namespace Qel {

// A form that code which arrives later may take over. There is no such code yet, so it is a plain form.
class QelUGuiFormHBase : public QelUGuiFormBase
{
public:
    // Opens the form under the name of that code, once.
    void OnHotfixInit(const std::string& hotfixUGuiFormName, const Engine::Value& userData);
    Engine::Object* GetHotfixInstance() const { return nullptr; }

private:
    std::string m_HotfixUGuiFormName;
};

}
