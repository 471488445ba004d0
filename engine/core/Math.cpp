/*
 * Turns angles in degrees into a quaternion and back. Both ways must keep to the same order of
 * axes.
 */
#include "Math.h"

Quat ToQuat(const Angles& angles) {
    const Vec3 turn = glm::radians(Vec3(angles));
    return glm::angleAxis(turn.y, Vec3(0, 1, 0)) * glm::angleAxis(turn.x, Vec3(1, 0, 0)) * glm::angleAxis(turn.z, Vec3(0, 0, 1));
}

Angles ToAngles(const Quat& turn) {
    const glm::mat3 m = glm::mat3_cast(turn);               // columns: m[2] is where the z axis goes
    const float sine = std::clamp(-m[2].y, -1.0f, 1.0f);
    Vec3 angles;
    // Here y and z turn about the same line, so y takes the whole turn and z stays 0.
    if (std::abs(sine) > 0.99999f) angles = {std::asin(sine), std::atan2(-m[0].z, m[0].x), 0};     // looking straight up or down
    else angles = {std::asin(sine), std::atan2(m[2].x, m[2].z), std::atan2(m[0].y, m[1].y)};
    angles = glm::degrees(angles);
    for (int axis = 0; axis < 3; ++axis) {
        // Otherwise a rounding error such as -0.00001 would come out as nearly 360.
        if (std::abs(angles[axis]) < 1e-4f) angles[axis] = 0;
        if (angles[axis] < 0) angles[axis] += 360;
    }
    return angles;
}
