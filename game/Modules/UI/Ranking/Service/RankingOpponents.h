#pragma once

#include "framework/DataBase/Stored.h"
#include "game/Modules/UI/Ranking/Data/QelRankingStorageData.h"

namespace Lumara {

class RankingPlaces;
class RankNotices;
struct RankingRules;

// When opponents come and send gifts: every now and then while the game runs, and all at once for the time that it
// didn't. Both answer whether anything has changed.
class RankingOpponents
{
public:
    using Record = Qel::Stored<QelRankingStorageData>;

    RankingOpponents(Record& ranking, const RankingRules& rules, const RankingPlaces& places, RankNotices& notices)
        : mRanking(ranking), mRules(rules), mPlaces(places), mNotices(notices)
    {
    }

    void WaitAnew();
    bool PassSecond();
    bool CatchUp(bool isOpen); // newcomers come only while it is

private:
    void Come();
    void SendGifts();

    Record& mRanking;
    const RankingRules& mRules;
    const RankingPlaces& mPlaces;
    RankNotices& mNotices;
    int mSinceNewcomers = 0, mUntilGifts = 0; // seconds
    std::int64_t mLastSecond = 0;             // that the game ran
};

}
