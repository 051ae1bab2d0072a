#pragma once

#include "engine/base/Type.h"

namespace Lumara {

// Somebody in the ranking of a series.
struct RankingUserData
{
    std::string Id; // of an opponent the name
    float GiftValue = 0;
    int Head = 0;
    int AddScoreWeight = 0; // above 0 for an opponent who still sends gifts
    int Level = 0;
    std::string Name;
    bool IsMe = false;

    int Score() const; // as everybody sees it

    MEMBERS(RankingUserData, Id, GiftValue, Head, AddScoreWeight, Level, Name, IsMe)
};

// The ranking of a series as it is stored. Its order is that of the last time somebody looked.
struct SeriesRankingStorage
{
    int CurrGiftValue = 0;                // always 0
    std::int64_t UserTopOneStartTime = 0; // since when the player leads; 0 while he doesn't
    std::vector<RankingUserData> RankingUserDataList;

    MEMBERS(SeriesRankingStorage, CurrGiftValue, UserTopOneStartTime, RankingUserDataList)
};

}
