/*
 * Fetches files ahead of use, keeps account of them, and puts pictures and videos on screen. A
 * wanted file enters mPreDownList, Start hands it to the loader or the resource update, and the
 * result either moves it to mDownSuccessList or puts it back to be asked for again; listeners hear
 * of both. Showing doesn't go through these lists: pictures and server videos go to the loader,
 * while packaged videos are first unpacked to a folder on disk, with mUnpacked and mUnpacking
 * telling what lies there and who waits.
 */
#include "game/Modules/UI/Common/Service/QelDownloadResourceService.h"

#include "engine/base/Files.h"
#include "engine/base/Workers.h"
#include "engine/draw/Image.h"
#include "engine/scene/Node.h"
#include "engine/scene/Screen.h"
#include "engine/text/GlyphPages.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/ResourceLoader/QelResourceLoaderCacheData.h"
#include "framework/ResourceLoader/QelResourceLoaderComponent.h"
#include "framework/Util/QelAssetUtility.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Extension/QelNetworkExtension.h"
#include "kit/Resources.h"

#include <algorithm>
#include <cmath>

using Qel::CallBackStatus;
using Qel::QelGameEntryBase;
using Qel::ResType;

namespace Lumara {

namespace {

// 64 << 20 is 67,108,864 bytes.
constexpr std::uintmax_t MostUnpacked = 64 << 20; // the videos of an evening; unpacking one again takes a moment
constexpr int MostHurries = 3;                    // an urgent file that failed more often waits like the others

auto FindFile(std::vector<QelDownloadResData>& list, const std::string& path)
{
    return std::ranges::find(list, path, &QelDownloadResData::FilePath);
}

std::string AssetOf(const std::string& path)
{
    return Qel::QelAssetUtility::GetModuleFullPathAsset(path, "Modules");
}

std::filesystem::path VideoFolder()
{
    return Engine::Folders::Persistent() / "QelMedia";
}

// "V/night.v2.bytes" is played from "night.mp4".
std::filesystem::path VideoFile(const std::string& path)
{
    const std::string name = std::filesystem::path(path).filename().string();
    // Cut at the first dot, so all versions of a video share one file and a new one replaces the
    // old. A name without a dot stays whole, as substr then runs to the end.
    return VideoFolder() / (name.substr(0, name.find('.')) + ".mp4");
}

void Answer(const QelDownloadResourceService::VideoCallBack& callBack, const std::string& path,
            const std::filesystem::path& file)
{
    // The file can be gone by now, for instance through MakeRoom; the caller then gets a failure
    // and no data.
    if (!Engine::Files::Exists(file))
        return callBack(CallBackStatus::CALL_FALIED, path, nullptr);
    // Marks the video as just used, so that KeepNewest gives up others before it.
    Engine::Files::Touch(file);
    Qel::QelResourceLoaderCacheData* data = Qel::QelResourceLoaderCacheData::Create(path);
    data->SetVideoUrl(file.string());
    callBack(CallBackStatus::CALL_SUCCESS, path, data);
    // Released as soon as the callback returns, so the file name is to be read during the call.
    data->Release();
}

}

// --- Ahead of use

QelDownloadResData QelDownloadResourceService::CreatDownloadResData(ResType type, int photoId, Text resName, Text url,
                                                                    bool isAB, bool isLocal, int priority)
{
    return {.ResName = resName,
            .DownLoadType = type,
            .FilePath = url,
            .Priority = priority,
            .PhotoId = photoId,
            .IsLocal = isLocal,
            .IsAB = isAB};
}

void QelDownloadResourceService::AddPreLoadRes(ResType type, int photoId, Text resName, Text url, bool isAB,
                                               bool isLocal, int priority)
{
    AddPreLoadRes(CreatDownloadResData(type, photoId, resName, url, isAB, isLocal, priority));
}

void QelDownloadResourceService::AddPreLoadRes(const std::vector<QelDownloadResData>& list)
{
    for (const QelDownloadResData& data : list)
        AddPreLoadRes(data);
}

void QelDownloadResourceService::AddPreLoadRes(const QelDownloadResData& data)
{
    const auto known = FindFile(mDownSuccessList, data.FilePath);
    const bool isKnown = known != mDownSuccessList.end();
    // A file that is there but not yet known is announced as if it had just arrived; a known one
    // stays silent, so asking repeatedly gives no repeated news.
    if (IsResExist(data.FilePath, data.DownLoadType, data.IsLocal)) {
        if (!isKnown)
            Arrived(data);
        return;
    }
    if (isKnown) // somebody has tidied up the phone
        mDownSuccessList.erase(known);

    auto pending = FindFile(mPreDownList, data.FilePath);
    // An urgent file goes to the very front, ahead of urgent ones asked for earlier. One already
    // in the list keeps its place and its recorded priority; the new priority goes only to Start.
    if (pending == mPreDownList.end())
        pending = mPreDownList.insert(data.Priority > 0 ? mPreDownList.begin() : mPreDownList.end(), data);
    Start(*pending, data.Priority);
}

// Again for a file that is on its way already: whoever asks now may be in a hurry. It is reported once all the same.
void QelDownloadResourceService::Start(QelDownloadResData& data, int priority)
{
    // True for the first request of each attempt: CheckLoadSuccess clears IsLoading after a
    // failure, so asking again counts as first again.
    const bool isFirst = !std::exchange(data.IsLoading, true);
    // These belong to the game's own packages, so the missing group is updated instead of a single
    // file being downloaded.
    if (data.IsLocal || data.DownLoadType == ResType::None) {
        const std::string group = AssetOf(data.FilePath);
        if (isFirst)
            Qel::QelDebug::Error("This should have come with the game: " + group);
        return QelNetworkExtension::TryUpdateResources(QelGameEntryBase::Resource->Updates(), group,
                                                       {this, &QelDownloadResourceService::OnGroupProgress});
    }
    // Stays empty for a repeated request, which only passes on the priority; otherwise one
    // download would reach CheckLoadSuccess twice.
    VideoCallBack answer;
    if (isFirst)
        answer = {this, &QelDownloadResourceService::CheckLoadSuccess};
    const std::string path = data.FilePath; // the answer may come at once, and moves the record
    QelGameEntryBase::ResourceLoader->PreDownload(path, data.DownLoadType, answer, priority);
}

void QelDownloadResourceService::CheckLoadSuccess(CallBackStatus status, Text path, Qel::QelResourceLoaderCacheData*)
{
    const auto pending = FindFile(mPreDownList, path);
    if (pending == mPreDownList.end())
        return;
    // Copied, because the erase below and the one in Arrived end the life of the record in the
    // list.
    QelDownloadResData data = *pending;
    data.IsLoading = false;
    if (status == CallBackStatus::CALL_SUCCESS)
        return Arrived(data);

    mPreDownList.erase(pending);
    if (status != CallBackStatus::CALL_FALIED)
        return;
    ++data.DownLoadCount;
    // A count of 3 still goes to the front, a count of 4 to the back. Nothing is started here; the
    // record waits for the next AddPreLoadRes.
    const bool isUrgent = data.Priority > 0 && data.DownLoadCount <= MostHurries;
    mPreDownList.insert(isUrgent ? mPreDownList.begin() : mPreDownList.end(), data);
    // Sent once the record is back in the list, so a listener that asks again at once finds it
    // with its count.
    FileFailed.Push(this, data);
}

void QelDownloadResourceService::OnGroupProgress(CallBackStatus status, std::int64_t done, std::int64_t all,
                                                 Text groupName)
{
    CheckLoadSuccess(status, groupName, nullptr);
    if (status == CallBackStatus::CALL_UPDATE)
        FilesAdvanced.Push(this, {groupName, done, all});
}

// Takes its own copy, since the caller's record may lie in the very list that is thinned out here.
// The news goes last, when both lists are settled.
void QelDownloadResourceService::Arrived(QelDownloadResData data)
{
    std::erase_if(mPreDownList, [&](const auto& other) { return other.FilePath == data.FilePath; });
    mDownSuccessList.push_back(data);
    FileArrived.Push(this, data);
}

bool QelDownloadResourceService::IsResExist(Text path, ResType type, bool isLocal) const
{
    // Downloads are looked up with the loader by path and type, everything else among the game's
    // packages by its asset path.
    if (type != ResType::None && !isLocal)
        return QelGameEntryBase::ResourceLoader->HasDownResource(path, type);
    return QelGameEntryBase::Resource->Has(AssetOf(path)) == Kit::AssetState::Present;
}

bool QelDownloadResourceService::CheckDownLoadList(Text resName, bool isPending) const
{
    const auto& list = isPending ? mPreDownList : mDownSuccessList;
    return std::ranges::any_of(list, [&](const QelDownloadResData& data) {
        // Records in mDownSuccessList are not loading any more, so IsLoading may only be asked of
        // pending ones.
        return data.ResName == resName && (data.IsLoading || !isPending); // one that failed waits to be asked for again
    });
}

// --- Showing

void QelDownloadResourceService::LoadingSmallImage(Text formName, Engine::Image* image, Text url,
                                                   ImageCallBack callBack)
{
    // At least one pixel per unit, even where the screen has fewer.
    const float pixelsPerUnit = std::max(Engine::GlyphPages::PixelScale(), 1.0f);
    const int width = int(std::ceil(image->GetNode()->Size().x * pixelsPerUnit));
    // The width travels behind a # in the address, rounded up so the picture is never narrower
    // than its place: 100.2 units at scale 2 are 200.4 pixels, and "a.jpg" becomes "a.jpg#201".
    LoadingImage(formName, image, url + "#" + std::to_string(width), false, std::move(callBack));
}

void QelDownloadResourceService::LoadingBackground(Text formName, Engine::Image* image, Text url,
                                                   ImageCallBack callBack)
{
    const int width = int(std::ceil(Engine::Screen::Size().x * Engine::GlyphPages::PixelScale()));
    LoadingImage(formName, image, url + "#" + std::to_string(width), false, std::move(callBack));
}

void QelDownloadResourceService::LoadingImage(Text formName, Engine::Image* image, Text url, bool isLocal,
                                              ImageCallBack callBack)
{
    if (isLocal) {
        if (QelGameEntryBase::ResourceLoader)
            QelGameEntryBase::ResourceLoader->Leave(image);
        // Both branches bring their answer into the same form: here success is a sprite that isn't
        // null, below it is CALL_SUCCESS. The callback is captured by value because the answer may
        // come after this method has returned.
        const auto onShown = [callBack, url](const Engine::SpritePtr& sprite) { callBack(sprite != nullptr, url); };
        return Qel::UIUtils::ReplaceImageSpriteAsset(formName, image, {}, url, false, "Modules", {this, onShown});
    }
    const auto onLoaded = [callBack](CallBackStatus status, Text path, Qel::QelResourceLoaderCacheData*) {
        callBack(status == CallBackStatus::CALL_SUCCESS, path);
    };
    QelGameEntryBase::ResourceLoader->LoadImage(formName, image, url, false, {this, onLoaded});
}

void QelDownloadResourceService::LoadingVideo(Text formName, Engine::Component* player, Text path, bool isLocal,
                                              VideoCallBack callBack, int priority)
{
    if (!isLocal)
        return QelGameEntryBase::ResourceLoader->LoadVideo(formName, player, path, callBack, priority);
    const std::filesystem::path file = VideoFile(path);
    const auto unpacked = mUnpacked.find(file);
    // The entry must name this very path, since "night.v1.bytes" and "night.v2.bytes" share one
    // file. The file is checked as well, because MakeRoom and KeepNewest don't update mUnpacked.
    // What an earlier run left has no entry and is unpacked anew.
    if (unpacked != mUnpacked.end() && unpacked->second == path && Engine::Files::Exists(file))
        return Answer(callBack, path, file);
    const auto onLoaded = [this, path, callBack](const Kit::LoadedAsset& loaded) {
        UnpackVideo(loaded, path, callBack);
    };
    QelGameEntryBase::Resource->Load(AssetOf(path), Kit::AssetType::Bytes, {this, onLoaded}, priority);
}

void QelDownloadResourceService::MakeRoom()
{
    Engine::Files::KeepNewest(VideoFolder(), 0);
}

// Players want a file of their own kind, and inside the game's packages there is none.
void QelDownloadResourceService::UnpackVideo(const Kit::LoadedAsset& loaded, Text path, const VideoCallBack& callBack)
{
    // Checked before anyone is put on the waiting list, so a failed load leaves no entry behind
    // that would hold up later requests.
    if (!loaded.IsOk()) {
        Qel::QelDebug::Error("===::" + loaded.message);
        return callBack(CallBackStatus::CALL_FALIED, path, nullptr);
    }
    const std::filesystem::path file = VideoFile(path);
    std::vector<VideoCallBack>& waiting = mUnpacking[file];
    waiting.push_back(callBack);
    if (waiting.size() > 1) // two players want the same one
        return QelGameEntryBase::Resource->Unload(loaded.path, loaded.type);
    // Taken before the asset is unloaded; the worker's job captures it and writes from it later.
    const auto bytes = loaded.asset.As<Kit::SharedBytes>();
    QelGameEntryBase::Resource->Unload(loaded.path, loaded.type);
    const auto onWritten = [this, path, file] {
        // Entered before the answers go out, so a callback that asks for the same video again
        // finds it unpacked.
        mUnpacked[file] = path;
        // Taken out of the map first: a callback may start a new request for this file, which must
        // not change the list being walked.
        const auto waited = mUnpacking.extract(file);
        for (const VideoCallBack& answer : waited.mapped())
            Answer(answer, path, file);
    };
    // Captures no this, so the worker never touches the maps; they are changed in onWritten. The
    // tidying follows the write, so the new file is counted too.
    const auto write = [file, bytes] {
        Engine::Files::WriteSoon(file, *bytes);
        Engine::Files::KeepNewest(file.parent_path(), MostUnpacked);
    };
    Engine::Workers::Run(write, {this, onWritten});
}

}
