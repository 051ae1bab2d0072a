#pragma once

#include "engine/base/Format.h"
#include "kit/Language.h"

#include <span>
#include <string>
#include <string_view>

namespace Kit {

// Chooses the words that go with a number. A text offers them in brackets, as many as its language has, beginning with
// the one for one: "{0} [day|days]", "[once|{0} times]", in Russian "{0} [день|дня|дней]". The number is that of the
// last place before them, or the first argument.
std::string WithPlurals(std::string_view pattern, Language language, std::span<const Engine::FormatArg> arguments);

}
