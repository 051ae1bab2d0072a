#pragma once

#include "engine/draw/Material.h"
#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace Qel {

// The pictures that one image can show, by number: liked or not, a badge for each rank, a background for each price. In
// a layout the attribute `sprites` is all it takes; the first one is shown until somebody says otherwise.
//
//     <Image name="Icon" sprites="Common/ic_lock Common/ic_check"/>
//     mIcon->SetIndex(isOpen ? 1 : 0);
class QelImageList : public Engine::Component
{
public:
    std::vector<std::string> mSprites;           // "Atlas/sprite"
    std::vector<Engine::MaterialPtr> mMaterials; // some of them may bring a material with them

    // A number that is shown already, or that has no picture, changes nothing.
    virtual void SetIndex(int index, bool isNativeSize = false);
    int Index() const { return mIndex; } // -1 for none
    // The next number counts in any case.
    virtual void Reset() { mIndex = -1; }

    void OnCreated() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("sprites", &QelImageList::mSprites);
        d.Hidden("materials", &QelImageList::mMaterials);
        d.Hidden("index", &QelImageList::mIndex);
    }

protected:
    int mIndex = -1;
};

}
