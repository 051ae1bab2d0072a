#include "framework/Util/Control/QelSkinList.h"

#include "engine/motion/Skeleton.h"
#include "engine/scene/Node.h"

namespace Qel {

static const Engine::RegisteredComponent<QelSkinList> sRegistered("QelSkinList");

void QelSkinList::SetIndex(int index)
{
    auto* skeleton = GetNode()->Get<Engine::Skeleton>();
    if (!skeleton || index < 0 || index >= int(mSkins.size()))
        return;
    mIndex = index;
    skeleton->SetSkinName(mSkins[std::size_t(index)]);
    skeleton->Advance(0);
}

}
