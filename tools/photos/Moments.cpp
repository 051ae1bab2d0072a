/*
 * Turns a scene line into the moments at which its repeated events begin. A table holds a count
 * and a formula for a loop and another pair for a finish; the verb picks the pair, and the line's
 * own "n" replaces the count. A noun that isn't in the table gives an empty list.
 */
#include "tools/photos/Moments.h"

#include <cmath>

std::vector<float> MomentsOf(const SceneLine& line)
{
    const bool isFinish = line.verb == "finish";
    // In a loop they follow each other evenly. In a finish they have to be over at its end, and fireworks come thicker
    // and thicker.
    struct Kind
    {
        float loopCount, finishCount;
        float (*loop)(float nth, float count);
        float (*finish)(float nth, float count);
    };
    // Counts down: two whales leap at 1 - 0.5 / 2 = 0.75 and then 0.25, so a caller can't take the
    // moments as sorted.
    const auto leapInLoop = [](float nth, float count) { return 1 - (nth + 0.5f) / count; };
    const auto leap = [](float nth, float count) { return 0.06f + 0.52f * (nth + 0.5f) / count; };
    static const std::map<std::string, Kind> kinds = {
        {"fireworks",
         {9, 9, [](float nth, float count) { return 1 - nth / count; },
          [](float nth, float count) { return std::pow((nth + 0.3f) / count, 0.8f) * 0.78f; }}},
        {"lightning",
         {1, 9, [](float nth, float count) { return (nth + 0.4f) / count; },
          [](float nth, float count) { return (nth + 0.4f) / count * 0.9f; }}},
        {"whale", {2, 2, leapInLoop, leap}},
        {"dolphin", {7, 7, leapInLoop, leap}},
    };
    const auto kind = kinds.find(line.noun);
    if (kind == kinds.end())
        return {};
    const float count = line.Number("n", isFinish ? kind->second.finishCount : kind->second.loopCount);
    std::vector<float> moments;
    for (float nth = 0; nth < count; ++nth)
        moments.push_back((isFinish ? kind->second.finish : kind->second.loop)(nth, count));
    return moments;
}
