/*
 * Finds a figure by its name in seven tables, has its entry model it in clay, and bakes that clay
 * into a sprite. Picture, size and stride go through one search, so they speak of the same entry;
 * an unknown name gives no sprite, or 0.
 */
#include "tools/photos/Figures.h"

namespace {
const FigureKind* Find(const std::string& name)
{
    // The first table that holds the name wins.
    for (const auto kinds : {Horses, Beasts, Bears, Swimmers, Boats, Reef, Stones})
        if (const auto kind = kinds().find(name); kind != kinds().end())
            return &kind->second;
    return nullptr;
}
}

std::optional<Sprite> PaintFigure(const std::string& name, const Light& light, std::uint32_t seed, float scale,
                                  const Gait& gait)
{
    const FigureKind* kind = Find(name);
    if (!kind)
        return std::nullopt;
    Clay clay(kind->soft);
    Dice dice(seed);
    kind->build(clay, dice, gait);
    return clay.Bake(light, scale, kind->below);
}

float FigureSize(const std::string& name)
{
    const FigureKind* kind = Find(name);
    return kind ? kind->metres : 0;
}

float FigureStride(const std::string& name, Gait::Pace pace)
{
    const FigureKind* kind = Find(name);
    // Only running lengthens the stride: 2 metres become 7, while standing counts as walking.
    return kind ? kind->stride * (pace == Gait::Running ? 3.5f : 1) : 0;
}

std::set<std::string> FigureNames()
{
    std::set<std::string> names;
    for (const auto kinds : {Horses, Beasts, Bears, Swimmers, Boats, Reef, Stones})
        for (const auto& [name, kind] : kinds())
            names.insert(name);
    return names;
}
