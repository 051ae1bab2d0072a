#include <gtest/gtest.h>

#ifdef __SANITIZE_ADDRESS__
// The leak check misreads the thread storage of the graphics driver, and crashes.
extern "C" const char* __asan_default_options()
{
    return "intercept_tls_get_addr=0";
}
#endif

int main(int count, char** arguments)
{
    testing::InitGoogleTest(&count, arguments);
    return RUN_ALL_TESTS();
}
