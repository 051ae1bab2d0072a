#pragma once

#include "framework/Notification/QelEventArgs.h"

namespace Qel {

// The event bus: how services, components and forms hear of changes.
//
//     QelNotification::AddNotification(20001, {this, &QelShopForm::OnEventHandle});
//     QelNotification::Push(this, 20001, "AppShop_RefreshData", shopId);
//
//     void QelShopForm::OnEventHandle(Engine::Object* sender, QelEventArgs& e)
//     {
//         if (e.Is(20001, "AppShop_RefreshData")) …
class QelNotification
{
public:
    using Handler = Kit::Events::Handler;

    // A handler that is there already isn't added again; one that isn't can be removed without harm.
    static void AddNotification(int eventId, const Handler& handler);
    static void RemoveNotification(int eventId, const Handler& handler);
    static void SubscribeNotification(int eventId, const Handler& handler) { AddNotification(eventId, handler); }
    static void UnsubscribeNotification(int eventId, const Handler& handler) { RemoveNotification(eventId, handler); }

    // Heard at the beginning of the next frame, when the caller has finished what it was doing.
    static void Push(Engine::Object* sender, int eventId, std::string key, Engine::Value userData = {});
    // Heard before the call returns.
    static void PushNow(Engine::Object* sender, int eventId, std::string key, Engine::Value userData = {});
};

}
