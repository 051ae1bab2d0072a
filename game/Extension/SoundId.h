#pragma once

namespace Lumara {

// The rows of SoundInfo that the game asks for, called like their scores.
enum class SoundId : int
{
    None = 0,
    FirstMusic = 1,
    LastMusic = 6,
    Button = 7,
    PickUp = 8,
    PutBack = 9,
    PutDown = 10,
    Merge = 11,
    ShelfFalls = 12,
    BoardReady = 13,
    LockLoosens = 14,
    FamilyGrows = 15,
    FirstCombo = 16, // one for each step of the scale
    LastCombo = 26,
    LevelWon = 27,
    LevelLost = 28,
    ClockWarns = 29,
    WandLeaves = 30,
    WandLands = 31,
    TimeFreezes = 32,
    Magic = 33,
    Shuffle = 34,
    RocketHits = 35,
    RocketStarts = 36,
    CoinLeaves = 37,
    CoinArrives = 38,
    FirstPraise = 39,
    LastPraise = 45,
    Reward = 46,
    PhotoWakes = 47,
    TaskDone = 48,
    TaskClaimed = 49,
    PointArrives = 50
};

}
