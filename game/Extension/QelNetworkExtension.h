#pragma once

#include "engine/base/Delegate.h"
#include "framework/Definition/Enums.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Kit {
class ResourceUpdates;
}

namespace Lumara {

// Asks for groups of the game's resources while it runs. All of them come with the game or before it begins, so there
// is nothing to do, and nobody is ever called.
class QelNetworkExtension
{
public:
    using Progress = Engine::Delegate<void(Qel::CallBackStatus status, std::int64_t done, std::int64_t all,
                                           const std::string& groupName)>;

    static void TryUpdateResources(Kit::ResourceUpdates*, const std::string&, const Progress&) {}
    static void TryUpdateResources(Kit::ResourceUpdates*, const std::vector<std::string>&, const Progress&) {}
};

}
