#pragma once

#include "tools/photos/Pixels.h"

#include <filesystem>
#include <initializer_list>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

// A mistake in a scene file, worded as "file:line: what is wrong".
class SceneError : public std::runtime_error
{
public:
    using std::runtime_error::runtime_error;
};

// A value of a scene line: one number or two with the stretch between them.
struct Span
{
    float from = 0, to = 0;

    float At(float t) const { return from + (to - from) * t; }
};

// One line of a scene: what to do, with what, and how ("put pine n=30 x=-1..0").
class SceneLine
{
public:
    // The number named so, or the given one where the line doesn't say.
    float Number(const std::string& name, float otherwise) const;
    Span Range(const std::string& name, Span otherwise) const;
    // A colour written as six hex digits.
    Pixel Colour(const std::string& name, std::uint32_t otherwise) const;
    bool Has(const std::string& name) const { return values.contains(name); }
    [[noreturn]] void Fail(const std::string& message) const;

    std::string place;
    std::string verb, noun;
    std::map<std::string, std::string> values;
};

// A photograph as its scene file describes it.
class Scene
{
public:
    explicit Scene(const std::filesystem::path& file);

    // The first line with this verb, or an empty one.
    const SceneLine& One(const std::string& verb) const;
    std::vector<const SceneLine*> All(const std::string& verb) const;

    std::string name, title, titleChinese;
    std::uint32_t seed = 1;

private:
    void Read(const std::string& text, const std::string& place);

    std::vector<SceneLine> mLines;
    SceneLine mNone;
};
