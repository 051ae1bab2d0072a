#pragma once

#include "engine/base/Ref.h"
#include "game/Modules/UI/ElementDevelop/Data/QelElementDevelopItemData.h"

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

namespace Lumara {

// A family of goods that the player develops. There is one for each row of the table, whether the player owns it or
// not. Levels have no end: beyond the table of stars they keep the last ones.
class QelElementDevelopData : public Engine::Object
{
public:
    using Item = QelElementDevelopItemData;

    const QelElementDevelopSeriesInfo* Info = nullptr;
    int QuickUpgradeAnimStatus = 0; // what its cell has to play: 1 a new level, 2 a new star

    void InitData(const QelElementDevelopSeriesInfo& info);

    bool IsCollect() const;
    bool IsUnlock() const; // the player may use it: it is owned, or open to everybody by now

    // --- Levels. One that isn't owned is at level 1. An entry stays the same for good.
    const Item* GetCurrLvByGameIconData();
    const Item* GetNextLvByGameIconData();
    std::string GetName(int starLv, int copy); // its picture; star 0 for the current one

    // --- Prices in gold
    static float MemberCost(float cost); // less than others pay
    float GetVipCost(float cost) const;  // what this player pays
    int GetNextPrice();                  // of the next level, as it is paid
    // How many levels the player can pay for at once, and what they cost. The next star is bought by itself.
    int CheckCostIsUpLvCount() { return FindAffordable().levels; }
    float CheckCostIsUpLvCost() { return float(FindAffordable().price); }

    // --- Levels with the same star
    const std::vector<const Item*>& GetQualityStepList(int starLv) const;
    int GetQualityStepLV(int starLv, int lv) const; // which of them a level is, from 1

    void SendCollect() const; // gives it to the player

private:
    struct Bundle
    {
        int levels = 0;
        std::int64_t price = 0;
    };

    Bundle FindAffordable();
    std::unique_ptr<Item> CreatElementDevelopItemData(int lv, const QelQualityStarInfoData* star, int starLv) const;
    const Item* Find(int lv) const;
    const Item* FindOrCreate(int lv, int starLv);
    int PriceOf(const Item& item) const;

    std::map<int, std::unique_ptr<Item>> mGameIconDataByLevel;
    std::map<int, std::vector<const Item*>> mQualityStep;
};

}
