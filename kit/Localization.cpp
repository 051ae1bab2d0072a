#include "kit/Localization.h"

#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/text/Text.h"
#include "kit/Plurals.h"

namespace Kit {

using namespace Engine;

Kit::Language Localization::SystemLanguage()
{
    return DeviceLanguage(Device::Language());
}

void Localization::SetLanguage(Kit::Language language)
{
    mLanguage = language;
    Text::SetGameIsJapanese(language == Language::Japanese);
}

bool Localization::Parse(std::string_view dictionary, const Value& userData)
{
    bool isParsed = false;
    Guarded("reading a dictionary", [&] { isParsed = mParser && mParser(*this, dictionary, userData); });
    return isParsed;
}

void Localization::Read(const std::string& assetPath, Value userData)
{
    TryRead(assetPath, std::move(userData));
}

void Localization::ReadAnew(const std::string& assetPath, Value userData)
{
    auto old = std::exchange(mTexts, {});
    if (TryRead(assetPath, std::move(userData)))
        mReported.clear();
    else
        mTexts = std::move(old);
}

bool Localization::TryRead(const std::string& assetPath, Value userData)
{
    std::string problem;
    try {
        const auto file = AssetRoots::Find(assetPath);
        if (!file)
            problem = assetPath + " is missing";
        else if (!Parse(Files::Read(*file), userData))
            problem = assetPath + " is no dictionary that can be used";
    } catch (const std::exception& error) {
        problem = error.what();
    }
    if (problem.empty()) {
        ReadEvent::Fire<ReadDictionarySuccess>(this, assetPath, std::move(userData));
        return true;
    }
    LogWarning(problem);
    ReadEvent::Fire<ReadDictionaryFailure>(this, assetPath, std::move(userData), problem);
    return false;
}

bool Localization::AddText(const std::string& key, std::string text)
{
    return !key.empty() && mTexts.try_emplace(key, std::move(text)).second;
}

void Localization::RemoveAllTexts()
{
    mTexts.clear();
    mReported.clear();
}

std::string Localization::GetString(const std::string& key, std::span<const FormatArg> arguments)
{
    const auto text = mTexts.find(key);
    if (text == mTexts.end())
        return Marked(key, key, "has no text");
    if (arguments.empty())
        return text->second;
    const auto result = TryFormat(WithPlurals(text->second, mLanguage, arguments), arguments);
    return result ? *result : Marked(key, key + ": " + text->second, "has a place that can't be filled");
}

std::string Localization::GetString(const std::string& key, std::span<const Value> arguments)
{
    std::vector<std::string> texts(arguments.size());
    std::vector<FormatArg> list;
    list.reserve(arguments.size());
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const Value& value = arguments[i];
        if (const int* number = value.Find<int>())
            list.emplace_back(*number);
        else if (const auto* longNumber = value.Find<std::int64_t>())
            list.emplace_back(*longNumber);
        else if (const float* fraction = value.Find<float>())
            list.emplace_back(*fraction);
        else if (const double* longFraction = value.Find<double>())
            list.emplace_back(*longFraction);
        else {
            Guarded("text argument", [&] { texts[i] = value.ToText(); });
            list.emplace_back(texts[i]);
        }
    }
    return GetString(key, std::span<const FormatArg>(list));
}

std::string Localization::Marked(const std::string& key, const std::string& text, const char* problem)
{
    if (mReported.insert(key).second)
        LogWarning("text key " + key + " " + problem);
    return "[" + text + "]";
}

}
