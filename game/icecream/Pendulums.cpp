/*
 * Moves things by small steps each frame in three ways: a pendulum about a point in the world, a
 * rocking that dies down in place, and one lap round the parent's middle. Each does nothing until
 * it is played. The last two end by themselves, while the pendulum keeps updating until it is
 * stopped.
 */
#include "Pendulums.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(Pendulum2D);
COMPONENT(PendulumWobble2D);
COMPONENT(CircleMoveControl);

static constexpr float BACK_TIME = 0.3f;

void Pendulum2D::OnUpdate() {
    const Vec3 arm = Object().WorldPosition() - _anchor;
    const float reach = length(arm);
    if (!_isPlaying || reach == 0) return;
    // A frame of half a second counts as 0.1, so a hitch can't throw the pendulum far round.
    const float time = std::min(float(World::Get().time.realDelta), IGNORE_UPDATE_UNSCALED_DELTATIME_MIN), aside = length(Vec2(arm.x, arm.z));
    // The pull is g times the sine of the angle, over the arm's length, and the sine is aside /
    // reach. For an arm of (2, 0, 0) that is 9.8 * 2 / 2 / 2 = 4.9; the cross product points to
    // -z, so the speed changes by -4.9 a second and the arm turns down.
    Turn(_g * (dot(cross(arm, _targetVector), _rotateAxis) < 0 ? -aside : aside) / reach / reach * time);
    _w *= 1 - _losePowerFactor * time;
    const Quat turn = glm::angleAxis(_w * time, _rotateAxis);
    Object().SetWorldPosition(_anchor + turn * arm);
    Object().SetWorldRotation(turn * Object().WorldRotation());
}

// Rocking

void PendulumWobble2D::Begin(float angle) {
    _swingAngle = _curSwingAngle = angle;
    _curTime = 0;
    _isPlaying = true;
}

void PendulumWobble2D::PlayBy(float angle) {
    if (_isPlaying) _swingAngle = std::clamp(_swingAngle + angle, -_maxSwingAngle, _maxSwingAngle);
    else Begin(angle);
}

void PendulumWobble2D::Stop() {
    _isPlaying = false;
    Object().rotation = {};
}

void PendulumWobble2D::OnUpdate() {
    if (!_isPlaying) return;
    const float time = float(World::Get().time.delta);
    if (_swingAngle != 0) _curSwingAngle -= std::copysign(_attenuation * time, _swingAngle);
    // The swing shrinks towards zero, and a changed sign means that it is used up. From 10 degrees
    // at 2 a second it ends after about five seconds.
    if (_curSwingAngle * _swingAngle < 0) return Stop();
    Object().rotation.z = std::sin(_curTime) * _curSwingAngle;
    // Wide swings go faster: at 30 of 30 degrees the phase runs at the full speed, near 0 at half
    // of it.
    _curTime += std::abs((_curSwingAngle + _maxSwingAngle) / (2 * _maxSwingAngle)) * _speed * time;
}

// Round and back

/// Follows a point as if on a spring that never swings past it.
static Vec3 Follow(const Vec3& from, const Vec3& to, Vec3& speed, float smoothTime, float time) {
    // Solves the spring exactly for the step, so long frames don't make it unstable. The smooth
    // time must not be 0. With 0.5 the stiffness is 4, and half a second from rest leaves 3 *
    // exp(-2), about 0.41 of the way.
    const float stiffness = 2 / smoothTime, left = std::exp(-stiffness * time);
    const Vec3 way = from - to, push = (speed + way * stiffness) * time;
    speed = (speed - push * stiffness) * left;
    return to + (way + push) * left;
}

void CircleMoveControl::Play() {
    // A way back that still runs would pull the node against the new lap.
    _backOriginTweener.Kill();
    _isInPlaying = true;
    _curAngle = 0;
    _smoothSpeed = Vec3(0);
}

void CircleMoveControl::Stop() {
    if (!std::exchange(_isInPlaying, false) || !_node) return;
    _backOriginTweener = To<Vec3>(*_node, _node->position, Vec3(0), BACK_TIME);
}

void CircleMoveControl::OnUpdate() {
    if (!_isInPlaying || !_node) return;
    const float time = float(World::Get().time.delta);
    _curAngle += _angleSpeed * time;
    // At 180 degrees a second the lap takes two seconds; Stop then brings the node to the middle.
    if (_curAngle > 360) return Stop();
    const float angle = glm::radians(_curAngle);
    _node->position = Follow(_node->position, _radius * Vec3(-std::sin(angle), std::cos(angle), 0), _smoothSpeed, _smoothTime, time);
}

}
