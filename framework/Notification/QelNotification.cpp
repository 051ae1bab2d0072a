/*
 * Passes subscriptions and events on to the kit's event component, wrapping id, key and value in
 * one QelEventArgs for each push.
 */
#include "framework/Notification/QelNotification.h"

#include "framework/Base/QelGameEntryBase.h"

namespace Qel {

void QelNotification::AddNotification(int eventId, const Handler& handler)
{
    if (!QelGameEntryBase::Event->IsSubscribed(eventId, handler))
        QelGameEntryBase::Event->Subscribe(eventId, handler);
}

void QelNotification::RemoveNotification(int eventId, const Handler& handler)
{
    // Whoever is destroyed after the kit has nothing to take back.
    if (QelGameEntryBase::Event && QelGameEntryBase::Event->IsSubscribed(eventId, handler))
        QelGameEntryBase::Event->Unsubscribe(eventId, handler);
}

void QelNotification::Push(Engine::Object* sender, int eventId, std::string key, Engine::Value userData)
{
    // Event isn't checked here, nor in PushNow and AddNotification, so all three need the kit to
    // be there; only RemoveNotification may come later.
    QelGameEntryBase::Event->Fire(sender, QelEventArgs::Create(eventId, std::move(key), std::move(userData)));
}

void QelNotification::PushNow(Engine::Object* sender, int eventId, std::string key, Engine::Value userData)
{
    QelGameEntryBase::Event->FireNow(sender, QelEventArgs::Create(eventId, std::move(key), std::move(userData)));
}

}
