/*
 * Looks a name up in the tables of kinds and draws it with its own painter; names that no table
 * holds go to the figures instead. Size, test and painting share that one lookup, so they agree on
 * what a name means.
 */
#include "tools/photos/Things.h"

#include "tools/photos/Figures.h"
#include "tools/photos/ThingKind.h"

namespace {
constexpr auto allKinds = {Buildings, Downtown, Dwellings, Palaces,   Ruins,     Landmarks, Props, Crafts,  Harbour,
                           Space,     Wonders,  Sweets,    Fairyland, Carousels, Coasters,  Birds, SeaLife, Railway};

const ThingKind* Find(const std::string& name)
{
    // The first table that holds the name wins, so the order of allKinds matters for a name in two
    // tables.
    for (const auto kinds : allKinds)
        if (const auto kind = kinds().find(name); kind != kinds().end())
            return &kind->second;
    return nullptr;
}
}

float ThingSize(const std::string& name)
{
    const ThingKind* kind = Find(name);
    // Left is a coordinate, below a depth: -4, 6, 3 and 1 give max(10, 4) = 10.
    return kind ? std::max(kind->right - kind->left, kind->top + kind->below) : FigureSize(name);
}

bool IsThing(const std::string& name)
{
    return Find(name) || FigureSize(name) > 0;
}

std::optional<Sprite> PaintThing(const std::string& name, const Light& light, std::uint32_t seed, float scale)
{
    const ThingKind* kind = Find(name);
    if (!kind)
        return PaintFigure(name, light, seed, scale, {static_cast<float>(seed % 16) / 16});
    Sketch sketch(light, kind->left, kind->right, kind->top, kind->below, scale);
    Dice dice(seed);
    kind->draw(sketch, dice);
    return sketch.Finish();
}

std::set<std::string> ThingNames()
{
    std::set<std::string> names = FigureNames();
    for (const auto kinds : allKinds)
        for (const auto& [name, kind] : kinds())
            names.insert(name);
    return names;
}
