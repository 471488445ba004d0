/*
 * Measures the direction from the first finger to the second, and reports how it changes as either
 * one moves. BothAreDown or Touching starts the twist through Begin, depending on minRotation.
 */
#include "KivTwist.h"
#include "common/math/Vector3Helper.h"

/// The angles shrink as the fingers go clockwise; this is how far they have gone, by the short way.
static float Turn(float before, float now) {
    // Across the jump it stays small: from -170 to 170 is -340, which becomes 20 clockwise.
    const float turn = std::remainder(before - now, 360.0f);
    return turn == -180 ? 180 : turn;
}

void KivTwist::Begin() {
    initial = previous = Measure();
    twistResult = {};
    SetState(KivGestureState::Began);
    OnTwistStart(twistResult);
}

void KivTwist::Touching(KivTouch& touch) {
    if (trackedTouches.size() != 2 || !IsTracked(touch)) return;
    const float now = Measure();
    // Begin measures afresh, so the turn that passed the threshold is not part of
    // accumulatedAngle. The same call then goes on and stores a result of 0 and 0.
    if (state == KivGestureState::Idle && std::abs(Turn(landed, now)) > minRotation) Begin();
    if (state != KivGestureState::Began && state != KivGestureState::RecognizedAndStillRecognizing) return;
    twistResult = {Turn(previous, now), Turn(initial, now)};
    previous = now;
    SetState(KivGestureState::RecognizedAndStillRecognizing);
}

float KivTwist::Measure() const {
    return Vector3Helper::GetAngleInPlane(Vec3(trackedTouches[1]->touchPosition - trackedTouches[0]->touchPosition, 0), {0, 1, 0}, {0, 0, -1});
}
