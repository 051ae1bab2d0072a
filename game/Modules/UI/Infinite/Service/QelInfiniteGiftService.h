#pragma once

#include "framework/Factory/QelInstance.h"
#include "game/Modules/UI/Infinite/Data/QelInfiniteGiftStorage.h"

namespace Lumara {

// A chain of gifts, some free and some for sale, which begins anew every few days.
class QelInfiniteGiftService : public Qel::QelInstance<QelInfiniteGiftService>
{
public:
    // Takes over a remote value once there is one.
    void GetFDData() {}
    bool IsNewIssue = false; // a chain has begun that the home page hasn't shown yet

    const QelInfiniteGiftStorage& InfiniteGiftStorage() const;
    // Begins the next chain when it is time.
    void CheckGiftEndTime();
    bool IsShowPop() const;
};

}
