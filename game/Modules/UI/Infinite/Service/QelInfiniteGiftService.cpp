/*
 * Keeps the player's place in the chain of gifts and hands out what each step brings.
 * CheckGiftEndTime begins a chain when the last has run out, then rebuilds the steps from the
 * table, the stored record and the photographs still to be had. Free steps, videos and purchases
 * all end in BuyCallback, which gives the rewards and lets Advance move the record, rebuild the
 * steps and tell listeners. The end time of a chain also serves as its identity, so that a video
 * or an order begun in an earlier chain still pays but doesn't move the present one.
 */
#include "game/Modules/UI/Infinite/Service/QelInfiniteGiftService.h"

#include "engine/base/Format.h"
#include "framework/Util/QelDebug.h"
#include "framework/Util/QelTimeUtils.h"
#include "game/Base/GameEntry.h"
#include "game/Component/PlatformComponent.h"
#include "game/Extension/UIExtension.h"
#include "game/Model/DataTable/QelPhotoInfoLongTerm.h"
#include "game/Modules/UI/Common/Data/Days.h"
#include "game/Modules/UI/Common/Service/ActivityListWrapper.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelCond.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Photo/Data/QelPhotoData.h"
#include "game/Modules/UI/Photo/Service/QelPhotoService.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelGameEntryBase;
using Qel::QelTimeUtils;

namespace Lumara {

namespace {

constexpr int ChainVideo = 29; // in AdInfo

struct StepForSale
{
    int id = 0;
    std::int64_t end = 0; // of its chain; 0 for whichever there is
    std::vector<int> photos;
    QelRewardDataList rewards; // without photographs, or when too few are left by then
    MEMBERS(StepForSale, id, end, photos, rewards)
};

constexpr const char* NoticeKey = "InfiniteGift_RedPoint";

const RegisteredSeller<QelInfiniteGiftService> sSeller{"InfiniteGift", UIFormId::InfiniteGiftForm};
const RegisteredFeature sFeature({.form = UIFormId::InfiniteGiftForm,
                                  .isDue = [] { return QelInfiniteGiftService::Instance().IsShowPop(); },
                                  .mayPop =
                                      [] {
                                          // The flag is cleared by the first question, so a new
                                          // chain gets one pop-up from it. After that the stored
                                          // notice decides, until ShowRedPoint turns it off.
                                          const bool isNewIssue =
                                              std::exchange(QelInfiniteGiftService::Instance().IsNewIssue, false);
                                          return isNewIssue || QelGameEntryBase::Setting->GetBool(NoticeKey, true);
                                      },
                                  .isPaidFor = [] { return QelInfiniteGiftService::Instance().IsPaidFor(); },
                                  .onLevelUp = [] { QelInfiniteGiftService::Instance().CheckGiftEndTime(); }});

const RegisteredFigures sFigures({
    {"GiftInfinity_Count", [] { return QelInfiniteGiftService::Instance().InfiniteGiftStorage().mTotalBuyCount; }},
});

const std::vector<QelInfiniteGiftInfo>& Rows()
{
    return QelGameEntryBase::DataTable->All<QelInfiniteGiftInfo>();
}

bool IsForSale(const QelInfiniteGiftInfo& row)
{
    return !row.IsSpare && ChainStep(row.BuyType) == ChainStep::Pay;
}

// Cost holds the shop item in rows that are for sale, so an item leads back to its step. The first
// match wins, and the result is null where no step sells the item.
const QelInfiniteGiftInfo* RowAt(int shopId)
{
    const auto row = std::ranges::find_if(
        Rows(), [shopId](const QelInfiniteGiftInfo& step) { return IsForSale(step) && step.Cost == shopId; });
    return row == Rows().end() ? nullptr : &*row;
}

// An older game has only noted which step it was, and the table may have changed since.
const QelInfiniteGiftInfo& RowOf(int step, int shopId)
{
    const auto* row = QelGameEntryBase::DataTable->Find<QelInfiniteGiftInfo>(step);
    // A row that is gone or no longer for sale is looked up again by the item that was paid for.
    if (!row || !IsForSale(*row))
        row = RowAt(shopId);
    if (!row)
        throw std::runtime_error("the gift chain has no step " + std::to_string(step));
    return *row;
}

StepForSale ForSale(const QelInfiniteGiftInfo& row, QelInfiniteGiftData::Photos photos, std::int64_t end = 0)
{
    // An empty pool makes a photograph row fall back on its spare rewards. The promise thus notes
    // the substitute along with the photographs, and OnSold can give it if too few are left by
    // then.
    QelInfiniteGiftData::Photos none;
    StepForSale step{row.Id(), end, {}, QelInfiniteGiftData(row, none).ShowRewardData()};
    const QelInfiniteGiftData offer(row, photos);
    for (const QelPhotoData* photo : offer.PhotoList())
        step.photos.push_back(photo->PhotoInfoId());
    return step;
}

void ShowMark(bool isNew)
{
    QelRedPointService::Instance().SetRedPointCount(RedPointType::InfiniteGift_RedPoint, isNew);
}

}

// --- From one chain to the next

// The steps of a new season may have higher numbers than the one at which the player stands.
void QelInfiniteGiftService::InitData()
{
    // A player at step 12 moves to 101 if the table now begins there, and videos watched for the
    // old step don't count for the new one.
    if (!Rows().empty() && mStorage->mCurrGiftInfoId < Rows().front().Id()) {
        mStorage.Change([](QelInfiniteGiftStorage& record) {
            record.mCurrGiftInfoId = Rows().front().Id();
            record.mBuyCount = 0;
        });
    }
    CheckGiftEndTime();
}

void QelInfiniteGiftService::CheckGiftEndTime()
{
    // A new record has 0 as its end, so the first chain begins as soon as the feature is unlocked.
    // The steps are built after that, as they depend on the step the record stands at.
    if (!Rows().empty() && mStorage->mGiftTimesEnd <= QelTimeUtils::CurrentTimeMillis() &&
        QelCommonUnlockService::Instance().CheckFunctionUnLock(UIFormId::InfiniteGiftForm))
        BeginChain();
    GetFDData();
    CreatInfiniteGiftData();
    ShowMark(QelGameEntryBase::Setting->GetBool(NoticeKey, false));
}

void QelInfiniteGiftService::BeginChain()
{
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    const std::int64_t hours = QelCommonService::Instance().GetIntCommonValue("Infinite_Gift_Time");
    mStorage.Change([hours](QelInfiniteGiftStorage& record) {
        // This has to look at the old step before it is reset below. With a step for sale at 3, a
        // player who stood at 3 or beyond adds 1, and one who stood at 2 adds nothing.
        record.mTotalBuyCount += std::ranges::any_of(Rows(), [&](const QelInfiniteGiftInfo& row) {
            return IsForSale(row) && row.Id() <= record.mCurrGiftInfoId;
        });
        record.mCurrGiftInfoId = Rows().front().Id();
        record.mBuyCount = 0;
        record.mIsUnlock = false;
        record.mGiftTimesEnd = QelCommonService::GetEntTime(hours * Days::Hour);
    });
    QelGameEntryBase::Setting->SetBool(NoticeKey, true);
    IsNewIssue = true;
}

void QelInfiniteGiftService::CreatInfiniteGiftData()
{
    // All steps draw on this one pool in table order, so no two show the same photograph. Steps
    // already taken are skipped and leave theirs to the current one and those after it.
    QelInfiniteGiftData::Photos photos = GetPhotoList(*mStorage);
    mSteps.clear();
    for (const QelInfiniteGiftInfo& row : Rows()) {
        if (!row.IsSpare && row.Id() >= mStorage->mCurrGiftInfoId)
            mSteps.emplace_back(row, photos);
    }
}

QelInfiniteGiftData::Photos QelInfiniteGiftService::GetPhotoList(const QelInfiniteGiftStorage& record)
{
    QelInfiniteGiftData::Photos photos = QelPhotoService::Instance().GetPhotoInfoByClass<QelPhotoInfoLongTerm>();
    std::erase_if(photos, [&](const QelPhotoData* photo) {
        return photo->IsCollect() || record.mPhoto.Contains(photo->PhotoInfoId());
    });
    return photos;
}

// --- How it introduces itself

bool QelInfiniteGiftService::IsShowPop() const
{
    constexpr std::int64_t Second = 1000;
    // A chain with less than a second left no longer introduces itself.
    return !mSteps.empty() && mStorage->mGiftTimesEnd >= QelTimeUtils::CurrentTimeMillis() + Second;
}

bool QelInfiniteGiftService::IsPaidFor() const
{
    // A step for sale with a lower number than the current one must have been passed, and that
    // takes a purchase.
    return IsShowPop() && std::ranges::any_of(Rows(), [this](const QelInfiniteGiftInfo& row) {
               return IsForSale(row) && row.Id() < mStorage->mCurrGiftInfoId;
           });
}

void QelInfiniteGiftService::ShowRedPoint()
{
    QelGameEntryBase::Setting->SetBool(NoticeKey, false);
    ShowMark(false);
}

// --- What steps cost

QelShopData* QelInfiniteGiftService::ShopData(const QelInfiniteGiftData& step) const
{
    if (step.Kind() != ChainStep::Pay)
        return nullptr;
    // The first remote item whose condition holds replaces the one from the table.
    const auto isFor = [&](const QelInfiniteGiftFBData& item) {
        return item.Id == step.Id() &&
               QelCond::Holds(item.Condition, {UIFormId::InfiniteGiftForm, std::to_string(item.Id), item.ShopId});
    };
    const auto item = std::ranges::find_if(mRemoteItems, isFor);
    return QelShopService::Instance().GetShopData(item == mRemoteItems.end() ? step.Cost() : item->ShopId);
}

void QelInfiniteGiftService::GetFDData()
{
    // Items once read are kept. While there are none, each CheckGiftEndTime tries again.
    if (!mRemoteItems.empty())
        return;
    constexpr const char* Key = "InfiniteGiftShopIds";
    mRemoteItems = ActivityListWrapper::Read<QelInfiniteGiftFBData>(Key);
    if (!mRemoteItems.empty())
        Qel::QelDebug::LogD("------------->{0}<-----------------", GameEntry::Platform->GetQelFBCData(Key)->Value());
    std::erase_if(mRemoteItems, [](const QelInfiniteGiftFBData& item) {
        const bool isKnown = QelShopService::Instance().GetShopData(item.ShopId);
        if (!isKnown)
            Qel::QelDebug::LogW0("Step {0} of the chain can't be sold as item {1}", item.Id, item.ShopId);
        return !isKnown;
    });
}

// --- Taking a step

void QelInfiniteGiftService::SendUnlock()
{
    mStorage.Change([](QelInfiniteGiftStorage& record) { record.mIsUnlock = true; });
}

void QelInfiniteGiftService::SendReceive(const QelInfiniteGiftData& step)
{
    if (!IsCurrent(step))
        return;
    if (step.Kind() == ChainStep::Free) {
        BuyCallback(step, true);
    } else if (step.Kind() == ChainStep::Video) {
        // A new chain may begin during the video; he has watched it all the same.
        const auto onVideo = [this, step, chain = mStorage->mGiftTimesEnd, before = mStorage->mBuyCount] {
            const bool isOfThisChain = chain == mStorage->mGiftTimesEnd;
            if (isOfThisChain && !IsCurrent(step))
                return false; // another video has brought it
            // With a cost of 3 and 2 videos counted, this one is the last. In a new chain the
            // stored count has been reset, so the count from before the video is used.
            BuyCallback(step, (isOfThisChain ? mStorage->mBuyCount : before) + 1 >= step.Cost(), isOfThisChain);
            return true;
        };
        Rewards::ForVideo(ChainVideo, {this, onVideo});
    } else if (QelShopData* item = ShopData(step)) {
        // Just steps of kind Pay have an item, and these have a table row, so Info() can be read
        // here. The promise travels with the order and fixes what was offered at this moment.
        const StepForSale promise = ForSale(step.Info(), step.PhotoList(), mStorage->mGiftTimesEnd);
        QelShopService::Instance().ToPay(item, sSeller, Engine::ToJson(promise));
    }
}

bool QelInfiniteGiftService::Sells(int shopId) const
{
    return RowAt(shopId);
}

std::string QelInfiniteGiftService::Promise(const QelShopData& item) const
{
    const QelInfiniteGiftInfo* row = RowAt(item.InfoId());
    // No end time is given here, so OnSold takes the order as one of whichever chain is running.
    return row ? Engine::ToJson(ForSale(*row, GetPhotoList(*mStorage))) : "";
}

// Where he has got one of the photographs otherwise, another one comes in its place.
void QelInfiniteGiftService::OnSold(const ShopOrder& order)
{
    QelInfiniteGiftData::Photos photos = GetPhotoList(*mStorage);
    auto step = order.Promised<StepForSale>();
    // An order that names neither photographs nor rewards gets them worked out anew from the
    // table.
    if (step.photos.empty() && step.rewards.empty())
        step = ForSale(RowOf(step.id, order.shopId), photos, step.end);
    // Promised photographs that are still to be had come first, and the others keep their order
    // behind them. If one of three has been collected meanwhile, the cut below keeps the remaining
    // two and the next in line.
    std::stable_partition(photos.begin(), photos.end(), [&step](const QelPhotoData* photo) {
        return std::ranges::count(step.photos, photo->PhotoInfoId()) > 0;
    });
    // With fewer photographs left than were promised, the rewards noted in the promise are given
    // instead.
    const bool isPhoto = !step.photos.empty() && step.photos.size() <= photos.size();
    photos.resize(isPhoto ? step.photos.size() : 0);
    BuyCallback({step.id, std::move(photos), isPhoto ? QelRewardDataList() : step.rewards}, true,
                step.end == 0 || step.end == mStorage->mGiftTimesEnd);
}

// Each video pays, but photographs come with the last.
void QelInfiniteGiftService::BuyCallback(const QelInfiniteGiftData& step, bool isLast, bool isOfThisChain)
{
    const Qel::QelSettingHelper::Step change(*QelGameEntryBase::Setting);
    // This is set before listeners hear of the step or ShowReward opens anything, so that
    // TakePhotos finds the photographs.
    mRewardPhotoList = isLast ? step.PhotoList() : QelInfiniteGiftData::Photos();
    for (QelPhotoData* photo : mRewardPhotoList)
        photo->RequestCollect();
    Rewards::Add(step.ShowRewardData(), UIFormId::InfiniteGiftForm);

    // This has to be settled before Advance changes the current step. The step passed in must not
    // be an element of mSteps either, because Advance rebuilds that list and ShowReward may still
    // read the step afterwards.
    const bool isCurrent = isOfThisChain && IsCurrent(step);
    if (isCurrent)
        Advance(isLast);
    // The open form is left to show the last part of a current step. Single videos, orders from an
    // earlier chain and steps taken while the form is closed are shown here.
    if (!isCurrent || !isLast || !UIExtension::HasUIForm(UIFormId::InfiniteGiftForm))
        ShowReward(step);
}

void QelInfiniteGiftService::Advance(bool isTaken)
{
    mStorage.Change([isTaken](QelInfiniteGiftStorage& record) {
        record.mBuyCount = isTaken ? 0 : record.mBuyCount + 1;
        record.mIsUnlock = !isTaken;
        // A taken step adds 1 and locks the next; a video leaves the number alone. IsCurrent
        // compares for equality, so the steps need numbers without gaps.
        record.mCurrGiftInfoId += isTaken;
    });
    CreatInfiniteGiftData();
    ChainMoved.Push(this, isTaken);
}

// For whoever doesn't see it in the chain itself.
void QelInfiniteGiftService::ShowReward(const QelInfiniteGiftData& step)
{
    Rewards::Show(step.ShowRewardData(), UIFormId::InfiniteGiftForm,
                  {this, [this] {
                       // The photographs follow the other rewards. If somebody has taken them by
                       // then, the list is empty and no form opens.
                       if (!mRewardPhotoList.empty())
                           UIExtension::OpenUIForm(UIFormId::CommonRewardPhotoForm, TakePhotos());
                   }});
}

}
