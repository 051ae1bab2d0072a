/*
 * Lets a child process jump eight hours ahead in boot time and checks that the clock has counted
 * them.
 */
#include "engine/time/Clock.h"

#include <cstdio>
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sched.h>
#include <sys/wait.h>
#include <unistd.h>

using Engine::Clock;

namespace {

// Moves this process, which must have one thread only, to a place where the device has slept through the night. False
// where that isn't allowed.
bool Sleep(int seconds)
{
    // This moves only later children into the new time, not the caller, which is why setns
    // follows. The offset must be written before anybody enters.
    if (::unshare(CLONE_NEWTIME) != 0)
        return false;
    std::FILE* offsets = std::fopen("/proc/self/timens_offsets", "w");
    if (!offsets)
        return false;
    std::fprintf(offsets, "boottime %d 0", seconds);
    // The text may reach the kernel only on closing, so a refusal shows here.
    return std::fclose(offsets) == 0 && ::setns(::open("/proc/self/ns/time_for_children", O_RDONLY), 0) == 0;
}

TEST(ClockTest, GoesOnWhileTheDeviceSleeps)
{
    enum Answer
    {
        Right,
        Wrong,
        NotAllowed
    };
    constexpr int Night = 8 * 3600;
    // The child has a single thread, as setns demands, and keeps the jump away from other tests.
    const ::pid_t sleeper = ::fork();
    if (sleeper == 0) {
        Clock::Simulate(false);
        const double evening = Clock::SecondsSinceStart();
        if (!Sleep(Night))
            ::_exit(NotAllowed);
        // Close to 0 if the clock stood still during sleep.
        const double slept = Clock::SecondsSinceStart() - evening;
        ::_exit(slept >= Night && slept < Night + 60 ? Right : Wrong);
    }
    int status = 0;
    ASSERT_EQ(::waitpid(sleeper, &status, 0), sleeper);
    ASSERT_TRUE(WIFEXITED(status));
    if (WEXITSTATUS(status) == NotAllowed)
        GTEST_SKIP() << "only root may move clocks";
    EXPECT_EQ(WEXITSTATUS(status), Right);
}

}
