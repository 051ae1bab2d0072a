#pragma once

#include "framework/UI/WithChildren.h"

namespace Engine {
class Slider;
class Text;
}

namespace Lumara {

// Shows how far the download of new resources has come.
class QelUpdateResourceForm : public Qel::WithChildren<Engine::Component>
{
public:
    // From 0 to 1, and a line about it.
    void SetProgress(float progress, const std::string& description);

    void OnCreated() override;

private:
    Engine::Text* m_DescriptionText = nullptr;
    Engine::Slider* m_ProgressSlider = nullptr;
};

}
