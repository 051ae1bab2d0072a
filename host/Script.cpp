#include "host/Script.h"

#include "engine/base/Files.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Scene.h"
#include "engine/time/Clock.h"
#include "host/Shortcuts.h"
#include "host/Sight.h"

#include <cstdlib>
#include <stdexcept>

namespace Host {

using namespace Engine;

namespace {

std::string Rest(const std::vector<std::string>& words, std::size_t from)
{
    return from < words.size() ? Join({words.begin() + std::ptrdiff_t(from), words.end()}, " ") : "";
}

}

Script::Script(const std::filesystem::path& file, std::function<Picture()> capture) : mCapture(std::move(capture))
{
    Read(file, 0);
}

// "play FILE" puts the steps of another script in its place; the file lies beside this one.
void Script::Read(const std::filesystem::path& file, int depth)
{
    int line = 0;
    for (const std::string& text : Split(Files::Read(file), '\n')) {
        ++line;
        std::vector<std::string> words = Split(Trim(std::string_view(text).substr(0, text.find('#'))), ' ');
        std::erase(words, "");
        if (words.empty())
            continue;
        const std::string verb = words.front();
        words.erase(words.begin());
        if (verb != "play" || words.empty())
            mSteps.push_back({file.string(), line, verb, std::move(words)});
        else if (depth < 8)
            Read(file.parent_path() / words[0], depth + 1);
        else
            throw std::runtime_error(file.string() + " plays itself");
    }
}

void Script::Start()
{
    RunTask(this, Play());
}

Task<> Script::Play()
{
    for (std::size_t i = 0; i < mSteps.size() && mFailure.empty(); ++i) {
        try {
            co_await Do(mSteps[i]);
        } catch (const std::exception& error) {
            mFailure = mSteps[i].file + ":" + std::to_string(mSteps[i].line) + ": " + mSteps[i].verb + " " +
                       Rest(mSteps[i].words, 0) + ": " + error.what();
        }
    }
    mIsOver = true;
}

Task<> Script::Do(const Step& step)
{
    const auto& words = step.words;
    if (step.verb == "kill")
        std::_Exit(0);
    if (words.empty())
        throw std::runtime_error("a word is missing");
    if (Shortcuts::Has(step.verb)) {
        co_await WaitForGame(step.verb);
        Shortcuts::Do(step.verb, words);
        co_return co_await NextFrame();
    }
    if (step.verb == "tap") {
        co_await Tap(Places(step).at(0));
    } else if (step.verb == "drag") {
        const std::vector<Place> places = Places(step);
        if (places.size() != 2)
            throw std::runtime_error("it needs two places");
        co_await Drag(places[0], places[1]);
    } else if (step.verb == "wait") {
        const auto seconds = ParseFloat(words[0]);
        if (!seconds)
            throw std::runtime_error("that is no number of seconds");
        mIsWaiting = true;
        co_await RealSeconds(*seconds);
        mIsWaiting = false;
    } else if (step.verb == "until") {
        co_await WaitFor(words[0], Rest(words, 1), true);
    } else if (step.verb == "within") {
        const auto seconds = ParseFloat(words[0]);
        if (!seconds || words.size() < 2)
            throw std::runtime_error("it needs a number of seconds and a path");
        co_await WaitFor(words[1], Rest(words, 2), true, *seconds);
    } else if (step.verb == "reach") {
        co_await Reach(words[0]);
    } else if (step.verb == "gone") {
        co_await WaitFor(words[0], {}, false);
    } else if (step.verb == "expect") {
        const std::vector<Node*> nodes = Sight::Find(words[0]);
        if (nodes.empty())
            throw std::runtime_error("it can't be seen");
        const std::string wanted = Rest(words, 1), text = Sight::TextOf(nodes.front());
        if (text.find(wanted) == std::string::npos)
            throw std::runtime_error("it says \"" + text + "\"");
    } else if (step.verb == "shot") {
        co_await EndOfFrame();
        mCapture().SavePng(words[0]);
    } else {
        throw std::runtime_error("there is no such step");
    }
}

std::vector<Script::Place> Script::Places(const Step& step)
{
    std::vector<Place> places;
    for (std::size_t i = 0; i < step.words.size(); ++i) {
        const auto x = ParseFloat(step.words[i]);
        const auto y = i + 1 < step.words.size() ? ParseFloat(step.words[i + 1]) : std::nullopt;
        if (x && y) {
            places.push_back({"", {*x, *y}});
            ++i;
        } else {
            places.push_back({step.words[i], {}});
        }
    }
    return places;
}

Vec2 Script::PointOf(const Place& place, bool mustTakeTouches)
{
    if (place.path.empty())
        return place.point;
    if (mustTakeTouches)
        return Sight::TouchPoint(place.path);
    const std::vector<Node*> nodes = Sight::Find(place.path);
    if (nodes.empty())
        throw std::runtime_error("it can't be seen");
    return Sight::Middle(*nodes.front());
}

// Whatever pops up in front is closed, as players do it.
Task<> Script::Reach(std::string path)
{
    constexpr float longest = 30;
    const double end = Clock::RealTime() + double(longest);
    for (;;) {
        try {
            Sight::TouchPoint(path);
            co_return;
        } catch (const std::runtime_error&) {
            if (Clock::RealTime() > end)
                throw;
        }
        const std::optional<Vec2> cross = Sight::WayOut();
        if (cross) {
            const Place place{"", *cross};
            co_await Tap(place);
        }
        co_await RealSeconds(0.2f);
    }
}

// Whoever names something has seen it; a place is touched at once.
Task<> Script::LookAt(Place place)
{
    constexpr double Longest = 0.5;
    const double end = Clock::RealTime() + Longest;
    while (!place.path.empty() && !Sight::CanTouch(place.path) && Clock::RealTime() < end)
        co_await NextFrame();
}

Task<> Script::Tap(Place place)
{
    co_await LookAt(place);
    const Vec2 point = PointOf(place, true);
    Pointer::Press(point);
    co_await NextFrame();
    co_await NextFrame();
    Pointer::Release(point);
    co_await NextFrame();
    co_await NextFrame();
}

Task<> Script::Drag(Place from, Place to)
{
    constexpr int Steps = 12;
    co_await LookAt(from);
    const Vec2 start = PointOf(from, true), end = PointOf(to, false);
    Pointer::Press(start);
    co_await NextFrame();
    for (int i = 1; i <= Steps; ++i) {
        Pointer::Move(Lerp(start, end, float(i) / Steps));
        co_await NextFrame();
    }
    co_await NextFrame();
    Pointer::Release(end);
    co_await NextFrame();
    co_await NextFrame();
}

Task<> Script::WaitForGame(std::string verb)
{
    const double end = Clock::RealTime() + double(LongestWait);
    while (!Shortcuts::CanDo(verb)) {
        if (Clock::RealTime() > end)
            throw std::runtime_error("the game hasn't started");
        co_await NextFrame();
    }
}

Task<> Script::WaitFor(std::string path, std::string text, bool isThere, float longest)
{
    const double end = Clock::RealTime() + double(longest);
    for (;;) {
        const std::vector<Node*> nodes = Sight::Find(path);
        const bool isSeen = !nodes.empty() && Sight::TextOf(nodes.front()).find(text) != std::string::npos;
        if (isSeen == isThere)
            co_return;
        if (Clock::RealTime() > end)
            throw std::runtime_error(isThere ? "it didn't appear" : "it stayed");
        co_await NextFrame();
    }
}

}
