#pragma once

#include "engine/base/Geometry.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Node.h"
#include "engine/time/Task.h"

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace Host {

// Plays touches from a text file, as a player's finger would make them: see Options::Help() for the steps. "#" begins a
// remark. Paths are those of Sight.
class Script : public Engine::Object
{
public:
    Script(const std::filesystem::path& file, std::function<Engine::Picture()> capture);

    void Start();
    bool IsOver() const { return mIsOver; }
    bool IsWaiting() const { return mIsWaiting; } // it lets time pass and looks at nothing
    // "file:line: what couldn't be done"; empty when all went well.
    const std::string& Failure() const { return mFailure; }

private:
    static constexpr float LongestWait = 30;

    struct Step
    {
        std::string file;
        int line;
        std::string verb;
        std::vector<std::string> words;
    };
    // Where a finger goes: a node, or a point of the canvas from its lower left corner.
    struct Place
    {
        std::string path;
        Engine::Vec2 point;
    };

    void Read(const std::filesystem::path& file, int depth);
    Engine::Task<> Play();
    Engine::Task<> Do(const Step& step);
    Engine::Task<> Reach(std::string path);
    Engine::Task<> LookAt(Place place);
    Engine::Task<> Tap(Place place);
    Engine::Task<> Drag(Place from, Place to);
    Engine::Task<> WaitForGame(std::string verb); // until it can do such a step
    Engine::Task<> WaitFor(std::string path, std::string text, bool isThere, float longest = LongestWait);

    static std::vector<Place> Places(const Step& step);
    static Engine::Vec2 PointOf(const Place& place, bool mustTakeTouches);

    std::vector<Step> mSteps;
    std::function<Engine::Picture()> mCapture;
    std::string mFailure;
    bool mIsOver = false, mIsWaiting = false;
};

}
