#pragma once
#include "engine/core/Math.h"

/// The unit vector; one that is too short to have a direction gives zero.
inline Vec3 Normalise(const Vec3& v) {
    const float length = glm::length(v);
    return length < 1e-5f ? Vec3(0) : v / length;
}

/// Angles between vectors, in degrees from -180 to 180.
namespace Vector3Helper {
/// Counter-clockwise is positive when the normal looks at you.
float GetAngleInPlane(const Vec3& from, const Vec3& to, const Vec3& normal);
/// Here a turn about the positive axis is negative. 0 if a vector has no direction in the plane.
float GetAngleInXYPlane(const Vec3& from, const Vec3& to);
float GetAngleInYZPlane(const Vec3& from, const Vec3& to);
float GetAngleInXZPlane(const Vec3& from, const Vec3& to);
}

/// Copies of vectors, changed.
namespace KivCommon::Vector3Extensions {
/// Clockwise is positive.
inline float GetCWAngleInPlane(Vec2 from, Vec2 to) { return Vector3Helper::GetAngleInXYPlane(Vec3(from, 0), Vec3(to, 0)); }
inline Vec3 CopyChangeMagnitude(const Vec3& v, float magnitude) { return Normalise(v) * magnitude; }
inline Vec3 CopyClampMagnitude(const Vec3& v, float min, float max) { return Normalise(v) * std::min(std::max(length(v), min), max); }
inline Vec3 CopyChangeX(const Vec3& v, float x) { return {x, v.y, v.z}; }
inline Vec3 CopyChangeY(const Vec3& v, float y) { return {v.x, y, v.z}; }
inline Vec3 CopyChangeZ(const Vec3& v, float z) { return {v.x, v.y, z}; }
inline Vec3 CopyChangeXY(const Vec3& v, float x, float y) { return {x, y, v.z}; }
inline Vec3 CopyChangeYZ(const Vec3& v, float y, float z) { return {v.x, y, z}; }
inline Vec3 CopyChangeXZ(const Vec3& v, float x, float z) { return {x, v.y, z}; }
inline float DistanceInXYPlane(const Vec3& a, const Vec3& b) { return distance(Vec2(a.x, a.y), Vec2(b.x, b.y)); }
inline float DistanceInXZPlane(const Vec3& a, const Vec3& b) { return distance(Vec2(a.x, a.z), Vec2(b.x, b.z)); }
inline float DistanceInYZPlane(const Vec3& a, const Vec3& b) { return distance(Vec2(a.y, a.z), Vec2(b.y, b.z)); }
}
