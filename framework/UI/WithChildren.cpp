#include "framework/UI/WithChildren.h"

#include "engine/base/Log.h"

#include <cxxabi.h>
#include <memory>

namespace Qel {

Engine::Node* MissingChild(Engine::Node* root, std::string_view path, const std::type_info& wanted)
{
    const std::unique_ptr<char, void (*)(void*)> full(abi::__cxa_demangle(wanted.name(), nullptr, nullptr, nullptr),
                                                      std::free);
    const std::string_view name = full ? full.get() : wanted.name();
    Engine::LogError(root->Name() + " has no " + std::string(name.substr(name.rfind(':') + 1)) + " at " +
                     std::string(path));
    Engine::Node* node = Engine::Node::Create(std::string(path.substr(path.rfind('/') + 1)), root);
    node->SetActive(false);
    return node;
}

}
