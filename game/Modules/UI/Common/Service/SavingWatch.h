#pragma once

#include "framework/Factory/QelInstance.h"

namespace Lumara {

// Sees to it that progress is kept: where the phone is full it makes room, and tries again until it succeeds. The
// player hears once that nothing can be saved, and once that it can again.
class SavingWatch : public Qel::QelInstance<SavingWatch>
{
public:
    void Init() {} // being asked for is enough
    void InitData() override;

private:
    void Look();

    int mLooks = 0; // in a row that saw the same
    bool mIsFailing = false, mIsTold = false;
};

}
