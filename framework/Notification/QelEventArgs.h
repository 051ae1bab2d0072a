#pragma once

#include "engine/base/Value.h"
#include "kit/Events.h"

#include <string>

namespace Qel {

// The base of all events of the game. Each kind has an id of its own.
class QelGameEventArgs : public Kit::EventArgs
{
};

// An event of the bus: an id that a module shares, a name that says what happened, and what the two have agreed on.
class QelEventArgs : public QelGameEventArgs
{
public:
    QelEventArgs() = default;
    explicit QelEventArgs(std::string eventType) : EventType(std::move(eventType)) {}
    QelEventArgs(int eventId, std::string eventType, Engine::Value userData)
        : UserData(std::move(userData)), EventType(std::move(eventType)), m_eventId(eventId)
    {
    }

    Engine::Value UserData;
    std::string EventType;

    static QelEventArgs* Create(int eventId, std::string eventType, Engine::Value userData);
    void RestStatus(int eventId, std::string eventType, Engine::Value userData);
    static int GetEventId(int myEventId) { return myEventId; }

    // True for this id and name; both must be asked for, as one name is used under several ids.
    bool Is(int eventId, std::string_view eventType) const { return m_eventId == eventId && EventType == eventType; }

    void Clear() override;
    int Id() const override { return m_eventId; }

private:
    int m_eventId = 0;
};

}
