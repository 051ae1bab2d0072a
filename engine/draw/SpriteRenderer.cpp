/*
 * Draws one sprite over its node's rectangle, with the sprite either set directly or named and
 * awaited until its atlas is there.
 */
#include "engine/draw/SpriteRenderer.h"

#include "engine/draw/AwaitedSprite.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Node.h"

namespace Engine {

static const RegisteredComponent<SpriteRenderer> sRegistered("SpriteRenderer");

void SpriteRenderer::SetSprite(SpritePtr sprite)
{
    mSpriteName.clear(); // whatever atlas was awaited is too late now
    if (mSprite == sprite)
        return;
    // Sprites of one texture differ only in their part of it, so the batches stay; another
    // texture, or gaining or losing the sprite, changes them.
    if (!mSprite || !sprite || mSprite->texture != sprite->texture)
        DrawList::MarkBatchesChanged();
    mSprite = std::move(sprite);
    MarkChanged();
}

void SpriteRenderer::SetSpriteName(std::string name)
{
    AwaitSprite(this, mSpriteName, std::move(name));
}

const std::shared_ptr<Texture>& SpriteRenderer::GetTexture() const
{
    static const std::shared_ptr<Texture> none;
    return mSprite ? mSprite->texture : none;
}

void SpriteRenderer::Fill(Mesh& mesh)
{
    if (mSprite)
        mesh.AddQuad(GetNode()->GetRect(), mSprite->texture->Part(mSprite->pixels), Packed(GetColor()));
}

}
