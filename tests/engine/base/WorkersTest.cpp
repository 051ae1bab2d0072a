#include "engine/base/Workers.h"

#include <atomic>
#include <chrono>
#include <gtest/gtest.h>
#include <memory>
#include <stdexcept>
#include <thread>
#include <vector>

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

TEST(WorkersTest, HandsBackInTheOrderOfTheCallsWhoeverWasFaster)
{
    Object owner;
    std::vector<int> order;
    for (int i = 0; i < 8; ++i)
        Workers::Run([i] { std::this_thread::sleep_for(std::chrono::milliseconds(i % 2 ? 0 : 5)); },
                     {&owner, [i, &order] { order.push_back(i); }});
    Workers::Finish();
    Workers::Update();
    EXPECT_EQ(order, (std::vector{0, 1, 2, 3, 4, 5, 6, 7}));
}
