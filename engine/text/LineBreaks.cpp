#include "engine/text/LineBreaks.h"

#include <string_view>

namespace Engine {

namespace {

constexpr std::u32string_view NeverFirst = U"、。，．：；？！）］｝〉》」』】〕〗’”…‥—ー々·・％℃～"
                                           U"ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ,.!?:;)]}%";
constexpr std::u32string_view NeverLast = U"（［｛〈《「『【〔〖‘“￥$([{#";

// Scripts without spaces between words. Korean has them.
bool IsWordless(char32_t code)
{
    return (code >= 0x2E80 && code <= 0xA4CF && !(code >= 0x3130 && code <= 0x318F)) ||
           (code >= 0xF900 && code <= 0xFAFF) || (code >= 0xFE30 && code <= 0xFE4F) ||
           (code >= 0xFF00 && code <= 0xFFEF) || (code >= 0x20000 && code <= 0x3FFFF);
}

bool IsDigit(char32_t code)
{
    return code >= '0' && code <= '9';
}

}

bool MayBreakBetween(char32_t left, char32_t right)
{
    if (right == ' ' || right == 0xA0 || left == 0xA0 || right == '\n')
        return false;
    if (left == ' ' || left == 0x3000 || left == 0x200B || left == 0xAD || left == '\t')
        return true;
    if (left == '-' || left == 0x2013 || left == 0x2010)
        return !IsDigit(right);
    return (IsWordless(left) || IsWordless(right)) && NeverFirst.find(right) == NeverFirst.npos &&
           NeverLast.find(left) == NeverLast.npos;
}

}
