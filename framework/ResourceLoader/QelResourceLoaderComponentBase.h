#pragma once

#include "engine/base/OrderedMap.h"
#include "engine/draw/Material.h"
#include "framework/ResourceLoader/QelRemoteFileCache.h"
#include "framework/ResourceLoader/QelResourceLoaderData.h"

#include <deque>

namespace Engine {

class Graphic;

}

namespace Qel {

// Shows photographs and videos that lie on the resource server, or that were delivered with the game.
//
//     QelGameEntryBase::ResourceLoader->LoadImage(formName, mImage, photo->GetImageUrl(false), false,
//                                                 {this, &PhotoCell::OnImage});
//
// What was shown lately appears inside the call. A target shows what it was asked for last, whatever arrives when;
// callbacks are called in any case, while their owner lives. When a form closes, UnspawnCacheData gives back all that
// it showed.
class QelResourceLoaderComponentBase : public Engine::Component
{
public:
    // The file is for the length of the call; none after a failure, and for what was only downloaded.
    using CallBack = Engine::Delegate<void(CallBackStatus, const std::string& path, QelResourceLoaderCacheData* data)>;
    using Text = const std::string&;
    using CacheMap = Engine::OrderedMap<std::string, QelResourceLoaderCacheData*>;

    // The scene may choose other figures than these.
    std::string m_SaveFileFolderPath = "ResourcesLoader"; // of the copies, in the player's folder
    std::string m_DeliveredFolder; // below the modules, with what the game brings of the server's files
    float m_ResourceAutoSaveMD5Interval = 60;
    float m_ResourceAutoReleaseInterval = 60;  // unshown files stay for so long at least
    int m_ResourceCapacity = 16;               // and so many at least
    std::size_t m_UnshownMemory = 16 << 20;    // unless their pictures would take more bytes than that
    int m_LoadResourceAgentCount = 10;         // fetched at a time
    std::string m_MaskShader = "PictureMask";  // "None" for a scene without masks
    Engine::MaterialPtr m_DefaultMaskMaterial; // laid on all that is shown here; none for nothing

    // `image` is an Image or a RawImage.
    void LoadImage(Text markName, Engine::Graphic* image, Text path, bool isSetNativeSize = false,
                   const CallBack& callback = {}, int priority = 0);
    void LoadSprite(Text markName, Engine::Graphic* renderer, Text path, bool isSetNativeSize = false,
                    const CallBack& callback = {}, int priority = 0);
    // The callback plays the file `data->VideoUrl()`.
    void LoadVideo(Text markName, Engine::Component* player, Text path, const CallBack& callback = {},
                   int priority = 0);
    // An AudioSource plays it again and again.
    void LoadAudio(Text markName, Engine::Component* source, Text path, const CallBack& callback = {},
                   int priority = 0);
    // Fetches a file ahead of its use, after all that somebody waits for.
    void PreDownload(Text path, ResType type, const CallBack& callback = {}, int priority = 0);
    // Drops a request that waits for its turn; nobody is called back.
    void CancelLoad(Text path);
    // The target shows something from elsewhere by now: what is still to come for it isn't shown any more.
    void Leave(const Engine::Component* target);

    bool HasDownResource(Text path, ResType type);
    bool HasDownImage(Text path) { return HasDownResource(path, ResType::Image); }
    bool HasDownSprite(Text path) { return HasDownResource(path, ResType::SpriteRenderer); }
    bool HasDownVideo(Text path) { return HasDownResource(path, ResType::Video); }
    bool HasDownAudio(Text path) { return HasDownResource(path, ResType::Audio); }

    // Empties what showed files under a name, mostly that of a form, and forgets what was still to come for it.
    void UnspawnCacheData(const Engine::Component* form);
    void UnspawnCacheData(Text markName);
    void UnspawnAllCacheData();
    void CleanAllCacheDatas() { UnspawnAllCacheData(); }
    const CacheMap& CacheDatas() const { return m_CacheDatas; }

    bool IsFileInUse(Text path) const { return QelOpenedFile::IsInUse(path); }
    void SetMaskOpacity(float opacity);
    // The address below which the server's files lie.
    virtual void Init(Text url);
    // Where the files come from and are kept, with its own switches.
    QelRemoteFileCache& Files() { return mFiles; }

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnPause(bool isPaused) override;
    void OnQuit() override { mFiles.SaveMD5(); }
    void OnDestroyed() override { UnspawnAllCacheData(); }

    static void Describe(auto& d)
    {
        using Loader = QelResourceLoaderComponentBase;
        d.template Base<Component>();
        d.Field("folder", &Loader::m_SaveFileFolderPath);
        d.Field("delivered", &Loader::m_DeliveredFolder);
        d.Field("saveInterval", &Loader::m_ResourceAutoSaveMD5Interval);
        d.Field("releaseInterval", &Loader::m_ResourceAutoReleaseInterval);
        d.Field("capacity", &Loader::m_ResourceCapacity);
        d.Field("unshownMemory", &Loader::m_UnshownMemory);
        d.Field("agentCount", &Loader::m_LoadResourceAgentCount);
        d.Field("mask", &Loader::m_MaskShader);
    }

private:
    using Target = QelResourceLoaderTarget;
    using Request = std::shared_ptr<QelResourceLoaderData>;

    void Load(ResType type, const Target& target, Text path, const CallBack& callback, int priority);
    Request Join(Text path, ResType type, bool isPreDownload, const CallBack& callback, int priority);
    void Start(const Request& request);
    void StartNext();
    void OnFile(const Request& request, bool wasPreDownload, const QelOpenedFile* file);
    bool IsTurn();
    void ShowArrived();
    void Finish(const Request& request, const QelOpenedFile* file);

    QelResourceLoaderCacheData* Keep(Text path, const QelOpenedFile& file);
    void Put(const Target& target, QelResourceLoaderCacheData& data);
    void DependencyAssets(const Target& target, QelResourceLoaderCacheData& data);
    void AutoReleaseUnusedResources();
    void AutoSaveResourceMD5();
    void Drop(QelResourceLoaderCacheData* data);

    QelRemoteFileCache mFiles;
    Engine::OrderedMap<std::string, Request> m_LoadingDataInfo; // by path, loading or waiting
    std::deque<std::pair<Request, QelOpenedFile>> m_Arrived;    // pictures that can be shown
    int m_LastShown = -1;                                       // the frame
    CacheMap m_CacheDatas;
    std::vector<QelResourceLoaderDependency> m_DependencyAssets; // one a target and name
    std::vector<QelResourceLoaderCacheData*> mToRelease;
    float m_LastAutoSaveElapseSeconds = 0;
};

}
