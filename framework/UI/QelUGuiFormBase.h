#pragma once

#include "engine/base/Ref.h"
#include "engine/time/Timer.h"
#include "engine/time/Tween.h"
#include "framework/UI/WithChildren.h"
#include "kit/Form.h"
#include "kit/Language.h"

#include <functional>
#include <optional>

namespace Engine {
class Canvas;
class CanvasGroup;
class Font;
class Slider;
class Toggle;
}

namespace Qel {

class QelEventArgs;
class QelSimpleTweenAnimation;
class QelUILocalization;

// The base of every screen, dialog and pop-up. A form binds its children in OnInit, shows its data in OnOpen, and lets
// go in OnClose; each calls the base's version first.
//
//     void QelGameReviveForm::OnInit(const Value& userData)
//     {
//         UGuiForm::OnInit(userData);
//         mTextTime = Child<Text>("CommonDialog/Content/Txt_Num");
//         mBtnGold = OnClick("CommonDialog/Content/BtnGold", &QelGameReviveForm::OnGoldClick);
//     }
//
// Whatever belongs to one opening ends with it, so that a form never hears of what its last opening began:
//
//     Delay(0.5f, &QelGameReviveForm::ShowHint);
//     Play(ScaleTo(mStar, 1.2f, 0.3f)).OnComplete({Opening(), [this] { Sparkle(); }});
//     photo->Load({Opening(), [this] { ShowPhoto(); }});
class QelUGuiFormBase : public WithChildren<Kit::Form>
{
public:
    static constexpr int DepthFactor = 100; // between one form and the next in a group
    static constexpr float FadeTime = 0.4f;

    QelUGuiFormBase();

    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;
    void OnClose(bool isShutdown, const Engine::Value& userData) override;
    void OnResume() override;
    void OnDepthChanged(int uiGroupDepth, int depthInUIGroup) override;
    virtual void OnOrientationChanged(int orientation) { (void)orientation; }
    // For forms that are opened all the time: like OnClose, but their pictures stay loaded. Call it in its place.
    virtual void OnCloses(bool isShutdown, const Engine::Value& userData, bool isUnloadDependency);

    // The set-up of OnInit with room for the phone's notch.
    virtual void InitForm();
    virtual void OpeniPhoneX(Engine::Node* form) { (void)form; }
    virtual void SetiPhoneXBg(Engine::Node* background);

    virtual void OnEventHandle(Engine::Object* sender, QelEventArgs& e);

    // Writes all captions anew, those of list cells too, where the language has changed since the last time.
    virtual void Localization();
    // The same in any case: all captions, or one that came later.
    virtual void ReLocalization();
    virtual void ReLocalization(QelUILocalization* caption);

    // At once, or after a second in which the form fades away.
    virtual void Close(bool ignoreFade = true);
    // After `waitTime` runs the action and closes; without a wait it closes at once and runs nothing.
    void WaitClose(float waitTime, std::function<void()> action = {});

    // Against double clicks: a click handler returns while the form is locked, and otherwise locks it before it acts.
    bool IsLock() const { return m_IsLock; }
    void SetIsLock(bool isLock) { m_IsLock = isLock; }
    void Lock(float lockTime);
    void UnlockUI() { m_IsLock = false; }

    static bool IsPortrait();
    int Depth() const; // its place in the drawing order
    int OriginalDepth() const { return m_OriginalDepth; }
    bool IsLeave() const { return m_IsLeave; } // it was told to close
    bool IsBangsHeight() const { return m_IsBangsHeight; }
    void SetIsBangsHeight(bool isOn) { m_IsBangsHeight = isOn; }
    bool IsIphoneXDevice() const { return m_IsIphoneXDevice; }
    void SetIsIphoneXDevice(bool isOn) { m_IsIphoneXDevice = isOn; }

    // The owner of callbacks, tweens and downloads that mean this opening only; none while the form is closed.
    Engine::Scope* Opening() { return mOpening ? &*mOpening : nullptr; }
    // Runs something later in this opening, in game time, also while another form covers this one.
    template <class F>
    requires std::is_invocable_v<F> Engine::Timer Delay(float seconds, F action)
    {
        return Engine::Timer::After(seconds, {Opening(), std::move(action)});
    }
    template <class C>
    Engine::Timer Delay(float seconds, void (C::*method)())
    {
        return Delay(seconds, [form = static_cast<C*>(this), method] { (form->*method)(); });
    }
    // Brings a tween to its end when this opening ends.
    template <class T>
    T Play(T tween)
    {
        Keep(tween);
        return tween;
    }

    Engine::Button* AddButtonListener(std::string_view path, std::function<void()> callBack, bool isAutoAdd = false);
    Engine::Slider* AddSliderListener(std::string_view path, std::function<void(float)> callBack,
                                      bool isAutoAdd = false);
    Engine::Toggle* AddToggleListener(std::string_view path, std::function<void(bool)> callBack,
                                      bool isAutoAdd = false);

    float mBangsHeight = 64;
    QelSimpleTweenAnimation* openAnimation = nullptr;
    inline static const Engine::Font* m_MainFont = nullptr;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Stored("canvas", &QelUGuiFormBase::m_OriginalDepth);
        d.Stored("notch", &QelUGuiFormBase::m_IsBangsHeight);
    }

protected:
    Engine::Canvas* m_CachedCanvas = nullptr;
    Engine::CanvasGroup* m_CanvasGroup = nullptr;
    float m_CoolTime = 0.5f;

private:
    void SetUpRoot();
    void Leave(bool isShutdown, const Engine::Value& userData);
    void StopRoutines();
    void Keep(const Engine::Tween& tween);

    int m_OriginalDepth = 0;
    bool m_IsLock = false, m_IsLeave = false, m_IsBangsHeight = true, m_IsIphoneXDevice = false;

    Kit::Language m_Language = Kit::Language::Unspecified;

    std::optional<Engine::Scope> mOpening;
    std::vector<Engine::Tween> mTweens;
};

}
