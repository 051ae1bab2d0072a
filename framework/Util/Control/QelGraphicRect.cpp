#include "framework/Util/Control/QelGraphicRect.h"

namespace Qel {

static const Engine::RegisteredComponent<QelGraphicRect> sRegistered("QelGraphicRect");

const std::shared_ptr<Engine::Texture>& QelGraphicRect::GetTexture() const
{
    static const std::shared_ptr<Engine::Texture> none;
    return none;
}

}
