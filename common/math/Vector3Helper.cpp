/*
 * Measures angles from the cross and dot products of unit vectors, with atan2. GetAngleInPlane
 * takes its sign from the normal; the three others drop one coordinate and share AngleAcross,
 * whose sign is the opposite.
 */
#include "Vector3Helper.h"

namespace Vector3Helper {

float GetAngleInPlane(const Vec3& from, const Vec3& to, const Vec3& normal) {
    const Vec3 f = Normalise(from), g = Normalise(to);
    const Vec3 across = cross(f, g);
    // A vector without direction also has cosine 0, so the result is then 90, not 0.
    const float cosine = dot(f, g), angle = cosine == 0 ? 90 : glm::degrees(std::atan2(length(across), cosine));     // exact for small angles too
    return dot(normal, across) >= 0 ? angle : -angle;
}

/// Both vectors lie in the plane across the axis already.
static float AngleAcross(const Vec3& axis, const Vec3& from, const Vec3& to) {
    const Vec3 f = Normalise(from), g = Normalise(to);
    if (f == Vec3(0) || g == Vec3(0)) return 0;
    const float turn = dot(axis, cross(f, g));
    const float angle = glm::degrees(std::atan2(std::abs(turn), dot(f, g)));
    // From +x to +y about +z the turn is 1, which gives -90. Opposite vectors have turn 0 and give
    // 180.
    return turn > 0 ? -angle : angle;
}

float GetAngleInXYPlane(const Vec3& from, const Vec3& to) { return AngleAcross({0, 0, 1}, {from.x, from.y, 0}, {to.x, to.y, 0}); }
float GetAngleInYZPlane(const Vec3& from, const Vec3& to) { return AngleAcross({1, 0, 0}, {0, from.y, from.z}, {0, to.y, to.z}); }
float GetAngleInXZPlane(const Vec3& from, const Vec3& to) { return AngleAcross({0, 1, 0}, {from.x, 0, from.z}, {to.x, 0, to.z}); }

}
