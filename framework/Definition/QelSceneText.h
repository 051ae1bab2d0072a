#pragma once

#include <string>

namespace Engine {

class Value;

}

namespace Qel {

// A text that is set in the scene's settings file (Configs/Scene.json) and not in the code: what only this edition of
// the game and its phone application know. Written like a constant, read at its first use; empty where the file doesn't
// have it.
class QelSceneText
{
public:
    explicit constexpr QelSceneText(const char* key) : mKey(key) {}

    const std::string& Text() const;
    operator const std::string&() const { return Text(); }
    friend bool operator==(const QelSceneText& a, std::string_view b) { return a.Text() == b; }

    static const Engine::Value& Document(); // the whole file; none where it is missing

private:
    const char* mKey; // members of members with a point between
};

}
