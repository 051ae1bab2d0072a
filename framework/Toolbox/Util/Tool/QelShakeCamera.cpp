/*
 * Swings the node's position and rotation about the pose it had when enabled, along a sine that
 * weakens by a step with each cycle unless it is kept steady. Enabling records the pose and resets
 * the counters, each frame writes an offset from that pose, and the last cycle or disabling puts
 * the pose back.
 */
#include "framework/Toolbox/Util/Tool/QelShakeCamera.h"

#include "engine/scene/Node.h"
#include "engine/time/Clock.h"

#include <cmath>
#include <numbers>

namespace Qel {

static const Engine::RegisteredComponent<QelShakeCamera> sRegistered("QelShakeCamera");

void QelShakeCamera::Restart()
{
    // While on, the node is put back and the recorded pose kept, as reading it in mid-swing would
    // shift the place of rest.
    if (!IsEnabled())
        return SetIsEnabled(true);
    Rest();
    Begin();
}

void QelShakeCamera::OnEnabled()
{
    mStartPosition = GetNode()->LocalPosition();
    mStartAngles = GetNode()->Rotation();
    Begin();
}

void QelShakeCamera::Begin()
{
    mCurrentTime = 0;
    mCurCycle = 0;
    if (mFCycleCount > 0)
        mCycleCount = int(std::nearbyint(mFCycleCount));
}

void QelShakeCamera::OnDisabled()
{
    Rest();
}

void QelShakeCamera::Rest()
{
    GetNode()->SetLocalPosition(mStartPosition);
    GetNode()->SetRotation(mStartAngles);
}

void QelShakeCamera::OnFrame()
{
    if (mCurCycle >= mCycleCount)
        return;
    mCurrentTime += mUnscaleTime ? Engine::Clock::RealDeltaTime() : Engine::Clock::DeltaTime();
    if (mCycleTime <= 0)
        mCurCycle = mCycleCount; // no cycle takes any time
    // A long frame may finish several cycles: at 0.2 seconds each, 0.5 seconds count as two and
    // leave 0.1 for the third.
    for (; mCurCycle < mCycleCount && mCurrentTime >= mCycleTime; ++mCurCycle)
        mCurrentTime -= mCycleTime;
    if (mCurCycle >= mCycleCount) {
        Rest();
        if (mAutoDisable)
            SetIsEnabled(false);
        return;
    }
    // Six cycles have the strengths 1, 5/6 and so on down to 1/6.
    const float strength = mFixShake ? 1 : float(mCycleCount - mCurCycle) / float(mCycleCount);
    // Both ways is a whole sine wave a cycle, one way only its positive half.
    const float way = std::numbers::pi_v<float> * (mBothDir ? 2 : 1) * mCurrentTime / mCycleTime;
    const float swing = strength * std::sin(way);
    if (mPositionShake != Engine::Vec2())
        GetNode()->SetLocalPosition(mStartPosition + mPositionShake * swing);
    if (mAngleShake != Engine::Vec3()) {
        GetNode()->SetRotation({mStartAngles.x + mAngleShake.x * swing, mStartAngles.y + mAngleShake.y * swing,
                                mStartAngles.z + mAngleShake.z * swing});
    }
}

}
