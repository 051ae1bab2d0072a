#include "engine/base/Random.h"
#include "tests/Apart.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <string_view>

// Asked by the memory checks. Their search for leaks misreads the thread storage of the graphics driver, and crashes.
// What was freed is kept for a while to catch whoever still uses it; with the usual 256 MB a test hardly ever finds its
// memory in the processor's cache.
extern "C" const char* __asan_default_options()
{
    return "intercept_tls_get_addr=0:quarantine_size_mb=32";
}

// The driver keeps a few bytes for as long as the program runs.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libgallium";
}

namespace {

// What fails by chance should fail again when somebody looks for it. LUMARA_SEED=7 tries another chance.
class SameChanceEveryTime : public testing::EmptyTestEventListener
{
    void OnTestStart(const testing::TestInfo&) override
    {
        const char* seed = std::getenv("LUMARA_SEED");
        Engine::SeedRandom(seed ? std::strtoull(seed, nullptr, 10) : 1);
    }
};

}

int main(int count, char** arguments)
{
    testing::InitGoogleTest(&count, arguments);
    testing::UnitTest::GetInstance()->listeners().Append(new SameChanceEveryTime);
    const std::string_view way = count > 1 ? arguments[1] : "";
    if (way == "--apart")
        return RunEachApart(Printed::OfFailures);
    if (way == "--watch")
        return RunEachApart(Printed::Always);
    return RUN_ALL_TESTS();
}
