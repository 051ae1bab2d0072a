#pragma once

#include "kit/Events.h"

namespace Kit {

// An event that carries a plain record. Several kinds may carry the same one, each under an id of its own:
//
//     class WebRequestSuccess : public EventKind<WebRequestSuccess, WebAnswer> {};
//     events->Subscribe(WebRequestSuccess::EventId(), {this, &NewsForm::OnAnswer}); // OnAnswer(Object*,
//     WebRequestSuccess&)
template <class Kind, class Record>
class EventKind : public EventArgs, public Record
{
public:
    static int EventId()
    {
        static const int id = NextEventId();
        return id;
    }
    int Id() const override { return EventId(); }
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
