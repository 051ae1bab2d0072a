#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace Qel {

// The skins that the figure on its node can wear, by number.
class QelSkinList : public Engine::Component
{
public:
    std::vector<std::string> mSkins;

    virtual void SetIndex(int index); // also for the one that it wears
    int Index() const { return mIndex; }
    virtual void Reset() { mIndex = -1; }

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("skins", &QelSkinList::mSkins);
        d.Hidden("index", &QelSkinList::mIndex);
    }

protected:
    int mIndex = -1;
};

// Where the figure is an icon, it goes by this name.
using QelSpineList = QelSkinList;

}
