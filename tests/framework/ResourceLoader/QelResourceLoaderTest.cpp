/*
 * Tests the resource loader against a local server whose files are packed from a folder of
 * sources. A request names a form, a target and an address; the loader finds the file in memory,
 * on the phone or on the server, shows it and calls back. Nothing arrives from the server until
 * Wait lets network and frames run, so what holds before and after it can be told apart. Pictures
 * are recognised by their width, and the server's list of requests tells which files were fetched.
 * StartLoader forgets that list, so it has to come before the requests that a test counts.
 */
#include "framework/ResourceLoader/QelResourceLoaderComponent.h"

#include "engine/base/Files.h"
#include "engine/base/Workers.h"
#include "engine/draw/Image.h"
#include "engine/draw/Picture.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/layout/Template.h"
#include "engine/media/AudioSource.h"
#include "engine/media/Mixer.h"
#include "engine/scene/Scene.h"
#include "engine/web/HttpClient.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/ResourceLoader/QelFileCipher.h"
#include "framework/ResourceLoader/QelResourceLoaderCacheData.h"
#include "framework/Util/QelTimeUtils.h"
#include "kit/Frame.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/engine/media/MediaMaker.h"
#include "tests/framework/FileServer.h"
#include "tests/framework/FreshGame.h"
#include "tests/framework/FullDisk.h"
#include "tools/pack/Packer.h"

#include <algorithm>
#include <atomic>
#include <fcntl.h>
#include <unistd.h>

using namespace Engine;
using namespace Qel;

namespace {

// A resource server with ten pictures, each as wide as its number, and a video; and a game that knows it.
class QelResourceLoaderTest : public FreshGame
{
protected:
    // Files are packed and the configuration is filled before the loader starts, because it reads
    // its list from the server then. The salt and password must be the pair that Pack uses, or the
    // packed files couldn't be read.
    void SetUp() override
    {
        FreshGame::SetUp();
        for (int i = 1; i <= 10; ++i)
            Files::Write(mSources.Path() / (std::to_string(i) + ".png"), Picture(i, 1).EncodePng());
        WriteVideo((mSources.Path() / "v.mp4").string(), 3);
        Pack();

        mGame = Node::Create("Game");
        auto* config = mGame->Add<QelConfigComponent>();
        QelGameEntryBase::QelConfig = config;
        for (const char* key : {"CustomResourceEncSalt", "CustomResourceEncPW"})
            config->CustomDic()[key] = QelGroup(QelGroup::DataType::String, key, "secret", {});
        config->NetConfigs()["ResourceUrl"] = mServer.Address() + "/";
        StartLoader();
    }
    void TearDown() override
    {
        mGame->Destroy();
        Kit::Frame::Run(0.01f);
        FreshGame::TearDown();
    }

    void Pack() { Packer::Pack(mSources.Path(), mServed.Path(), QelFileCipher("secret", "secret"), "1"); }

    // Also the restart of a game, as nothing is left in memory.
    void StartLoader()
    {
        if (mLoader)
            mLoader->OnQuit(), mLoader->Destroy();
        // The new loader gets time to fetch its list, and that request is then dropped from the
        // record, so tests see only what they caused themselves.
        mLoader = mGame->Add<QelResourceLoaderComponent>();
        Wait();
        mServer.TakeAsked();
    }

    // Forty rounds cover chains such as a failed request and its second try, yet they add only
    // 0.04 s of frame time.
    void Wait()
    {
        for (int i = 0; i < 40; ++i) {
            HttpClient::Finish();
            Kit::Frame::Run(0.001f);
        }
    }

    // Everything made here hangs below mGame, so TearDown removes it together with the loader.
    template <class T = Image>
    T* Make()
    {
        return Node::Create("Picture", mGame)->Add<T>();
    }
    std::string Url(int picture) const { return mServer.Address() + "/" + std::to_string(picture) + ".png"; }
    std::string VideoUrl() const { return mServer.Address() + "/v.mp4"; }

    // Notes what callbacks say: "1.png ok".
    QelResourceLoaderComponent::CallBack Note()
    {
        return {mLoader, [this](CallBackStatus status, const std::string& path, QelResourceLoaderCacheData* data) {
                    const bool isOk = status == CallBackStatus::CALL_SUCCESS;
                    // Without a slash rfind gives npos, and npos + 1 is 0, so the whole path is
                    // kept. An empty path is thus noted as " failed".
                    mHeard.push_back(path.substr(path.rfind('/') + 1) + (isOk ? " ok" : " failed"));
                    // Overwritten by each callback, also by those without data, so a test has to
                    // read it before the next one is called.
                    mVideo = data ? data->VideoUrl() : "";
                }};
    }
    std::vector<std::string> TakeHeard() { return std::exchange(mHeard, {}); }

    // 0 means that no picture is shown; no served picture has that width.
    static int Shown(const Image* image) { return image->GetSprite() ? image->GetSprite()->texture->Width() : 0; }

    using Texts = std::vector<std::string>;

    TemporaryFolder mSources, mServed;
    // Must stay below mServed, whose path it needs when it is made.
    FileServer mServer{mServed.Path()};
    Node* mGame = nullptr;
    Ref<QelResourceLoaderComponent> mLoader;
    std::vector<std::string> mHeard;
    std::string mVideo;
};

TEST_F(QelResourceLoaderTest, ShowsFilesOfTheServer)
{
    Image* image = Make();
    auto* raw = Make<RawImage>();
    auto* renderer = Make<SpriteRenderer>();
    // The only one of the three loads that passes true, and its node takes on the size of the
    // picture, 1 by 1.
    mLoader->LoadImage("Form", image, Url(1), true, Note());
    mLoader->LoadImage("Form", raw, Url(2), false, Note());
    mLoader->LoadSprite("Form", renderer, Url(1), false, Note());
    EXPECT_EQ(TakeHeard(), Texts());
    Wait();
    EXPECT_EQ(TakeHeard().size(), 3u);
    // Three targets but two files: the image and the sprite renderer share the download of the
    // first.
    EXPECT_EQ(mServer.TakeAsked().size(), 2u);
    EXPECT_EQ(Shown(image), 1);
    EXPECT_EQ(image->GetNode()->Size(), (Vec2{1, 1}));
    EXPECT_EQ(raw->GetTexture()->Width(), 2);
    EXPECT_EQ(renderer->GetSprite()->texture->Width(), 1);

    Image* second = Make();
    // This file was loaded for a RawImage before. It is shown, and the callback called, before any
    // frame has run.
    mLoader->LoadImage("Form", second, Url(2), false, Note());
    EXPECT_EQ(Shown(second), 2) << "what is in memory is there at once";
    EXPECT_EQ(TakeHeard(), Texts{"2.png ok"});
}

TEST_F(QelResourceLoaderTest, ShowsDownloadedPicturesInTheNextFrame)
{
    mLoader->PreDownload(Url(3), ResType::Image, Note());
    Wait();
    EXPECT_EQ(TakeHeard(), Texts{"3.png ok"});
    // With memory emptied by the restart, only the copy on the phone can supply picture 3, and a
    // single frame has to be enough for it.
    StartLoader();
    EXPECT_TRUE(mLoader->HasDownImage(Url(3)));
    EXPECT_FALSE(mLoader->HasDownImage(Url(4)));
    Image* image = Make();
    mLoader->LoadImage("Form", image, Url(3));
    Kit::Frame::Run(0.01f);
    EXPECT_EQ(Shown(image), 3);
    EXPECT_EQ(mServer.TakeAsked(), Texts());
}

TEST_F(QelResourceLoaderTest, SmallPlacesGetSmallPictures)
{
    Picture picture(9, 6);
    std::ranges::fill(picture.pixels, std::uint8_t(90));
    // All bytes are 90 except one 9 in the corner. At "#3" each 3 by 3 block becomes one pixel, so
    // the corner gives (9 + 8 * 90) / 9 = 81. Merely picking pixels would give 9 or 90.
    picture.At(0, 0)[0] = 9;
    Files::Write(mSources.Path() / "wide.png", picture.EncodePng());
    Pack();
    Image *small = Make(), *whole = Make();
    const std::string url = mServer.Address() + "/wide.png";
    mLoader->LoadImage("Form", small, url + "#3");
    mLoader->LoadImage("Form", whole, url);
    Wait();
    EXPECT_EQ(Shown(small), 3);
    EXPECT_EQ(Shown(whole), 9);
    EXPECT_EQ(mServer.TakeAsked(), Texts{"/wide.png"}); // one file serves both
    EXPECT_EQ(small->GetSprite()->texture->Read().At(0, 0)[0], 81);
}

// A player scrolls through hundreds of them within the time that others stay.
TEST_F(QelResourceLoaderTest, UnshownPicturesTakeNoMoreMemoryThanTheyMay)
{
    mLoader->m_ResourceCapacity = 3;
    // A pixel takes four bytes and the pictures have one row, so exactly 6 and 7 fit. While 8 is
    // shown these two stay, which makes three records. When 9 is shown, 8 and 7 would need 60
    // bytes where 52 are allowed, so only 8 stays beside it.
    mLoader->m_UnshownMemory = 4 * (6 + 7);
    Image* image = Make();
    for (int i = 1; i <= 8; ++i) {
        mLoader->LoadImage("Form", image, Url(i));
        Wait();
    }
    EXPECT_EQ(mLoader->CacheDatas().Count(), 3u);
    mLoader->LoadImage("Form", image, Url(9));
    Wait();
    EXPECT_EQ(mLoader->CacheDatas().Count(), 2u) << "however few they are";
    EXPECT_EQ(Shown(image), 9);
}

TEST_F(QelResourceLoaderTest, NeverShowsOrKeepsABadFile)
{
    // A faultless picture under the wrong name: only the manifest can tell that it isn't 1.png.
    const std::string other = Files::Read(mServed.Path() / "2.png");
    const std::string half = other.substr(0, other.size() / 2);
    const struct
    {
        const char* what;
        bool hasManifest;
        std::string body;
    } cases[] = {
        {"another file", true, other},
        {"a login page", false, "<html>sign in</html>"},
        {"half a file", false, half},
        {"a cut connection", false, ""},
    };
    Image* image = Make();
    mLoader->LoadImage("Form", image, Url(5));
    Wait();
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        // Without a list the loader has to judge by the contents alone. The manifest isn't put
        // back afterwards, so the case that needs it has to be the first.
        if (!c.hasManifest)
            mServer.Replace("/ResoucesConfig.json", "{}");
        // An empty body stands for a connection that is cut.
        c.body.empty() ? mServer.Cut("/1.png") : mServer.Replace("/1.png", c.body);
        StartLoader();
        mLoader->LoadImage("Form", image, Url(1), false, Note());
        Wait();
        EXPECT_EQ(TakeHeard(), Texts{"1.png failed"});
        EXPECT_EQ(mServer.TakeAsked(), (Texts{"/1.png", "/1.png"})) << "a second try";
        EXPECT_EQ(Shown(image), 5) << "keeps what it showed";
        EXPECT_FALSE(mLoader->HasDownImage(Url(1)));
        mServer.Restore("/1.png");
    }
    // Once the server is in order again the same address works, so the earlier failures haven't
    // been held against it.
    mLoader->LoadImage("Form", image, Url(1));
    Wait();
    EXPECT_EQ(Shown(image), 1);
}

TEST_F(QelResourceLoaderTest, AServerThatNeverStopsDoesNotFillThePhone)
{
    // Declared before the server, whose handler counts into it, so it is destroyed after the
    // server.
    std::atomic<std::size_t> sent = 0;
    constexpr std::size_t Much = 100 << 20;
    const TestServer endless([&sent](TestServer::Connection& connection) {
        connection.ReadTo("\r\n\r\n");
        // No length is announced, so the loader can't refuse the file beforehand and has to stop
        // while it is arriving.
        connection.Write("HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n");
        const std::string piece(1 << 20, 'x');
        // Write fails once the other side has hung up, which ends the loop early. Without a limit
        // in the loader all 100 MiB would be sent and the last check would fail.
        for (std::size_t i = 0; i < Much && connection.Write(piece); i += piece.size())
            sent += piece.size();
    });
    mLoader->PreDownload(endless.Address() + "/1.png", ResType::Image, Note());
    Wait();
    EXPECT_EQ(TakeHeard(), Texts{"1.png failed"});
    EXPECT_LT(sent, Much);
}

TEST_F(QelResourceLoaderTest, CopiesThatNobodyUsesMakeRoom)
{
    const auto folder = Folders::Persistent() / "ResourcesLoader/_Video";
    const auto leave = [&](const char* name, int daysAgo) {
        Files::Write(folder / name, "");
        std::filesystem::resize_file(folder / name, 200 << 20); // takes no room itself
        // The age is what decides here, so the time of the last change is set back, for 300 days
        // by 7,200 hours.
        std::filesystem::last_write_time(folder / name, std::filesystem::file_time_type::clock::now() -
                                                            std::chrono::hours(24 * daysAgo));
    };
    mLoader->PreDownload(Url(1), ResType::Image);
    Wait();
    leave("_of a server that has moved", 300);
    leave("_of last week", 7);
    // Both large files were put there after the first download, so it is the second that has to
    // make room. It takes the oldest copy and stops there: last week's file and the first picture
    // stay.
    mLoader->PreDownload(Url(2), ResType::Image);
    Wait();
    EXPECT_EQ(Files::List(folder), Texts{"_of last week"});
    EXPECT_TRUE(mLoader->HasDownImage(Url(1)) && mLoader->HasDownImage(Url(2)));
}

TEST_F(QelResourceLoaderTest, FetchesChangedAndDamagedFilesAgain)
{
    mLoader->PreDownload(Url(1), ResType::Image);
    mLoader->PreDownload(Url(2), ResType::Image);
    Wait();
    // A width of 40 can't be confused with the old picture, which was 1 wide.
    Files::Write(mSources.Path() / "1.png", Picture(40, 1).EncodePng());
    Pack();
    StartLoader();
    EXPECT_FALSE(mLoader->HasDownImage(Url(1))) << "the manifest lists a newer one";
    const auto folder = Folders::Persistent() / "ResourcesLoader/_Sprite";
    // Now the copy of 1 is outdated and that of 2, which the server hasn't changed, is damaged.
    // Neither may be shown.
    for (const std::string& name : Files::List(folder))
        Files::Write(folder / name, "damaged");

    Image *first = Make(), *second = Make();
    mLoader->LoadImage("Form", first, Url(1));
    mLoader->LoadImage("Form", second, Url(2));
    Wait();
    EXPECT_EQ(Shown(first), 40);
    EXPECT_EQ(Shown(second), 2);
}

TEST_F(QelResourceLoaderTest, ATargetShowsWhatItWasAskedForLast)
{
    Image *first = Make(), *second = Make(), *gone = Make();
    for (Image* image : {first, gone, second})
        mLoader->LoadImage("Form", image, Url(1), false, Note());
    // The first image goes from 1 to 2, 3 and back to 2, so neither the file that arrives last nor
    // the one first asked for decides what it shows.
    mLoader->LoadImage("Form", first, Url(2), false, Note());
    mLoader->LoadImage("Form", first, Url(3), false, Note());
    mLoader->LoadImage("Form", first, Url(2), false, Note());
    // Destroyed while its picture is on the way: nothing may be shown there, but its callback
    // still counts among the six.
    gone->GetNode()->Destroy();
    Wait();
    EXPECT_EQ(Shown(first), 2);
    EXPECT_EQ(Shown(second), 1) << "although another one has moved on";
    EXPECT_EQ(TakeHeard().size(), 6u) << "each callback once";
}

TEST_F(QelResourceLoaderTest, WhoeverWantsToSeeAFileTurnsItsPreDownload)
{
    // Both orders are tried: shown first and then pre-downloaded, and the other way round. In
    // either case both callers are told.
    Image *early = Make(), *late = Make();
    mLoader->LoadImage("Form", early, Url(1), false, Note());
    mLoader->PreDownload(Url(1), ResType::Image, Note());
    mLoader->PreDownload(Url(2), ResType::Image, Note());
    mLoader->LoadImage("Form", late, Url(2), false, Note());
    Wait();
    EXPECT_EQ(Shown(early), 1);
    EXPECT_EQ(Shown(late), 2);
    EXPECT_EQ(TakeHeard().size(), 4u);
    // The file is there already, so the callback comes within the call, without a Wait.
    mLoader->PreDownload(Url(2), ResType::Image, Note());
    EXPECT_EQ(TakeHeard().size(), 1u);
}

TEST_F(QelResourceLoaderTest, WaitingRequestsStartByImportance)
{
    // With one agent, picture 1 occupies it and all others queue. 6 is wanted on the screen and
    // passes even priority 10; then come 3 with 10, 4 and 5 with 5 in the order they were asked
    // for, and 2 with 0. 7 was cancelled while it waited and is never fetched.
    mLoader->m_LoadResourceAgentCount = 1;
    mLoader->PreDownload(Url(1), ResType::Image);
    const int priorities[] = {0, 10, 5, 5};
    for (int i = 0; i < 4; ++i)
        mLoader->PreDownload(Url(2 + i), ResType::Image, {}, priorities[i]);
    mLoader->LoadImage("Form", Make(), Url(6));
    mLoader->PreDownload(Url(7), ResType::Image);
    mLoader->CancelLoad(Url(7));
    Wait();
    EXPECT_EQ(mServer.TakeAsked(), (Texts{"/1.png", "/6.png", "/3.png", "/4.png", "/5.png", "/2.png"}));
}

TEST_F(QelResourceLoaderTest, FilesOnThePhoneMakeNoRoomForMoreDownloads)
{
    mLoader->PreDownload(Url(1), ResType::Image);
    Wait();
    mServer.TakeAsked();
    mLoader->m_LoadResourceAgentCount = 1;
    mLoader->PreDownload(Url(2), ResType::Image);
    mLoader->PreDownload(Url(3), ResType::Image);
    Image* image = Make();
    mLoader->LoadImage("Form", image, Url(1));
    // Lets the work on the phone finish without giving the network a turn, as Wait would. Picture
    // 1 is read while 2 still holds the only agent.
    Workers::Finish();
    Workers::Update();
    EXPECT_EQ(Shown(image), 1);
    // If the end of picture 1 had freed a place, 3 would have begun by now and the server would
    // have been asked for it.
    mLoader->CancelLoad(Url(3)); // which still waits
    Wait();
    EXPECT_EQ(mServer.TakeAsked(), Texts{"/2.png"});
}

TEST_F(QelResourceLoaderTest, PlaysSounds)
{
    WriteSound((mSources.Path() / "s.ogg").string(), MakeNote(440, 4410));
    // The list must name the new sound, so the files are packed again and the loader started anew.
    Pack();
    StartLoader();
    auto* source = Make<AudioSource>();
    mLoader->LoadAudio("Form", source, mServer.Address() + "/s.ogg", Note());
    Wait();
    EXPECT_EQ(TakeHeard(), Texts{"s.ogg ok"});
    EXPECT_TRUE(source->IsPlaying());
    // A sound belongs to its node: once that is inactive, it has stopped by the time the mixer has
    // moved on.
    source->GetNode()->SetActive(false);
    Mixer::Main().Advance(0.1);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(QelResourceLoaderTest, AClosedFormGivesBackItsOwnPicturesOnly)
{
    Image *mine = Make(), *other = Make(), *late = Make();
    // One name is the beginning of the other, so closing "Photo" by comparing beginnings would
    // take the picture of "PhotoForm" as well.
    mLoader->LoadImage("Photo", mine, Url(1));
    mLoader->LoadImage("PhotoForm", other, Url(1));
    Wait();
    // The count is that of the targets that use the file, here one from each form.
    EXPECT_EQ(mLoader->CacheDatas().At(Url(1))->ResourceCount(), 2);
    mLoader->LoadImage("Photo", late, Url(2));
    // Picture 2 is still on its way when its form closes, so it may arrive but must not be shown.
    mLoader->UnspawnCacheData("Photo");
    Wait();
    EXPECT_EQ(Shown(mine), 0);
    EXPECT_EQ(Shown(late), 0) << "what comes after the closing isn't for the next opening";
    EXPECT_EQ(Shown(other), 1);
    EXPECT_EQ(mLoader->CacheDatas().At(Url(1))->ResourceCount(), 1);
    // Changing the picture of a target moves its use: the count of 1 falls to 0 and that of 2
    // rises to 1.
    mLoader->LoadImage("PhotoForm", other, Url(2));
    EXPECT_EQ(mLoader->CacheDatas().At(Url(1))->ResourceCount(), 0);
    EXPECT_EQ(mLoader->CacheDatas().At(Url(2))->ResourceCount(), 1);

    mLoader->UnspawnAllCacheData();
    EXPECT_TRUE(mLoader->CacheDatas().IsEmpty());
    for (const int picture : {3, 4}) // they take the records over
        mLoader->LoadImage("Later", Make(), Url(picture));
    Wait();
    // "PhotoForm" had records before everything was given back. If its name still led to them,
    // this call would take the pictures of "Later" away.
    mLoader->UnspawnCacheData("PhotoForm");
    for (const int picture : {3, 4})
        EXPECT_EQ(mLoader->CacheDatas().At(Url(picture))->ResourceCount(), 1);
}

TEST_F(QelResourceLoaderTest, ForgetsTheOldestUnshownFilesBeyondTheCapacity)
{
    mLoader->m_ResourceCapacity = 4;
    // Pictures 1 to 3 belong to the form that gets closed, 4 to 6 stay shown.
    for (int i = 1; i <= 6; ++i)
        mLoader->LoadImage(i <= 3 ? "Closed" : "Open", Make(), Url(i));
    Wait();
    mLoader->UnspawnCacheData("Closed");
    Kit::Frame::Run(0.01f);
    EXPECT_EQ(mLoader->CacheDatas().Count(), 6u) << "they may be wanted again";
    // Beyond the capacity, unshown files go only after some time, which 61 seconds exceed. Of six
    // records four are left: the three shown and one that isn't.
    QelTimeUtils::SetNetTimeMillis(QelTimeUtils::CurrentTimeMillis() + 61000);
    Kit::Frame::Run(0.01f);
    EXPECT_EQ(mLoader->CacheDatas().Count(), 4u);
    mLoader->m_ResourceCapacity = 0;
    Kit::Frame::Run(0.01f);
    EXPECT_EQ(mLoader->CacheDatas().Count(), 3u) << "those that are shown stay";
}

TEST_F(QelResourceLoaderTest, KeepsNothingWhereItMayNot)
{
    // With both caches off a file lives only as long as a target shows it. Two images share it
    // first; after the form is closed, the next load has to ask the server again.
    mLoader->Files().useDiskCache = mLoader->Files().useMemoryCache = false;
    Image *first = Make(), *second = Make();
    for (Image* image : {first, second})
        mLoader->LoadImage("Form", image, Url(1));
    Wait();
    EXPECT_EQ(Shown(first), 1);
    EXPECT_FALSE(mLoader->HasDownImage(Url(1)));
    mLoader->UnspawnCacheData("Form");
    Kit::Frame::Run(0.01f);
    EXPECT_TRUE(mLoader->CacheDatas().IsEmpty());
    mServer.TakeAsked();
    mLoader->LoadImage("Form", second, Url(1));
    Wait();
    EXPECT_EQ(Shown(second), 1);
    EXPECT_EQ(mServer.TakeAsked(), Texts{"/1.png"});
}

TEST_F(QelResourceLoaderTest, TheSceneChoosesItsFigures)
{
    Templates::Define("Scene", R"(<QelResourceLoaderComponent folder="Elsewhere" capacity="3" mask="None"/>)");
    // This is a second loader beside mLoader, which keeps its own figures: the mask is none here
    // and still set there.
    const auto* loader = Templates::Instantiate("Scene", mGame)->Get<QelResourceLoaderComponent>();
    EXPECT_EQ(loader->m_ResourceCapacity, 3);
    EXPECT_EQ(loader->m_DefaultMaskMaterial, nullptr);
    EXPECT_TRUE(mLoader->m_DefaultMaskMaterial);
}

TEST_F(QelResourceLoaderTest, VideosLieReadyToBePlayed)
{
    auto* player = Make<RawImage>();
    mLoader->LoadVideo("Form", player, VideoUrl(), Note());
    Wait();
    const std::string old = mVideo;
    // What is played has to match the source byte for byte, although Pack works with a cipher.
    EXPECT_EQ(Files::Read(old), Files::Read(mSources.Path() / "v.mp4"));
    EXPECT_TRUE(old.starts_with(Folders::Persistent().string())) << "other players can't write to it";
    // Lies in the same folder but is known to no loader, as after a game that ended without
    // OnQuit. The next start has to remove it too.
    const auto forgotten = std::filesystem::path(old).replace_filename("of a killed game.mp4");
    Files::Write(forgotten, "…");
    StartLoader();
    for (const std::filesystem::path& video : {std::filesystem::path(old), forgotten})
        EXPECT_FALSE(Files::Exists(video)) << "nobody plays it any more";

    WriteVideo((mSources.Path() / "v.mp4").string(), 5);
    Pack();
    StartLoader();
    mLoader->LoadVideo("Form", player, VideoUrl(), Note());
    Wait();
    EXPECT_EQ(Files::Read(mVideo), Files::Read(mSources.Path() / "v.mp4"));
    // An open descriptor stands for a player that is still reading; while it is open, giving
    // everything back leaves the file in place.
    const int reader = ::open(mVideo.c_str(), O_RDONLY);
    mLoader->UnspawnAllCacheData();
    EXPECT_TRUE(Files::Exists(mVideo)) << "somebody reads it still";
    ::close(reader);

    mLoader->LoadVideo("Form", player, VideoUrl(), Note());
    Wait();
    // The loader still has a record of this video, so it has to notice that the file behind it is
    // gone and lay it out again.
    Files::Remove(mVideo); // as phones do when they are short of room
    mLoader->LoadVideo("Form", player, VideoUrl(), Note());
    Wait();
    EXPECT_TRUE(Files::Exists(mVideo));
}

TEST_F(QelResourceLoaderTest, AFullPhoneLosesNoVideos)
{
    mLoader->PreDownload(VideoUrl(), ResType::Video);
    Wait();
    mServer.Cut("/v.mp4"); // from now on there is only the copy
    auto* player = Make<RawImage>();
    {
        // The disk is full only until the end of this block. The first load fails for lack of
        // room, and the copy must survive that, since the server can't supply another.
        const FullDisk full;
        mLoader->LoadVideo("Form", player, VideoUrl(), Note());
        Wait();
    }
    mLoader->LoadVideo("Form", player, VideoUrl(), Note());
    Wait();
    EXPECT_EQ(TakeHeard(), (Texts{"v.mp4 failed", "v.mp4 ok"}));
}

TEST_F(QelResourceLoaderTest, DeliveredFilesNeedNoServer)
{
    const auto module = mServed.Path() / "Assets/GameMain/CResources/Modules/Lumaras";
    std::filesystem::create_directories(module);
    // Taken from the sources and not from the packed files, so delivered files are read as they
    // are, without the cipher.
    std::filesystem::copy(mSources.Path() / "7.png", module);
    std::filesystem::copy(mSources.Path() / "v.mp4", module / "v.bytes");
    AssetRoots::Add(mServed.Path());

    EXPECT_TRUE(mLoader->HasDownImage("Lumaras/7.png"));
    Image* image = Make();
    mLoader->LoadImage("Form", image, "Lumaras/7.png", false, Note());
    Kit::Frame::Run(0.01f);
    EXPECT_EQ(Shown(image), 7);
    mLoader->LoadVideo("Form", image, "Lumaras/v.bytes", Note());
    Kit::Frame::Run(0.01f);
    // A delivered video is played from where it lies, with no copy made. That is why giving
    // everything back must not delete it.
    EXPECT_EQ(mVideo, module / "v.bytes");
    mLoader->LoadImage("Form", image, "Lumaras/none.png", false, Note());
    mLoader->LoadVideo("Form", image, "Lumaras/none.mp4", Note());
    mLoader->LoadImage("Form", image, "", false, Note());
    Wait();
    mLoader->UnspawnAllCacheData();
    EXPECT_TRUE(Files::Exists(module / "v.bytes")) << "it isn't ours to delete";
    // The empty path fails within its call, so it is heard before the two files that were asked
    // for earlier but are reported only during Wait.
    EXPECT_EQ(TakeHeard(), (Texts{"7.png ok", "v.bytes ok", " failed", "none.png failed", "none.mp4 failed"}));
    EXPECT_EQ(mServer.TakeAsked(), Texts());
}

TEST_F(QelResourceLoaderTest, DeliveredFilesStandInForThoseThatTheServerCantGive)
{
    const auto module = mServed.Path() / "Assets/GameMain/CResources/Modules/Lumaras";
    // Delivered pictures are 100 wider than their number, so the width tells where a picture came
    // from: 6 for the server's, 106 for the delivered one.
    for (const int picture : {5, 6, 11})
        Files::Write(module / (std::to_string(picture) + ".png"), Picture(100 + picture, 1).EncodePng());
    // Identical to the server's file, so there is no reason to fetch it.
    std::filesystem::copy(mSources.Path() / "8.png", module);
    AssetRoots::Add(mServed.Path());
    mLoader->Files().deliveredFolder = "Lumaras/";
    mServer.Cut("/6.png");
    // The server's 5 wins over the delivered one, 6 is cut off and falls back to 106, 8 is taken
    // as delivered, and 11 exists only among the delivered files. Picture 12 is in neither place,
    // so it doesn't count as present.
    const std::pair<int, int> widths[] = {{5, 5}, {6, 106}, {8, 8}, {11, 111}};
    for (const auto& [picture, width] : widths) {
        Image* image = Make();
        EXPECT_TRUE(mLoader->HasDownImage(Url(picture)));
        mLoader->LoadImage("Form", image, Url(picture), false, Note());
        Wait();
        EXPECT_EQ(Shown(image), width);
    }
    EXPECT_EQ(mServer.TakeAsked(), (Texts{"/5.png", "/6.png"})) << "its list has no 11, and 8 is the same";
    EXPECT_FALSE(mLoader->HasDownImage(Url(12)));
}

}
