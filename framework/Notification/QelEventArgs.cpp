/*
 * Fills event arguments taken from Kit::References and empties them through the same RestStatus,
 * so that id, name and user data are set and reset together.
 */
#include "framework/Notification/QelEventArgs.h"

namespace Qel {

QelEventArgs* QelEventArgs::Create(int eventId, std::string eventType, Engine::Value userData)
{
    auto* arguments = Kit::References::Take<QelEventArgs>();
    arguments->RestStatus(eventId, std::move(eventType), std::move(userData));
    return arguments;
}

void QelEventArgs::RestStatus(int eventId, std::string eventType, Engine::Value userData)
{
    m_eventId = eventId;
    EventType = std::move(eventType);
    UserData = std::move(userData);
}

void QelEventArgs::Clear()
{
    RestStatus(0, {}, {});
}

}
