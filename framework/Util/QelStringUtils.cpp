#include "framework/Util/QelStringUtils.h"

#include "engine/base/Gzip.h"
#include "engine/base/Log.h"
#include "framework/Definition/QelConstant.h"
#include "framework/Util/QelTimeUtils.h"

#include <charconv>

namespace Qel {

namespace {

constexpr std::uint32_t Stamp = 0x20028619; // 19 86 02 20 in the file: by this the server knows the game

std::string_view CipherKey(std::string_view key)
{
    const std::string_view first = Engine::CutToUtf16(key, 32);
    if (first.size() != 32)
        throw std::invalid_argument("the key needs 32 plain characters");
    return first;
}

}

std::string QelStringUtils::CompressString(std::string_view str)
{
    return Engine::ToBase64(Engine::Compress(str, Stamp));
}

std::string QelStringUtils::DecompressString(std::string_view str)
{
    return Engine::Decompress(Base64Decode(str));
}

std::string QelStringUtils::GetLengthString(std::int64_t length)
{
    if (length < 1024)
        return std::to_string(length) + " B";
    float size = float(length) / 1024;
    if (length < 1 << 20)
        return Engine::Format("{0:F2} KB", size);
    size /= 1024;
    if (length < 1 << 30)
        return Engine::Format("{0:F2} MB", size);
    return Engine::Format("{0:F2} GB", size / 1024);
}

std::string QelStringUtils::GetSurplusTime(int type, bool showDay)
{
    const DateTime now = QelTimeUtils::CurrentNetTime();
    const int rest = 86400 - (now.Hour() * 3600 + now.Minute() * 60 + now.Second());
    int days = 0;
    if (type == 3)
        days = DateTime::DaysInMonth(now.Year(), now.Month()) - now.Day();
    else if (type == 2)
        days = (7 - now.DayOfWeek()) % 7;
    if (showDay && days > 0)
        return std::to_string(days) + "天 " + GetHourAndMinAndSec(rest);
    return GetHourAndMinAndSec(days * 86400 + rest);
}

std::string QelStringUtils::GetSurplusTime(std::int64_t endMillis, bool showDay)
{
    const std::int64_t second = (endMillis - QelTimeUtils::CurrentTimeMillis()) / 1000;
    if (second <= 0)
        return {};
    return showDay ? GetDayAndHourAndMinAndSec(second) : GetHourAndMinAndSec(second);
}

int QelStringUtils::GetNumbers(std::string_view eName)
{
    std::string digits;
    for (const char c : eName) {
        if ((c >= '0' && c <= '9') || c == '-')
            digits += c;
    }
    return QelStringExt::To<int>(digits);
}

bool QelStringUtils::IsLegalName(std::string_view input)
{
    if (input.empty())
        return false;
    while (!input.empty()) {
        const char32_t c = Engine::NextCharacter(input);
        const bool isPlain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
        if (!isPlain && !(c >= 0x4E00 && c <= 0x9FA5))
            return false;
    }
    return true;
}

std::string QelStringUtils::EncryptByAES(std::string_view input, std::string_view key)
{
    std::string text;
    for (const char byte : Engine::EncryptAes(input, CipherKey(key), QelConstant::Config::AesIv.Text()))
        text += Engine::Format(text.empty() ? "{0:X2}" : "-{0:X2}", std::uint8_t(byte));
    return text;
}

std::string QelStringUtils::DecryptByAES(std::string_view input, std::string_view key)
{
    std::string bytes;
    for (const std::string& piece : Engine::Split(input, '-')) {
        std::uint8_t byte = 0;
        const auto [end, error] = std::from_chars(piece.data(), piece.data() + piece.size(), byte, 16);
        if (error != std::errc() || end != piece.data() + piece.size())
            throw std::invalid_argument("the text was not ciphered here");
        bytes += char(byte);
    }
    if (auto text = Engine::DecryptAes(bytes, CipherKey(key), QelConstant::Config::AesIv.Text()))
        return std::move(*text);
    throw std::invalid_argument("the text was ciphered with another key");
}

std::optional<std::string> QelStringUtils::AesEncrypt(std::string_view str, std::string_view key, std::string_view iv,
                                                      Mode mode, Padding padding)
{
    if (str.empty())
        return {};
    return Engine::ToBase64(Engine::EncryptAes(str, key, iv, mode, padding));
}

std::optional<std::string> QelStringUtils::AesDecrypt(std::string_view str, std::string_view key, std::string_view iv,
                                                      Mode mode, Padding padding)
{
    const auto bytes = str.empty() ? std::nullopt : Engine::FromBase64(str);
    std::optional<std::string> text;
    if (bytes)
        Engine::Guarded("deciphering a text", [&] { text = Engine::DecryptAes(*bytes, key, iv, mode, padding); });
    return text;
}

}
