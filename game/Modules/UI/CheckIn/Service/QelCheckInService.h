#pragma once

#include "framework/DataBase/Stored.h"
#include "framework/Factory/QelInstance.h"
#include "framework/Notification/News.h"
#include "game/Base/EventId.h"
#include "game/Modules/UI/CheckIn/Data/QelCheckInData.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"

#include <vector>

namespace Lumara {

// Another reward is there, or this one was taken; the player has looked at what he took.
inline constexpr Qel::News<> CheckInChanged{CheckIn_EventId, "CheckIn_RefreshData"};
inline constexpr Qel::News<> CheckInSeen{CheckIn_EventId, "CheckIn_Seen"};

// A reward for every day on which the player looks in, seven in a row, for those who have begun such a row. All others
// have the weekly tasks instead (see IsNewWeek), from then on also those who took the seventh.
class QelCheckInService : public Qel::QelInstance<QelCheckInService>
{
public:
    static constexpr const char* CheckInDataKey = "CheckInDataKey";
    static constexpr int Days = 7;

    void Init() {} // being asked for is enough

    const QelCheckInData& CheckInData() const { return *mCheckInData; }
    bool HasReward() const { return mCheckInData->ReceiveDay < mCheckInData->SignDay; }
    bool IsTaken(int day) const { return mCheckInData->ReceiveDay >= day; }
    bool IsNewWeek() const; // nothing was taken of the seven
    QelRewardDataList RewardOf(int day) const;

    void Receive() { Take(1); }
    // Twice as much for a video. Whoever has taken the reward by its end gets the other half.
    void ReceiveForVideo();
    bool HasVideo() const; // one is ready to be watched

    void InitData() override;

private:
    void Take(int times);
    void Refresh();
    void ShowRedPoint() const;

    Qel::Stored<QelCheckInData> mCheckInData{CheckInDataKey};
};

}
