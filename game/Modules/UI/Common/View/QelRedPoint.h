#pragma once

#include "engine/scene/Component.h"
#include "game/Modules/UI/Common/Data/RedPointType.h"

namespace Lumara {

// Shows its node while a mark is set. Layouts say which one: <QelRedPoint type="ShopRedPoint"/>.
class QelRedPoint : public Engine::Component
{
public:
    RedPointType mRedPointType = RedPointType::NoneRedPoint;

    void SetRedPoint();

    void OnCreated() override;
    void OnEnabled() override { SetRedPoint(); }

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("type", &QelRedPoint::mRedPointType);
    }
};

}
