#pragma once

#include "engine/base/Geometry.h"

#include <string>
#include <string_view>

namespace Qel {

// Colours as numbers and texts. A number holds alpha in its highest byte, then red, green and blue: red itself is
// 0xFFFF0000, while 0xFF0000 can't be seen.
class QelColorUtils
{
public:
    using Color = Engine::Color;

    static constexpr Color defaultColor{1, 1, 1, 1};

    static Color FromInt(std::uint32_t value);
    static std::uint32_t ToInt(const Color& color);
    // The same number as hexadecimal digits: "FFFF0000". A text that is none throws.
    static Color FromString(std::string_view text);
    static std::string ToString(const Color& color);

    // As layouts write it, "#FF7A59" or "coral", and also "#F75"; transparent black for what is no colour.
    static Color TryParseHtmlString(std::string_view text);
    // From 0 to 255 each.
    static Color RGBA(int r, int g, int b, int a);
};

// Colours a part of a text.
class QelWrapColorUtility
{
public:
    static std::string WrapColor(std::string_view text, const Engine::Color& color);
};

}
