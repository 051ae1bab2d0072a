#pragma once

#include "engine/base/Type.h"
#include "game/Modules/UI/Game/Data/ContainerType.h"

#include <string_view>
#include <vector>

namespace Lumara {

// One row of a shelf, left to right: in a level file -1 or the kind of a good, on a running board slot codes.
struct LevelLayerData
{
    std::vector<int> Value;
    MEMBERS(LevelLayerData, Value)
};

// One shelf of a level. Its place is counted in grid units of the board, of which ten columns or eight rows lie between
// neighbouring shelves.
struct BoxData
{
    int GridX = 0, GridY = 0;
    ContainerType BoxType = ContainerType::NORMAL;
    int ADLockNum = 0;                  // merges that open the padlock
    int ADSort = 0;                     // the advertisement that opens it at once
    std::vector<LevelLayerData> layers; // the front row first
    MEMBERS(BoxData, GridX, GridY, BoxType, ADLockNum, ADSort, layers)

    bool IsLocked() const { return ADLockNum > 0 && ADSort > 0; }
};

// A level file. The running board changes its boxes, so every level starts from a file that was just read.
class LevelConfig
{
public:
    // Reads a file's text and empties what no player could see or reach: slots with a kind that the level doesn't have,
    // shelves of an unknown type. `name` is for the log.
    static LevelConfig Read(std::string_view json, std::string_view name);

    bool IsDropLevel = false;
    int LimitTime = 0;                     // seconds for which the level was made; the clock asks the level table
    bool NeedRandomBoxData = false;        // the shelves swap their goods each time the level starts
    float BoxMoveSpeed = 0;                // units a frame; 0: as the shelves like
    std::vector<int> RandomGoodsId;        // one entry for each kind of good; the player's goods take their places
    std::vector<int> WenHaoWenHaoPerLayer; // how many goods are disguised in the front row, the row behind it…
    std::vector<BoxData> BoxDatas;
    MEMBERS(LevelConfig, IsDropLevel, LimitTime, NeedRandomBoxData, BoxMoveSpeed, RandomGoodsId, WenHaoWenHaoPerLayer,
            BoxDatas)

private:
    int RemoveUnreachable(); // answers how many slots it emptied
};

}
