#include "game/Modules/UI/Common/View/QelRedPoint.h"

#include "engine/scene/Node.h"
#include "framework/Notification/QelNotification.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"

using Qel::QelNotification;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelRedPoint> sRegistered("QelRedPoint");

}

// A hidden mark must hear of changes too, or it would never come back.
void QelRedPoint::OnCreated()
{
    QelNotification::AddNotification(Common_EventId, {this, &QelRedPoint::OnEvent});
}

void QelRedPoint::OnDestroyed()
{
    QelNotification::RemoveNotification(Common_EventId, {this, &QelRedPoint::OnEvent});
}

void QelRedPoint::SetRedPoint()
{
    GetNode()->SetActive(QelRedPointService::Instance().GetRedPointState(mRedPointType));
}

void QelRedPoint::OnEvent(Engine::Object*, Qel::QelEventArgs& e)
{
    if (e.Is(Common_EventId, "Common_RefreshRedPoint"))
        SetRedPoint();
}

}
