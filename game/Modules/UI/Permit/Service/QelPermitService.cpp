/*
 * Runs the level pass from its tables and two kinds of stored record: the tracks the player owns,
 * and what he has collected at a level. InitData must build the levels first, since the red points
 * and the next level are worked out from them. Purchases come in through Sells, Promise and
 * OnSold, taps through SendCollect. Both store the change, then renew the red points and push
 * their news last, so listeners find the finished state.
 */
#include "game/Modules/UI/Permit/Service/QelPermitService.h"

#include "game/Model/DataTable/QelPermitInfo.h"
#include "game/Model/DataTable/QelPermitRewardInfo.h"
#include "game/Modules/UI/Common/Service/Features.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/Common/Service/QelRedPointService.h"
#include "game/Modules/UI/Common/Service/QelReissueRegister.h"
#include "game/Modules/UI/Common/Service/Rewards.h"
#include "game/Modules/UI/Shop/Data/QelShopData.h"
#include "game/Modules/UI/Shop/Service/QelShopService.h"
#include "kit/Tables.h"

#include <algorithm>

using Qel::QelGameEntryBase;

namespace Lumara {

namespace {

const RegisteredSeller<QelPermitService> sSeller{"Permit", UIFormId::PermitForm};
const RegisteredFeature sFeature({.form = UIFormId::PermitForm,
                                  .isPaidFor =
                                      [] {
                                          // Free is left out because it belongs to the default
                                          // HavePermit and so says nothing about payment.
                                          const QelPermitService& pass = QelPermitService::Instance();
                                          return pass.Owns(PermitType::High) || pass.Owns(PermitType::Ultra);
                                      },
                                  .start = [] { QelPermitService::Instance().OnInit(); }});

constexpr std::pair<PermitType, RedPointType> Marks[] = {{PermitType::Free, RedPointType::Permit_Free_RedPoint},
                                                         {PermitType::High, RedPointType::Permit_High_RedPoint},
                                                         {PermitType::Ultra, RedPointType::Permit_Ultra_RedPoint}};

const QelPermitInfo* RowOfItem(int shopId)
{
    const std::vector<QelPermitInfo>& rows = QelGameEntryBase::DataTable->All<QelPermitInfo>();
    const auto row = std::ranges::find(rows, shopId, &QelPermitInfo::ShopId);
    // A shopId of 0 or less finds nothing, even when a row carries the same number.
    return shopId > 0 && row != rows.end() ? &*row : nullptr;
}

}

void QelPermitService::InitData()
{
    for (const QelPermitRewardInfo& row : QelGameEntryBase::DataTable->All<QelPermitRewardInfo>())
        mLevels.emplace_back(row);
    CheckPointRed();
    // A new player level can make more rewards collectable without any call to this service.
    PropChanged.Add({this, [this](PropEnumType kind) {
                         if (kind == PropEnumType::Level)
                             CheckPointRed();
                     }});
}

int QelPermitService::NextLevelIndex() const
{
    // Relies on levels in ascending order. With levels 1 to 5 and a player at 3 the index is 3,
    // which is level 4; at 5 the search ends at 5 and is cut to 4. Without levels the result is
    // -1.
    const auto next = std::ranges::find_if_not(mLevels, &QelPermitInfoData::IsReached);
    return std::min(int(next - mLevels.begin()), int(mLevels.size()) - 1);
}

// --- Rewards

bool QelPermitService::CanCollect(const QelPermitInfoData& level, PermitType track) const
{
    return Owns(track) && level.IsReached() && !level.IsCollected(track);
}

void QelPermitService::SendCollect(QelPermitInfoData& level)
{
    // Lives until the method returns, so it spans the notes of collection as well as the giving of
    // the rewards.
    const Qel::QelSettingHelper::Step step(*QelGameEntryBase::Setting);
    QelRewardDataList rewards;
    for (const auto& [track, mark] : Marks) {
        // The level's own SendCollect refuses only what is already collected; ownership and the
        // player's level are tested here.
        if (CanCollect(level, track))
            rewards = QelCommonService::MergeRewardRun(rewards, level.SendCollect(track));
    }
    if (rewards.empty())
        return;
    Rewards::Give(rewards, UIFormId::PermitForm);
    CheckPointRed();
    PermitCollected.Push(this);
}

void QelPermitService::CheckPointRed() const
{
    for (const auto& [track, mark] : Marks) {
        // The mark tells that something waits on the track, not at how many levels.
        const bool isWaiting = std::ranges::any_of(
            mLevels, [this, track = track](const QelPermitInfoData& level) { return CanCollect(level, track); });
        QelRedPointService::Instance().SetRedPointCount(mark, isWaiting);
    }
}

// --- The tracks that are sold

QelShopData* QelPermitService::ShopData(PermitType track) const
{
    const std::vector<QelPermitInfo>& rows = QelGameEntryBase::DataTable->All<QelPermitInfo>();
    const auto row = std::ranges::find(rows, int(track), &QelPermitInfo::PermitCode);
    return row == rows.end() ? nullptr : QelShopService::Instance().GetShopData(row->ShopId);
}

bool QelPermitService::Sells(int shopId) const
{
    return RowOfItem(shopId) != nullptr;
}

std::string QelPermitService::Promise(const QelShopData& item) const
{
    const QelPermitInfo* row = RowOfItem(item.InfoId());
    // OnSold reads this text back as an int and casts it to PermitType, so PermitCode must use the
    // enum's numbers: 2 sells Ultra.
    return row ? Engine::ToJson(row->PermitCode) : "";
}

void QelPermitService::OnSold(const ShopOrder& order)
{
    const auto track = PermitType(order.Promised<int>());
    // A track sold a second time isn't added again and sends no news.
    if (Owns(track))
        return;
    mPermitData.Change([track](QelPermitData& data) { data.HavePermit.Add(int(track)); });
    CheckPointRed();
    PermitBought.Push(this, track);
}

}
