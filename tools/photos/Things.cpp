#include "tools/photos/Things.h"

#include "tools/photos/ThingKind.h"

namespace {
constexpr auto allKinds = {Buildings, Downtown, Dwellings,   Palaces, Ruins,  Landmarks, Props,
                           Crafts,    Harbour,  Space,       Wonders, Sweets, Fairyland, Carousels,
                           Coasters,  Animals,  WildAnimals, Bears,   Birds,  SeaLife};

const ThingKind* Find(const std::string& name)
{
    for (const auto kinds : allKinds)
        if (const auto kind = kinds().find(name); kind != kinds().end())
            return &kind->second;
    return nullptr;
}
}

bool IsThing(const std::string& name)
{
    return Find(name) != nullptr;
}

std::optional<Sprite> PaintThing(const std::string& name, const Light& light, std::uint32_t seed, float scale)
{
    const ThingKind* kind = Find(name);
    if (!kind)
        return std::nullopt;
    Sketch sketch(light, kind->left, kind->right, kind->top, kind->below, scale);
    Dice dice(seed);
    kind->draw(sketch, dice);
    return sketch.Finish();
}

std::set<std::string> ThingNames()
{
    std::set<std::string> names;
    for (const auto kinds : allKinds)
        for (const auto& [name, kind] : kinds())
            names.insert(name);
    return names;
}
