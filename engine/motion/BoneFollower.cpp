/*
 * Late in each frame, copies position, turn and scale of a skeleton's part to its own node.
 */
#include "engine/motion/BoneFollower.h"

#include "engine/scene/Node.h"

#include <cmath>

namespace Engine {

static const RegisteredComponent<BoneFollower> sRegistered("BoneFollower");

void BoneFollower::OnLateFrame()
{
    if (!mSkeleton)
        mSkeleton = GetNode()->GetInParents<Skeleton>();
    if (!mSkeleton)
        return;
    const Affine place = mSkeleton->PlaceOf(mBone);
    GetNode()->SetPosition(mSkeleton->GetNode()->ToWorld()({place.dx, place.dy}));
    // The first column is the turned x axis: (0, 2) means 90 degrees and a scale of 2.
    GetNode()->SetTurn(std::atan2(place.yx, place.xx) / DegreesToRadians);
    GetNode()->SetScale({Length({place.xx, place.yx}), Length({place.xy, place.yy})});
}

}
