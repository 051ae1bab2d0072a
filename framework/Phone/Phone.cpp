/*
 * Plays the phone's side of the calls between game and platform. Call notes what it is asked, then
 * answers from one table, acts from another, or lets the quiet methods pass; what the game must
 * hear goes back through Tell to an entry point on the platform component's node. Advertisements
 * are run by Simulation, whose reports return through its own Tell, where queued replies change
 * the results of videos. Purchases take their replies in Sell, are kept in mMemory and count as
 * untold until the game has heard of them and saved, so that Start can tell them again.
 */
#include "framework/Phone/Phone.h"

#include "engine/base/Crypto.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Workers.h"
#include "engine/scene/Node.h"
#include "engine/time/Timer.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/Component/QelConfigComponent.h"
#include "framework/DataBase/QelSettingHelper.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Phone/PhoneGallery.h"
#include "framework/Platform/PlatformComponentBase.h"
#include "framework/Platform/QelFeedbackMail.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"
#include "kit/Base.h"

#include <algorithm>
#include <set>

namespace Qel {

using namespace Engine;
using ActionName = QelConstant::ActionName;

namespace {

constexpr std::size_t CallsKept = 500;

// Takes the oldest reply out of the queue, so that each serves one purchase or video. An empty
// queue gives a default PhoneReply.
PhoneReply Next(std::deque<PhoneReply>& replies)
{
    if (replies.empty())
        return {};
    const PhoneReply reply = replies.front();
    replies.pop_front();
    return reply;
}

int Int(const ValueList& arguments, std::size_t place)
{
    return arguments.at(place).As<int>();
}

std::string Text(const ValueList& arguments, std::size_t place)
{
    return arguments.at(place).As<std::string>();
}

AdsType Kind(const ValueList& arguments)
{
    return AdsType(Int(arguments, 0));
}

AdParam Ad(const ValueList& arguments)
{
    return QelModelBase::Deserialization<AdParam>(Text(arguments, 0));
}

// The store forgets what the game has heard of, so the game must have it on the disk by then.
bool HasGameSaved()
{
    const auto& settings = QelGameEntryBase::Setting;
    return settings && settings->Save() && settings->CanSave();
}

// A banner that the settings don't have drawn: the game must not make room for it.
bool IsUnseen(const std::string& adStatus)
{
    const auto data = QelModelBase::Create<QelAdData>(adStatus);
    const QelConfigComponent* config = QelGameEntryBase::QelConfig;
    const bool isBanner = data.mType == AdsType::AT_Banner_Bottom || data.mType == AdsType::AT_NativeBanner;
    return isBanner && data.mStatus == CallBackStatus::CALL_AD_SHOW &&
           !(config && config->AdConfigBool(QelConstant::Config::CanShowBannerView));
}

// What a phone does for itself, and nobody hears of.
const std::set<std::string_view> Quiet = {"hideLogo",
                                          "vibrate",
                                          "ChangeOrientation",
                                          "OnLoginOut",
                                          "toShare",
                                          "rate",
                                          "OnCheckHotfix",
                                          "onEventCount",
                                          "onTrack",
                                          "onTrackTimer",
                                          "onUserProperty",
                                          "OnProcessAction",
                                          "OnResourceAction",
                                          "onEventUserProperty",
                                          "StatOpenAppTime",
                                          "logException",
                                          "zururCatchException",
                                          "onPushRemoteConfigData"};

}

// Advertisements as they are shown without a phone, but with the results that were chosen.
class Phone::Simulation : public QelPlatformInterface
{
public:
    explicit Simulation(Phone& phone) : mPhone(phone) {}

protected:
    // The reports of the simulated advertisements pass through here on their way to the game.
    // Rewards go to TellVideo, which puts the chosen result in. For a status, HoldGame comes
    // before the report, so the game is sent to the background before it hears that a video is
    // shown.
    void Tell(const char* entryPoint, Text text) override
    {
        if (std::string_view(entryPoint) == "OnVideoAdReward")
            return mPhone.TellVideo(text);
        if (std::string_view(entryPoint) == "AdStatusListen") {
            if (IsUnseen(text))
                return;
            mPhone.HoldGame(text);
        }
        mPhone.Tell(entryPoint, text);
    }

private:
    Phone& mPhone;
};

Phone::Phone() : mSimulation(std::make_unique<Simulation>(*this)), mMemory(PhoneMemory::Load())
{
    Register(QelSceneText("Config.CustomDic.CustomJniClassName"));
    Register(QelSceneText("Config.CustomDic.CustomJniBaseClassName"));
}

// Defined here, where Simulation is complete; the header only declares it, and unique_ptr needs
// the whole type to delete it.
Phone::~Phone() = default;

Value Phone::Call(const std::string& method, const ValueList& arguments)
{
    mCalls.emplace_back(method, arguments);
    if (mCalls.size() > CallsKept)
        mCalls.pop_front();
    if (const auto question = Questions().find(method); question != Questions().end())
        return question->second(*this, arguments);
    // A name found in neither table nor in Quiet throws, so a new method of the platform has to be
    // entered in one of the three. Deeds and quiet ones give an empty Value.
    if (const auto deed = Deeds().find(method); deed != Deeds().end())
        deed->second(*this, arguments);
    else if (!Quiet.contains(method))
        throw std::runtime_error("the phone has no method " + method);
    return {};
}

std::vector<ValueList> Phone::Asked(const std::string& method) const
{
    std::vector<ValueList> found;
    for (const auto& [name, arguments] : mCalls) {
        if (name == method)
            found.push_back(arguments);
    }
    return found;
}

bool Phone::Tell(const std::string& entryPoint, const std::string& text)
{
    PlatformComponentBase* platform = QelGameEntryBase::Platform;
    return platform && platform->GetNode()->Call(entryPoint, text);
}

const Phone::Table<Value>& Phone::Questions()
{
    using A = const ValueList&;
    static const Table<Value> questions = {
        {"IsDebug", [](Phone&, A) -> Value { return false; }},
        {"isIphoneX", [](Phone& p, A) -> Value { return p.mSimulation->IsIphoneX(); }},
        {"isVisitor", [](Phone& p, A) -> Value { return p.mSimulation->IsVisitor(); }},
        {"getChannel", [](Phone& p, A) -> Value { return p.mSimulation->GetChannel(); }},
        {"getVersion", [](Phone& p, A) -> Value { return p.mSimulation->GetVersionName(); }},
        {"getVersionCode", [](Phone& p, A) -> Value { return p.mSimulation->GetVersionCode(); }},
        {"packageName", [](Phone& p, A) -> Value { return p.mSimulation->PackageName(); }},
        {"uniqueIdentifier", [](Phone& p, A) -> Value { return p.mSimulation->UniqueIdentifier(); }},
        {"dataTowerId", [](Phone& p, A) -> Value { return p.mSimulation->DataTowerId(); }},
        {"getAlbumPath", [](Phone& p, A) -> Value { return p.mSimulation->GetAlbumPath(); }},
        {"checkAd", [](Phone& p, A a) -> Value { return p.HasAd(Kind(a)); }},
        {"CheckConfigAd", [](Phone& p, A a) -> Value { return p.HasAd(AdsType(Ad(a).mType)); }},
        {"customMethodByString", [](Phone& p, A a) -> Value { return p.AnswerTo(Text(a, 0), Text(a, 1)); }},
    };
    return questions;
}

const Phone::Table<void>& Phone::Deeds()
{
    using A = const ValueList&;
    static const Table<void> deeds = {
        {"initSdk", [](Phone& p, A a) { p.Start(Int(a, 0)); }},
        {"onLogin", [](Phone& p, A a) { p.mSimulation->Login(Int(a, 0)); }},
        {"showAd", [](Phone& p, A a) { p.mSimulation->ShowAd(Kind(a), Text(a, 1), Int(a, 2), Int(a, 3)); }},
        {"closeAd", [](Phone& p, A a) { p.mSimulation->CloseAd(Int(a, 0)); }},
        {"OnLoadConfigAd", [](Phone& p, A a) { p.mSimulation->LoadConfigAd(Ad(a)); }},
        {"ShowConfigAd", [](Phone& p, A a) { p.mSimulation->ShowConfigAd(Ad(a)); }},
        {"CloseConfigAd", [](Phone& p, A a) { p.mSimulation->CloseConfigAd(Ad(a)); }},
        {"toPay", [](Phone& p, A a) { p.Sell(a); }},
        {"subscribeState", [](Phone& p, A a) { p.mSimulation->CheckSubscribse(Text(a, 0)); }},
        {"downloadApp", [](Phone&, A a) { Device::OpenUrl(Text(a, 0)); }},
        {"customMethod", [](Phone& p, A a) { p.Act(Text(a, 0), Text(a, 1)); }},
    };
    return deeds;
}

bool Phone::HasAd(AdsType type)
{
    return (hasVideos || !QelPlatformInterface::IsVideo(type)) && mSimulation->CheckAd(type, {});
}

std::string Phone::AnswerTo(const std::string& action, const std::string& param) const
{
    // A text from SetAnswer comes before the built-in answers. For TakeLetter this means that the
    // letter isn't kept, as KeepLetter is then not reached.
    const auto answer = mAnswers.find(action);
    if (answer != mAnswers.end())
        return answer->second;
    if (action == ActionName::GalleryRight.Text())
        return "1"; // granted
    if (action == ActionName::RestorePurchases.Text())
        return "1"; // it can
    if (action == QelFeedbackMail::TakeLetter)
        return KeepLetter(param) ? "1" : "";
    return action == ActionName::CMPPolicy.Text() ? mMemory.consent : "";
}

// The game is there and wants to hear what happened without it.
void Phone::Start(int type)
{
    mSimulation->InitSdk(type);
    Timer::After(0, {this, [this] {
                         TellRemoteValues();
                         TellOrigin();
                         // A copy, because the game may buy something while it listens, and Sell
                         // adds to mMemory.bought. TellPurchase passes over those no longer in
                         // untold: of three bought with one untold, one is told.
                         const std::vector<QelPayData> bought = mMemory.bought;
                         for (const QelPayData& data : bought)
                             TellPurchase(data, {});
                     }});
}

// Neither text is cleared here, so both are told again at the next start. The attribution goes out
// twice, as it is and as a record: "x" becomes {"mNetwork":"x"}.
void Phone::TellOrigin()
{
    if (!mMemory.deepLink.empty())
        Tell("OnFromDeepLinkConfig", mMemory.deepLink);
    if (mMemory.attribution.empty())
        return;
    Tell("OnAttributionConfig", mMemory.attribution);
    Tell("OnAttributionData", ToJson(Value(ValueMap{{"mNetwork", mMemory.attribution}})));
}

// --- Purchases

// Asked for by id and kind, or by a record.
void Phone::Sell(const ValueList& arguments)
{
    if (arguments.size() > 1)
        return Sell(Int(arguments, 0), QelPayType(Int(arguments, 1)));
    const auto param = QelModelBase::Create<QelPayParam>(Text(arguments, 0));
    Sell(param.mPayId, param.mPayType);
}

void Phone::Sell(int payId, QelPayType payType)
{
    // Taken before anything can return, so that a sale uses up its reply whatever it says. A
    // silent one ends before the purchase is noted, and a later start knows nothing of it.
    const PhoneReply reply = Next(mPurchaseReplies);
    QelPayData data;
    data.mPayId = payId;
    data.mPayType = data.mType = payType;
    data.mStatus = reply.status;
    if (reply.isSilent)
        return;
    if (data.IsPaid()) {
        data.mQuantity = 1;
        data.mPurchaseTime = QelTimeUtils::ToCalendar(QelTimeUtils::CurrentTimeMillis());
        // The order id is what untold is searched by, so it has to differ between purchases: eight
        // bytes make sixteen hex digits after "DESK.".
        data.mOrderId = "DESK." + ToHex(SecretBytes(8));
        data.mToken = ToHex(SecretBytes(16));
        mMemory.bought.push_back(data);
        // Only data, told below, keeps the token; lists and later starts draw on the memory and
        // come without it.
        mMemory.bought.back().mToken.clear();
        mMemory.untold.push_back(data.mOrderId);
        // Saved before the game hears of it: if the game ends during the delay, or the reply is
        // meant for after a restart, Start finds the order in untold and tells it.
        mMemory.Save();
    }
    if (reply.isAfterRestart)
        return;
    if (reply.delay > 0)
        Timer::After(reply.delay, {this, [this, data, reply] { TellPurchase(data, reply); }});
    else
        TellPurchase(data, reply);
}

void Phone::TellPurchase(const QelPayData& data, const PhoneReply& reply)
{
    if (data.IsPaid() && std::ranges::count(mMemory.untold, data.mOrderId) == 0)
        return; // the game has heard of it meanwhile
    std::string text = QelModelBase::Serialization2(data);
    if (reply.isList) {
        QelPayList list;
        list.mType = 1;
        // A paid purchase is in bought already, while a refused one has to be added to show up in
        // the list.
        list.mValue = mMemory.bought;
        if (!data.IsPaid())
            list.mValue.push_back(data);
        text = QelModelBase::Serialization2(list);
    }
    const bool isHeard = Tell("PaymentReturnData", text);
    if (reply.isRepeated)
        Tell("PaymentReturnData", text);
    // The order of the three matters: the erasing comes last, so an order that nobody heard, or
    // that the game couldn't save, stays in untold and is told again at the next start.
    if (isHeard && HasGameSaved() && std::erase(mMemory.untold, data.mOrderId) > 0)
        mMemory.Save();
}

void Phone::TellWhatWasBought()
{
    QelPayList list;
    list.mType = 1;
    list.mValue = mMemory.bought;
    Tell("PaymentReturnData", QelModelBase::Serialization2(list));
}

// --- Advertisements

// Nothing of the game goes on behind what fills the screen.
void Phone::HoldGame(const std::string& adStatus)
{
    const auto data = QelModelBase::Create<QelAdData>(adStatus);
    // The "1" sent here is taken back by the "0" in TellVideo, so a video that is shown needs its
    // reward report to let the game go on.
    if (data.mStatus == CallBackStatus::CALL_AD_SHOW && QelPlatformInterface::IsVideo(data.mType))
        Tell("SimulateBackgroundAction", "1");
}

// Replaces the simulated result by the next reply's and arranges the return from the video.
// Usually "0" comes first and the result after it; with isBeforeReturn the result is told first
// and the lateness is not used. A delay of 40 and a lateness of 5 bring the game back at 40 and
// the result at 45.
void Phone::TellVideo(const std::string& text)
{
    auto data = QelModelBase::Create<QelAdData>(text);
    if (!QelPlatformInterface::IsVideo(data.mType)) {
        Tell("OnVideoAdReward", text);
        return;
    }
    const PhoneReply reply = Next(mVideoReplies);
    data.mStatus = reply.status;
    const std::string answer = QelModelBase::Serialization2(data);
    const auto tellResult = [this, answer, reply] {
        if (!reply.isSilent)
            Tell("OnVideoAdReward", answer);
        if (reply.isRepeated)
            Tell("OnVideoAdReward", answer);
    };
    const auto comeBack = [this, tellResult, reply] {
        Tell("SimulateBackgroundAction", "0");
        if (reply.isBeforeReturn)
            return;
        if (reply.lateness > 0)
            Timer::AfterReal(reply.lateness, {this, tellResult});
        else
            tellResult();
    };
    if (reply.isBeforeReturn)
        tellResult();
    // Real time, unlike the purchases: the game is on hold behind the video, and only comeBack
    // ends that.
    if (reply.delay > 0)
        Timer::AfterReal(reply.delay, {this, comeBack});
    else
        comeBack();
}

// --- Remote values and actions

void Phone::SetRemoteValue(const std::string& key, std::string value)
{
    // Kept and saved first, so a later start tells it again. The game then gets the whole set, not
    // just the value that changed.
    mMemory.remoteValues[key] = std::move(value);
    mMemory.Save();
    TellRemoteValues();
}

void Phone::TellRemoteValues()
{
    if (mMemory.remoteValues.IsEmpty())
        return;
    ValueList values;
    for (const auto& [key, value] : mMemory.remoteValues)
        values.push_back(ValueMap{{"mDataType", int(QelDataType::String)}, {"mKey", key}, {"mValue", value}});
    Tell("FireBaseRemoteConfigData", ToJson(Value(ValueMap{{"mValue", values}})));
}

// The branches go from fixed actions to general ones; what is left gets to AnswerAction only if
// its parameter looks like JSON, and is otherwise dropped without a word, unlike an unknown method
// in Call.
void Phone::Act(const std::string& action, const std::string& param)
{
    // Logs have to go first: a message starting with a brace would otherwise be parsed as JSON
    // further down.
    if (action == ActionName::LogNormal.Text() || action == ActionName::LogPerfStart.Text() ||
        action == ActionName::LogPerfStop.Text())
        return; // any text, whatever it begins with
    if (action == ActionName::CopyTextToClipboard.Text()) {
        Device::SetClipboard(param);
    } else if (action == ActionName::ExitGame.Text()) {
        QelGameEntryBase::Shutdown(Kit::ShutdownType::Quit);
    } else if (action == ActionName::PrivacyPolicy.Text()) {
        if (const auto page = mAnswers.find(action); page != mAnswers.end())
            Device::OpenUrl(page->second);
    } else if (action == ActionName::CMPPolicy.Text()) {
        // "request" agrees at once, and any other parameter withdraws the consent. The result is
        // kept, so AnswerTo can give it back when it is asked later.
        mMemory.consent = param == "request" ? "agreed" : "";
        mMemory.Save();
        Tell("AgreeToPrivacy", mMemory.consent);
    } else if (action == ActionName::CheckSubscribeState.Text()) {
        for (const QelPayData& data : std::vector(mMemory.bought))
            Tell("RecheckReturnData", QelModelBase::Serialization2(data));
    } else if (action == ActionName::RestorePurchases.Text()) {
        TellWhatWasBought();
    } else if (param.starts_with("{")) {
        AnswerAction(action, param);
    }
}

// Actions with named texts; some want an answer under a name of theirs.
void Phone::AnswerAction(const std::string& action, const std::string& param)
{
    const Value named = ParseJson(param);
    constexpr int success = int(CallBackStatus::CALL_SUCCESS);
    if (const auto* data = named["saveData"].Find<std::string>()) {
        mMemory.savedGames[""] = *data;
        mMemory.Save();
    }
    // Leaves here because the copying runs on a worker; the common answer below would report
    // success before it had ended.
    if (action == ActionName::SaveToGallery.Text())
        return AddToGallery(named);
    if (action == ActionName::LoadSnapshot.Text()) {
        // Answers through an entry point of its own and goes on, so a callBackName in the same
        // request is answered as well.
        const auto name = named["saveName"].As<std::string>();
        const ValueMap game{{"status", success}, {"saveName", name}, {"snapshotData", mMemory.savedGames.Get(name)}};
        Tell("OnGetSnapshot", ToJson(Value(game)));
    }
    std::string file;
    if (action == ActionName::PickFromGallery.Text())
        file = PhoneGallery::NewestPicture().string();
    // The file stays empty unless a picture was picked, and also when the folder has none; the
    // status is success even so. Without a callBackName nothing is told here.
    if (const auto* name = named["callBackName"].Find<std::string>())
        Tell("PlatformCallBack", ToJson(Value(ValueMap{{"callBackName", *name}, {"status", success}, {"file", file}})));
}

void Phone::AddToGallery(const Value& request)
{
    const auto text = [&](const char* name) { return request[name].ToText(); };
    // Shared, because both closures outlive this method: the worker sets it once Add has returned,
    // and a throwing Add leaves it false.
    const auto isAdded = std::make_shared<bool>(false);
    const std::string game = QelGameEntryBase::Base ? QelGameEntryBase::Base->ProductName() : text("album");
    Workers::Run(
        [isAdded, game, file = text("file"), title = text("title")] {
            PhoneGallery::Add(file, game, title);
            *isAdded = true;
        },
        {this, [this, isAdded, name = text("callBackName")] {
             const auto status = *isAdded ? CallBackStatus::CALL_SUCCESS : CallBackStatus::CALL_FALIED;
             Tell("PlatformCallBack", ToJson(Value(ValueMap{{"callBackName", name}, {"status", int(status)}})));
         }});
}

// Nobody carries it to the makers from here; the player finds it with his documents.
bool Phone::KeepLetter(const std::string& letter)
{
    // The ending .txt sends it to the documents folder, and the stem becomes the title: a second
    // letter is kept as "Letter (2).txt".
    const std::filesystem::path file = Folders::Temporary() / "Letter.txt";
    try {
        Files::Write(file, letter);
        PhoneGallery::Add(file, QelGameEntryBase::Base->ProductName(), file.stem().string());
        Files::Remove(file);
        return true;
    } catch (const std::exception& failure) {
        QelDebug::Error(failure.what());
        return false;
    }
}

}
