#pragma once

#include "engine/scene/Node.h"
#include "framework/Util/QelDebug.h"

namespace Qel {

// Looks for what a layout may have or not. Forms take what they need with Child().
class QelUIComponent
{
public:
    template <class T>
    static T* FindComponent(const Engine::Node* node, std::string_view path)
    {
        const Engine::Node* child = node->Find(path);
        if (!child)
            QelDebug::LogDR("{0}", path);
        return child ? child->Get<T>() : nullptr;
    }
};

}
