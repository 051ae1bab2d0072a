/*
 * Runs coroutines that await web requests, downloads, entities, scenes and assets, and checks that
 * each gets its own result. The tasks leave what they got in the fixture's fields, and the test
 * reads these once enough frames have run. A task that fails doesn't throw into the test: it shows
 * in the outcome of its Routine.
 */
#include "framework/Toolbox/Extension/QelAwaitableExtension.h"

#include "engine/base/Files.h"
#include "engine/layout/Template.h"
#include "engine/scene/Scene.h"
#include "engine/web/HttpClient.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Toolbox/Entity/Entity.h"
#include "framework/Toolbox/Util/QelShareWait.h"
#include "kit/Downloads.h"
#include "kit/Entities.h"
#include "kit/Frame.h"
#include "kit/WebRequests.h"
#include "tests/framework/FileServer.h"
#include "tests/framework/FreshGame.h"

using namespace Engine;
using namespace Qel;
using Await = QelAwaitableExtension;

namespace {

class Cap : public Entity
{
};
const RegisteredComponent<Cap> sCap("Cap");

class CapData : public EntityDataAutoId
{
public:
    CapData() : EntityDataAutoId(5) {}
};

class QelAwaitableExtensionTest : public FreshGame
{
protected:
    void Wait()
    {
        // The transfers have to end before the frames run, as the waiting tasks go on during those
        // frames.
        HttpClient::Finish();
        Kit::Frame::RunFor(0.1f);
    }

    // The path is taken by value because the coroutine still uses it after the caller's argument
    // is gone.
    Task<> Ask(Kit::WebRequests* web, std::string path)
    {
        const std::string answer = co_await Await::AwaitAddWebRequest(web, server.Address() + path);
        // Reached only when the request succeeds; a failed one leaves the coroutine at the
        // co_await, so "/none" never gets an entry.
        heard[path] = answer;
    }
    Task<> Fetch(Kit::Downloads* downloads, std::string path)
    {
        // Without its leading slash "/a" becomes "a" inside the folder. With the slash it would
        // count as an absolute path and replace the folder.
        const std::string file = (Folders::Persistent() / path.substr(1)).string();
        co_await Await::AwaitAddDownload(downloads, file, server.Address() + path);
        // Stored under "file", as Ask() already uses "/a" as a key.
        heard["file"] = Files::Read(file);
    }
    Task<> ShowAll(Kit::Entities* entities, Kit::Resources* resources, EntityData* data)
    {
        entity = co_await Await::AwaitShowEntity(entities, "Cap", "Caps", data);
        // Lets time pass between two awaits; the 0.2 seconds the test runs have to cover this and
        // the loading.
        co_await QelShareWait::ForSeconds(0.05f);
        scene = co_await Await::AwaitLoadScene(resources, "Beach");
        pattern = co_await Await::AwaitLoadAsset<const Node*>(resources, "Beach");
        // A local of the coroutine, so the names live until the assets are there.
        const std::vector<std::string> names{"Beach", "Cap"};
        const ValueList assets = co_await Await::AwaitLoadAssets(resources, names, Kit::AssetType::Template);
        loaded = assets.size();
    }

    FileServer server;
    Scope owner;
    std::map<std::string, std::string> heard;
    Ref<Entity> entity;
    Ref<Node> scene;
    const Node* pattern = nullptr;
    std::size_t loaded = 0;
};

}

TEST_F(QelAwaitableExtensionTest, EachWaitGetsItsOwnAnswer)
{
    server.Replace("/a", "first");
    server.Replace("/b", "second");
    auto* web = Kit::Modules::Add<Kit::WebRequests>();
    auto* downloads = Kit::Modules::Add<Kit::Downloads>();
    // All five are started before any can end, so answers could be mixed up if waits shared their
    // state. The two that ask for "/none" fail without harming the others.
    const Routine routines[] = {RunTask(&owner, Ask(web, "/a")), RunTask(&owner, Ask(web, "/b")),
                                RunTask(&owner, Fetch(downloads, "/a")), RunTask(&owner, Ask(web, "/none")),
                                RunTask(&owner, Fetch(downloads, "/none"))};
    Wait();
    EXPECT_EQ(heard, (std::map<std::string, std::string>{{"/a", "first"}, {"/b", "second"}, {"file", "first"}}));
    std::vector<TaskOutcome> outcomes;
    for (const Routine& routine : routines)
        outcomes.push_back(routine.Outcome());
    using enum TaskOutcome;
    EXPECT_EQ(outcomes, (std::vector{Finished, Finished, Finished, Failed, Failed}));
}

TEST_F(QelAwaitableExtensionTest, EntitiesScenesAndAssetsOneAfterTheOther)
{
    Templates::Define("Cap", "<Cap/>");
    Templates::Define("Beach", "<Node/>");
    // The task gets only a pointer to this, so it has to outlive the frames below.
    CapData data;
    RunTask(&owner, ShowAll(Kit::Modules::Add<Kit::Entities>(), Kit::Modules::Add<Kit::Resources>(), &data));
    Kit::Frame::RunFor(0.2f);
    ASSERT_TRUE(entity && scene);
    EXPECT_EQ(entity->Id(), data.Id());
    EXPECT_EQ(scene->Parent(), &Scene::Root());
    // The asset is the template itself, while the scene is a node made under the root.
    EXPECT_EQ(pattern, &Templates::Get("Beach"));
    EXPECT_EQ(loaded, 2u);
    scene->Destroy();
    Scene::Purge();
}
