/*
 * Launches the whole game in each fixture test and checks how its start ends when files are good,
 * damaged or gone, and when a server brings newer resources, stays silent or talks nonsense. A
 * test first puts its fault, setting or server in place, then lets frames run through RunUntil or
 * ReachesMain until a page, a dialog or a stop is seen. UseServer publishes a changed price table
 * from one temporary folder into another, and HasNewPrices tells afterwards which table the game
 * would read. Tests that loop over cases call TearDown and SetUp after each one, so that the next
 * case meets a game that hasn't started yet.
 */
#include "engine/base/Crypto.h"
#include "engine/base/Files.h"
#include "engine/draw/Sprite.h"
#include "engine/input/Slider.h"
#include "engine/layout/Template.h"
#include "engine/media/Mixer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/time/Clock.h"
#include "engine/time/Timer.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Phone/Phone.h"
#include "game/Base/GameEntry.h"
#include "game/Base/UpdateResourceEventArgs.h"
#include "game/Component/QelNetworkManager.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelDataTableNameList.h"
#include "game/Modules/UI/Gift/Service/QelNoAdsService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "game/Procedure/ProcedureCheckVersion.h"
#include "game/Procedure/ProcedureMain.h"
#include "kit/Base.h"
#include "kit/Frame.h"
#include "kit/Localization.h"
#include "kit/Resources.h"
#include "kit/Sounds.h"
#include "kit/Tables.h"
#include "kit/WebResources.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/engine/base/Variable.h"
#include "tests/host/WholeGame.h"
#include "tools/pack/Publisher.h"

#include <atomic>
#include <cstdlib>

using namespace Lumara;
using Engine::Files;
using Engine::Scene;
using Kit::Language;

namespace {

// Each path begins with a slash, so that it can be put straight behind the server's address and
// also serve as the key for Replace, Cut and Restore.
constexpr const char* Document = "/version_1_0_0/app_version_info.txt";
constexpr const char* Version = "/version_1_0_0/version.json";
constexpr const char* List = "/1_0_0_2/Android/Resources.json.gz";

// Writes down where it is sent to look, and finds nothing newer there.
class NotedUpdates : public Kit::ResourceUpdates
{
public:
    // One entry for each call of UpdateVersionList. The test compares the whole vector, so a
    // second look fails it just as a wrong folder does.
    std::vector<std::string> addresses;

    bool IsVersionListCurrent(int) override { return false; }
    // The answer comes from a timer, not from within this call, so the caller has returned before
    // done runs. The delegate is captured by value because the parameter is gone by then.
    void UpdateVersionList(const Kit::VersionListCheck&, Engine::Delegate<void(const std::string&)> done) override
    {
        addresses.push_back(address);
        Engine::Timer::After(0, Engine::Action::Unowned([done] { done(""); }));
    }
    void CheckResources(Engine::Delegate<void(const Kit::ResourceCheck&)> done) override
    {
        Engine::Timer::After(0, Engine::Action::Unowned([done] { done({}); }));
    }
    // Drops its callback: a start that asked for downloads here would wait for an answer in vain.
    void UpdateResources(const std::string&, Engine::Delegate<void(const std::string&, bool)>) override {}
    bool IsPhoneFull() const override { return false; }
    bool Refuse() override { return false; }
    bool IsMissing(const std::string&) const override { return false; }
};

// The server and both folders belong to the fixture, not to the game. They outlive TearDown and
// SetUp within a test, so whatever a loop has cut or replaced must be restored before the next
// case.
class StartTest : public WholeGame
{
protected:
    std::string Tables(const std::string& name) { return "DataTables/Txt/" + name + ".txt"; }
    static std::string LayerText() { return Scene::Find("LoadingLayer/ProgressTxt")->Get<Engine::Text>()->GetText(); }
    // Both halves are needed: a page can already exist while the loading layer still covers it.
    static bool IsPlayable()
    {
        const bool hasPage = UIExtension::HasUIForm(UIFormId::GameForm) || UIExtension::HasUIForm(UIFormId::HomeForm);
        return hasPage && !Scene::Find("Builtin/UI/LoadingLayer")->IsActive();
    }
    // Somebody who has left the guide's level behind begins with the home page.
    static void BeKnown() { GameEntry::Setting->SetString("GameDataKey", R"({"IsGuide": false})"); }

    // A game that gets newer resources from a server. The first ones bring another price list.
    void UseServer()
    {
        serverTime = std::chrono::milliseconds(5);
        GameEntry::Resource->SetUpdates(std::make_unique<Kit::WebResources>(PlayersFolder() / "Updates", 1));
        NameServer();
        // Only a line is put in front; the rest of the table stays as the game has it. The
        // contents differ, yet the prices can still be read.
        Publish(Tables("ShopInfo"), "# newer\n" + Files::Read(File(Tables("ShopInfo"))));
        Serve("{\"release\": {\"CheckVersionUrl\": \"" + server.Address() + Version + "\", \"ResourceUrl\": \"" +
              server.Address() + "/photos/\"}}");
    }
    // Fetches the component from the scene itself, so that the address can be entered before the
    // start has run. A new game has a new component, which has to be told again.
    void NameServer()
    {
        GameEntry::QelConfig = Scene::Find<Qel::QelConfigComponent>();
        GameEntry::QelConfig->NetConfigs()["AndroidUrl"] = server.Address() + "/";
    }
    // Takes the last folder of the path that File gives. Were File("") "/x/Y/", its parent path
    // would be "/x/Y", the file name of that "Y", and the result "Assets/GameMain/Y".
    std::string Folder() const { return "Assets/GameMain/" + File("").parent_path().filename().string(); }
    // Publishes all that the studio folder holds, not just this file. What an earlier call wrote
    // is therefore in the next version too, which lets a test add a film to the newer price list.
    void Publish(const std::string& path, const std::string& text)
    {
        Files::Write(mStudio.Path() / Folder() / path, text);
        Publisher(mServed.Path(), server.Address()).Publish({mStudio.Path()}, Folder(), "1.0.0", 1);
    }
    // The document travels in Base64. Tests that want it unreadable go past this method and call
    // server.Replace themselves.
    void Serve(const std::string& document) { server.Replace(Document, Engine::ToBase64(document)); }
    // Compares places, not contents: once a newer table is in use, the search through the asset
    // roots ends at another path than the game's own file.
    bool HasNewPrices()
    {
        const std::string table = Tables("ShopInfo");
        return Engine::AssetRoots::Find(Folder() + "/" + table) != File(table);
    }

    // The folders must be declared before the server, which is built with the path of one of them
    // and is destroyed before they are.
    TemporaryFolder mServed, mStudio;
    FileServer server{mServed.Path()};
};

}

TEST_F(StartTest, GoesFromTheLaunchToTheFirstScreen)
{
    // Counts how often the condition is asked. The layer must still be active even at the moment
    // when ProcedureMain is first seen, so nothing bare shows between the two.
    int frames = 0;
    EXPECT_TRUE(RunUntil([&frames] {
        EXPECT_TRUE(Scene::Find("Builtin/UI/LoadingLayer")->IsActive());
        ++frames;
        return GameEntry::Procedure->IsIn<ProcedureMain>();
    }));
    EXPECT_LT(frames, 60);
    for (const std::string& name : QelDataTableNameList::DataTableNames)
        EXPECT_TRUE(Files::Exists(File(Tables(name)))) << name;
    // The loop above finds each named file; this one finds that they were all loaded and that no
    // other table was.
    EXPECT_EQ(GameEntry::DataTable->Count(), int(QelDataTableNameList::DataTableNames.size()));
    EXPECT_NE(GameEntry::Localization->GetString("Toast_Unlocked")[0], '<');
    EXPECT_FLOAT_EQ(GameEntry::Sound->Group("Music")->Volume(), 0.7f);
    EXPECT_EQ(Phone().Asked("onTrack").at(0)[0].ToText(), "enter_stage");
}

TEST_F(StartTest, TwoGamesNeverShareAPlayer)
{
    Host::Options options;
    options.isHeadless = true;
    options.data = PlayersFolder();
    // The fixture's game still holds the players' folder, so each try has to throw. The words
    // follow the device: German has its own, the other two get the English ones.
    for (const auto& [device, words] : {std::pair("de_DE", "Lumara ist schon geöffnet"),
                                        {"tr_TR", "Lumara is open already"},
                                        {"hi_IN", "Lumara is open already"}}) {
        const Variable lang("LANG", device);
        try {
            const Host::Game second(options);
            ADD_FAILURE() << "the one that is closed last would win";
        } catch (const std::runtime_error& error) {
            EXPECT_STREQ(error.what(), words) << device;
        }
    }
    // The refused games must not have disturbed the first one's hold on the folder: it can still
    // be given up and taken again.
    End();
    Start();
}

TEST_F(StartTest, AsksNoServiceBeforeTheTablesAreThere)
{
    EXPECT_TRUE(RunUntil([this] {
        // Evaluated anew each time, so the services must be absent at every step before
        // ProcedureMain and present as soon as it is reached.
        const bool isOver = GameEntry::Procedure->IsIn<ProcedureMain>();
        EXPECT_EQ(QelNoAdsService::HasInstance(), isOver);
        EXPECT_EQ(QelShopService::HasInstance(), isOver);
        // Pausing, resuming and a message from the store are what could wake a service too early.
        // They are repeated all through the start, and the price told must still arrive once the
        // shop exists.
        Scene::Pause(true);
        Scene::Pause(false);
        if (!isOver)
            Phone().Tell("PaymentDataList", R"({"mType": 1, "mValue": [{"mPayId": 7, "mPrice": "1 €"}]})");
        return isOver;
    }));
    ASSERT_TRUE(QelShopService::Instance().GetPayData(7)); // it was kept until then
    EXPECT_EQ(QelShopService::Instance().GetPayData(7)->mPrice, "1 €");
}

TEST_F(StartTest, KeepsTheLoadingScreenAliveUntilSomethingStandsBehindIt)
{
    Files::Remove(File(Tables("ShopInfo"))); // nothing else may close it
    ASSERT_TRUE(RunUntil([] { return Dialog(); }));
    const auto* slider = Scene::Find("Builtin/UI/LoadingLayer/LoadSlider")->Get<Engine::Slider>();
    // Each half second must move the slider on from where it was, say from 0 to 0.3 and then past
    // 0.3. A slider that stands still ends the test at once, so the loop can't hang.
    for (float last = 0; last < 0.9f; last = slider->Value()) {
        Kit::Frame::RunFor(0.5f);
        ASSERT_GT(slider->Value(), last);
    }
    UpdateResourceEventArgs::Fire(nullptr, UpdateResourceEventType::CloseLoading);
    Kit::Frame::RunFor(0.5f);
    EXPECT_FALSE(Scene::Find("Builtin/UI/LoadingLayer")->IsActive());
    // The order counts: the tracked event with the status comes next to last and loading_time
    // closes the list.
    const auto events = Phone().Asked("onTrack");
    EXPECT_EQ(events.at(events.size() - 2)[1].ToText(), R"({"status":true,"zr_name":"","TrackType":7})");
    EXPECT_EQ(events.back()[0].ToText(), "loading_time");
}

TEST_F(StartTest, ChoosesTheLanguage)
{
    struct Case
    {
        const char *device, *stored, *language, *variant;
    };
    // A stored word that is no language gives way to the device, as with Korean. Faroese, however,
    // ends in English although the device is Japanese. The variant follows the language chosen,
    // not the device: the last two cases share ja_JP and still get en-us and zh-cn.
    for (const Case& c : {Case{"pt_PT", "", "English", "en-us"}, Case{"ja_JP", "", "Japanese", "zh-cn"},
                          Case{"ko_KR", "no language", "Korean", "ko-kr"}, Case{"ja_JP", "Faroese", "English", "en-us"},
                          Case{"ja_JP", "PortugueseBrazil", "PortugueseBrazil", "zh-cn"}}) {
        // SetUp has built the game already, but no frame has run. The language must therefore be
        // chosen during the start, not when the game is made.
        const Variable lang("LANG", c.device);
        GameEntry::Setting->SetString("Setting.Language", c.stored);
        // The language is settled by the time there is a variant, so the case can end here without
        // waiting for the rest of the start.
        ASSERT_TRUE(RunUntil([] { return !GameEntry::Resource->Variant().empty(); }));
        EXPECT_EQ(Engine::NameOf(GameEntry::Localization->Language()), c.language);
        // The choice is written back, so a word that couldn't be used doesn't stay in the
        // settings.
        EXPECT_EQ(GameEntry::Setting->GetString("Setting.Language"), c.language);
        EXPECT_EQ(GameEntry::Resource->Variant(), c.variant);
        TearDown();
        SetUp();
    }
}

TEST_F(StartTest, AsksThePlayerWhenATableIsDamaged)
{
    const std::filesystem::path table = File(Tables("ShopInfo"));
    const std::string good = Files::Read(table);
    // First a row that can't be read, then no file at all; the empty string stands for removing
    // it. Each confirmation makes the game try again, and it meets the next damage.
    for (const std::string& bad : {good + "\n\tno number\n", std::string()}) {
        bad.empty() ? Files::Remove(table) : Files::Write(table, bad);
        ASSERT_TRUE(RunUntil([] { return Dialog(); }));
        Press("BtnConfirm");
        ASSERT_TRUE(RunUntil([] { return !Dialog(); }));
    }
    // The file is still gone after the second confirmation, so the question returns. The good
    // table is put back while the dialog is open, because the button starts the next try.
    ASSERT_TRUE(RunUntil([] { return Dialog(); }));
    Files::Write(table, good);
    Press("BtnConfirm");
    EXPECT_TRUE(ReachesMain());
}

TEST_F(StartTest, IsInEnglishWhereItsTextsAreMissing)
{
    // French is a valid choice, so it is only the damaged dictionary that turns the game to
    // English.
    GameEntry::Setting->SetString("Setting.Language", "French");
    Files::Write(File("Localization/French/Dictionaries/Default.json"), "no JSON");
    ASSERT_TRUE(ReachesMain());
    EXPECT_EQ(GameEntry::Localization->Language(), Language::English);
    EXPECT_NE(GameEntry::Localization->GetString("Toast_Unlocked")[0], '<');
}

TEST_F(StartTest, AsksThePlayerWhenThereAreNoTextsAtAll)
{
    // English is what the game falls back to, so without it there is nothing left but to ask.
    // Refusing ends the game.
    Files::Remove(File("Localization/English/Dictionaries/Default.json"));
    ASSERT_TRUE(RunUntil([] { return Dialog(); }));
    Press("BtnCancel");
    EXPECT_TRUE(RunUntil([this] { return !game->IsRunning(); }));
}

TEST_F(StartTest, BeginsAnewWithTheSamePlayerWhereItIsAskedTo)
{
    ASSERT_TRUE(ReachesMain());
    GameEntry::Setting->SetInt("Kept", 5);
    // Shutdown only ends the running game. GoesOn has to be called before the new one can reach
    // its main page.
    GameEntry::Shutdown(Kit::ShutdownType::Restart);
    EXPECT_FALSE(game->IsRunning());
    ASSERT_TRUE(game->GoesOn());
    EXPECT_TRUE(ReachesMain());
    EXPECT_EQ(GameEntry::Setting->GetInt("Kept"), 5);
    // The flag belongs to the class and not to one game, so the new start has to clear what the
    // shutdown set.
    EXPECT_FALSE(GameEntry::IsDestroy);
    EXPECT_EQ(GameEntry::Base->Version(), GameEntry::QelConfig->VersionName) << "players' letters tell it";
}

TEST_F(StartTest, IsHeardAndSeenAfterItBeganAnew)
{
    // SDL's dummy driver opens a device without any sound hardware. It has to be chosen before the
    // game is built.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    // The fixture's game must let go of the players' folder first, since two games can't share it.
    // The new one isn't told to be headless, so it has sound and pictures.
    End();
    Host::Options options;
    options.data = PlayersFolder();
    game = std::make_unique<Host::Game>(options);
    ASSERT_TRUE(ReachesMain());
    ASSERT_TRUE(Engine::Mixer::Main().HasDevice());
    ASSERT_TRUE(Engine::Atlases::Find("Common_Icon"));
    // The restart falls into the middle of this load. The request at the end shows that the
    // unfinished one doesn't block the atlas for the new game.
    Engine::Atlases::Request("Permit", {}); // it is still loading
    GameEntry::Shutdown(Kit::ShutdownType::Restart);
    ASSERT_TRUE(game->GoesOn());
    EXPECT_TRUE(Engine::Mixer::Main().HasDevice());
    EXPECT_FALSE(Engine::Atlases::Find("Common_Icon")) << "there may be a newer one";
    ASSERT_TRUE(ReachesMain());
    Engine::Atlases::Request("Permit", {});
    EXPECT_TRUE(RunUntil([] { return Engine::Atlases::Find("Permit") != nullptr; }));
}

TEST_F(StartTest, TakesNewerResourcesFromTheServer)
{
    UseServer();
    ASSERT_TRUE(ReachesMain());
    EXPECT_TRUE(HasNewPrices());
    // The document is kept in the settings. That is what a later start without a connection can
    // draw on.
    EXPECT_NE(GameEntry::Setting->GetString("versionInfoStr").find(server.Address()), std::string::npos);
    EXPECT_EQ(GameEntry::QelConfig->NetConfigs().Get("ResourceUrl"), server.Address() + "/photos/");
    EXPECT_TRUE(QelNetworkManager::Instance().IsCloudNetConnected());
}

TEST_F(StartTest, KnowsThePhotographsServerWithoutAConnectionToo)
{
    UseServer();
    ASSERT_TRUE(ReachesMain());
    End();
    server.Cut(Document);
    Start();
    // Start has made a new game, which knows neither the updates nor the address. The folder is
    // the same, so what the first game stored is found again.
    GameEntry::Resource->SetUpdates(std::make_unique<Kit::WebResources>(PlayersFolder() / "Updates", 1));
    NameServer();
    ASSERT_TRUE(ReachesMain());
    EXPECT_EQ(GameEntry::QelConfig->NetConfigs().Get("ResourceUrl"), server.Address() + "/photos/");
}

TEST_F(StartTest, StartsWithWhatIsThereWhenTheServerTalksNonsense)
{
    // These are only prepared here and called after UseServer, which writes the document itself
    // and would undo a fault set before it.
    const std::vector<std::function<void()>> faults = {
        [this] { server.Replace(Document, "%%%"); },
        [this] { Serve("[1, 2]"); },
        [this] { Serve("{}"); },
        [this] { server.Cut(Document); },
        [this] { server.Replace(Version, "<html>"); },
        [this] { server.Cut(Version); },
        [this] { server.Replace(List, "no list"); },
        [this] { server.Cut(List); },
        [this] { Serve(R"({"release": {"CheckVersionUrl": "nowhere", "ResourceUrl": "ftp://x"}})"); },
        [this] {
            // The constants begin with a slash, and joining a path with an absolute one drops the
            // left side. Version + 1 skips that slash.
            const std::string version = Files::Read(mServed.Path() / (Version + 1));
            // Stays valid JSON: substr(1) takes the opening brace off, and the new beginning
            // brings its own with a member of 15,728,640 letters. Only the size is wrong.
            server.Replace(Version, "{\"more\":\"" + std::string(15 << 20, 'x') + "\"," + version.substr(1));
        },
        [this] { Serve(R"({"release": {"ResourceUrl": "http://x/)" + std::string(100'000, 'x') + "\"}}"); },
    };
    for (const auto& fault : faults) {
        UseServer();
        fault();
        // No button is pressed, so a question to the player would fail this. The difference of the
        // addresses is the index of the fault, counted from 0.
        EXPECT_TRUE(ReachesMain()) << "fault " << &fault - &faults[0];
        EXPECT_FALSE(HasNewPrices()) << "fault " << &fault - &faults[0];
        for (const char* kept : {"versionInfoStr", "photoServerStr"}) // with each save
            EXPECT_LT(GameEntry::Setting->GetString(kept).size(), 10'000) << "fault " << &fault - &faults[0];
        // All three are restored whichever was touched, because the same server goes on to serve
        // the next fault.
        for (const char* path : {Document, Version, List})
            server.Restore(path);
        TearDown();
        SetUp();
    }
}

TEST_F(StartTest, PrefersTheNewestVersionThatItHas)
{
    struct Case
    {
        const char* stored;
        bool isNewer;
    };
    // The game's version counts first: 0.9.9 loses in spite of its resource version 9. Where the
    // versions are equal, as with 1.0.0, the resource version decides. What can't be read counts
    // as nothing newer.
    for (const Case& c : {Case{R"({"LatestGameVersion": "1.0.1", "InternalResourceVersion": 9})", true},
                          Case{R"({"LatestGameVersion": "1.0.0", "InternalResourceVersion": 9})", true},
                          Case{R"({"LatestGameVersion": "0.9.9", "InternalResourceVersion": 9})", false},
                          Case{R"({"LatestGameVersion": "1.0.1", "ForceGameUpdate": true})", true}, // of another day
                          Case{"no JSON", false}}) {
        UseServer();
        auto owned = std::make_unique<NotedUpdates>();
        // The game takes the object over, so the reference is taken before the move and is good
        // only until TearDown.
        const NotedUpdates& updates = *owned;
        GameEntry::Resource->SetUpdates(std::move(owned));
        // With the document gone, the stored text is all that the game can go by.
        server.Cut(Document);
        GameEntry::Setting->SetString("versionInfoStr", c.stored);
        EXPECT_TRUE(ReachesMain()) << c.stored;
        const auto folder = c.isNewer ? Engine::Folders::ReadWrite() : Engine::Folders::ReadOnly();
        EXPECT_EQ(updates.addresses, std::vector<std::string>{folder.string()}) << c.stored;
        server.Restore(Document);
        TearDown();
        SetUp();
    }
}

TEST_F(StartTest, NeedsNoNetwork)
{
    for (const bool hasServer : {false, true}) {
        if (hasServer)
            UseServer();
        GameEntry::QelConfig = Scene::Find<Qel::QelConfigComponent>();
        // Nothing is expected to listen on port 1, so connections are refused at once. This comes
        // after UseServer and overwrites the good address, so the second round has updates but
        // can't reach their server.
        for (const char* address : {"TestUrl", "AndroidUrl", "CommonUrl", "CommoTestUrl", "ResourceUrl"})
            GameEntry::QelConfig->NetConfigs()[address] = "http://127.0.0.1:1/";
        EXPECT_TRUE(RunUntil(&IsPlayable)) << "with a server: " << hasServer;
        TearDown();
        SetUp();
    }
}

TEST_F(StartTest, WaitsNotLongForASilentServer)
{
    std::atomic<bool> isOver = false;
    // Takes the connection and then holds it without a word, unlike a refused one, which fails at
    // once. The flag is declared first, so it outlives the server that waits on it.
    TestServer silent([&isOver](TestServer::Connection&) { isOver.wait(false); });
    UseServer();
    GameEntry::QelConfig->NetConfigs()["AndroidUrl"] = silent.Address() + "/";
    const double start = Engine::Clock::RealTime();
    EXPECT_TRUE(ReachesMain());
    EXPECT_LT(Engine::Clock::RealTime() - start, 12);
    // The handler must be woken before the server is destroyed. The checks above are EXPECTs, so
    // that this line is reached even when they fail.
    isOver = true;
    isOver.notify_all();
}

TEST_F(StartTest, AsksThePlayerWhenTheFirstPageIsMissing)
{
    struct Case
    {
        const char* page;
        bool isKnown;
    };
    // Who is new needs the transition and the game page; who has left the guide needs the two
    // pages of the home. Each page is removed only for the player who would come to it.
    for (const Case& c : {Case{"Common/Prefabs/CommonTransitionForm", false}, Case{"Game/Prefabs/GameForm", false},
                          Case{"Home/Prefabs/MainForm", true}, Case{"Home/Prefabs/HomeForm", true}}) {
        const std::filesystem::path file = File("Modules/" + std::string(c.page) + ".xml");
        const std::string good = Files::Read(file);
        // A template that was read earlier would still be at hand and hide that the file is gone.
        Engine::Templates::Clear();
        Files::Remove(file);
        if (c.isKnown)
            BeKnown();
        ASSERT_TRUE(RunUntil(&Dialog)) << c.page;
        Files::Write(file, good);
        Press("BtnConfirm");
        EXPECT_TRUE(RunUntil(&IsPlayable)) << c.page;
        TearDown();
        SetUp();
    }
}

TEST_F(StartTest, GoesHomeWhenTheFirstLevelIsMissing)
{
    // Unlike a missing page, a missing level needs no answer from the player: the condition waits
    // for the home page and no button is pressed.
    Files::Remove(File("Modules/Game/Config/Level_1.json"));
    EXPECT_TRUE(RunUntil([] { return UIExtension::HasUIForm(UIFormId::HomeForm); }));
    EXPECT_TRUE(IsPlayable());
}

TEST_F(StartTest, AsksBeforeLargeDownloadsAndAfterFailedOnes)
{
    UseServer();
    // 10,485,761 bytes, one more than 10 MiB.
    const std::string film = Engine::SecretBytes((10 << 20) + 1); // can't be packed any smaller
    Publish("Modules/film.mp4", film);
    // Files are served under the checksum of their contents, in a folder named by its first two
    // digits: "ab12..." lies at /Files/ab/ab12...
    const std::string sum = Engine::Sha256(film), address = "/Files/" + sum.substr(0, 2) + "/" + sum;
    server.Cut(address);
    // The first question comes before the download. Once confirmed, it runs into the cut file, and
    // the second question is about that failure.
    ASSERT_TRUE(RunUntil([] { return Dialog(); }));
    Press("BtnConfirm");
    ASSERT_TRUE(RunUntil([] { return !Dialog(); }));
    ASSERT_TRUE(RunUntil([] { return Dialog(); }));
    EXPECT_FALSE(HasNewPrices()) << "a version comes whole or not at all";
    server.Restore(address);
    Press("BtnConfirm");
    EXPECT_TRUE(ReachesMain());
    EXPECT_TRUE(HasNewPrices());
}

TEST_F(StartTest, LetsThePlayerPlayWhatHeHasWhenTheNewVersionStaysAway)
{
    UseServer();
    for (const std::string& asked : {std::string("Modules/a.txt"), std::string("Modules/b.txt")})
        Publish(asked, asked);
    // Each file holds its own path as text, so this is the checksum of what a.txt contains.
    const std::string sum = Engine::Sha256("Modules/a.txt");
    // The wrong text is just as long as the right one, 13 letters, so only the checksum can tell
    // them apart. One bad file among good ones must keep the whole version out.
    server.Replace("/Files/" + sum.substr(0, 2) + "/" + sum, "Modules/x.txt");
    ASSERT_TRUE(RunUntil([] { return Dialog(); }));
    Press("BtnCancel");
    EXPECT_TRUE(ReachesMain());
    EXPECT_FALSE(HasNewPrices());
}

TEST_F(StartTest, BeginsAnewWithItsOwnFilesWhenNewerOnesCantBeRead)
{
    UseServer();
    Publish(Tables("ShopInfo"), "\tno number\n");
    // Nobody is asked here: the bad table came from the server, and the game has its own to go
    // back to, so it ends itself and begins anew.
    ASSERT_TRUE(RunUntil([this] { return !game->IsRunning(); }));
    EXPECT_FALSE(Dialog());
    ASSERT_TRUE(game->GoesOn());
    GameEntry::Resource->SetUpdates(std::make_unique<Kit::WebResources>(PlayersFolder() / "Updates", 1));
    EXPECT_TRUE(ReachesMain());
    EXPECT_FALSE(HasNewPrices());
}

TEST_F(StartTest, BeginsWithItsOwnFirstSceneWhenANewerOneIsBroken)
{
    // The store is filled by hand below, so no game may be using the folder meanwhile.
    End();
    const std::string broken = "<Node";
    Kit::ResourceStore store(PlayersFolder() / "Updates", 1);
    // The checksum and size are those of the broken text. The file passes for a sound download,
    // and the fault shows only when the scene is read.
    const Kit::ResourceList::File layer{"Assets/GameMain/CResources/Modules/Launch/LoadingLayer.xml", "Base",
                                        Engine::Sha256(broken), std::int64_t(broken.size()), 0};
    // The file is written before Finish records the list that names it.
    Files::Write(store.PathOf(layer), broken);
    store.Finish({7, {layer}});
    Engine::Templates::Clear();
    Host::Options options;
    options.isHeadless = true;
    options.data = PlayersFolder();
    options.server = "http://127.0.0.1:1";
    game = std::make_unique<Host::Game>(options);
    EXPECT_TRUE(Scene::Find("Builtin/UI/LoadingLayer/LoadSlider"));
}

TEST_F(StartTest, StopsWhereTheGameIsTooOld)
{
    UseServer();
    // The flag decides, not the number: 0.9.0 is lower than the 1.0.0 that is published here, and
    // the game still stops to ask.
    server.Replace(Version, R"({"ForceGameUpdate": true, "LatestGameVersion": "0.9.0"})");
    ASSERT_TRUE(RunUntil([] { return Dialog(); }));
    EXPECT_FALSE(GameEntry::Procedure->IsIn<ProcedureMain>());
}

TEST_F(StartTest, AsksForTheServerAgainWhileItPlays)
{
    UseServer();
    server.Cut(Document);
    ASSERT_TRUE(ReachesMain());
    EXPECT_FALSE(QelNetworkManager::Instance().IsCloudNetConnected());
    // The path must answer again before the game's next try. The new document brings another
    // address, so the check below can't be met by an older one.
    server.Restore(Document);
    Serve("{\"release\": {\"ResourceUrl\": \"" + server.Address() + "/late/\"}}");
    EXPECT_TRUE(RunUntil([] { return QelNetworkManager::Instance().IsCloudNetConnected(); }));
    EXPECT_EQ(GameEntry::QelConfig->NetConfigs().Get("ResourceUrl"), server.Address() + "/late/");
}

TEST(ProcedureCheckVersionTest, ComparesVersionsByTheirNumbers)
{
    // Compared as text, "10" would come before "9". Parts that are missing count as zero, and
    // parts that are no numbers still have an order.
    EXPECT_LT(ProcedureCheckVersion::CompareVersions("1.0.9", "1.0.10"), 0);
    EXPECT_EQ(ProcedureCheckVersion::CompareVersions("1.0", "1.0.0"), 0);
    EXPECT_GT(ProcedureCheckVersion::CompareVersions("2.0.0", "1.9.9"), 0);
    EXPECT_LT(ProcedureCheckVersion::CompareVersions("1.beta", "1.rc"), 0);
}
