#pragma once

#include "engine/base/OrderedMap.h"
#include "game/Modules/UI/Game/Data/QelGameData.h"

#include <vector>

namespace Lumara {

class QelMapLevelInfo;

// Which level comes next. A counter names the row of the level table; behind the last row, older levels are played
// again in rounds.
class LevelChoice
{
public:
    static constexpr const char* mGameStorageKey = "GameDataKey";

    QelGameData mGameData;
    Engine::OrderedMap<int, const QelMapLevelInfo*> mMapLevelInfos;
    int BeginLoopLevel = 2, EndLoopLevel = 5; // those that are played again

    void SaveData();
    // The row that is asked for by its id or, where there is none, the counter's. None for an empty table only.
    const QelMapLevelInfo* GetLevelMapInfo(int levelId, int appointLv);
    const QelMapLevelInfo* Begin(int appointLv); // the same, and it will be played now
    void PassLevel();                            // the counter moves on
    void RefreshLoopLevelsList();                // and the round, if there is one
    int GetAllTime(const std::vector<int>& lvList) const;

protected:
    void InitLevels();

private:
    void RangeLoopsLevelList();
};

}
