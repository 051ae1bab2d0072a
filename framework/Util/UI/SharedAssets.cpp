/*
 * Keeps a map for each type of asset, from the path to the asset and to those who wait for it.
 * Request answers from the map or joins the queue, whose first member starts the load; OnLoaded
 * stores the result and answers the queue. GiveUpAtlas, called every second, returns atlases that
 * have gone unused. GiveBack returns what is loaded but leaves the queues alone, while Clear drops
 * these too.
 */
#include "framework/Util/UI/SharedAssets.h"

#include "engine/base/KeptContent.h"
#include "engine/base/Log.h"
#include "engine/draw/Material.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Util/QelDebug.h"
#include "kit/Resources.h"

#include <filesystem>
#include <map>
#include <vector>

namespace Qel {

namespace {

template <class T>
struct Entry
{
    std::shared_ptr<T> asset;
    std::vector<SharedAssets::Answer<T>> waiting;
    int unusedSeconds = 0;
};

template <class T>
std::map<std::string, Entry<T>> sEntries;

// Gives back all that is here. Whoever still waits does so.
template <class T>
void GiveBack()
{
    // An entry without an asset stays, so that OnLoaded still finds who waits there.
    std::erase_if(sEntries<T>, [](const auto& entry) {
        if (entry.second.asset && QelGameEntryBase::Resource)
            QelGameEntryBase::Resource->Unload(entry.first, Kit::AssetTypeOf<std::shared_ptr<T>>());
        return entry.second.asset != nullptr;
    });
}

// Those who wait are dropped without an answer. A load that ends afterwards makes a new entry in
// OnLoaded.
template <class T>
void Clear()
{
    GiveBack<T>();
    sEntries<T>.clear();
}

const Engine::KeptContent sKept([] {
    GiveBack<const Engine::Sprite>();
    GiveBack<const Engine::Atlas>();
    GiveBack<Engine::Texture>();
    GiveBack<Engine::Material>();
});

template <class T>
void OnLoaded(const Kit::LoadedAsset& loaded)
{
    Entry<T>& entry = sEntries<T>[loaded.path];
    if (loaded.IsOk())
        entry.asset = loaded.asset.As<std::shared_ptr<T>>();
    else
        SharedAssets::LogFailure(loaded);
    // Asset and queue are taken out of the entry before anyone is answered, since an answer may
    // request the same path again or clear the map. After a failure the queue is empty and the
    // asset null, so such a request starts a new load.
    const std::shared_ptr<T> asset = entry.asset;
    for (const auto& answer : std::exchange(entry.waiting, {}))
        Engine::Guarded(loaded.path, [&] { answer(asset); });
}

}

template <class T>
void SharedAssets::Request(const std::string& path, Answer<T> answer)
{
    Entry<T>& entry = sEntries<T>[path];
    // Passes a copy, because the answer gets a reference, and the one in the entry would be gone
    // if the answer cleared the map.
    if (entry.asset)
        return answer(std::shared_ptr<T>(entry.asset));
    entry.waiting.push_back(std::move(answer));
    // Only the first in the queue loads: three requests in a row make one load and three answers.
    if (entry.waiting.size() == 1)
        QelGameEntryBase::Resource->Load(path, Kit::AssetTypeOf<std::shared_ptr<T>>(),
                                         Kit::Resources::Done::Unowned(OnLoaded<T>));
}

void SharedAssets::GiveUpAtlas()
{
    constexpr int Patience = 5; // some are loaded before they are needed
    auto& entries = sEntries<const Engine::Atlas>;
    auto unused = entries.end();
    for (auto entry = entries.begin(); entry != entries.end(); ++entry) {
        auto& [asset, waiting, seconds] = entry->second;
        seconds = asset && !asset->IsInUse() ? seconds + 1 : 0;
        // Reached at the sixth call in a row that finds the atlas unused; any use sets the count
        // back to 0. One atlas goes per call, the last in the order of paths, and the others keep
        // their count for the next.
        if (seconds > Patience)
            unused = entry;
    }
    if (unused == entries.end())
        return;
    // The name and the path are read from the entry, so it is erased last.
    Engine::Atlases::Release(unused->second.asset->Name());
    QelGameEntryBase::Resource->Unload(unused->first, Kit::AssetType::Atlas);
    entries.erase(unused);
}

void SharedAssets::LogFailure(const Kit::LoadedAsset& loaded)
{
    const char* kind = loaded.type == Kit::AssetType::Atlas      ? "Atlas"
                       : loaded.type == Kit::AssetType::Texture  ? "texture2D"
                       : loaded.type == Kit::AssetType::Material ? "material"
                                                                 : "sprite";
    const std::string name = std::filesystem::path(loaded.path).stem().string();
    QelDebug::Error(QelDebug::GetMessage("Can not load {0} '{1}' from '{2}' with error message '{3}'.", kind, name,
                                         loaded.path, loaded.message));
}

void SharedAssets::Clear()
{
    Qel::Clear<const Engine::Sprite>();
    Qel::Clear<const Engine::Atlas>();
    Qel::Clear<Engine::Texture>();
    Qel::Clear<Engine::Material>();
}

// The template's body is only in this file, so each type needs a line here and its extern twin in
// the header, or callers elsewhere won't link.
template void SharedAssets::Request<const Engine::Sprite>(const std::string&, Answer<const Engine::Sprite>);
template void SharedAssets::Request<const Engine::Atlas>(const std::string&, Answer<const Engine::Atlas>);
template void SharedAssets::Request<Engine::Texture>(const std::string&, Answer<Engine::Texture>);
template void SharedAssets::Request<Engine::Material>(const std::string&, Answer<Engine::Material>);

}
