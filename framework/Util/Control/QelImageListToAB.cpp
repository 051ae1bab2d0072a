#include "framework/Util/Control/QelImageListToAB.h"

#include "engine/draw/Image.h"
#include "engine/scene/Node.h"

namespace Qel {

static const Engine::RegisteredComponent<QelImageListToAB> sRegistered("QelImageListToAB");

void QelImageListToAB::OnEnabled()
{
    auto* image = GetNode()->Get<Engine::Image>();
    if (image && !mASprites.empty() && !mBSprites.empty())
        image->SetSpriteName(IsB() ? mBSprites : mASprites);
}

}
