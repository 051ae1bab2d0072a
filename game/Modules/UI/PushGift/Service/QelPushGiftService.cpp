/*
 * Turns remote values into offers with an end and a cooldown, stores them and sells them.
 * PushGiftInfoHandle drops the cooled offers, then CreatGiftData reads the entries of each kind
 * and adds one if the kind is free, its condition holds and it has no fault. Repeating this adds
 * no duplicates, since an offer that runs or cools blocks its kind. GetList filters the stored
 * list for what can be bought. A purchase carries the whole offer as JSON from SendPay or Promise
 * to OnSold, which removes it and gives the rewards.
 */
#include "game/Modules/UI/PushGift/Service/QelPushGiftService.h"

#include "engine/base/Format.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Data/OfferWindow.h"
#include "game/Modules/UI/Common/Service/ActivityListWrapper.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/PushGift/Data/ActivityData.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

#include <algorithm>

using Qel::QelTimeUtils;

namespace Lumara {

namespace {

using Event = Qel::QelConstant::Notification;
constexpr Qel::News<> RemoteValuesArrived{Event::EID_UI_FIREBASE_REMOTECONFIG, Event::PUSH_FIREBASE_REMOTECONFIG};

const RegisteredSeller<QelPushGiftService> sSeller{"PushGift", UIFormId::PushGiftForm};
// isDue and mayPop ask different things: whether an offer can be bought now, and whether a stored
// one is still unseen. A finished level looks for new offers, as a condition may hold by then.
const RegisteredFeature sFeature({.form = UIFormId::PushGiftForm,
                                  .isDue = [] { return !QelPushGiftService::Instance().GetList().empty(); },
                                  .mayPop = [] { return QelPushGiftService::Instance().IsHomeJumpOpen(); },
                                  .start = [] { QelPushGiftService::Instance().OnInit(); },
                                  .onLevelOver = [] { QelPushGiftService::Instance().PushGiftInfoHandle(); }});

// Tells when an offer may leave the list and stops blocking its kind. That can be long after its
// end: until then it stays stored, though GetList no longer returns it.
bool HasCooled(const QelPushGiftDataItem& offer)
{
    return offer.isBuy || offer.ActivityCDTime <= QelTimeUtils::CurrentTimeMillis();
}

bool IsReward(const QelRewardData& reward)
{
    return reward.PropInfo() && reward.count > 0;
}

// What keeps an entry from being an offer; empty for nothing.
std::string FaultOf(const ActivityData& entry)
{
    if (Engine::NameOf(GiftType(entry.ActivityType)).empty())
        return "is of an unknown kind";
    // A cooldown of 0 is allowed: the kind is free again at the very moment the offer ends.
    if (entry.ActivityDurationTime <= 0 || entry.ActivityCD < 0)
        return "has no time";
    if (entry.discount < 0 || entry.discount > 100)
        return "has a discount that can't be";
    // Emptiness is asked for separately, because all_of is true for an empty list.
    if (entry.reward.empty() || !std::ranges::all_of(entry.reward, IsReward))
        return "has a reward that nobody knows";
    if (!QelShopService::Instance().GetShopData(entry.ActivityShopId))
        return "names an item that isn't for sale";
    return "";
}

}

void QelPushGiftService::InitData()
{
    RemoteValuesArrived.Add({this, &QelPushGiftService::PushGiftInfoHandle});
    // Works with the values that can be read now; the listener above repeats it when others
    // arrive.
    PushGiftInfoHandle();
}

// --- From remote values to offers

void QelPushGiftService::PushGiftInfoHandle()
{
    const Qel::QelSettingHelper::Step step(*Qel::QelGameEntryBase::Setting);
    // Asks before it changes anything, so the stored data is left alone when no offer has cooled.
    if (std::ranges::any_of(mPushGiftStorageData->List, HasCooled))
        mPushGiftStorageData.Change([](QelPushGiftStorageData& data) { std::erase_if(data.List, HasCooled); });
    for (const Engine::EnumName& kind : Engine::NamesOf<GiftType>())
        CreatGiftData(std::string(kind.name));
}

void QelPushGiftService::CreatGiftData(const std::string& key)
{
    // Taken once for the whole call, so each kind that brings an offer gets a higher mark than
    // those before it: if all have been seen, the first new one gets 1 and one of a later kind
    // gets 2.
    const int mark = NewestMark() + 1;
    for (const ActivityData& entry : ActivityListWrapper::Read<ActivityData>(key)) {
        // The first entry that passes wins: once it is in the list, ActivityIsReplace turns down
        // the others of its kind. That test also comes first so that entries of a blocked kind
        // aren't checked and reported as faulty again and again.
        if (!ActivityIsReplace(entry.ActivityType) || !CheckCondtionIsSucc(entry))
            continue;
        const std::int64_t end = OfferWindow::FromNow(entry.ActivityDurationTime).End;
        mPushGiftStorageData.Change([&](QelPushGiftStorageData& data) {
            data.List.push_back({.ActivityType = entry.ActivityType,
                                 .ActivityId = entry.ActivityId,
                                 .ActivityDiscount = entry.discount,
                                 .ActivityShopId = entry.ActivityShopId,
                                 .ActivityCDTime = end + entry.ActivityCD * Days::Hour,
                                 .ActivityEndTime = end,
                                 .ActivityReward = entry.reward,
                                 .IsOpenHome = mark});
        });
        PushGiftChanged.Push(this);
        QelAnalyticsService::Instance().SendPack_trigger(entry.ActivityId, std::to_string(entry.ActivityType));
    }
}

bool QelPushGiftService::CheckCondtionIsSucc(const ActivityData& entry) const
{
    const std::string kind = std::to_string(entry.ActivityType);
    // An entry that isn't meant for this player now is passed over quietly; only one whose
    // condition holds is examined and reported.
    if (!QelCond::Holds(entry.ActivitCondtion, {UIFormId::PushGiftForm, kind, entry.ActivityId}))
        return false;
    const std::string fault = FaultOf(entry);
    if (fault.empty())
        return true;
    Qel::QelDebug::LogW0("The pushed offer {0} {1}", entry.ActivityId, fault);
    QelAnalyticsService::Instance().SendPack_Error(entry.ActivityId, kind);
    return false;
}

bool QelPushGiftService::ActivityIsReplace(int kind) const
{
    return std::ranges::none_of(mPushGiftStorageData->List, [kind](const QelPushGiftDataItem& offer) {
        return offer.ActivityType == kind && !HasCooled(offer);
    });
}

// --- What the player sees

std::vector<QelPushGiftDataItem> QelPushGiftService::GetList() const
{
    // Works on a copy, so ended offers vanish from the result but stay stored and go on blocking
    // their kind.
    std::vector<QelPushGiftDataItem> offers = mPushGiftStorageData->List;
    std::erase_if(offers, [now = QelTimeUtils::CurrentTimeMillis()](const QelPushGiftDataItem& offer) {
        return offer.isBuy || offer.ActivityEndTime <= now;
    });
    // Stable, so offers that end at the same time keep the order in which they came.
    std::ranges::stable_sort(offers, {}, &QelPushGiftDataItem::ActivityEndTime);
    return offers;
}

int QelPushGiftService::NewestMark() const
{
    int newest = 0;
    for (const QelPushGiftDataItem& offer : mPushGiftStorageData->List)
        newest = std::max(newest, offer.IsOpenHome);
    return newest;
}

bool QelPushGiftService::IsHomeJumpOpen() const
{
    return NewestMark() > 0;
}

void QelPushGiftService::SetIsOpenHomeFalse()
{
    mPushGiftStorageData.Change([](QelPushGiftStorageData& data) {
        // With all marks at 0, the next offer to come gets 1 again.
        for (QelPushGiftDataItem& offer : data.List)
            offer.IsOpenHome = 0;
    });
}

// --- Buying

void QelPushGiftService::SendPay(const QelPushGiftDataItem& offer)
{
    // The order carries the offer itself, so OnSold can pay it even if the list has changed or the
    // offer has ended in the meantime. Without its shop item nothing happens.
    if (QelShopData* item = QelShopService::Instance().GetShopData(offer.ActivityShopId))
        QelShopService::Instance().ToPay(item, sSeller, Engine::ToJson(offer));
}

// What brings nothing of its own is nothing but the price of an offer. Another device may have sold it.
bool QelPushGiftService::Sells(int shopId) const
{
    const QelShopData* item = QelShopService::Instance().GetShopData(shopId);
    return item && item->RewardData().empty() && !Promise(*item).empty();
}

// For whoever doesn't say which one he wants.
std::string QelPushGiftService::Promise(const QelShopData& item) const
{
    const std::vector<QelPushGiftDataItem> offers = GetList();
    // GetList has the first to end in front, so if two offers share a shop item, the more urgent
    // one is sold.
    const auto offer = std::ranges::find(offers, item.InfoId(), &QelPushGiftDataItem::ActivityShopId);
    return offer == offers.end() ? "" : Engine::ToJson(*offer);
}

void QelPushGiftService::OnSold(const ShopOrder& order)
{
    const auto offer = order.Promised<QelPushGiftDataItem>();
    mPushGiftStorageData.Change([&](QelPushGiftStorageData& data) {
        std::erase_if(data.List, [&](const QelPushGiftDataItem& other) {
            // The end is compared too, because the same id may be sent again later; a late order
            // then doesn't remove the newer offer. If none matches, the list stays as it is and
            // the rewards are given all the same.
            return other.ActivityType == offer.ActivityType && other.ActivityId == offer.ActivityId &&
                   other.ActivityEndTime == offer.ActivityEndTime;
        });
    });
    QelAnalyticsService::Instance().SendPack_purchase(offer.ActivityId, std::to_string(offer.ActivityType));
    // The offer has left the list before this, so whoever hears the news and asks GetList no
    // longer finds it. Its kind is free from then on, without waiting for the cooldown.
    Rewards::Give(offer.ActivityReward, UIFormId::PushGiftForm, {this, [this] { PushGiftChanged.Push(this); }});
}

}
