#pragma once
#include "engine/motion/StateMachine.h"
#include "engine/motion/Tween.h"
#include "game/actions/Invokable.h"

// Actions that move one thing.

namespace KivoWorld::Playables {

/// Bounces a thing about the size that it had at first. It can be allowed so many times only; they are counted by the object's name, and
/// for good.
class BounceTween : public Invokable {
public:
    void InvokeAction() override;
    /// A bounce counts only when this is called.
    void AddInvokeCount();
    /// Whether it is used up.
    bool CheckInValid() const { return _limitInvokeCount > 0 && _currentCount >= _limitInvokeCount; }

private:
    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override { EndBounce(); }
    void EndBounce();
    std::string CountKey() const;

    float _bounceScale = 1.2f, _bounceDuration = 0.15f;
    int _iterations = 1;
    Ref<SceneObject> _transform;
    bool _isLoop = false;
    int _limitInvokeCount = -1;                     // 0 or less: none
    bool _enableWhenStart = false;
    Vec3 _originalScale{1};
    bool _isHigh = false;                           // when that size was noted: a turned window may give the thing another one
    Tween _bounce;
    int _currentCount = 0;

    BOOST_DESCRIBE_CLASS(BounceTween, (Invokable), (AddInvokeCount), (),
                         (_bounceScale, _bounceDuration, _iterations, _transform, _isLoop, _limitInvokeCount, _enableWhenStart))
};

/// Trembles, and after a moment turns back to where it was when this was switched on.
class ShakeTween : public Invokable {
public:
    void InvokeAction() override;

private:
    void OnEnable() override;
    void OnDestroy() override { _shakeSequence.Kill(); }

    float _shakeTime = 0.66f, _strength = 65;       // seconds and degrees
    Ref<SceneObject> _transform;
    Angles _cachedRotation;
    Tween _shakeSequence;

    BOOST_DESCRIBE_CLASS(ShakeTween, (Invokable), (), (), (_shakeTime, _strength, _transform))
};

/// Goes to where its destination is at that moment; a machine shows that it walks.
class PlayMoveTween : public Invokable {
public:
    void InvokeAction() override { Start(Move()); }
    /// For one without a destination object.
    void ResetDestinationPosition(Vec3 position) { _nextDestinationPosition = position; }

private:
    void OnDisable() override { _moveTween.Kill(); }
    Routine Move();

    Ref<StateMachine> _animator;
    std::string _moveState = "moving";
    float _delay = 0;
    Ease _easingMode = Ease::Linear;
    float _moveTime = 3;
    Ref<SceneObject> _nextDestination, _transformToMove;
    Vec3 _nextDestinationPosition{0};
    Tween _moveTween;

    BOOST_DESCRIBE_CLASS(PlayMoveTween, (Invokable), (ResetDestinationPosition), (),
                         (_animator, _moveState, _delay, _easingMode, _moveTime, _nextDestination, _transformToMove, _nextDestinationPosition))
};

/// Scales a thing as a curve says, for as many seconds as that has keys.
class CurveScaleInvokable : public Invokable {
public:
    void InvokeAction() override;

private:
    void OnUpdate() override { if (!_inLateUpdate) Show(); }
    void OnLateUpdate() override { if (_inLateUpdate) Show(); }
    void Show();

    Ref<SceneObject> _tragetNode;
    Curve _curve;
    bool _inLateUpdate = false;                     // after the machines
    double _startTime = 0;
    bool _isInPlay = false;

    BOOST_DESCRIBE_CLASS(CurveScaleInvokable, (Invokable), (), (), (_tragetNode, _curve, _inLateUpdate))
};

/// Stops the wandering of its own object, or of the one above: a piece has other actions already.
class CancelRandomMove : public Invokable {
public:
    void InvokeAction() override;

    BOOST_DESCRIBE_CLASS(CancelRandomMove, (Invokable), (), (), ())
};

}
