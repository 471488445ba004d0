/*
 * Starts small animations on request: a bounce, a shake, a move with a state machine flag, and a
 * scale read from a curve. The tweened ones kill their previous run first, so that two don't work
 * on one object. Bounce and shake also remember a resting scale or rotation to return to, and the
 * bounce has to renew its own when the stage changes between high and wide.
 */
#include "TweenInvokables.h"
#include "MoveRandomlyInArea.h"
#include "TweenerHelper.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Playables {

COMPONENT(BounceTween, -999);                       // before a turned window gives things another size
COMPONENT(ShakeTween);
COMPONENT(PlayMoveTween);
COMPONENT(CurveScaleInvokable);
COMPONENT(CancelRandomMove);

static constexpr int VIBRATO = 10;
static constexpr float RANDOMNESS = 50, TURNS_BACK = 0.25f;        // degrees, seconds

// Bounce

std::string BounceTween::CountKey() const { return "BounceTween/" + Object().name; }

void BounceTween::OnCreate() {
    if (_transform) _originalScale = _transform->scale;
    _currentCount = int(The<Settings>().Number(CountKey(), The<Settings>().Number(Object().name)));        // earlier versions used the bare name
    if (_enableWhenStart) InvokeAction();
}

void BounceTween::OnUpdate() {
    // _isHigh is left as it was, so that the next EndBounce still notices the turn.
    if (!_bounce.Running() || The<Stage>().IsHigh() == _isHigh) return;
    _bounce.Kill();
    _transform->scale = _originalScale;
}

void BounceTween::EndBounce() {
    _bounce.Kill();
    if (!_transform) return;
    const bool wasHigh = std::exchange(_isHigh, The<Stage>().IsHigh());
    // On an unturned stage the scale may be caught in mid-bounce, so the resting one is put back.
    // After a turn the present scale becomes the resting one, as things may have been resized
    // since.
    if (wasHigh == _isHigh) _transform->scale = _originalScale;
    else _originalScale = _transform->scale;
}

void BounceTween::InvokeAction() {
    EndBounce();
    if (CheckInValid()) return;
    _bounce = TweenerHelper::BounceItem(*_transform, _bounceScale, _iterations, _bounceDuration);
    if (_isLoop) _bounce.Loop(Tween::ENDLESS, Tween::BACK_AND_FORTH);
}

void BounceTween::AddInvokeCount() {
    if (CheckInValid()) return;
    The<Settings>().Set(CountKey(), ++_currentCount);
    The<Settings>().Save();
}

// Shake

void ShakeTween::OnEnable() {
    // Taken on enabling and not when a shake starts, since a second shake may interrupt the first
    // while the object is tilted.
    if (_transform) _cachedRotation = _transform->rotation;
}

void ShakeTween::InvokeAction() {
    _shakeSequence.Kill();
    SceneObject& object = *_transform;
    // With a _shakeTime of 0.5 it shakes for half a second, waits as long and turns back in 0.25.
    _shakeSequence = Sequence(*this).Append(Shake(object, object.rotation, {0, 0, _strength}, _shakeTime, VIBRATO, RANDOMNESS))
                         .Interval(_shakeTime).Append(TurnTo(object, _cachedRotation, TURNS_BACK));
}

// Move

Routine PlayMoveTween::Move() {
    _moveTween.Kill();
    // Read once at the start, so a destination that moves later is not followed.
    const Vec3 destination = _nextDestination ? _nextDestination->WorldPosition() : _nextDestinationPosition;
    _moveTween = MoveTo(*_transformToMove, destination, _moveTime).Ease(_easingMode).Delay(_delay)
                     .OnDone([animator = _animator, flag = _moveState] { if (animator) animator->Off(flag); });
    // Waits as long as the tween does, so the flag goes on when the movement begins and not during
    // the delay.
    AWAIT(Seconds(_delay));
    if (_animator) _animator->On(_moveState);
}

// Scale

void CurveScaleInvokable::InvokeAction() {
    _startTime = World::Get().time.now;
    _isInPlay = true;
}

void CurveScaleInvokable::Show() {
    if (!_isInPlay) return;
    // The number of keys serves as the length in seconds: three keys play for three. Time is
    // capped there, so the last call still sets the scale at the curve's end.
    const double passed = World::Get().time.now - _startTime, length = double(_curve.keys.size());
    if (passed > length) _isInPlay = false;
    _tragetNode->scale = Vec3(_curve.At(float(std::min(passed, length))));
}

void CancelRandomMove::InvokeAction() {
    if (const auto move = Object().GetAbove<MoveRandomlyInArea>()) move->StopMovement();
}

}
