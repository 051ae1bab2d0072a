/*
 * Delivers event records to the handlers of their id. Fire queues a record, Update hands the queue
 * on through FireNow, and FireNow gives each record back to its pool, heard or not. Shutdown
 * returns undelivered ones without calling a handler.
 */
#include "kit/Events.h"

#include "engine/base/Log.h"

#include <stdexcept>

namespace Kit {

int NextEventId()
{
    static int last = -1'000'000;
    // Counts down before it answers, so the first id is -1000001.
    return --last;
}

void Events::Subscribe(int id, Handler handler)
{
    if (IsSubscribed(id, handler))
        throw std::logic_error("event " + std::to_string(id) + " already has this handler");
    mHandlers[id].Add(std::move(handler));
}

void Events::Unsubscribe(int id, const Handler& handler)
{
    if (!IsSubscribed(id, handler))
        throw std::logic_error("event " + std::to_string(id) + " doesn't have this handler");
    mHandlers[id].Remove(handler);
}

bool Events::IsSubscribed(int id, const Handler& handler) const
{
    const auto place = mHandlers.find(id);
    return place != mHandlers.end() && place->second.Has(handler);
}

void Events::Fire(Engine::Object* sender, EventArgs* arguments)
{
    mQueue.push_back({sender, arguments});
}

void Events::FireNow(Engine::Object* sender, EventArgs* arguments)
{
    const auto place = mHandlers.find(arguments->Id());
    if (place != mHandlers.end())
        place->second(sender, *arguments);
    References::Return(arguments);
}

void Events::Update(float, float)
{
    while (!mQueue.empty()) {
        const Event event = mQueue.front();
        // Off the queue before the handlers run: one that calls Shutdown would otherwise have this
        // record returned twice.
        mQueue.pop_front();
        FireNow(event.sender, event.arguments);
    }
}

void Events::Shutdown()
{
    for (const Event& event : mQueue)
        References::Return(event.arguments);
    mQueue.clear();
    mHandlers.clear();
}

}
