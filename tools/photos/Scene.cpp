/*
 * Reads a scene file into lines of a verb, a noun and name=value pairs, and answers questions
 * about them. The constructor sends each line through Read, then checks that the parts no scene
 * can do without are there, and last works a seed out of the file's name. Values stay text until
 * Number, Range or Colour is asked for them, so a malformed one may only be noticed then. Mistakes
 * found here are thrown as SceneError with file and line.
 */
#include "tools/photos/Scene.h"

#include "tools/photos/Vocabulary.h"

#include <charconv>
#include <fstream>
#include <sstream>

namespace {
float ToNumber(const SceneLine& line, const std::string& name, const std::string& text)
{
    float value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The number has to use up the whole text, so '3x', '+3' and an empty value all fail.
    if (error != std::errc() || end != text.data() + text.size())
        line.Fail("'" + name + "' should be a number, not '" + text + "'");
    return value;
}
}

void SceneLine::Fail(const std::string& message) const
{
    throw SceneError(place + ": " + message);
}

float SceneLine::Number(const std::string& name, float otherwise) const
{
    const auto found = values.find(name);
    return found == values.end() ? otherwise : ToNumber(*this, name, found->second);
}

Span SceneLine::Range(const std::string& name, Span otherwise) const
{
    const auto found = values.find(name);
    if (found == values.end())
        return otherwise;
    // '-1..0' gives -1 and 0, and a lone '5' gives 5 for both ends. The ends are not put in order,
    // and a missing one, as in '1..', fails as a number.
    const std::size_t dots = found->second.find("..");
    if (dots == std::string::npos) {
        const float value = ToNumber(*this, name, found->second);
        return {value, value};
    }
    return {ToNumber(*this, name, found->second.substr(0, dots)),
            ToNumber(*this, name, found->second.substr(dots + 2))};
}

Pixel SceneLine::Colour(const std::string& name, std::uint32_t otherwise) const
{
    const auto found = values.find(name);
    if (found == values.end())
        return Rgb(otherwise);
    const std::string& text = found->second;
    std::uint32_t hex = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), hex, 16);
    // The length is tested too, because the parser alone would accept 'fff' as a small number.
    if (error != std::errc() || end != text.data() + text.size() || text.size() != 6)
        Fail("'" + name + "' should be a colour of six hex digits, not '" + text + "'");
    return Rgb(hex);
}

Scene::Scene(const std::filesystem::path& file) : name(file.stem().string())
{
    std::ifstream stream(file);
    if (!stream)
        throw SceneError(file.string() + ":1: can't be read");
    std::string text;
    for (int number = 1; std::getline(stream, text); ++number)
        Read(text, file.string() + ":" + std::to_string(number));
    const std::string last = file.string() + ":1";
    if (title.empty())
        throw SceneError(last + ": a scene needs a line 'title English | 中文'");
    for (const char* verb : {"place", "hour", "finish"})
        if (One(verb).verb.empty())
            throw SceneError(last + ": a scene needs a line '" + std::string(verb) + " …'");
    // From a seed of 1, 'ab' gives 31 + 97 = 128 and then 128 * 31 + 98 = 4066. Renaming a scene
    // therefore changes its seed. The cast gives the same result whether char is signed or not.
    for (const char letter : name)
        seed = seed * 31 + static_cast<unsigned char>(letter);
}

void Scene::Read(const std::string& text, const std::string& place)
{
    // Everything from '#' on is dropped; without one, find returns npos and the whole line stays.
    // A blank line or one of pure comment then has no verb and is skipped.
    std::istringstream words(text.substr(0, text.find('#')));
    SceneLine line;
    line.place = place;
    if (!(words >> line.verb))
        return;
    if (line.verb == "title") {
        const std::size_t bar = text.find(" | ");
        if (bar == std::string::npos)
            line.Fail("write 'title English | 中文'");
        // This works on the full text and not on the words, so titles keep their spaces. In 'title
        // Sea | …' the bar is at 9, and 9 - 0 - 6 leaves the 3 letters of 'Sea'.
        title = text.substr(text.find("title") + 6, bar - text.find("title") - 6);
        titleChinese = text.substr(bar + 3);
        return;
    }
    // The second word becomes the noun whatever it looks like, so values can only start at the
    // third.
    words >> line.noun;
    for (std::string word; words >> word;) {
        const std::size_t equals = word.find('=');
        if (equals == std::string::npos)
            line.Fail("write '" + word + "' as name=value");
        // Only the first '=' divides, and a name given twice keeps its last value.
        line.values[word.substr(0, equals)] = word.substr(equals + 1);
    }
    CheckWords(line);
    mLines.push_back(line);
}

const SceneLine& Scene::One(const std::string& verb) const
{
    for (const SceneLine& line : mLines)
        if (line.verb == verb)
            return line;
    // The verb of this one is empty, which is how the constructor tells that a line is missing.
    return mNone;
}

// The pointers lead into this scene's own lines, so they must not outlive it.
std::vector<const SceneLine*> Scene::All(const std::string& verb) const
{
    std::vector<const SceneLine*> found;
    for (const SceneLine& line : mLines)
        if (line.verb == verb)
            found.push_back(&line);
    return found;
}
