/*
 * Packs colours into 32-bit numbers and unpacks them, with hexadecimal texts and colour tags built
 * on top. FromInt and ToInt share one byte order on which FromString, ToString and WrapColor rest,
 * so the two can only change together.
 */
#include "framework/Util/QelColorUtils.h"

#include "engine/base/Format.h"
#include "engine/base/Type.h"

#include <charconv>
#include <stdexcept>

namespace Qel {

Engine::Color QelColorUtils::FromInt(std::uint32_t value)
{
    return Color::Hex(value & 0xFFFFFF, float(value >> 24) / 255);
}

std::uint32_t QelColorUtils::ToInt(const Color& color)
{
    // Clamping keeps a channel above 1 from spilling into its neighbour's bits. The cast cuts off:
    // 0.5 becomes 127.
    const auto byte = [](float channel) { return std::uint32_t(std::clamp(channel, 0.0f, 1.0f) * 255); };
    return byte(color.a) << 24 | byte(color.r) << 16 | byte(color.g) << 8 | byte(color.b);
}

Engine::Color QelColorUtils::FromString(std::string_view text)
{
    std::uint32_t value = 0;
    const char* const end = text.data() + text.size();
    const auto read = std::from_chars(text.data(), end, value, 16);
    // Reading stops at the first character that is no hexadecimal digit, so "12G4" is caught by
    // its end; an empty text or a number beyond 32 bits sets the error.
    if (read.ec != std::errc() || read.ptr != end)
        throw std::invalid_argument("\"" + std::string(text) + "\" is no colour");
    return FromInt(value);
}

std::string QelColorUtils::ToString(const Color& color)
{
    return Engine::Format("{0:X8}", ToInt(color));
}

Engine::Color QelColorUtils::TryParseHtmlString(std::string_view text)
{
    std::string full(text);
    // Doubles each digit: "#F75" becomes "#FF7755".
    if (text.size() == 4 && text[0] == '#')
        full = {'#', text[1], text[1], text[2], text[2], text[3], text[3]};
    Color color;
    return Engine::ParseText(Engine::TypeOf<Color>(), full, &color) ? color : Color{0, 0, 0, 0};
}

Engine::Color QelColorUtils::RGBA(int r, int g, int b, int a)
{
    return {float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255};
}

std::string QelWrapColorUtility::WrapColor(std::string_view text, const Engine::Color& color)
{
    const std::uint32_t value = QelColorUtils::ToInt(color); // tags have alpha at the end
    // Rotates alpha from the top byte to the bottom: 0x80FF0000 becomes 0xFF000080.
    return Engine::Format("<color=#{0:X8}>{1}</color>", value << 8 | value >> 24, text);
}

}
