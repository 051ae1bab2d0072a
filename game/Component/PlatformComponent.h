#pragma once

#include "engine/base/OrderedMap.h"
#include "framework/Notification/News.h"
#include "framework/Platform/PlatformComponentBase.h"
#include "game/Base/EventId.h"

namespace Lumara {

// The player may see the other set of contents now.
inline constexpr Qel::News<> PlayerGroupChanged{Common_EventId, "Common_AB"};

// The game's side of the bridge to the phone. Beyond the studio's it knows how the game counts and hands on purchases,
// and from where players came: some see the game's second set of contents.
class PlatformComponent : public Qel::PlatformComponentBase
{
public:
    using PlatformComponentBase::ToPay;
    void ToPay(int pId, PayCallBack callBack, Text note = {}) override;

    // --- What decides which set of contents the player sees

    // A link led here, now or ever.
    bool IsDeepLink();
    // An advertisement for the second set did.
    bool IsAttributionB();

    // --- Memberships that the store has confirmed, by shop row; the latest word counts
    const std::map<int, Qel::QelPayData>& ReCheckData() const { return mReCheckData; }
    Engine::Signal<const Qel::QelPayData&> OnUpdatePayCallBack;

    // The feature services stand: the shop gets what the store told before.
    void OnServicesStarted();

    // --- Entry points: the phone calls these by name
    void OnVideoAdReward(Text dataStr) override;
    void SimulateBackgroundAction(Text dataStr) override;
    void PaymentReturnData(Text dataStr) override;
    void PaymentDataList(Text dataStr) override;
    void RecheckReturnData(Text dataStr) override;
    void OnFromDeepLinkConfig(Text deepLink);
    void OnAttributionConfig(Text attribution);
    void AgreeToPrivacy(Text status);

    // The game has no leaderboards.
    void SubmitScore(int, std::int64_t, Text) override {}
    void SubmitScoreByCallBack(int, std::int64_t, TextCallBack) override {}
    void LeaderboardsData(int) override {}

    static void Describe(auto& d)
    {
        d.template Base<PlatformComponentBase>();
        d.Method("OnFromDeepLinkConfig", &PlatformComponent::OnFromDeepLinkConfig);
        d.Method("OnAttributionConfig", &PlatformComponent::OnAttributionConfig);
        d.Method("AgreeToPrivacy", &PlatformComponent::AgreeToPrivacy);
    }

private:
    std::map<int, Qel::QelPayData> mReCheckData;
    std::vector<Qel::QelPayData> mPayDetails; // for a shop that doesn't stand yet
    bool mHasServices = false;
    std::string mDeepLinkString, mAttributionString; // in this run
};

}
