/*
 * Keeps an on/off state whose changes play sounds and fire events, and puts it back to its first
 * value after a delay or on a message. Toggle may refuse, while the force methods go straight to
 * Switch. A reset goes through Toggle as well, so it tries again until it gets through. A second
 * component forces the state off when the menu opens and blocks Toggle until the menu is closed.
 */
#include "TogglableObject.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/world/camera/CameraController.h"

namespace KivoWorld::House {

using namespace Core::Messaging;

COMPONENT(TogglableObject);
COMPONENT(TogglablePart);
COMPONENT(TurnOffToggableOnMenuOpened);

static constexpr double TRIES_AGAIN = 0.25;         // seconds

void TogglableObject::OnStart() {
    Listen(true);
    // Comes before the initial state is taken, so a state set by its listeners is the one that
    // resets go back to.
    _onInitialize();
    _initialState = _state;
}

void TogglableObject::OnDestroy() { Listen(false); }

// Adds and removes by the same four flags, so they must not change in between, or a listener stays
// behind.
void TogglableObject::Listen(bool isOn) {
    const auto hear = [&](bool isWanted, MessageID message, void (TogglableObject::*operation)()) {
        if (!isWanted) return;
        if (isOn) MessageCenter::Instance().AddUniqueEventListener(message, this, operation);
        else MessageCenter::Instance().RemoveEventListener(message, this, operation);
    };
    hear(_turnOffWhenSwitchFloor, MessageID::House_CameraVerticalMoveStart, &TogglableObject::ForceClose);
    hear(_turnOffWhenOpenMenu, MessageID::House_ShowGameMenu, &TogglableObject::ForceClose);
    hear(_resetIfDialogueEnds, MessageID::Gameplay_DialogueEnds, &TogglableObject::ResetTogglable);
    hear(_resetIfObjectNotReached, MessageID::Gameplay_GoToItemCancelled, &TogglableObject::ResetTogglable);
}

void TogglableObject::Switch() {
    if (!IsOn()) {
        _onSound.Play();
        _onToggleOn();
    } else {
        _offSound.Play();
        _onSound.Stop();
        _onToggleOff();
    }
    // Changes last: listeners of the events above still get the old state from IsOn().
    _state = IsOn() ? ActiveState::Off : ActiveState::On;
}

void TogglableObject::Toggle() {
    const std::int64_t frame = World::Get().time.frame;
    if (!_cameraController) _cameraController = World::Get().First<CameraController>();        // a room has many such things, and few are ever tapped
    if (!IsEnabled() || (_cameraController && _cameraController->IsMovingVertically()) || frame < _blockedUntilFrame) return;
    Switch();
    // After a toggle in frame 100, further ones are refused up to frame 119.
    _blockedUntilFrame = frame + FRAME_COUNT_COOLDOWN;
    _resetCooldownOnGoing.Cancel();
    // Only a state away from the initial one needs a way back; a toggle back by hand leaves no
    // delay waiting.
    if (_resetCooldown > 0 && _state != _initialState) ResetLater(_resetCooldown);
}

void TogglableObject::ResetLater(double seconds) { _resetCooldownOnGoing = After(seconds, this, &TogglableObject::ResetTogglable); }

void TogglableObject::ResetTogglable() {
    _resetCooldownOnGoing.Cancel();
    if (_state == _initialState) return;
    Toggle();
    // A disabled component or the frame cooldown may have refused it, too.
    if (_state != _initialState) ResetLater(TRIES_AGAIN);           // the camera was on its way
}

// The menu

void TurnOffToggableOnMenuOpened::OnCreate() {
    _toggable = Get<TogglableObject>();
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_ShowGameMenu, this, &TurnOffToggableOnMenuOpened::OnMenuOpened);
    MessageCenter::Instance().AddUniqueEventListener(MessageID::House_HideGameMenu, this, &TurnOffToggableOnMenuOpened::OnMenuClosed);
}

void TurnOffToggableOnMenuOpened::OnMenuOpened() {
    const bool wasOn = _toggable->IsOn();
    _toggable->ForceClose();
    // Stops Toggle only; ForceOpen and ForceClose would still work.
    _toggable->SetEnabled(false);
    if (wasOn) _onTurnedOff();
}

}
