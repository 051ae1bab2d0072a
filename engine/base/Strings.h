#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

std::vector<std::string> Split(std::string_view text, char separator); // "a,,b" has three pieces
std::string Join(const std::vector<std::string>& pieces, std::string_view separator);
std::string_view Trim(std::string_view text); // without the white space around it
std::string Replace(std::string text, std::string_view what, std::string_view with);
std::string ToLower(std::string_view text); // ASCII letters only
std::string ToUpper(std::string_view text);

// The line that a place in a text lies in, counted from 1, for messages.
std::size_t LineAt(std::string_view text, std::ptrdiff_t place);

// Takes the first character off a UTF-8 text. A damaged byte reads as U+FFFD.
char32_t NextCharacter(std::string_view& text);
void AppendCharacter(std::string& text, char32_t character);
std::size_t CharacterCount(std::string_view text);
// As phones count the length of what is typed in.
std::size_t Utf16Length(std::string_view text);
// The longest beginning with at most so many UTF-16 units.
std::string_view CutToUtf16(std::string_view text, std::size_t units);

}
