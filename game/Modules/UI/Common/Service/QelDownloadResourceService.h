#pragma once

#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "framework/ResourceLoader/QelResourceLoaderComponentBase.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/Common/Data/QelDownloadProgressData.h"
#include "game/Modules/UI/Common/Data/QelDownloadResData.h"

#include <filesystem>
#include <map>

namespace Engine {
class Image;
}
namespace Kit {
struct LoadedAsset;
}

namespace Lumara {

// A wanted file is there, or an attempt failed and comes again.
inline constexpr Qel::News<QelDownloadResData> FileArrived{Download_EventId, "DownloadResource_Success"};
inline constexpr Qel::News<QelDownloadResData> FileFailed{Download_EventId, "DownloadResource_Fail"};
inline constexpr Qel::News<QelDownloadProgressData> FilesAdvanced{Download_EventId, "DownloadResource_UpDate"};

// Fetches the pictures and videos of photographs before they are shown, urgent ones first, and shows them, whether they
// came with the game or lie on the server. FileArrived and FileFailed tell what became of each, FilesAdvanced how far a
// group of resources has come.
class QelDownloadResourceService : public Qel::QelInstance<QelDownloadResourceService>
{
public:
    using Text = const std::string&;
    using ImageCallBack = Engine::Delegate<void(bool isOk, const std::string& url)>;
    using VideoCallBack = Qel::QelResourceLoaderComponentBase::CallBack;

    static QelDownloadResData CreatDownloadResData(Qel::ResType type, int photoId, Text resName, Text url, bool isAB,
                                                   bool isLocal, int priority);

    // A failed file is tried again when somebody asks for it again.
    void AddPreLoadRes(Qel::ResType type, int photoId, Text resName, Text url, bool isAB, bool isLocal, int priority);
    void AddPreLoadRes(const QelDownloadResData& data);
    void AddPreLoadRes(const std::vector<QelDownloadResData>& list);

    bool IsResExist(Text path, Qel::ResType type, bool isLocal) const;
    bool CheckDownLoadList(Text resName, bool isPending) const; // on its way, or known to be here
    const std::vector<QelDownloadResData>& PreDownList() const { return mPreDownList; }

    void LoadingImage(Text formName, Engine::Image* image, Text url, bool isLocal, ImageCallBack callBack = {});
    // The same, no larger than the image needs it.
    void LoadingSmallImage(Text formName, Engine::Image* image, Text url, ImageCallBack callBack = {});
    // For a photograph that its film will soon cover: with no more pixels than the film has.
    void LoadingBackground(Text formName, Engine::Image* image, Text url, ImageCallBack callBack = {});
    // The answer names the file to play: data->VideoUrl().
    void LoadingVideo(Text formName, Engine::Component* player, Text path, bool isLocal, VideoCallBack callBack,
                      int priority = 0);

    // Gives back the room that unpacked videos take. They are unpacked again when they are needed.
    static void MakeRoom();

    // What an update of a group reports.
    void OnGroupProgress(Qel::CallBackStatus status, std::int64_t done, std::int64_t all, Text groupName);

private:
    void Start(QelDownloadResData& data, int priority);
    void CheckLoadSuccess(Qel::CallBackStatus status, Text path, Qel::QelResourceLoaderCacheData* data);
    void Arrived(QelDownloadResData data);
    void UnpackVideo(const Kit::LoadedAsset& loaded, Text path, const VideoCallBack& callBack);

    std::vector<QelDownloadResData> mPreDownList;     // in the order in which they are wanted
    std::vector<QelDownloadResData> mDownSuccessList; // known to be here
    // Which packaged video a file holds. Packages don't change while the game runs, so once is enough.
    std::map<std::filesystem::path, std::string> mUnpacked;
    std::map<std::filesystem::path, std::vector<VideoCallBack>> mUnpacking; // who waits for a file
};

}
