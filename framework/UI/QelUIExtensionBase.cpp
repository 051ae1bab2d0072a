/*
 * Opens, finds and closes forms by the rows that describe them, and lets the group "Third" hold
 * one form at a time. An id becomes a row through the function given to SetRows, so that has to be
 * set before ids are of use. sThirdForm carries the state of the group: 0 when it is free, -1
 * while a form is being opened, and then that form's serial id. Closing a form of the group or a
 * failure to open it sets it back to 0.
 */
#include "framework/UI/QelUIExtensionBase.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/time/Clock.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Notification/QelNotification.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "framework/UI/QelUIFormBaseInfo.h"
#include "framework/Util/QelDebug.h"
#include "kit/Forms.h"
#include "kit/Resources.h"

#include <algorithm>

namespace Qel {

namespace {

constexpr const char* Third = "Third";

std::function<const QelUIFormBaseInfo*(int)> sFindRow;

// An empty group name searches all forms; a name that no group has finds nothing, rather than
// falling back to all.
Kit::Form* FindForm(Kit::Forms* ui, const std::string& path, const std::string& groupName)
{
    if (groupName.empty())
        return ui->Find(path);
    const Kit::FormGroup* group = ui->Group(groupName);
    return group ? group->Find(path) : nullptr;
}

}

void QelUIExtensionBase::SetRows(std::function<const QelUIFormBaseInfo*(int id)> find)
{
    sFindRow = std::move(find);
}

void QelUIExtensionBase::Init()
{
    sThirdForm = 0;
}

const QelUIFormBaseInfo* QelUIExtensionBase::GetUIFormInfo(int id)
{
    return sFindRow ? sFindRow(id) : nullptr;
}

// --- Open and close

std::optional<int> QelUIExtensionBase::OpenUIForm(Kit::Forms* ui, int id, Engine::Value userData)
{
    const QelUIFormBaseInfo* row = GetUIFormInfo(id);
    if (!row) {
        QelDebug::LogW0("Can not load UI form '" + std::to_string(id) + "' from data table.");
        return {};
    }
    if (row->UIGroupName != Third)
        return OpenUIForm(ui, *row, std::move(userData));
    if (IsShowForm())
        return {};
    WatchFailures();
    // Taken before the opening, for the form may close again within that call. CloseUIForm then
    // sets 0, and the check below keeps the id of a form already gone from being written over it.
    sThirdForm = -1;
    const std::optional<int> opened = OpenUIForm(ui, *row, std::move(userData));
    if (opened && IsShowForm()) // it may have closed itself already
        sThirdForm = *opened;
    return opened;
}

std::optional<int> QelUIExtensionBase::OpenUIForm(Kit::Forms* ui, Row row, Engine::Value userData)
{
    const std::string path = row.AssetPath();
    // A form still being loaded counts as open here, so two quick calls do not bring up two of
    // them.
    if (!row.AllowMultiInstance && (ui->IsLoading(path) || ui->Has(path)))
        return {};
    return ui->Open(path, row.UIGroupName, row.PauseCoveredUIForm, std::move(userData));
}

// A form that can't open never closes, so it must not keep the group.
void QelUIExtensionBase::WatchFailures()
{
    // Static, so that each call hands over the same handler and not a new one. It frees the group
    // only for the form that holds it: while sThirdForm is 7, a failure of form 5 changes nothing.
    static const auto onFailure = QelNotification::Handler::Unowned([](Engine::Object*, Kit::EventArgs& arguments) {
        if (static_cast<Kit::OpenFormFailure&>(arguments).serialId == sThirdForm)
            sThirdForm = 0;
    });
    QelNotification::AddNotification(Kit::OpenFormFailure::EventId(), onFailure);
}

void QelUIExtensionBase::CloseUIForm(Kit::Forms* ui, QelUGuiFormBase* form)
{
    if (!ui || !form)
        return;
    ui->Close(form);
    if (form->Group() && form->Group()->Name() == Third)
        ShowNextForm(ui, form->GetNode()->Name());
}

void QelUIExtensionBase::CloseUIForm(Kit::Forms* ui, int id)
{
    // Null for an id without a row, for a form that is not found and for one of another class; all
    // three end in the warning.
    if (QelUGuiFormBase* form = GetUIFormBase(ui, id))
        CloseUIForm(ui, form);
    else
        QelDebug::LogW0("Can not close UI form '" + std::to_string(id) + "'");
}

void QelUIExtensionBase::ShowNextForm(Kit::Forms*, Text)
{
    sThirdForm = 0;
}

// --- Find

bool QelUIExtensionBase::HasUIForm(Kit::Forms* ui, Row row, Text groupName)
{
    return FindForm(ui, row.AssetPath(), groupName) != nullptr;
}

bool QelUIExtensionBase::HasUIForm(Kit::Forms* ui, int id, Text groupName)
{
    const QelUIFormBaseInfo* row = GetUIFormInfo(id);
    return row && HasUIForm(ui, *row, groupName);
}

QelUGuiFormBase* QelUIExtensionBase::GetUIForm(Kit::Forms* ui, Row row, Text groupName)
{
    // A form that is not a QelUGuiFormBase gives null here, although HasUIForm reports it.
    return dynamic_cast<QelUGuiFormBase*>(FindForm(ui, row.AssetPath(), groupName));
}

QelUGuiFormBase* QelUIExtensionBase::GetUIFormBase(Kit::Forms* ui, int id, Text groupName)
{
    const QelUIFormBaseInfo* row = GetUIFormInfo(id);
    return row ? GetUIForm(ui, *row, groupName) : nullptr;
}

std::vector<Kit::Form*> QelUIExtensionBase::GetUIForms(Kit::Forms* ui, Row row)
{
    return ui->FindAll(row.AssetPath());
}

bool QelUIExtensionBase::IsLoadingUIForm(Kit::Forms* ui, Row row)
{
    return ui->IsLoading(row.AssetPath());
}

// --- Looks

Engine::Task<> QelUIExtensionBase::FadeToAlpha(Engine::Ref<Engine::CanvasGroup> group, float alpha, float duration)
{
    const float start = group->Alpha();
    for (float elapsed = 0; elapsed < duration;) {
        // Time is added before the alpha is set, so the first step already moves: from 1 to 0 in
        // one second, with frames of 0.25, it gives 0.75, 0.5, 0.25 and 0. The clamp keeps a long
        // last frame from overshooting, and a duration of 0 skips the loop and its division.
        elapsed += Engine::Clock::DeltaTime();
        group->SetAlpha(start + std::clamp(elapsed / duration, 0.0f, 1.0f) * (alpha - start));
        co_await Engine::EndOfFrame();
    }
    group->SetAlpha(alpha);
}

void QelUIExtensionBase::ImageLoadAsset(Engine::Image* image, Text filePath, Engine::Action callback)
{
    const auto onLoaded = [image, callback = std::move(callback)](const Kit::LoadedAsset& loaded) {
        if (!loaded.IsOk())
            return; // the image keeps what it showed
        image->SetSprite(loaded.asset.As<Engine::SpritePtr>());
        // Comes after SetSprite, so that the image has the sprite before the load is given back.
        // The callback runs last, and only after a load that succeeded.
        QelGameEntryBase::Resource->Unload(loaded.path, loaded.type);
        callback();
    };
    QelGameEntryBase::Resource->Load(filePath, Kit::AssetType::Sprite, {image, onLoaded});
}

}
