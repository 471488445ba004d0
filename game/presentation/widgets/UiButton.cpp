/*
 * Plays the sound of a tap, decides whether the tap counts, and then sends the message, fires the
 * actions and raises the signal. Click asks CanBePressed and goes on to DoClick, which also starts
 * the rest. Resting buttons stand in one list that all buttons share, and through it a tap on one
 * holds back its group. The rotating button puts a first tap in front of this, and uses its
 * running tweens as its state: wobbling means tapped once, spinning means confirmed.
 */
#include "UiButton.h"
#include "engine/canvas/Fingers.h"
#include "engine/data/Describe.h"
#include "framework/core/base/KivBase.h"
#include "framework/services/KivParentsLockManager.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Presentation {

COMPONENT(UiButton);
COMPONENT(UiRotateButton);

void UiButton::OnCreate() {
    if (!_activeBounce || !_bounceTrans) return;
    reacts = false;                                         // it has its own way to answer
    _cachedScale = _bounceTrans->scale;
    pressed.Add(this, &UiButton::Grow);
    released.Add(this, &UiButton::Shrink);
}

void UiButton::OnStart() {
    KivInput::Instance()->OnTouchDown.Add(this, &UiButton::TouchedElsewhere);
    KivInput::Instance()->OnTouchUp.Add(this, &UiButton::TouchEnded);
}

void UiButton::OnEnable() {
    // Disabling may have stopped the bounce halfway, so the size kept at creation is put back.
    if (_activeBounce && _bounceTrans) _bounceTrans->scale = _cachedScale;
}

void UiButton::OnDisable() {
    Button::OnDisable();
    _bounceTween.Kill();
    // A button that is switched off no longer rests, and so no longer holds back its group.
    _clickedAt.reset();
}

void UiButton::Grow() {
    _bounceTween.Kill();
    _bounceTween = To(*_bounceTrans, _bounceTrans->scale, _cachedScale * BOUNCE_SCALE, BOUNCE_DURATION);
}

void UiButton::Shrink() {
    _bounceTween.Kill();
    _bounceTween = To(*_bounceTrans, _bounceTrans->scale, _cachedScale, BOUNCE_DURATION);
}

void UiButton::TouchedElsewhere(KivTouch&) {
    if (!_activeHideButton || The<Fingers>().Hold(Object())) return;
    _buttonAppearTween.Kill();
    _buttonAppearTween = To(Object(), Object().scale, Vec3(0), BUTTON_APPEAR_Duration);
}

void UiButton::TouchEnded(KivTouch&) {
    if (!_activeHideButton) return;
    _buttonAppearTween.Kill();
    _buttonAppearTween = To(Object(), Object().scale, Vec3(1), BUTTON_APPEAR_Duration);
}

void UiButton::Click() {
    DoClickSound();
    if (CanBePressed()) DoClick();
}

void UiButton::DoClickSound() {
    // This throws before Click has asked whether the tap counts, so without a sound no action
    // runs.
    if (!_clickSound) throw std::runtime_error("The button sound of " + Object().name + " is not assigned!");
    SoundManagerGame::PlaySfx(_clickSound, Object());
}

bool UiButton::CanBePressed() {
    if (Kiv::Base::KivBase::IsOnScreen() || KivParentsLockManager::IsActiveAndVisible()) return false;
    if (!KivInput::Instance()->IsEnableInput()) return false;
    if (_disableDuration <= 0) return true;
    if (!CanBeClicked()) return false;
    // The question has a side effect, so ask it once for each tap and only when DoClick follows.
    Start(BlockInput());
    return true;
}

Routine UiButton::BlockInput() {
    KivInput::Instance()->DisableInput(*this);
    AWAIT(RealSeconds(BLOCK_INPUT_AFTER_PRESSING_BUTTON));
    KivInput::Instance()->EnableInput(*this);
}

// With a duration of 2, a tap at second 10 keeps it resting until MOMENT before second 12.
bool UiButton::IsResting() const { return _clickedAt && World::Get().time.real - *_clickedAt < _disableDuration - World::MOMENT; }

bool UiButton::CanBeClicked() const {
    return std::ranges::none_of(The<Resting>().all, [this](const Ref<UiButton>& one) {
        return one && one->IsResting() && (one.Get() == this || (_disableGroup != -1 && one->_disableGroup == _disableGroup));
    });
}

void UiButton::DoClick() {
    if (_disableDuration > 0) {
        auto& resting = The<Resting>().all;
        // Ended rests, destroyed buttons and this one itself go out first, so the list stays short
        // and holds no button twice.
        std::erase_if(resting, [this](const Ref<UiButton>& one) { return !one || !one->IsResting() || one.Get() == this; });
        resting.push_back(this);
        // The rest begins before the message goes out, so listeners that ask already find the
        // button resting.
        _clickedAt = World::Get().time.real;
    }
    Core::Messaging::MessageCenter::Instance().TriggerEvent(_clickId);
    for (const auto& invokable : _invokables)
        if (invokable) invokable->InvokeAction();
    clicked();
}

// The one that turns

void UiRotateButton::Click() {
    DoClickSound();
    if (!CanBeClicked() || IsConfirmed()) return;
    // The first tap only starts the wobble. It passes by CanBePressed, which could switch touches
    // off just when the second tap is awaited.
    if (!_oneTap && !IsPressedOnce()) return RotateButton();
    if (!CanBePressed()) return;
    if (_confirmRotate) RotateButtonConfirm();
    ConfirmButton();
}

void UiRotateButton::RotateButton() {
    TryKillSequence();
    const auto turn = [this](float angle, float seconds) { return TurnTo(Object(), angle, seconds).Ease(Ease::OutBounce); };
    // The second tap has as long as the whole sequence runs: 1 + 0.5 + 3 * 0.75 = 3.75 seconds.
    _buttonRotationSequence = Sequence(*this).Append(turn(-90, 1)).Interval(0.5f)
                                  .Append(turn(-60, 0.75f)).Append(turn(-30, 0.75f)).Append(turn(0, 0.75f));
}

void UiRotateButton::RotateButtonConfirm() {
    TryKillSequence();
    _buttonConfirmedSequence = To(Object(), Object().rotation.z, -720, 1).Ease(Ease::InExpo);
}

void UiRotateButton::ConfirmButton() {
    DoClick();
    if (_buttonToDisable) _buttonToDisable->interactable = false;
}

void UiRotateButton::SetActiveState(bool isActive) {
    if (_buttonToDisable) _buttonToDisable->interactable = isActive;
    if (_graphic) _graphic->touchable = isActive;
}

void UiRotateButton::TryKillSequence() {
    // Both tweens turn the same object, so neither may go on when the other starts.
    _buttonRotationSequence.Kill();
    _buttonConfirmedSequence.Kill();
}

}
