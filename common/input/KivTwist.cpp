#include "KivTwist.h"
#include "common/math/Vector3Helper.h"

/// The angles shrink as the fingers go clockwise; this is how far they have gone, by the short way.
static float Turn(float before, float now) {
    const float turn = std::remainder(before - now, 360.0f);
    return turn == -180 ? 180 : turn;
}

void KivTwist::TouchDown(KivTouch& touch) {
    if (state != KivGestureState::Idle || trackedTouches.size() >= 2) return;
    trackedTouches.push_back(touch);
    if (trackedTouches.size() < 2) return;
    firstRotation = AngleBetweenFingers();
    if (minRotation == 0) Begin();
}

void KivTwist::Begin() {
    initialRotation = previousRotation = AngleBetweenFingers();
    twistResult = {};
    SetState(KivGestureState::Began);
    OnTwistStart(twistResult);
}

void KivTwist::Touching(KivTouch& touch) {
    if (trackedTouches.size() != 2 || !IsTracked(touch)) return;
    const float now = AngleBetweenFingers();
    if (state == KivGestureState::Idle && std::abs(Turn(firstRotation, now)) > minRotation) Begin();
    if (state != KivGestureState::Began && state != KivGestureState::RecognizedAndStillRecognizing) return;
    twistResult = {Turn(previousRotation, now), Turn(initialRotation, now)};
    previousRotation = now;
    SetState(KivGestureState::RecognizedAndStillRecognizing);
}

void KivTwist::TouchUp(KivTouch& touch) {
    if (!IsTracked(touch)) return;
    std::erase(trackedTouches, Ref(touch));
    if (state == KivGestureState::RecognizedAndStillRecognizing) OnTwistEnd(twistResult);
    SetState(trackedTouches.size() == 1 ? KivGestureState::Idle : KivGestureState::FailedOrEnded);
}

void KivTwist::Reset() {
    KivGesture::Reset();
    trackedTouches.clear();
    firstRotation = initialRotation = previousRotation = 0;
}

float KivTwist::AngleBetweenFingers() const {
    return Vector3Helper::GetAngleInPlane(Vec3(trackedTouches[1]->touchPosition - trackedTouches[0]->touchPosition, 0), {0, 1, 0}, {0, 0, -1});
}
