#pragma once

#include "engine/base/Delegate.h"
#include "framework/Util/Control/QelImageList.h"

namespace Qel {

// An image list for trials: whenever it appears it shows the picture of the group that the player belongs to.
class QelImageListToAB : public QelImageList
{
public:
    std::string mASprites, mBSprites;

    // Whether the player is in group B. Whoever keeps the player's record answers.
    inline static Engine::Delegate<bool()> IsB;

    void OnEnabled() override;

    static void Describe(auto& d)
    {
        d.template Base<QelImageList>();
        d.Field("a", &QelImageListToAB::mASprites);
        d.Field("b", &QelImageListToAB::mBSprites);
    }
};

}
