#include "kit/Base.h"

#include "engine/time/Clock.h"

#include <gtest/gtest.h>

TEST(Base, ResumesAtTheSpeedBeforeThePause)
{
    Kit::Base base("Game", "1.2.3");
    base.SetGameSpeed(2);
    base.Pause();
    base.Pause();
    EXPECT_TRUE(base.IsPaused());
    EXPECT_EQ(Engine::Clock::TimeScale(), 0);
    base.Resume();
    base.Resume();
    EXPECT_EQ(Engine::Clock::TimeScale(), 2);
    base.SetGameSpeed(1);
}
