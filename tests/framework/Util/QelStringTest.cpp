#include "framework/Util/QelStringUtils.h"

#include "engine/base/Crypto.h"
#include "engine/base/Files.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Util/QelTimeUtils.h"
#include "tests/framework/FreshGame.h"

using namespace Qel;

class QelStringTest : public FreshGame
{
};

TEST_F(QelStringTest, WritesDurations)
{
    struct Case
    {
        std::int64_t second;
        const char *hours, *minutes, *days, *shortDays;
    };
    const Case cases[] = {
        {90061, "25:01:01", "01:01", "1D 01:01:01", "1d 01h"},
        {3725, "01:02:05", "02:05", "0D 01:02:05", "0d 01h"},
        {360000, "100:00:00", "00:00", "4D 04:00:00", "4d 04h"},
        {-5, "00:00:00", "00:00", "0D 00:00:00", "0d 00h"},
    };
    for (const Case& c : cases) {
        EXPECT_EQ(QelString::GetHourAndMinAndSec(c.second), c.hours);
        EXPECT_EQ(QelString::GetMinAndSec(c.second), c.minutes);
        EXPECT_EQ(QelString::GetDayAndHourAndMinAndSec(c.second), c.days);
        EXPECT_EQ(QelString::GetDayAndHourAndMinAndSec2(c.second), c.shortDays);
    }
}

TEST_F(QelStringTest, CountsDownToTheEndOfDayWeekAndMonth)
{
    QelTimeUtils::SetNetTimeMillis(QelTimeUtils::DateTimeToMillis(DateTime(2026, 3, 30, 12))); // a Monday
    EXPECT_EQ(QelStringUtils::GetSurplusTime(1), "12:00:00");
    EXPECT_EQ(QelStringUtils::GetSurplusTime(2), "6天 12:00:00");
    EXPECT_EQ(QelStringUtils::GetSurplusTime(3), "1天 12:00:00");
    EXPECT_EQ(QelStringUtils::GetSurplusTime(3, false), "36:00:00");
    const std::int64_t now = QelTimeUtils::CurrentTimeMillis();
    EXPECT_EQ(QelStringUtils::GetSurplusTime(now + 90'061'000), "1D 01:01:01");
    EXPECT_EQ(QelStringUtils::GetSurplusTime(now + 500), "");
}

TEST_F(QelStringTest, ReadsSeparatedTexts)
{
    using Pairs = std::vector<std::pair<int, int>>;
    const Pairs both{{1, 10}, {2, 20}};
    EXPECT_EQ((QelString::ToKeyValArray<int, int>("1|10&2|20")), both);
    EXPECT_EQ((QelString::ToKeyValArray<int, int>("1|10&&2|20&3|4|5")), both);
    EXPECT_THROW((QelString::ToKeyValArray<int, int>("1|ten")), std::invalid_argument);
    EXPECT_EQ(QelString::ToDictionary<int>("5|7|9"), (Engine::OrderedMap<int, int>{{5, 1}, {7, 2}, {9, 3}}));
    EXPECT_THROW(QelString::ToDictionary<int>("5|5"), std::invalid_argument);
    EXPECT_EQ(QelString::ToArray<std::string>("a||b"), (std::vector<std::string>{"a", "", "b"}));
    EXPECT_THROW(QelString::ToArray<int>("1||2"), std::invalid_argument);
    EXPECT_EQ(QelStringExt::RemoveWhitespace(" a\tb\n\u3000ü "), "abü");
}

TEST_F(QelStringTest, TakesErrorReportsApart)
{
    using Parts = std::pair<std::string, std::string>;
    EXPECT_EQ(QelString::GetMessageParts("A: b: c"), Parts("A", "b: c"));
    EXPECT_EQ(QelString::GetMessageParts("no kind"), Parts("Exception", "no kind"));

    const auto frames =
        QelString::ParseStackTraceString("Game.Board.Drop (Int32 index) (at Scripts/Board:42)\n"
                                         "Game.Main.Update () (at Scripts/<filename unknown>:0)\nnot a frame");
    ASSERT_EQ(frames.size(), 2u);
    EXPECT_EQ(frames[0].className + "/" + frames[0].method + "/" + frames[0].file + "/" + frames[0].line,
              "Game.Board/Drop/Board/42");
    EXPECT_EQ(frames[1].file + "/" + frames[1].line, "Game.Main/0");
    EXPECT_EQ(QelString::ParseStackTraceString("Game.Main.Update ()")[0].file, "Game.Main");
    EXPECT_TRUE(QelString::ParseStackTraceString("").empty());
    EXPECT_TRUE(QelString::ParseStackTraceString(std::string(1'000'000, 'x') + ".f ()").empty());
}

TEST_F(QelStringTest, CompressesAndCiphersTextsSoThatTheyComeBack)
{
    for (const std::string text : {"", "{\"mCommand\":\"time\"}", "天 naïve"}) {
        const std::string packed = QelStringUtils::CompressString(text);
        EXPECT_EQ(QelStringUtils::DecompressString(packed), text);
        EXPECT_EQ(Engine::FromBase64(packed)->substr(4, 4), "\x19\x86\x02\x20");
    }
    EXPECT_THROW(QelStringUtils::DecompressString("aGVsbG8="), std::exception);
    EXPECT_EQ(QelString::Base64Encode("UTF-16LE", "天a"), "KVlhAA==");
    EXPECT_EQ(QelString::Base64Decode("UTF-16LE", "KVlhAA=="), "天a");

    Engine::AssetRoots::Add(PROJECT_FOLDER);
    const std::string key = "0123456789abcdef0123456789abcdef!";
    const std::string cipher = QelStringUtils::EncryptByAES("hello", key);
    EXPECT_EQ(cipher.size(), 16u * 3 - 1);
    EXPECT_EQ(QelStringUtils::DecryptByAES(cipher, key), "hello");
    EXPECT_THROW(QelStringUtils::EncryptByAES("hello", "short"), std::invalid_argument);
    EXPECT_THROW(QelStringUtils::EncryptByAES("hello", "ü" + key), std::invalid_argument);
    EXPECT_THROW(QelStringUtils::DecryptByAES("0A-XY", key), std::invalid_argument);

    const std::string vector = QelConstant::Config::AesIv;
    const auto sealed = QelStringUtils::AesEncrypt("hello", key.substr(0, 16), vector);
    EXPECT_EQ(QelStringUtils::AesDecrypt(*sealed, key.substr(0, 16), vector), "hello");
    EXPECT_EQ(QelStringUtils::AesDecrypt("%", key.substr(0, 16), vector), std::nullopt);
}

TEST_F(QelStringTest, WritesSizesAndJudgesNames)
{
    const std::pair<std::int64_t, const char*> sizes[] = {
        {1023, "1023 B"}, {1536, "1.50 KB"}, {10485760, "10.00 MB"}, {1 << 30, "1.00 GB"}};
    for (const auto& [size, text] : sizes)
        EXPECT_EQ(QelStringUtils::GetLengthString(size), text);
    EXPECT_TRUE(QelStringUtils::IsLegalName("小熊Bear7"));
    EXPECT_FALSE(QelStringUtils::IsLegalName("Little Bear"));
    EXPECT_FALSE(QelStringUtils::IsLegalName(""));
    EXPECT_EQ(QelStringUtils::GetNumbers("Level-12"), -12);
    EXPECT_THROW(QelStringUtils::GetNumbers("1-2"), std::invalid_argument);
}
