/*
 * Converts between angles in degrees about three axes and quaternions.
 */
#include "engine/base/Quaternion.h"

namespace Engine {

// First about x, then y, then z, as nodes turn.
Vec4 ToQuaternion(const Vec3& degrees)
{
    // Quaternions hold half angles: 90 degrees about z gives roughly (0, 0, 0.707, 0.707).
    const float half = DegreesToRadians / 2;
    const float sinX = std::sin(degrees.x * half), cosX = std::cos(degrees.x * half);
    const float sinY = std::sin(degrees.y * half), cosY = std::cos(degrees.y * half);
    const float sinZ = std::sin(degrees.z * half), cosZ = std::cos(degrees.z * half);
    return {sinX * cosY * cosZ - cosX * sinY * sinZ, cosX * sinY * cosZ + sinX * cosY * sinZ,
            cosX * cosY * sinZ - sinX * sinY * cosZ, cosX * cosY * cosZ + sinX * sinY * sinZ};
}

// Expects a quaternion of length 1. The y angle stays within -90 to 90, so (0, 120, 0) comes back
// as (180, 60, 180), which is the same turn.
Vec3 ToDegrees(const Vec4& q)
{
    const float x = std::atan2(2 * (q.w * q.x + q.y * q.z), 1 - 2 * (q.x * q.x + q.y * q.y));
    // Rounding can push the sine just past 1, where asin gives NaN.
    const float y = std::asin(std::clamp(2 * (q.w * q.y - q.z * q.x), -1.0f, 1.0f));
    const float z = std::atan2(2 * (q.w * q.z + q.x * q.y), 1 - 2 * (q.y * q.y + q.z * q.z));
    return {x / DegreesToRadians, y / DegreesToRadians, z / DegreesToRadians};
}

}
