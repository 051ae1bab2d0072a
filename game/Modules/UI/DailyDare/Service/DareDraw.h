#pragma once

#include <vector>

namespace Lumara {

class QelDailyDareInfo;
struct QelGameDailyStorageData;

// What chance decides about the daily challenge.
class DareDraw
{
public:
    // A photograph that the player doesn't have yet. Where there is none left, at least none that another day of the
    // week has; 0 when there are none at all.
    static int RandomPhotoDataID(const QelGameDailyStorageData& week);
    // Whether that would be one that the player doesn't have yet.
    static bool HasNewPhoto(const QelGameDailyStorageData& week);
    // The boards of a battle, as rows of MapLevelInfo.
    static std::vector<int> Levels(const QelDailyDareInfo& day);
};

}
