/*
 * Turns requests for a path into pictures, sounds and videos on their targets. Load answers from
 * m_CacheDatas where it can; otherwise Join keeps one request a path in m_LoadingDataInfo, Start
 * hands it to mFiles, and the answer comes back through OnFile. Pictures may then queue in
 * m_Arrived until a frame is free for them. Finish stores the file, puts it on the targets, calls
 * back and starts the next request. m_DependencyAssets notes which target shows which record, and
 * its entries are what the records' counts stand for, so the two must change together.
 */
#include "framework/ResourceLoader/QelResourceLoaderComponentBase.h"

#include "engine/base/Files.h"
#include "engine/draw/Image.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/media/AudioSource.h"
#include "engine/scene/Node.h"
#include "engine/time/Clock.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Definition/QelConstant.h"
#include "framework/ResourceLoader/QelResourceLoaderCacheData.h"
#include "framework/ResourceLoader/QelResourceManifest.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelPathExtension.h"
#include "framework/Util/QelTimeUtils.h"

namespace Qel {

namespace {

QelOpenedFile::Kind KindOf(ResType type)
{
    if (type == ResType::Video)
        return QelOpenedFile::Kind::Video;
    // Both picture types, Image and SpriteRenderer, become the kind Sprite, so a copy fetched for
    // one also serves the other.
    return type == ResType::Audio ? QelOpenedFile::Kind::AudioClip : QelOpenedFile::Kind::Sprite;
}

void Show(Engine::Component* target, const Engine::SpritePtr& sprite, bool isSetNativeSize)
{
    if (auto* image = dynamic_cast<Engine::Image*>(target)) {
        image->SetSprite(sprite);
        if (isSetNativeSize)
            image->SetNativeSize();
        return;
    }
    // A null sprite is allowed and empties the picture; UnspawnCacheData uses it so. The size is
    // then left as it was.
    if (auto* image = dynamic_cast<Engine::RawImage*>(target))
        image->SetTexture(sprite ? sprite->texture : nullptr);
    else if (auto* renderer = dynamic_cast<Engine::SpriteRenderer*>(target))
        renderer->SetSprite(sprite);
    // The size is scaled to 100 pixels a unit: a sprite of 200 by 100 with pixelsPerUnit 50 makes
    // the node 400 by 200.
    if (sprite && isSetNativeSize)
        target->GetNode()->SetSize(sprite->Size() * (100 / sprite->pixelsPerUnit));
}

// A player itself draws nothing: its picture is on the same node.
Engine::Graphic* PictureOf(Engine::Component* target)
{
    // A RawImage as target is found through its node below. The result is null when the node has
    // no picture, and callers must check for that.
    if (dynamic_cast<Engine::Image*>(target) || dynamic_cast<Engine::SpriteRenderer*>(target))
        return static_cast<Engine::Graphic*>(target);
    if (auto* image = target->GetNode()->Get<Engine::RawImage>())
        return image;
    return target->GetNode()->Get<Engine::SpriteRenderer>();
}

// True for a request whose turn comes before another's.
bool IsBefore(const QelResourceLoaderData& a, const QelResourceLoaderData& b)
{
    // What somebody waits for goes first whatever the priorities: a load of priority 0 comes
    // before a pre-download of priority 5. Among equals the higher priority wins, then the older
    // request.
    if (a.IsPreDownload != b.IsPreDownload)
        return b.IsPreDownload;
    return a.Priority != b.Priority ? a.Priority > b.Priority : a.CreateTime < b.CreateTime;
}

}

// --- Life

void QelResourceLoaderComponentBase::OnCreated()
{
    if (m_MaskShader != "None")
        m_DefaultMaskMaterial = std::make_shared<Engine::Material>(m_MaskShader, m_MaskShader);
    mFiles.diskSaveLocation = Engine::Folders::Persistent() / m_SaveFileFolderPath;
    mFiles.deliveredFolder = m_DeliveredFolder;
    for (const std::string& name : Engine::Files::List(QelOpenedFile::VideoFolder())) // of a run that was killed
        QelOpenedFile::RemoveVideo(QelOpenedFile::VideoFolder() / name);
}

void QelResourceLoaderComponentBase::OnStarted()
{
    QelConfigComponent& config = *QelGameEntryBase::QelConfig;
    // The key is set before Init, which begins its reading in the background.
    mFiles.SetEncryptionKey(config.CustomStr(QelConstant::Config::CustomResourceEncSalt),
                            config.CustomStr(QelConstant::Config::CustomResourceEncPW));
    Init(config.NetConfigs().Get("ResourceUrl"));
}

void QelResourceLoaderComponentBase::Init(Text url)
{
    // An empty address is only logged. Like any other that doesn't begin with http, it still
    // reaches mFiles.Init as an empty manifest address.
    if (url.empty())
        QelDebug::LogW0("no address of a resource server: set \"ResourceUrl\" where there is one");
    // Without a server the photographs come with the game, and there is no manifest to ask for.
    mFiles.Init(url.starts_with("http") ? QelPathExtension::Combine({url, QelResourceManifest::FileName}) : "");
}

void QelResourceLoaderComponentBase::OnFrame()
{
    ShowArrived();
    AutoReleaseUnusedResources();
    AutoSaveResourceMD5();
}

void QelResourceLoaderComponentBase::OnPause(bool isPaused)
{
    // A phone may end a paused app without letting it quit properly, so OnQuit alone wouldn't be
    // enough.
    if (isPaused)
        mFiles.SaveMD5();
}

void QelResourceLoaderComponentBase::AutoSaveResourceMD5()
{
    m_LastAutoSaveElapseSeconds += Engine::Clock::RealDeltaTime();
    // An interval of 0 or less turns the timed saving off; pausing and quitting still save.
    if (m_ResourceAutoSaveMD5Interval <= 0 || m_LastAutoSaveElapseSeconds < m_ResourceAutoSaveMD5Interval)
        return;
    m_LastAutoSaveElapseSeconds = 0;
    mFiles.SaveMD5();
}

// --- Requests

void QelResourceLoaderComponentBase::LoadImage(Text markName, Engine::Graphic* image, Text path, bool isSetNativeSize,
                                               const CallBack& callback, int priority)
{
    Load(ResType::Image, {image, markName, isSetNativeSize}, path, callback, priority);
}

void QelResourceLoaderComponentBase::LoadSprite(Text markName, Engine::Graphic* renderer, Text path,
                                                bool isSetNativeSize, const CallBack& callback, int priority)
{
    Load(ResType::SpriteRenderer, {renderer, markName, isSetNativeSize}, path, callback, priority);
}

void QelResourceLoaderComponentBase::LoadVideo(Text markName, Engine::Component* player, Text path,
                                               const CallBack& callback, int priority)
{
    Load(ResType::Video, {player, markName}, path, callback, priority);
}

void QelResourceLoaderComponentBase::LoadAudio(Text markName, Engine::Component* source, Text path,
                                               const CallBack& callback, int priority)
{
    Load(ResType::Audio, {source, markName}, path, callback, priority);
}

void QelResourceLoaderComponentBase::Load(ResType type, const Target& target, Text path, const CallBack& callback,
                                          int priority)
{
    // This comes before the early returns, so that an earlier file still on its way can't replace
    // what is asked for now, even when the path is empty or the file is in memory.
    Leave(target.object);
    // The target keeps what it shows at the moment; only the callback learns of the failure.
    if (path.empty())
        return callback(CallBackStatus::CALL_FALIED, path, nullptr);
    // A video whose file has gone is fetched again, and Keep then refills the same record. The
    // whole path is the key, so a picture with "#320" and the same one without it are two records.
    if (QelResourceLoaderCacheData* data = m_CacheDatas.Get(path); data && data->IsThere()) {
        QelDebug::LogD(">>>> loaded mermory : {0}", path);
        Put(target, *data);
        return callback(CallBackStatus::CALL_SUCCESS, path, data);
    }
    // The target is added after Join may have started the request. This needs mFiles to answer
    // later than the call: an answer inside it would run Finish without this target.
    const Request request = Join(path, type, false, callback, priority);
    if (target.object)
        request->Targets.push_back(target);
}

// A target waits for one file only, the last it was asked to show.
void QelResourceLoaderComponentBase::Leave(const Engine::Component* target)
{
    // Only the target goes. The request stays, its callbacks are still called and its file still
    // gets into memory.
    for (const auto& entry : m_LoadingDataInfo)
        std::erase_if(entry.second->Targets, [target](const Target& other) { return other.object == target; });
}

void QelResourceLoaderComponentBase::PreDownload(Text path, ResType type, const CallBack& callback, int priority)
{
    if (path.empty())
        return callback(CallBackStatus::CALL_FALIED, path, nullptr);
    // A path already requested goes to Join even if its copy is on the phone, so the callback
    // comes with the others when that request finishes.
    if (!m_LoadingDataInfo.Has(path) && HasDownResource(path, type))
        return callback(CallBackStatus::CALL_SUCCESS, path, nullptr);
    Join(path, type, true, callback, priority);
}

bool QelResourceLoaderComponentBase::HasDownResource(Text path, ResType type)
{
    return mFiles.DiskCacheContains(path, KindOf(type));
}

void QelResourceLoaderComponentBase::CancelLoad(Text path)
{
    // A request that has been started runs to its end. IsLoading also stays set while a picture
    // waits in m_Arrived, so that can't be cancelled here either.
    if (const Request request = m_LoadingDataInfo.Get(path); request && !request->IsLoading)
        m_LoadingDataInfo.Remove(path);
}

// One request a file, however many want it.
QelResourceLoaderComponentBase::Request QelResourceLoaderComponentBase::Join(Text path, ResType type,
                                                                             bool isPreDownload,
                                                                             const CallBack& callback, int priority)
{
    Request request = m_LoadingDataInfo.Get(path);
    const bool isNew = !request;
    if (isNew) {
        request = std::make_shared<QelResourceLoaderData>();
        request->FilePath = path;
        // The first caller decides the type; those who join later don't change it.
        request->ResType = type;
        request->IsPreDownload = isPreDownload;
        request->CreateTime = QelTimeUtils::CurrentTimeMillis();
        m_LoadingDataInfo[path] = request;
    }
    // One caller who wants to see the file is enough: a pre-download joined by a load becomes a
    // load, and no later pre-download turns it back.
    request->IsPreDownload = request->IsPreDownload && isPreDownload;
    // The last caller's priority replaces the earlier one, even if it is lower.
    request->Priority = priority;
    request->Callfunc.Add(callback);
    // The count includes the new request and those that wait. With 10 agents the tenth request
    // starts at once, and the eleventh waits unless its copy is on the phone. A joined request is
    // already loading or in line, so it isn't started again.
    if (isNew && (int(m_LoadingDataInfo.Count()) <= m_LoadResourceAgentCount || HasDownResource(path, type)))
        Start(request);
    else if (isNew)
        QelDebug::LogD(">>>> waiting : {0}", path);
    return request;
}

void QelResourceLoaderComponentBase::Start(const Request& request)
{
    request->IsLoading = true;
    ++request->TryCount;
    // Remembered as it is now, because a load may join during the download and clear the flag.
    // OnFile compares the two.
    const bool isPreDownload = request->IsPreDownload;
    const QelRemoteFileCache::Done done(
        this, [this, request, isPreDownload](const QelOpenedFile* file) { OnFile(request, isPreDownload, file); });
    if (isPreDownload)
        mFiles.Download(request->FilePath, KindOf(request->ResType), done);
    else
        mFiles.Load(request->FilePath, KindOf(request->ResType), done);
}

void QelResourceLoaderComponentBase::OnFile(const Request& request, bool wasPreDownload, const QelOpenedFile* file)
{
    const bool isStillToOpen = file && wasPreDownload && !request->IsPreDownload; // somebody wants to see it by now
    // A file that was only downloaded can't be shown, so it is started again, this time to be
    // opened. A failure is tried once more: after the first TryCount is 1, after the second it is
    // 2 and Finish reports it. A picture goes straight to Finish only if none is queued and this
    // frame's turn is free; asking for the queue first keeps the turn unspent and the pictures in
    // order. Sounds, videos and final failures don't wait.
    if (isStillToOpen || (!file && request->TryCount < 2))
        Start(request);
    else if (file && file->sprite && !(m_Arrived.empty() && IsTurn()))
        m_Arrived.push_back({request, *file});
    else
        Finish(request, file);
}

// Each picture takes a while to reach the graphics card, so those of a whole row come in one a frame.
bool QelResourceLoaderComponentBase::IsTurn()
{
    const int frame = Engine::Clock::FrameCount();
    // Asking takes the turn: the first call in a frame gives true, further ones false. Call it
    // only when a picture would be shown on true.
    return std::exchange(m_LastShown, frame) != frame;
}

void QelResourceLoaderComponentBase::ShowArrived()
{
    // The queue is checked first, so that an empty one leaves the turn to a picture that arrives
    // later in the frame.
    if (m_Arrived.empty() || !IsTurn())
        return;
    // Moved out before pop_front destroys the entry; Finish is given a pointer to this local file,
    // good until it returns.
    const auto [request, file] = std::move(m_Arrived.front());
    m_Arrived.pop_front();
    Finish(request, &file);
}

void QelResourceLoaderComponentBase::Finish(const Request& request, const QelOpenedFile* file)
{
    // Removed before the callbacks, so that one which asks for the same path gets the kept record
    // or a new request instead of joining a finished one. StartNext also no longer counts it.
    m_LoadingDataInfo.Remove(request->FilePath);
    QelResourceLoaderCacheData* data = nullptr;
    // The flag is read now, not at the start. Without targets the record is still kept, with a
    // count of 0, for whoever asks next.
    if (file && !request->IsPreDownload) {
        data = Keep(request->FilePath, *file);
        for (const Target& target : request->Targets)
            Put(target, *data);
    }
    request->Callfunc(file ? CallBackStatus::CALL_SUCCESS : CallBackStatus::CALL_FALIED, request->FilePath, data);
    StartNext();
}

// Files that lie on the phone start without waiting, so that more may be on their way than are fetched at a time.
void QelResourceLoaderComponentBase::StartNext()
{
    Request next;
    int loading = 0;
    for (const auto& entry : m_LoadingDataInfo) {
        const Request& request = entry.second;
        // Pictures waiting in m_Arrived count as loading too, so a long queue holds back new
        // downloads.
        if (request->IsLoading)
            ++loading;
        else if (!next || IsBefore(*request, *next))
            next = request;
    }
    // With 10 agents and 12 under way, two endings start nothing; the third leaves 9 and lets one
    // in.
    if (next && loading < m_LoadResourceAgentCount)
        Start(next);
}

// --- What is shown

QelResourceLoaderCacheData* QelResourceLoaderComponentBase::Keep(Text path, const QelOpenedFile& file)
{
    // A record that exists is filled anew rather than replaced, because m_DependencyAssets holds
    // plain pointers to it and its count must survive.
    QelResourceLoaderCacheData*& data = m_CacheDatas[path];
    if (!data)
        data = QelResourceLoaderCacheData::Create(path);
    data->SetSprite(file.sprite);
    data->SetAudioClip(file.clip);
    data->SetVideoUrl(file.video.string());
    return data;
}

void QelResourceLoaderComponentBase::Put(const Target& target, QelResourceLoaderCacheData& data)
{
    // The target may have been destroyed while the file was on its way.
    if (!target.object)
        return;
    DependencyAssets(target, data);
    if (data.Sprite()) {
        target.object->SetIsEnabled(true);
        Show(target.object, data.Sprite(), target.isSetNativeSize);
    }
    if (auto* source = dynamic_cast<Engine::AudioSource*>(target.object.Get()); source && data.AudioClip()) {
        source->SetClip(data.AudioClip());
        source->SetIsLooping(true);
        source->Play();
    }
    // For a video the mask goes on the picture beside the player, if its node has one.
    if (Engine::Graphic* picture = m_DefaultMaskMaterial ? PictureOf(target.object) : nullptr)
        picture->SetMaterial(m_DefaultMaskMaterial);
}

void QelResourceLoaderComponentBase::DependencyAssets(const Target& target, QelResourceLoaderCacheData& data)
{
    for (QelResourceLoaderDependency& dependency : m_DependencyAssets) {
        // A target under two names has two entries and counts twice, so closing one form doesn't
        // free what the other name still holds.
        if (!dependency.Target.object.IsSame(target.object) || dependency.Target.markName != target.markName)
            continue;
        // Showing the same file again changes no count. When a cell goes from one file to another,
        // the first record falls from 1 to 0 and the second rises from 0 to 1.
        if (dependency.CacheData != &data) {
            dependency.CacheData->Unspawn();
            dependency.CacheData = &data;
            data.Spawn();
        }
        return;
    }
    m_DependencyAssets.push_back({target, &data});
    data.Spawn();
}

void QelResourceLoaderComponentBase::UnspawnCacheData(const Engine::Component* form)
{
    // This finds only what was loaded with the form's node name as markName.
    UnspawnCacheData(form->GetNode()->Name());
}

void QelResourceLoaderComponentBase::UnspawnCacheData(Text markName)
{
    // Requests lose these targets but go on, so their files may still arrive in memory.
    for (const auto& entry : m_LoadingDataInfo)
        std::erase_if(entry.second->Targets, [&](const Target& target) { return target.markName == markName; });
    std::erase_if(m_DependencyAssets, [&](const QelResourceLoaderDependency& dependency) {
        if (dependency.Target.markName != markName)
            return false;
        if (dependency.Target.object)
            Show(dependency.Target.object, nullptr, false);
        // The record stays in m_CacheDatas, ready to be shown again until
        // AutoReleaseUnusedResources takes it.
        dependency.CacheData->Unspawn();
        return true;
    });
}

void QelResourceLoaderComponentBase::UnspawnAllCacheData()
{
    // These entries point to records that are about to be given back, so they go first. The
    // targets themselves aren't emptied, and requests under way go on.
    m_DependencyAssets.clear();
    for (const auto& entry : m_CacheDatas)
        Drop(entry.second);
    m_CacheDatas.Clear();
}

void QelResourceLoaderComponentBase::AutoReleaseUnusedResources()
{
    // With 20 records and room for 16 the excess is 4. Without the memory cache the room is 0, and
    // each record counts as excess.
    const int excess = int(m_CacheDatas.Count()) - (mFiles.useMemoryCache ? m_ResourceCapacity : 0);
    std::size_t unshown = 0;
    for (const auto& entry : m_CacheDatas)
        unshown += entry.second->CanRelease() ? entry.second->Memory() : 0;
    // One unshown picture of 2048 by 2048 takes 16777216 bytes, just the default limit, and may
    // stay; any more unshown pixels go beyond it.
    if (excess <= 0 && unshown <= m_UnshownMemory)
        return;
    // Entries of destroyed targets would hold their records' counts up for good, so they are
    // cleared before records are chosen.
    std::erase_if(m_DependencyAssets, [](const QelResourceLoaderDependency& dependency) {
        if (dependency.Target.object)
            return false;
        dependency.CacheData->Unspawn(); // it was destroyed without a word
        return true;
    });
    mToRelease.clear();
    for (const auto& entry : m_CacheDatas) {
        const bool isTooMuch = unshown > m_UnshownMemory;
        if (int(mToRelease.size()) >= excess && !isTooMuch)
            break;
        // When only the number is too high, records used within the interval stay, so the cache
        // may exceed its capacity for a while. When memory is short or the cache is off, the
        // interval is 0 and a record need only be unshown.
        const bool isKept = mFiles.useMemoryCache && !isTooMuch;
        if (!entry.second->CanRelease(isKept ? m_ResourceAutoReleaseInterval : 0))
            continue;
        unshown -= entry.second->Memory();
        // Only collected here: removing from the map would disturb the loop that runs over it.
        mToRelease.push_back(entry.second);
    }
    for (QelResourceLoaderCacheData* data : mToRelease) {
        // The path belongs to the record, so the entry is removed before Drop gives the record
        // back.
        m_CacheDatas.Remove(data->FilePath());
        Drop(data);
    }
}

void QelResourceLoaderComponentBase::Drop(QelResourceLoaderCacheData* data)
{
    // Path and video address are read before Release, after which the record may be used for
    // another file. Callers must keep no pointer to it.
    QelDebug::LogD("Resource auto released: {0} ", data->FilePath());
    QelOpenedFile::RemoveVideo(data->VideoUrl());
    data->Release();
}

void QelResourceLoaderComponentBase::SetMaskOpacity(float opacity)
{
    // The material is shared, so this changes all pictures that carry it at once. Without a mask,
    // or with a shader that has no such property, nothing happens.
    if (m_DefaultMaskMaterial && m_DefaultMaskMaterial->Has("_Opacity"))
        m_DefaultMaskMaterial->SetFloat("_Opacity", opacity);
}

}
