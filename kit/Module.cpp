#include "kit/Module.h"

#include "engine/base/Log.h"

#include <optional>
#include <utility>
#include <vector>

namespace Kit {

namespace {

struct Entry
{
    std::type_index type;
    std::unique_ptr<Module> module;
};

std::vector<Entry> sModules;
ShutdownType sShutdown = ShutdownType::None;
bool sIsUpdating = false;
std::optional<ShutdownType> sAskedFor; // by something that a module was running

}

void Modules::Add(std::type_index type, std::unique_ptr<Module> module)
{
    sShutdown = ShutdownType::None; // a game begins
    sModules.push_back({type, std::move(module)});
}

Module* Modules::Find(std::type_index type)
{
    for (const Entry& entry : sModules) {
        if (entry.type == type)
            return entry.module.get();
    }
    return nullptr;
}

void Modules::Update(float seconds, float realSeconds)
{
    sIsUpdating = true;
    for (std::size_t i = 0; i < sModules.size(); ++i)
        Engine::Guarded("module", [&] { sModules[i].module->Update(seconds, realSeconds); });
    sIsUpdating = false;
    if (sAskedFor)
        Shutdown(*std::exchange(sAskedFor, {}));
}

void Modules::Shutdown(ShutdownType type)
{
    if (sIsUpdating) {
        sAskedFor = type;
        return;
    }
    sShutdown = type;
    for (std::size_t i = sModules.size(); i-- > 0;)
        Engine::Guarded("module", [&] { sModules[i].module->Shutdown(); });
    // One after another, as the last ones may still ask for the first.
    while (!sModules.empty())
        sModules.pop_back();
}

ShutdownType Modules::LastShutdown()
{
    return sShutdown;
}

}
