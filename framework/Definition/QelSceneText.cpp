/*
 * Loads the scene's settings once, flattens their nested members into keys joined by points, and
 * answers each Text() from that map; the first Text() therefore also loads the document.
 */
#include "framework/Definition/QelSceneText.h"

#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Value.h"

#include <map>

namespace Qel {

namespace {

using Texts = std::map<std::string, std::string, std::less<>>;

// Passes the key so far down into each inner map: a member ExitGame inside ActionName is entered
// as "ActionName.ExitGame". Values that are neither maps nor strings, such as numbers, are left
// out.
void Collect(const Engine::ValueMap& members, const std::string& before, Texts& texts)
{
    for (const auto& [key, value] : members) {
        if (const auto* inner = value.Find<Engine::ValueMap>())
            Collect(*inner, before + key + ".", texts);
        else if (const auto* text = value.Find<std::string>())
            texts[before + key] = *text;
    }
}

Texts ReadTexts()
{
    Texts texts;
    if (const auto* members = QelSceneText::Document().Find<Engine::ValueMap>())
        Collect(*members, {}, texts);
    return texts;
}

Engine::Value ReadDocument()
{
    Engine::Value document;
    constexpr const char* path = "Assets/GameMain/Configs/Scene.json";
    // Without the file the document stays none, and ReadTexts then returns an empty map.
    if (const auto file = Engine::AssetRoots::Find(path))
        Engine::Guarded(path, [&] { document = Engine::ParseJson(Engine::Files::Read(*file)); });
    else
        Engine::LogError(std::string("the scene's settings are missing: ") + path);
    return document;
}

}

const Engine::Value& QelSceneText::Document()
{
    static const Engine::Value document = ReadDocument();
    return document;
}

const std::string& QelSceneText::Text() const
{
    static const Texts texts = ReadTexts();
    // A static, because Text() returns a reference that has to outlive the call.
    static const std::string none;
    const auto place = texts.find(mKey);
    return place == texts.end() ? none : place->second;
}

}
