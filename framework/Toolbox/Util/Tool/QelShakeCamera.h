#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"

namespace Qel {

// Shakes its node whenever it is switched on, less with each cycle, and puts it back.
class QelShakeCamera : public Engine::Component
{
public:
    Engine::Vec2 mPositionShake; // the largest way from its place
    Engine::Vec3 mAngleShake;    // in degrees
    float mCycleTime = 0.2f;
    int mCycleCount = 6;
    float mFCycleCount = 0;    // in place of the count, rounded
    bool mFixShake = false;    // never less
    bool mUnscaleTime = false; // in real time
    bool mBothDir = true;      // off: to one side only
    bool mAutoDisable = true;  // switches itself off at the end

    void Restart();

    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Field("way", &QelShakeCamera::mPositionShake);
        d.Field("angle", &QelShakeCamera::mAngleShake);
        d.Field("cycleTime", &QelShakeCamera::mCycleTime);
        d.Field("cycles", &QelShakeCamera::mCycleCount);
        d.Field("fCycles", &QelShakeCamera::mFCycleCount);
        d.Field("steady", &QelShakeCamera::mFixShake);
        d.Field("real", &QelShakeCamera::mUnscaleTime);
        d.Field("bothWays", &QelShakeCamera::mBothDir);
        d.Field("autoDisable", &QelShakeCamera::mAutoDisable);
    }

private:
    void Begin();
    void Rest();

    float mCurrentTime = 0;
    int mCurCycle = 0;
    Engine::Vec2 mStartPosition;
    Engine::Vec3 mStartAngles;
};

}
