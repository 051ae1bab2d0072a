#include "game/Modules/UI/Common/View/QelRedPoint.h"

#include "engine/scene/Node.h"
#include "framework/Notification/QelNotification.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"

using Qel::QelNotification;

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelRedPoint> sRegistered("QelRedPoint");

}

// A hidden mark must hear of changes too, or it would never come back.
void QelRedPoint::OnCreated()
{
    QelNotification::AddNotification(10001, {this, &QelRedPoint::OnEvent});
}

void QelRedPoint::OnDestroyed()
{
    QelNotification::RemoveNotification(10001, {this, &QelRedPoint::OnEvent});
}

void QelRedPoint::SetRedPoint()
{
    GetNode()->SetActive(QelRedPointService::Instance().GetRedPointState(mRedPointType));
}

void QelRedPoint::OnEvent(Engine::Object*, Kit::EventArgs& e)
{
    if (static_cast<Qel::QelEventArgs&>(e).Is(10001, "Common_RefreshRedPoint"))
        SetRedPoint();
}

}
