/*
 * Takes an event object from Kit::References, fills it and hands it to the event component. The
 * event's id is drawn at the first call of EventId and then stays the same until the program ends.
 */
#include "game/Base/UpdateResourceEventArgs.h"

#include "framework/Base/QelGameEntryBase.h"

namespace Lumara {

int UpdateResourceEventArgs::EventId()
{
    static const int id = Kit::NextEventId();
    return id;
}

UpdateResourceEventArgs* UpdateResourceEventArgs::Create(UpdateResourceEventType eventType, Engine::Value userData)
{
    auto* event = Kit::References::Take<UpdateResourceEventArgs>();
    event->EventType = eventType;
    event->UserData = std::move(userData);
    return event;
}

void UpdateResourceEventArgs::Fire(Engine::Object* sender, UpdateResourceEventType eventType)
{
    Qel::QelGameEntryBase::Event->Fire(sender, Create(eventType));
}

}
