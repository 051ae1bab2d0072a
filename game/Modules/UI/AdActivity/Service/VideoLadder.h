#pragma once

#include "framework/DataBase/Stored.h"
#include "game/Modules/UI/AdActivity/Data/QelAdActivityData.h"
#include "game/Modules/UI/AdActivity/Data/QelAdActivityStorageData.h"

#include <optional>

namespace Lumara {

// The ladder that stands, what is left of it, and how one follows the other.
class VideoLadder
{
public:
    static constexpr const char* mStorageKey = "AdActivityKey";
    static constexpr const char* mVideosKey = "AdActivityDataKey"; // watched for the next step

    const QelAdActivityStorageData& AdActivityStorageData() const { return *mStorage; }
    std::vector<QelAdActivityData> AdActivityDatas() const; // steps that are left, the next one in front
    std::optional<QelAdActivityData> AdActivityDataPrize() const;
    QelRewardDataList RewardsLeft() const; // what is still to be had, each thing once
    bool IsNext(const QelAdActivityData& step) const;
    int AdPlayCount() const;
    bool CanClaimPrize() const;
    virtual void ClaimPrizeReward() = 0; // gives and shows it, if he can

    // --- From one to the next
    // Sets up the next one when it is time; false while this player gets none. Whoever didn't come for his prize in
    // time has it now.
    bool CheckActivityData();
    void CheckActivityEnd();
    void ResetData();       // sets one up now, unless the player has paid too much to see any more of them
    bool IsRunning() const; // it stands, and something is left
    bool IsOpen();          // the same, after a look at the clock

protected:
    void InitLadder();
    void ShowRedPoint() const;

    Qel::Stored<QelAdActivityStorageData> mStorage{mStorageKey};

private:
    bool CheckActivityOpen() const;
};

}
