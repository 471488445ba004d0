/*
 * Two components that each own the tween they run and end it in OnDestroy, so that it can't go on
 * moving an object that is gone. The first is started from outside through InvokeAction, the
 * second by the touch receiver it subscribes to when it is created.
 */
#pragma once
#include "common/input/KivRaycastReceiver.h"
#include "engine/motion/StateMachine.h"
#include "engine/motion/Tween.h"
#include "game/actions/Invokable.h"

namespace KivoWorld::House {

/// Wobbles like furniture that was bumped into.
class PunchRotationTween : public Playables::Invokable {
public:
    void InvokeAction() override;
    void RevertRotation();

private:
    // Taken once: each wobble ends at this rotation, even if the object has been turned since.
    void OnCreate() override { _cachedRotation = Object().rotation; }
    void OnDestroy() override { _punchSequence.Kill(); }

    float _punchDuration = 2.5f, _punchStrength = 5;        // seconds, degrees
    int _punchVibrato = 2;                                  // swings
    Angles _cachedRotation;
    Tween _punchSequence;

    BOOST_DESCRIBE_CLASS(PunchRotationTween, (Invokable), (RevertRotation), (), (_punchDuration, _punchStrength, _punchVibrato))
};

/// Walks to where the child taps.
class GoToClickPosition : public Component {
    void OnCreate() override;
    void OnDestroy() override;
    void GoTo(KivRaycastHit hit);

    Ref<KivRaycastReceiver> _raycastReceiver;               // else the one beside it
    // May be null; the object then slides without an animation.
    Ref<StateMachine> _walkingAnimator;
    // The distance is divided by it, so it must be above 0.
    float _walkingSpeed = 1;                                // units a second
    Tween _moveTweener;

    BOOST_DESCRIBE_CLASS(GoToClickPosition, (Component), (), (), (_raycastReceiver, _walkingAnimator, _walkingSpeed))
};

}
