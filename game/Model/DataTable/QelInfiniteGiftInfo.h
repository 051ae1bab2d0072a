#pragma once

#include "framework/Model/QelModelBase.h"

namespace Lumara {

// A step of the chain offer, or a reward that steps in when a photo step has no photographs left to give.
class QelInfiniteGiftInfo : public Qel::QelModelBase
{
public:
    bool IsSpare = false;
    int BuyType = 0; // 1 bought, 2 free, 3 for videos
    int Cost = 0;    // the shop item, or the number of videos
    bool IsPhoto = false;
    std::string Reward; // a JSON list
    int SpareId = 0;    // the row that steps in; 0 for none
    MEMBERS(QelInfiniteGiftInfo, IsSpare, BuyType, Cost, IsPhoto, Reward, SpareId)
};

}
