#pragma once

#include "engine/base/Format.h"
#include "kit/Language.h"
#include "kit/ReadEvent.h"

#include <functional>
#include <unordered_map>
#include <unordered_set>

namespace Kit {

class ReadDictionarySuccess : public NumberedEvent<ReadDictionarySuccess, ReadEvent>
{
};

class ReadDictionaryFailure : public NumberedEvent<ReadDictionaryFailure, ReadEvent>
{
};

// Every text that players read, by key, in their language.
//
//     text->SetString(localization->GetString("Common_LvUnlock", 12));
class Localization : public Module
{
public:
    // Adds the texts of a dictionary in the current language; false when it can't be used.
    using Parser = std::function<bool(Localization&, std::string_view dictionary, const Engine::Value& userData)>;

    static Kit::Language SystemLanguage();
    Kit::Language Language() const { return mLanguage; }
    void SetLanguage(Kit::Language language);

    void SetParser(Parser parser) { mParser = std::move(parser); }
    bool Parse(std::string_view dictionary, const Engine::Value& userData = {});
    // Parses a dictionary file. One of the events above tells next frame what became of it.
    void Read(const std::string& assetPath, Engine::Value userData = {});
    // The same in place of all texts there are; they stay when the file can't be used.
    void ReadAnew(const std::string& assetPath, Engine::Value userData = {});

    bool AddText(const std::string& key, std::string text); // false for an empty key and for one that has a text
    void RemoveAllTexts();

    // The text with the arguments in its places, and the words that go with their number (see Plurals.h); without
    // arguments it stays as it is. Never fails: a missing key or a broken place shows as a text in brackets, and is
    // logged once.
    std::string GetString(const std::string& key) { return GetString(key, std::span<const Engine::FormatArg>()); }
    template <class... A>
    requires(sizeof...(A) > 0 && (std::is_constructible_v<Engine::FormatArg, const A&> && ...)) std::string
        GetString(const std::string& key, const A&... arguments)
    {
        const Engine::FormatArg list[] = {Engine::FormatArg(arguments)...};
        return GetString(key, std::span(list));
    }
    std::string GetString(const std::string& key, std::span<const Engine::FormatArg> arguments);
    std::string GetString(const std::string& key, std::span<const Engine::Value> arguments);

private:
    bool TryRead(const std::string& assetPath, Engine::Value userData);
    std::string Marked(const std::string& key, const std::string& text, const char* problem);

    Kit::Language mLanguage = Kit::Language::Unspecified;
    Parser mParser;
    std::unordered_map<std::string, std::string> mTexts;
    std::unordered_set<std::string> mReported;
};

}
