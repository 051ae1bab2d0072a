/*
 * Checks which entries of a JSON dictionary are taken over when the language is French, and what
 * is left after an error.
 */
#include "framework/Util/QelLocalizationJsonHelper.h"

#include "kit/Localization.h"

#include <gtest/gtest.h>

using Qel::QelLocalizationJsonHelper;

TEST(QelLocalizationJsonHelperTest, ReadsTheObjectsOfTheCurrentLanguageOnly)
{
    struct Case
    {
        const char* dictionary;
        bool isRead;
        const char *play, *count; // as shown afterwards
    };
    // Objects are read in order, and an error ends the reading without taking back what came
    // before. A second "play" therefore keeps "Jouer", and the count behind it isn't reached. An
    // object without a language is an error, while null is an empty dictionary. Unknown keys are
    // shown in brackets.
    const Case cases[] = {
        {R"([{"Language":"English","play":"Play"},{"Language":"French","play":"Jouer"},{"Language":"French","count":3}])",
         true, "Jouer", "3"},
        {R"([{"Language":"French","play":"Jouer"},{"Language":"French","play":"Encore","count":3}])", false, "Jouer",
         "[count]"},
        {R"([{"Language":"French","play":"Jouer","play":"Encore"}])", false, "Jouer", "[count]"},
        {R"([{"Language":"French","play":"Jouer"},{"count":3}])", false, "Jouer", "[count]"},
        {"null", true, "[play]", "[count]"},
        {"{", false, "[play]", "[count]"},
    };
    for (const Case& c : cases) {
        // Each case gets its own dictionary, so no key is left from the one before.
        Kit::Localization localization;
        localization.SetLanguage(Kit::Language::French);
        localization.SetParser(&QelLocalizationJsonHelper::ParseData);
        EXPECT_EQ(localization.Parse(c.dictionary), c.isRead) << c.dictionary;
        EXPECT_EQ(localization.GetString("play"), c.play);
        EXPECT_EQ(localization.GetString("count"), c.count);
    }
}
