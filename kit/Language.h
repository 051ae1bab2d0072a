#pragma once

#include "engine/base/Enum.h"

#include <string_view>

namespace Kit {

// Languages by their English names, under which they are stored and dictionaries are filed.
enum class Language
{
    Unspecified,
    Afrikaans,
    Arabic,
    Basque,
    Belarusian,
    Bulgarian,
    Catalan,
    ChineseSimplified,
    ChineseTraditional,
    Czech,
    Danish,
    Dutch,
    English,
    Estonian,
    Faroese,
    Finnish,
    French,
    German,
    Greek,
    Hebrew,
    Hungarian,
    Icelandic,
    Indonesian,
    Italian,
    Japanese,
    Korean,
    Latvian,
    Lithuanian,
    Norwegian,
    Polish,
    PortugueseBrazil,
    PortuguesePortugal,
    Romanian,
    Russian,
    SerboCroatian,
    Slovak,
    Slovenian,
    Spanish,
    Swedish,
    Thai,
    Turkish,
    Ukrainian,
    Vietnamese
};
ENUM_NAMES(Language, Unspecified, Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan, ChineseSimplified,
           ChineseTraditional, Czech, Danish, Dutch, English, Estonian, Faroese, Finnish, French, German, Greek, Hebrew,
           Hungarian, Icelandic, Indonesian, Italian, Japanese, Korean, Latvian, Lithuanian, Norwegian, Polish,
           PortugueseBrazil, PortuguesePortugal, Romanian, Russian, SerboCroatian, Slovak, Slovenian, Spanish, Swedish,
           Thai, Turkish, Ukrainian, Vietnamese)

// The English name of a device's language ("de", "zh-TW"). Not all have a Language of that name: a device may speak
// plain "Chinese" or "Portuguese", or something "Unknown".
std::string_view DeviceLanguageName(std::string_view code);

// The nearest Language of such a name; English for unknown ones.
Language DeviceLanguage(std::string_view code);

}
