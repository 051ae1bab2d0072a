/*
 * Finds the chosen tests by letting the test framework list them, then forks a child for one test
 * at a time and waits for it. ChosenTests supplies the names, Passes forks and judges the exit
 * status, and RunHere is the child's whole life. Output to be kept goes to a temporary file that
 * both processes share, so the parent can show it after a failure.
 */
#include "tests/Apart.h"

#include "tests/engine/base/TemporaryFolder.h"

#include <array>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <gtest/gtest.h>
#include <string>
#include <sys/wait.h>
#include <unistd.h>
#include <vector>

// Part of the memory checks, where they are on. Answers whether something leaks.
extern "C" int __lsan_do_recoverable_leak_check() __attribute__((weak));

namespace {

// Whoever lists tests also chooses them, by name and part.
std::vector<std::string> ChosenTests()
{
    const int console = ::dup(STDOUT_FILENO), nowhere = ::open("/dev/null", O_WRONLY);
    ::dup2(nowhere, STDOUT_FILENO);
    GTEST_FLAG_SET(list_tests, true);
    [[maybe_unused]] const int listed = RUN_ALL_TESTS();
    GTEST_FLAG_SET(list_tests, false);
    // Flushed while stdout still leads nowhere, or the buffered list would reach the console.
    std::fflush(stdout);
    ::dup2(console, STDOUT_FILENO);
    ::close(console);
    ::close(nowhere);

    std::vector<std::string> names;
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    for (int i = 0; i < all.total_test_suite_count(); ++i) {
        const testing::TestSuite& suite = *all.GetTestSuite(i);
        for (int j = 0; j < suite.total_test_count(); ++j) {
            const testing::TestInfo& test = *suite.GetTestInfo(j);
            if (test.should_run())
                names.push_back(std::string(suite.name()) + "." + test.name());
        }
    }
    return names;
}

[[noreturn]] void RunHere(const std::string& name, Printed printed, std::FILE* kept,
                          const std::filesystem::path& folder)
{
    constexpr unsigned MostSeconds = 300;
    ::setenv("TMPDIR", folder.c_str(), 1);
    ::dup2(::fileno(kept), STDERR_FILENO);
    if (printed == Printed::OfFailures) {
        ::dup2(::fileno(kept), STDOUT_FILENO);
        ::alarm(MostSeconds); // whoever watches may wait
    }
    for (const char* part : {"GTEST_TOTAL_SHARDS", "GTEST_SHARD_INDEX"})
        ::unsetenv(part); // it has been chosen
    GTEST_FLAG_SET(filter, name);
    // The leak check is a null pointer where it isn't linked in, and it runs only after a pass.
    const bool isWrong =
        RUN_ALL_TESTS() != 0 || (__lsan_do_recoverable_leak_check && __lsan_do_recoverable_leak_check() != 0);
    // _Exit flushes no streams. It runs no destructors either, so the parent's TemporaryFolder
    // isn't destroyed a second time in the copy.
    std::fflush(nullptr);
    std::_Exit(isWrong); // tidying up the whole program would take half a second more
}

void Show(std::FILE* kept)
{
    std::array<char, 4096> some;
    // The child's writing has moved the shared file position to the end.
    std::rewind(kept);
    while (const std::size_t size = std::fread(some.data(), 1, some.size(), kept))
        std::fwrite(some.data(), 1, size, stdout);
}

bool Passes(const std::string& name, Printed printed)
{
    if (printed == Printed::Always)
        std::printf("%s\n", name.c_str());
    const TemporaryFolder folder;
    std::FILE* kept = std::tmpfile();
    // Text still buffered at the fork could be printed by both processes.
    std::fflush(stdout);
    const ::pid_t copy = ::fork();
    if (copy == 0)
        RunHere(name, printed, kept, folder.Path());
    int status = 0;
    ::waitpid(copy, &status, 0);
    if (status != 0)
        Show(kept);
    // A test that outlasts the alarm in RunHere ends up here too.
    if (WIFSIGNALED(status))
        std::printf("%s was ended: %s\n", name.c_str(), ::strsignal(WTERMSIG(status)));
    std::fclose(kept);
    return status == 0;
}

}

int RunEachApart(Printed printed)
{
    const std::vector<std::string> names = ChosenTests();
    std::vector<std::string> failed;
    for (const std::string& name : names) {
        if (!Passes(name, printed))
            failed.push_back(name);
    }
    std::printf("%zu of %zu tests passed\n", names.size() - failed.size(), names.size());
    for (const std::string& name : failed)
        std::printf("FAILED: %s\n", name.c_str());
    // Having no tests to run counts as a failure.
    return names.empty() || !failed.empty();
}
