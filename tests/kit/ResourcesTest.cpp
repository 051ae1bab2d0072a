/*
 * Checks how Resources loads assets of each type, how long it keeps them, and where they come from
 * after an update. The fixture gives each test a simulated clock, the modules Events and
 * Resources, and a temporary folder as asset root with a picture and a note in it. Answers are
 * gathered by the callback from Note and come with a later frame, so the tests run frames before
 * they look at them.
 */
#include "kit/Resources.h"

#include "engine/base/Files.h"
#include "engine/base/KeptContent.h"
#include "engine/base/Workers.h"
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"
#include "engine/layout/Template.h"
#include "engine/time/Clock.h"
#include "kit/Events.h"
#include "kit/Frame.h"
#include "tests/kit/UpdateServer.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Kit;

namespace {

class ResourcesTest : public testing::Test, public Object
{
protected:
    ResourcesTest()
    {
        // Turned off again in the destructor, since the clock is shared with the tests that
        // follow.
        Clock::Simulate(true);
        Modules::Add<Events>();
        resources = Modules::Add<Resources>();
        AssetRoots::Add(folder.Path());
        Picture(30, 20).SavePng(folder.Path() / "Test/card.png");
        Files::Write(folder.Path() / "Test/note.txt", "hello");
    }
    ~ResourcesTest()
    {
        // The folder is a member and goes after this body, so the modules are gone before their
        // files are.
        Modules::Shutdown(ShutdownType::Quit);
        Clock::Simulate(false);
    }

    Resources::Done Note()
    {
        return {this, [this](const LoadedAsset& answer) { answers.push_back(answer); }};
    }
    // Loads one asset and waits two frames for its answer. The load is not given back, so it goes
    // on counting until a test calls Unload or Use. Earlier answers are lost.
    LoadedAsset Load(const std::string& path, AssetType type)
    {
        answers.clear();
        resources->Load(path, type, Note());
        EXPECT_TRUE(answers.empty()) << "answered inside the call";
        Frame::Run(0.02f);
        Frame::Run(0.02f);
        EXPECT_EQ(answers.size(), 1u);
        // Without an answer the check above has failed already, and an empty one keeps the test
        // from reading past the end.
        return answers.empty() ? LoadedAsset() : answers[0];
    }

    TemporaryFolder folder;
    Resources* resources;
    std::vector<LoadedAsset> answers;
};

}

TEST_F(ResourcesTest, MakeEachTypeOrTellWhyNot)
{
    Files::Write(folder.Path() / "Test/wipe.json", R"({"shader": "Clock", "_Progress": 0.5, "_Color": [1, 0, 0, 1]})");
    Files::Write(folder.Path() / "Test/broken.png", "no picture");
    Templates::Define("Test/Card.xml", R"(<Node><Node name="Icon"/></Node>)");

    const auto sprite = Load("Test/card.png", AssetType::Sprite).asset.As<SpritePtr>();
    EXPECT_EQ(sprite->name, "card");
    EXPECT_EQ(sprite->Size(), (Vec2{30, 20}));
    EXPECT_EQ(Load("Test/card.png", AssetType::Texture).asset.As<std::shared_ptr<Texture>>()->Height(), 20);
    EXPECT_EQ(Load("Test/note.txt", AssetType::Text).asset.As<std::string>(), "hello");
    // This one has no file in the folder: Define has made it known by its path.
    EXPECT_TRUE(Load("Test/Card.xml", AssetType::Template).asset.As<const Node*>()->Find("Icon"));
    const auto material = Load("Test/wipe.json", AssetType::Material).asset.As<MaterialPtr>();
    EXPECT_EQ(material->Name(), "wipe");
    EXPECT_EQ(material->GetFloat("_Progress"), 0.5f);
    EXPECT_EQ(material->GetColor("_Color"), (Color{1, 0, 0, 1}));

    // Missing means that nothing is found at the path, which goes for a path that climbs out of
    // the root as well. Present means that the file is there but can't be made into the type asked
    // for, such as a sound from a note.
    const struct
    {
        const char* path;
        AssetType type;
        AssetState status;
    } failures[] = {{"Test/none.png", AssetType::Sprite, AssetState::Missing},
                    {"../etc/hostname", AssetType::Bytes, AssetState::Missing},
                    {"Test/None.xml", AssetType::Template, AssetState::Missing},
                    {"Test/broken.png", AssetType::Texture, AssetState::Present},
                    {"Test/note.txt", AssetType::Atlas, AssetState::Present},
                    {"Test/note.txt", AssetType::Material, AssetState::Present},
                    {"Test/note.txt", AssetType::Sound, AssetState::Present}};
    for (const auto& failure : failures) {
        const LoadedAsset answer = Load(failure.path, failure.type);
        EXPECT_FALSE(answer.IsOk()) << failure.path;
        // The message has to name the file, so that whoever reads it knows which one is meant.
        EXPECT_NE(answer.message.find(std::filesystem::path(failure.path).filename().string()), std::string::npos)
            << answer.message;
        EXPECT_EQ(answer.status, failure.status) << failure.path;
        EXPECT_TRUE(answer.asset.IsNone());
        // A load that failed doesn't count, so there is nothing to unload.
        EXPECT_FALSE(resources->IsLoaded(failure.path, failure.type));
    }
}

TEST_F(ResourcesTest, StayWhileALoadOrAUseCounts)
{
    const std::string path = "Test/card.png";
    Object image, other;
    resources->Load(path, AssetType::Sprite, Note(), 0, "first");
    // The 5 doesn't put this request before the first: the answers keep the order of the calls.
    resources->Load(path, AssetType::Sprite, Note(), 5, "second");
    // There is nothing to take before the load is done.
    EXPECT_TRUE(resources->Take("Shop", &image, path).IsNone());
    Frame::Run(0.02f);
    // The sprite is loaded by now, but this answer too waits for the next frame.
    resources->Load(path, AssetType::Sprite, Note(), 0, "third");
    EXPECT_EQ(answers.size(), 2u) << "answered inside the call";
    Frame::Run(0.02f);
    ASSERT_EQ(answers.size(), 3u);
    for (std::size_t i = 0; i < 3; ++i) {
        EXPECT_EQ(answers[i].userData.As<std::string>(), std::vector<std::string>({"first", "second", "third"})[i]);
        EXPECT_EQ(answers[i].asset.As<SpritePtr>(), answers[0].asset.As<SpritePtr>());
    }

    // Three loads less two leave one, and Use turns that one into a use by Shop.
    resources->Unload(path, AssetType::Sprite);
    resources->Unload(path, AssetType::Sprite);
    resources->Use("Shop", &image, path, AssetType::Sprite); // takes the place of the last load
    EXPECT_EQ(resources->Take("Shop", &image, path).As<SpritePtr>(), answers[0].asset.As<SpritePtr>());
    resources->Take("Bag", &other, path);
    // Shop has used the sprite twice and Bag once, so it takes two releases of Shop and one of Bag
    // until nothing counts any more.
    resources->Release("Shop");
    EXPECT_TRUE(resources->IsLoaded(path, AssetType::Sprite));
    resources->Release("Shop");
    resources->Release("Bag");
    EXPECT_FALSE(resources->IsLoaded(path, AssetType::Sprite));
    EXPECT_EQ(answers[0].asset.As<SpritePtr>()->texture->Width(), 30) << "who shows it still holds it";
}

TEST_F(ResourcesTest, AreGivenBackWhenNobodyIsLeft)
{
    const std::string path = "Test/card.png";
    auto owner = std::make_unique<Object>();
    // Fails the test if it is called at all.
    const auto never = [](const LoadedAsset&) { ADD_FAILURE(); };
    resources->Load(path, AssetType::Sprite, {owner.get(), never});
    // The owner goes before the answer comes. There is nobody left to unload, so the load has to
    // be given back by itself.
    owner = nullptr;
    Frame::Run(0.02f);
    EXPECT_FALSE(resources->IsLoaded(path, AssetType::Sprite));

    auto image = std::make_unique<Object>();
    Load(path, AssetType::Sprite);
    // Takes over the load of the line above, so from here on the sprite depends on image alone.
    resources->Use("Shop", image.get(), path, AssetType::Sprite);
    resources->SetTaskReleaseInterval(1);
    // With an interval of 1, a run of 2 is long enough for a release to come due. The first must
    // leave the sprite alone because image lives, the second must drop it.
    Frame::RunFor(2);
    EXPECT_TRUE(resources->IsLoaded(path, AssetType::Sprite));
    image = nullptr;
    Frame::RunFor(2);
    EXPECT_FALSE(resources->IsLoaded(path, AssetType::Sprite));
}

TEST_F(ResourcesTest, AreReadAnewWhenNewerFilesTakeOver)
{
    // Each call is a further load that is never given back, so the note stays loaded throughout
    // the test.
    const auto read = [this] { return Load("Test/note.txt", AssetType::Text).asset.As<std::string>(); };
    EXPECT_EQ(read(), "hello");
    resources->Load("Test/note.txt", AssetType::Text, Note()); // answered with the next frame
    resources->Load("Test/card.png", AssetType::Sprite, Note());
    // The two requests are now in different states: the note was loaded before, while the card has
    // just been read by a worker.
    Workers::Finish(); // it is read, and nobody has it yet
    Files::Write(folder.Path() / "Test/note.txt", "good day");
    Picture(5, 5).SavePng(folder.Path() / "Test/card.png");
    // Removes the answer that read() has left, so that two are expected below.
    answers.clear();
    // From here on the old content no longer holds, neither what was loaded nor what was read and
    // not yet handed over. Both requests must be answered from the new files.
    KeptContent::Forget();
    for (int i = 0; i < 3; ++i)
        Frame::Run(0.02f);
    ASSERT_EQ(answers.size(), 2u);
    // The order of the two answers isn't fixed here, so each is told by its type.
    for (const LoadedAsset& answer : answers) {
        if (answer.type == AssetType::Text)
            EXPECT_EQ(answer.asset.As<std::string>(), "good day");
        else
            EXPECT_EQ(answer.asset.As<SpritePtr>()->Size(), (Vec2{5, 5}));
    }
    EXPECT_EQ(read(), "good day");
}

namespace {

// The path is taken by value, because the task outlives the call that starts it. The result has to
// live as long as the task does. When the load fails, the task ends as Failed.
Task<> ReadNote(Resources* resources, std::string path, std::string* result)
{
    *result = co_await resources->Load<std::string>(path);
}

}

TEST_F(ResourcesTest, CanBeAwaited)
{
    std::string result;
    Routine routine = RunTask(this, ReadNote(resources, "Test/note.txt", &result));
    Frame::Run(0.02f);
    EXPECT_EQ(result, "hello");
    // An awaited load counts like any other. Without this the last check of the test would still
    // find the note loaded.
    resources->Unload("Test/note.txt", AssetType::Text);

    routine = RunTask(this, ReadNote(resources, "Test/none.txt", &result));
    Frame::Run(0.02f);
    EXPECT_EQ(routine.Outcome(), TaskOutcome::Failed);

    routine = RunTask(this, ReadNote(resources, "Test/note.txt", &result));
    // Stopped before a frame could bring the answer.
    routine.Stop();
    Frame::Run(0.02f);
    EXPECT_FALSE(resources->IsLoaded("Test/note.txt", AssetType::Text)) << "a stopped routine keeps nothing";
}

TEST_F(ResourcesTest, ComeFromElsewhereWhenTheGameIsUpdated)
{
    EXPECT_EQ(resources->Updates(), nullptr);
    const std::string path = UpdateServer::PathOf("Beach");
    UpdateServer studio;
    studio.Write("Beach", std::string(1000, 'x'));
    resources->SetUpdates(studio.Publish(folder.Path() / "Player"));
    // The three states side by side: known to the updates but not downloaded, there in the folder,
    // and known to neither.
    EXPECT_EQ(resources->Has(path), AssetState::NotReady);
    EXPECT_EQ(resources->Has("Test/card.png"), AssetState::Present);
    EXPECT_EQ(resources->Has("Test/none.png"), AssetState::Missing);
    // Loading doesn't start the download, it just fails with this status.
    EXPECT_EQ(Load(path, AssetType::Text).status, AssetState::NotReady);

    std::string heard;
    Events* events = Modules::Find<Events>();
    // Writes down the events of one kind in the order they come. The word is copied into the
    // handler, as the argument is gone after the call, while heard is shared by all the handlers.
    const auto note = [&](int id, const std::string& what) {
        events->Subscribe(id, {this, [&heard, what](Object*, EventArgs& arguments) {
                                   const auto& file = dynamic_cast<ResourceProgress&>(arguments);
                                   // True once all of the file has come, which adds the word
                                   // whole. At the start nothing has come yet, so the word is left
                                   // out.
                                   const bool isWhole = file.length == file.zipLength;
                                   heard += what + (isWhole ? "whole " : "");
                               }});
    };
    note(ResourceUpdateStart::EventId(), "start ");
    note(ResourceUpdateSuccess::EventId(), "done ");
    note(ResourceUpdateFailure::EventId(), "failed ");
    // The first attempt is meant to fail. The handler below mends the line as soon as it hears of
    // that, so the retry gets through.
    studio.server.Cut(studio.AddressOf("Beach"));
    events->Subscribe(ResourceUpdateFailure::EventId(),
                      {this, [&studio](Object*, EventArgs&) { studio.server.Restore(studio.AddressOf("Beach")); }});
    std::string outcome;
    resources->Updates()->UpdateResources("Beach", {this, [&](const std::string& group, bool isOk) {
                                                        outcome = group + (isOk ? " complete" : " incomplete");
                                                    }});
    // The download takes as many frames as it needs, so the wait is for the outcome and not for a
    // fixed time.
    EXPECT_TRUE(UpdateServer::RunUntil([&outcome] { return !outcome.empty(); }));
    Frame::Run(0.02f); // the events come with the frames
    // One failed attempt and one good one, and just the good one ends with the full length.
    EXPECT_EQ(heard, "start failed start done whole ");
    EXPECT_EQ(outcome, "Beach complete");
    // The same path that was NotReady above can be loaded now.
    EXPECT_TRUE(Load(path, AssetType::Text).IsOk());
}
