#pragma once

#include "engine/base/Ref.h"

#include <memory>
#include <typeindex>
#include <vector>

namespace Kit {

enum class ShutdownType
{
    None = 0,
    Restart = 1,
    Quit = 2
};

// One of the services that a game stands on: events, forms, tables, settings, sounds…
class Module : public Engine::Object
{
public:
    // Once a frame, before everything else in it.
    virtual void Update(float seconds, float realSeconds) { (void)seconds, (void)realSeconds; }
    virtual void Shutdown() {}
};

// Owns the modules and runs them in the order in which they were added; they shut down the other way round.
class Modules
{
public:
    template <class T, class... A>
    static T* Add(A&&... arguments)
    {
        auto module = std::make_unique<T>(std::forward<A>(arguments)...);
        T* result = module.get();
        Add(typeid(T), std::move(module));
        return result;
    }

    // None when there is no such module.
    template <class T>
    static T* Find()
    {
        return static_cast<T*>(Find(typeid(T)));
    }

    static void Update(float seconds, float realSeconds);

    // Shuts all modules down, after this update where one of them asks. Unless the type is None, the main loop then
    // begins anew or ends the program. Whoever runs a game without that loop, as tests do, may add modules again.
    static void Shutdown(ShutdownType type);
    static ShutdownType LastShutdown();

private:
    static void Add(std::type_index type, std::unique_ptr<Module> module);
    static Module* Find(std::type_index type);
};

}
