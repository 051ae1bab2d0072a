/*
 * Lets callers show, hide and read a sprite without knowing whether an image or a sprite renderer
 * holds it.
 */
#include "framework/Util/UI/SpriteTarget.h"

#include "engine/scene/Node.h"

namespace Qel {

Engine::SpritePtr SpriteTarget::GetSprite() const
{
    if (mImage)
        return mImage->GetSprite();
    return mRenderer ? mRenderer->GetSprite() : nullptr;
}

void SpriteTarget::Show(Engine::SpritePtr sprite, bool setNativeSize) const
{
    Engine::Graphic* graphic = Get();
    if (!graphic)
        return;
    // Measured before the sprite is moved away below. With no sprite the size is zero, so the node
    // keeps its own size even with setNativeSize.
    const Engine::Vec2 size = sprite ? sprite->Size() : Engine::Vec2();
    if (mImage)
        mImage->SetSprite(std::move(sprite));
    else
        mRenderer->SetSprite(std::move(sprite));
    if (setNativeSize && size != Engine::Vec2())
        graphic->GetNode()->SetSize(size);
    graphic->SetIsEnabled(true);
}

void SpriteTarget::Hide() const
{
    if (Engine::Graphic* graphic = Get())
        graphic->SetIsEnabled(false);
}

}
