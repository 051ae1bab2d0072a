#pragma once

#include "engine/scene/Component.h"

namespace Qel {

// Takes a picture of the whole screen into a file.
class QelScreenShot : public Engine::Component
{
public:
    std::string Path;  // ".png" is added where it is missing
    int SuperSize = 1; // how many times larger than the canvas

    void Shot();

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("Path", &QelScreenShot::Path);
        d.Field("SuperSize", &QelScreenShot::SuperSize);
        d.Method("Shot", &QelScreenShot::Shot);
    }
};

}
