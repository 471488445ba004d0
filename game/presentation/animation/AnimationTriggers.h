#pragma once
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/StateMachine.h"
#include "game/actions/Invokable.h"
#include "game/core/base/RaiseEvent.h"

/// Small things that let scenes, clips and state machines drive each other.
namespace KivoWorld::Presentation {

using AnimEvent = Core::Base::GameEvent;

/// Turns a clip's event into one of the scene.
class AnimationEventTrigger : public Component {
public:
    void Trigger() { _onAnimationTrigger(); }

private:
    AnimEvent _onAnimationTrigger;

    BOOST_DESCRIBE_CLASS(AnimationEventTrigger, (Component), (Trigger), (), (_onAnimationTrigger))
};

class AnimationTrigger : public Component {
public:
    void TriggerAnimation(std::string aniName) { _animation->Play(std::move(aniName)); }

private:
    Ref<ClipPlayer> _animation;

    BOOST_DESCRIBE_CLASS(AnimationTrigger, (Component), (TriggerAnimation), (), (_animation))
};

class AnimatorTrigger : public Component {
public:
    void OpenBool(std::string triggerName) { _animation->On(std::move(triggerName)); }
    void CloseBool(std::string triggerName) { _animation->Off(std::move(triggerName)); }

private:
    Ref<StateMachine> _animation;

    BOOST_DESCRIBE_CLASS(AnimatorTrigger, (Component), (OpenBool, CloseBool), (), (_animation))
};

/// Sets a trigger as an action.
class AnimatorTriggerInvokable : public Playables::Invokable {
public:
    void InvokeAction() override;
    /// The one given, or else the first at or below the root, or below this object.
    Ref<StateMachine> GetAnimator() const;

private:
    Ref<StateMachine> _animator;
    Ref<SceneObject> _findRoot;
    std::string _triggerName;

    BOOST_DESCRIBE_CLASS(AnimatorTriggerInvokable, (Invokable), (), (), (_animator, _findRoot, _triggerName))
};

// Behaviours of a machine's states.

/// Sets a trigger again and again, each state's stay with a pause of its own.
class DelayToPlayAnimation : public Component {
    void OnEnable() override;
    void OnUpdate() override;

    float _minTime = 1, _maxTime = 5;                       // seconds
    std::string nextParameter;
    float _time = 0, _elapse = 0;

    BOOST_DESCRIBE_CLASS(DelayToPlayAnimation, (Component), (), (), (_minTime, _maxTime, nextParameter))
};

/// Draws a number from 1 on, for the machine to choose its next state by.
class RandomizeAnimation : public Component {
    void OnEnable() override;

    int _animationsCount = 1;
    std::string _integerParameter = "randomAnimation";

    BOOST_DESCRIBE_CLASS(RandomizeAnimation, (Component), (), (), (_animationsCount, _integerParameter))
};

/// Holds the machine still until something leads it out of the state.
class AnimatorStopBehaviour : public Component {
    void OnUpdate() override { Get<StateMachine>()->speed = 0; }
    void OnDisable() override { Get<StateMachine>()->speed = 1; }

    BOOST_DESCRIBE_CLASS(AnimatorStopBehaviour, (Component), (), (), ())
};

/// Spins for ever, at a steady pace or faster and faster.
class RotateObject : public Component {
public:
    float _carpetProperty = 0;                              ///< for clips that need a number to move

    void ResetSpeed(float newSpeed) { _speed = newSpeed; }
    void ResetAcceleration(float acceleration);
    /// One step, whatever time has passed.
    void Accelerate() { _speed += _speed >= 0 ? _acceleration : -_acceleration; }

private:
    void OnUpdate() override;

    float _speed = 0;                                       // degrees a second
    float _acceleration = 0;                                // degrees a second, each frame
    bool _isAccelerating = false;

    BOOST_DESCRIBE_CLASS(RotateObject, (Component), (_carpetProperty, ResetSpeed, ResetAcceleration, Accelerate), (), (_speed))
};

}
