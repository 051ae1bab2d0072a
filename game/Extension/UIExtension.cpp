/*
 * Puts the game's own form ids, rows and form class in front of the framework's form functions,
 * which do the opening, finding and closing. Init has to run before forms are opened by id, as it
 * gives the framework the function that finds their rows. It also listens for forms that fail to
 * open and answers with a short tip.
 */
#include "game/Extension/UIExtension.h"

#include "engine/draw/Canvas.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Notification/QelNotification.h"
#include "framework/UI/QelUIExtensionBase.h"
#include "framework/Util/QelDebug.h"
#include "game/Base/UGuiForm.h"
#include "game/Model/DataTable/QelUIFormInfo.h"
#include "kit/Forms.h"
#include "kit/Tables.h"

using Qel::QelGameEntryBase;
using Qel::QelUIExtensionBase;

namespace Lumara {

namespace {

// Whoever tapped for a form that can't come gets a word.
void SayItIsClosed(Engine::Object*, Kit::EventArgs& arguments)
{
    // The tip is a form itself. If its own failure were answered with another tip, each failure
    // would ask for the next one, so its asset path is left out. Without a row for the tip nothing
    // is shown.
    const QelUIFormInfo* tip = UIExtension::GetUIFormInfo(int(UIFormId::MsgTip));
    if (tip && static_cast<Kit::OpenFormFailure&>(arguments).assetPath != tip->AssetPath())
        UIExtension::ShowTip("Toast_Unlocked");
}

}

void UIExtension::Init()
{
    Qel::QelNotification::AddNotification(Kit::OpenFormFailure::EventId(),
                                          Qel::QelNotification::Handler::Unowned(SayItIsClosed));
    // The lookup runs anew at each question, so the tables needn't be loaded yet when this is set.
    QelUIExtensionBase::SetRows([](int id) -> const Qel::QelUIFormBaseInfo* { return GetUIFormInfo(id); });
    QelUIExtensionBase::Init();
}

const QelUIFormInfo* UIExtension::GetUIFormInfo(int id)
{
    return QelGameEntryBase::DataTable ? QelGameEntryBase::DataTable->Find<QelUIFormInfo>(id) : nullptr;
}

bool UIExtension::IsShowForm()
{
    return QelUIExtensionBase::IsShowForm();
}

std::optional<int> UIExtension::OpenUIForm(UIFormId id, Engine::Value userData)
{
    return OpenUIForm(int(id), std::move(userData));
}

std::optional<int> UIExtension::OpenUIForm(int id, Engine::Value userData)
{
    return QelUIExtensionBase::OpenUIForm(QelGameEntryBase::UI, id, std::move(userData));
}

void UIExtension::CloseUIForm(UGuiForm* form)
{
    QelUIExtensionBase::CloseUIForm(QelGameEntryBase::UI, form);
}

void UIExtension::CloseUIForm(UIFormId id)
{
    if (UGuiForm* form = GetUIForm(id))
        return CloseUIForm(form);
    const std::string_view name = Engine::NameOf(id);
    // An id without a name in the enumeration is logged as its number.
    Qel::QelDebug::LogW0("Can not close UI form '{0}'", name.empty() ? std::to_string(int(id)) : std::string(name));
}

UGuiForm* UIExtension::GetUIForm(int id, const std::string& groupName)
{
    // The cast gives null both for a form that isn't found and for one that is no UGuiForm.
    return dynamic_cast<UGuiForm*>(QelUIExtensionBase::GetUIFormBase(QelGameEntryBase::UI, id, groupName));
}

bool UIExtension::HasUIForm(int id, const std::string& groupName)
{
    return QelUIExtensionBase::HasUIForm(QelGameEntryBase::UI, id, groupName);
}

Engine::Task<> UIExtension::FadeToAlpha(Engine::CanvasGroup* group, float alpha, float duration)
{
    return QelUIExtensionBase::FadeToAlpha(group, alpha, duration);
}

}
