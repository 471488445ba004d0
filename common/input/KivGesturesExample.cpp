/*
 * Connects six gestures to handlers and hands them to the recognizer. Twist and pinch change
 * transformToModify, which has to be set before the first of them arrives; the other four write to
 * the log.
 */
#include "KivGesturesExample.h"
#include "engine/data/Describe.h"

COMPONENT(KivGesturesExample);

static constexpr float SMALLEST = 1, LARGEST = 4;           // so that it is neither lost nor all that can be seen

void KivGesturesExample::OnStart() {
    _twist.OnTwist.Add(this, &KivGesturesExample::Turn);
    _pinch.OnPinch.Add(this, &KivGesturesExample::Scale);
    _rotate.OnRotate.Add(this, &KivGesturesExample::TellRotation);
    _swipe.OnSwipe.Add(this, &KivGesturesExample::TellSwipe);
    _hold.OnHold.Add(this, &KivGesturesExample::TellHold);
    _doubleTap.OnTap.Add(this, &KivGesturesExample::TellTap);
    // The recognizer keeps references and no copies, so the gestures have to be members that live
    // on after OnStart.
    for (KivGesture* gesture : std::initializer_list<KivGesture*>{&_twist, &_pinch, &_rotate, &_swipe, &_hold, &_doubleTap}) KivGestureRecognizer::AddGesture(*gesture);
}

void KivGesturesExample::Turn(KivTwistResult result) {
    // Multiplied on the right, so the turn is about the object's own axis.
    transformToModify->SetWorldRotation(transformToModify->WorldRotation() * ToQuat(Angles(Vec3(0, result.deltaAngle, 0))));
}

void KivGesturesExample::Scale(KivPinchResult result) {
    // The change is added, not multiplied: from scale 1, fingers that spread by half their
    // starting distance lead to 1.5, and 3.9 + 0.3 stops at 4.
    transformToModify->scale = clamp(transformToModify->scale + result.deltaScale, SMALLEST, LARGEST);
}
// Once the rotation has begun, this comes with every report of the finger, even while it rests.
void KivGesturesExample::TellRotation(KivFingerRotateResult result) { Log::Info(ToText(result.rotateDirection)); }
void KivGesturesExample::TellSwipe(KivSwipeResult result) { Log::Info(ToText(result.swipeDirection)); }
// Comes once in a hold, with slightly more than the 0.5 seconds it takes.
void KivGesturesExample::TellHold(float seconds) { Log::Info(std::to_string(seconds)); }
void KivGesturesExample::TellTap(int taps) { Log::Info(std::to_string(taps) + " taps"); }
