#pragma once

#include <algorithm>
#include <span>

namespace Lumara {

// How much of a bar is filled by so many points, when what they lead to doesn't stand where the points would put it:
// each stage has its stop on the bar, from 0 to 1, the last of them 1.
inline float StageFill(int score, std::span<const int> stages, std::span<const float> stops)
{
    float reached = 0;
    int before = 0;
    for (std::size_t i = 0; i < std::min(stages.size(), stops.size()); ++i) {
        if (score < stages[i]) {
            const float part = float(std::max(score - before, 0)) / float(stages[i] - before);
            return reached + part * (stops[i] - reached);
        }
        reached = stops[i];
        before = stages[i];
    }
    return stages.empty() ? 0 : 1.f;
}

}
