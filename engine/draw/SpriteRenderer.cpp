#include "engine/draw/SpriteRenderer.h"

#include "engine/draw/DrawList.h"
#include "engine/scene/Node.h"

namespace Engine {

static const RegisteredComponent<SpriteRenderer> sRegistered("SpriteRenderer");

void SpriteRenderer::SetSprite(SpritePtr sprite)
{
    mSpriteName.clear(); // whatever atlas was awaited is too late now
    if (mSprite == sprite)
        return;
    if (!mSprite || !sprite || mSprite->texture != sprite->texture)
        DrawList::MarkBatchesChanged();
    mSprite = std::move(sprite);
    MarkChanged();
}

void SpriteRenderer::SetSpriteName(std::string name)
{
    if (name.empty() || name == mSpriteName)
        return;
    mSpriteName = name;
    const auto whenHere = [this, name](SpritePtr sprite) {
        if (mSpriteName != name)
            return; // another one was asked for meanwhile, perhaps of another atlas
        SetSprite(std::move(sprite));
        mSpriteName = name;
    };
    Atlases::RequestSprite(name, {this, whenHere});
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
