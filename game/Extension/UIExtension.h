#pragma once

#include "engine/base/Value.h"
#include "engine/time/Task.h"
#include "framework/Base/QelGameEntryBase.h"
#include "game/Extension/UIFormId.h"
#include "kit/Localization.h"

#include <optional>

namespace Engine {
class CanvasGroup;
}

namespace Lumara {

class QelUIFormInfo;
class UGuiForm;

// Opens, finds and closes the game's forms by their ids. The group "Third" shows one form at a time: a second one that
// is asked for meanwhile doesn't open, nor later.
//
//     UIExtension::OpenUIForm(UIFormId::PhotoDetailsForm, photo);
//     if (auto* home = UIExtension::GetUIForm<QelHomeForm>(UIFormId::HomeForm)) …
class UIExtension
{
public:
    // The number of this opening, or none when nothing was opened.
    static std::optional<int> OpenUIForm(UIFormId id, Engine::Value userData = {});
    static std::optional<int> OpenUIForm(int id, Engine::Value userData = {});

    // A line with the text of this key, which goes by itself: ShowTip("Common_LvUnlock", 12).
    template <class... A>
    static void ShowTip(const std::string& key, const A&... arguments)
    {
        OpenUIForm(UIFormId::MsgTip, Qel::QelGameEntryBase::Localization->GetString(key, arguments...));
    }
    static void CloseUIForm(UGuiForm* form);
    static void CloseUIForm(UIFormId id);

    // None, and false, while it is closed. In one group only where a name is given.
    static UGuiForm* GetUIForm(UIFormId id, const std::string& groupName = {}) { return GetUIForm(int(id), groupName); }
    static UGuiForm* GetUIForm(int id, const std::string& groupName = {});
    template <class T>
    static T* GetUIForm(UIFormId id)
    {
        return dynamic_cast<T*>(GetUIForm(id));
    }
    static bool HasUIForm(UIFormId id, const std::string& groupName = {}) { return HasUIForm(int(id), groupName); }
    static bool HasUIForm(int id, const std::string& groupName = {});

    static const QelUIFormInfo* GetUIFormInfo(int id);
    // The group "Third" is taken.
    static bool IsShowForm();

    // A routine that fades at an even pace, in game time.
    static Engine::Task<> FadeToAlpha(Engine::CanvasGroup* group, float alpha, float duration);

    // Tells the framework where the rows of the forms are.
    static void Init();
};

}
