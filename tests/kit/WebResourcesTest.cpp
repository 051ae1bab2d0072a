/*
 * Publishes versions of a tiny game to a local file server and lets WebResources bring them to a
 * player's folder, while connections break, files are damaged or the game is killed. A test
 * usually calls Publish, Start and Update in turn, and then Played() tells which version the game
 * reads through the AssetRoots. Start stands for a new launch on the same player's folder, so what
 * was loaded before is still there. Two further tests at the end check the publisher and the
 * reading of the resource list by themselves.
 */
#include "kit/WebResources.h"

#include "engine/base/Crypto.h"
#include "engine/base/Files.h"
#include "engine/base/Gzip.h"
#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "engine/base/Workers.h"
#include "engine/time/Clock.h"
#include "engine/web/HttpClient.h"
#include "kit/Frame.h"
#include "tests/kit/UpdateServer.h"
#include "tools/pack/Publisher.h"

#include <chrono>
#include <gtest/gtest.h>
#include <unistd.h>

using namespace Engine;
using Kit::WebResources;

namespace {

constexpr const char* Folder = "Assets/GameMain/Updated";

// A game of two files that are at odds with each other unless both are of the same version.
class WebResourcesTest : public testing::Test
{
protected:
    void SetUp() override
    {
        Clock::Simulate(true);
        // The player's game comes with version 1, so that is what Played() gives whenever no newer
        // version is in use.
        Write(mDelivered, 1);
        AssetRoots::Add(mDelivered);
    }
    void TearDown() override
    {
        resources.reset();
        std::filesystem::remove_all(mDelivered);
        Clock::Simulate(false);
    }

    static void Write(const std::filesystem::path& root, int version)
    {
        // Version 2 gives "2: ccc...". Both files get the same text, so Played() can tell a
        // mixture by comparing them and read the version from the digits in front. same.txt never
        // changes and should never be loaded.
        const std::string text = std::to_string(version) + ": " + std::string(20000, char('a' + version));
        Files::Write(root / Folder / "price.txt", text);
        Files::Write(root / Folder / "level.txt", text);
        Files::Write(root / Folder / "same.txt", "as ever");
    }
    void Publish(int version)
    {
        Write(mStudio.Path(), version);
        Publisher(mServed.Path(), server.Address()).Publish({mStudio.Path()}, Folder, "1.0.0", 1);
    }

    // What the start does. False when the version didn't arrive.
    bool Update()
    {
        const auto check = CompareWithNewest(*resources, mServed.Path(),
                                             [this](const std::function<bool()>& isSo) { return RunUntil(isSo); });
        // With nothing to update, the comparison alone is a success. The publisher puts all files
        // into the group Base.
        return check && (check->updateCount == 0 || UpdateGroup("Base"));
    }
    bool UpdateGroup(const std::string& group)
    {
        std::optional<bool> isOk;
        resources->UpdateResources(group, {owner.get(), [&](const std::string&, bool ok) { isOk = ok; }});
        return RunUntil([&] { return isOk.has_value(); }) && *isOk;
    }
    // False when the game was killed meanwhile.
    bool RunUntil(const std::function<bool()>& isSo)
    {
        for (int i = 0; i < 1000 && !isSo(); ++i) {
            // With framesLeft at 2, two frames run and the third round gives false. The usual -1
            // is below zero from the start, so the game isn't killed.
            if (framesLeft-- == 0)
                return false;
            HttpClient::Finish();
            Kit::Frame::Run(0.1f);
        }
        return isSo();
    }
    void Start(int delivered = 1)
    {
        // The order matters: first the scope of the old callbacks goes, then the old resources,
        // then the work in the background is finished. Only then does the new launch look at the
        // player's folder.
        owner = std::make_unique<Scope>();
        resources.reset();
        Workers::Finish();
        resources = std::make_unique<WebResources>(mPlayer.Path(), delivered);
    }

    static std::string Read(const std::string& name)
    {
        const auto file = AssetRoots::Find(Folder + ("/" + name));
        return file ? Files::Read(*file) : "";
    }
    // The version whose files the game reads; none for a mixture.
    static int Played() { return Read("price.txt") == Read("level.txt") ? std::atoi(Read("price.txt").c_str()) : 0; }
    std::size_t KeptFiles() const
    {
        // Old files may still be on their way out in the background, and the count would include
        // them.
        Workers::Finish();
        std::size_t count = 0;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(mPlayer.Path() / "Files"))
            count += entry.is_regular_file();
        return count;
    }

    // What the server gives out, what the studio publishes from, and what the player has loaded.
    TemporaryFolder mServed, mStudio, mPlayer;
    // The process id keeps test programs that run at the same time out of each other's folder.
    const std::filesystem::path mDelivered =
        std::filesystem::temp_directory_path() / ("lumara-delivered" + std::to_string(::getpid()));
    // Has to stand after mServed, as members are made in the order in which they are declared.
    FileServer server{mServed.Path()};
    std::unique_ptr<Scope> owner;
    std::unique_ptr<WebResources> resources;
    int framesLeft = -1; // until the game is killed
};

}

TEST_F(WebResourcesTest, BringsWhatHasChangedAndKeepsNothingElse)
{
    Publish(1);
    Start();
    EXPECT_TRUE(Update());
    server.TakeAsked();
    for (int version = 2; version <= 3; ++version) {
        Publish(version);
        EXPECT_TRUE(Update());
        EXPECT_EQ(Played(), version);
        EXPECT_EQ(server.TakeAsked().size(), 3u); // the list, and two files
        Start();
        EXPECT_EQ(Played(), version) << "without a connection";
        // Only the two changed files of this version: those of the version before are gone, and
        // same.txt is read from the delivered game.
        EXPECT_EQ(KeptFiles(), 2u);
    }
    EXPECT_TRUE(Update());
    // Not even the list is asked for, as the one at hand is current.
    EXPECT_TRUE(server.TakeAsked().empty());
    // The server has only reached version 4, so a game delivered as 9 must drop all that was
    // loaded. Its folder still holds the texts of version 1, hence the 1 below.
    Start(9);
    EXPECT_TRUE(Update());
    EXPECT_EQ(Played(), 1) << "a newer game has newer files of its own";
    EXPECT_EQ(KeptFiles(), 0u);
}

TEST_F(WebResourcesTest, BringsNewPhotographsAlsoInNewFolders)
{
    const std::string folder = Folder + std::string("/Modules/Lumaras/");
    // This one is delivered and published alike, so only the other two are news. Harvest doesn't
    // exist in the delivered game.
    for (const auto& root : {mDelivered, mStudio.Path()})
        Files::Write(root / folder / "Main/old.jpg", "lake");
    for (const char* photograph : {"Main/new.jpg", "Harvest/new.jpg"})
        Files::Write(mStudio.Path() / folder / photograph, photograph);
    Publish(2);
    Start();
    EXPECT_TRUE(Update());
    EXPECT_EQ(Read("Modules/Lumaras/Main/new.jpg"), "Main/new.jpg");
    EXPECT_EQ(Read("Modules/Lumaras/Harvest/new.jpg"), "Harvest/new.jpg");
}

TEST_F(WebResourcesTest, GoesBackToItsOwnFilesWhenNewerOnesAreNoGood)
{
    Publish(2);
    Start();
    // Nothing newer is in use yet, so there is nothing to turn down.
    EXPECT_FALSE(resources->Refuse());
    EXPECT_TRUE(Update());
    EXPECT_TRUE(resources->Refuse());
    Start();
    // Succeeds without bringing anything, because the refused version is remembered over a
    // restart. Only the next version ends that.
    EXPECT_TRUE(Update());
    EXPECT_EQ(Played(), 1) << "it isn't loaded again";
    Publish(3);
    EXPECT_TRUE(Update());
    EXPECT_EQ(Played(), 3);
}

TEST_F(WebResourcesTest, PlaysOneVersionWholeHoweverOftenItIsKilled)
{
    // A fixed seed makes the kills fall on the same frames in each run.
    SeedRandom(5);
    Publish(1);
    int played = 1, finished = 0;
    for (int version = 2; finished < 8; ++version) {
        // The texts go round from 1 to 9: version 8 gives 9, version 9 gives 1. Neighbours always
        // differ, so old and new can be told apart.
        Publish(version % 9 + 1);
        for (bool isDone = false; !isDone;) {
            // From 0 to 12 frames until the kill, so it can hit the list, the files or the change
            // to the new version. The loop starts the game again until an update gets through.
            framesLeft = RandomInt(0, 12);
            Start();
            EXPECT_EQ(Played(), played);
            isDone = Update();
            framesLeft = -1;
            Start();
            // Played() gives 0 for a mixture, which is neither the old version nor the new one, so
            // a half-done change fails here.
            ASSERT_TRUE(Played() == played || Played() == version % 9 + 1) << Played();
            played = Played();
        }
        finished += played == version % 9 + 1;
    }
}

TEST_F(WebResourcesTest, ReadsNothingThatTheListDoesNotPromise)
{
    Publish(2);
    Start();
    const auto list = Kit::ResourceList::Read(
        Decompress(Files::Read(mServed.Path() / "1_0_0_2/Android" / Kit::ResourceList::FileName)));
    const std::string file = "/" + list.Files[0].Address();
    // The content no longer fits the hash in the list, so the file is refused and the game stays
    // with version 1.
    server.Replace(file, "something else");
    EXPECT_FALSE(Update());
    EXPECT_EQ(Played(), 1);

    server.Restore(file);
    server.Cut(file);
    EXPECT_FALSE(Update());
    server.Restore(file);
    server.TakeAsked();
    EXPECT_TRUE(Update());
    EXPECT_NE(server.LastRequest().find("Range: bytes="), std::string::npos) << "it goes on where the line broke";
    EXPECT_EQ(Played(), 2);

    Publish(3);
    // This time the list itself is wrong. It is turned down by what the version file says of it,
    // and version 2 stays in use.
    server.Replace("/1_0_0_3/Android/Resources.json.gz", std::string(100, 'x'));
    EXPECT_FALSE(Update());
    EXPECT_EQ(Played(), 2);
    // A group that the list doesn't have is a failure, not an empty success.
    EXPECT_FALSE(UpdateGroup("Nobody"));
}

TEST_F(WebResourcesTest, AFullPhoneKeepsNobodyFromPlaying)
{
    Publish(2);
    // A folder with something in it stands where the file Played.json belongs, so that file can't
    // be written.
    const std::filesystem::path inTheWay = mPlayer.Path() / "Played.json/x";
    std::filesystem::create_directories(inTheWay);
    Start();
    // The files arrive, but the change to them can't be recorded, so the update fails. On the next
    // start nothing is left to load, which counts as success although version 1 is still played.
    EXPECT_FALSE(Update());
    Start();
    EXPECT_TRUE(Update()) << "all is here, and yet the start must go on";
    EXPECT_EQ(Played(), 1);
    std::filesystem::remove_all(inTheWay.parent_path());
    Start();
    EXPECT_TRUE(Update());
    EXPECT_EQ(Played(), 2);
}

TEST_F(WebResourcesTest, ADamagedFileIsLoadedAnew)
{
    Publish(2);
    Start();
    EXPECT_TRUE(Update());
    const auto file = *AssetRoots::Find(Folder + std::string("/price.txt"));
    // Zeros of the same length, so the size of the file doesn't show the damage.
    Files::Write(file, std::string(std::filesystem::file_size(file), '\0'));
    Start();
    // One bad file is enough to send both back to the delivered version, and that happens at the
    // start, before any update.
    EXPECT_EQ(Played(), 1) << "the version that the game came with";
    EXPECT_TRUE(Update());
    EXPECT_EQ(Played(), 2);
}

TEST_F(WebResourcesTest, WaitsNotLongForAServerThatFallsSilent)
{
    Publish(2);
    Start();
    const auto list = Kit::ResourceList::Read(
        Decompress(Files::Read(mServed.Path() / "1_0_0_2/Android" / Kit::ResourceList::FileName)));
    server.Stall("/" + list.Files[0].Address());
    // Patience is in seconds. The limit below is measured on the real clock, as the simulated one
    // says nothing about how long a player waits.
    resources->patience = 0.3f;
    const auto start = std::chrono::steady_clock::now();
    EXPECT_FALSE(Update());
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(3));
    EXPECT_EQ(Played(), 1);
    server.Restore("/" + list.Files[0].Address());
    resources->patience = 10;
    EXPECT_TRUE(Update());
    EXPECT_EQ(Played(), 2);
}

TEST_F(WebResourcesTest, WaitsForADeadServerOnlyOnce)
{
    for (int i = 0; i < 30; ++i)
        Files::Write(mStudio.Path() / Folder / std::to_string(i), std::to_string(i));
    Publish(2);
    // The list is still served, but none of the files are.
    std::filesystem::remove_all(mServed.Path() / "Files");
    Start();
    EXPECT_FALSE(Update());
    // More than 30 files are wanted, so at most 20 requests means that the update gives up before
    // it has asked for each of them.
    EXPECT_LE(server.TakeAsked().size(), 20u);
}

TEST(PublisherTest, KeepsWhatTheStudioHasAddedAndFollowsItToAnotherAddress)
{
    const TemporaryFolder studio, served;
    Files::Write(studio.Path() / Folder / "a.txt", "a");
    const auto publish = [&](const char* address) {
        Publisher(served.Path(), address).Publish({studio.Path()}, Folder, "1.0.0", 1);
    };
    publish("http://old");
    const auto file = served.Path() / "version_1_0_0/version.json",
               document = file.parent_path() / "app_version_info.txt";
    // Changes such as a studio makes by hand between two publications: a flag in the version file,
    // and entries of its own in the encoded document.
    Files::Write(file, Replace(Files::Read(file), R"("ForceGameUpdate":false)", R"("ForceGameUpdate":true)"));
    Files::Write(document, ToBase64(R"({"config": {"rv_times": 4}, "release": {"StandaloneAppUrl": "http://store"}})"));
    publish("http://new/");
    const auto version = FromJson<Qel::QelVersionInfo>(Files::Read(file));
    EXPECT_TRUE(version.ForceGameUpdate);
    EXPECT_EQ(version.GameUpdateUrl, "http://new");
    // The first publication made version 2. The second has the same files, so the number stays,
    // although the address is new and has lost its final slash.
    EXPECT_EQ(version.InternalResourceVersion, 2);
    const Value told = ParseJson(FromBase64(Files::Read(document)).value());
    EXPECT_EQ(told["config"]["rv_times"].ToInt(), 4);
    EXPECT_EQ(told["release"]["StandaloneAppUrl"].ToText(), "http://store");
    EXPECT_EQ(told["release"]["CheckVersionUrl"].ToText(), "http://new/version_1_0_0/version.json");
}

TEST(ResourceListTest, StaysInThePlayersFolder)
{
    // As long as a SHA-256 in hex digits.
    const std::string hash(64, 'a');
    const auto read = [&](const std::string& name, const std::string& sum, const std::string& length) {
        // The name goes into the JSON as it is, without escaping. So "Assets\\\\a" below is two
        // backslashes in the JSON and a single one in the name that is checked.
        return Kit::ResourceList::Read(R"({"Version":2,"Files":[{"Name":")" + name + R"(","Group":"Base","Hash":")" +
                                       sum + R"(","Length":)" + length + R"(,"SentLength":1}]})");
    };
    EXPECT_EQ(read("Assets/a.txt", hash, "5").Files.size(), 1u);
    for (const char* name :
         {"/etc/passwd", "Assets/../../a", "Assets//a", "Assets/./a", "Assets\\\\a", "Other/a", "Assets"})
        EXPECT_THROW(read(name, hash, "5"), std::runtime_error) << name;
    // The hash becomes part of a path as well, so it must not lead out of the folder either.
    EXPECT_THROW(read("Assets/a", "../../a", "5"), std::runtime_error);
    // Too large for a number of 32 bits.
    EXPECT_THROW(read("Assets/a", hash, "99999999999"), std::runtime_error);
    EXPECT_THROW(read("Assets/a", hash, "0"), std::runtime_error) << "longer on its way than it is";
    EXPECT_THROW(Kit::ResourceList::Read("{}"), std::runtime_error);
}
