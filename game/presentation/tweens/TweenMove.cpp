/*
 * Turns described moves and turns into tweens. Setup fills in a move and Play makes the tween from
 * it; times below 0 are logged and taken as 0 in both. The moved object is switched on at once,
 * before the delay has passed.
 */
#include "TweenMove.h"

namespace KivoWorld::Presentation {

/// A time that can be worked with; a negative one is said in the log.
static float Checked(float time, const char* complaint) {
    if (time < 0) Log::Error(complaint);
    return std::max(time, 0.0f);
}

void TweenMove::Setup(const Vec3& /*start*/, const Vec3& end, float delay, float moveTime, Ref<SceneObject> movingTransform) {
    _movedTransform = movingTransform;
    _resetMovedTransformAfterPlayed = true;
    // Play prefers the destination object to the stored position, so that object is itself moved
    // to the end.
    if (_destination) _destination->SetWorldPosition(end);
    else _destinationPosition = end;
    _delay = Checked(delay, "trying to set with a negative delay. reset to 0");
    _moveTime = Checked(moveTime, "trying to set with a negative moveTime. reset to 0");
}

Tween TweenMove::Play() {
    SceneObject& moved = *_movedTransform;
    moved.SetActive(true);
    const float seconds = Checked(_moveTime, "trying to play with a negative moveTime. reset to 0");
    Tween move = MoveTo(moved, _destination ? _destination->WorldPosition() : _destinationPosition, seconds);
    move.Delay(Checked(_delay, "trying to play negative delay time. ignored"));
    // After Setup the object is let go with the first play, so Setup has to come again before the
    // next.
    if (_resetMovedTransformAfterPlayed) _movedTransform = nullptr;
    return move;
}

Tween TweenRotate::Play() const {
    SceneObject& turned = *_rotatedTransform;
    // Takes the parent's turn out of the destination's: with a parent at 30 degrees and a
    // destination at 90 about the same axis, the object's own angle is 60.
    const Quat own = glm::inverse(turned.Parent()->WorldRotation()) * _destination->WorldRotation();
    const float seconds = Checked(_rotateTime, "trying to play with a negative rotateTime. reset to 0");
    return TurnTo(turned, ToAngles(own), seconds).Ease(Ease::Linear).Delay(Checked(_delay, "trying to play with a negative delay time. ignored."));
}

}
