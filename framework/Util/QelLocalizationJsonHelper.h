#pragma once

#include "engine/base/Value.h"

namespace Kit {

class Localization;
enum class Language;

}

namespace Qel {

// Reads dictionaries: a list of objects, each with the texts of the language that its member "Language" names.
//
//     localization->SetParser(&QelLocalizationJsonHelper::ParseData);
class QelLocalizationJsonHelper
{
public:
    static Kit::Language SystemLanguage();

    // Adds the texts of the current language. False, with a warning, for a damaged dictionary and for a key that is
    // empty or there already; what came before it stays.
    static bool ParseData(Kit::Localization& localization, std::string_view dictionary, const Engine::Value& userData);
};

}
