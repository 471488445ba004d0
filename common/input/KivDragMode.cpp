/*
 * Works out how a dragged object gets to its target. Shared helpers turn the remaining way or turn
 * into a velocity; the transform modes apply it for one frame, and the physics modes write it to
 * the body and let the simulation move it. Both rotating modes share Turning, which adds up the
 * finger's circling into a wanted rotation. StartDragging and StopDragging must come in pairs,
 * since the physics modes borrow the body's gravity in between.
 */
#include "KivDragMode.h"
#include "KivDrag.h"
#include "common/math/Vector3Helper.h"
#include <glm/gtx/quaternion.hpp>

namespace KivCommon {

/// So fast the object moves when its target is one unit away.
static constexpr float PULL = KivDragSettings::constSpeedMultiplier;
/// Bodies in space turn this fast at most while fingers turn them.
static constexpr float TOP_SPIN = 100;

static Vec3 PlaceOf(const KivDrag& drag) { return drag.Object().WorldPosition(); }
static Quat TurnOf(const KivDrag& drag) { return drag.Object().WorldRotation(); }
static float FrameTime() { return float(World::Get().time.delta); }

/// The short way, by a share from 0 to 1.
static Quat BlendTurn(const Quat& from, const Quat& to, float share) {
    share = std::clamp(share, 0.0f, 1.0f);
    // A quaternion and its negative are the same rotation; flipping the sign when the dot product
    // is negative picks the shorter way.
    return normalize(from * (1 - share) + (dot(from, to) < 0 ? -to : to) * share);
}

/// Looks along a direction, its head up.
static Quat LookRotation(const Vec3& direction) {
    const Vec3 forward = Normalise(direction);
    if (forward == Vec3(0)) return Quat(1, 0, 0, 0);
    const Vec3 side = Normalise(cross(Vec3(0, 1, 0), forward));
    // Here the cross product with the up axis is zero and gives no side.
    if (side == Vec3(0)) return glm::rotation(Vec3(0, 0, 1), forward);          // straight up or down
    return glm::quat_cast(glm::mat3(side, cross(forward, side), forward));
}

/// Radians a second that turn so far within the frame.
static Vec3 SpinOf(const Quat& turn) {
    if (FrameTime() <= 0) return Vec3(0);
    Vec3 angles = ToAngles(turn);
    for (int axis = 0; axis < 3; ++axis)
        if (angles[axis] > 180) angles[axis] -= 360;
    return glm::radians(angles) / FrameTime();
}

Vec3 KivDragMode::GetTargetVelocity(const Vec3& targetPosition) const {
    const Vec3 way = targetPosition - PlaceOf(drag);
    if (FrameTime() <= 0) return Vec3(0);
    // With moveSpeed 1 at 60 frames a second the factor is min(10, 60) = 10, so 2 units away means
    // 20 units a second. The cap of one over the frame time lets a step cover the whole way at
    // most.
    return Normalise(way) * length(way) * std::min(drag.Settings().moveSpeed * PULL, 1 / FrameTime());
}

Vec3 KivDragMode::GetTargetAngularVelocity(const Vec3& targetNormal) const {
    // The turn still missing, in the object's own axes, until its z axis points into the surface;
    // rotationSpeed is the share of it taken in one frame.
    return SpinOf(BlendTurn(Quat(1, 0, 0, 0), inverse(TurnOf(drag)) * LookRotation(-targetNormal), drag.Settings().rotationSpeed));
}

Vec3 KivDragMode::GetTargetAngularVelocity(const Quat& targetRotation) const {
    // Here moveSpeed is the share, and 1 or more asks for the whole turn within one frame.
    return SpinOf(BlendTurn(Quat(1, 0, 0, 0), inverse(TurnOf(drag)) * targetRotation, drag.Settings().moveSpeed));
}

// By the transform, each frame

void KivDragModeMoveTransform::KivUpdate(std::optional<Vec3> targetPosition, std::optional<Vec3> targetNormal) {
    SceneObject& object = drag.Object();
    if (targetPosition) {
        Vec3 step = GetTargetVelocity(*targetPosition) * FrameTime();
        if (FixedZ) step.z = 0;
        object.SetWorldPosition(object.WorldPosition() + step);
    }
    if (drag.Settings().alignWithSurfaceNormals && targetNormal)
        object.SetWorldRotation(object.WorldRotation() * ToQuat(Angles(glm::degrees(GetTargetAngularVelocity(*targetNormal) * FrameTime()))));
}

bool KivDragModeRotate::Turning::Follow(const KivDrag& drag, std::optional<Vec3> targetPosition, std::optional<Vec3> targetNormal) {
    // Stored even when empty, so a finger that left the surface and comes back starts afresh
    // instead of turning the object by the gap.
    const auto last = std::exchange(lastTargetPosition, targetPosition);
    if (!last || !targetPosition || !targetNormal) return false;
    const float angle = Vector3Helper::GetAngleInPlane(*last - PlaceOf(drag), *targetPosition - PlaceOf(drag), *targetNormal);
    // Begins at the real rotation, then grows on its own and may run ahead of the object.
    if (!targetRotation) targetRotation = TurnOf(drag);
    // An angle of 30 about the normal (0, 0, 1) with rotationSpeed 0.2 adds 6 about z.
    targetRotation = *targetRotation * ToQuat(Angles(Normalise(*targetNormal) * angle * drag.Settings().rotationSpeed));
    return true;
}

void KivDragModeRotate::KivUpdate(std::optional<Vec3> targetPosition, std::optional<Vec3> targetNormal) {
    // A resting finger adds an angle of 0 but still counts as followed, so the object keeps
    // catching up. With moveSpeed 1 at 60 frames a second it takes a sixth of the rest each frame.
    if (_turning.Follow(drag, targetPosition, targetNormal))
        drag.Object().SetWorldRotation(BlendTurn(TurnOf(drag), *_turning.targetRotation, drag.Settings().moveSpeed * FrameTime() * 10));
}

// By the body, each physics step

KivDragModePhysics::KivDragModePhysics(KivDrag& drag) : KivDragMode(drag), rigidbody(drag.Get<SpaceBody>()), rigidbody2D(drag.Get<RigidBody>()) {}

void KivDragModePhysics::StartDragging() {
    // The flag is kept as 1 or 0 in the same field that holds the flat body's scale. If the object
    // has both bodies, the one in space is used.
    if (rigidbody) _gravityBeforeDrag = std::exchange(rigidbody->hasGravity, false);
    else if (rigidbody2D) _gravityBeforeDrag = std::exchange(rigidbody2D->gravityScale, 0.0f);
}

void KivDragModePhysics::StopDragging() {
    const KivDragSettings& settings = drag.Settings();
    // Keeps the direction: (60, 80) has length 100 and with a limit of 50 becomes (30, 40).
    const auto shorten = [](auto& v, float most) { if (const float size = length(v); size > most) v *= most / size; };
    if (rigidbody) {
        shorten(rigidbody->velocity, settings.maxReleaseSpeed);
        shorten(rigidbody->spin, settings.maxReleaseAngularSpeed);
        rigidbody->hasGravity = _gravityBeforeDrag != 0;
    } else if (rigidbody2D) {
        shorten(rigidbody2D->velocity, settings.maxReleaseSpeed);
        rigidbody2D->spin = std::clamp(rigidbody2D->spin, -settings.maxReleaseAngularSpeed, settings.maxReleaseAngularSpeed);
        rigidbody2D->gravityScale = _gravityBeforeDrag;
    }
}

void KivDragModePhysics::SetVelocity(const Vec3& velocity) {
    if (rigidbody) rigidbody->velocity = velocity;
    else if (rigidbody2D) rigidbody2D->velocity = Vec2(velocity);
}

void KivDragModePhysics::SetAngularVelocity(const Vec3& velocity) {
    if (rigidbody) rigidbody->spin = velocity;
    else if (rigidbody2D) rigidbody2D->spin = velocity.z;
}

void KivDragModeMovePhysics::KivFixedUpdate(std::optional<Vec3> targetPosition, std::optional<Vec3> targetNormal) {
    // Without a target the velocity is not touched, so the body keeps the one it has.
    if (targetPosition) SetVelocity(GetTargetVelocity(*targetPosition));
    if (drag.Settings().alignWithSurfaceNormals && targetNormal) SetAngularVelocity(GetTargetAngularVelocity(*targetNormal));
}

KivDragModeRotatePhysics::KivDragModeRotatePhysics(KivDrag& drag) : KivDragModePhysics(drag) {
    if (rigidbody) rigidbody->topSpin = TOP_SPIN;
}

void KivDragModeRotatePhysics::KivFixedUpdate(std::optional<Vec3> targetPosition, std::optional<Vec3> targetNormal) {
    if (_turning.Follow(drag, targetPosition, targetNormal)) SetAngularVelocity(GetTargetAngularVelocity(*_turning.targetRotation));
}

void KivDragModeRotatePhysics::StopDragging() {
    // The override must still call this, or the body would keep floating after the release.
    KivDragModePhysics::StopDragging();
    // The next drag then starts from the rotation the body has by that time, not from the one last
    // wished for.
    _turning = {};
}

}
