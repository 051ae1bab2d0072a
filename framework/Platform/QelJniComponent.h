#pragma once

#include "engine/base/OrderedMap.h"
#include "engine/phone/PhoneClass.h"
#include "framework/Platform/QelPlatformInterface.h"

namespace Qel {

// Hands everything that the game asks of the phone's side over to it: each operation is one static call, by name, of
// one of two classes. The first belongs to this game's phone application, the other is shared by all of the studio's.
class QelJniComponent : public QelPlatformInterface
{
public:
    QelJniComponent(const std::string& className, const std::string& baseClassName)
        : mAndroidObject(className), mBaseAndroidObject(baseClassName)
    {
    }

    bool IsDebug() override;
    void InitSdk(int type) override;
    void HideLogo() override;
    void Vibrate(int time) override;
    bool IsIphoneX() override;
    std::string GetChannel() override;
    std::string GetVersionName() override;
    std::string PackageName() override;
    int GetVersionCode() override;
    void ExitGame() override;
    std::string UniqueIdentifier() override;
    std::string DataTowerId() override;
    std::string GetAlbumPath() override;
    void ChangeOrientation(Orientation orientation) override;

    void Login(int type) override;
    bool IsVisitor() override;
    void OnLoginOut() override;

    bool CheckAd(AdsType type, Text placeId) override;
    void ShowAd(AdsType type, Text placeId, int px, int py) override;
    void CloseAd(int type) override;
    bool CheckConfigAd(const AdParam& adParam) override;
    void LoadConfigAd(const AdParam& adParam) override;
    void ShowConfigAd(const AdParam& adParam) override;
    void CloseConfigAd(const AdParam& adParam) override;

    void ToPay(int payId, QelPayType payType) override;
    void ToPay(const QelPayParam& payParam) override;
    void RestorePurchases() override;
    void CheckSubscribse(Text skv) override;

    void ToShare(Text title, Text content, Text url) override;
    void Rate(int star) override;
    void CopyToClipboard(Text input) override;
    void DownloadApp(Text url) override;
    void OnCheckHotfix() override;

    void OnEventCount(Text eventName, Text paramJson) override;
    void OnTrack(Text eventName, Text paramJson) override;
    void OnTrackTimer(Text eventName, Text paramJson) override;
    void OnEventUserProperty(Text eventName, Text param) override;
    void OnUserProperty(Text eventName, Text param) override;
    void OnProcessAction(Text status, Text p1, Text p2, Text p3, float score) override;
    void OnResourceAction(int resourceType, Text cy, float amount, Text itemType, Text itemId) override;
    void StatOpenAppTime(Text key, Text netWork) override;
    void ZururCatchException(Text content) override;
    void RecordCustomException(Text name, Text reason, Text stackTraceString) override;

    void CustomMethod(Text eventName, Text param) override;
    void CustomProjectMethod(Text name, Text param) override;
    std::string CustomMethodByString(Text eventName, Text param) override;
    std::string CustomProjectMethodByString(Text eventName, Text param) override;
    void PushRemoteConfigData(Text valueJson) override;

    // --- What values become on the phone's side. It knows numbers and texts: a flag is 1 or 0 there, and anything else
    // is left out, with a line in the log.
    static Engine::Value ToJavaObject(const Engine::Value& value);
    static Engine::ValueMap ToJavaHashMap(const Engine::ValueMap& values);
    static Engine::ValueMap ToJavaHashMap(const Engine::OrderedMap<std::string, std::string>& texts);
    static Engine::ValueList ToJavaList(const std::vector<std::string>& texts) { return {texts.begin(), texts.end()}; }
    // Documents travel as their text.
    static Engine::Value AndroidJavaJsonObject(const Engine::Value& document);
    static Engine::Value jsonObjectFromJava(const Engine::Value& object);

private:
    // Asked once: the phone is asked again only while it has had nothing to tell.
    const std::string& Kept(std::string& text, const char* method);

    Engine::PhoneObject mAndroidObject, mBaseAndroidObject;
};

}
