#pragma once

#include "framework/Notification/News.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "game/Base/EventId.h"
#include "game/Extension/UIFormId.h"

namespace Lumara {

class QelClipAnimation;
class UGuiForm;

inline constexpr Qel::News<UGuiForm*> FormOpened{Common_EventId, "Common_FormOpen"};
inline constexpr Qel::News<UGuiForm*> FormClosed{Common_EventId, "Common_FormClose"};

// The base of every form of the game. What it adds: the clips with which a form comes and goes, and the news of it for
// everybody else.
//
//     void QelRateForm::OnInit(const Engine::Value& userData)
//     {
//         UGuiForm::OnInit(userData);
//         ClosesWith("CommonDialog/mBtn_Close");
//         OnClick("CommonDialog/Content/Button_OK", &QelRateForm::OnRateClick);
//     }
//
//     void QelRateForm::OnRateClick()
//     {
//         if (!TakeClick())
//             return;
//         …
class UGuiForm : public Qel::QelUGuiFormBase
{
public:
    void OnInit(const Engine::Value& userData) override;
    void OnOpen(const Engine::Value& userData) override;

    // At once, or after a second in which the form fades away. The news goes out with the call.
    void Close(bool ignoreFade = true) override;
    // Plays the closing clip, then runs the action; at once where there is no such clip. While the clip is being
    // played, a second call does nothing.
    virtual void ShowAniCloseForm(std::function<void()> ac);

    // The form's id, a UIFormId; 0 when no row names its layout.
    int GetUiformid();
    bool IsForm(UIFormId id) { return GetUiformid() == int(id); }

    int Uiformid = 0;
    QelClipAnimation* mAnim = nullptr; // none for forms that just appear

    static void Describe(auto& d)
    {
        d.template Base<QelUGuiFormBase>();
        d.Field("Uiformid", &UGuiForm::Uiformid);
    }

protected:
    static constexpr float ClickPause = 1; // seconds in which a second tap counts for nothing

    // False, and nothing else happens, while the form is locked. Otherwise locks it and clicks.
    bool TakeClick(float pause = ClickPause);
    void CloseWithClip();

    // The button with which the player leaves.
    void ClosesWith(std::string_view path);
    virtual bool MayClose() { return true; } // asked when it is pressed
};

}
