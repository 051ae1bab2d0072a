#pragma once

#include "kit/Events.h"

namespace Kit {

// What became of an asset that a module was asked to read.
class ReadEvent : public EventArgs
{
public:
    void Clear() override
    {
        assetPath.clear();
        message.clear();
        userData = {};
    }

    std::string assetPath;
    std::string message; // why it failed
    Engine::Value userData;

    // Fired with the next frame's events.
    template <class T>
    static void Fire(Engine::Object* sender, std::string assetPath, Engine::Value userData, std::string message = {})
    {
        Events* events = Modules::Find<Events>();
        if (!events)
            return;
        T* event = References::Take<T>();
        event->assetPath = std::move(assetPath);
        event->userData = std::move(userData);
        event->message = std::move(message);
        events->Fire(sender, event);
    }
};

}
