#include "engine/text/LineBreaks.h"

namespace Engine {

namespace {

constexpr std::u32string_view NeverFirst = U"、。，．：；？！）］｝〉》」』】〕〗’”…‥—ー々·・％℃～"
                                           U"ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ,.!?:;)]}%";
constexpr std::u32string_view NeverLast = U"（［｛〈《「『【〔〖‘“￥$([{#";

constexpr std::u32string_view EndOfPhrase = U"、。，．：；？！…」』）", EndOfClause = U".,!?:;…";

constexpr std::u32string_view Particles = U"はがにのでとも";

bool IsHiragana(char32_t code)
{
    return code >= 0x3041 && code <= 0x309F;
}

bool IsDigit(char32_t code)
{
    return code >= '0' && code <= '9';
}

// "a", "in", "5", and before a space. Korean words are often as short, but mean as much as others.
bool EndsWithLittleWord(std::u32string_view seen)
{
    constexpr std::size_t Longest = 2;
    constexpr char32_t FirstKorean = 0x1100;
    const std::u32string_view words = seen.substr(0, seen.size() - 1);
    const std::size_t space = words.find_last_of(U" \n");
    return space != words.npos && words.size() - space - 1 <= Longest && words.back() < FirstKorean;
}

}

bool IsWordless(char32_t code)
{
    return (code >= 0x2E80 && code <= 0xA4CF && !(code >= 0x3130 && code <= 0x318F)) ||
           (code >= 0xF900 && code <= 0xFAFF) || (code >= 0xFE30 && code <= 0xFE4F) ||
           (code >= 0xFF00 && code <= 0xFFEF) || (code >= 0x20000 && code <= 0x3FFFF);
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

float CostOfBreak(std::u32string_view seen, char32_t right)
{
    // Lines may differ by so many characters, squared, to avoid it.
    constexpr float WithinClause = 5, AfterLittleWord = 20, BetweenWords = 12, WithinWord = 60;
    const char32_t left = seen.back(), before = seen[seen.size() - 2];
    if (left == ' ' && EndOfClause.find(before) != EndOfClause.npos)
        return 0;
    if (left == ' ')
        return EndsWithLittleWord(seen) ? AfterLittleWord : WithinClause;
    if (left == 0x3000 || EndOfPhrase.find(left) != EndOfPhrase.npos)
        return 0;
    if (!IsWordless(left) && !IsWordless(right)) // after a hyphen
        return BetweenWords;
    // Endings and particles are written in hiragana; what follows them in other signs begins anew.
    const bool isParticle = left == U'を' || (!IsHiragana(before) && Particles.find(left) != Particles.npos);
    return isParticle || (IsHiragana(left) && !IsHiragana(right)) ? BetweenWords : WithinWord;
}

}
