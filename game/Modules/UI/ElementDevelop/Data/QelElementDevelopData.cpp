/*
 * Turns one row of the series table into levels with power and cost, and works out prices,
 * affordable levels and star steps from them. InitData has to run first, because it sets the row
 * that the other methods read. Level entries are made once and owned by a map, so pointers to them
 * stay good while it grows. The current level isn't kept here: it is read from the service's
 * record each time, so a raised record changes every later answer at once.
 */
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopData.h"

#include "engine/base/Numbers.h"
#include "game/Model/DataTable/QelElementDevelopSeriesInfo.h"
#include "game/Model/DataTable/QelQualityStarInfoData.h"
#include "game/Modules/UI/Common/Service/QelCommonService.h"
#include "game/Modules/UI/Common/Service/QelCommonUnlockService.h"
#include "game/Modules/UI/Common/Service/QelPlayerService.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopStorageItemData.h"
#include "game/Modules/UI/ElementDevelop/Service/QelElementDevelopService.h"
#include "game/Modules/UI/VIP/Service/QelVipService.h"

#include <algorithm>
#include <cmath>

namespace Lumara {

namespace {

// In single precision: a power that differs in the last hundredth would be another one on the player's next phone.
float Curve(int lv, float index, float x, float plus)
{
    const float level = float(lv);
    // With level 10, index 0.5, x 2 and plus 3 this is 3 + (100 * 0.25 + 2 * 10) = 48.
    const float value = plus + ((level * level) * (index * index) + x * level);
    // Keeps hundredths. In the default rounding mode a tie goes to the even side: 0.125 becomes
    // 12.5, then 12, then 0.12.
    return std::nearbyint(value * 100.f) / 100.f;
}

double Gold()
{
    return double(QelPlayerService::Instance().GetGold());
}

}

void QelElementDevelopData::InitData(const QelElementDevelopSeriesInfo& info)
{
    // Has to come before the loop, since making an entry reads Info. Just the address is kept, so
    // the row must outlive this object.
    Info = &info;
    for (const QelQualityStarInfoData& star : QelElementDevelopService::QualityStarInfoData()) {
        auto item = CreatElementDevelopItemData(star.Level, &star, 0);
        // An existing entry isn't replaced by try_emplace, so a level that comes twice is noticed
        // here and refused.
        const auto [place, isNew] = mGameIconDataByLevel.try_emplace(star.Level, std::move(item));
        if (!isNew)
            throw std::invalid_argument("QualityStarInfoData has level " + std::to_string(star.Level) + " twice");
        // The map owns the entry and this list just points to it. The order is that of the table,
        // and GetQualityStepLV counts by it.
        mQualityStep[place->second->StarLv].push_back(place->second.get());
    }
}

std::unique_ptr<QelElementDevelopItemData>
QelElementDevelopData::CreatElementDevelopItemData(int lv, const QelQualityStarInfoData* star, int starLv) const
{
    auto item = std::make_unique<Item>();
    item->QualityStarInfo = star;
    item->ElementDevelopSeriesInfo = Info;
    const auto& stars = QelElementDevelopService::QualityStarInfoData();
    // Without a row the id is that of the last row, or the level itself when the table is empty.
    item->Id = star ? star->Id() : stars.empty() ? lv : stars.back().Id();
    item->Lv = lv;
    // A row has a star number for each quality, so the same level can mean different stars in two
    // families. The starLv argument counts only without a row.
    item->StarLv = star ? star->GetQuality(Info->Quality) : starLv;
    item->Power = Curve(lv, Info->PowerIndex, Info->PowerX, Info->PowerPlus);
    item->Cost = Curve(lv, Info->CostIndex, Info->CostX, Info->CostPlus);
    return item;
}

bool QelElementDevelopData::IsCollect() const
{
    // Owning a family means having a record in the service; there is no flag here that could
    // differ from it.
    return QelElementDevelopService::Instance().GetGameIconStorageData(Info->Id()) != nullptr;
}

bool QelElementDevelopData::IsUnlock() const
{
    // With an UnlockId of -1 the family can be used by its owner alone.
    return IsCollect() || (Info->UnlockId != -1 && QelCommonUnlockService::Instance().IsUnlock(Info->UnlockId));
}

// --- Levels

const QelElementDevelopItemData* QelElementDevelopData::Find(int lv) const
{
    const auto place = mGameIconDataByLevel.find(lv);
    return place == mGameIconDataByLevel.end() ? nullptr : place->second.get();
}

const QelElementDevelopItemData* QelElementDevelopData::FindOrCreate(int lv, int starLv)
{
    // The index operator makes an empty slot for an unknown level, which is filled at once. For a
    // known level starLv is ignored.
    std::unique_ptr<Item>& item = mGameIconDataByLevel[lv];
    if (!item)
        item = CreatElementDevelopItemData(lv, nullptr, starLv);
    return item.get();
}

const QelElementDevelopItemData* QelElementDevelopData::GetCurrLvByGameIconData()
{
    const auto* owned = QelElementDevelopService::Instance().GetGameIconStorageData(Info->Id());
    const auto& stars = QelElementDevelopService::QualityStarInfoData();
    if (!owned || stars.empty())
        return FindOrCreate(1, 1); // every family begins there, whatever the table says
    // The star of the last row is a fallback for levels beyond the table; a level within it keeps
    // its own.
    return FindOrCreate(owned->GameIconLv, stars.back().GetQuality(Info->Quality));
}

const QelElementDevelopItemData* QelElementDevelopData::GetNextLvByGameIconData()
{
    const Item* current = GetCurrLvByGameIconData();
    // The current star is handed on for a level that has no row. Where the table has one, a new
    // star comes from there.
    return current ? FindOrCreate(current->Lv + 1, current->StarLv) : nullptr;
}

std::string QelElementDevelopData::GetName(int starLv, int copy)
{
    // The current level is looked up just for star 0; other stars name their picture without
    // touching the player's record.
    const Item* current = starLv == 0 ? GetCurrLvByGameIconData() : nullptr;
    return Item::IconName(Info->Id(), current ? current->StarLv : starLv, copy);
}

// --- Prices

float QelElementDevelopData::MemberCost(float cost)
{
    // The setting is the share taken off: 0.2 turns a cost of 100 into 80.
    return cost * (1.f - QelCommonService::Instance().GetCommonValue("ElementDevelop_Vip_Float").ToFloat());
}

float QelElementDevelopData::GetVipCost(float cost) const
{
    using enum VipPrivilegeType;
    return QelVipService::Instance().HasPrivilege(VipPrivilegeType_Item_Upgrade_Cost) ? MemberCost(cost) : cost;
}

int QelElementDevelopData::PriceOf(const Item& item) const
{
    // Each level is rounded by itself, after the discount. Two levels at 10.4 therefore cost 20,
    // not 21, and sums have to be built from these rounded prices.
    return Engine::RoundToInt(double(GetVipCost(item.Cost)));
}

int QelElementDevelopData::GetNextPrice()
{
    const Item* next = GetNextLvByGameIconData();
    return next ? PriceOf(*next) : 0;
}

QelElementDevelopData::Bundle QelElementDevelopData::FindAffordable()
{
    const Item* current = GetCurrLvByGameIconData();
    const Item* next = GetNextLvByGameIconData(); // beyond the table it may not have been asked for yet
    Bundle bundle;
    // Find makes no entries, so the walk ends at the first level that has none, even if the gold
    // would reach further.
    for (const Item* item = next; item; item = Find(item->Lv + 1)) {
        const bool isNewStar = item->StarLv != current->StarLv;
        const std::int64_t price = bundle.price + PriceOf(*item);
        // With 250 gold and prices of 100, 120 and 150 the sums are 100, 220 and 370, so two
        // levels for 220 are answered. A new star is let in as the first level, and then stops the
        // walk at the level after it.
        if ((isNewStar && bundle.levels > 0) || Gold() < double(price))
            break;
        bundle = {bundle.levels + 1, price};
    }
    return bundle;
}

// --- Levels with the same star

const std::vector<const QelElementDevelopItemData*>& QelElementDevelopData::GetQualityStepList(int starLv) const
{
    // The answer is a reference, so an unknown star needs an empty list that outlives the call.
    static const std::vector<const Item*> none;
    const auto place = mQualityStep.find(starLv);
    return place == mQualityStep.end() ? none : place->second;
}

int QelElementDevelopData::GetQualityStepLV(int starLv, int lv) const
{
    const auto& step = GetQualityStepList(starLv);
    const auto place = std::ranges::find(step, lv, &Item::Lv);
    if (place != step.end())
        return int(place - step.begin()) + 1;
    // Levels beyond the table count on from the last step: with 60 rows, 10 of them in that step,
    // level 61 gives 61 + 10 - 60 = 11.
    return lv + int(step.size()) - int(QelElementDevelopService::QualityStarInfoData().size());
}

void QelElementDevelopData::SendCollect() const
{
    QelElementDevelopService::Instance().SendGainGameIcon(Info->Id());
}

}
