/*
 * Drives scene objects with tweens: one wobbles an object about its z axis and turns it back to a
 * remembered rotation, the other slides an object along x to a tapped point while a walking
 * animation is on. Each keeps its running tween in a field and kills it before it starts another,
 * so that two never pull at the same object.
 */
#include "Movements.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House {

COMPONENT(PunchRotationTween);
COMPONENT(GoToClickPosition);

static constexpr float STRAIGHTENS = 0.1f, REVERT_ROTATION_DURATION = 0.2f;         // seconds
static constexpr char WALKING[] = "Walking";

void PunchRotationTween::InvokeAction() {
    _punchSequence.Kill();
    SceneObject& object = Object();
    // Straightens first, as a new call may come in the middle of a wobble.
    _punchSequence = Sequence(*this).Append(TurnTo(object, _cachedRotation, STRAIGHTENS))
                         .Append(Punch(object, object.rotation, {0, 0, _punchStrength}, _punchDuration, _punchVibrato * 2))
                         .Call(this, &PunchRotationTween::RevertRotation);
}

void PunchRotationTween::RevertRotation() {
    _punchSequence.Kill();
    _punchSequence = TurnTo(Object(), _cachedRotation, REVERT_ROTATION_DURATION);
}

void GoToClickPosition::OnCreate() {
    if (!_raycastReceiver) _raycastReceiver = Object().GetOrAdd<KivRaycastReceiver>();
    _raycastReceiver->OnTouchAndRelease.Add(this, &GoToClickPosition::GoTo);
}

void GoToClickPosition::OnDestroy() { _moveTweener.Kill(); }

void GoToClickPosition::GoTo(KivRaycastHit hit) {
    SceneObject& object = Object();
    const Vec3 from = object.WorldPosition();
    const float way = hit.worldPosition.x - from.x;
    if (_walkingAnimator) _walkingAnimator->On(WALKING);
    // Mirrors it by the sign of its x scale. Without abs, a second walk to the left would turn it
    // round again.
    object.scale.x = way > 0 ? std::abs(object.scale.x) : -std::abs(object.scale.x);
    _moveTweener.Kill();
    // The time follows from the distance: -3 units at a speed of 1.5 take 2 seconds.
    _moveTweener = MoveTo(object, {hit.worldPosition.x, from.y, from.z}, std::abs(way) / _walkingSpeed).OnDone([this] {
        if (_walkingAnimator) _walkingAnimator->Off(WALKING);
    });
}

}
