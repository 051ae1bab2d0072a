#include "engine/base/Random.h"

#include <gtest/gtest.h>
#include <limits>
#include <set>

using namespace Engine;

TEST(RandomTest, StaysBetweenItsBounds)
{
    SeedRandom(1);
    EXPECT_EQ(RandomInt(3, 3), 3);
    EXPECT_EQ(RandomInt(5, 2), 5);
    std::set<int> seen;
    for (int i = 0; i < 200; ++i) {
        seen.insert(RandomInt(-1, 2));
        const float number = RandomFloat(2, 2.5f);
        EXPECT_TRUE(number >= 2 && number <= 2.5f) << number;
        RandomInt(std::numeric_limits<int>::min(), std::numeric_limits<int>::max());
    }
    EXPECT_EQ(seen, (std::set<int>{-1, 0, 1}));
}

TEST(RandomTest, SameSeedSameGame)
{
    const auto play = [] {
        SeedRandom(7);
        std::vector<int> cards = {1, 2, 3, 4, 5, 6, 7, 8};
        Shuffle(cards);
        cards.push_back(RandomInt(0, 1000000));
        return cards;
    };
    const std::vector<int> first = play();
    EXPECT_EQ(first, play());
    EXPECT_EQ(std::set<int>(first.begin(), first.end() - 1).size(), 8u);
}
