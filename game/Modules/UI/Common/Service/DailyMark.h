#pragma once

#include "game/Modules/UI/Common/Data/RedPointType.h"

#include <string>

namespace Lumara {

// The mark on an offer at which the player hasn't looked today.
//
//     DailyMark mMark{"DailyGift_Time", RedPointType::DailyGift_RedPoint};
//
//     mMark.Refresh(); // when the game starts
//     mMark.Seen();    // when its form opens
class DailyMark
{
public:
    DailyMark(std::string key, RedPointType mark) : mKey(std::move(key)), mMark(mark) {}

    void Refresh(bool isOffered = true) const;
    void Seen() const;

private:
    std::string mKey; // when he last looked
    RedPointType mMark;
};

}
