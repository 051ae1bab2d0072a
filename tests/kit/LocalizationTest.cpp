/*
 * Checks how Localization fills in texts, chooses the form of a word by its number, makes texts
 * change their letters with the language, and reads dictionaries through a parser given by the
 * game. It also checks which language follows from the code of a device. Most tests use a
 * Localization of their own, but the last adds it as a module beside Events, because the outcome
 * of Read arrives as an event.
 */
#include "kit/Localization.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Value.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "tests/engine/base/TemporaryFolder.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Kit;

namespace {

TEST(LocalizationTest, TextsNeverThrow)
{
    Localization texts;
    // D2 fills up to two digits, so 7 is shown as 07.
    EXPECT_TRUE(texts.AddText("level", "Level {0:D2} of {1}"));
    // A text with a brace left open is taken as it is; the error shows when it is filled in.
    EXPECT_TRUE(texts.AddText("broken", "{0} and {"));
    // A key that exists keeps its first text, and an empty key is refused.
    EXPECT_FALSE(texts.AddText("level", "again"));
    EXPECT_FALSE(texts.AddText("", "nothing"));

    EXPECT_EQ(texts.GetString("level", 7, "many"), "Level 07 of many");
    // Without values nothing is filled in, and the placeholders stay visible.
    EXPECT_EQ(texts.GetString("level"), "Level {0:D2} of {1}");
    // One value is too few for {1}, so the key and the raw text come back in brackets instead of
    // an exception.
    EXPECT_EQ(texts.GetString("level", 7), "[level: Level {0:D2} of {1}]");
    EXPECT_EQ(texts.GetString("broken", 7), "[broken: {0} and {]");
    EXPECT_EQ(texts.GetString("missing", 7), "[missing]");
    const std::vector<Value> values{7, 4.5f};
    EXPECT_EQ(texts.GetString("level", std::span(values)), "Level 07 of 4.5");
    // What an empty list or a null looks like is left open here, it just must not throw.
    const std::vector<Value> odd{ValueList{}, nullptr};
    EXPECT_NO_THROW(texts.GetString("level", std::span(odd)));

    // Placeholders of two digits must work too: {10} is not {1} followed by a 0.
    EXPECT_TRUE(texts.AddText("all", "{0}{1}{2}{3}{4}{5}{6}{7}{8}{9}{10}{11}{12}{13}{14}{15}"));
    EXPECT_EQ(texts.GetString("all", 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15), "0123456789101112131415");
    texts.RemoveAllTexts();
    EXPECT_EQ(texts.GetString("level"), "[level]");
}

TEST(LocalizationTest, WordsGoWithTheirNumber)
{
    // The bar separates the forms of a word. English uses the first for 1 alone, French for 0 as
    // well. Russian has three: 1 and 21 take the first, 2 the second, and 0, 5, 11 and 112 the
    // third. In the German text, brackets without a bar stay as they are, and the word goes with
    // {1}, which stands just before it, not with {0}.
    const struct
    {
        Language language;
        const char* text;
        std::vector<std::string> shown; // for 0, 1, 2, 5, 11, 21 and 112
    } cases[] = {
        {Language::English,
         "[once|{0} times]",
         {"0 times", "once", "2 times", "5 times", "11 times", "21 times", "112 times"}},
        {Language::French,
         "{0} [jour|jours]",
         {"0 jour", "1 jour", "2 jours", "5 jours", "11 jours", "21 jours", "112 jours"}},
        {Language::Russian,
         "{0} [день|дня|дней]",
         {"0 дней", "1 день", "2 дня", "5 дней", "11 дней", "21 день", "112 дней"}},
        {Language::German,
         "[{0}] {1} [Tag|Tage]",
         {"[0] 1 Tag", "[1] 1 Tag", "[2] 1 Tag", "[5] 1 Tag", "[11] 1 Tag", "[21] 1 Tag", "[112] 1 Tag"}},
    };
    for (const auto& [language, text, shown] : cases) {
        Localization texts;
        texts.SetLanguage(language);
        texts.AddText("key", text);
        std::vector<std::string> seen;
        // The second value is 1 throughout, and only the German text shows it.
        for (const int number : {0, 1, 2, 5, 11, 21, 112})
            seen.push_back(texts.GetString("key", number, 1));
        EXPECT_EQ(seen, shown);
    }
}

// 写 and 語 have other strokes in Japan than in China, and players notice whose they read.
TEST(LocalizationTest, JapaneseHasItsOwnLetters)
{
    Localization texts;
    texts.SetLanguage(Language::ChineseSimplified);
    const auto show = [](const char* words) {
        Text* text = Node::Create("Text")->Add<Text>();
        text->SetText(words);
        return text;
    };
    // Texts with different glyphs take them from different places of the texture, so the first
    // corner is enough to tell them apart.
    const auto glyph = [](Text* text) { return text->GetMesh().vertices.at(0).uv; };
    Text *photo = show("写"), *nameOfLanguage = show("語");
    // A second text with the same word and without the Japanese mark gives the place to compare
    // with.
    const Vec2 chinese = glyph(photo), ofLanguage = glyph(show("語"));
    nameOfLanguage->SetIsJapanese(true);
    EXPECT_NE(glyph(nameOfLanguage), ofLanguage);

    // Nobody sets the text of photo again, so the change of language itself has to renew its mesh.
    texts.SetLanguage(Language::Japanese);
    EXPECT_NE(glyph(photo), chinese) << "it was on the screen already";
    EXPECT_EQ(glyph(nameOfLanguage), glyph(show("語")));
    texts.SetLanguage(Language::Korean);
    EXPECT_EQ(glyph(photo), chinese);
    EXPECT_NE(glyph(nameOfLanguage), ofLanguage) << "a Japanese name in the list of languages";
    // Goes over a copy, because destroying a node may change the list of children.
    for (Node* node : std::vector(Scene::Root().Children()))
        node->Destroy();
    Scene::Purge();
}

TEST(LocalizationTest, DevicesSpeakMoreThanTheGame)
{
    // A code without a region, or with one the game doesn't have, falls back on its language: zh
    // becomes simplified Chinese, pt-BR the Portuguese of Portugal. Hindi is known by name, but
    // gives Unspecified. A code that isn't known, or an empty one, gives English.
    const struct
    {
        const char* code;
        const char* name;
        Language language;
    } cases[] = {
        {"en", "English", Language::English},
        {"zh", "Chinese", Language::ChineseSimplified},
        {"zh-CN", "ChineseSimplified", Language::ChineseSimplified},
        {"zh-TW", "ChineseTraditional", Language::ChineseTraditional},
        {"pt-BR", "Portuguese", Language::PortuguesePortugal},
        {"hi", "Hindi", Language::Unspecified},
        {"eo", "Unknown", Language::English},
        {"", "Unknown", Language::English},
    };
    for (const auto& [code, name, language] : cases) {
        EXPECT_EQ(DeviceLanguageName(code), name);
        EXPECT_EQ(DeviceLanguage(code), language);
    }
    EXPECT_EQ(NameOf(Language::Vietnamese), "Vietnamese");
}

class Reader : public Object
{
public:
    void OnEvent(Object*, EventArgs& arguments)
    {
        // Success and failure are read through the same type, so one handler serves both; an empty
        // message means success.
        const auto& event = static_cast<ReadEvent&>(arguments);
        answers += event.userData.ToText() + (event.message.empty() ? " done;" : " " + event.message + ";");
    }
    std::string answers;
};

TEST(LocalizationTest, AParserSeesEveryMemberOfAFile)
{
    const TemporaryFolder folder;
    AssetRoots::Add(folder.Path());
    Files::Write(folder.Path() / "good.json", R"([{"hello": "Hello", "count": 5, "Language": "English"}])");
    // The second a is refused by AddText, which makes the whole file a failure, yet the first one
    // stays.
    Files::Write(folder.Path() / "twice.json", R"([{"Language": "English", "a": "first", "a": "second"}])");
    // The check in the parser below lets the key Language pass whatever it holds, so this refusal
    // has to come from elsewhere.
    Files::Write(folder.Path() / "deep.json", R"([{"Language": ["English"]}])");

    auto* events = Modules::Add<Events>();
    auto* texts = Modules::Add<Localization>();
    texts->SetParser([](Localization& localization, std::string_view dictionary, const Value&) {
        bool isGood = true;
        for (const JsonMembers& members : ParseJsonRows(dictionary)) {
            // Once a member is refused, isGood stays false and no more texts are added, but those
            // before it are kept.
            for (const auto& [key, value] : members)
                isGood = isGood && (key == "Language" || localization.AddText(key, value.ToText()));
        }
        return isGood;
    });
    Reader reader;
    events->Subscribe(ReadDictionarySuccess::EventId(), {&reader, &Reader::OnEvent});
    events->Subscribe(ReadDictionaryFailure::EventId(), {&reader, &Reader::OnEvent});
    int number = 0;
    for (const char* name : {"good.json", "twice.json", "deep.json", "missing.json"})
        texts->Read(name, ++number);
    EXPECT_EQ(reader.answers, ""); // never inside the call
    Modules::Update(0, 0);
    EXPECT_EQ(reader.answers, "1 done;2 twice.json is no dictionary that can be used;"
                              "3 deep.json is no dictionary that can be used;4 missing.json is missing;");
    EXPECT_EQ(texts->GetString("count"), "5");
    EXPECT_EQ(texts->GetString("a"), "first");
    // There are no rows in it, so no member can be refused.
    EXPECT_TRUE(texts->Parse("null"));
    Modules::Shutdown(ShutdownType::Quit);
}

}
