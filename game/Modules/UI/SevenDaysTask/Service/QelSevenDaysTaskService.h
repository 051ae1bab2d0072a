#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/SevenDaysTask/Data/QelSevenDaysStorageData.h"
#include "game/Modules/UI/SevenDaysTask/Service/TaskWeek.h"

namespace Lumara {

// Tasks of a kind have moved on; the kind of the milestones is the score.
inline constexpr Qel::News<CommonTaskType> WeeklyTaskAdvanced{SevenDays_EventId, "SevenDays_AddTaskProgData"};
// Something was paid, or another day has come. True: the grand prize was won, and is still to be shown.
inline constexpr Qel::News<bool> WeeklyTasksChanged{SevenDays_EventId, "SevenDays_RefresData"};

// A week of tasks, some more every day. They count from its first day on and can be taken from their own day on; their
// points lead to five milestones, the last of which is the grand prize. What was earned and not taken when a week ends
// is paid at the next look.
//
// It runs as long as no check-in does, and a day begins at the game's midnight.
class QelSevenDaysTaskService : public Qel::QelInstance<QelSevenDaysTaskService>
{
public:
    static constexpr const char* StorageKey = "SevenDaysTaskKey";

    void OnInit() {} // being asked for is enough

    bool IsRunning() const; // the player has reached it, and it is its turn
    const QelSevenDaysStorageData& SevenDaysStorageData() const { return *mWeek; }
    std::int64_t EndTime() const { return mWeek->ActivityEndTimer + 1000; }

    TaskWeek::Tasks TasksOf(int day) const;
    TaskWeek::Tasks Milestones() const { return TasksOf(-1); }
    int Score() const;              // of this week
    int ShowRedPointCount() const;  // how much waits to be taken
    bool IsRestForTomorrow() const; // all that can be done today was done and taken

    // Another day, or another week, if it has come.
    void UpdataTimes();

    // Pays a task or a milestone, and shows nothing. False when there is nothing to take.
    bool SendClaim(const SevenDaysData& task);
    // Pays and shows what an earlier week still owes, or else the next milestone, and goes on when the player has seen
    // it.
    void SendScoreReward();

    void InitData() override;

private:
    void AddSeveTaskProgress(const TaskProgData& report);
    void OnDone(const SevenDaysData& task, int lastStep);
    void OnFamily();
    void PayReissue();
    void Tell(bool isGrandPrize);

    Qel::Stored<QelSevenDaysStorageData> mWeek{StorageKey};
};

}
