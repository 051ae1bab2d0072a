/*
 * Turns the kit's answers into tasks that a routine can await. Entities, scenes and assets come
 * straight from the kit's own calls. Web requests and downloads are answered by events for
 * everybody, so Answer listens for the one that bears the right number and ends the wait with its
 * record or its message.
 */
#include "framework/Toolbox/Extension/QelAwaitableExtension.h"

#include "engine/layout/Template.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Toolbox/Entity/Entity.h"
#include "kit/Downloads.h"
#include "kit/WebRequests.h"

namespace Qel {

using Engine::Task;
using Engine::ValueList;

namespace {

// The event that bears the number of the request.
template <class Success, class Failure, class Record>
Task<Record> Answer(int serialId)
{
    // Both subscriptions belong to this scope, so they must be made with it; otherwise they would
    // outlive the wait.
    Engine::Scope waiting; // ends with the routine that waits, also when it is stopped
    Engine::Completion<Record> answer;
    // Every waiting routine hears every success of this kind. With requests 3 and 4 open, the
    // routine for 3 passes over the event for 4. The captures are copies, because the event comes
    // after this function has been suspended.
    const auto succeed = [serialId, answer](Engine::Object*, Kit::EventArgs& e) mutable {
        const Record& record = static_cast<Success&>(e);
        if (record.serialId == serialId)
            answer.SetResult(record);
    };
    const auto fail = [serialId, answer](Engine::Object*, Kit::EventArgs& e) mutable {
        const Record& record = static_cast<Failure&>(e);
        if (record.serialId == serialId)
            answer.SetFailure(record.message);
    };
    QelGameEntryBase::Event->Subscribe(Success::EventId(), {&waiting, succeed});
    QelGameEntryBase::Event->Subscribe(Failure::EventId(), {&waiting, fail});
    const Record record = co_await answer;
    co_return record;
}

}

Task<Entity*> QelAwaitableExtension::AwaitShowEntity(Kit::Entities* entities, Text assetPath, Text groupName,
                                                     EntityData* entityData)
{
    // Show answers at once, so nothing is awaited. The data go in as an EntityData pointer, the
    // type that Entity::OnShow looks for.
    Kit::EntityLogic* shown = entities->Show(entityData->Id(), assetPath, groupName, entityData);
    if (!shown)
        throw std::runtime_error(assetPath + " can't be shown");
    co_return &dynamic_cast<Entity&>(*shown);
}

Task<Engine::Node*> QelAwaitableExtension::AwaitLoadScene(Kit::Resources* resources, Text sceneAssetName)
{
    const Engine::Node* pattern = co_await resources->Load<const Engine::Node*>(sceneAssetName);
    // The loaded node is a pattern, so the caller gets a copy and can change it.
    co_return pattern->Clone();
}

Task<ValueList> QelAwaitableExtension::AwaitLoadAssets(Kit::Resources* resources, std::vector<Text> assetNames,
                                                       Kit::AssetType type)
{
    ValueList assets;
    // Each load waits for the one before, so the assets stand in the order of their names.
    for (const Text& name : assetNames) {
        const Engine::Value asset = co_await resources->Load(name, type);
        assets.push_back(asset);
    }
    co_return assets;
}

Task<std::string> QelAwaitableExtension::AwaitAddWebRequest(Kit::WebRequests* webRequests, Text address,
                                                            std::optional<Text> postData)
{
    // The number exists only once the request is added, so listening can't start earlier.
    const int serialId = webRequests->Add(std::move(address), std::move(postData));
    const auto answer = co_await Answer<Kit::WebRequestSuccess, Kit::WebRequestFailure, Kit::WebAnswer>(serialId);
    co_return answer.bytes;
}

Task<> QelAwaitableExtension::AwaitAddDownload(Kit::Downloads* downloads, Text downloadPath, Text address)
{
    const int serialId = downloads->Add(std::move(downloadPath), std::move(address));
    co_await Answer<Kit::DownloadSuccess, Kit::DownloadFailure, Kit::Download>(serialId);
}

}
