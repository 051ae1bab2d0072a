#pragma once

namespace Engine {

// Whether a line may end between two neighbouring characters: after spaces and hyphens, and anywhere between Chinese
// and Japanese ones, except that no line begins with closing punctuation or ends with an opening bracket.
bool MayBreakBetween(char32_t left, char32_t right);

}
