/*
 * Checks which memory sizes lower the level and which screens get a smaller size to draw in.
 */
#include "framework/Toolbox/Util/QelDynamicSetResolution.h"

#include <gtest/gtest.h>

using namespace Qel;
using Engine::Vec2;

TEST(QelDynamicSetResolutionTest, OnlyPhonesWithLittleMemoryAndManyPixelsDrawFewer)
{
    using R = QelDynamicSetResolution;
    EXPECT_EQ(R::LevelFor(2048, RAMRunLevel::Default), RAMRunLevel::RAM1G);
    EXPECT_EQ(R::LevelFor(4097, RAMRunLevel::Default), RAMRunLevel::Default);

    // This screen and the next shrink by 0.75 and keep their shape; an empty Vec2 further down
    // means no new size.
    EXPECT_EQ(R::TargetFor({1080, 1920}, {1440, 3200}), (Vec2{1080, 2400}));
    EXPECT_EQ(R::TargetFor({720, 1920}, {1440, 2560}), (Vec2{1080, 1920}));
    EXPECT_EQ(R::TargetFor({1080, 1920}, {1080, 2400}), Vec2());
    EXPECT_EQ(R::TargetFor({1080, 1920}, {}), Vec2()); // no screen at all
}
