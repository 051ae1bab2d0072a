#pragma once

#include "engine/base/Ref.h"
#include "engine/time/Timer.h"
#include "framework/Definition/Enums.h"

#include <map>
#include <string>

namespace Engine {

class Node;

}

namespace Qel {

class AdParam;
class QelAdData;
class QelPayParam;

// Everything that the game asks of the phone's side. As it stands here it makes do without a phone: advertisements are
// nodes in the scene, what is bought is paid at once, and the rest does nothing.
class QelPlatformInterface : public Engine::Object
{
public:
    using Text = const std::string&;

    // --- The phone and the application
    virtual bool IsDebug();
    virtual void InitSdk(int type);
    virtual void HideLogo() {}
    virtual void Vibrate(int time) { (void)time; }
    virtual void CheckVersion() {}
    virtual bool IsIphoneX() { return false; } // whether the screen has a notch
    virtual std::string GetChannel();
    virtual std::string GetVersionName() { return "1.0.0"; }
    virtual std::string PackageName() { return {}; }
    virtual int GetVersionCode() { return 0; }
    virtual void ExitGame() {}
    virtual std::string UniqueIdentifier();
    virtual std::string IDFA();
    virtual std::string IDFV();
    virtual std::string DataTowerId() { return {}; }
    virtual std::string GetAlbumPath() { return {}; }
    virtual void ChangeOrientation(Orientation orientation) { (void)orientation; }

    // --- Login
    virtual void Login(int type);
    virtual bool IsVisitor() { return false; }
    virtual void OnLoginOut() {}

    // --- Advertisements
    static bool IsVideo(AdsType type);
    virtual bool CheckAd(AdsType type, Text placeId);
    virtual void ShowAd(AdsType type, Text placeId, int px, int py);
    virtual void CloseAd(int type);
    virtual bool CheckConfigAd(const AdParam& adParam);
    virtual void LoadConfigAd(const AdParam& adParam);
    virtual void ShowConfigAd(const AdParam& adParam);
    virtual void CloseConfigAd(const AdParam& adParam);

    // --- Purchases
    virtual void ToPay(int payId, QelPayType payType);
    virtual void ToPay(const QelPayParam& payParam);
    virtual void RestorePurchases() {}
    virtual void CheckSubscribse(Text skv);

    // --- What the player does with other programs
    virtual void ToShare(Text title, Text content, Text url) { (void)title, (void)content, (void)url; }
    virtual void Rate(int star) { (void)star; }
    virtual void CopyToClipboard(Text input) { (void)input; }
    virtual void OpenPrivateService(Text typeStr) { (void)typeStr; }
    virtual void DownloadApp(Text url) { (void)url; }
    virtual void OnCheckHotfix() {}

    // --- Analytics and crash reports
    virtual void OnEventCount(Text eventName, Text paramJson) { (void)eventName, (void)paramJson; }
    virtual void OnTrack(Text eventName, Text paramJson) { (void)eventName, (void)paramJson; }
    virtual void OnTrackTimer(Text eventName, Text paramJson) { (void)eventName, (void)paramJson; }
    virtual void OnEventUserProperty(Text eventName, Text param) { (void)eventName, (void)param; }
    virtual void OnUserProperty(Text eventName, Text param) { (void)eventName, (void)param; }
    virtual void OnProcessAction(Text status, Text p1, Text p2, Text p3, float score)
    {
        (void)status, (void)p1, (void)p2, (void)p3, (void)score;
    }
    virtual void OnResourceAction(int resourceType, Text cy, float amount, Text itemType, Text itemId)
    {
        (void)resourceType, (void)cy, (void)amount, (void)itemType, (void)itemId;
    }
    virtual void StatOpenAppTime(Text key, Text netWork) { (void)key, (void)netWork; }
    virtual void ZururCatchException(Text content) { (void)content; }
    virtual void RecordCustomException(Text name, Text reason, Text stackTraceString)
    {
        (void)name, (void)reason, (void)stackTraceString;
    }

    // --- Whatever else the phone's side knows, by name
    virtual void CustomMethod(Text eventName, Text param) { (void)eventName, (void)param; }
    virtual void CustomProjectMethod(Text name, Text param) { (void)name, (void)param; }
    virtual std::string CustomMethodByString(Text eventName, Text param) { return (void)eventName, (void)param, ""; }
    virtual std::string CustomProjectMethodByString(Text eventName, Text param)
    {
        return (void)eventName, (void)param, "";
    }
    virtual void PushRemoteConfigData(Text valueJson) { (void)valueJson; }

protected:
    // Calls an entry point of the platform component, as the phone's side does.
    virtual void Tell(const char* entryPoint, Text text);

    std::string mUniqueIdentifier, mVersionName, mPackageName; // empty until the phone has told
    int mVersionCode = 0;

private:
    void PrepareNode(const char* name, Engine::Ref<Engine::Node>& node);
    bool CheckAdByEdit(AdsType type) const;
    void ShowAdByEdit(AdsType type, Text placeId, bool isReady);
    void CloseAdAdByEdit(AdsType type);
    void ShowAdByUI(const QelAdData& data);
    void ShowVideo(const QelAdData& data);
    void CloseAdByUI(AdsType type);
    Engine::Node* BannerNode(AdsType type) const; // none for what is no banner

    Engine::Ref<Engine::Node> mBottomBannerNode, mTopBannerNode, mVideoNode;
    std::map<AdsType, Engine::Timer> mDoAdShowTimers;
    bool mBannersAreReady = false;
    bool CanShowVideoView = false, CanShowBannerView = false;
};

}
