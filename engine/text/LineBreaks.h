#pragma once

#include <string_view>

namespace Engine {

// Whether a line may end between two neighbouring characters: after spaces and hyphens, and anywhere between Chinese
// and Japanese ones, except that no line begins with closing punctuation or ends with an opening bracket.
bool MayBreakBetween(char32_t left, char32_t right);
// How little a line's end suits a place, by the last characters before it, of which SeenBeforeBreak are enough: a
// sentence may go on there, after a little word that belongs to the next one, or even a word of Chinese or Japanese.
inline constexpr int SeenBeforeBreak = 4;
float CostOfBreak(std::u32string_view seen, char32_t right);
// Scripts without spaces between words. Korean has them.
bool IsWordless(char32_t code);

}
