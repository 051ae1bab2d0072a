#pragma once

#include "engine/base/Type.h"

#include <cstdint>

namespace Lumara {

// How far the player has come on the ladder of videos, and from when to when it stands.
struct QelAdActivityStorageData
{
    int Score = 0;             // points of the steps he has taken
    int InfoIndex = 0;         // steps that sort below it are taken
    bool isClaimPrize = false; // the one at the top
    bool ActivityOver = false; // statistics know how this ladder ended
    std::int64_t ActivityStartTime = 0;
    std::int64_t ActivityCurrStartTime = 0, ActivityEndTimer = 0; // both 0 before the first ladder
    std::int64_t ActivityNextStarTimer = 0;                       // the next one doesn't come before
    int RewardAdCount = 0;                                        // videos watched for this ladder
    bool IsInitOpenNoAds = false;                                 // he was offered to skip them when he first came
    bool IsPermanentHide = false;                                 // no ladder for this player any more
    bool IsActivityEnd = false;
    MEMBERS(QelAdActivityStorageData, Score, InfoIndex, isClaimPrize, ActivityOver, ActivityStartTime,
            ActivityCurrStartTime, ActivityEndTimer, ActivityNextStarTimer, RewardAdCount, IsInitOpenNoAds,
            IsPermanentHide, IsActivityEnd)
};

}
