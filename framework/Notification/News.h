#pragma once

#include "framework/Notification/QelNotification.h"

namespace Qel {

// A kind of news, declared once beside whoever tells it: the number and the name of the event, and what comes with it.
//
//     inline constexpr Qel::News<PropEnumType> PropChanged{Common_EventId, "Common_RefreshData"};
//
//     PropChanged.Push(this, PropEnumType::Gold);
//
//     Listen(PropChanged, &QelCurrencyCell::OnProp);                  // forms and parts of them: see WithChildren
//     PropChanged.Add({this, &QelElementDevelopService::OnProp});     // services: for good
//
// A pointer to something that is gone by the time of its delivery arrives as none.
template <class... T>
class News
{
    static_assert(sizeof...(T) <= 1, "one thing comes with the news, or nothing");

public:
    using Handler = Engine::Delegate<void(const T&...)>;

    constexpr News(int id, const char* name) : mId(id), mName(name) {}

    // Heard at the beginning of the next frame, when the caller has finished what it was doing.
    void Push(Engine::Object* sender, const T&... data) const
    {
        QelNotification::Push(sender, mId, mName, Engine::Value(data...));
    }
    // Heard before the call returns.
    void PushNow(Engine::Object* sender, const T&... data) const
    {
        QelNotification::PushNow(sender, mId, mName, Engine::Value(data...));
    }

    // Until the handler's owner is gone.
    void Add(Handler handler) const
    {
        Engine::Object* const owner = handler.Owner();
        const auto take = [news = *this, handler = std::move(handler)](Engine::Object*, Kit::EventArgs& e) {
            const auto& event = static_cast<const QelEventArgs&>(e);
            if (event.EventType == news.mName)
                news.Hand(event.UserData, handler);
        };
        QelNotification::AddNotification(mId, owner ? QelNotification::Handler(owner, take)
                                                    : QelNotification::Handler::Unowned(take));
    }

private:
    static void Hand(const Engine::Value& data, const Handler& handler)
    {
        if constexpr (sizeof...(T) == 0)
            handler();
        else
            HandOne<T...>(data, handler);
    }
    template <class One>
    static void HandOne(const Engine::Value& data, const Handler& handler)
    {
        if (const One* one = data.Find<One>())
            handler(*one);
        else if constexpr (std::is_pointer_v<One>)
            handler(nullptr);
    }

    int mId;
    const char* mName;
};

}
