#include "framework/Util/QelStringExt.h"

namespace Qel {

std::string QelStringExt::RemoveWhitespace(std::string_view target)
{
    std::string result;
    while (!target.empty()) {
        const std::string_view rest = target;
        const char32_t character = Engine::NextCharacter(target);
        const bool isWhite = (character >= 9 && character <= 13) || character == ' ' || character == 0x85 ||
                             character == 0xA0 || character == 0x1680 || (character >= 0x2000 && character <= 0x200A) ||
                             character == 0x2028 || character == 0x2029 || character == 0x202F || character == 0x205F ||
                             character == 0x3000;
        if (!isWhite)
            result += rest.substr(0, rest.size() - target.size());
    }
    return result;
}

std::vector<int> QelStringExt::AllIndexOf(std::string_view target, char value)
{
    std::vector<int> places;
    for (std::size_t i = target.find(value); i != std::string_view::npos; i = target.find(value, i + 1))
        places.push_back(int(i));
    return places;
}

}
