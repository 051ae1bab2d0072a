/*
 * Parses a level's JSON and makes it fit to play. Read refuses a level with more than 200 shelves,
 * then RemoveUnreachable goes through the slots, blanks the values that can't be played and gives
 * each layer one entry for each slot of its shelf. The number of blanked slots only goes to the
 * log; the level is returned all the same.
 */
#include "game/Modules/UI/Game/Data/LevelConfig.h"

#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "framework/Util/QelDebug.h"
#include "game/Modules/UI/Game/Data/SlotCode.h"

#include <stdexcept>

namespace Lumara {

LevelConfig LevelConfig::Read(std::string_view json, std::string_view name)
{
    constexpr std::size_t MostShelves = 200; // ten times what fits on a screen
    auto level = Engine::FromJson<LevelConfig>(json);
    if (level.BoxDatas.size() > MostShelves)
        throw std::runtime_error(Engine::Format("{0}: {1} shelves are too many", name, level.BoxDatas.size()));
    if (const int count = level.RemoveUnreachable())
        Qel::QelDebug::LogW0("{0}: {1} slots hold goods that can't be played and stay empty", name, count);
    return level;
}

int LevelConfig::RemoveUnreachable()
{
    const int kinds = int(RandomGoodsId.size());
    int removed = 0;
    for (BoxData& box : BoxDatas) {
        const bool hasShelf = IsKnown(box.BoxType);
        const auto slots = std::size_t(SlotCount(box.BoxType));
        for (LevelLayerData& layer : box.layers) {
            for (std::size_t i = 0; i < layer.Value.size(); ++i) {
                int& value = layer.Value[i];
                // With three entries in RandomGoodsId, 1 to 3 stay, while 0 and 4 are emptied and
                // counted.
                if (value == SlotCode::Empty || (hasShelf && i < slots && value >= 1 && value <= kinds))
                    continue;
                value = SlotCode::Empty;
                ++removed;
            }
            // Short rows are filled up with empty slots; what a long row loses here was emptied
            // and counted above.
            layer.Value.resize(slots, SlotCode::Empty);
        }
    }
    return removed;
}

}
