#include "engine/draw/SpriteRenderer.h"

#include "engine/base/Log.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Node.h"

namespace Engine {

static const RegisteredComponent<SpriteRenderer> sRegistered("SpriteRenderer");

void SpriteRenderer::SetSprite(SpritePtr sprite)
{
    mSpriteName.clear(); // whatever atlas was awaited is too late now
    mSprite = std::move(sprite);
    DrawList::MarkBatchesChanged();
    MarkChanged();
}

void SpriteRenderer::SetSpriteName(std::string name)
{
    if (name.empty() || name == mSpriteName)
        return;
    const std::string atlas = name.substr(0, name.find('/'));
    mSpriteName = std::move(name);
    Atlases::Request(atlas, {this, &SpriteRenderer::OnAtlas});
}

void SpriteRenderer::OnAtlas(AtlasPtr atlas)
{
    if (mSpriteName.empty() || !atlas)
        return;
    const std::string name = mSpriteName;
    const SpritePtr sprite = atlas->Find(std::string_view(name).substr(name.find('/') + 1));
    if (!sprite)
        LogWarning(GetNode()->Path() + ": there is no sprite " + name);
    SetSprite(sprite);
    mSpriteName = name;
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
