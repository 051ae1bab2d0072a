/*
 * Checks colours written as hexadecimal text, where the order matters: ToString and FromString put
 * alpha first, the texts with a # put it last.
 */
#include "framework/Util/QelColorUtils.h"

#include <gtest/gtest.h>

using namespace Qel;
using Engine::Color;

TEST(QelColorUtilsTest, AlphaComesFirst)
{
    EXPECT_EQ(QelColorUtils::ToString({1, 0, 0, 1}), "FFFF0000");
    // Without digits for alpha it is 0, not 1.
    EXPECT_EQ(QelColorUtils::FromString("FF0000"), (Color{1, 0, 0, 0}));
    EXPECT_THROW(QelColorUtils::FromString("red"), std::invalid_argument);
    // Puts each byte value into all four channels, so a rounding error in one of them would show.
    for (std::uint32_t value = 0; value < 256; ++value)
        ASSERT_EQ(QelColorUtils::ToInt(QelColorUtils::FromInt(value * 0x01010101)), value * 0x01010101);
}

TEST(QelColorUtilsTest, ReadsColoursAsLayoutsWriteThem)
{
    EXPECT_EQ(QelColorUtils::TryParseHtmlString("#F00"), QelColorUtils::RGBA(255, 0, 0, 255));
    EXPECT_EQ(QelColorUtils::TryParseHtmlString("#0000FF33"), QelColorUtils::RGBA(0, 0, 255, 51));
    EXPECT_EQ(QelColorUtils::TryParseHtmlString("white"), QelColorUtils::defaultColor);
    // What can't be read gives transparent black here, whereas FromString throws.
    EXPECT_EQ(QelColorUtils::TryParseHtmlString("#12"), (Color{0, 0, 0, 0}));
    EXPECT_EQ(QelWrapColorUtility::WrapColor("12", {1, 0, 0, 0.2f}), "<color=#FF000033>12</color>");
}
