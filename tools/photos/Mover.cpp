/*
 * Finds the maker for a line's noun by searching the tables in order, so a name found in two of
 * them goes to the earlier. A name in none of them is set afloat if it is a known thing.
 */
#include "tools/photos/Mover.h"

#include "tools/photos/Things.h"

namespace {
constexpr auto allKinds = {AirMovers,   SkyMovers,   FloatMovers, LightMovers,
                           ForceMovers, FancyMovers, LiveMovers,  CraftMovers};

MoverMaker Find(const std::string& name)
{
    for (const auto kinds : allKinds)
        if (const auto kind = kinds().find(name); kind != kinds().end())
            return kind->second;
    return IsThing(name) ? MakeAfloat : nullptr;
}
}

std::unique_ptr<Mover> MakeMover(const SceneLine& line, const Setting& setting)
{
    const MoverMaker maker = Find(line.noun);
    if (!maker)
        line.Fail("'" + line.noun + "' is nothing that can move");
    return maker(line, setting);
}

// Things that can only be set afloat are missing here.
std::set<std::string> MoverNames()
{
    std::set<std::string> names;
    for (const auto kinds : allKinds)
        for (const auto& [name, maker] : kinds())
            names.insert(name);
    return names;
}
