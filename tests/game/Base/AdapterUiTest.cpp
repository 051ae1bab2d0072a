#include "game/Base/AdapterUi.h"

#include <gtest/gtest.h>

using Engine::Vec2;

TEST(AdapterUiTest, NothingIsCutOffOnAnyScreen)
{
    for (const auto& [screen, canvas] :
         {std::pair{Vec2{1080, 1920}, Vec2{1080, 1920}}, {{540, 1200}, {1080, 2400}}, {{1536, 2048}, {1440, 1920}}})
        EXPECT_EQ(Lumara::AdapterUi::CanvasFor(screen), canvas) << screen.x << " x " << screen.y;
}
