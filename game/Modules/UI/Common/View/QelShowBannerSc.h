#pragma once

#include "engine/scene/Component.h"

namespace Lumara {

// The banner at the bottom stays as long as a node with this can be seen.
class QelShowBannerSc : public Engine::Component
{
public:
    bool IsCommonBannerForm = false; // stands for the banner itself, which is hidden at first

    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("isBanner", &QelShowBannerSc::IsCommonBannerForm);
    }
};

}
