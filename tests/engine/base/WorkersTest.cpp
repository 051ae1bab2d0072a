#include "engine/base/Workers.h"

#include <atomic>
#include <gtest/gtest.h>
#include <memory>
#include <stdexcept>
#include <thread>

using namespace Engine;

TEST(WorkersTest, HandsBackOnTheMainThreadToWhoeverStillLives)
{
    Object owner;
    auto gone = std::make_unique<Object>();
    const std::thread::id here = std::this_thread::get_id();
    std::atomic<int> jobs = 0;
    int answers = 0, lost = 0;
    const auto job = [&] { jobs += std::this_thread::get_id() != here; };
    const auto then = [&] { answers += std::this_thread::get_id() == here; };
    for (int i = 0; i < 50; ++i)
        Workers::Run(job, {&owner, then});
    Workers::Run([] { throw std::runtime_error("expected in this test"); }, {&owner, then});
    Workers::Run(job, {gone.get(), [&] { ++lost; }});
    gone.reset();

    Workers::Finish();
    EXPECT_EQ(jobs, 51);
    EXPECT_EQ(answers, 0); // not before the main loop asks
    Workers::Update();
    EXPECT_EQ(answers, 51);
    EXPECT_EQ(lost, 0);
}
