#pragma once

#include "framework/Model/QelModelBase.h"
#include "game/Model/DataTable/NumberedColumns.h"

namespace Lumara {

// A wheel of fortune with seven sectors. A sector is a list: kind of prop, lowest count, one above the highest, chance.
class QelWheelTurnInfo : public Qel::QelModelBase
{
public:
    int UI = 0; // 0 free, 2 diamonds, 2000 with a family of goods
    std::vector<int> Reward0, Reward1, Reward2, Reward3, Reward4, Reward5, Reward6;
    int GrandPrize = 0; // the draw that surely wins a family; -1 for none
    std::string TitleName;
    int MaxCount = 0; // draws of the big purchase
    int MinCount = 0; // draws of the small one
    int ManyShopId = 0, OnceShopId = 0;
    MEMBERS(QelWheelTurnInfo, UI, Reward0, Reward1, Reward2, Reward3, Reward4, Reward5, Reward6, GrandPrize, TitleName,
            MaxCount, MinCount, ManyShopId, OnceShopId)

    // By the number in the column's name, and by place from 0. Throw where there is none.
    const std::vector<int>& GetReward(int id) const { return Rewards().Get(id); }
    const std::vector<int>& GetRewardAt(int index) const { return Rewards().GetAt(index); }
    int RewardCount() const { return Rewards().Count(); }

private:
    NumberedColumns<std::vector<int>, 7> Rewards() const
    {
        return {"Reward", 0, {&Reward0, &Reward1, &Reward2, &Reward3, &Reward4, &Reward5, &Reward6}};
    }
};

}
