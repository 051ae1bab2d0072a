#include "kit/Plurals.h"

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"

#include <algorithm>

namespace Kit {

namespace {

std::size_t FormFor(Language language, std::int64_t number)
{
    if (language == Language::French || language == Language::PortugueseBrazil)
        return number > 1;
    if (language != Language::Russian)
        return number != 1;
    const std::int64_t ones = number % 10;
    if (number % 100 / 10 == 1 || ones == 0 || ones > 4)
        return 2;
    return ones > 1;
}

std::int64_t NumberBefore(std::string_view pattern, std::span<const Engine::FormatArg> arguments)
{
    const std::size_t brace = pattern.rfind('{');
    const std::string_view place = brace == std::string_view::npos ? "0" : pattern.substr(brace + 1);
    const auto index = Engine::ParseInt(place.substr(0, place.find_first_of(":,}")));
    std::string number;
    if (index && *index >= 0 && std::size_t(*index) < arguments.size())
        arguments[std::size_t(*index)].AppendTo(number, {});
    return Engine::ParseLong(number).value_or(0);
}

}

std::string WithPlurals(std::string_view pattern, Language language, std::span<const Engine::FormatArg> arguments)
{
    std::string text;
    for (;;) {
        const std::size_t open = pattern.find('['), close = pattern.find(']', open);
        if (close == std::string_view::npos)
            return text.append(pattern);
        text += pattern.substr(0, open);
        const auto forms = Engine::Split(pattern.substr(open + 1, close - open - 1), '|');
        if (forms.size() > 1)
            text += forms[std::min(FormFor(language, NumberBefore(text, arguments)), forms.size() - 1)];
        else
            text += pattern.substr(open, close - open + 1);
        pattern.remove_prefix(close + 1);
    }
}

}
