/*
 * Runs the download queue against a local server with three packed images and checks order,
 * repeats, failures, progress and the delivery of images and videos. Add queues a file, Pending
 * lists what waits without moving it, and Heard works the queue off. Meanwhile the notifications
 * write into mHeard, a name with "+" for a success or "-" for a failure, and Heard returns and
 * empties that text. A case therefore has to look at Pending before it calls Heard.
 */
#include "game/Modules/UI/Common/Service/QelDownloadResourceService.h"

#include "engine/base/Files.h"
#include "engine/draw/Image.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"
#include "engine/web/HttpClient.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Notification/QelNotification.h"
#include "framework/ResourceLoader/QelFileCipher.h"
#include "framework/ResourceLoader/QelResourceLoaderCacheData.h"
#include "framework/ResourceLoader/QelResourceLoaderComponent.h"
#include "game/Base/EventId.h"
#include "game/Model/DataTable/QelPhotoInfoMain.h"
#include "game/Modules/UI/Common/Data/QelDownloadProgressData.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "kit/Frame.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/framework/FileServer.h"
#include "tests/game/PlayedGame.h"
#include "tools/pack/Packer.h"

using namespace Lumara;
using Engine::Files;
using Qel::QelGameEntryBase;
using Qel::ResType;

namespace {

// A game with a server of three photographs.
class QelDownloadResourceServiceTest : public PlayedGame
{
protected:
    void SetUp() override
    {
        PlayedGame::SetUp();
        TemporaryFolder sources;
        for (const char* name : {"1.png", "2.png", "3.png"})
            Files::Write(sources.Path() / name, Engine::Picture(4, 4).EncodePng());
        // The packer uses the salt and password of the game's own config, so that both sides agree
        // on them.
        const Qel::QelFileCipher cipher(Config().CustomStr("CustomResourceEncSalt"),
                                        Config().CustomStr("CustomResourceEncPW"));
        Packer::Pack(sources.Path(), mServed.Path(), cipher, "1");
        Config().NetConfigs()["ResourceUrl"] = mServer.Address() + "/";
        mNode = Engine::Node::Create("Loader");
        QelGameEntryBase::ResourceLoader = mNode->Add<Qel::QelResourceLoaderComponent>();
        Qel::QelNotification::AddNotification(
            Download_EventId, {&mOwner, [this](Engine::Object*, Kit::EventArgs& e) {
                                   const auto& event = static_cast<Qel::QelEventArgs&>(e);
                                   // Find gives null for data of another type, which separates a
                                   // group's progress from the news of one file.
                                   if (const auto* group = event.UserData.Find<QelDownloadProgressData>())
                                       mHeard += group->ResGroup + " " + std::to_string(group->CurProgress) + "/" +
                                                 std::to_string(group->AllProgress) + " ";
                                   else
                                       HearFile(event);
                               }});
        // Lets anything started by the set-up finish and drops its news, so each test begins with
        // an empty text.
        Heard();
    }
    void TearDown() override
    {
        mNode->Destroy();
        Engine::Scene::Purge();
        PlayedGame::TearDown();
    }

    static QelDownloadResourceService& Queue() { return QelDownloadResourceService::Instance(); }
    void Add(const std::string& name, int priority)
    {
        Queue().AddPreLoadRes(ResType::Image, 1, name, mServer.Address() + "/" + name + ".png", false, false, priority);
    }
    void HearFile(const Qel::QelEventArgs& event)
    {
        mHeard += event.UserData.As<QelDownloadResData>().ResName;
        mHeard += event.EventType == "DownloadResource_Success" ? "+ " : "- ";
    }
    std::string Heard()
    {
        // A download takes several rounds of network and frames. Forty frames of 0.001 add up to
        // 0.04 seconds, so hardly any game time passes.
        for (int i = 0; i < 40; ++i) {
            Engine::HttpClient::Finish();
            Kit::Frame::Run(0.001f);
        }
        return std::exchange(mHeard, {});
    }
    static std::string Pending()
    {
        std::string names;
        for (const QelDownloadResData& data : Queue().PreDownList())
            names += data.ResName;
        return names;
    }

    // Has to stand before mServer, whose initialiser uses its path: members are made in this order
    // and destroyed in the reverse one.
    TemporaryFolder mServed;
    FileServer mServer{mServed.Path()};
    Engine::Node* mNode = nullptr;
    Engine::Scope mOwner;
    std::string mHeard;
};

}

TEST_F(QelDownloadResourceServiceTest, FetchesEachFileOnceAndTellsWhenItIsThere)
{
    Add("1", 0);
    Add("2", 0);
    Add("3", 5);
    // A file that waits already is not queued twice, hence "312" and not "3121".
    Add("1", 0);
    EXPECT_EQ(Pending(), "312"); // the urgent one first
    EXPECT_TRUE(Queue().CheckDownLoadList("1", true));
    const std::string heard = Heard();
    EXPECT_EQ(heard.size(), 9) << heard;
    EXPECT_EQ(Pending(), "");
    EXPECT_TRUE(Queue().CheckDownLoadList("1", false));
    Add("1", 0);
    EXPECT_EQ(Heard(), "");

    // Somebody tidies up the phone.
    for (const auto& file :
         std::filesystem::recursive_directory_iterator(Engine::Folders::Persistent() / "ResourcesLoader")) {
        // Emptied before it is removed, so that an open handle or a second link does not keep the
        // content.
        if (file.is_regular_file())
            std::filesystem::resize_file(file, 0), std::filesystem::remove(file);
    }
    Add("1", 0);
    EXPECT_EQ(Pending(), "1");
    EXPECT_EQ(Heard(), "1+ ");
}

TEST_F(QelDownloadResourceServiceTest, WhoeverIsInAHurryOvertakes)
{
    // One agent loads one file at a time, which makes the order of the answers predictable.
    QelGameEntryBase::ResourceLoader->m_LoadResourceAgentCount = 1;
    for (const char* name : {"1", "2", "3"})
        Add(name, 0);
    // 3 waits already; the new priority moves it ahead of 2 instead of queueing it twice.
    Add("3", 5); // somebody opens it now
    EXPECT_EQ(Heard(), "1+ 3+ 2+ ");
}

// It is seen before it moves. Players who have come to the second set need nothing of the first any more.
TEST_F(QelDownloadResourceServiceTest, APhotographComesWithItsPictureFirst)
{
    Qel::QelGroup second;
    second.SetInt(2);
    Config().AddRemoteConfigDic("a2b", second); // from this level on
    QelPhotoInfoMain row;
    // The names end in a blank because Pending joins them without one.
    row.ImageName = "picture ";
    row.LoopVideoName = "loop ";
    row.CompleteVideoName = "end ";
    for (const char* folder : {"A", "B"}) {
        row.FilePath = folder;
        QelPhotoData photo;
        photo.InitData(row, QelPhotoModules::Main);
        QelPhotoService::Instance().PreLoadPhoto(&photo, 50);
        // Both folders use the same names, so three names instead of six at B show that those of A
        // are gone.
        EXPECT_EQ(Pending(), "picture loop end ") << folder;
        Player().LevelUp();
    }
}

TEST_F(QelDownloadResourceServiceTest, TellsHowFarAGroupHasCome)
{
    Queue().OnGroupProgress(Qel::CallBackStatus::CALL_UPDATE, 300, 1000, "Base");
    // A success sends no progress of its own, so 1000/1000 is not heard.
    Queue().OnGroupProgress(Qel::CallBackStatus::CALL_SUCCESS, 1000, 1000, "Base");
    EXPECT_EQ(Heard(), "Base 300/1000 ");
}

TEST_F(QelDownloadResourceServiceTest, AFailedFileWaitsUntilSomebodyWantsItAgain)
{
    Add("8", 0);
    Add("9", 5); // neither is on the server
    Heard();
    EXPECT_EQ(Pending(), "98");
    EXPECT_FALSE(Queue().CheckDownLoadList("9", true)) << "views may ask again";
    EXPECT_EQ(Heard(), "");
    // The first Heard was attempt 1, so the count starts at 2. After three failures 9 still leads;
    // the fourth puts it behind 8.
    for (int attempt = 2; attempt <= 4; ++attempt) {
        EXPECT_EQ(Pending(), "98");
        Add("9", 5);
        EXPECT_EQ(Heard(), "9- ");
    }
    EXPECT_EQ(Pending(), "89"); // not urgent any more
}

TEST_F(QelDownloadResourceServiceTest, AnImageShowsWhatItWasAskedForLastWhereverThatLies)
{
    Engine::AssetRoots::Add(Engine::Folders::Persistent());
    const auto folder = Engine::Folders::Persistent() / "Assets/GameMain/CResources/Modules/V";
    std::filesystem::create_directories(folder);
    Files::Write(folder / "mine.png", Engine::Picture(9, 9).EncodePng());
    auto* image = Engine::Node::Create("Picture", mNode)->Add<Engine::Image>();
    // The width tells the two apart, 4 from the server and 9 from the folder; the later request
    // wins whichever file arrives first.
    Queue().LoadingImage("Form", image, mServer.Address() + "/1.png", false);
    Queue().LoadingImage("Form", image, "V/mine.png", true);
    Heard();
    ASSERT_TRUE(image->GetSprite());
    EXPECT_EQ(image->GetSprite()->texture->Width(), 9);
}

TEST_F(QelDownloadResourceServiceTest, PackagedVideosBecomeFilesToPlay)
{
    Engine::AssetRoots::Add(Engine::Folders::Persistent());
    Files::Write(Engine::Folders::Persistent() / "Assets/GameMain/CResources/Modules/V/night.v2.bytes", "a video");
    const auto old = Engine::Folders::Persistent() / "QelMedia/a hundred others.mp4";
    Files::Write(old, "");
    std::filesystem::resize_file(old, 100 << 20); // takes no room itself
    // Set after the resizing, which would renew the time. With 100 << 20, or 104857600 bytes, and
    // an hour of age it is the one to give way.
    std::filesystem::last_write_time(old, std::filesystem::file_time_type::clock::now() - std::chrono::hours(1));
    std::string played;
    int answers = 0;
    const QelDownloadResourceService::VideoCallBack note(
        &mOwner, [&](Qel::CallBackStatus status, const std::string&, Qel::QelResourceLoaderCacheData* data) {
            ++answers;
            // A failure brings no data, so the status number is kept in its place.
            played = data ? data->VideoUrl() : std::to_string(int(status));
        });
    for (int player = 0; player < 2; ++player)
        Queue().LoadingVideo("Form", nullptr, "V/night.v2.bytes", true, note);
    Heard();
    EXPECT_EQ(answers, 2);
    EXPECT_EQ(played, (Engine::Folders::Persistent() / "QelMedia/night.mp4").string());
    EXPECT_EQ(Files::Read(played), "a video");
    EXPECT_FALSE(Files::Exists(old)) << "it makes room";
    // Emptied so that the old path cannot pass for a new answer; without a Heard in between, the
    // answer must come within the call.
    const std::string file = std::exchange(played, {});
    Queue().LoadingVideo("Form", nullptr, "V/night.v2.bytes", true, note);
    EXPECT_EQ(played, file) << "it lies there already";
    Queue().LoadingVideo("Form", nullptr, "V/day.bytes", true, note);
    Heard();
    EXPECT_EQ(played, "2"); // a failure is told too
}
