#include "tools/photos/Mover.h"

namespace {
MoverMaker Find(const std::string& name)
{
    for (const auto find : {FindAirMover, FindLightMover, FindLiveMover, FindCraftMover})
        if (const MoverMaker maker = find(name))
            return maker;
    return nullptr;
}
}

std::unique_ptr<Mover> MakeMover(const SceneLine& line, const Setting& setting)
{
    const MoverMaker maker = Find(line.noun);
    if (!maker)
        line.Fail("'" + line.noun + "' is nothing that can move");
    return maker(line, setting);
}

bool IsMover(const std::string& name)
{
    return Find(name) != nullptr;
}
