#include "game/Modules/UI/Common/View/QelBgResAdaptation.h"

#include "game/Base/Notch.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelBgResAdaptation> sRegistered("QelBgResAdaptation");

void QelBgResAdaptation::Adapt(const Engine::Node* around)
{
    if (!around)
        return;
    Engine::Node* node = GetNode();
    const float notch = Notch::Height();
    const float height = notch + around->Size().y;
    node->SetOffsetMax({node->OffsetMax().x, notch});
    node->SetSizeDelta({UserDefaultAspect ? height / HeightRatio * WidthRatio : height, node->SizeDelta().y});
}

}
