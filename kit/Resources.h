#pragma once

#include "engine/base/Value.h"
#include "engine/time/Task.h"
#include "kit/Language.h"
#include "kit/Module.h"

#include <map>

namespace Engine {

class Atlas;
class Material;
class Node;
class SoundClip;
class Sprite;
class Texture;

}

namespace Kit {

class ResourceUpdates;

// Videos are large: everybody looks at the same ones.
using SharedBytes = std::shared_ptr<const std::string>;

enum class AssetType
{
    Sprite,   // SpritePtr, over the whole picture
    Atlas,    // AtlasPtr
    Texture,  // std::shared_ptr<Texture>
    Material, // MaterialPtr; a JSON file: {"shader": "Clock", "_Progress": 0.5, "_Color": [1, 0, 0, 1]}
    Text,     // std::string
    Bytes,    // SharedBytes
    Sound,    // std::shared_ptr<SoundClip>
    Template  // const Node*, a pattern to clone
};

// For callers that ask by type.
template <class T>
constexpr AssetType AssetTypeOf() = delete;
template <>
constexpr AssetType AssetTypeOf<std::shared_ptr<const Engine::Sprite>>()
{
    return AssetType::Sprite;
}
template <>
constexpr AssetType AssetTypeOf<std::shared_ptr<const Engine::Atlas>>()
{
    return AssetType::Atlas;
}
template <>
constexpr AssetType AssetTypeOf<std::shared_ptr<Engine::Texture>>()
{
    return AssetType::Texture;
}
template <>
constexpr AssetType AssetTypeOf<std::shared_ptr<Engine::Material>>()
{
    return AssetType::Material;
}
template <>
constexpr AssetType AssetTypeOf<std::shared_ptr<Engine::SoundClip>>()
{
    return AssetType::Sound;
}
template <>
constexpr AssetType AssetTypeOf<const Engine::Node*>()
{
    return AssetType::Template;
}
template <>
constexpr AssetType AssetTypeOf<std::string>()
{
    return AssetType::Text;
}

enum class AssetState
{
    Missing,
    NotReady, // must be downloaded first
    Present
};

// The one answer to a load.
struct LoadedAsset
{
    std::string path;
    AssetType type = AssetType::Bytes;
    Engine::Value asset = {};                // none after a failure
    std::string message = {};                // why it failed
    AssetState status = AssetState::Present; // with a message: the file is there, but damaged
    float seconds = 0;                       // how long it took
    Engine::Value userData = {};

    bool IsOk() const { return message.empty(); }
};

// Loads the game's content by logical paths and shares what is loaded. An asset stays while somebody's load or
// somebody's use of it counts; whatever is on the screen by then holds its own picture.
//
//     resources->Load(path, AssetType::Sprite, {this, &Card::OnPicture});     // OnPicture(const LoadedAsset&)
//     const auto sprite = co_await resources->Load<SpritePtr>(path);          // throws when it fails
//     resources->Unload(path, AssetType::Sprite);                             // gives one load back
class Resources : public Module
{
public:
    using Done = Engine::Delegate<void(const LoadedAsset&)>;

    // Answers exactly once, later, on the main thread. More urgent loads (a higher priority) go first. When the owner
    // of the callback is gone by then, the load is given back.
    void Load(std::string path, AssetType type, Done done, int priority = 0, Engine::Value userData = {});
    Engine::Task<Engine::Value> Load(std::string path, AssetType type, int priority = 0);
    template <class T>
    Engine::Task<T> Load(std::string path, int priority = 0);
    void Unload(const std::string& path, AssetType type);

    // The asset under this path if it is loaded, of whatever type, else none. From now on the owner's target uses it. Of
    // single sprites, whole photographs mostly, a target uses only the last.
    Engine::Value Take(const std::string& owner, const Engine::Object* target, const std::string& path);
    // After a load: the owner's target uses the asset from now on, in place of the load, which is thereby given back.
    void Use(const std::string& owner, const Engine::Object* target, const std::string& path, AssetType type);
    // Ends all uses of an owner. Those of a destroyed target end by themselves, in time.
    void Release(const std::string& owner);

    bool IsLoaded(const std::string& path, AssetType type) const;
    AssetState Has(const std::string& path) const;

    // After so many seconds, whoever waits for an asset may take it that nobody wants it any more.
    float TaskReleaseInterval() const { return mTaskReleaseInterval; }
    void SetTaskReleaseInterval(float seconds) { mTaskReleaseInterval = seconds; }

    // There are newer files: what was loaded is nobody's any more, and whoever waits gets the new one.
    void Forget();

    // Makes the packaged resources ready; answers later.
    void Init(Engine::Action done);
    // None in package mode, where everything came with the game.
    ResourceUpdates* Updates() const { return mUpdates.get(); }
    void SetUpdates(std::unique_ptr<ResourceUpdates> updates);

    // Which kind of content the player gets, such as "en-us".
    const std::string& Variant() const { return mVariant; }
    void SetVariant(std::string variant) { mVariant = std::move(variant); }

    // In development, content is read as it lies in the project: there are no versions to check, and the language may
    // be fixed.
    bool IsDevelopment() const { return mIsDevelopment; }
    Language DevelopmentLanguage() const { return mDevelopmentLanguage; } // Unspecified unless fixed
    void SetDevelopment(bool isOn, Language language = Language::Unspecified);

    Resources();
    ~Resources() override;
    void Update(float seconds, float realSeconds) override;

private:
    using Key = std::pair<std::string, AssetType>;

    struct Request
    {
        Done done;
        Engine::Value userData;
        double since = 0;
    };
    struct Asset
    {
        Engine::Value content;
        int loads = 0, uses = 0;
        std::vector<Request> waiting; // while it is loading
    };
    struct Job;
    class Jobs;

    void Start(std::shared_ptr<Job> job);
    void Finish(Job& job);
    void Answer(const Request& request, LoadedAsset answer);
    void AddUse(const std::string& owner, const Engine::Object* target, std::map<Key, Asset>::value_type& asset);
    void EndUses(const std::vector<Key>& uses);
    void DropUnused(const Key& key);

    std::map<Key, Asset> mAssets;
    std::map<std::pair<std::string, std::uint64_t>, std::vector<Key>> mUses; // by owner and target
    std::vector<std::pair<Request, LoadedAsset>> mReady;                     // for what was loaded already
    std::shared_ptr<Jobs> mJobs;
    int mVersion = 0; // of the files, counted in this run

    std::unique_ptr<ResourceUpdates> mUpdates;
    float mTaskReleaseInterval = 60;
    float mSinceSweep = 0;
    std::string mVariant;
    bool mIsDevelopment = false;
    Language mDevelopmentLanguage = Language::Unspecified;
};

template <class T>
Engine::Task<T> Resources::Load(std::string path, int priority)
{
    const Engine::Value asset = co_await Load(std::move(path), AssetTypeOf<T>(), priority);
    co_return asset.As<T>();
}

}
