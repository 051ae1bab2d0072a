#include "engine/text/EvenLines.h"

#include <limits>

namespace Engine {

float EvenLines::CostOf(int from, int to, float wanted) const
{
    constexpr int Fewest = 3;
    constexpr float LeftOver = 1000;
    const Place &begin = places[std::size_t(from)], &end = places[std::size_t(to)];
    const float missing = wanted - (end.end - begin.begin);
    const bool isLeftOver = end.isWordless && end.character - begin.character < Fewest;
    return missing * missing + end.cost + (isLeftOver ? LeftOver : 0);
}

bool EvenLines::Divide(int lines, float widest)
{
    constexpr float Never = std::numeric_limits<float>::max();
    const int last = int(places.size()) - 1;
    const float wanted = places.back().end / float(lines);
    mWays.assign(std::size_t(lines + 1) * places.size(), {Never, 0});
    WayTo(0, 0).cost = 0;
    for (int line = 1; line <= lines; ++line) {
        for (int to = line; to <= last; ++to) {
            for (int from = to - 1; from >= line - 1; --from) {
                if (places[std::size_t(to)].end - places[std::size_t(from)].begin > widest)
                    break;
                const float before = WayTo(from, line - 1).cost;
                if (before == Never)
                    continue;
                const float cost = before + CostOf(from, to, wanted);
                if (cost < WayTo(to, line).cost)
                    WayTo(to, line) = {cost, from};
            }
        }
    }
    if (last < lines || WayTo(last, lines).cost == Never)
        return false;
    mEnds.resize(std::size_t(lines));
    for (int line = lines, place = last; line > 0; place = WayTo(place, line--).from)
        mEnds[std::size_t(line) - 1] = place;
    return true;
}

}
