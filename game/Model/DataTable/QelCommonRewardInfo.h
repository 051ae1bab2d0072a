#pragma once

#include "framework/Model/QelModelBase.h"
#include "game/Model/DataTable/NumberedColumns.h"

namespace Lumara {

// A bundle of up to three groups of rewards; other tables name it by its id.
class QelCommonRewardInfo : public Qel::QelModelBase
{
public:
    std::string Reward0, Reward1, Reward2;
    MEMBERS(QelCommonRewardInfo, Reward0, Reward1, Reward2)

    // By the number in the column's name, and by place from 0. Throw where there is none.
    const std::string& GetReward(int id) const { return Rewards().Get(id); }
    const std::string& GetRewardAt(int index) const { return Rewards().GetAt(index); }
    int RewardCount() const { return Rewards().Count(); }

private:
    NumberedColumns<std::string, 3> Rewards() const { return {"Reward", 0, {&Reward0, &Reward1, &Reward2}}; }
};

}
