#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// Something that can be bought, whatever it is paid with.
class QelShopInfo : public Qel::QelModelBase
{
public:
    bool IsOneDiscount = false; // may be discounted again after a purchase
    std::string BelongTo;       // the discounted versions of this item
    std::string SceneId;        // the place of the video that pays for it
    int Reward = 0;             // CommonRewardInfo
    int CostType = 0;           // 1 money, 2 free, 3 gold, 4 video, 5 gold or video, 6 diamonds
    int CostTypeIcon = 0;
    float Cost = 0;
    int LimitCount = 0; // 0 for no limit
    bool Reset = false; // begins anew each day
    std::string Module, AppIcon;
    int StateType = 0; // 1 new, 2 hot
    std::string TitleName;
    int Discount = 0;      // per cent
    int CellType = 0;      // 1 free, 2 gift, 3 gold, 4 diamonds, 5 prop, 6 discounted gift
    std::string CellStyle; // the cell it is shown with; empty where the shop page doesn't show it
    int Platform = 0;      // 1 for the shop page
    int Sort = 0;
    MEMBERS(QelShopInfo, IsOneDiscount, BelongTo, SceneId, Reward, CostType, CostTypeIcon, Cost, LimitCount, Reset,
            Module, AppIcon, StateType, TitleName, Discount, CellType, CellStyle, Platform, Sort)
};

}
