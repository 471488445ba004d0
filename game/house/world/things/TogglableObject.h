#pragma once
#include "game/core/helpers/SortedObject.h"
#include "game/presentation/sound/SoundTriggers.h"

namespace KivoWorld::House {

class CameraController;

/// Something that a tap switches on, and another one off. What that looks like, its events say.
class TogglableObject : public SortedObject {
public:
    static constexpr int FRAME_COUNT_COOLDOWN = 20;
    enum class ActiveState { On = 0, Off = 1 };
    BOOST_DESCRIBE_NESTED_ENUM(ActiveState, On, Off)

    bool IsOn() const { return _state == ActiveState::On; }
    /// Not while the camera goes to another floor, and not twice within a moment.
    void Toggle();
    void ToggleOn() { if (!IsOn()) Toggle(); }
    void ToggleOff() { if (IsOn()) Toggle(); }
    // These two always work.
    void ForceOpen() { if (!IsOn()) Switch(); }
    void ForceClose() { if (IsOn()) Switch(); }
    /// Back to how it was at first.
    void ResetTogglable();

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    void Switch();
    void ResetLater(double seconds);
    void Listen(bool isOn);

    bool _turnOffWhenSwitchFloor = false, _turnOffWhenOpenMenu = false, _resetIfDialogueEnds = false, _resetIfObjectNotReached = false;
    Presentation::SoundInfoReference _onSound, _offSound;
    ActiveState _state = ActiveState::Off, _initialState = ActiveState::Off;
    Event<> _onInitialize, _onToggleOn, _onToggleOff;
    float _resetCooldown = -1;                      // seconds until it switches itself back; 0 or less: never
    Delay _resetCooldownOnGoing;
    std::int64_t _blockedUntilFrame = -1;
    Ref<CameraController> _cameraController;

    BOOST_DESCRIBE_CLASS(TogglableObject, (SortedObject), (Toggle, ToggleOn, ToggleOff, ForceOpen, ForceClose, ResetTogglable), (),
        (_turnOffWhenSwitchFloor, _turnOffWhenOpenMenu, _resetIfDialogueEnds, _resetIfObjectNotReached, _onSound, _offSound, _state, _onInitialize, _onToggleOn,
         _onToggleOff, _resetCooldown))
};

/// Lies below a togglable and switches it, too: an open door.
class TogglablePart : public Component {
public:
    void Toggle() { Object().GetAbove<TogglableObject>()->Toggle(); }

private:
    BOOST_DESCRIBE_CLASS(TogglablePart, (Component), (Toggle), (), ())
};

/// Keeps the togglable beside it off while the house's menu is open.
class TurnOffToggableOnMenuOpened : public Component {
    void OnCreate() override;
    void OnMenuOpened();
    void OnMenuClosed() { _toggable->SetEnabled(true); }

    Ref<TogglableObject> _toggable;
    Event<> _onTurnedOff;                           // it had been on

    BOOST_DESCRIBE_CLASS(TurnOffToggableOnMenuOpened, (Component), (), (), (_onTurnedOff))
};

}
