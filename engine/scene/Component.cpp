/*
 * Keeps the registered component types and runs the life of a component. UpdateLife compares what
 * the switches ask for with mIsLive and calls the hooks on a difference, so SetIsEnabled and Node
 * just call it after a change. Routines are listed per component, which lets Node stop them when
 * it becomes inactive.
 */
#include "engine/scene/Component.h"

#include "engine/base/Log.h"
#include "engine/scene/Scene.h"

#include <map>
#include <unordered_map>

namespace Engine {

namespace {

struct Registry
{
    std::unordered_map<std::type_index, ComponentType> byClass;
    std::map<std::string, const ComponentType*, std::less<>> byName;
};

Registry& AllTypes()
{
    // Made at first use, as registrations are static objects of other source files in no fixed
    // order, and not deleted, so it outlasts them.
    static Registry& registry = *new Registry;
    return registry;
}

}

void ComponentType::Add(std::type_index type, ComponentType description)
{
    // Elements of an unordered_map keep their address when it grows, so byName can point at them.
    const auto [place, isNew] = AllTypes().byClass.emplace(type, std::move(description));
    if (!isNew || !AllTypes().byName.emplace(place->second.name, &place->second).second)
        throw std::logic_error("two components are called " + place->second.name);
}

const ComponentType& ComponentType::Of(std::type_index type)
{
    const auto place = AllTypes().byClass.find(type);
    if (place == AllTypes().byClass.end())
        throw std::logic_error(std::string("no RegisteredComponent for ") + type.name());
    return place->second;
}

const ComponentType* ComponentType::Find(std::string_view name)
{
    const auto place = AllTypes().byName.find(name);
    return place == AllTypes().byName.end() ? nullptr : place->second;
}

void Component::EnsureCreated()
{
    if (mIsCreated)
        return;
    // Set first, so a nested call can't run the hook twice.
    mIsCreated = true;
    Guarded(mType->name, [this] { OnCreated(); });
}

void Component::UpdateLife()
{
    const bool shouldLive = mIsEnabled && mIsCreated && !mIsDestroyed && mNode->IsActiveInTree();
    if (shouldLive == mIsLive)
        return;
    // Set before the hooks: if OnEnabled switches the component off, the nested call finds it live
    // and runs OnDisabled.
    mIsLive = shouldLive;
    Scene::MarkOrderChanged();
    if (mIsLive) {
        Scene::Enlist(this);
        Guarded(mType->name, [this] { OnEnabled(); });
    } else {
        Scene::Dismiss(this);
        Guarded(mType->name, [this] { OnDisabled(); });
    }
}

void Component::SetIsEnabled(bool isEnabled)
{
    mIsEnabled = isEnabled;
    // Before Take there is no node, and in a template only the flag is kept.
    if (mNode && !mNode->mIsTemplate)
        UpdateLife();
}

void Component::Destroy()
{
    if (mIsDestroyed || !IsAlive())
        return;
    mIsDestroyed = true;
    Expire();
    Scene::Discard(this);
}

Routine Component::StartRoutine(Task<> task)
{
    if (!mNode->IsActiveInTree()) {
        LogWarning(mType->name + ": no routine starts on the inactive node " + mNode->Path());
        return {};
    }
    // Without this the list would grow with each start.
    std::erase_if(mRoutines, [](const Routine& routine) { return !routine.IsRunning(); });
    // Noted before it runs, as its first steps may hide the node or stop all routines.
    const auto state = std::make_shared<RoutineState>(this, std::move(task));
    mRoutines.emplace_back(state);
    state->Start();
    return Routine(state);
}

void Component::StopAllRoutines()
{
    // Emptied first, so that starting or stopping routines during the loop can't upset it.
    const std::vector<Routine> routines = std::exchange(mRoutines, {});
    for (Routine routine : routines)
        routine.Stop();
}

template const RecordType& RecordTypeOf<Component>();

}
