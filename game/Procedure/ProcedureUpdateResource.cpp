/*
 * Brings the base resources up to date before preloading. CheckResources reports how much is
 * needed; the update then starts at once, after the player agrees, or not at all. While it runs,
 * the events for each resource keep a list of received lengths, from which the progress form is
 * refreshed. Success, nothing to do and the player's choice to go on without the update all end in
 * m_UpdateAllComplete, which OnUpdate turns into the change of procedure.
 */
#include "game/Procedure/ProcedureUpdateResource.h"

#include "engine/scene/Node.h"
#include "framework/Notification/QelNotification.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelStringUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Base/QelBuiltinDataComponentGame.h"
#include "game/Base/QelConfirmForm.h"
#include "game/Base/QelUpdateResourceForm.h"
#include "game/Base/UpdateResourceEventArgs.h"
#include "game/Procedure/ProcedurePreload.h"
#include "kit/Downloads.h"
#include "kit/Localization.h"
#include "kit/ResourceUpdates.h"
#include "kit/Resources.h"

using Qel::QelDebug;
using Qel::QelGameEntryBase;
using Qel::QelNotification;

namespace Lumara {

namespace {

constexpr const char* BaseGroup = "Base";

std::string Text(const char* key)
{
    return QelGameEntryBase::Localization->GetString(key);
}

void WarnOf(const std::string& resource)
{
    QelDebug::LogW0("Update resource '{0}' is invalid.", resource);
}

}

void ProcedureUpdateResource::OnEnter()
{
    m_UpdateAllComplete = false;
    m_UpdateCount = m_UpdateSuccessCount = 0;
    m_UpdateTotalZipLength = 0;
    m_UpdateLengthData.clear();
    // OnLeave destroys the form but keeps the pointer, so it is cleared here before anything tests
    // it.
    m_QelUpdateResourceForm = nullptr;
    using Procedure = ProcedureUpdateResource;
    // Registered before the check, because its answer can start the update directly.
    QelNotification::AddNotification(Kit::ResourceUpdateStart::EventId(), {this, &Procedure::OnStart});
    QelNotification::AddNotification(Kit::ResourceUpdateChanged::EventId(), {this, &Procedure::OnChanged});
    QelNotification::AddNotification(Kit::ResourceUpdateSuccess::EventId(), {this, &Procedure::OnSuccess});
    QelNotification::AddNotification(Kit::ResourceUpdateFailure::EventId(), {this, &Procedure::OnFailure});
    UpdateResourceEventArgs::Fire(this, UpdateResourceEventType::UpdateResource);
    // Updates() is used without a test, so this procedure may only be entered where the resource
    // component has an updates object.
    QelGameEntryBase::Resource->Updates()->CheckResources({this, &Procedure::OnChecked});
}

void ProcedureUpdateResource::OnUpdate(float, float)
{
    // The callbacks only set the flag; the change itself happens here, outside their calls.
    if (m_UpdateAllComplete)
        ChangeTo<ProcedurePreload>();
}

void ProcedureUpdateResource::OnLeave(bool)
{
    // There is no form if nothing had to be updated or the update never started.
    if (m_QelUpdateResourceForm)
        m_QelUpdateResourceForm->GetNode()->Destroy();
    using Procedure = ProcedureUpdateResource;
    QelNotification::RemoveNotification(Kit::ResourceUpdateStart::EventId(), {this, &Procedure::OnStart});
    QelNotification::RemoveNotification(Kit::ResourceUpdateChanged::EventId(), {this, &Procedure::OnChanged});
    QelNotification::RemoveNotification(Kit::ResourceUpdateSuccess::EventId(), {this, &Procedure::OnSuccess});
    QelNotification::RemoveNotification(Kit::ResourceUpdateFailure::EventId(), {this, &Procedure::OnFailure});
}

// --- The update as a whole

void ProcedureUpdateResource::OnChecked(const Kit::ResourceCheck& check)
{
    QelDebug::LogD("Check resources complete, '{0}' resources need to update, zip length is '{1}', unzip length is "
                   "'{2}'.",
                   check.updateCount, check.updateZipLength, check.updateLength);
    m_UpdateCount = check.updateCount;
    m_UpdateTotalZipLength = check.updateZipLength;
    // With nothing to update no form is made. Only a size strictly above AskAbove needs the
    // player's consent; exactly AskAbove still starts unasked.
    if (m_UpdateCount < 1) {
        m_UpdateAllComplete = true;
    } else if (m_UpdateTotalZipLength > AskAbove) {
        QelConfirmForm::ConfirmOrQuit("UpdateResource.NewVersion", "UpdateResource.Update",
                                      {this, &ProcedureUpdateResource::StartUpdate});
    } else {
        StartUpdate();
    }
}

void ProcedureUpdateResource::StartUpdate()
{
    // This also runs for each retry, so an existing form is kept. Counts and lengths aren't reset
    // either, and the display goes on from what has already arrived.
    if (!m_QelUpdateResourceForm)
        m_QelUpdateResourceForm = GameEntry::BuiltinDataGame->MakeUpdateResourceForm();
    QelDebug::LogD("Start update resource group '{0}' ...", BaseGroup);
    QelGameEntryBase::Resource->Updates()->UpdateResources(BaseGroup, {this, &ProcedureUpdateResource::OnUpdated});
}

void ProcedureUpdateResource::OnUpdated(const std::string& group, bool isOk)
{
    if (isOk) {
        QelDebug::LogD("Update resource group '{0}' complete with no errors.", group);
        m_UpdateAllComplete = true;
        return;
    }
    QelDebug::Error("Update resource group '" + group + "' complete with errors.");
    AskWhetherToGoOn(); // each file was tried several times
}

// What has arrived stays for the next attempt, and the old version is whole until the new one is.
void ProcedureUpdateResource::AskWhetherToGoOn()
{
    // A full phone and a bad network get different texts but the same two choices. Declining
    // counts as complete, so the game goes on to preloading without the rest of the update.
    const bool isFull = QelGameEntryBase::Resource->Updates()->IsPhoneFull();
    QelConfirmForm* form = GameEntry::BuiltinDataGame->MakeConfirmForm();
    form->SetText(Text(isFull ? "UpdateResource.NoRoom" : "UpdateResource.BadNetwork"), Text("UpdateResource.Retry"),
                  Text("UpdateResource.Later"));
    form->InitForm(false, {this, [this](bool isRetried) {
                               if (isRetried)
                                   StartUpdate();
                               else
                                   m_UpdateAllComplete = true;
                           }});
}

// --- Each resource

ProcedureUpdateResource::UpdateLengthData* ProcedureUpdateResource::Find(const std::string& name)
{
    // The pointer refers into the vector and is good only until the next push_back or erase, so
    // callers use it at once and don't keep it.
    const auto found = std::ranges::find(m_UpdateLengthData, name, &UpdateLengthData::Name);
    return found == m_UpdateLengthData.end() ? nullptr : &*found;
}

void ProcedureUpdateResource::SetLength(const std::string& name, std::int64_t length)
{
    UpdateLengthData* data = Find(name);
    if (!data)
        return WarnOf(name);
    // The length replaces the old one and isn't added to it: reports of 100 and then 250 bytes
    // leave 250.
    data->Length = length;
    RefreshProgress();
}

void ProcedureUpdateResource::OnStart(Engine::Object*, Kit::ResourceUpdateStart& e)
{
    // A name met for the first time gets an entry. One already listed is being loaded again, so
    // its length goes back to 0 and its bytes aren't counted twice.
    if (!Find(e.name)) {
        m_UpdateLengthData.push_back({e.name});
        return;
    }
    WarnOf(e.name); // once more from the beginning
    SetLength(e.name, 0);
}

void ProcedureUpdateResource::OnChanged(Engine::Object*, Kit::ResourceUpdateChanged& e)
{
    SetLength(e.name, e.length);
}

void ProcedureUpdateResource::OnSuccess(Engine::Object*, Kit::ResourceUpdateSuccess& e)
{
    QelDebug::LogD("Update resource '{0}' success.", e.name);
    // Counted before SetLength, because SetLength refreshes the text that shows the count.
    if (Find(e.name))
        ++m_UpdateSuccessCount;
    // The total is a sum of zip lengths, so a finished resource is entered with its zip length as
    // well.
    SetLength(e.name, e.zipLength);
}

void ProcedureUpdateResource::OnFailure(Engine::Object*, Kit::ResourceUpdateFailure& e)
{
    const std::string message =
        QelDebug::GetMessage("Update resource '{0}' failure from '{1}' with error message '{2}', retry count '{3}'.",
                             e.name, e.address, e.message, e.retryCount);
    // With a total of 3, failures with counts 0 to 2 go on below, while count 3 is logged as an
    // error and keeps its entry. If the player then chooses to retry, OnStart finds that entry and
    // sets it back to 0.
    if (e.retryCount >= e.totalRetryCount)
        return QelDebug::Error(message);
    QelDebug::Info0(message);
    // Taking the entry out removes its bytes from the progress and lets the next OnStart treat the
    // resource as new. Nothing erased means that it had no entry.
    if (std::erase_if(m_UpdateLengthData, [&e](const UpdateLengthData& data) { return data.Name == e.name; }) == 0)
        return WarnOf(e.name);
    RefreshProgress();
}

void ProcedureUpdateResource::RefreshProgress()
{
    if (!m_QelUpdateResourceForm)
        return;
    // Added up afresh each time, so restarts and removed entries need no correction of a running
    // total.
    std::int64_t length = 0;
    for (const UpdateLengthData& data : m_UpdateLengthData)
        length += data.Length;
    // A total of 0 would mean a division by zero and gives 0 instead. 30 of 120 bytes give 0.25.
    const float progress = m_UpdateTotalZipLength > 0 ? float(length) / float(m_UpdateTotalZipLength) : 0;
    using Qel::QelStringUtils;
    m_QelUpdateResourceForm->SetProgress(
        progress,
        QelGameEntryBase::Localization->GetString(
            "UpdateResource.Tips", m_UpdateSuccessCount, m_UpdateCount, QelStringUtils::GetLengthString(length),
            QelStringUtils::GetLengthString(m_UpdateTotalZipLength), progress,
            QelStringUtils::GetLengthString(std::int64_t(QelGameEntryBase::Download->CurrentSpeed()))));
}

}
