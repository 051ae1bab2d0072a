/*
 * Carries the game's calls over JNI to static Java methods, found by name at run time. General
 * services, advertisements and payments go mainly through mBaseAndroidObject, and mAndroidObject
 * takes calls such as login, sharing and rating. Both the object and the exact spelling matter,
 * since the Java names follow no single style and a wrong one shows up when the call is made.
 * Structured arguments cross as JSON text, and a few actions share customMethod, which gets the
 * action's name as an argument. Version, package name and device identifier are kept after the
 * first useful answer.
 */
#include "framework/Platform/QelJniComponent.h"

#include "framework/Definition/QelConstant.h"
#include "framework/Platform/QelAdData.h"
#include "framework/Platform/QelPayData.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelString.h"

namespace Qel {

bool QelJniComponent::IsDebug()
{
    return mBaseAndroidObject.CallStatic<bool>("IsDebug");
}

void QelJniComponent::InitSdk(int type)
{
    mAndroidObject.CallStatic("initSdk", type);
}

void QelJniComponent::HideLogo()
{
    mAndroidObject.CallStatic("hideLogo");
}

// The phone gets three times the given time: 20 becomes 60.
void QelJniComponent::Vibrate(int time)
{
    mAndroidObject.CallStatic("vibrate", 3 * time);
}

bool QelJniComponent::IsIphoneX()
{
    return mBaseAndroidObject.CallStatic<bool>("isIphoneX");
}

std::string QelJniComponent::GetChannel()
{
    return mBaseAndroidObject.CallStatic<std::string>("getChannel");
}

// An empty text means not known yet, so an empty answer isn't kept and the next call asks again.
// The reference is to the member passed in; the public getters return copies of it.
const std::string& QelJniComponent::Kept(std::string& text, const char* method)
{
    if (text.empty())
        text = mBaseAndroidObject.CallStatic<std::string>(method);
    return text;
}

std::string QelJniComponent::GetVersionName()
{
    return Kept(mVersionName, "getVersion");
}

std::string QelJniComponent::PackageName()
{
    return Kept(mPackageName, "packageName");
}

std::string QelJniComponent::UniqueIdentifier()
{
    return Kept(mUniqueIdentifier, "uniqueIdentifier");
}

// Zero stands for not known yet, as an empty text does in Kept.
int QelJniComponent::GetVersionCode()
{
    if (mVersionCode == 0)
        mVersionCode = mBaseAndroidObject.CallStatic<int>("getVersionCode");
    return mVersionCode;
}

// Has no Java method of its own; the Java side must know the action by its name, as for the
// clipboard and for restoring purchases.
void QelJniComponent::ExitGame()
{
    CustomMethod(QelConstant::ActionName::ExitGame, "");
}

void QelJniComponent::CopyToClipboard(Text input)
{
    CustomMethod(QelConstant::ActionName::CopyTextToClipboard, input);
}

// Asked for on each call and not kept, so a change on the phone's side is seen.
std::string QelJniComponent::DataTowerId()
{
    return mBaseAndroidObject.CallStatic<std::string>("dataTowerId");
}

std::string QelJniComponent::GetAlbumPath()
{
    return mAndroidObject.CallStatic<std::string>("getAlbumPath");
}

void QelJniComponent::ChangeOrientation(Orientation orientation)
{
    mAndroidObject.CallStatic("ChangeOrientation", orientation);
}

void QelJniComponent::Login(int type)
{
    mAndroidObject.CallStatic("onLogin", type);
}

bool QelJniComponent::IsVisitor()
{
    return mAndroidObject.CallStatic<bool>("isVisitor");
}

void QelJniComponent::OnLoginOut()
{
    mAndroidObject.CallStatic("OnLoginOut");
}

// --- Advertisements and purchases

bool QelJniComponent::CheckAd(AdsType type, Text placeId)
{
    return mBaseAndroidObject.CallStatic<bool>("checkAd", type, placeId);
}

void QelJniComponent::ShowAd(AdsType type, Text placeId, int px, int py)
{
    mBaseAndroidObject.CallStatic("showAd", type, placeId, px, py);
}

// Takes a plain number and no placement, unlike CheckAd and ShowAd, which take an AdsType and a
// place id.
void QelJniComponent::CloseAd(int type)
{
    mBaseAndroidObject.CallStatic("closeAd", type);
}

// The parameter is turned into text before the call and isn't held on to, so a pooled AdParam may
// be given back as soon as this returns. The same goes for loading, showing and closing.
bool QelJniComponent::CheckConfigAd(const AdParam& adParam)
{
    return mBaseAndroidObject.CallStatic<bool>("CheckConfigAd", QelModelBase::Serialization(adParam));
}

void QelJniComponent::LoadConfigAd(const AdParam& adParam)
{
    // The Java name starts with On here, unlike those of the three sister calls.
    mBaseAndroidObject.CallStatic("OnLoadConfigAd", QelModelBase::Serialization(adParam));
}

void QelJniComponent::ShowConfigAd(const AdParam& adParam)
{
    mBaseAndroidObject.CallStatic("ShowConfigAd", QelModelBase::Serialization(adParam));
}

void QelJniComponent::CloseConfigAd(const AdParam& adParam)
{
    mBaseAndroidObject.CallStatic("CloseConfigAd", QelModelBase::Serialization(adParam));
}

// Both forms of ToPay call the Java method toPay, and the arguments tell them apart: a number and
// a pay type here, one text in the other.
void QelJniComponent::ToPay(int payId, QelPayType payType)
{
    mBaseAndroidObject.CallStatic("toPay", payId, payType);
}

void QelJniComponent::ToPay(const QelPayParam& payParam)
{
    // Written with Serialization2, where the advertisement calls use Serialization; the Java side
    // reads what this one writes.
    mBaseAndroidObject.CallStatic("toPay", QelModelBase::Serialization2(payParam));
}

void QelJniComponent::RestorePurchases()
{
    CustomMethod(QelConstant::ActionName::RestorePurchases, "");
}

// Returns nothing: the state isn't available to the caller when this is done.
void QelJniComponent::CheckSubscribse(Text skv)
{
    mAndroidObject.CallStatic("subscribeState", skv);
}

// --- Other programs

void QelJniComponent::ToShare(Text title, Text content, Text url)
{
    mAndroidObject.CallStatic("toShare", title, content, url);
}

void QelJniComponent::Rate(int star)
{
    mAndroidObject.CallStatic("rate", star);
}

void QelJniComponent::DownloadApp(Text url)
{
    mAndroidObject.CallStatic("downloadApp", url);
}

void QelJniComponent::OnCheckHotfix()
{
    mAndroidObject.CallStatic("OnCheckHotfix");
}

// --- Analytics and crash reports

void QelJniComponent::OnEventCount(Text eventName, Text paramJson)
{
    mBaseAndroidObject.CallStatic("onEventCount", eventName, paramJson);
}

void QelJniComponent::OnTrack(Text eventName, Text paramJson)
{
    mBaseAndroidObject.CallStatic("onTrack", eventName, paramJson);
}

void QelJniComponent::OnTrackTimer(Text eventName, Text paramJson)
{
    mBaseAndroidObject.CallStatic("onTrackTimer", eventName, paramJson);
}

// Not the same as OnUserProperty below: the parameters are alike, but each reaches a Java method
// of its own.
void QelJniComponent::OnEventUserProperty(Text eventName, Text param)
{
    mBaseAndroidObject.CallStatic("onEventUserProperty", eventName, param);
}

void QelJniComponent::OnUserProperty(Text eventName, Text param)
{
    mBaseAndroidObject.CallStatic("onUserProperty", eventName, param);
}

// The texts are passed by position, so swapping two of them still compiles and reports the wrong
// thing.
void QelJniComponent::OnProcessAction(Text status, Text p1, Text p2, Text p3, float score)
{
    mBaseAndroidObject.CallStatic("OnProcessAction", status, p1, p2, p3, score);
}

void QelJniComponent::OnResourceAction(int resourceType, Text cy, float amount, Text itemType, Text itemId)
{
    mBaseAndroidObject.CallStatic("OnResourceAction", resourceType, cy, amount, itemType, itemId);
}

// Goes to mAndroidObject, as ZururCatchException does, while the event and property calls above
// use the base object.
void QelJniComponent::StatOpenAppTime(Text key, Text netWork)
{
    mAndroidObject.CallStatic("StatOpenAppTime", key, netWork);
}

void QelJniComponent::ZururCatchException(Text content)
{
    mAndroidObject.CallStatic("zururCatchException", content);
}

// A report that fails must not cause the next one.
void QelJniComponent::RecordCustomException(Text name, Text reason, Text stackTraceString)
{
    // Covers the parsing of the trace as well as the call, since either may throw.
    try {
        Engine::ValueList frames;
        for (const QelString::Frame& frame : QelString::ParseStackTraceString(stackTraceString)) {
            // Each frame becomes a map with these four keys, and the list of them is sent as one
            // JSON array. The name and reason go ahead of it as a single text, so "LoadError" and
            // "no file" arrive as "LoadError:no file".
            frames.push_back(Engine::ValueMap{
                {"class", frame.className}, {"method", frame.method}, {"file", frame.file}, {"line", frame.line}});
        }
        mBaseAndroidObject.CallStatic("logException", QelString::Format("{0}:{1}", name, reason),
                                      Engine::ToJson(Engine::Value(frames)));
    } catch (const std::exception& error) {
        // Logged as a warning and not thrown on, so the caller carries on without the report.
        Engine::LogWarning("RecordCustomException" + std::string(error.what()));
    }
}

// --- By name

void QelJniComponent::CustomMethod(Text eventName, Text param)
{
    mBaseAndroidObject.CallStatic("customMethod", eventName, param);
}

// Here the name is itself the Java method to call on mAndroidObject, so each name used needs a
// static method that takes one text. CustomProjectMethodByString works the same way and expects a
// text back.
void QelJniComponent::CustomProjectMethod(Text name, Text param)
{
    mAndroidObject.CallStatic(name, param);
}

// Waits for the answer and returns it, so it suits what the phone can tell at once; longer work
// needs a callback.
std::string QelJniComponent::CustomMethodByString(Text eventName, Text param)
{
    return mBaseAndroidObject.CallStatic<std::string>("customMethodByString", eventName, param);
}

std::string QelJniComponent::CustomProjectMethodByString(Text eventName, Text param)
{
    return mAndroidObject.CallStatic<std::string>(eventName, param);
}

void QelJniComponent::PushRemoteConfigData(Text valueJson)
{
    mBaseAndroidObject.CallStatic("onPushRemoteConfigData", valueJson);
}

// --- Values

Engine::Value QelJniComponent::ToJavaObject(const Engine::Value& value)
{
    // A flag crosses as a number, true as 1 and false as 0. The types below pass unchanged, and
    // anything else is logged and becomes none.
    if (const bool* flag = value.Find<bool>())
        return *flag ? 1 : 0;
    if (value.Is<int>() || value.Is<std::int64_t>() || value.Is<float>() || value.Is<double>() ||
        value.Is<std::string>())
        return value;
    QelDebug::LogD("join is not supported" + value.Describe() + "type, this kv pair is discarded!");
    return {};
}

Engine::ValueMap QelJniComponent::ToJavaHashMap(const Engine::ValueMap& values)
{
    Engine::ValueMap map;
    for (const auto& [key, value] : values) {
        // A none value drops its key altogether: a flag "won" that is true, a "level" of 3 and a
        // nested list leave just "won" as 1 and "level" as 3.
        if (Engine::Value object = ToJavaObject(value); !object.IsNone())
            map[key] = std::move(object);
    }
    return map;
}

// Texts are always supported, so nothing is filtered out and empty ones keep their keys.
Engine::ValueMap QelJniComponent::ToJavaHashMap(const Engine::OrderedMap<std::string, std::string>& texts)
{
    Engine::ValueMap map;
    for (const auto& [key, text] : texts)
        map[key] = text;
    return map;
}

// Gives the document as JSON text inside a Value, not as a Java object; jsonObjectFromJava parses
// such a text back.
Engine::Value QelJniComponent::AndroidJavaJsonObject(const Engine::Value& document)
{
    return Engine::ToJson(document);
}

Engine::Value QelJniComponent::jsonObjectFromJava(const Engine::Value& object)
{
    return Engine::ParseJson(object.ToText());
}

}
