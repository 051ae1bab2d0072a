#include "kit/Localization.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Value.h"
#include "tests/engine/base/TemporaryFolder.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Kit;

namespace {

TEST(LocalizationTest, TextsNeverThrow)
{
    Localization texts;
    EXPECT_TRUE(texts.AddText("level", "Level {0:D2} of {1}"));
    EXPECT_TRUE(texts.AddText("broken", "{0} and {"));
    EXPECT_FALSE(texts.AddText("level", "again"));
    EXPECT_FALSE(texts.AddText("", "nothing"));

    EXPECT_EQ(texts.GetString("level", 7, "many"), "Level 07 of many");
    EXPECT_EQ(texts.GetString("level"), "Level {0:D2} of {1}");
    EXPECT_EQ(texts.GetString("level", 7), "[level: Level {0:D2} of {1}]");
    EXPECT_EQ(texts.GetString("broken", 7), "[broken: {0} and {]");
    EXPECT_EQ(texts.GetString("missing", 7), "[missing]");
    const std::vector<Value> values{7, 4.5f};
    EXPECT_EQ(texts.GetString("level", std::span(values)), "Level 07 of 4.5");
    const std::vector<Value> odd{ValueList{}, nullptr};
    EXPECT_NO_THROW(texts.GetString("level", std::span(odd)));

    EXPECT_TRUE(texts.AddText("all", "{0}{1}{2}{3}{4}{5}{6}{7}{8}{9}{10}{11}{12}{13}{14}{15}"));
    EXPECT_EQ(texts.GetString("all", 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15), "0123456789101112131415");
    texts.RemoveAllTexts();
    EXPECT_EQ(texts.GetString("level"), "[level]");
}

TEST(LocalizationTest, DevicesSpeakMoreThanTheGame)
{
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
    Files::Write(folder.Path() / "twice.json", R"([{"Language": "English", "a": "first", "a": "second"}])");
    Files::Write(folder.Path() / "deep.json", R"([{"Language": ["English"]}])");

    auto* events = Modules::Add<Events>();
    auto* texts = Modules::Add<Localization>();
    texts->SetParser([](Localization& localization, std::string_view dictionary, const Value&) {
        bool isGood = true;
        for (const JsonMembers& members : ParseJsonRows(dictionary)) {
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
    EXPECT_TRUE(texts->Parse("null"));
    Modules::Shutdown(ShutdownType::Quit);
}

}
