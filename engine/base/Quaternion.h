#pragma once

#include "engine/base/Geometry.h"

namespace Engine {

// A turn as four numbers (x, y, z, w), for those who mix turns; nodes keep theirs in degrees about the three axes.
//
//     node->SetRotation(ToDegrees(turn));
Vec4 ToQuaternion(const Vec3& degrees);
Vec3 ToDegrees(const Vec4& quaternion);

}
