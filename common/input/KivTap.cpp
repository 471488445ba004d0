/*
 * Counts lifts until there are enough of them, and fails if time runs out or the tracked finger
 * strays. The clock starts at the first landing only, so all taps of a series share maxDuration.
 */
#include "KivTap.h"

void KivTap::TouchDown(KivTouch& touch) {
    if (state == KivGestureState::Idle) {
        trackedTouches.push_back(touch);
        startTime = World::Get().time.now;
        SetState(KivGestureState::Began);
    } else if (state == KivGestureState::Began && IsLate() && tapCount != 0 && tapCount < requiredTaps) SetState(KivGestureState::FailedOrEnded);
}

void KivTap::Touching(KivTouch& touch) {
    if (IsTracked(touch) && IsTouchOutsideOfRange(touch)) SetState(KivGestureState::FailedOrEnded);
}

void KivTap::TouchUp(KivTouch&) {                           // any finger's lift counts
    // A lift exactly at the limit still counts. With two taps required, the first lift makes
    // tapCount 1 and the gesture stays in Began; the second recognises it.
    if (state != KivGestureState::Began || IsLate()) SetState(KivGestureState::FailedOrEnded);
    else if (++tapCount == requiredTaps) SetState(KivGestureState::Recognized);
}

void KivTap::TriggerEvent() {
    OnTap(requiredTaps);
    Reset();
}

void KivTap::Reset() {
    KivGesture::Reset();
    tapCount = 0;
    trackedTouches.clear();
}

bool KivTap::IsTouchOutsideOfRange(const KivTouch& touch) const {
    // Measured straight from the landing place, not along the path.
    return KivGestureRecognizer::ScreenPixelsToCM(distance(touch.startPosition, touch.touchPosition)) > maxDistance;
}
