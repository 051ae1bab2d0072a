/*
 * Checks the device's id, time zone, language and opening of web pages by changing what they
 * depend on: the persistent folder and environment variables. The folder is a setting of the whole
 * process, so the test that changes it puts it back at the end. For web pages, a small script
 * plays the browser and logs its arguments.
 */
#include "engine/base/Device.h"

#include "engine/base/Files.h"
#include "tests/engine/base/TemporaryFolder.h"
#include "tests/engine/base/Variable.h"

#include <chrono>
#include <cstdlib>
#include <gtest/gtest.h>
#include <thread>

using namespace Engine;

namespace {

TEST(DeviceTest, KeepsItsIdWithThePlayersData)
{
    const std::filesystem::path before = Folders::Persistent();
    const TemporaryFolder one, other;
    Folders::SetPersistent(one.Path());
    const std::string id = Device::Id();
    Folders::SetPersistent(other.Path());
    EXPECT_NE(Device::Id(), id);
    Folders::SetPersistent(one.Path());
    EXPECT_EQ(Device::Id(), id);
    EXPECT_EQ(id.size(), 32u);
    Folders::SetPersistent(before);
}

TEST(DeviceTest, KnowsSummerTime)
{
    // In this notation -1 means one hour east of Greenwich, and summer time lasts from March to
    // October.
    const Variable zone("TZ", "CET-1CEST,M3.5.0,M10.5.0/3");
    EXPECT_EQ(Device::TimeZoneOffset(1705320000), 3600); // January 2024
    EXPECT_EQ(Device::TimeZoneOffset(1721044800), 7200); // July 2024
}

TEST(DeviceTest, TellsTheLanguage)
{
    // Emptied because it can outrank LANG.
    const Variable languages("LANGUAGE", "");
    const std::pair<const char*, const char*> cases[] = {
        {"zh_CN.UTF-8", "zh-CN"}, {"de", "de"}, {"C", "en"}, {"", "en"}};
    for (const auto& [setting, language] : cases) {
        const Variable lang("LANG", setting);
        EXPECT_EQ(Device::Language(), language) << setting;
    }
}

TEST(DeviceTest, OpensWebPagesAndNothingElse)
{
    const TemporaryFolder folder;
    const std::filesystem::path browser = folder.Path() / "xdg-open", log = folder.Path() / "log";
    // Logs the number of arguments and then each of them, so an address that a shell had split or
    // expanded would show.
    Files::Write(browser, "#!/bin/sh\nprintf '%s|' \"$#\" \"$@\" > '" + log.string() + "'\n");
    std::filesystem::permissions(browser, std::filesystem::perms::owner_all);
    const Variable path("PATH", folder.Path().string() + ":" + std::getenv("PATH"));

    for (const char* address : {"", "file:///etc/passwd", "javascript:alert(1)", "--help", "https://a b", "httpx://a"})
        EXPECT_FALSE(Device::OpenUrl(address)) << address;

    const std::string address = "https://example.org/?a=$(id)&b='\";";
    EXPECT_TRUE(Device::OpenUrl(address));
    const std::string expected = "1|" + address + "|";
    // The log may come later than the answer of OpenUrl, so it is awaited for about 30 seconds.
    for (int i = 0; i < 3000 && !(Files::Exists(log) && Files::Read(log) == expected); ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_EQ(Files::Read(log), expected);
}

}
