/*
 * Arms and disarms a tap target: a touch and the timer begun on enabling both end in Tap, which
 * disables the button before it raises the event.
 */
#include "HighFiveButton.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(HighFiveButton);

void HighFiveButton::Initialize() {
    if (!BeginInitialize()) return;
    _highFiveCollider = Get<Collider>();
    _raycastReceiver = Get<KivRaycastReceiver>();
    _raycastReceiver->OnTouchAndRelease.Add(this, &HighFiveButton::Touch);
    EnableHighFive(false);
}

void HighFiveButton::EnableHighFive(bool state) {
    Object().scale = Vec3(state ? 1.0f : 0.0f);
    _highFiveCollider->SetEnabled(state);
    // Stopped on every call, so enabling twice leaves one timer, and a touch cancels the automatic
    // tap.
    _auto.Stop();
    if (state) _auto = Start(TapByItself());
}

Routine HighFiveButton::TapByItself() {
    AWAIT(Seconds(_autoWaitingTime));
    Tap();
}

void HighFiveButton::Tap() {
    EnableHighFive(false);
    if (_tapEffect) _tapEffect->Play(0);
    OnTapHighFiveAction();
}

}
