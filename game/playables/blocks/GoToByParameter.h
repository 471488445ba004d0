#pragma once
#include "engine/motion/StateMachine.h"

namespace KivoWorld::Playables {

/// Goes to a target as far as an animation says: the machine's clip for "GoTo" leads 'normalizedDistance' from 1 to 0.
class GoToByParameter : public Component {
public:
    virtual void GoToTargetPosition();
    /// Back to where it set out.
    void Restore();
    void SnapToTarget() { Object().SetWorldPosition(GetTargetPosition()); }

protected:
    virtual Vec3 GetTargetPosition() const = 0;
    /// From the target to here.
    virtual Vec3 CalculateInverseDirection() const { return Object().WorldPosition() - GetTargetPosition(); }
    virtual Vec3 GetNextPosition() const { return GetTargetPosition() + _inverseDirection * _normalizedDistance; }
    Ref<StateMachine> Animator();

private:
    Routine Go();

    float _normalizedDistance = 1;
    Event<> _onTargetReached;
    float _distanceToBeOnTarget = 0.001f;
    Vec3 _inverseDirection{0}, _previousPosition{0};
    float _previousNormalizedDistance = 1;
    Ref<StateMachine> _animator;
    Routine _going;

    BOOST_DESCRIBE_CLASS(GoToByParameter, (Component), (GoToTargetPosition, Restore, SnapToTarget), (),
                         (_normalizedDistance, _onTargetReached, _distanceToBeOnTarget, _animator))
};

class GoToPositionByParameter : public GoToByParameter {
public:
    Vec3 TargetPosition{0};                         ///< in the world

private:
    Vec3 GetTargetPosition() const override { return TargetPosition; }

    BOOST_DESCRIBE_CLASS(GoToPositionByParameter, (GoToByParameter), (TargetPosition), (), ())
};

/// The target may move meanwhile.
class GoToTransformByParameter : public GoToByParameter {
public:
    Ref<SceneObject> TargetTransform;

private:
    Vec3 GetTargetPosition() const override { return TargetTransform->WorldPosition(); }

    BOOST_DESCRIBE_CLASS(GoToTransformByParameter, (GoToByParameter), (TargetTransform), (), ())
};

}
