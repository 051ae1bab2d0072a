#pragma once

#include "engine/base/Log.h"
#include "engine/scene/Component.h"

namespace Qel {

// Hands the code components that a layout has listed, by their place in the list.
//
//     <Node with="QelComponentAutoBindTool" bind="Title Content/Btn_Buy">
//
//     tool->GetBindComponent<Button>(1)
class QelComponentAutoBindTool : public Engine::Component
{
public:
    // None, and an error in the log, for a place outside the list and for a component of another kind.
    template <class T>
    T* GetBindComponent(int index) const
    {
        if (index < 0 || index >= int(m_BindComs.size())) {
            Engine::LogError("索引无效");
            return nullptr;
        }
        T* component = dynamic_cast<T*>(m_BindComs[std::size_t(index)].Get());
        if (!component)
            Engine::LogError("类型无效");
        return component;
    }

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("bind", &QelComponentAutoBindTool::m_BindComs);
    }

private:
    std::vector<Engine::Ref<Engine::Component>> m_BindComs;
};

}
