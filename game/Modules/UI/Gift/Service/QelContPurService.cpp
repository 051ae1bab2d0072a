/*
 * Sells a photograph in packs, one for each day of a round, and gives it once a round is whole.
 * IsActivityOpen drives the rounds: it first takes up an earlier, partly paid one, then starts a
 * new one when the pause is over. An order carries the start time of its round through Promise,
 * and OnSold uses it to credit that round, whether it is mRecord or one kept in mEarlier. A
 * completed round leaves its photograph in mWon for TakeWon. mShopDatas has to be filled first,
 * since the number of days depends on it.
 */
#include "game/Modules/UI/Gift/Service/QelContPurService.h"

#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelMath.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Component/QelAnalyticsService.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPhotoInfoActivityGift.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Service/ActivityListWrapper.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Gift/Data/QelContPurFB.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"

#include <algorithm>
#include <cstdlib>

using Qel::QelTimeUtils;

namespace Lumara {

namespace {

const RegisteredSeller<QelContPurService> sSeller{"ContPur", UIFormId::ContPurForm};
const RegisteredFeature sFeature({.form = UIFormId::ContPurForm,
                                  .isDue =
                                      [] {
                                          QelContPurService& packs = QelContPurService::Instance();
                                          return packs.IsActivityOpen() && !packs.isBuyAll();
                                      },
                                  .isPaidFor = [] { return QelContPurService::Instance().IsPaidFor(); },
                                  .onLevelOver = [] { QelContPurService::Instance().GetFBData(); }});

const RegisteredFigures sFigures({
    {"Pack3in1_Count", [] { return QelContPurService::Instance().ContPurStorageData().BuyCount; }},
});

std::int64_t Hours(const char* key)
{
    return QelCommonService::Instance().GetIntCommonValue(key) * Days::Hour;
}

std::string NameOf(const QelPhotoData* photo)
{
    return photo ? photo->EventName() : "";
}

// In the order of the list; none for an item that nobody knows.
QelContPurService::Packs ItemsOf(const std::string& ids)
{
    QelContPurService::Packs items;
    for (const std::string& id : Engine::Split(ids, ',')) {
        // An unknown id keeps its place as null, because the position is the day. InitData drops
        // such gaps, while GetFBData fills them from the regular packs.
        items.push_back(QelShopService::Instance().GetShopData(std::atoi(id.c_str())));
        if (!items.back())
            Qel::QelDebug::LogW0("The photograph of three days can't be sold as item {0}", id);
    }
    return items;
}

QelPhotoData* PhotoOf(int id)
{
    return QelPhotoService::Instance().GetPhotoInfoByType_Id(QelPhotoModules::ActivityGift, id);
}

}

void QelContPurService::InitData()
{
    mShopDatas = ItemsOf(QelCommonService::Instance().GetStringCommonValue("ContPur_Ids"));
    std::erase(mShopDatas, nullptr);
    mPhotoData = PhotoOf(mRecord->Period > 0 ? mRecord->Period
                                             : QelCommonService::Instance().GetIntCommonValue("ContPur_PhotoId"));
    if (mPhotoData)
        mPhotoData->AllCollectEnd();
    FitRound();
}

// --- From one round to the next

bool QelContPurService::IsActivityOpen()
{
    if (!QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::ContPurForm))
        return false;
    // Comes first, as a resumed round moves the end forward and BeginRound then has no reason to
    // run.
    ResumeRound();
    // With 72 hours of sale and 24 of pause, the next round can begin 96 hours after the last
    // start, or later if paid time reaches beyond that.
    if (std::max(mRecord->ActivityNextStarTimer, EndTime()) < QelTimeUtils::CurrentTimeMillis())
        BeginRound();
    return IsRunning();
}

bool QelContPurService::IsPaidFor() const
{
    return CanResumeRound() || (BoughtCount() > 0 && !isBuyAll() && IsRunning());
}

std::int64_t QelContPurService::EndTime() const
{
    return std::max(mRecord->ActivityEndTimer, mRecord->Paid.End());
}

// Something was bought of it, and it only seemed to be over.
bool QelContPurService::CanResume(const QelContPurStorageData& earlier) const
{
    return earlier.Paid.End() >= QelTimeUtils::CurrentTimeMillis() && !IsWhole(earlier);
}

bool QelContPurService::CanResumeRound() const
{
    // A running round in which something was bought is not pushed aside for an earlier one.
    const bool isFree = BoughtCount() == 0 || !IsRunning();
    return isFree && std::ranges::any_of(*mEarlier, [this](const auto& round) { return CanResume(round); });
}

void QelContPurService::ResumeRound()
{
    if (!CanResumeRound())
        return;
    mEarlier.Change([this](auto& rounds) {
        const auto earlier = std::ranges::find_if(rounds, [this](const auto& round) { return CanResume(round); });
        // The swap leaves the replaced round in the list, where a late order for it can still be
        // found by its start time.
        mRecord.Change([earlier](auto& round) { std::swap(round, *earlier); });
    });
    // Needs the new mRecord, because it measures how long the resumed round still runs.
    PutOffEarlier();
    mPhotoData = PhotoOf(mRecord->Period);
    FitRound();
}

// Newer tables may lack packs that the round still needs. Then it is whole without them.
void QelContPurService::FitRound()
{
    // Counts what was bought plus the days still unbought. If a round began with 3 packs, 1 was
    // bought and the table now has that one and one other, this gives 1 + 1 = 2, and Packs drops
    // to 2. Packs is never raised here, and the 0 of an older record stays.
    int packs = BoughtCount();
    for (int day = 1; day <= std::ssize(mShopDatas); ++day)
        packs += !IsBought(day);
    if (!IsRunning() || packs == 0 || packs >= mRecord->Packs)
        return;
    const Qel::QelSettingHelper::Step step(*Qel::QelGameEntryBase::Setting); // he gets the photograph now or never
    mRecord.Change([packs](QelContPurStorageData& round) { round.Packs = packs; });
    if (!isBuyAll())
        return;
    WinPhoto(*mRecord);
    ShowWon();
}

void QelContPurService::BeginRound()
{
    QelPhotoData* photo = RandomPhotoItem();
    // Without a photograph left nothing changes, so the old record stays and the next call tries
    // again.
    if (!photo)
        return;
    QelAnalyticsService::Instance().SendContinuousPay_Unlock(NameOf(mPhotoData));
    if (mRecord->ActivityEndTimer > 0 && !isBuyAll())
        QelAnalyticsService::Instance().SendContinuousPay_Over(0, BoughtCount(), NameOf(mPhotoData));
    mPhotoData = photo;
    KeepRound();
    mRecord.Change([this, photo](QelContPurStorageData& record) {
        // Must happen before Ids is cleared, or the finished round wouldn't be counted.
        record.BuyCount += record.Ids.Count() > 0;
        record.Period = photo->PhotoInfoId();
        record.Ids.Clear();
        record.ActivityStartTime = QelTimeUtils::CurrentTimeMillis();
        record.ActivityEndTimer = record.ActivityStartTime + Hours("ContPur_Sustain");
        record.ActivityNextStarTimer = record.ActivityEndTimer + Hours("ContPur_CD");
        record.Packs = int(mShopDatas.size());
        record.Paid = {.Guessed = QelTimeUtils::GuessedTime()};
    });
}

void QelContPurService::KeepRound()
{
    constexpr std::size_t Most = 6;
    if (mRecord->Period <= 0 || isBuyAll())
        return;
    mEarlier.Change([this](std::vector<QelContPurStorageData>& rounds) {
        rounds.push_back(*mRecord);
        if (rounds.size() > Most)
            rounds.erase(rounds.begin());
    });
}

// What is left of them, should only a wrong date have ended them, comes after the one that runs.
void QelContPurService::PutOffEarlier()
{
    // If the running round has 5 hours left, each earlier one gets 5 hours more; once it is over,
    // 0.
    const std::int64_t left = std::max<std::int64_t>(EndTime() - QelTimeUtils::CurrentTimeMillis(), 0);
    mEarlier.Change([left](std::vector<QelContPurStorageData>& rounds) {
        for (QelContPurStorageData& round : rounds)
            round.Paid = round.Paid.Longer(left);
    });
}

QelPhotoData* QelContPurService::RandomPhotoItem() const
{
    QelPhotoService::Photos photos = QelPhotoService::Instance().GetPhotoInfoByClass<QelPhotoInfoActivityGift>();
    std::erase_if(photos, [](const QelPhotoData* photo) {
        return photo->IsCollect() || photo->ExtraCollect() != 0 || photo->AllCollect() != 0;
    });
    // Null tells BeginRound and ChangePhoto that there is nothing left to sell.
    return photos.empty() ? nullptr : Qel::QelMath::AnyOf(photos);
}

int QelContPurService::GetCurrDay()
{
    if (!IsActivityOpen())
        return 1;
    // Whole days since the start: after 30 hours, 30 / 24 gives 1, so it is day 2. The clamp holds
    // a clock set back at day 1 and later days at the last pack; its inner max keeps the upper
    // bound at 1 or more with no packs at all.
    const std::int64_t days = (QelTimeUtils::CurrentTimeMillis() - mRecord->ActivityStartTime) / Days::Day;
    return int(std::clamp<std::int64_t>(days + 1, 1, std::max<std::int64_t>(std::ssize(mShopDatas), 1)));
}

// --- The packs

void QelContPurService::GetFBData()
{
    if (!mFBShopDatas.empty())
        return;
    const auto lists = ActivityListWrapper::Read<QelContPurFB>("ContPur_ShopIds");
    // A condition without an answer counts as not met, and a later call can try again.
    if (lists.empty() || !QelCond::Answer(lists.front().Condition).value_or(false))
        return;
    Qel::QelDebug::LogD("------------>{0}", GameEntry::Platform->GetQelFBCData("ContPur_ShopIds")->Value());
    mFBShopDatas = ItemsOf(lists.front().ShopIds);
    // Brought to the length of the regular list, so that a day has the same index in both;
    // IsBought relies on it.
    mFBShopDatas.resize(mShopDatas.size());
    for (std::size_t i = 0; i < mShopDatas.size(); ++i) {
        if (!mFBShopDatas[i])
            mFBShopDatas[i] = mShopDatas[i];
    }
}

QelShopData* QelContPurService::Pack(int day) const
{
    const Packs& packs = mFBShopDatas.empty() ? mShopDatas : mFBShopDatas;
    return day > 0 && day <= std::ssize(packs) ? packs[std::size_t(day - 1)] : nullptr;
}

bool QelContPurService::IsBought(int day) const
{
    const QelShopData* pack = Pack(day);
    // The regular pack counts too: one bought before the other packs were taken over still fills
    // its day.
    return pack && (IsBuy(pack->InfoId()) || IsBuy(mShopDatas[std::size_t(day - 1)]->InfoId()));
}

bool QelContPurService::Sells(int shopId) const
{
    const auto isIt = [shopId](const QelShopData* pack) { return pack->InfoId() == shopId; };
    return std::ranges::any_of(mShopDatas, isIt) || std::ranges::any_of(mFBShopDatas, isIt);
}

// A newer table may have other packs than the round that began before it.
bool QelContPurService::IsWhole(const QelContPurStorageData& round) const
{
    return round.Ids.Count() >= (round.Packs > 0 ? round.Packs : int(mShopDatas.size()));
}

// It counts for the round in which it was ordered.
void QelContPurService::OnSold(const ShopOrder& order)
{
    const auto add = [this, &order](QelContPurStorageData& round) {
        // A repeated delivery of the same item, or one pack too many, changes nothing, so a round
        // wins its photograph once.
        if (round.Ids.Contains(order.shopId) || IsWhole(round))
            return;
        if (round.Ids.Count() == 0) { // a wrong date may have ended it before the store answered
            const PaidTime paid = PaidTime::Until(round.ActivityEndTimer);
            round.Paid = {paid.Moment, paid.Date, round.Paid.Guessed};
        }
        round.Ids.Add(order.shopId);
        if (IsWhole(round))
            WinPhoto(round);
    };
    const auto start = order.Promised<std::int64_t>();
    // The start time identifies the round. If none matches, as when its record was pushed out by
    // newer ones, the order counts for the current one.
    const auto earlier = std::ranges::find(*mEarlier, start, &QelContPurStorageData::ActivityStartTime);
    if (start == mRecord->ActivityStartTime || earlier == mEarlier->end()) {
        // The first purchase claims the running round, so the earlier ones have to wait until it
        // ends; tested before add makes the count 1.
        if (BoughtCount() == 0)
            PutOffEarlier();
        mRecord.Change(add);
    } else {
        mEarlier.Change([&](auto& rounds) { add(rounds[std::size_t(earlier - mEarlier->begin())]); });
    }
    if (mPhotoData && mPhotoData->IsCollect() && !isBuyAll())
        ChangePhoto();
    DayBought.Push(this);
}

// An earlier round has brought the photograph of this one, late. When the player has them all, nothing is left to sell.
void QelContPurService::ChangePhoto()
{
    QelPhotoData* other = RandomPhotoItem();
    mRecord.Change([other](QelContPurStorageData& round) {
        if (other) {
            round.Period = other->PhotoInfoId();
        } else {
            // Both have to go, because EndTime takes the later of the two.
            round.ActivityEndTimer = QelTimeUtils::CurrentTimeMillis();
            round.Paid = {};
        }
    });
    mPhotoData = other ? other : mPhotoData;
}

void QelContPurService::WinPhoto(const QelContPurStorageData& round)
{
    QelPhotoData* photo = PhotoOf(round.Period);
    if (!photo || photo->IsCollect())
        photo = RandomPhotoItem(); // two earlier rounds may have had the same one
    if (!photo)
        return;
    photo->ExtraCollectHand();
    photo->RequestCollect();
    photo->AllCollectEnd();
    mWon = photo;
    const std::int64_t seconds = (QelTimeUtils::CurrentTimeMillis() - round.ActivityStartTime) / 1000;
    QelAnalyticsService::Instance().SendContinuousPay_Over(double(seconds), round.Ids.Count(), NameOf(photo));
}

// The form makes more of the photograph while it is open.
void QelContPurService::OnSeen(const ShopOrder&)
{
    // PushNow comes first, so that a listener can fetch the photograph with TakeWon; ShowWon then
    // finds none and opens no second form.
    DaySeen.PushNow(this);
    ShowWon();
}

void QelContPurService::ShowWon()
{
    if (QelPhotoData* photo = TakeWon())
        UIExtension::OpenUIForm(UIFormId::CommonRewardPhotoForm, photo);
}

}
