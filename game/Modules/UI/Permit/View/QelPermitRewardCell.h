#pragma once

#include "framework/UI/WithChildren.h"
#include "game/Modules/UI/Permit/Data/PermitType.h"

namespace Engine {
class ClipPlayer;
class Skeleton;
}

namespace Lumara {

class QelCommonPropAndAmount;
class QelPermitInfoData;

// The reward of a level on one track: behind a lock, waiting, or collected.
class QelPermitRewardCell : public Qel::WithChildren<Engine::Component>
{
public:
    void SetData(const QelPermitInfoData& info, PermitType track);

    void OnCreated() override;

private:
    void ShowState();
    void OnBought(PermitType track);

    const QelPermitInfoData* mPermitInfoData = nullptr;
    PermitType mPermitType{};
    QelCommonPropAndAmount* mCommonPropAndAmount = nullptr;
    Engine::ClipPlayer* mPulse = nullptr; // of what waits to be collected
    Engine::Node *mMask = nullptr, *mCheck = nullptr, *mRedPoint = nullptr;
    Engine::Skeleton* mUnlock = nullptr;
};

}
