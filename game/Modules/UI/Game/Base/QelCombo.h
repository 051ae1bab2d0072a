#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class CanvasGroup;
class Image;
class Skeleton;
class Text;
}

namespace Lumara {

// The combo bar of the level form: it fills with each merge and runs down until the next. The count itself is
// QelGameService::CurrentCombo().
//
//     <Node name="ComboNode" with="QelCombo CanvasGroup">
//       <Image name="Cslider" type="Filled"/> <Text name="ComboNum"/> <Skeleton animation="Idle"/>
class QelCombo : public Engine::Component
{
public:
    // The count has risen by a group of this kind.
    void OnRunAni(int index);
    // Hides the bar when there is no combo.
    void OnClose();

    void OnCreated() override;
    void OnFrame() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("runDown", &QelCombo::speed);
    }

private:
    Engine::Image* mProgressBar = nullptr;
    Engine::Text* mComboTxt = nullptr;
    Engine::Skeleton* mComboAnim = nullptr;
    Engine::CanvasGroup* mCanvasGroup = nullptr;
    float speed = 0.1f; // the part of the bar that a second takes away
};

}
