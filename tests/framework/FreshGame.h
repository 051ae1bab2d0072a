#pragma once

#include "framework/DataBase/QelSettingHelper.h"

#include <filesystem>
#include <gtest/gtest.h>

// A game that was just started: a player's folder of its own, settings, and a clock that only the test moves.
class FreshGame : public testing::Test
{
protected:
    FreshGame();
    void SetUp() override;
    void TearDown() override;

    // Saves, ends the game and starts it again with what was stored.
    void Restart();
    virtual void WhileClosed() {} // what happens meanwhile

    static constexpr std::int64_t Noon = 1'772'337'600'000; // 2026-03-01 12:00 on the game's calendar, a Sunday

private:
    void Start();
    void End();

    std::filesystem::path mFolder;
};
