/*
 * Writes texts byte by byte in the percent form of addresses, and reads that form back.
 */
#include "framework/Toolbox/Util/QelWebUtility.h"

#include "engine/base/Format.h"

#include <charconv>

namespace Qel {

std::string QelWebUtility::EscapeString(std::string_view text)
{
    constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
    std::string escaped;
    for (const char c : text) {
        if (plain.find(c) != std::string_view::npos)
            escaped += c;
        else
            escaped += Engine::Format("%{0:X2}", std::uint8_t(c));
    }
    return escaped;
}

std::string QelWebUtility::UnescapeString(std::string_view text)
{
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        std::uint8_t byte = 0;
        const char* digits = text.data() + i + 1;
        // Both characters must be hexadecimal digits within the text. Otherwise the percent sign
        // is kept as it is, so 100% stays 100%.
        if (text[i] == '%' && i + 2 < text.size() && std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
            plain += char(byte);
            i += 2;
        } else {
            plain += text[i];
        }
    }
    return plain;
}

}
