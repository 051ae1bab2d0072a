#include "host/Game.h"

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/KeptContent.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/draw/Sprite.h"
#include "engine/layout/Template.h"
#include "engine/media/Mixer.h"
#include "engine/motion/MotionFile.h"
#include "engine/scene/Scene.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Definition/Enums.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Definition/QelSceneText.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Phone/Phone.h"
#include "framework/Phone/PhoneGallery.h"
#include "framework/Procedure/QelVersionInfo.h"
#include "framework/Util/QelAssetUtility.h"
#include "framework/Util/QelLocalizationJsonHelper.h"
#include "framework/Util/QelTimeUtils.h"
#include "framework/Util/UI/UIUtils.h"
#include "game/Procedure/ProcedureLaunch.h"
#include "host/OnlyGame.h"
#include "host/PriceList.h"
#include "kit/Base.h"
#include "kit/Debugger.h"
#include "kit/Downloads.h"
#include "kit/Entities.h"
#include "kit/Events.h"
#include "kit/Forms.h"
#include "kit/Localization.h"
#include "kit/Procedures.h"
#include "kit/Resources.h"
#include "kit/Sounds.h"
#include "kit/Tables.h"
#include "kit/WebRequests.h"
#include "kit/WebResources.h"

#include <cstdlib>
#include <sstream>
#include <stdexcept>

namespace Host {

using namespace Engine;

namespace {

constexpr const char* Modules = "Assets/GameMain/CResources/Modules/";

// The player's data of a desktop program lie where the desktop keeps such things.
std::filesystem::path DefaultDataFolder()
{
    if (const char* folder = std::getenv("XDG_DATA_HOME"); folder && *folder)
        return std::filesystem::path(folder) / "lumara";
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home && *home ? home : ".") / ".local/share/lumara";
}

void DefineColors()
{
    constexpr const char* path = "Assets/GameMain/CResources/Palette.txt";
    const auto file = AssetRoots::Find(path);
    if (!file)
        return LogError(std::string("the palette is missing: ") + path);
    for (const std::string& line : Split(Files::Read(*file), '\n')) {
        std::istringstream words(line);
        std::string name, digits;
        Color color;
        if (words >> name >> digits && name[0] != '#' && ParseText(TypeOf<Color>(), digits, &color))
            DefineColor(name, color);
    }
}
const KeptContent sColors(&DefineColors); // a newer version may have more of them, or others

void AddModules()
{
    Kit::Modules::Add<Kit::Base>("Lumara", Qel::QelSceneText("Config.VersionName").Text());
    Kit::Modules::Add<Kit::Debugger>();
    // Early, so that all others may still store something when they end.
    auto* settings = Kit::Modules::Add<Qel::QelSettingHelper>();
    if (!settings->Load())
        Engine::LogError("Load settings failure.");
    Qel::QelTimeUtils::GoOn(*settings);
    Kit::Modules::Add<Kit::Localization>()->SetParser(&Qel::QelLocalizationJsonHelper::ParseData);
    Kit::Modules::Add<Kit::Events>();
    Kit::Modules::Add<Kit::Downloads>();
    Kit::Modules::Add<Kit::Resources>();
    Kit::Modules::Add<Kit::Tables>();
    Kit::Modules::Add<Kit::Procedures>();
    Kit::Modules::Add<Kit::Forms>();
    Kit::Modules::Add<Kit::WebRequests>();
    Kit::Modules::Add<Kit::Entities>();
    auto* sounds = Kit::Modules::Add<Kit::Sounds>();
    for (const char* group : {"Music", "Sound", "UISound"})
        sounds->AddGroup(group);
}

std::string LayoutPath(const std::string& name)
{
    const std::string path = Modules + name + Templates::Extension;
    if (!Templates::Has(path))
        throw std::runtime_error("there is no layout " + name);
    return path;
}

void ShowLayout(const std::string& path)
{
    auto* texts = Kit::Modules::Find<Kit::Localization>();
    Qel::QelGameEntryBase::Localization = texts;
    Qel::QelGameEntryBase::Event = Kit::Modules::Find<Kit::Events>();
    texts->SetLanguage(Lumara::ProcedureLaunch::OrEnglish(Kit::Localization::SystemLanguage()));
    texts->Read(Qel::QelAssetUtility::GetDictionaryAsset("Default", Qel::QelLoadType::Json));
    Templates::Instantiate(path, &Scene::Root());
}

// Only where a server is named; all others play what they came with, without a question.
bool HasServer(const Options& options)
{
    const Qel::QelSceneText address("Config.NetConfigs.AndroidUrl"), testAddress("Config.NetConfigs.TestUrl");
    return !options.server.empty() || !(address == "" && testAddress == "");
}

void UseNewerResources()
{
    int delivered = 0;
    if (const auto file = AssetRoots::Find("Assets/GameMain/Configs/VersionInfo.json"))
        delivered = FromJson<Qel::QelVersionInfo>(Files::Read(*file)).InternalResourceVersion;
    Kit::Modules::Find<Kit::Resources>()->SetUpdates(
        std::make_unique<Kit::WebResources>(Folders::Persistent() / "Updates", delivered));
}

void UseTables(const std::filesystem::path& folder)
{
    AssetRoots::Newer tables;
    for (const std::string& file : Files::List(folder)) {
        const std::string name = std::filesystem::path(file).stem();
        tables[Qel::QelAssetUtility::GetDataTableAsset(name, Qel::QelLoadType::Text)] = folder / file;
    }
    if (tables.empty())
        throw std::runtime_error("there are no tables in " + folder.string());
    AssetRoots::SetNewer(std::move(tables));
}

// Code finds these nodes by their plain names.
void Place(const std::string& name, Node* parent)
{
    Templates::Instantiate(Modules + ("Launch/" + name) + Templates::Extension, parent)->SetName(name);
}

// Whether nothing is wrong with what can be seen before the tables are there.
bool CanBegin()
{
    const std::size_t complaints = Templates::Complaints().size();
    for (const std::string name : {"Builtin", "LoadingLayer", "ConfirmForm", "UpdateResourceForm"})
        Templates::Get(Modules + ("Launch/" + name) + Templates::Extension);
    return Templates::Complaints().size() == complaints;
}

void ShowGame()
{
    // A newer version that has spoilt the start could never look for the one that mends it.
    Kit::ResourceUpdates* updates = Kit::Modules::Find<Kit::Resources>()->Updates();
    if (updates && !CanBegin())
        updates->Refuse();
    Place("Builtin", &Scene::Root());
    if (!Scene::Find<Qel::QelGameEntryBase>())
        throw std::runtime_error("the game's first scene can't be read; installing the game anew should help");
    Place("LoadingLayer", Scene::Find("Builtin/UI"));
    auto* forms = Kit::Modules::Find<Kit::Forms>();
    forms->SetRoot(Scene::Find("Builtin/UI/UI Form Instances"));
    forms->SetGroupHelper("QelUGuiGroupHelper");
    int depth = 0; // from back to front
    for (const char* group : {"First", "Second", "Third", "Top"})
        forms->AddGroup(group, depth++);
}

// What a server would send to players who have come so far. Levels keep offers and advertising breaks apart until the
// story is over; from then on they take turns by days.
constexpr const char* PushedOffer = R"([{"ActivityId":1,"ActivityType":3,"discount":40,"ActivityShopId":2002,
    "ActivityDurationTime":24,"ActivityCD":48,
    "ActivitCondtion":"(QelCond.Level_Max <= 40 || QelCond.Total_login_count % 2 == 0) && QelCond.Level_Max >= 4",
    "reward":[{"pid":20005,"count":1500},{"pid":20006,"count":15},{"pid":20010,"count":2},{"pid":20011,"count":2},
    {"pid":20014,"count":1}]}])";
// Advertising breaks: none on the first days, then at most one in so many seconds, and only at levels at which nothing
// else is offered (FunctionUnlockInfo).
constexpr const char* Breaks = R"([{"AdCd":180,"AdCondtion":"QelCond.Total_login_count >= 3 && )"
                               R"((QelCond.Level_Max <= 40 && (QelCond.Level_Max - 1) % 4 < 2 || )"
                               R"(QelCond.Level_Max > 40 && QelCond.Total_login_count % 2 == 1) && )"
                               R"(QelCond.Level_Max >= 21"}])";

// Advertisers buy the way home. They have nothing for those who return to the game, maybe into the middle of a level.
class DesktopPhone : public Qel::Phone
{
public:
    Value Call(const std::string& method, const ValueList& arguments) override
    {
        const Value answer = Phone::Call(method, arguments);
        const bool isForReturn =
            method == "CheckConfigAd" && arguments.at(0).ToText().find("\"back_in_game\"") != std::string::npos;
        return isForReturn ? Value(false) : answer;
    }
};

}

Game::Game(const Options& options) : mOptions(options)
{
    Folders::SetPersistent(options.data.empty() ? DefaultDataFolder() : options.data);
    Qel::PhoneGallery::SetHome(options.data);
    AssetRoots::Add(PROJECT_FOLDER);
    AssetRoots::Add(std::filesystem::path(PROJECT_FOLDER) / "build/content");
    if (!options.tables.empty())
        UseTables(options.tables);
    if (!options.layout.empty())
        LayoutPath(options.layout); // before anything else begins
    else
        mOnly = std::make_unique<OnlyGame>(Folders::Persistent());
    Start();
}

void Game::Start()
{
    if (!mOptions.IsSimulated())
        Mixer::Main().OpenDevice();
    Templates::SetPartsFolder(std::string(Modules) + "Common/Parts");
    MotionFile::SetModulesFolder(Modules);

    AddModules();
    const bool isWhole = mOptions.layout.empty();
    if (isWhole && HasServer(mOptions))
        UseNewerResources();
    DefineColors();
    // The first layouts ask for their pictures before the game's entry object stands, or without one.
    Qel::QelGameEntryBase::Resource = Kit::Modules::Find<Kit::Resources>();
    Atlases::SetLoader(&Qel::UIUtils::ReplaceAtlas2);
    if (!isWhole) {
        ShowLayout(LayoutPath(mOptions.layout));
    } else {
        mPhone = std::make_unique<DesktopPhone>();
        mPrices = std::make_unique<PriceList>(*mPhone);
        mPhone->SetRemoteValue("PushGift_Mix", PushedOffer);
        mPhone->SetRemoteValue("InterstitialAd", Breaks);
        ShowGame();
        if (!mOptions.server.empty())
            Scene::Find<Qel::QelConfigComponent>()->NetConfigs()["AndroidUrl"] =
                mOptions.server + (mOptions.server.ends_with('/') ? "" : "/");
        if (mOptions.isDeveloper)
            Scene::Find<Qel::QelConfigComponent>()->AddCustomData(Qel::QelConstant::Config::IsGM, true);
    }
}

Game::~Game()
{
    if (IsRunning())
        Qel::QelGameEntryBase::Shutdown(Kit::ShutdownType::Quit);
    End();
}

void Game::End()
{
    while (Scene::Root().ChildCount() > 0) {
        Scene::Root().ChildAt(0)->Destroy();
        Scene::Purge();
    }
    Qel::QelInstances::ForgetAll();
    mPrices.reset();
    mPhone.reset();
}

bool Game::GoesOn()
{
    if (Kit::Modules::LastShutdown() == Kit::ShutdownType::Restart) {
        End();
        KeptContent::Forget(); // there may be newer files
        Scene::Purge();        // with all pictures
        Start();
    }
    return IsRunning();
}

bool Game::IsRunning() const
{
    return Kit::Modules::LastShutdown() == Kit::ShutdownType::None;
}

}
