#pragma once

#include "engine/draw/Image.h"
#include "engine/draw/SpriteRenderer.h"

namespace Qel {

// An image or a sprite renderer: whatever shows one sprite.
class SpriteTarget
{
public:
    SpriteTarget(Engine::Image* image) : mImage(image) {}
    SpriteTarget(Engine::SpriteRenderer* renderer) : mRenderer(renderer) {}

    // None once it is destroyed.
    Engine::Graphic* Get() const { return mImage ? static_cast<Engine::Graphic*>(mImage) : mRenderer.Get(); }
    Engine::SpritePtr GetSprite() const;

    // Shows a sprite, and itself; it keeps its size unless told to take that of the sprite.
    void Show(Engine::SpritePtr sprite, bool setNativeSize) const;
    void Hide() const;

private:
    Engine::Ref<Engine::Image> mImage;
    Engine::Ref<Engine::SpriteRenderer> mRenderer;
};

}
