#pragma once

#include "engine/base/Delegate.h"
#include "engine/base/Value.h"
#include "kit/Module.h"
#include "kit/References.h"

#include <deque>
#include <unordered_map>

namespace Kit {

// What every event carries at least. A handler reads it during the call and keeps nothing of it: the record is used
// again.
class EventArgs : public Reference
{
public:
    virtual int Id() const = 0;
};

// Ids for kinds of events that need none of their own choosing. They count down from a number that no game uses.
int NextEventId();

// Gives a class of events such an id.
template <class Kind, class Base = EventArgs>
class NumberedEvent : public Base
{
public:
    static int EventId()
    {
        static const int id = NextEventId();
        return id;
    }
    int Id() const override { return EventId(); }
};

// Brings events to whoever subscribed to their id.
class Events : public Module
{
public:
    using Handler = Engine::Delegate<void(Engine::Object* sender, EventArgs& arguments)>;

    // The same handler twice for one id is an error: ask first.
    void Subscribe(int id, Handler handler);
    void Unsubscribe(int id, const Handler& handler);
    bool IsSubscribed(int id, const Handler& handler) const;

    // Delivered at the beginning of the next frame, in the order of the calls; what a handler fires then comes in the
    // same delivery. The record goes back to its pool afterwards.
    void Fire(Engine::Object* sender, EventArgs* arguments);
    // Delivered before the call returns.
    void FireNow(Engine::Object* sender, EventArgs* arguments);

    void Update(float seconds, float realSeconds) override;
    void Shutdown() override;

private:
    struct Event
    {
        Engine::Ref<Engine::Object> sender;
        EventArgs* arguments;
    };

    std::unordered_map<int, Engine::Signal<Engine::Object*, EventArgs&>> mHandlers;
    std::deque<Event> mQueue;
};

}
