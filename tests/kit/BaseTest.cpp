/*
 * Checks that pausing keeps the speed of the game, and that a frame goes no further once a module
 * has shut the game down.
 */
#include "kit/Base.h"

#include "engine/time/Clock.h"
#include "engine/time/Timer.h"
#include "kit/Frame.h"

#include <gtest/gtest.h>

TEST(Base, ResumesAtTheSpeedBeforeThePause)
{
    Kit::Base base("Game", "1.2.3");
    base.SetGameSpeed(2);
    base.Pause();
    // The second pause must not take 0 for the speed to go back to.
    base.Pause();
    EXPECT_TRUE(base.IsPaused());
    EXPECT_EQ(Engine::Clock::TimeScale(), 0);
    base.Resume();
    base.Resume();
    EXPECT_EQ(Engine::Clock::TimeScale(), 2);
    // The time scale outlives this test.
    base.SetGameSpeed(1);
}

TEST(Frame, IsOverWithTheGame)
{
    struct End : Kit::Module
    {
        void Update(float, float) override { Kit::Modules::Shutdown(Kit::ShutdownType::Restart); }
    };
    Kit::Modules::Add<End>();
    bool goesOn = false;
    Engine::Scope game;
    Engine::Timer::AfterReal(0, {&game, [&goesOn] { goesOn = true; }});
    Kit::Frame::Run(1);
    EXPECT_FALSE(goesOn);
}
