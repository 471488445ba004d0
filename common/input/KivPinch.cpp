/*
 * Measures how far apart two fingers are whenever either reports; once that differs enough from
 * the distance at landing, the distance of that moment becomes the base for the scales that
 * follow.
 */
#include "KivPinch.h"

void KivPinch::Touching(KivTouch& touch) {
    if (trackedTouches.size() != 2 || !IsTracked(touch)) return;
    const float distance = Measure();
    if (state == KivGestureState::Idle) {
        if (std::abs(distance - landed) < minScaleDistance) return;
        initial = previous = distance;
        state = KivGestureState::Began;
        pinchResult = {};
        OnPinchStart(pinchResult);
        return;
    }
    // With 4 cm at the start, 5 before and 6 now, this gives 0.25 and 1.5.
    pinchResult = {(distance - previous) / initial, distance / initial};
    previous = distance;
    SetState(KivGestureState::RecognizedAndStillRecognizing);
}

float KivPinch::Measure() const {
    // The tiny minimum keeps initial above 0 for the divisions in Touching.
    return KivGestureRecognizer::ScreenPixelsToCM(std::max(distance(trackedTouches[0]->touchPosition, trackedTouches[1]->touchPosition), 0.0001f));
}
