/*
 * Queues groups of resources and has them updated one after another. UpdateResources adds a group
 * and calls StartNext, which picks the most urgent; progress reaches its callbacks through Tell,
 * and OnComplete removes it, reports the result and starts the next. A group stays in
 * mDownloadDatas while its update runs, and mIsUpdating keeps a second one from starting
 * meanwhile. The event handlers are removed once the queue is empty.
 */
#include "framework/Toolbox/ResourceLoader/QelUpdateResourceService.h"

#include "engine/base/Files.h"
#include "engine/time/Timer.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Notification/QelNotification.h"
#include "framework/Util/QelAssetUtility.h"
#include "framework/Util/QelDebug.h"
#include "kit/ResourceList.h"
#include "kit/Resources.h"

#include <algorithm>

namespace Qel {

void QelUpdateResourceService::UpdateResources(Text groupName, CallBack callBack, int priority, CallBack secondCallBack)
{
    // Also finds the group whose update is running; the new priority then changes nothing, since
    // StartNext has already chosen it.
    if (ResDownloadData* queued = Find(groupName)) {
        queued->priority = priority;
        return QelDebug::LogD("Resources: The resource {0} is already in the Resources download queue", groupName);
    }
    Listen(true);
    ResDownloadData& data = mDownloadDatas.emplace_back(ResDownloadData{groupName, priority});
    data.callBacks.Add(std::move(callBack));
    data.callBacks.Add(std::move(secondCallBack));
    StartNext();
}

void QelUpdateResourceService::CancelCallBack(Text groupName, const CallBack& callBack)
{
    // Only the callback goes; the group stays queued and is still updated.
    if (ResDownloadData* data = Find(groupName))
        data->callBacks.Remove(callBack);
}

std::string QelUpdateResourceService::GetGroupName(Text resourceName)
{
    // The last four characters are cut whatever they are: "Beach.dat" has nine, and five remain.
    // Without a slash rfind gives npos, and npos + 1 is 0, so the whole name is used. A name of
    // four characters or fewer gives an empty group.
    constexpr std::size_t Ending = 4;
    const std::string name = resourceName.substr(resourceName.rfind('/') + 1);
    const std::string group = name.substr(0, name.size() - std::min(name.size(), Ending));
    QelDebug::LogD("Resources: groupName={0}", group);
    return group;
}

QelUpdateResourceService::ResDownloadData* QelUpdateResourceService::Find(Text groupName)
{
    const auto place = std::ranges::find(mDownloadDatas, groupName, &ResDownloadData::groupName);
    return place == mDownloadDatas.end() ? nullptr : &*place;
}

void QelUpdateResourceService::StartNext(Text previousGroup)
{
    if (mIsUpdating || mDownloadDatas.empty())
        return;
    mIsUpdating = true;
    // max_element returns the first of equals, so with priorities 0, 5 and 5 the second group goes
    // first and the third after it. A newcomer with a higher priority waits for the running one to
    // end.
    const std::string group = std::ranges::max_element(mDownloadDatas, {}, &ResDownloadData::priority)->groupName;
    QelDebug::LogD(previousGroup.empty() ? "Resources: start downloading {1}"
                                         : "Resources: successfully downloaded {0}, starting to download {1}",
                   previousGroup, group);
    Kit::ResourceUpdates* updates = QelGameEntryBase::Resource->Updates();
    // A delivered group succeeds without an update, and one that isn't delivered fails when there
    // is no updater. Both go through the timer, so that OnComplete isn't called straight from
    // UpdateResources.
    const bool isDelivered = IsDelivered(group);
    if (updates && !isDelivered)
        updates->UpdateResources(group, {this, &QelUpdateResourceService::OnComplete});
    else
        Engine::Timer::After(0, {this, [this, group, isDelivered] { OnComplete(group, isDelivered); }});
}

// Beside the base there are groups of photographs, a folder each. Of what came with the game, the start has brought all
// that is newer.
bool QelUpdateResourceService::IsDelivered(Text groupName)
{
    if (groupName == Kit::ResourceList::BaseGroup)
        return true;
    const std::string folder = QelAssetUtility::GetModuleFullPathAsset("Lumaras/" + groupName + "/");
    return Engine::AssetRoots::FindDelivered(folder).has_value();
}

// Whoever is told may ask for the next group, or for the same one again.
void QelUpdateResourceService::OnComplete(Text groupName, bool isOk)
{
    QelDebug::LogD("Resources: update {0} complete.", groupName);
    QelDebug::LogD(isOk ? "Resources: successfully downloaded assets {0} without any errors"
                        : "Resources: successfully downloaded assets {0} with errors",
                   groupName);
    // Out of the queue before anybody is told, so that a callback asking for the same group gets a
    // new entry. The splice moves the record without copying it.
    std::list<ResDownloadData> complete;
    const auto place = std::ranges::find(mDownloadDatas, groupName, &ResDownloadData::groupName);
    if (place != mDownloadDatas.end())
        complete.splice(complete.end(), mDownloadDatas, place);
    for (ResDownloadData& data : complete)
        data.callBacks(isOk ? CallBackStatus::CALL_SUCCESS : CallBackStatus::CALL_FALIED, mCurLength, mTotalLength,
                       groupName);
    // Cleared only after the callbacks, so that a request made in one of them just queues up. The
    // queue is looked at afterwards because it may have filled again.
    mIsUpdating = false;
    if (mDownloadDatas.empty())
        Listen(false);
    StartNext(groupName);
}

void QelUpdateResourceService::Listen(bool isOn)
{
    const auto set = isOn ? &QelNotification::AddNotification : &QelNotification::RemoveNotification;
    set(Kit::ResourceUpdateStart::EventId(), {this, &QelUpdateResourceService::OnStart});
    set(Kit::ResourceUpdateChanged::EventId(), {this, &QelUpdateResourceService::OnChanged});
    set(Kit::ResourceUpdateSuccess::EventId(), {this, &QelUpdateResourceService::OnSuccess});
    set(Kit::ResourceUpdateFailure::EventId(), {this, &QelUpdateResourceService::OnFailure});
}

void QelUpdateResourceService::Tell(CallBackStatus status, const Kit::ResourceProgress& file)
{
    mCurLength = file.length;
    mTotalLength = file.zipLength;
    if (ResDownloadData* data = Find(file.group))
        data->callBacks(status, mCurLength, mTotalLength, file.name);
}

void QelUpdateResourceService::OnStart(Engine::Object*, Kit::ResourceUpdateStart& file)
{
    QelDebug::LogD("Resources: update {0} start.", file.group);
    Tell(CallBackStatus::CALL_START, file);
}

// One file is done, not the group, so this only logs; CALL_SUCCESS is left to OnComplete.
void QelUpdateResourceService::OnSuccess(Engine::Object*, Kit::ResourceUpdateSuccess& file)
{
    QelDebug::LogD("Resources: Update '{0}' success.", file.name);
    QelDebug::LogD("Resources: Success={0}={1}", file.group, file.zipLength);
}

// After the last attempt the group's end tells what came of it.
void QelUpdateResourceService::OnFailure(Engine::Object*, Kit::ResourceUpdateFailure& file)
{
    ResDownloadData* data = Find(file.group);
    if (!data)
        return QelDebug::LogD("Resources: Update failure but downloadData not found for group '{0}'.", file.group);
    QelDebug::LogD("Resources: Update '{0}' failure from '{1}' with error message '{2}', retry count '{3}'.", file.name,
                   file.address, file.message, file.retryCount);
    // With a total of 3, failures with a retry count of 0 to 2 are told and one with 3 is not.
    if (file.retryCount < file.totalRetryCount)
        data->callBacks(CallBackStatus::CALL_FALIED, mCurLength, mTotalLength, file.group);
}

}
