/*
 * Follows configuration from its sources to the values a game reads: a Base64 document from a
 * server, the settings of a scene, data handed over by the phone, and dictionaries for each
 * language. The fixture puts a config component and a test phone on one node and publishes both
 * through QelGameEntryBase, where the code under test looks for them. Answers from the web need
 * HttpClient::Finish and then a frame before their callbacks have run.
 */
#include "engine/base/Crypto.h"
#include "engine/base/Files.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Node.h"
#include "engine/text/Font.h"
#include "engine/web/HttpClient.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/Component/QelRemoteConfigBase.h"
#include "framework/Notification/QelNotification.h"
#include "framework/Platform/PlatformComponentBase.h"
#include "framework/Procedure/QelCheckVersionBase.h"
#include "framework/Util/QelLocalizationJsonHelper.h"
#include "kit/Frame.h"
#include "kit/Localization.h"
#include "tests/framework/FileServer.h"
#include "tests/framework/FreshGame.h"

using namespace Engine;
using namespace Qel;

namespace {

// A phone that is known as "me".
class Phone : public PlatformComponentBase
{
public:
    // Keeps the text for the tests to compare.
    void PushRemoteConfigData(Text valueJson) override { pushed = valueJson; }

    std::string pushed;

protected:
    void InitPlatform() override
    {
        class Side : public QelPlatformInterface
        {
            // The name that the "gaid" entries of the documents below are compared with.
            std::string UniqueIdentifier() override { return "me"; }
        };
        mPlatform = std::make_unique<Side>();
    }
};
const RegisteredComponent<Phone> sPhone("QelConfigTestPhone");

class QelConfigTest : public FreshGame
{
protected:
    void SetUp() override
    {
        FreshGame::SetUp();
        mGame = Node::Create("Game");
        // Sets the shared handle and the fixture's own pointer at once.
        QelGameEntryBase::QelConfig = mConfig = mGame->Add<QelConfigComponent>();
        QelGameEntryBase::Platform = mPhone = mGame->Add<Phone>();
    }
    void TearDown() override
    {
        // The node and its components go first, and a frame runs before FreshGame takes down its
        // own part.
        mGame->Destroy();
        Kit::Frame::Run(0.01f);
        FreshGame::TearDown();
    }

    // "release 1" for a successful answer with that section.
    std::string Fetch(const std::string& document)
    {
        // Stays empty if no callback comes, which differs from both "none" and "failed".
        std::string result;
        mServer.Replace("/config", document);
        mPhone->RequestConfigVersionInfo(mServer.Address() + "/config",
                                         {mGame, [&](CallBackStatus status, const Value& section) {
                                              const bool isOk = status == CallBackStatus::CALL_SUCCESS;
                                              result = isOk ? section.IsNone() ? "none" : section.ToText() : "failed";
                                          }});
        // The callback writes to the local `result`, so the transfer and the frame that delivers
        // it must both be over before returning.
        HttpClient::Finish();
        Kit::Frame::Run(0.01f);
        return result;
    }

    Node* mGame = nullptr;
    QelConfigComponent* mConfig = nullptr;
    Phone* mPhone = nullptr;
    FileServer mServer;
};

TEST_F(QelConfigTest, NamesVersionsInThreeParts)
{
    // Derives only to fill in the version number that the second name ends with.
    class Check : public QelCheckVersionBase
    {
    public:
        Check() { m_VersionInfo.InternalResourceVersion = 37; }
    };
    const std::string cases[][2] = {{"1.4.2", "1_4_2"}, {"1..2", "1__2"}, {"1.4", ""}, {"1.4.2.0", ""}};
    for (const auto& [version, name] : cases) {
        auto* config = mGame->Add<QelConfigComponent>();
        QelGameEntryBase::QelConfig = config;
        config->VersionName = version;
        Check check;
        EXPECT_EQ(check.GetConfigVersionName(), name);
        EXPECT_EQ(check.GetResourceVersionName(), name + "_37");
    }
}

TEST_F(QelConfigTest, OfAPhoneThatIsListedTwiceTheLastEntryCounts)
{
    // The bare "A" is no object and has to be skipped. Of the two objects with that gaid the later
    // one is returned, so "n" is 3.
    const Value phones = ParseJson(R"([{"gaid":"A","n":1},{"gaid":"B"},"A",{"gaid":"A","n":3}])");
    EXPECT_EQ(QelCheckVersionBase::ContainsGaid(phones, "A")["n"].ToInt(), 3);
    EXPECT_TRUE(QelCheckVersionBase::ContainsGaid(phones, "C").IsNone());
}

TEST_F(QelConfigTest, TheDocumentReachesListedPhones)
{
    // In the third document this phone is listed twice, and the later entry decides both the
    // section and the pushed "gm_debug"; the "x" and the empty object between them are passed
    // over. In the last one the phone is sent to a debug section that isn't there, which is a
    // success without a section and doesn't fall back to "release". The cases share one phone and
    // one config component, so keep their order.
    const struct
    {
        const char* document;
        const char* answer;
        const char* pushed;
        bool isGM;
    } cases[] = {
        {R"({"release":"r","config":{"gm":true}})", "r", "{}", false},
        {R"({"release":"r","allowed":[{"gaid":"you","debug_res":true}]})", "r", "{}", false},
        {R"({"release":"r","debug":"d","allowed":[{"gaid":"me","debug_res":false,"gm_debug":true},"x",{},
            {"gaid":"me","debug_res":true,"gm_debug":false}]})",
         "d", R"({"gm_debug":false})", true},
        {R"({"release":"r","allowed":[{"gaid":"me","debug_res":true}]})", "none", "{}", true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.document);
        EXPECT_EQ(Fetch(ToBase64(c.document)), c.answer);
        EXPECT_EQ(mPhone->pushed, c.pushed);
        EXPECT_EQ(mConfig->IsGM(), c.isGM) << "the remote flag counts on listed phones only";
    }
}

TEST_F(QelConfigTest, TakesOverRemoteValuesByKind)
{
    Fetch(ToBase64(R"({"config":{"a2b":5,"review":true,"list":[1],"half":0.5,"text":"t","object":{"a":[1]}}})"));
    // Four of the six are kept: the whole number, the boolean, the text and the object, which is
    // stored as its JSON text. The list and the fraction 0.5 are left out.
    EXPECT_EQ(mConfig->RemoteConfigDic().Count(), 4u);
    EXPECT_EQ(mConfig->RemoteConfigDic().At("a2b").Int(), 5);
    EXPECT_TRUE(mConfig->RemoteBoolValue("review"));
    EXPECT_EQ(mConfig->RemoteStringValue("text"), "t");
    EXPECT_EQ(mConfig->RemoteStringValue("object"), R"({"a":[1]})");
    EXPECT_EQ(mConfig->RemoteStringValue("list"), std::nullopt);
}

TEST_F(QelConfigTest, TheSceneSetsValuesOfEveryKind)
{
    // The shape of a value decides its kind. Three numbers make a vector, while a list of two is
    // dropped. An object with "Font" or "Sprite" names an asset, and another object is kept as
    // JSON text.
    mConfig->ReadSettings(ParseJson(R"({"CustomDic": {"half": 0.5, "two": 2, "corner": [1, 2.5, 0], "list": [1, 2],
        "font": {"Font": "Default"}, "sprite": {"Sprite": "Nowhere/star"}, "object": {"a": "b"}},
        "AdConfigDic": {"AdVideoViewNode": {"GamObject": "Game/Video"}}})"));
    EXPECT_EQ(mConfig->CustomFloat("half"), 0.5f);
    // A whole number can be read as a float too.
    EXPECT_EQ(mConfig->CustomFloat("two"), 2);
    EXPECT_EQ(mConfig->CustomInt("two"), 2);
    EXPECT_EQ(mConfig->CustomVec3("corner"), (Vec3{1, 2.5f, 0}));
    EXPECT_EQ(mConfig->CustomFont("font").get(), &Font::Instance());
    EXPECT_EQ(mConfig->CustomSprite("sprite"), Sprite::Missing()) << "and the log says so";
    EXPECT_EQ(mConfig->CustomStr("object"), R"({"a":"b"})");
    EXPECT_FALSE(mConfig->CustomDic().Has("list"));
    // The path is looked up when asked for, and a miss must not be remembered: the same call finds
    // the node once it exists.
    EXPECT_EQ(mConfig->AdConfigObject("AdVideoViewNode"), nullptr);
    const Node* video = Node::Create("Video", mGame); // the scene is still being made when its settings are read
    EXPECT_EQ(mConfig->AdConfigObject("AdVideoViewNode"), video);
}

TEST_F(QelConfigTest, AnUnreadableDocumentIsAnsweredToo)
{
    // Each of these must end in a callback that reports failure; with no callback at all Fetch
    // would return an empty string.
    for (const char* document : {"no Base64!", "bm8gSlNPTg==", "WzFd"})
        EXPECT_EQ(Fetch(document), "failed") << document;
    int answers = 0;
    // The first round asks four times, once and then three tries more. Those tries are used up for
    // good, so the second round asks only once.
    for (int i = 0; i < 2; ++i) {
        // Empties the server's list, so that the count below belongs to this round.
        mServer.TakeAsked();
        mPhone->RequestConfigVersionInfo(mServer.Address() + "/missing",
                                         {mGame, [&](CallBackStatus, const Value&) { ++answers; }});
        // Each turn completes one transfer and runs a frame in which the next try can start. Four
        // requests need several turns, and six leave some room.
        for (int frame = 0; frame < 6; ++frame) {
            HttpClient::Finish();
            Kit::Frame::Run(0.01f);
        }
        // One answer for each request, however many tries it took.
        EXPECT_EQ(answers, i + 1);
        EXPECT_EQ(mServer.TakeAsked().size(), i == 0 ? 4u : 1u) << "three more tries in all";
    }
}

TEST_F(QelConfigTest, KeepsWhatThePhoneHandsOver)
{
    // The null and the entry without a key are skipped, and "TRUE" must count as true in spite of
    // its capitals.
    mPhone->FireBaseRemoteConfigData(
        R"({"mValue":[{"mDataType":1,"mKey":"n","mValue":"5"},null,{"mValue":"no key"},{"mKey":"b","mValue":"TRUE"}]})");
    // Damaged data throws, and the checks below show that it leaves the earlier values alone.
    EXPECT_ANY_THROW(mPhone->FireBaseRemoteConfigData("damaged"));
    // A second component plays the phone after a restart: it was handed nothing itself and has
    // only what InitFBData reads back.
    auto* restarted = mGame->Add<Phone>();
    restarted->InitFBData();
    for (Phone* phone : {mPhone, restarted}) {
        EXPECT_EQ(phone->GetConfigInt("n"), 5);
        EXPECT_EQ(phone->GetConfigLong("n"), 5);
        EXPECT_EQ(phone->GetConfigStr("n"), "5");
        EXPECT_TRUE(phone->GetConfigBool("b"));
        EXPECT_EQ(phone->GetConfigInt("missing"), 0);
        EXPECT_EQ(phone->GetQelFBCData("missing"), nullptr);
    }
    // Sends "n" alone. It changes to 6 while "b" keeps its stored value, also after reading back
    // once more.
    restarted->FireBaseRemoteConfigData(R"({"mValue":[{"mKey":"n","mValue":"6"}]})");
    restarted->InitFBData();
    EXPECT_EQ(restarted->GetConfigInt("n"), 6);
    EXPECT_TRUE(restarted->GetConfigBool("b")) << "what isn't sent again stays";
}

TEST_F(QelConfigTest, ALanguageReplacesTheOtherOnlyWhenItCanBeRead)
{
    auto* localization = Kit::Modules::Add<Kit::Localization>();
    QelGameEntryBase::Localization = localization;
    // Takes the whole file as the text of "Key". The text is added before "damaged" is refused, so
    // a failed language has already changed something that must be undone.
    localization->SetParser([](Kit::Localization& texts, std::string_view dictionary, const Value&) {
        return texts.AddText("Key", std::string(dictionary)) && dictionary != "damaged";
    });
    const auto folder = Folders::Persistent() / "Content";
    // Makes the files written below reachable by their "Assets/..." names.
    AssetRoots::Add(folder);
    int changes = 0;
    QelNotification::AddNotification(90000, {mGame, [&](Object*, Kit::EventArgs&) { ++changes; }});
    // Two languages that can be read, then one with a damaged file and one with no file. The last
    // readable one, Basque with "Hallo", has to remain.
    const std::pair<Kit::Language, const char*> steps[] = {{Kit::Language::Faroese, "Hello"},
                                                           {Kit::Language::Basque, "Hallo"},
                                                           {Kit::Language::Icelandic, "damaged"},
                                                           {Kit::Language::Latvian, nullptr}};
    for (const auto& [language, text] : steps) {
        const std::string name(NameOf(language));
        const auto file = folder / "Assets/GameMain/CResources/Localization" / name / "Dictionaries/Default.json";
        std::filesystem::create_directories(file.parent_path());
        if (text)
            Files::Write(file, text);
        QelGameEntryBase::SetLanguage(language); // faster than the events come
    }
    EXPECT_EQ(localization->GetString("Key"), "Hallo");
    localization->RemoveAllTexts(); // as they are read when the game starts
    // Reads a dictionary directly, without SetLanguage. This must not count as a change of
    // language, so the total stays at 2.
    localization->Read("Assets/GameMain/CResources/Localization/Basque/Dictionaries/Default.json");
    Kit::Frame::Run(0.01f);
    Kit::Frame::Run(0.01f);
    EXPECT_EQ(changes, 2) << "one for each language that could be read";
}

}
