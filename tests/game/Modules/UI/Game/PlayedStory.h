#pragma once

#include "tests/game/PlayedGame.h"

namespace Lumara {
class QelPhotoMainData;
}

// How a level went, in threes and in the seconds of a calm player.
struct Course
{
    int all = 0, merged = 0;
    int untilStar = 0; // merged by the player's own hand until the first star
    int stars = 0;
    float points = 0, asked = 0;
    float sorting = 0, film = 0, clock = 0;

    bool IsWon() const { return stars == 3; }
};

// The story's levels as designers made them, without a screen: a hand that plans clears the boards, and goods, boosts,
// stars and gold count as in the game.
class PlayedStory : public PlayedGame
{
public:
    static constexpr int Games = 5; // that were played on each board, by the same hand

protected:
    Kit::Tables& Tables() const override;

    static const Lumara::QelPhotoMainData& PlaceOf(int level); // whose turn it is
    static Course Play(int level, const Lumara::QelPhotoMainData& place, int game, int rockets = 0);
    // In its own place, with what a streak brings and the first guides have everybody try.
    static Course PlayWithBoosts(int level, int game = 0);
    // What follows on a level, also for somebody whose friend finishes it.
    static void GoOn(bool isWon);
    // Puts all gold into goods before every so many levels, or never.
    static void VisitGoods(int level, int levelsBetween);
};
