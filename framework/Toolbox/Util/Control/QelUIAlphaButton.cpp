/*
 * Sets a hit threshold of one half on the node's image, once at the start; without an image
 * nothing happens.
 */
#include "framework/Toolbox/Util/Control/QelUIAlphaButton.h"

#include "engine/draw/Image.h"
#include "engine/scene/Node.h"

namespace Qel {

static const Engine::RegisteredComponent<QelUIAlphaButton> sRegistered("QelUIAlphaButton");

void QelUIAlphaButton::OnStarted()
{
    if (auto* image = GetNode()->Get<Engine::Image>())
        image->SetHitThreshold(0.5f);
}

}
