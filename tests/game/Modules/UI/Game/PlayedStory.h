#pragma once

#include "tests/game/PlayedGame.h"

#include <limits>

namespace Lumara {
class QelPhotoMainData;
}

// How a level went, in threes and in the seconds of a calm player.
struct Course
{
    int board = 0;
    int all = 0, merged = 0;
    int untilStar = 0; // merged by the player's own hand until the first star
    int stars = 0;
    float points = 0, asked = 0;
    float sorting = 0, film = 0, clock = 0;

    bool IsWon() const { return stars == 3; }
};

// With what somebody comes to a board.
struct Visit
{
    float move = 2; // seconds that one takes
    float clock = std::numeric_limits<float>::infinity();
    int rockets = 0; // in threes
};

// The story's levels as designers made them, without a screen: a hand that plans clears the boards, and goods, boosts,
// stars and gold count as in the game.
class PlayedStory : public PlayedGame
{
public:
    static constexpr int Games = 5; // that were played on each board, by the same hand

protected:
    void SetUp() override;
    Kit::Tables& Tables() const override;

    static const Lumara::QelPhotoMainData& PlaceOf(int level); // whose turn it is
    static Course Play(int level, const Lumara::QelPhotoMainData& place, int game, const Visit& visit = {});
    // In its own place, with what a streak brings and the first guides have everybody try.
    static Course PlayWithBoosts(int level, int game = 0, float move = Visit().move);
    // As the game has it: on the board whose turn it is, by its clock, and with all that comes of it.
    static Course Try(const Lumara::QelPhotoMainData& place, float move);
    // What follows on a level, also for somebody whose friend finishes it.
    static void GoOn(bool isWon);
    // Puts all gold into goods before every so many levels, or never.
    static void VisitGoods(int level, int levelsBetween);
};
