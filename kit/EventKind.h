#pragma once

#include "kit/Events.h"

namespace Kit {

// An event that carries a plain record. Several kinds may carry the same one, each under an id of its own:
//
//     class WebRequestSuccess : public EventKind<WebRequestSuccess, WebAnswer> {};
//     events->Subscribe(WebRequestSuccess::EventId(), {this, &NewsForm::OnAnswer});
//     void NewsForm::OnAnswer(Object* sender, WebRequestSuccess& answer)
template <class Kind, class Record>
class EventKind : public NumberedEvent<Kind>, public Record
{
public:
    void Clear() override { static_cast<Record&>(*this) = {}; }

    // Delivered with the next frame's events.
    static void Fire(Engine::Object* sender, Record record)
    {
        Events* events = Modules::Find<Events>();
        if (!events)
            return;
        Kind* event = References::Take<Kind>();
        static_cast<Record&>(*event) = std::move(record);
        events->Fire(sender, event);
    }
};

}
