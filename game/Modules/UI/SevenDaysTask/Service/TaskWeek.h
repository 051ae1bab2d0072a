#pragma once

#include "game/Modules/UI/SevenDaysTask/Data/SevenDaysData.h"
#include "game/Modules/UI/Task/Data/TaskProgData.h"

namespace Lumara {

// How a week of tasks begins, counts and ends. It changes the player's record and nothing else: the service pays and
// tells.
class TaskWeek
{
public:
    using Record = QelSevenDaysStorageData;
    using Tasks = std::vector<SevenDaysData>;

    static constexpr int Days = 7;

    static Tasks Of(const Record& week); // and the milestones, in the order of the table

    // True when another day has come, with a new week or not. Somebody who stays away longer than a week finds the next
    // one at its beginning.
    static bool Roll(Record& week);
    // Answers the ids of what this finishes.
    static std::vector<int> Count(Record& week, const TaskProgData& report);
    // Writes down that it is paid.
    static void Take(Record& week, const SevenDaysData& task);
    // Takes the points of a task out of its rewards.
    static int TakeScore(QelRewardDataList& rewards);

private:
    static void Begin(Record& week, std::int64_t today);
    static void SetAside(Record& week);
    static void Fit(Record& week);
};

}
