#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Type.h"
#include "engine/time/Task.h"

#include <string>
#include <typeindex>
#include <vector>

namespace Engine {

class Component;
class Node;

// What is known about a class of components: its name in layouts, its members, how to make one.
class ComponentType
{
public:
    std::string name;
    Component* (*make)() = nullptr;
    const RecordType& (*record)() = nullptr;
    bool hasFrame = false;
    bool hasLateFrame = false;

    // By class, an error for one that nobody registered; by name, null where there is none.
    static const ComponentType& Of(std::type_index type);
    static const ComponentType* Find(std::string_view name);

protected:
    static void Add(std::type_index type, ComponentType description);
};

// Makes a class of components known. One line in its source file:
//
//     static const RegisteredComponent<Countdown> sRegistered("Countdown");
template <class T>
class RegisteredComponent : ComponentType
{
public:
    explicit RegisteredComponent(std::string name);
};

// What a component means to drawing. Told by a number, as every node is asked whenever the tree changes.
enum class DrawRole : std::uint8_t
{
    None,
    Graphic,
    Canvas,
    Group,
    Mask
};

// A piece of behaviour or looks on a node. The hooks run in the order in which they stand here.
class Component : public Object
{
public:
    // Once, inside the making of the node or the copy, also on hidden nodes.
    virtual void OnCreated() {}
    // Whenever it becomes active in the tree, and the other way round: hiding any ancestor ends it.
    virtual void OnEnabled() {}
    // Once, after the first activation and after whoever made it has set it up; before the next update or drawing.
    virtual void OnStarted() {}
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    // At the end of the frame in which it was destroyed. References to it read as none already.
    virtual void OnDestroyed() {}

    // The window was minimised or the phone turned to another program, and back.
    virtual void OnPause(bool isPaused) { (void)isPaused; }
    virtual void OnQuit() {}

    virtual DrawRole Role() const { return DrawRole::None; }

    Node* GetNode() const { return mNode; }
    const ComponentType& GetType() const { return *mType; }

    // Switches the hooks off, nothing else: methods still work.
    bool IsEnabled() const { return mIsEnabled; }
    void SetIsEnabled(bool isEnabled);
    // Enabled, and active in the tree.
    bool IsLive() const { return mIsLive; }

    void Destroy();

    // Runs a task up to its first wait at once. It ends for good when the node becomes inactive; on an inactive node
    // none starts.
    Routine StartRoutine(Task<> task);
    void StopAllRoutines();

    static void Describe(auto& d) { d.Property("enabled", &Component::IsEnabled, &Component::SetIsEnabled); }

private:
    friend class Node;
    friend class Scene;
    friend class Cloner;

    void EnsureCreated();
    void UpdateLife();

    Node* mNode = nullptr;
    const ComponentType* mType = nullptr;
    std::vector<Routine> mRoutines;
    bool mIsEnabled = true, mIsCreated = false, mIsLive = false, mIsStarted = false, mIsDestroyed = false;
};

template <class T>
RegisteredComponent<T>::RegisteredComponent(std::string componentName)
{
    name = std::move(componentName);
    make = []() -> Component* { return new T(); };
    record = &RecordTypeOf<T>;
    // Only classes that override a frame hook are called every frame.
    hasFrame = !std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>;
    hasLateFrame = !std::is_same_v<decltype(&T::OnLateFrame), void (Component::*)()>;
    Add(typeid(T), *this);
}

extern template const RecordType& RecordTypeOf<Component>();

}
