#pragma once

#include "engine/time/Task.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Base/UGuiForm.h"
#include "game/Modules/UI/Common/View/PhotoFade.h"

#include <array>

namespace Engine {
class CanvasGroup;
class Image;
class Text;
}

namespace Lumara {

class QelPhotoData;

// What lies behind the picture between two screens is ready.
inline constexpr Qel::News<> TransitionOver{Transition_EventId, "TransitionForm_Close"};

// Stands between the main frame and a level, in both directions: the photograph that is played for, a tip, and a bar.
// Meanwhile the chapter's missing files are fetched. It is opened with what comes next: UIFormId::GameForm, or the
// MainFormData of the main frame. That form says by TransitionOver that it is ready to be seen.
class QelCommonTransitionForm : public UGuiForm
{
public:
    static constexpr float Arrival = 0.2f; // until it hides what lies below

    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void OnClose(bool isShutdown, const Engine::Value& userData) override;

private:
    void ChooseGoods();
    void ShowView();
    void ShowPhoto();
    void OnPhotoShown();
    void PreLoadPhoto();
    const QelPhotoData* PhotoToShow() const;
    bool AreVideosThere() const;

    Engine::Task<> UpdateSliderProgress();
    void SetProgress(float part);
    bool IsBeforeLevel() const;
    void OpenNext();
    void OpenGame();

    void OnLoadingComplete();
    void CloseForms();

    Engine::CanvasGroup* mCover = nullptr;
    Engine::Node* mImg_ShadowBg = nullptr;
    Qel::QelUILocalization* mDiscTip = nullptr;
    Engine::Slider* mLoadSlider = nullptr;
    Engine::Image* mImg_Girl = nullptr;
    std::array<Engine::Image*, 3> mGoods{};
    Engine::Text* mTxtProgress = nullptr;
    PhotoFade mFade;

    Engine::Value mUserData;
    const QelPhotoData* mPhotoData = nullptr;
    int mCurrLoadingTime = 0, Transition_LoadingTimeMax = 0; // seconds
    bool CurrIsLoadSuss = false;                             // both videos of the photograph are here
    bool mIsCloseForm = false;                               // the next form is ready
    std::int64_t currtime = 0;                               // when the bar began to move
};

}
