#pragma once

#include "framework/Definition/Enums.h"
#include "framework/Factory/QelInstance.h"
#include "kit/ResourceUpdates.h"

#include <list>

namespace Qel {

// Brings groups of resources to the phone when they are wanted, one at a time, those with a higher priority first.
//
//     QelUpdateResourceService::Instance().UpdateResources("Beach", {this, &PhotoForm::OnGroup}, 5);
//
// The callback hears of each file (CALL_START and CALL_UPDATE, with its bytes so far, its size and its name), of each
// attempt that failed and is made again (CALL_FALIED), and of the end: CALL_SUCCESS or CALL_FALIED, with the group's
// name. A group that came with the game is there at once.
class QelUpdateResourceService : public QelInstance<QelUpdateResourceService>
{
public:
    using Text = const std::string&;
    using CallBacks = Engine::Signal<CallBackStatus, std::int64_t, std::int64_t, Text>;
    using CallBack = CallBacks::Handler;

    // A group that waits already only gets the new priority; whoever asked first hears of it.
    void UpdateResources(Text groupName, CallBack callBack, int priority = 0, CallBack secondCallBack = {});
    void CancelCallBack(Text groupName, const CallBack& callBack);

    // "Photos/Beach.dat" belongs to the group "Beach".
    static std::string GetGroupName(Text resourceName);

private:
    struct ResDownloadData
    {
        std::string groupName;
        int priority = 0;
        CallBacks callBacks = {};
    };

    ResDownloadData* Find(Text groupName);
    void StartNext(Text previousGroup = {});
    static bool IsDelivered(Text groupName);
    void OnComplete(Text groupName, bool isOk);
    void Listen(bool isOn);
    void OnStart(Engine::Object*, Kit::ResourceUpdateStart& file);
    void OnChanged(Engine::Object*, Kit::ResourceUpdateChanged& e) { Tell(CallBackStatus::CALL_UPDATE, e); }
    void OnSuccess(Engine::Object*, Kit::ResourceUpdateSuccess& file);
    void OnFailure(Engine::Object*, Kit::ResourceUpdateFailure& file);
    void Tell(CallBackStatus status, const Kit::ResourceProgress& file);

    std::list<ResDownloadData> mDownloadDatas; // as they came
    bool mIsUpdating = false;
    std::int64_t mCurLength = 0, mTotalLength = 0; // of the latest file
};

}
