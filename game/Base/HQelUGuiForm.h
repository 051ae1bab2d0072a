#pragma once

#include "game/Base/UGuiForm.h"

namespace Lumara {

// The base of forms that a patch may replace while the game runs. Without a patch it is a form like any other.
class HQelUGuiForm : public UGuiForm
{
public:
    virtual void OnHotfixInit(const std::string& hotfixUGuiFormName, const Engine::Value& userData)
    {
        (void)hotfixUGuiFormName, (void)userData;
    }
    Engine::Object* GetHotfixInstance() const { return nullptr; }

    std::string m_HotfixUGuiFormName;
};

}
