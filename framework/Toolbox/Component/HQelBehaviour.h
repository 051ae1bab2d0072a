#pragma once

#include "engine/scene/Component.h"

namespace Qel {

// On a node whose behaviour comes from a script, which it names. Whoever derives from it knows how to run one.
class HQelBehaviour : public Engine::Component
{
public:
    const std::string& HotfixScriptName() const { return m_HotfixScriptName; }
    void SetHotfixScriptName(std::string name) { m_HotfixScriptName = std::move(name); }

    virtual void SetHotfixScript(const std::string& hotfixScriptName) { (void)hotfixScriptName; }
    virtual void OnHotfixScriptInit() {}

protected:
    std::string m_HotfixScriptName, hotfixScriptFullName;
};

}
