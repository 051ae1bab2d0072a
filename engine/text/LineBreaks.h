#pragma once

namespace Engine {

// Whether a line may end between two neighbouring characters: after spaces and hyphens, and anywhere between Chinese
// and Japanese ones, except that no line begins with closing punctuation or ends with an opening bracket.
bool MayBreakBetween(char32_t left, char32_t right);
// How little a line's end suits such a place, with the character before: a sentence may go on there, or even a word of
// Chinese or Japanese.
float CostOfBreak(char32_t before, char32_t left, char32_t right);
// Scripts without spaces between words. Korean has them.
bool IsWordless(char32_t code);

}
