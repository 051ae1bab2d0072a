/*
 * Starts a headless game on a fresh data folder with an unknown layout and expects the constructor
 * to throw std::runtime_error.
 */
#include "host/Game.h"

#include "tests/engine/base/TemporaryFolder.h"

#include <gtest/gtest.h>
#include <stdexcept>

namespace {

TEST(GameTest, SaysThatALayoutIsMissing)
{
    const TemporaryFolder folder;
    Host::Options options;
    options.isHeadless = true;
    options.data = folder.Path();
    options.layout = "Common/Shete";
    EXPECT_THROW(Host::Game{options}, std::runtime_error);
}

}
