#include "engine/base/Quaternion.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(Quaternion, TurnsComeBackFromIt)
{
    const Vec4 quarter = ToQuaternion({0, 0, 90});
    EXPECT_NEAR(quarter.z, std::sqrt(0.5f), 1e-6f);
    EXPECT_NEAR(quarter.w, std::sqrt(0.5f), 1e-6f);
    for (const Vec3 turn : {Vec3{0, 0, 0}, Vec3{0, 0, -135}, Vec3{30, -50, 110}, Vec3{-170, 60, 5}}) {
        const Vec3 back = ToDegrees(ToQuaternion(turn));
        EXPECT_NEAR(back.x, turn.x, 0.01f);
        EXPECT_NEAR(back.y, turn.y, 0.01f);
        EXPECT_NEAR(back.z, turn.z, 0.01f);
    }
}
