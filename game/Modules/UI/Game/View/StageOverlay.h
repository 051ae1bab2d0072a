#pragma once

#include "engine/time/Timer.h"
#include "framework/UI/WithChildren.h"

namespace Engine {
class CanvasGroup;
}
namespace Qel {
class QelUGuiFormBase;
class QelUILocalization;
}

namespace Lumara {

class QelPhotoData;

// What lies over the photograph while the board is away: word that its video is still to come, the button that skips
// it, and the one that ends the level.
class StageOverlay : public Qel::WithChildren<Engine::Component>
{
public:
    Engine::Delegate<void()> onSkip, onContinue;

    void ShowLoadingVideo(); // unless it is hidden within the next second
    // The photograph is the one that statistics name.
    void ShowSkipVideoButton(const QelPhotoData* photo);
    void ShowSkipVideoButton(const QelPhotoData* photo, float delay);
    void HideVideoControls(); // both of them, also when they are still to come

    void ShowContinue();
    void HideContinue();
    bool IsContinueShown() const;

    void OnCreated() override;

private:
    void HideSkipVideoButton();
    void HideLoadingVideo();
    void OnClick_Skip();
    void SendSkip(const char* event) const;
    Qel::QelUGuiFormBase* Form() const;
    static void Hide(Engine::CanvasGroup* group);
    static void Appear(Engine::CanvasGroup* group, float seconds);

    Engine::CanvasGroup *mContinue = nullptr, *mSkip = nullptr, *mLoading = nullptr;
    Qel::QelUILocalization* mLoadingText = nullptr;
    Engine::Timer mSkipDelay, mLoadingDelay;
    const QelPhotoData* mPhoto = nullptr;
};

}
