#include "game/Modules/UI/Common/View/QelRedPoint.h"

#include "engine/scene/Node.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"

namespace Lumara {

namespace {

const Engine::RegisteredComponent<QelRedPoint> sRegistered("QelRedPoint");

}

// A hidden mark must hear of changes too, or it would never come back.
void QelRedPoint::OnCreated()
{
    RedPointChanged.Add({this, &QelRedPoint::SetRedPoint});
}

void QelRedPoint::SetRedPoint()
{
    GetNode()->SetActive(QelRedPointService::Instance().GetRedPointState(mRedPointType));
}

}
