/*
 * Follows one finger by switching subscriptions: it waits for a touch down, then listens for
 * movements and the lift until End switches back. The validator filters what passes, and the
 * detector hears of each event before the listener does.
 */
#include "UserInput.h"
#include "common/input/KivRaycaster.h"
#include "common/math/MathTools.h"

namespace KivoWorld::Core::Input {

static float Passed() { return float(World::Get().time.delta); }

UserInput::UserInput(std::shared_ptr<IGestureDetector> gestureDetector, std::shared_ptr<ITouchValidator> validator)
    : _gestureDetector(std::move(gestureDetector)), _validator(std::move(validator)) {
    KivInput::Instance()->OnTouchDown.Add(this, &UserInput::KivInput_OnTouchDown);
}

void UserInput::KivInput_OnTouchDown(KivTouch& touch) {
    // The validator is asked last because asking has effects: it resets the summed movement and
    // may offer the touch to other things.
    if (!_activated || _touchID || !_validator->TouchDownIsValid(touch)) return;
    KivInput& input = *KivInput::Instance();
    input.OnTouchDown.Remove(this, &UserInput::KivInput_OnTouchDown);
    input.OnTouching.Add(this, &UserInput::KivInput_OnTouching);
    input.OnTouchUp.Add(this, &UserInput::KivInput_OnTouchUp);
    _touchID = touch.fingerId;
    _oldPosition = touch.touchPosition;
    if (_gestureDetector) _gestureDetector->TouchDown(_oldPosition);
    if (Listener) Listener->DoTouchDown(_oldPosition);
}

void UserInput::KivInput_OnTouching(KivTouch& touch) {
    if (!_activated || touch.fingerId != _touchID) return;
    const Vec2 delta = touch.touchPosition - _oldPosition;
    // Updated even if the movement is then refused, so the listener gets no jump later: after two
    // refused steps of 10 pixels, a third one reports 10, not 30.
    _oldPosition = touch.touchPosition;
    if (!_validator->TouchingIsValid(touch, delta)) return;
    if (_gestureDetector) _gestureDetector->Touching(_oldPosition, Passed());
    if (Listener) Listener->DoTouching(delta);
}

void UserInput::KivInput_OnTouchUp(KivTouch& touch) {
    // Without a followed finger _touchID is empty and equals no id.
    if (touch.fingerId == _touchID) End(touch.touchPosition);
}

void UserInput::End(Vec2 position) {
    KivInput& input = *KivInput::Instance();
    input.OnTouching.Remove(this, &UserInput::KivInput_OnTouching);
    input.OnTouchUp.Remove(this, &UserInput::KivInput_OnTouchUp);
    input.OnTouchDown.Add(this, &UserInput::KivInput_OnTouchDown);
    // Cleared before anyone is told, so a handler that calls Deactivate does not end the touch
    // twice.
    _touchID.reset();
    if (_gestureDetector) _gestureDetector->TouchUp(position, Passed());
    if (Listener) Listener->DoTouchUp();
}

void UserInput::Deactivate() {
    // Set first; End subscribes to touch downs again, but they are ignored until Activate.
    _activated = false;
    if (_touchID) End(_oldPosition);
}

bool StandartTouchValidator::TouchDownIsValid(KivTouch& touch) {
    _cummulativeDelta = 0;
    return !touch.isOverUI;
}

bool StandartTouchValidator::TouchingIsValid(KivTouch&, Vec2 delta) {
    // Sums absolute steps, so going 5 right and 5 left counts as 10, while vertical movement
    // counts nothing.
    _cummulativeDelta += std::abs(delta.x);
    return Helpers::MathTools::ScreenPixelsToPercentage(_cummulativeDelta) >= _minNormalizedMove;
}

bool KivRaycasterTouchValidator::TouchDownIsValid(KivTouch& touch) {
    // Runs before the other test, so that the raycaster gets the touch even when it is over the
    // UI.
    const bool isTaken = KivRaycaster::ProcessTouchDown(touch);
    return StandartTouchValidator::TouchDownIsValid(touch) && !isTaken;
}

}
