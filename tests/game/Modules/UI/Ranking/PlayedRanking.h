/*
 * Brings the shop's fixture on to a ranking under way: it levels the player up to at least 8,
 * starts the ranking and selects series 2. The helpers reach the one service instance, its boards,
 * its gifts and the player's tickets, so a test reads and changes that state directly.
 */
#pragma once

#include "game/Model/DataTable/QelRankingGiftInfo.h"
#include "game/Modules/UI/Ranking/Service/QelRankingService.h"
#include "tests/game/Modules/UI/Shop/PlayedShop.h"

// A ranking that has begun, and a player who has reached it.
class PlayedRanking : public PlayedShop
{
protected:
    static constexpr int Series = 2;

    void SetUp() override
    {
        PlayedShop::SetUp();
        while (Player().GetLevel() < 8)
            Player().LevelUp();
        Ranking().StartActivity();
        Ranking().SetCurSelectSeriesId(Series);
    }

    static Lumara::QelRankingService& Ranking() { return Lumara::QelRankingService::Instance(); }
    static Lumara::QelSeriesRankingData& Board(int series = Series) { return *Ranking().GetSeriesRankingData(series); }
    static const auto& Gifts() { return Ranking().GetRankRewardList(Lumara::RankingRewardE::Rank_Gift); }
    // Takes the first gift with that value and throws if there is none.
    static const Lumara::QelRankingGiftInfo& Gift(int value)
    {
        for (const Lumara::QelRankingGiftInfo* gift : Gifts())
            if (gift->GiftValue == value)
                return *gift;
        throw std::runtime_error("no gift is worth " + std::to_string(value));
    }
    static void Tickets(int count) { Player().SetProp(Lumara::PropEnumType::Ranking_Score, count); }
    static int Tickets() { return Player().GetProp(Lumara::PropEnumType::Ranking_Score); }

    // The game runs, and nobody does anything.
    static void PlayMinutes(int minutes)
    {
        // Ten minutes become 600 steps, each moving the clock by a second before UpdataTimes()
        // runs.
        for (int second = 0; second < minutes * 60; ++second) {
            PassHours(1. / 3600);
            Ranking().UpdataTimes();
        }
    }
};
