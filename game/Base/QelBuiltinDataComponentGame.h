#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace Lumara {

class QelConfirmForm;
class QelUpdateResourceForm;

// Makes the two dialogs that must work before any table is loaded. The scene names their layouts.
class QelBuiltinDataComponentGame : public Engine::Component
{
public:
    QelConfirmForm* MakeConfirmForm() const;
    QelUpdateResourceForm* MakeUpdateResourceForm() const;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Stored("update", &QelBuiltinDataComponentGame::m_QelUpdateResourceFormTemplate);
        d.Stored("confirm", &QelBuiltinDataComponentGame::m_QelConfirmFormTemplate);
    }

private:
    std::string m_QelUpdateResourceFormTemplate, m_QelConfirmFormTemplate;
};

}
