/*
 * Moves an object by scaling its starting offset from the target with an animated share: from 10
 * units away, a share of 0.3 puts it 3 units from the target. Setting out stores the place and
 * share, raises the flag and starts the routine, and Restore takes these back while the flag is
 * set.
 */
#include "GoToByParameter.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

BASE(GoToByParameter);
COMPONENT(GoToPositionByParameter);
COMPONENT(GoToTransformByParameter);

static constexpr const char* GO_TO = "GoTo";

Ref<StateMachine> GoToByParameter::Animator() {
    if (!_animator) _animator = Get<StateMachine>();
    return _animator;
}

void GoToByParameter::GoToTargetPosition() {
    if (Animator()->Number(GO_TO) == 0) {                   // asked again on its way or there, it still knows where it set out
        _previousPosition = Object().WorldPosition();
        _previousNormalizedDistance = _normalizedDistance;
        _inverseDirection = CalculateInverseDirection();
    }
    Animator()->On(GO_TO);
    _going.Stop();
    _going = Start(Go());
}

Routine GoToByParameter::Go() {
    while (_normalizedDistance > _distanceToBeOnTarget) {
        Object().SetWorldPosition(GetNextPosition());
        AWAIT(NextFrame());
    }
    // The loop ends slightly short, by 0.01 units for an offset of 10 and a threshold of 0.001.
    SnapToTarget();
    _onTargetReached();
}

void GoToByParameter::Restore() {
    if (Animator()->Number(GO_TO) == 0) return;             // it is where it was
    _going.Stop();
    Object().SetWorldPosition(_previousPosition);
    _normalizedDistance = _previousNormalizedDistance;
    Animator()->Off(GO_TO);
}

}
