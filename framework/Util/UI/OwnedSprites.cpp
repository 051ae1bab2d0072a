/*
 * Puts sprites on targets, at once if Take has the asset, otherwise when its load ends. A wish
 * that has to wait is kept in sRequests under its target's id, and its number tells the finished
 * load whether it is still the latest. Unless the load fails, both ways lead to Show, which finds
 * the sprite in the asset and calls back. Releasing an owner also sweeps out wishes that are too
 * old or have lost their target.
 */
#include "framework/Util/UI/OwnedSprites.h"

#include "engine/time/Clock.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/UI/QelUGuiFormBase.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/UI/SharedAssets.h"
#include "framework/Util/QelAssetUtility.h"
#include "kit/Resources.h"

#include <unordered_map>

namespace Qel {

using Kit::AssetType;

namespace {

struct Request
{
    int number = 0;
    std::string owner;
    SpriteTarget target;
    std::string imageName; // in the atlas
    bool setNativeSize = false;
    OwnedSprites::Callback callback;
    double since = 0;

    // The type of the asset decides how the sprite is found; imageName is looked up only in an
    // atlas. If there is no sprite, the target is left as it is and the callback gets nullptr.
    void Show(const Engine::Value& asset) const
    {
        Engine::SpritePtr sprite;
        if (const auto* single = asset.Find<Engine::SpritePtr>())
            sprite = *single;
        else if (const auto* atlas = asset.Find<Engine::AtlasPtr>())
            sprite = (*atlas)->Find(imageName);
        else if (const auto* texture = asset.Find<std::shared_ptr<Engine::Texture>>())
            sprite = Engine::Sprite::Whole(*texture);
        if (!sprite) {
            QelDebug::Error("There is no sprite '" + imageName + "' for " + target.Get()->GetNode()->Path());
            return callback(nullptr);
        }
        target.Show(sprite, setNativeSize);
        callback(sprite);
    }
};

// What each target waits for. Only the latest wish counts.
std::unordered_map<std::uint64_t, Request> sRequests;
int sLastNumber = 0;

void Load(const std::string& path, AssetType type, Request request)
{
    Engine::Graphic* target = request.target.Get();
    const std::uint64_t id = target->Id();
    const int number = request.number = ++sLastNumber;
    // Takes the place of an earlier wish for this target. If loads 7 and 8 are both for it and 7
    // ends last, it finds number 8 or no entry, and shows nothing.
    sRequests.insert_or_assign(id, std::move(request));
    const auto onLoaded = [id, number](const Kit::LoadedAsset& loaded) {
        Kit::Resources& resources = *QelGameEntryBase::Resource;
        const auto place = sRequests.find(id);
        if (place == sRequests.end() || place->second.number != number) {
            // Nobody will show this asset, so it goes back here; a failed load has nothing to give
            // back.
            if (loaded.IsOk())
                resources.Unload(loaded.path, loaded.type);
            return;
        }
        // Taken out of the map first, since the callback may ask for another picture on the same
        // target and so change the entry.
        const Request wanted = std::move(place->second);
        sRequests.erase(place);
        if (!loaded.IsOk()) {
            SharedAssets::LogFailure(loaded);
            return wanted.callback(nullptr);
        }
        resources.Use(wanted.owner, wanted.target.Get(), loaded.path, loaded.type);
        wanted.Show(loaded.asset);
    };
    QelGameEntryBase::Resource->Load(path, type, {target, onLoaded});
}

}

void OwnedSprites::ReplaceImageSpriteAsset(Text owner, SpriteTarget target, Text atlasName, Text imageName,
                                           bool setNativeSize, Text rootName, Callback callback)
{
    if (!target.Get())
        return QelDebug::Error(
            QelDebug::GetMessage("ReplaceImageSpriteAsset obj is null,{0}-{1}", atlasName, imageName));
    const bool isSingle = atlasName.empty();
    const std::string path = isSingle ? QelAssetUtility::GetUIFullPathAsset(imageName, rootName)
                                      : QelAssetUtility::GetAtlasAsset(atlasName, rootName);
    Request request{0, owner, target, imageName, setNativeSize, std::move(callback), Engine::Clock::RealTime()};
    const Engine::Value loaded = QelGameEntryBase::Resource->Take(owner, target.Get(), path);
    if (loaded.IsNone())
        return Load(path, isSingle ? AssetType::Sprite : AssetType::Atlas, std::move(request));
    // An earlier wish may still be loading; left in the map, it would later put its older picture
    // over this one.
    sRequests.erase(target.Get()->Id());
    request.Show(loaded);
}

void OwnedSprites::ReplaceImageSpriteAsset(const QelUGuiFormBase* form, SpriteTarget target, Text atlasName,
                                           Text imageName, bool setNativeSize, Text rootName, Callback callback)
{
    ReplaceImageSpriteAsset(form->GetNode()->Name(), target, atlasName, imageName, setNativeSize, rootName,
                            std::move(callback));
}

void OwnedSprites::UnloadDependencyObjFromAsset(Text owner)
{
    Kit::Resources* resources = QelGameEntryBase::Resource;
    if (!resources)
        return;
    resources->Release(owner);
    // The sweep covers the wishes of all owners. At time 100 with an interval of 30, those from
    // before 70 are dropped; a load that reports back after that finds no entry and unloads its
    // asset.
    const double tooOld = Engine::Clock::RealTime() - double(resources->TaskReleaseInterval());
    std::erase_if(sRequests,
                  [tooOld](const auto& entry) { return !entry.second.target.Get() || entry.second.since < tooOld; });
}

void OwnedSprites::UnloadDependencyObjFromAsset(const QelUGuiFormBase* form)
{
    UnloadDependencyObjFromAsset(form->GetNode()->Name());
}

void OwnedSprites::SetNativeSize(Engine::Image* image)
{
    if (image->GetSprite())
        image->GetNode()->SetSize(image->GetSprite()->Size());
}

// Loads under way then find no entry. sLastNumber counts on, so none of them can match a newer
// wish.
void OwnedSprites::ForgetRequests()
{
    sRequests.clear();
}

}
