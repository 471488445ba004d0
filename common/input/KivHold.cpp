/*
 * Waits until the required number of fingers is down and counts the time from the last landing.
 * OnHold comes once, at the first report of a tracked finger after minDuration. If one of them
 * strays or lifts, End starts everything over, and fingers that are still down must land again to
 * count.
 */
#include "KivHold.h"

void KivHold::TouchDown(KivTouch& touch) {
    if (state != KivGestureState::Idle) return;
    trackedTouches.push_back(touch);
    if (int(trackedTouches.size()) != requiredTouches) return;
    startTime = World::Get().time.now;
    state = KivGestureState::Began;
}

void KivHold::Touching(KivTouch& touch) {
    if ((state != KivGestureState::Began && state != KivGestureState::RecognizedAndStillRecognizing) || !IsTracked(touch)) return;
    if (distance(touch.startPosition, touch.touchPosition) > allowedDistance) End();
    else if (state == KivGestureState::Began && Held() > minDuration) SetState(KivGestureState::RecognizedAndStillRecognizing);
}

void KivHold::TouchUp(KivTouch& touch) {
    if (IsTracked(touch)) End();
}

void KivHold::End() {
    // A hold that never lasted long enough ends silently.
    if (state == KivGestureState::RecognizedAndStillRecognizing) OnHoldEnd(Held());
    SetState(KivGestureState::FailedOrEnded);
}

void KivHold::Reset() {
    KivGesture::Reset();
    trackedTouches.clear();
}
