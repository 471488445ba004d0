/*
 * Follows a single finger and sums the angles by which its path bends from one piece of the way to
 * the next. Touching adds them up until distance, angle and speed have all reached their minimum,
 * then sends OnRotateStart, and from there on OnRotate through SetState. TouchUp tells of the end
 * and starts over.
 */
#include "KivFingerRotate.h"
#include "common/math/Vector3Helper.h"

void KivFingerRotate::TouchDown(KivTouch& touch) {
    if (state != KivGestureState::Idle || !trackedTouches.empty()) return;
    trackedTouches.push_back(touch);
    lastPosition = currentPosition = touch.touchPosition;
    startTime = World::Get().time.now;
}

void KivFingerRotate::Touching(KivTouch& touch) {
    if (!IsTracked(touch)) return;
    float angle = GetAngleBetweenVectors(touch.touchPosition);
    // A turn the wrong way counts as 0 and is not subtracted: with Right allowed, +20 and then -5
    // leave the sum at 20.
    if (allowedDirection && (*allowedDirection == RotateDirection::Right ? angle < 0 : angle > 0)) angle = 0;
    accumulatedAngle += angle;
    const bool isFresh = state == KivGestureState::Idle;
    if (isFresh) {
        if (KivGestureRecognizer::ScreenPixelsToCM(distance(touch.startPosition, touch.touchPosition)) < minDistance || accumulatedAngle == 0 ||
            std::abs(accumulatedAngle) < minAngle || std::abs(Velocity()) < minVelocity) return;
        startTime = World::Get().time.now;
    }
    // A resting finger has angle 0 and takes its direction from the sum: +30 in all and 0 now is
    // Right, +30 in all and -2 now is Left.
    fingerRotateResult = {(angle != 0 ? angle : accumulatedAngle) > 0 ? RotateDirection::Right : RotateDirection::Left, Velocity(), angle, accumulatedAngle};
    if (isFresh) OnRotateStart(fingerRotateResult);
    SetState(KivGestureState::RecognizedAndStillRecognizing);
}

void KivFingerRotate::TouchUp(KivTouch& touch) {
    if (!IsTracked(touch)) return;
    if (state == KivGestureState::RecognizedAndStillRecognizing) OnRotateEnd(fingerRotateResult);
    SetState(KivGestureState::FailedOrEnded);
}

void KivFingerRotate::Reset() {
    KivGesture::Reset();
    trackedTouches.clear();
    accumulatedAngle = 0;
}

/// From the last piece of the way to the newest; 0 while the finger rests or has only begun to move.
float KivFingerRotate::GetAngleBetweenVectors(Vec2 position) {
    // Both stored positions stay as they are, so the next move is compared with the last real one.
    // The points (0, 0), (10, 0) and (10, 10) give the pieces (10, 0) and (0, 10), a quarter turn.
    if (position == currentPosition) return 0;
    const Vec3 before(currentPosition - lastPosition, 0), now(position - currentPosition, 0);
    lastPosition = std::exchange(currentPosition, position);
    return before == Vec3(0) ? 0 : Vector3Helper::GetAngleInPlane(before, now, {0, 0, -1});
}

float KivFingerRotate::Velocity() const {
    const float passed = float(World::Get().time.now - startTime);
    // Keeps the sign of the turn, which is why Touching compares the absolute value.
    return passed > 0 ? accumulatedAngle / passed : 0;
}
