/*
 * Small components that drive animations from events, timers and chance. They share no state;
 * those that need a state machine look it up when they act.
 */
#include "AnimationTriggers.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(AnimationEventTrigger);
COMPONENT(AnimationTrigger);
COMPONENT(AnimatorTrigger);
COMPONENT(AnimatorTriggerInvokable);
COMPONENT(DelayToPlayAnimation);
COMPONENT(RandomizeAnimation);
COMPONENT(AnimatorStopBehaviour);
COMPONENT(RotateObject);

void AnimatorTriggerInvokable::InvokeAction() {
    if (const auto animator = GetAnimator()) animator->On(_triggerName);
}

// An assigned animator wins; otherwise the search goes below `_findRoot`, or below this object if
// that is unset too.
Ref<StateMachine> AnimatorTriggerInvokable::GetAnimator() const {
    return _animator ? _animator : (_findRoot ? *_findRoot : Object()).GetBelow<StateMachine>();
}

void DelayToPlayAnimation::OnEnable() {
    _elapse = 0;
    // Drawn once for each enabling, not for each round: a draw of 3 fires about every 3 seconds
    // until the component is enabled again.
    _time = The<Random>().Between(_minTime, _maxTime);
}

void DelayToPlayAnimation::OnUpdate() {
    _elapse += float(World::Get().time.delta);
    if (_elapse < _time - World::MOMENT) return;
    _elapse = 0;
    Get<StateMachine>()->On(nextParameter);
}

void RandomizeAnimation::OnEnable() {
    Get<StateMachine>()->Set(_integerParameter, float(The<Random>().Between(1, _animationsCount + 1)));
}

void RotateObject::ResetAcceleration(float acceleration) {
    _acceleration = std::abs(acceleration);
    _isAccelerating = true;
}

void RotateObject::OnUpdate() {
    Object().rotation.z += _speed * float(World::Get().time.delta);
    if (_isAccelerating) Accelerate();
}

}
