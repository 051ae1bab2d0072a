/*
 * Looks a plant up by name in three tables and has its painter make a sprite, whose scale is then
 * turned into pixels per metre.
 */
#include "tools/photos/Plants.h"

#include "tools/photos/PlantKind.h"

#include <algorithm>

namespace {
constexpr auto allKinds = {Trees, Flowers, Wildwood};

const PlantKind* Find(const std::string& name)
{
    // The first table that has the name wins.
    for (const auto kinds : allKinds)
        if (const auto kind = kinds().find(name); kind != kinds().end())
            return &kind->second;
    return nullptr;
}
}

std::optional<Sprite> PaintPlant(const std::string& name, const std::string& season, const Light& light,
                                 std::uint32_t seed, float height)
{
    const PlantKind* kind = Find(name);
    if (!kind)
        return std::nullopt;
    Sprite sprite = kind->paint({season, light, seed, std::max(6.0f, height)});
    // The painter's scale counts pixels for the whole plant: 300 for one of 3 metres becomes 100 a
    // metre, as Plate::Set needs it.
    sprite.scale /= kind->metres;
    return sprite;
}

float PlantHeight(const std::string& name)
{
    const PlantKind* kind = Find(name);
    return kind ? kind->metres : 0;
}

std::set<std::string> PlantNames()
{
    std::set<std::string> names;
    for (const auto kinds : allKinds)
        for (const auto& [name, kind] : kinds())
            names.insert(name);
    return names;
}
