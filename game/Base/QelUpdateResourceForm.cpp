/*
 * Finds a text and a slider in its layout and updates both with each report of progress. OnCreated
 * must have run before SetProgress, which uses the two pointers without a test.
 */
#include "game/Base/QelUpdateResourceForm.h"

#include "engine/input/Slider.h"
#include "engine/text/Text.h"

namespace Lumara {

static const Engine::RegisteredComponent<QelUpdateResourceForm> sRegistered("QelUpdateResourceForm");

void QelUpdateResourceForm::OnCreated()
{
    GetNode()->Stretch();
    m_DescriptionText = Child<Engine::Text>("DescriptionText");
    m_ProgressSlider = Child<Engine::Slider>("ProgressSlider");
}

void QelUpdateResourceForm::SetProgress(float progress, const std::string& description)
{
    m_DescriptionText->GetNode()->SetActive(true); // both may wait hidden for the first step
    m_ProgressSlider->GetNode()->SetActive(true);
    // Passed on as it comes: 0.25 sets 0.25, and nothing is clamped here.
    m_ProgressSlider->SetValue(progress);
    m_DescriptionText->SetText(description);
}

}
