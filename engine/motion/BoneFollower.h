#pragma once

#include "engine/motion/Skeleton.h"

#include <string>

namespace Engine {

// Keeps its node on a part of the skeleton above it, so that controls and texts move with the figure.
class BoneFollower : public Component
{
public:
    const std::string& Bone() const { return mBone; }
    void SetBone(std::string part) { mBone = std::move(part); }

    void OnStarted() override { OnLateFrame(); }
    void OnLateFrame() override;

    static void Describe(auto& d)
    {
        d.template Base<Component>();
        d.Property("bone", &BoneFollower::Bone, &BoneFollower::SetBone);
    }

private:
    std::string mBone;
    Ref<Skeleton> mSkeleton;
};

}
