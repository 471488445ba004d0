#include "KivPinch.h"

void KivPinch::TouchDown(KivTouch& touch) {
    if (state != KivGestureState::Idle || trackedTouches.size() >= 2) return;
    trackedTouches.push_back(touch);
    if (trackedTouches.size() == 2) firstDistance = DistanceBetweenTouches();
}

void KivPinch::Touching(KivTouch& touch) {
    if (trackedTouches.size() != 2 || !IsTracked(touch)) return;
    const float distance = DistanceBetweenTouches();
    if (state == KivGestureState::Idle) {
        if (std::abs(distance - firstDistance) < minScaleDistance) return;
        initialDistance = previousDistance = distance;
        state = KivGestureState::Began;
        pinchResult = {};
        OnPinchStart(pinchResult);
        return;
    }
    pinchResult = {(distance - previousDistance) / initialDistance, distance / initialDistance};
    previousDistance = distance;
    SetState(KivGestureState::RecognizedAndStillRecognizing);
}

void KivPinch::TouchUp(KivTouch& touch) {
    if (!IsTracked(touch)) return;
    std::erase(trackedTouches, Ref(touch));
    if (state == KivGestureState::RecognizedAndStillRecognizing) OnPinchEnd(pinchResult);
    SetState(trackedTouches.size() == 1 ? KivGestureState::Idle : KivGestureState::FailedOrEnded);
}

void KivPinch::Reset() {
    KivGesture::Reset();
    trackedTouches.clear();
    firstDistance = initialDistance = previousDistance = 0;
}

float KivPinch::DistanceBetweenTouches() const {
    return KivGestureRecognizer::ScreenPixelsToCM(std::max(distance(trackedTouches[0]->touchPosition, trackedTouches[1]->touchPosition), 0.0001f));
}
