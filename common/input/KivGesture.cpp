/*
 * Carries touches from KivInput to the gestures and holds what gestures have in common. The
 * recognizer subscribes when it is made, and Tell passes each touch on to the gestures in its
 * list. A gesture answers through SetState, which fires its event or puts it back to Idle.
 * Two-finger gestures start measuring once the second finger is down.
 */
#include "KivGesture.h"
#include "KivInput.h"
#include "engine/device/Device.h"

static constexpr float CENTIMETERS_AN_INCH = 2.54f;
static constexpr float USUAL_PIXELS_PER_CM = 62.992126f;    // 160 an inch, for screens that don't know

void KivGesture::SetState(KivGestureState next) {
    state = next;
    if (next == KivGestureState::FailedOrEnded) Reset();
    else if (next == KivGestureState::Recognized || next == KivGestureState::RecognizedAndStillRecognizing) TriggerEvent();
}

void KivTwoFingerGesture::TouchDown(KivTouch& touch) {
    if (state != KivGestureState::Idle || trackedTouches.size() >= 2) return;
    trackedTouches.push_back(touch);
    if (trackedTouches.size() < 2) return;
    // Measure may read both touches, so it has to wait until the second is in the list.
    landed = Measure();
    BothAreDown();
}

void KivTwoFingerGesture::TouchUp(KivTouch& touch) {
    if (!IsTracked(touch)) return;
    std::erase(trackedTouches, Ref(touch));
    // The lifted finger is already out of the list, so TriggerEnd has to work from stored results
    // and not from Measure.
    if (state == KivGestureState::RecognizedAndStillRecognizing) TriggerEnd();
    // A finger that stays down remains tracked, and one more that lands makes a pair again; Idle
    // passes through SetState without a reset.
    SetState(trackedTouches.size() == 1 ? KivGestureState::Idle : KivGestureState::FailedOrEnded);
}

void KivTwoFingerGesture::Reset() {
    KivGesture::Reset();
    trackedTouches.clear();
    landed = initial = previous = 0;
}

KivGestureRecognizer::KivGestureRecognizer() {
    const auto input = KivInput::Instance();
    if (!input) return;
    input->OnTouchDown.Add(this, &KivGestureRecognizer::TouchDown);
    input->OnTouching.Add(this, &KivGestureRecognizer::Touching);
    input->OnTouchUp.Add(this, &KivGestureRecognizer::TouchUp);
}

void KivGestureRecognizer::RemoveGesture(KivGesture& gesture) {
    auto& all = Gestures();
    // Takes out one entry: a gesture that was added twice stays in once.
    if (const auto found = std::ranges::find(all, Ref(gesture)); found != all.end()) all.erase(found);
}

void KivGestureRecognizer::Tell(KivTouch& touch, void (KivGesture::*what)(KivTouch&)) {
    std::erase_if(_gestures, [](const auto& gesture) { return !gesture; });
    // Goes by index and copies the reference, since a gesture added meanwhile may move the
    // vector's memory.
    for (std::size_t i = 0; i < _gestures.size(); ++i)      // handlers may add and remove some
        if (const auto gesture = _gestures[i]) ((*gesture).*what)(touch);
}

float KivGestureRecognizer::ScreenPixelsPerCm() {
    const float dots = The<Device>().dotsPerInch;
    // 254 dots an inch make 100 pixels a centimetre.
    return dots == 0 ? USUAL_PIXELS_PER_CM : dots / CENTIMETERS_AN_INCH;
}
