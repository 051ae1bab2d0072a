#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Common/Data/QelRewardData.h"

namespace Lumara {

class QelPhotoData;
struct DailyDareBattleData;

// A new challenge every day.
class QelDailyDareService : public Qel::QelInstance<QelDailyDareService>
{
public:
    void Init();
    // Books one battle for the photograph of the day.
    DailyDareBattleData* GetDailyDareBattleData(QelPhotoData* photo);
    std::vector<QelRewardData> GetDailyRewardData(int index) const; // of one of the day's battles
};

}
