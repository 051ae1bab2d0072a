#pragma once

#include "engine/draw/Graphic.h"

namespace Qel {

// Takes touches in its rectangle and draws nothing.
class QelGraphicRect : public Engine::Graphic
{
public:
    QelGraphicRect() { SetIsRayTarget(true); }
    const std::shared_ptr<Engine::Texture>& GetTexture() const override;

protected:
    void Fill(Engine::Mesh&) override {}
};

}
