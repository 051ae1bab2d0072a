#pragma once

#include "engine/time/Task.h"
#include "kit/Resources.h"

#include <optional>

namespace Kit {

class Downloads;
class Entities;
class WebRequests;

}

namespace Qel {

class Entity;
class EntityData;

// What the kit answers by callbacks and events, as steps of a routine. Any number may wait at a time; a failure is
// thrown with its message.
//
//     const std::string news = co_await QelAwaitableExtension::AwaitAddWebRequest(QelGameEntryBase::WebRequest, url);
class QelAwaitableExtension
{
public:
    using Text = std::string;

    static Engine::Task<Entity*> AwaitShowEntity(Kit::Entities* entities, Text assetPath, Text groupName,
                                                 EntityData* entityData);
    // Beside what stands already; answers the scene's uppermost node.
    static Engine::Task<Engine::Node*> AwaitLoadScene(Kit::Resources* resources, Text sceneAssetName);

    template <class T>
    static Engine::Task<T> AwaitLoadAsset(Kit::Resources* resources, Text assetName)
    {
        return resources->Load<T>(std::move(assetName));
    }
    // One after the other; the first failure ends it.
    static Engine::Task<Engine::ValueList> AwaitLoadAssets(Kit::Resources* resources, std::vector<Text> assetNames,
                                                           Kit::AssetType type);

    // What the server sent.
    static Engine::Task<Text> AwaitAddWebRequest(Kit::WebRequests* webRequests, Text address,
                                                 std::optional<Text> postData = {});
    static Engine::Task<> AwaitAddDownload(Kit::Downloads* downloads, Text downloadPath, Text address);
};

}
