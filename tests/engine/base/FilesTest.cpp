/*
 * Checks on the real file system how files are written, read, listed, thinned out and found in the
 * asset roots. The test framework makes a new fixture for every test, so each starts with a
 * TemporaryFolder of its own. The asset roots are the exception: they are static and remain for
 * later tests in the same process.
 */
#include "engine/base/Files.h"

#include "tests/engine/base/TemporaryFolder.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

class FilesTest : public testing::Test
{
protected:
    TemporaryFolder mFolder;
};

TEST_F(FilesTest, ReplacesWholeFiles)
{
    const std::filesystem::path file = mFolder.Path() / "new/deep/save.json";
    Files::Write(file, "a longer first text");
    // The length is given because the text would otherwise end at its zero byte.
    Files::Write(file, std::string_view("b\0c", 3));
    EXPECT_EQ(Files::Read(file), std::string("b\0c", 3));
    EXPECT_EQ(Files::List(file.parent_path()), std::vector<std::string>{"save.json"}); // nothing left beside it

    // What can't be written leaves the old file as it was.
    std::filesystem::create_directory(file.string() + ".new");
    // The folder just made occupies the name "save.json.new", which Write needs on its way to the
    // real file.
    EXPECT_THROW(Files::Write(file, "lost"), std::runtime_error);
    EXPECT_EQ(Files::Read(file), std::string("b\0c", 3));
}

TEST_F(FilesTest, WritesNowhereElse)
{
    const std::filesystem::path file = mFolder.Path() / "phone.json", other = mFolder.Path() / "of somebody else";
    Files::Write(other, "theirs");
    // A link waits under the name that Write uses on its way; following it would overwrite the
    // other file.
    std::filesystem::create_symlink(other, file.string() + ".new");
    Files::Write(file, "ours");
    EXPECT_EQ(Files::Read(other), "theirs");
    EXPECT_EQ(Files::Read(file), "ours");
    EXPECT_FALSE(std::filesystem::is_symlink(file));
}

TEST_F(FilesTest, KeepsWhatWasUsedLast)
{
    const std::filesystem::path folder = mFolder.Path() / "copies";
    // The digit in the name sets the age: "a/1" is 8 hours old, "b/2" 7, "b/3" 6 and "4" 5. The
    // name "4" has no third character, hence its own case.
    for (const char* name : {"a/1", "b/2", "b/3", "4"}) {
        Files::Write(folder / name, std::string(100, 'x'));
        std::filesystem::last_write_time(folder / name,
                                         std::filesystem::file_time_type::clock::now() -
                                             std::chrono::hours(9 - (name[0] == '4' ? 4 : name[2] - '0')));
    }
    Files::Touch(folder / "a/1");
    // Leaves room for three of the four files of 100 bytes. Touch has made "a/1" the newest, so
    // "b/2" is now the oldest and goes.
    Files::KeepNewest(folder, 300);
    EXPECT_TRUE(Files::Exists(folder / "a/1") && Files::Exists(folder / "b/3") && Files::Exists(folder / "4"));
    EXPECT_FALSE(Files::Exists(folder / "b/2"));
    Files::KeepNewest(mFolder.Path() / "missing", 0);
}

TEST_F(FilesTest, NamesTheFileThatCannotBeRead)
{
    // A missing file and a folder fail alike, with the path in the message.
    for (const std::filesystem::path& path : {mFolder.Path() / "missing.txt", mFolder.Path()}) {
        try {
            Files::Read(path);
            FAIL() << path;
        } catch (const std::runtime_error& error) {
            EXPECT_NE(std::string(error.what()).find(path.string()), std::string::npos) << error.what();
        }
    }
    EXPECT_TRUE(Files::List(mFolder.Path() / "missing").empty());
}

TEST_F(FilesTest, ReadsWhatTheSystemTellsAboutItself)
{
    const std::filesystem::path file = "/sys/devices/system/cpu/online"; // a few digits that claim to be a page
    if (!Files::Exists(file))
        GTEST_SKIP();
    const std::string processors = Files::Read(file);
    EXPECT_TRUE(processors.starts_with('0') && processors.ends_with('\n')) << processors;
}

TEST_F(FilesTest, FindsAssetsInTheFirstRootThatHasThemAndNeverOutside)
{
    const std::filesystem::path first = mFolder.Path() / "first", second = mFolder.Path() / "second";
    Files::Write(first / "Test/a.txt", "first");
    Files::Write(second / "Test/a.txt", "second");
    Files::Write(second / "Test/b.txt", "second");
    Files::Write(mFolder.Path() / "secret.txt", "secret");
    AssetRoots::Add(PROJECT_FOLDER); // comes first in the game too, and for the tests that follow
    AssetRoots::Add(first);
    AssetRoots::Add(second);

    EXPECT_EQ(AssetRoots::Find("Test/a.txt"), first / "Test/a.txt");
    EXPECT_EQ(AssetRoots::Find("Test/b.txt"), second / "Test/b.txt");
    const std::string absolute = (mFolder.Path() / "secret.txt").string();
    // The last three lead to a file that exists, so it is leaving the root that gets them refused.
    for (const std::string& path : {std::string("Test"), std::string("Test/c.txt"), std::string(""),
                                    std::string("../secret.txt"), std::string("Test/../../secret.txt"), absolute})
        EXPECT_EQ(AssetRoots::Find(path), std::nullopt) << path;
}

}
