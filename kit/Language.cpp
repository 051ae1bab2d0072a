#include "kit/Language.h"

#include <algorithm>

namespace Kit {

namespace {

struct Code
{
    std::string_view code, name;
};

constexpr Code Codes[] = {
    {"af", "Afrikaans"}, {"ar", "Arabic"},        {"be", "Belarusian"}, {"bg", "Bulgarian"},  {"bs", "SerboCroatian"},
    {"ca", "Catalan"},   {"cs", "Czech"},         {"da", "Danish"},     {"de", "German"},     {"el", "Greek"},
    {"en", "English"},   {"es", "Spanish"},       {"et", "Estonian"},   {"eu", "Basque"},     {"fi", "Finnish"},
    {"fo", "Faroese"},   {"fr", "French"},        {"he", "Hebrew"},     {"hi", "Hindi"},      {"hr", "SerboCroatian"},
    {"hu", "Hungarian"}, {"id", "Indonesian"},    {"is", "Icelandic"},  {"it", "Italian"},    {"ja", "Japanese"},
    {"ko", "Korean"},    {"lt", "Lithuanian"},    {"lv", "Latvian"},    {"nb", "Norwegian"},  {"nl", "Dutch"},
    {"nn", "Norwegian"}, {"no", "Norwegian"},     {"pl", "Polish"},     {"pt", "Portuguese"}, {"ro", "Romanian"},
    {"ru", "Russian"},   {"sh", "SerboCroatian"}, {"sk", "Slovak"},     {"sl", "Slovenian"},  {"sr", "SerboCroatian"},
    {"sv", "Swedish"},   {"th", "Thai"},          {"tr", "Turkish"},    {"uk", "Ukrainian"},  {"vi", "Vietnamese"},
    {"zh", "Chinese"},
};

}

std::string_view DeviceLanguageName(std::string_view code)
{
    if (code == "zh-CN" || code == "zh-SG" || code.starts_with("zh-Hans"))
        return "ChineseSimplified";
    if (code == "zh-TW" || code == "zh-HK" || code == "zh-MO" || code.starts_with("zh-Hant"))
        return "ChineseTraditional";
    const std::string_view language = code.substr(0, code.find('-'));
    const auto entry =
        std::find_if(std::begin(Codes), std::end(Codes), [&](const Code& c) { return c.code == language; });
    return entry == std::end(Codes) ? "Unknown" : entry->name;
}

Language DeviceLanguage(std::string_view code)
{
    const std::string_view name = DeviceLanguageName(code);
    if (name == "Chinese")
        return Language::ChineseSimplified;
    if (name == "Portuguese")
        return Language::PortuguesePortugal;
    if (name == "Hindi")
        return Language::Unspecified;
    const Engine::EnumName* entry = Engine::FindEnum(Engine::NamesOf<Language>(), name);
    return entry ? Language(entry->number) : Language::English;
}

}
