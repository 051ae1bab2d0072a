#include "framework/Util/Control/QelImageList.h"

#include "engine/draw/Image.h"
#include "engine/layout/Template.h"

namespace Qel {

static const Engine::RegisteredComponent<QelImageList> sRegistered("QelImageList");
static const Engine::ImpliedComponent sSprites("sprites", "QelImageList");

void QelImageList::OnCreated()
{
    auto* image = GetNode()->Get<Engine::Image>();
    if (image && !mSprites.empty() && !image->GetSprite() && image->SpriteName().empty())
        image->SetSpriteName(mSprites[0]);
}

void QelImageList::SetIndex(int index, bool isNativeSize)
{
    auto* image = GetNode()->Get<Engine::Image>();
    if (!image || index == mIndex || index < 0 || index >= int(mSprites.size()))
        return;
    mIndex = index;
    if (isNativeSize)
        image->SetHasOwnSize(true); // the picture may come later
    image->SetSpriteName(mSprites[std::size_t(index)]);
    if (index < int(mMaterials.size()))
        image->SetMaterial(mMaterials[std::size_t(index)]);
}

}
