/*
 * Keeps lists in the settings as one text with a separator between the items. Numbers go through
 * the same reading as texts, with a bar as separator. The forms with defaults use them only when
 * the key is missing, so a stored list keeps its own length whatever size is asked for.
 */
#include "framework/Toolbox/Extension/QelPlayerPrefsExtension.h"

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "framework/Base/QelGameEntryBase.h"
#include "framework/DataBase/QelSettingHelper.h"

namespace Qel {

namespace {

QelSettingHelper& Prefs()
{
    return *QelGameEntryBase::Setting;
}

}

bool QelPlayerPrefsExtension::SetIntArray(const std::string& key, const std::vector<int>& intArray)
{
    std::vector<std::string> texts;
    for (const int number : intArray)
        texts.push_back(std::to_string(number));
    // The list 3, 5 is stored as "3|5", an empty one as an empty text.
    Prefs().SetString(key, Engine::Join(texts, "|"));
    return !intArray.empty();
}

std::vector<int> QelPlayerPrefsExtension::GetIntArray(const std::string& key)
{
    std::vector<int> numbers;
    for (const std::string& text : GetStringArray(key, '|'))
        numbers.push_back(Engine::ParseInt(text).value_or(0));
    return numbers;
}

std::vector<int> QelPlayerPrefsExtension::GetIntArray(const std::string& key, int defaultValue, int defaultSize)
{
    // The size must not be negative, since the cast would turn it into a huge one.
    return GetIntArrayDefaultInts(key, std::vector<int>(std::size_t(defaultSize), defaultValue), defaultSize);
}

std::vector<int> QelPlayerPrefsExtension::GetIntArrayDefaultInts(const std::string& key,
                                                                 const std::vector<int>& defaultValue, int defaultSize)
{
    if (Prefs().HasSetting(key))
        return GetIntArray(key);
    std::vector<int> numbers = defaultValue;
    // Cuts the defaults or fills them up with zeros: 1, 2 with size 4 gives 1, 2, 0, 0.
    numbers.resize(std::size_t(defaultSize));
    return numbers;
}

bool QelPlayerPrefsExtension::SetStringArray(const std::string& key, const std::vector<std::string>& stringArray,
                                             char separator)
{
    if (stringArray.empty())
        return false;
    // The items aren't escaped. One that contains the separator comes back as two, and reading
    // needs the same separator as writing.
    Prefs().SetString(key, Engine::Join(stringArray, std::string(1, separator)));
    return true;
}

std::vector<std::string> QelPlayerPrefsExtension::GetStringArray(const std::string& key, char separator)
{
    const std::string text = Prefs().GetString(key);
    // A list with a single empty text is stored as an empty text too, so it comes back as an empty
    // list.
    return text.empty() ? std::vector<std::string>() : Engine::Split(text, separator);
}

std::vector<std::string> QelPlayerPrefsExtension::GetStringArray(const std::string& key,
                                                                 const std::string& defaultValue, int defaultSize,
                                                                 char separator)
{
    if (Prefs().HasSetting(key))
        return GetStringArray(key, separator);
    return std::vector<std::string>(std::size_t(defaultSize), defaultValue);
}

}
