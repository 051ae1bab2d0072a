/*
 * Feeds the texts of a JSON dictionary into the localization, for its current language only.
 * ParseData goes through the objects, LanguageOf decides whether one applies, and AddTexts hands
 * its members over. Damaged data travels as an exception up to ParseData, a refused text as false;
 * either ends the reading with a warning.
 */
#include "framework/Util/QelLocalizationJsonHelper.h"

#include "engine/base/Json.h"
#include "kit/Localization.h"

namespace Qel {

namespace {

std::string LanguageOf(const Engine::JsonMembers& texts)
{
    for (const auto& [key, text] : texts) {
        if (key == "Language")
            return text.As<std::string>();
    }
    throw Engine::JsonError("some texts have no language");
}

// False for a text that is refused.
bool AddTexts(Kit::Localization& localization, const Engine::JsonMembers& texts)
{
    for (const auto& [key, text] : texts) {
        // This member only marks the object and must not become a text itself.
        if (key == "Language")
            continue;
        if (text.IsNone())
            throw Engine::JsonError("the key " + key + " has no text");
        if (!localization.AddText(key, text.ToText())) {
            Engine::LogWarning(
                Engine::Format("Can not add raw string with key '{0}' which may be invalid or duplicate.", key));
            return false;
        }
    }
    return true;
}

}

Kit::Language QelLocalizationJsonHelper::SystemLanguage()
{
    return Kit::Localization::SystemLanguage();
}

bool QelLocalizationJsonHelper::ParseData(Kit::Localization& localization, std::string_view dictionary,
                                          const Engine::Value&)
{
    const std::string_view language = Engine::NameOf(localization.Language());
    try {
        for (const Engine::JsonMembers& texts : Engine::ParseJsonRows(dictionary)) {
            // The language is read from each object reached, so one without it fails the
            // dictionary even if it was meant for another language.
            if (LanguageOf(texts) == language && !AddTexts(localization, texts))
                return false;
        }
        // Also reached when no object has the current language; nothing is added then.
        return true;
    } catch (const std::exception& error) {
        Engine::LogWarning(Engine::Format("Can not parse dictionary data with exception '{0}'.", error.what()));
        return false;
    }
}

}
